/*
 * Turns one rank task into the texts, icon and progress figures of its list item. The type in the
 * task's row picks the localization keys and decides how the other columns are read: `id` is a
 * machine or a tree, `parameter` a commodity, and `goal` an amount or, for a sport room, the
 * room's number. Where an id or room number has no match, the number itself stands in for the
 * name. Progress leans on the steps, so a task without steps stays at 0 until it is completed.
 */
#include "game/features/achievements/RankAchievementTaskFormatter.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/ui/widgets/Icons.h"

namespace Quillfen::Liftora {

std::string RankAchievementTaskFormatter::GetTitle() const { return Loc::Get(Format("{0}Header", NameOf(row_.type))); }

std::string RankAchievementTaskFormatter::GetSubTitle() const {
    using enum RankAchievementType;
    const std::string key = Format("{0}Message", NameOf(row_.type)),
                      goal = PrintHelper::FormatCurrencyAmount(row_.goal);
    // The amount goes before the name where a text takes both; rooms and trees pass the name
    // alone.
    switch (row_.type) {
    case BuyEquip: return Loc::Get(key, goal, LocalizedEquipName());
    case OpenSportRoom: return Loc::Get(key, LocalizedRoomName());
    case MakeJuice:
    case HarvestFruits: return Loc::Get(key, goal, CommodityType::AsStorableType(row_.parameter).Name());
    case BuyTree: return Loc::Get(key, LocalizedTreeName());
    default: return Loc::Get(key, goal);
    }
}

std::string RankAchievementTaskFormatter::LocalizedEquipName() const {
    if (const Handle<const EstateType> type = DataTables::Instance().GetEstateType(row_.id))
        return Loc::Get(type->locNameId);
    Debug::LogError("LocalizedEquipName wrong id {0}", row_.id);
    return std::to_string(row_.id);
}

std::string RankAchievementTaskFormatter::LocalizedRoomName() const {
    if (row_.goal == 2 || row_.goal == 3) return Loc::Get(Format("unlockSportClubRoom{0}Header", row_.goal));
    Debug::LogError("No localization name for sport room {0}", row_.goal);
    return Format("Room #{0}", row_.goal);
}

std::string RankAchievementTaskFormatter::LocalizedTreeName() const {
    const std::vector<FruitTreeDefinition>& trees = DataTables::Instance().fruitTrees;
    // The id is an index into the table, so 0 is a valid tree. Outside the table the number is
    // shown, and nothing is logged.
    return row_.id >= 0 && row_.id < std::ssize(trees) ? Loc::Get("JuiceBarFruitTree_" + trees[row_.id].name)
                                                       : std::to_string(row_.id);
}

std::string RankAchievementTaskFormatter::GetHint() const {
    const std::string own = Format("{0}Hint", NameOf(row_.type));
    // A type without a hint of its own shares the general one.
    return Loc::Get(Loc::Exists(own) ? own : "GeneralAchievementHint");
}

std::string RankAchievementTaskFormatter::GetIcon() const {
    using enum RankAchievementType;
    const Handle<const EstateType> machine =
        row_.type == BuyEquip ? DataTables::Instance().GetEstateType(row_.id) : nullptr;
    // A BuyEquip row with an unknown id has no machine and goes on to the default below, the
    // achievement icon numbered by type.
    if (machine) return ResourcesProvider::GetEquipmentIcon(machine->locNameId);
    switch (row_.type) {
    case OpenSportRoom: return row_.goal == 2 ? Icons::GlobalView::BoxingRoomIcon : Icons::GlobalView::TennisRoomIcon;
    case MakeJuice:
    case HarvestFruits:
    case BuyTree: return CommodityType::AsStorableType(row_.parameter).GetIcon();
    case CompleteJuiceQuest: return CommodityType(CommodityType::AppleJuice).GetIcon();
    default: return ResourcesProvider::GetIcon("achievement", static_cast<int>(row_.type));
    }
}

std::string RankAchievementTaskFormatter::GetSteps() const {
    // Turning away goals below 1 also gives the clamp below a valid range.
    if (row_.type == RankAchievementType::OpenSportRoom || row_.goal < 1) return {};
    // A count of 620 for a goal of 500 shows as 500 of 500.
    return PrintHelper::OutOf(std::clamp(task_.CurrentValue(), 0, row_.goal), row_.goal);
}

float RankAchievementTaskFormatter::GetProgress() const {
    if (task_.IsCompleted()) return 1;
    // Empty steps cover a goal of 0, which keeps it out of the division. 120 of 500 gives 0.24.
    return GetSteps().empty() ? 0 : static_cast<float>(task_.CurrentValue()) / static_cast<float>(row_.goal);
}

}
