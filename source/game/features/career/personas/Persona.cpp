/*
 * Drives a persona from intent to intent. Prepare creates the queue and starts the role's first
 * intent; when an intent reports completion, the role is asked for the next, and the chain ends
 * when it returns none.
 */
#include "game/features/career/personas/Persona.h"

#include "game/features/career/personas/GoToPersonTask.h"
#include "game/features/career/personas/PersonView.h"
#include "game/gym/persons/Selections.h"

namespace Quillfen::Liftora {

void PersonIntent::Init(TasksQueue& tasks, PersonView& of) {
    queue = &tasks;
    view = &of;
    // Subscribed before Start, so that tasks which run out early are noticed too.
    tasks.becomeEmpty.Add(this, &PersonIntent::OnTasksAreOver);
    Start();
}

void PersonIntent::FireIntentComplete() {
    // Has to precede the event: its handler in Persona replaces intent_ and so destroys this
    // object. Nothing may touch members after the event.
    CleanUp();
    intentComplete(*this);
}

void PersonaType::Init(Persona& person) {
    person_ = &person;
    InitInternal();
}

Persona::Persona(std::string name, Owned<PersonaType> currentType, Context& binder)
    : name_(std::move(name))
    , binder_(&binder)
    , currentType_(std::move(currentType)) {
    // Injection precedes Init, so InitInternal can already use what was injected.
    binder.Inject(*currentType_);
    currentType_->Init(*this);
}

Persona::~Persona() = default;

void Persona::OnEnd() {
    // The intent goes before the queue it points to.
    intent_.reset();
    tasksQueue_.reset();
    currentType_->End();
}

void Persona::Prepare(PersonView& view) {
    view_ = &view;
    tasksQueue_ = binder_->Create<TasksQueue>(view);
    tasksQueue_->StartProcessing();
    TryStartIntent(currentType_->GenerateInitialIntent());
}

void Persona::TryStartIntent(Owned<PersonIntent> intent) {
    intent_ = std::move(intent);
    if (!intent_) return;
    binder_->Inject(*intent_);
    intent_->intentComplete.Add(this, &Persona::OnIntentComplete);
    intent_->Init(*tasksQueue_, *view_);
}

PersonTask* Persona::CurrentTask() const { return tasksQueue_ ? tasksQueue_->TryGetTopmost<PersonTask>() : nullptr; }

// Needs the queue, so it may be called only between Prepare and OnEnd.
void Persona::TryToGoTo(Shared<const Destination> destination) {
    const std::vector<GoToPersonTask*> walks = tasksQueue_->GetAll<GoToPersonTask>();
    for (GoToPersonTask* const walk : walks) walk->UpdateDestinationTo(destination, running);
    if (walks.empty()) tasksQueue_->AddTasksAndStartNext(Make<GoToPersonTask>(std::move(destination), running));
}

TypeKey Persona::SelectionType() const { return KeyOf<PersonaSelectionType>(); }

}
