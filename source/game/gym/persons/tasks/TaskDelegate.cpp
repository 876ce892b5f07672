/*
 * Forwards the events of a task to optional functions from its settings, and has a second task
 * that kills the person as soon as it is activated. A child given to the constructor is queued
 * first, so onActivated waits until that child is gone.
 */
#include "game/gym/persons/tasks/TaskDelegate.h"

#include "game/gym/persons/Person.h"

namespace Quillfen::Liftora {

TaskDelegate::TaskDelegate(Settings settings, Owned<CharacterTask> child)
    : settings_(std::move(settings)) {
    if (child) AttachChild(std::move(child));
}

void TaskDelegate::OnActivated() {
    delayLeft_ = settings_.updateDelay;
    if (settings_.onActivated) settings_.onActivated(*this);
}

void TaskDelegate::OnDeactivated() {
    if (settings_.onDeactivated) settings_.onDeactivated(*this);
}

CharacterTask::UpdateResult TaskDelegate::OnUpdate(float dt) {
    if (delayLeft_ > 0) delayLeft_ -= dt;
    // With a delay of 1 and steps of 0.4, what is left goes 0.6, 0.2, -0.2, so the third update is
    // the first to get through.
    if (delayLeft_ > 0) return UpdateResult::Running;
    return settings_.onUpdate ? settings_.onUpdate(*this, dt) : UpdateResult::Complete;
}

void TaskDelegate::OnAborted() {
    if (settings_.onAborted) settings_.onAborted(*this);
}

bool TaskDelegate::OnPreviousSiblingFinished(bool isCanceled, CharacterTask& sibling) {
    return !settings_.onPreviousSiblingFinished || settings_.onPreviousSiblingFinished(*this, isCanceled, sibling);
}

bool TaskDelegate::OnChildFinished(bool isCanceled, CharacterTask& child) {
    return !settings_.onChildFinished || settings_.onChildFinished(*this, isCanceled, child);
}

void TaskKill::OnActivated() { GetPerson().Kill(); }

}
