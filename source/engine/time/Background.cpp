/*
 * Runs jobs one after another on a single thread, which is created with the first job, and hands
 * finished ones back on the thread that calls DeliverFinished. A job goes from pending to finished
 * under one lock, and one condition variable announces new work, finished work and closing alike.
 * Jobs run and deliver with the lock released, so a delivery can start further jobs.
 */
#include "engine/time/Background.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <unistd.h>

namespace engine {

struct BackgroundWorker::Queue {
    void Work() {
        std::unique_lock guard(lock);
        for (;;) {
            changed.wait(guard, [this] { return isClosing || !pending.empty(); });
            // Nothing pending here means closing, so jobs still queued at that moment are run
            // first.
            if (pending.empty()) return;
            BackgroundJob& job = *pending.front();
            guard.unlock();
            job.Run();
            guard.lock();
            // The job leaves the list only after its run; WaitUntilIdle relies on an empty list
            // meaning that nothing runs either.
            finished.push_back(std::move(pending.front()));
            pending.pop_front();
            changed.notify_all();
        }
    }

    std::mutex lock;
    std::condition_variable changed;
    std::deque<std::unique_ptr<BackgroundJob>> pending; // the first is running
    std::deque<std::unique_ptr<BackgroundJob>> finished;
    bool isClosing = false;
    std::thread thread;
    const pid_t process = getpid();
};

BackgroundWorker::BackgroundWorker() = default;

BackgroundWorker::~BackgroundWorker() {
    if (!queue_) return;
    {
        const std::lock_guard guard(queue_->lock);
        queue_->isClosing = true;
    }
    queue_->changed.notify_all();
    queue_->thread.join();
}

void BackgroundWorker::Start(std::unique_ptr<BackgroundJob> job) {
    if (!Exists()) {
        job->Run();
        return job->Deliver();
    }
    std::unique_ptr<Queue>& queue = Current().queue_;
    // Released and not deleted, because destroying a thread object that is still joinable calls
    // std::terminate.
    if (queue && queue->process != getpid()) std::ignore = queue.release(); // a forked process has lost the thread
    if (!queue) {
        queue = std::make_unique<Queue>();
        queue->thread = std::thread(&Queue::Work, queue.get());
    }
    const std::lock_guard guard(queue->lock);
    queue->pending.push_back(std::move(job));
    queue->changed.notify_all();
}

void BackgroundWorker::FinishAll() {
    if (!Exists()) return;
    Current().WaitUntilIdle();
    Current().DeliverFinished();
    Current().WaitUntilIdle(); // for what their waiters have started
}

void BackgroundWorker::WaitUntilIdle() {
    if (!queue_) return;
    std::unique_lock guard(queue_->lock);
    queue_->changed.wait(guard, [this] { return queue_->pending.empty(); });
}

/*  Delivers one job at a time, so that the order holds when a waiter asks for the rest.  */
void BackgroundWorker::DeliverFinished() {
    if (!queue_) return;
    std::unique_lock guard(queue_->lock);
    // The count is taken once, so jobs that finish during the loop stay for the next call. The
    // list is checked too, as a delivery may call FinishAll and empty it.
    for (size_t left = queue_->finished.size(); left > 0 && !queue_->finished.empty(); --left) {
        std::unique_ptr<BackgroundJob> job = std::move(queue_->finished.front());
        queue_->finished.pop_front();
        guard.unlock();
        job->Deliver();
        job.reset();
        guard.lock();
    }
}

}
