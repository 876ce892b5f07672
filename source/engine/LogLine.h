/*  A line of the log as the console and files have it.  */
#pragma once

#include "engine/Log.h"

#include <cstdio>

namespace engine {

/*  Gives back how long it was.  */
size_t PrintLogLine(std::FILE& file, Log::Level level, const std::string& line);
void ShowLogLine(Log::Level level, const std::string& line);

}
