/*
 * Turns the numbers of floors, walls and icons into resource names. Floors and walls follow a
 * fixed pattern and exist if a recipe of that name does, which the sprite getters do not check.
 * Icons are looked up in a table read from CSV, and an unknown one gives a warning and an empty
 * string.
 */
#include "game/configuration/ResourcesProvider.h"

#include "engine/files/Resources.h"
#include "engine/records/Csv.h"
#include "engine/values/Collections.h"
#include "game/framework/Debug.h"

#include <mutex>

namespace Quillfen::Liftora {

namespace {
/*  The names of icons, by the set and their index in it.  */
struct IconNames {
    Map<std::string, std::string> names;
    // The blank keeps the parts apart: without it, set "a1" with index 2 and set "a" with index 12
    // would both give "a12".
    static std::string KeyOf(std::string_view set, std::string_view index) { return Format("{0} {1}", set, index); }
};

Shared<IconNames> ReadIconNames(const ResourceFile& file) {
    const std::string text = file.Text();
    Csv table(text);
    // Columns are found by their heading, so their order is free. If one is missing, value()
    // throws.
    const size_t set = table.Column("set").value(), key = table.Column("key").value(),
                 index = table.Column("index").value();
    auto icons = std::make_shared<IconNames>();
    while (table.Next()) {
        const auto cells = table.Cells();
        // A row with set "shop", key "coin" and index 3 maps "shop 3" to "shop/coin".
        icons->names.Set(IconNames::KeyOf(cells[set], cells[index]), Format("{0}/{1}", cells[set], cells[key]));
    }
    return icons;
}

// D2 pads to two digits: floor 7 becomes "floor_07", while 123 stays "floor_123".
std::string PaintName(std::string_view kind, int id) { return Format("{0}_{1:D2}", kind, id); }
bool HasRecipe(std::string_view folder, const std::string& name) {
    return Resources::Has<Json>(Format("world/recipes/{0}/{1}", folder, name));
}
}

std::string ResourcesProvider::GetFloorSprite(int floorId) { return "model:" + PaintName("floor", floorId); }
std::string ResourcesProvider::GetWallSprite(int wallId) { return "model:" + PaintName("wall", wallId); }
bool ResourcesProvider::FloorExists(int id) { return HasRecipe("floors", PaintName("floor", id)); }
bool ResourcesProvider::WallExists(int id) { return HasRecipe("walls", PaintName("wall", id)); }

std::string ResourcesProvider::GetIcon(std::string_view set, int index) {
    static std::once_flag isKindKnown;
    // The reader has to be known before the first Load of this type, and call_once adds it a
    // single time even if several threads arrive together.
    std::call_once(isKindKnown, [] { Resources::AddKind<IconNames>({".csv"}, ReadIconNames); });
    const auto icons = Resources::Load<IconNames>("interface/icons");
    const std::string* const name = icons ? icons->names.Find(IconNames::KeyOf(set, std::to_string(index))) : nullptr;
    if (!name) Debug::LogWarning("[Interface] There is no icon {0} in the set \"{1}\"", index, set);
    return name ? *name : std::string();
}

}
