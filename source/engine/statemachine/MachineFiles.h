/*  Loads the file of a state machine or film by its path: "Scenarios/Tutorials/General/EquipTutorialSequence".  */
#pragma once

#include "engine/records/Json.h"

#include <string_view>

namespace engine {

/*  Returns the file merged with the one it inherits from ("like"). Logs and returns null if either is missing.  */
Json ReadMachine(std::string_view path);

}
