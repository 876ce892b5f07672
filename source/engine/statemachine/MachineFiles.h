/*  The files of state machines and films, by their path: "Scenarios/Tutorials/General/EquipTutorialSequence".  */
#pragma once

#include "engine/records/Json.h"

#include <string_view>

namespace engine {

/*  With what it takes from the file that it is like. Null, with a log line, where one of them is missing.  */
Json ReadMachine(std::string_view path);

}
