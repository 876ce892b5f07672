/*  A node of a person's behaviour tree. Only the first child of a task runs; the others wait behind it. The task at the
    end of that chain, the running leaf, is the one that acts. When its last child has finished, a task is started
    again, so tasks decide in OnActivated what comes next.

    A callback may change the tree that it is called from. A task that is taken out ends at once, and with it the
    callbacks that lead to it; its memory lasts until the end of the frame.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

#include <vector>

namespace Quillfen::Liftora {

class Person;

class CharacterTask : public Object {
public:
    enum class UpdateResult { Running, Complete, Canceled };

    /*  The whole tree below gets the person, too.  */
    void AssignPerson(Person& person);
    /*  Asks the running leaf whether it wants to run, and activates it if so.  */
    bool Start();
    UpdateResult Update(float dt);
    /*  Tells the running child, and drops the waiting ones without a word.  */
    void Abort();
    void PostLoad(float timePassed);

    /*  Queues it behind the children; without any, it starts now. A task that refuses to start is dropped.  */
    void AddTask(Person& person, Owned<CharacterTask> newTask);
    /*  Aborts what runs below this task and starts the new one. Returns whether there is a child afterwards.  */
    bool SetTask(Person& person, Owned<CharacterTask> newTask);

    bool Active() const { return active_; }
    bool HasChildren() const { return !children_.empty(); }
    /*  Whether the running leaf may be replaced.  */
    bool Interruptable() const { return const_cast<CharacterTask*>(this)->RunningLeaf().IsInterruptable(); }
    template <class T> T* FindTask(bool recursive = true);

protected:
    virtual bool IsInterruptable() const { return false; }
    virtual bool OnStart() { return true; }
    virtual void OnPostLoad(float /*timePassed*/) {}
    virtual UpdateResult OnUpdate(float /*dt*/) { return UpdateResult::Running; }
    virtual void OnAborted() {}
    virtual void OnActivated() {}
    virtual void OnDeactivated() {}
    /*  False: this task no longer wants to run.  */
    virtual bool OnPreviousSiblingFinished(bool /*isCanceled*/, CharacterTask& /*sibling*/) { return true; }
    /*  False: this task gives up, and its own parent sees it canceled.  */
    virtual bool OnChildFinished(bool /*isCanceled*/, CharacterTask& /*child*/) { return true; }

    Person& GetPerson() const;
    /*  Use it for a task that is handed over with a child, which starts when the whole is started.  */
    void AttachChild(Owned<CharacterTask> child) { children_.push_back(std::move(child)); }

private:
    void OnEnd() override { children_.clear(); }
    CharacterTask& RunningLeaf();
    void Activate();
    void Deactivate();
    void AbortChildren();
    UpdateResult ContinueAfterChild(bool isCanceled);
    Owned<CharacterTask> TakeFirstChild();

    Handle<Person> person_;
    std::vector<Owned<CharacterTask>> children_;
    bool active_ = false;
    bool aborted_ = false;
};

template <class T> T* CharacterTask::FindTask(bool recursive) {
    if (T* const self = dynamic_cast<T*>(this); self || !recursive) return self;
    for (const Owned<CharacterTask>& child : children_)
        if (T* const found = child->FindTask<T>()) return found;
    return nullptr;
}

}
