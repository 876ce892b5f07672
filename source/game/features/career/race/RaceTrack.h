/*  Builds a level of look/world/race.json: its ground, its lanes, and the things along them, repeated for as long as
    the race is. Runners go towards +x from the origin of the parent.  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/records/Json.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

void BuildRaceTrack(const Json& look, std::string_view level, float distance, SceneObject& parent);

}
