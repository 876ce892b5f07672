/*  Work on a worker thread, awaited on the main thread: packing, encrypting, writing files.

        const Bytes packed = co_await InBackground([document = std::move(document)] { return Pack(document); });

    The work must capture values only and must not touch objects, handles or lists that the main thread still uses.
    There is one worker, so jobs run in the order in which they were started. The result, or the error that the work
    threw, arrives in the frame's step for waits. Under a stepped clock that step waits for the worker, so that tests
    and headless runs repeat exactly. Jobs that have been started are finished before the engine ends.  */
#pragma once

#include "engine/time/Task.h"

#include <memory>

namespace engine {

class BackgroundJob {
public:
    virtual ~BackgroundJob() = default;
    /*  Does the work, on the worker.  */
    virtual void Run() noexcept = 0;
    /*  Called afterwards on the main thread, where the job is also destroyed.  */
    virtual void Deliver() = 0;
};

class BackgroundWorker : public EnginePart<BackgroundWorker> {
public:
    BackgroundWorker();
    ~BackgroundWorker();

    /*  Runs the job on the worker, or inside the call where there is no engine.  */
    static void Start(std::unique_ptr<BackgroundJob> job);
    /*  Waits for all jobs and delivers them, when something must be done before the caller goes on.  */
    static void FinishAll();
    void WaitUntilIdle();
    /*  A step of the frame.  */
    void DeliverFinished();

private:
    struct Queue;
    std::unique_ptr<Queue> queue_;
};

template <std::invocable Work> Task<std::invoke_result_t<Work>> InBackground(Work work) {
    using Result = std::invoke_result_t<Work>;
    struct Job final : BackgroundJob {
        explicit Job(Work&& toDo)
            : work(std::move(toDo)) {}
        void Run() noexcept override {
            try {
                if constexpr (std::is_void_v<Result>)
                    work();
                else
                    outcome->value.emplace(work()); // nobody reads it before the outcome is finished
            } catch (...) { error = std::current_exception(); }
        }
        void Deliver() override { outcome->Finish(error ? Outcome::State::Failed : Outcome::State::Done, error); }

        Work work;
        OutcomeRef<OutcomeOf<Result>> outcome{new OutcomeOf<Result>};
        std::exception_ptr error;
    };
    auto job = std::make_unique<Job>(std::move(work));
    Task<Result> task(job->outcome);
    BackgroundWorker::Start(std::move(job));
    return task;
}

}
