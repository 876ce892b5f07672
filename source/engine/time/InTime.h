/*  A timeout for something that may never come, such as the answer of a server:

        const Task<Profile> asked = server->GetProfile();
        if (co_await InTime(asked, 20)) Show(co_await asked);

    False if the task is late, in which case it goes on by itself, or if it was ended early. Only real seconds in which
    frames run count, so a program that has slept has not waited.  */
#pragma once

#include "engine/time/Clock.h"
#include "engine/time/Task.h"

namespace engine {

template <class T> Task<bool> InTime(Task<T> task, double seconds) {
    for (; !task.IsDone() && seconds > 0; seconds -= Clock::Current().UnscaledFrameTime()) co_await NextFrame();
    co_return task.IsDone() && !task.WasDropped();
}

}
