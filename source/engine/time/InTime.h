/*  Waits for something that may never come, such as the answer of a server:

        const Task<Profile> asked = server->GetProfile();
        if (co_await InTime(asked, 20)) Show(co_await asked);

    The seconds are real ones in which frames run: a program that has slept has not waited. What is late goes on by
    itself.  */
#pragma once

#include "engine/time/Clock.h"
#include "engine/time/Task.h"

namespace engine {

template <class T> Task<bool> InTime(Task<T> task, double seconds) {
    for (; !task.IsDone() && seconds > 0; seconds -= Clock::Current().UnscaledFrameTime()) co_await NextFrame();
    co_return task.IsDone();
}

}
