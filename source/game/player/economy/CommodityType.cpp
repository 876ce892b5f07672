/*
 * Turns each kind of resource into its id, its names, texts and icon, and turns ids and names back
 * into kinds. The id table is the hub: a kind's number is its index there, and texts, icons and
 * JSON are all built from the id found that way. Lookups that fail give Unknown instead of
 * throwing, so callers must test the result with IsActive.
 */
#include "game/player/economy/CommodityType.h"

#include "engine/records/RecordType.h"
#include "game/core/localization/Loc.h"

#include <algorithm>
#include <array>

namespace Quillfen::Liftora {

namespace {
/*  The ids stand in the order of the kinds. Saves and tables know them.  */
constexpr std::array<std::string_view, CommodityType::HormoneHelper + 1> ids{
    "",           "None",       "Equip_01",   "Expand_01", "Expand_02", "Expand_03", "Expand_04", "Storage_01",
    "Storage_02", "Storage_03", "Storage_04", "Sport_01",  "Sport_02",  "Sport_03",  "Sport_04",  "Sport_05",
    "Sport_06",   "Sport_07",   "Sport_08",   "Sport_09",  "Sport_10",  "Sport_11",  "Sport_12",  "Fruit_01",
    "Fruit_02",   "Fruit_03",   "Fruit_04",   "Fruit_05",  "Fruit_06",  "Juice_01",  "Juice_02",  "Juice_03",
    "Juice_04",   "Juice_05",   "Juice_06",   "Juice_07",  "Juice_08",
};
// Missing initialisers would leave empty views at the end of the array, so a kind added without
// its id stops the build here. A wrong order is not caught.
static_assert(!ids.back().empty());

std::string NameKey(CommodityType kind) { return Format("resource_{0}_name", kind.Id()); }
}

CommodityType CommodityType::AsStorableType(std::string_view id) {
    // The search starts at Wrench, so the entries of None and Unknown never match. "Fruit_01"
    // stands at index 23, which is Apple; "None" gives Unknown.
    const auto* const found = std::find(ids.begin() + Wrench, ids.end(), id);
    return found == ids.end() ? Unknown : static_cast<Kind>(found - ids.begin());
}

CommodityType CommodityType::GetUsingName(std::string_view name) {
    const auto kind = EnumerationOf<Kind>().Find(name);
    // An empty optional compares as less than a value, so a name that is not found gives Unknown,
    // as "None" does.
    return kind > Unknown ? static_cast<Kind>(*kind) : Unknown;
}

std::string_view CommodityType::Id() const { return ids[kind_]; }

std::string CommodityType::Name(bool translationRequired) const {
    return translationRequired ? Loc::Get(NameKey(*this)) : NameWithoutSpaces(false);
}

std::string CommodityType::NameWithoutSpaces(bool translationRequired) const {
    // Name(false) comes here with false and takes the English text directly, so the two methods do
    // not call each other without end.
    std::string name = translationRequired ? Name() : Loc::Instance().GetEnglishLocalization(NameKey(*this));
    std::erase(name, ' ');
    return name;
}

std::string CommodityType::Description() const { return Loc::Get(Format("resource_{0}_description", Id())); }
std::string CommodityType::GetIcon() const { return Format("resource/{0}", Id()); }

void Commodity::Describe(RecordType& record) {
    record.Field("type", &Commodity::type);
    record.Field("amount", &Commodity::amount);
}

void CommodityType::AsJson::Read(const Json& from, CommodityType& into, Reading&) {
    // Null means None. Text that is no known id is not an error here and becomes Unknown;
    // KnownCommodities is the stricter reader.
    if (!from.IsText() && !from.IsNull()) Unexpected(from, "the id of a resource");
    into = from.IsNull() ? CommodityType() : CommodityType::AsStorableType(from.Text());
}
Json CommodityType::AsJson::Write(CommodityType value, Writing&) {
    // Unknown is written as its table entry "None", which Read turns into Unknown again, while
    // None itself goes out as null.
    return value == CommodityType::None ? Json() : Json(value.Id());
}

}
