/*  The tasks of one persona, of which only the first runs. At most one task completes in a frame.

        queue->AddTasksAndStartNext(Make<GoToPersonTask>(lobby, walk), Make<KillPersonTask>());  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/objects/Event.h"
#include "engine/values/Collections.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class ICoroutineProvider;
class PersonView;

/*  The queue treats the last two alike.  */
enum class UpdateResult { Running, Complete, Canceled };

/*  It has its view and its services from its start on.  */
class PersonTask : public Object {
public:
    bool WasStarted() const { return bool(personView); }

protected:
    virtual void OnStart() {}
    virtual UpdateResult OnUpdate(float /*seconds*/) { return UpdateResult::Running; }
    virtual void OnComplete() {}

    Handle<PersonView> personView;

private:
    friend class TasksQueue;
};

class TasksQueue : public Object {
public:
    explicit TasksQueue(PersonView& personView);

    Event<> becomeEmpty;

    void StartProcessing();
    void StopProcessing(); /* Nothing shipped uses it yet. */

    template <class... Tasks> void AddTasks(Owned<Tasks>... tasks) { (tasks_.Add(std::move(tasks)), ...); }
    template <class... Tasks> void AddTasksAndStartNext(Owned<Tasks>... tasks) {
        AddTasks(std::move(tasks)...);
        StartNextTask();
    }
    /*  Puts it first and starts it. The task that ran goes on afterwards, without a second start.  */
    void ForceTask(Owned<PersonTask> task); /* Nothing shipped uses it yet. */

    bool HasTasks() const { return !tasks_.IsEmpty(); }
    /*  The first of a class, wherever it stands; null if there is none.  */
    template <class T> T* TryGetTopmost() const {
        for (const Owned<PersonTask>& task : tasks_.Items())
            if (T* const found = dynamic_cast<T*>(task.get())) return found;
        return nullptr;
    }
    template <class T> std::vector<T*> GetAll() const {
        std::vector<T*> found;
        for (const Owned<PersonTask>& task : tasks_.Items())
            if (T* const each = dynamic_cast<T*>(task.get())) found.push_back(each);
        return found;
    }

private:
    void Update();
    void StartNextTask();

    Inject<Context> binder{this};
    Inject<ICoroutineProvider> coroutiner{this};
    Handle<PersonView> personView_;
    List<Owned<PersonTask>> tasks_;
};

}
