/*  Loads the file of a state machine or film by its path: "Scenarios/Tutorials/General/EquipTutorialSequence".  */
#pragma once

#include "engine/records/Json.h"

#include <optional>
#include <string_view>

namespace engine {

/*  Logs and returns null if there is no such file.  */
Json ReadMachine(std::string_view path);

/*  Says what the first action or state is that a machine's file names and that does not exist.  */
std::optional<std::string> FindFaultOfMachine(const Json& file);

}
