/*  What tests of the engine share: frames driven one by one with a clock of their own,
    and the log lines of the test.  */
#pragma once

#include "engine/Engine.h"
#include "engine/LogLines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace engine {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class PlayTest : public testing::Test {
protected:
    std::shared_ptr<SteppedTime> time = std::make_shared<SteppedTime>(DateTime(2026, 5, 1));
    LogLines log;
    Engine engine{{.time = time}};

    void Frames(int count) {
        while (count-- > 0) engine.RunFrame();
    }
};

}
