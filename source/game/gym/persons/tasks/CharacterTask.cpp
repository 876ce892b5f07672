/*
 * Runs a tree of tasks by passing each update down the first children to the leaf. A child that
 * completes or is canceled is taken out, the siblings behind it may decline, the parent is told,
 * and the next leaf is started. A parent without children is the leaf again and is activated anew.
 */
#include "game/gym/persons/tasks/CharacterTask.h"

#include "game/gym/persons/Person.h"

namespace Quillfen::Liftora {

Person& CharacterTask::GetPerson() const { return *person_; }

void CharacterTask::AssignPerson(Person& person) {
    if (person_ == &person) return;
    person_ = &person;
    for (const Owned<CharacterTask>& child : children_) child->AssignPerson(person);
}

CharacterTask& CharacterTask::RunningLeaf() { return HasChildren() ? children_.front()->RunningLeaf() : *this; }

bool CharacterTask::Start() {
    CharacterTask& leaf = RunningLeaf();
    if (!leaf.OnStart()) return false;
    leaf.Activate();
    return true;
}

void CharacterTask::Activate() {
    active_ = true;
    aborted_ = false;
    OnActivated();
}

void CharacterTask::Deactivate() {
    // The flag is cleared before the callback, so a nested call does nothing and each activation
    // is closed once.
    if (std::exchange(active_, false)) OnDeactivated();
}

void CharacterTask::Abort() {
    if (HasChildren()) {
        AbortChildren();
    } else {
        Deactivate();
        aborted_ = true;
    }
    // Comes after the children were aborted, so the callbacks run from the leaf upwards.
    OnAborted();
}

void CharacterTask::AbortChildren() {
    children_.front()->Abort();
    children_.clear();
}

void CharacterTask::AddTask(Person& person, Owned<CharacterTask> newTask) {
    if (!newTask) return;
    newTask->AssignPerson(person);
    if (!HasChildren()) {
        Deactivate();
        if (!newTask->Start()) return;
    }
    children_.push_back(std::move(newTask));
}

bool CharacterTask::SetTask(Person& person, Owned<CharacterTask> newTask) {
    if (HasChildren())
        AbortChildren();
    else
        Deactivate();
    // Children can exist even now, if a callback of the abort has added one.
    if (!newTask) return HasChildren();

    newTask->AssignPerson(person);
    if (!newTask->Start()) return HasChildren();
    if (HasChildren()) children_.pop_back(); // a listener of the start has put it there
    children_.push_back(std::move(newTask));
    return true;
}

CharacterTask::UpdateResult CharacterTask::Update(float dt) {
    if (!HasChildren()) return aborted_ ? UpdateResult::Canceled : OnUpdate(dt);

    CharacterTask& child = *children_.front();
    const UpdateResult result = child.Update(dt);
    // The update may have taken the child out of the tree. Its result then no longer counts, and
    // taking out the first child would hit its successor.
    const bool wasReplaced = child.HasEnded();
    if (result == UpdateResult::Running || wasReplaced) return UpdateResult::Running;
    return ContinueAfterChild(result == UpdateResult::Canceled);
}

CharacterTask::UpdateResult CharacterTask::ContinueAfterChild(bool isCanceled) {
    const Owned<CharacterTask> finished = TakeFirstChild();
    Owned<CharacterTask> declined;
    // Each sibling is told of the task right before it: if A finishes and B declines, C is handed
    // B, but still with A's isCanceled.
    while (HasChildren() && !children_.front()->OnPreviousSiblingFinished(isCanceled, declined ? *declined : *finished))
        declined = TakeFirstChild();
    // The parent hears of the child that really ran, not of those that declined. Start is tried
    // only if the parent agrees.
    return OnChildFinished(isCanceled, *finished) && Start() ? UpdateResult::Running : UpdateResult::Canceled;
}

Owned<CharacterTask> CharacterTask::TakeFirstChild() {
    Owned<CharacterTask> first = std::move(children_.front());
    children_.erase(children_.begin());
    return first;
}

void CharacterTask::PostLoad(float timePassed) {
    // An index and a fresh size on each pass keep the loop valid if a callback changes the list.
    for (size_t at = 0; at < children_.size(); ++at) children_[at]->PostLoad(timePassed);
    OnPostLoad(timePassed);
}

}
