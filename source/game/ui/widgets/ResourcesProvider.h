/*  Pictures of things that the game knows by a number or an id, as names that icons of the interface take. A name costs
    nothing: whoever draws it makes the picture when it is first seen. Money and resources tell their own, by
    GetIcon.  */
#pragma once

#include "game/Common.h"

#include <string>
#include <string_view>

namespace Quillfen::Liftora {

class ResourcesProvider {
public:
    static std::string GetFloorSprite(int floorId);
    static std::string GetWallSprite(int wallId);
    /*  The recipes of paints. An id that this build does not know gives the plain one.  */
    static std::string GetFloorRecipe(int floorId);
    static std::string GetWallRecipe(int wallId);
    static bool FloorExists(int id);
    static bool WallExists(int id);
    /*  The id is the locNameId of the machine's EstateType.  */
    static std::string GetEquipmentIcon(std::string_view id) { return "model:" + std::string(id); }
    /*  Whether a machine or a piece of decor has a recipe of that name.  */
    static bool PieceModelExists(const std::string& name);
    static std::string GetExerciseIcon(int id) { return GetIcon("exercise", id); }
    /*  One of a set of look/interface/icons.csv, by its index there. Empty, and a log line, when there is none.  */
    static std::string GetIcon(std::string_view set, int index);
};

}
