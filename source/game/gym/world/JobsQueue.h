/*  Runs routines strictly one after another on a component. A job starts within the call that queues it, or in the
    frame in which the one before it ends. One that fails is logged, and the next one runs.  */
#pragma once

#include "engine/objects/Component.h"
#include "game/Common.h"

#include <deque>

namespace Quillfen::Liftora {

class JobsQueue : public Object {
public:
    /*  The owner must outlive it. When his object is switched off, the waiting jobs are dropped.  */
    explicit JobsQueue(Component& owner)
        : owner_(owner) {}

    void QueueJob(Routine job);
    /*  The running one counts.  */
    size_t JobsCount() const { return jobs_.size(); } /* Nothing shipped uses it yet. */

private:
    Routine Run();

    Component& owner_;
    std::deque<Routine> jobs_;
    Routine runner_;
};

}
