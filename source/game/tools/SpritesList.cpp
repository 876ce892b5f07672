/*
 * Turns a set name and a number into an icon path. The constructor reads the rows of its set from
 * the icon table into a map, and a lookup joins the set with the key it finds: set "ranks" with
 * key "gold" at number 2 gives "ranks/gold". The converter builds such a list from a name in JSON.
 */
#include "game/tools/SpritesList.h"

#include "engine/files/Resources.h"
#include "engine/records/Csv.h"
#include "engine/values/Numbers.h"
#include "game/framework/Debug.h"

namespace Quillfen::Liftora {

namespace {
Map<int, std::string> ReadIconKeys(std::string_view wanted) {
    Map<int, std::string> keys;
    const Shared<std::string> icons = Resources::Load<std::string>("interface/icons");
    if (!icons) return keys;
    Csv table(*icons);
    const size_t set = table.Column("set").value(), key = table.Column("key").value();
    const size_t index = table.Column("index").value();
    while (table.Next()) {
        const auto& cells = table.Cells();
        const std::optional<int> number = cells[set] == wanted ? ParseWhole(cells[index]) : std::nullopt;
        if (number) keys.Set(*number, std::string(cells[key]));
    }
    return keys;
}
}

SpritesList::SpritesList(std::string set)
    : set_(std::move(set))
    , keys_(std::make_shared<Map<int, std::string>>(ReadIconKeys(set_))) {
    if (keys_->IsEmpty()) Debug::LogError("[Interface] icons.csv has no numbered set \"{0}\"", set_);
}

// Without a map or a matching number the result is an empty string, not the bare set name.
std::string SpritesList::operator[](int index) const {
    const std::string* const key = keys_ ? keys_->Find(index) : nullptr;
    return key ? set_ + "/" + *key : std::string();
}

}

void engine::Converter<Quillfen::Liftora::SpritesList>::Read(const Json& from, Quillfen::Liftora::SpritesList& into,
                                                             Reading& reading) {
    using Quillfen::Liftora::SpritesList;
    std::string set;
    reading.Read(from, set);
    // An empty name takes the default constructor, so no table is searched for it.
    into = set.empty() ? SpritesList() : SpritesList(std::move(set));
}
