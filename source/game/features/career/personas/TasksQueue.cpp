/*
 * Runs a persona's tasks one after another from a per-frame update: the head is started once,
 * updated until it stops running, then completed and removed.
 */
#include "game/features/career/personas/TasksQueue.h"

#include "game/core/framework/ICoroutineProvider.h"
#include "game/features/career/personas/PersonView.h"

namespace Quillfen::Liftora {

TasksQueue::TasksQueue(PersonView& personView)
    : personView_(&personView) {}

void TasksQueue::StartProcessing() { coroutiner->PerformOnUpdate({this, &TasksQueue::Update}); }

void TasksQueue::StopProcessing() { coroutiner->StopAction({this, &TasksQueue::Update}); }

void TasksQueue::ForceTask(Owned<PersonTask> task) {
    tasks_.Insert(0, std::move(task));
    StartNextTask();
}

void TasksQueue::StartNextTask() {
    // A task counts as started once it has its view, so a task that was pushed back by ForceTask
    // resumes without a second OnStart.
    if (!HasTasks() || tasks_.First()->WasStarted()) return;
    PersonTask& head = *tasks_.First();
    head.personView = personView_;
    binder->Inject(head);
    head.OnStart();
}

void TasksQueue::Update() {
    if (!HasTasks() || !personView_) return;
    StartNextTask();
    PersonTask* const head = tasks_.First().get();
    if (head->OnUpdate(Clock::Current().FrameTime()) == UpdateResult::Running) return;
    head->OnComplete();
    // Removed by identity, not by position, since its own callbacks may have put another task
    // first.
    tasks_.RemoveWhere([head](const Owned<PersonTask>& task) { return task.get() == head; });
    if (HasTasks())
        StartNextTask();
    else
        becomeEmpty();
}

}
