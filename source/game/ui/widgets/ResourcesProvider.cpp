/*
 * Builds names for icons and recipes out of numbers. Paints get theirs by a fixed pattern, and the
 * checks for existence look for a JSON recipe of that name; GetIcon instead looks its number up in
 * the table behind NumberedIcons.
 */
#include "game/ui/widgets/ResourcesProvider.h"

#include "engine/files/Resources.h"
#include "game/core/framework/Debug.h"
#include "game/ui/widgets/SpritesList.h"

namespace Quillfen::Liftora {

namespace {
// Pads to two digits: floor 7 becomes floor_07, while 123 stays floor_123.
std::string PaintName(std::string_view kind, int id) { return Format("{0}_{1:D2}", kind, id); }
bool HasRecipe(std::string_view folder, const std::string& name) {
    return Resources::Has<Json>(Format("world/recipes/{0}/{1}", folder, name));
}
}

std::string ResourcesProvider::GetFloorSprite(int floorId) { return "model:" + PaintName("tile", floorId); }
std::string ResourcesProvider::GetWallSprite(int wallId) { return "model:" + PaintName("swatch", wallId); }
// If there is no recipe floor_42, id 42 gives floor_00.
std::string ResourcesProvider::GetFloorRecipe(int id) { return PaintName("floor", FloorExists(id) ? id : 0); }
std::string ResourcesProvider::GetWallRecipe(int id) { return PaintName("wall", WallExists(id) ? id : 0); }
bool ResourcesProvider::FloorExists(int id) { return HasRecipe("floors", PaintName("floor", id)); }
bool ResourcesProvider::WallExists(int id) { return HasRecipe("walls", PaintName("wall", id)); }

bool ResourcesProvider::PieceModelExists(const std::string& name) {
    return std::ranges::any_of(std::array{"training", "decor", "sport", "fixtures"},
                               [&](const char* folder) { return HasRecipe(folder, name); });
}

std::string ResourcesProvider::GetIcon(std::string_view set, int index) {
    // Holding keys for the whole call keeps the string behind key alive until Format has copied
    // it.
    const auto keys = NumberedIcons(set);
    const std::string* const key = keys ? keys->Find(index) : nullptr;
    if (!key) Debug::LogWarning("[Interface] There is no icon {0} in the set \"{1}\"", index, set);
    return key ? Format("{0}/{1}", set, *key) : std::string();
}

}
