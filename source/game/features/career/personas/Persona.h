/*  A persona: the careerists' own model of a person, beside that of the gym's guests. It is a name, a
    look, a role and a queue of tasks. The role hands out one intent after the other, and each intent
    fills the queue. Its view owns it.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/objects/Event.h"
#include "game/gym/persons/MovementSettings.h"
#include "game/gym/persons/body/PersonAppearance.h"
#include "game/ui/input/Selector.h"

namespace Quillfen::Liftora {

class Destination;
class PersonTask;
class PersonView;
class Persona;
class TasksQueue;

/*  What a persona is after at present.  */
class PersonIntent : public Object {
public:
    Event<PersonIntent&> intentComplete;

    void Init(TasksQueue& tasks, PersonView& of);

protected:
    /*  Queues the first tasks.  */
    virtual void Start() = 0;
    virtual void OnTasksAreOver() {}
    virtual void CleanUp() {}
    /*  Tasks that are still queued stay.  */
    void FireIntentComplete();

    Handle<TasksQueue> queue;
    Handle<PersonView> view;
};

/*  The role of one persona.  */
class PersonaType : public Object {
public:
    void Init(Persona& person);
    Persona& Person() const { return *person_; }

    /*  The name by which a save finds the spawner.  */
    virtual std::string_view TypeString() const = 0;
    virtual Owned<PersonIntent> GenerateInitialIntent() = 0;
    /*  None leaves the persona without one.  */
    virtual Owned<PersonIntent> GetNextIntent() { return nullptr; }

protected:
    virtual void InitInternal() {}

private:
    Handle<Persona> person_;
};

class Persona : public Object, public ISelectable {
public:
    static constexpr MovementSettings running{.mode = MovementMode::Running, .priorityDelta = 11};

    Persona(std::string name, Owned<PersonaType> currentType, Context& binder);
    ~Persona() override;

    int id = 0; /* its manager keeps it from being another's */
    PersonAppearance appearance;
    Event<bool> selectionChanged;
    Event<Persona&> killRequested;

    /*  Starts its queue and its first intent.  */
    void Prepare(PersonView& view);

    const std::string& Name() const { return name_; }
    PersonaType& CurrentType() const { return *currentType_; }
    /*  These two may be null.  */
    PersonIntent* Intent() const { return intent_.get(); }
    PersonTask* CurrentTask() const; /* Nothing shipped uses it yet. */

    /*  Runs there. Walks that are queued already are redirected.  */
    void TryToGoTo(Shared<const Destination> destination);
    void Kill() { killRequested(*this); }

    TypeKey SelectionType() const override;
    void OnChangeSelection(bool isSelectedNow) override { selectionChanged(isSelectedNow); }

private:
    void OnEnd() override;
    void TryStartIntent(Owned<PersonIntent> intent);
    void OnIntentComplete(PersonIntent&) { TryStartIntent(currentType_->GetNextIntent()); }

    std::string name_;
    Handle<Context> binder_;
    Handle<PersonView> view_;
    Owned<PersonaType> currentType_;
    Owned<TasksQueue> tasksQueue_;
    Owned<PersonIntent> intent_;
};

}
