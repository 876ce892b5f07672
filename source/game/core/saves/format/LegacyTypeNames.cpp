/*
 * Fills SavedTypes with the former names of saved classes, each leading to the present name.
 * Classes are grouped by where they live now, and a group is registered under each place where its
 * classes may have been before. Saves with those names depend on these entries, so a class that
 * moves again needs its last name added to the patterns.
 */
#include "game/core/saves/format/LegacyTypeNames.h"

#include "engine/records/SavedTypes.h"
#include "engine/values/Format.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

namespace {
/*  Where classes lived: "{0}" stands for the name of the class.  */
using NamePatterns = std::initializer_list<std::string_view>;

// Registers each class under each pattern. PersonJuicerData with three patterns makes three
// entries, all leading to "Quillfen.Liftora.JuiceBar.PersonJuicerData, Liftora".
void AddMoved(std::initializer_list<std::string_view> classes, NamePatterns before, std::string_view now) {
    for (const std::string_view name : classes)
        for (const std::string_view pattern : before) SavedTypes::AddLegacy(Format(pattern, name), Format(now, name));
}
}

void RegisterLegacyTypeNames() {
    const NamePatterns persons = {"Data.Person.{0}, Assembly-CSharp",
                                  "Quillfen.Liftora.Data.Person.{0}, Assembly-CSharp",
                                  "Quillfen.Liftora.Data.Person.{0}, Liftora"};
    // For this group the third pattern is also the present name. The two groups below have moved
    // on from it and need it as an old name.
    AddMoved({"PersonData", "PersonTrainerClientData", "PersonTrainerData", "PersonVisitorData"}, persons,
             "Quillfen.Liftora.Data.Person.{0}, Liftora");
    AddMoved({"PersonJuicerData"}, persons, "Quillfen.Liftora.JuiceBar.{0}, Liftora");
    AddMoved({"PersonSportsmanData"}, persons, "Quillfen.Liftora.Sport.{0}, Liftora");

    // The first pattern yields a bare class name with an empty module part, as in "LevelTrigger,
    // ".
    const NamePatterns triggers = {"{0}, ", "Quillfen.Liftora.Logic.Common.Triggers.{0}, Assembly-CSharp",
                                   "Quillfen.Liftora.Logic.Common.Triggers.{0}, Liftora",
                                   "Quillfen.Liftora.Common.Triggers.{0}, Liftora"};
    AddMoved({"LevelTrigger", "ConditionTrigger", "TimeTrigger", "LevelTriggerCondition", "CoinsAmountTriggerCondition",
              "BucksAmountTriggerCondition", "MultiLevelTriggerCondition"},
             triggers, "Quillfen.Liftora.Common.Triggers.{0}, Liftora");
    AddMoved({"NoAvailableOffersTrigger"}, triggers, "Quillfen.Liftora.SpecialOffers.{0}, Liftora");

    AddMoved({"ResourcesRewardData", "CurrencyRewardData", "ExpRewardData", "StyleRewardData"},
             {"Quillfen.Liftora.Logic.Rewards.Data.Types.{0}, Liftora"},
             "Quillfen.Liftora.Rewards.Data.Types.{0}, Liftora");
    // Here the module after the comma changes too, not only the namespace.
    AddMoved({"Coins", "RavUrora", "Platinum", "SkipIts"}, {"Quillfen.Liftora.Logic.Currencies.{0}, Liftora"},
             "Quillfen.Liftora.Currencies.{0}, Liftora.Currencies");
}

}
