/*
 * Drains a deque of routines from its front with a single runner, which is started when a job
 * comes while none runs.
 */
#include "game/gym/world/JobsQueue.h"

#include "engine/Log.h"
#include "engine/objects/SceneObject.h"

namespace Quillfen::Liftora {

void JobsQueue::QueueJob(Routine job) {
    // Jobs left while nothing runs belong to a runner that was cut off.
    if (!runner_.Runs()) jobs_.clear();
    jobs_.push_back(std::move(job));
    if (runner_.Runs()) return;
    runner_ = Run();
    owner_.StartRoutine(runner_);
}

Routine JobsQueue::Run() {
    // A job is popped only after it ends, so the awaited reference stays valid; push_back on a
    // deque moves no element.
    for (; !jobs_.empty(); jobs_.pop_front()) {
        try {
            co_await jobs_.front();
        } catch (const std::exception&) {
            Log::Exception("[Jobs] " + owner_.GetObject().Path(), std::current_exception());
        }
    }
}

}
