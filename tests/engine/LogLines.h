/*  Collects what is logged while it lives.  */
#pragma once

#include "engine/Log.h"

#include <string>
#include <vector>

namespace engine {

class LogLines {
public:
    LogLines() = default;
    LogLines(const LogLines&) = delete;
    /* Where several live at once they must end in reverse order, or the sink of one that is gone
       is put back. */
    ~LogLines() { Log::SetSink(before_); }

    std::vector<std::string> lines;

private:
    /* Stands after lines, which therefore exists before a line can arrive. The sink keeps this
       object's address, so it can't be copied. */
    Log::Sink before_ = Log::SetSink([this](Log::Level, const std::string& line) { lines.push_back(line); });
};

}
