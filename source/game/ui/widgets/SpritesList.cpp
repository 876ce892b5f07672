/*
 * Sorts the rows of the icon table into one map from number to key for each set. NumberedIcons
 * loads the table and picks a set, SpritesList keeps that map beside the set's name, and the
 * converter makes a SpritesList from the name in a template.
 */
#include "game/ui/widgets/SpritesList.h"

#include "engine/files/Resources.h"
#include "engine/records/Csv.h"
#include "engine/values/Numbers.h"
#include "game/core/framework/Debug.h"

#include <mutex>

namespace Quillfen::Liftora {

namespace {
struct IconSets {
    Map<std::string, Map<int, std::string>> keys;
};

Shared<IconSets> ReadIconSets(const ResourceFile& file) {
    const std::string text = file.Text();
    Csv table(text);
    const size_t set = table.Column("set").value(), key = table.Column("key").value();
    const size_t index = table.Column("index").value();
    auto sets = std::make_shared<IconSets>();
    while (table.Next()) {
        const auto& cells = table.Cells();
        // Rows without a whole number are skipped before GetOrAdd, so a set with no numbers never
        // gets a map and NumberedIcons returns null for it.
        if (const auto number = ParseWhole(cells[index]))
            sets->keys.GetOrAdd(cells[set]).Set(*number, std::string(cells[key]));
    }
    return sets;
}
}

std::shared_ptr<const Map<int, std::string>> NumberedIcons(std::string_view set) {
    static std::once_flag isKindKnown;
    // The reader has to be registered before the first Load below, and only once even with several
    // threads.
    std::call_once(isKindKnown, [] { Resources::AddKind<IconSets>({".csv"}, ReadIconSets); });
    const Shared<IconSets> sets = Resources::Load<IconSets>("interface/icons");
    const auto* const keys = sets ? sets->keys.Find(set) : nullptr;
    if (!keys) return nullptr;
    // Points at one set's map but shares ownership of the whole table, which therefore lives as
    // long as the result.
    return {sets, keys};
}

// NumberedIcons is given the member set_, as the parameter has been moved from by then.
SpritesList::SpritesList(std::string set)
    : set_(std::move(set))
    , keys_(NumberedIcons(set_)) {
    if (!keys_) Debug::LogError("[Interface] icons.csv has no numbered set \"{0}\"", set_);
}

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
    into = set.empty() ? SpritesList() : SpritesList(std::move(set));
}
