/*  What tests of the engine share: frames driven one by one with a clock of their own, and the log lines of the test.  */
#pragma once

#include "engine/Engine.h"
#include "engine/Log.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace engine {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

/*  Keeps the lines away from the console, to look at them.  */
class LogLines {
public:
    LogLines()
        : before_(Log::SetSink([this](Log::Level, const std::string& line) { lines.push_back(line); })) {}
    ~LogLines() { Log::SetSink(std::move(before_)); }
    std::vector<std::string> lines;

private:
    Log::Sink before_;
};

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
