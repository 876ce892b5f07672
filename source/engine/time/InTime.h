/*  Waits for something that may never come, such as the answer of a server:

        const Task<Profile> asked = server->GetProfile();
        if (co_await InTime(asked, 20)) Show(co_await asked);

    The seconds are real ones. What is late goes on by itself.  */
#pragma once

#include "engine/time/Clock.h"
#include "engine/time/Task.h"

namespace engine {

template <class T> Task<bool> InTime(Task<T> task, double seconds) {
    const double end = Clock::Current().RealTime() + seconds;
    while (!task.IsDone() && Clock::Current().RealTime() < end) co_await NextFrame();
    co_return task.IsDone();
}

}
