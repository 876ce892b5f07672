/*
 * Translates the window names that scenarios use into the window kinds of the interface, by one
 * map that the whole program shares. The map is built with its fixed pairs at the first call of a
 * method here, and Register can add to it afterwards. Both lookups read that same map, so a name
 * outside the fixed pairs must be registered before it is asked for.
 */
#include "game/features/tutorials/ScenarioWindowsHelper.h"

#include "game/ui/windows/WindowTypes.h"

#include <map>
#include <stdexcept>

namespace Quillfen::Liftora {

namespace {
std::map<ScenarioWindowType, WindowType>& KindsByScenarioName() {
    using Name = ScenarioWindowType;
    // Being a local static, it calls the WindowTypes functions at first use and not while the
    // program loads.
    static std::map<Name, WindowType> kinds{
        {Name::Shop, WindowTypes::ShopWindowType()},
        {Name::DailyQuests, WindowTypes::DailyQuests()},
        {Name::XShop, WindowTypes::XShop()},
        {Name::FriendsList, WindowTypes::FriendsList()},
        {Name::SportsmenAgency, WindowTypes::SportsmenAgency()},
        {Name::ZidaModalHint, WindowTypes::ZidaModalHint()},
        {Name::ZidaHint, WindowTypes::ZidaHint()},
        {Name::WheelOfFortneView, WindowTypes::WheelOfFortuneWindowType()},
        {Name::Welcome, WindowTypes::Welcome()},
        {Name::CoinsBank, WindowTypes::CoinsBank()},
        {Name::RavuroraBank, WindowTypes::RavuroraBank()},
        {Name::HQ, WindowTypes::HQ()},
        {Name::Trainers, WindowTypes::Trainers()},
        {Name::BuyWithResources, WindowTypes::BuyWithResources()},
        {Name::LootboxOpening, WindowTypes::LootboxOpeningWindowType()},
        {Name::GrowthFundWindow, WindowTypes::GrowthFundWindow()},
        {Name::SpecialOffers, WindowTypes::SpecialOffersWt()},
        {Name::DynamicBank, WindowTypes::DynamicBankWindow()},
    };
    return kinds;
}
}

void ScenarioWindowsHelper::Register(ScenarioWindowType type, WindowType window) {
    KindsByScenarioName().emplace(type, window);
}

bool ScenarioWindowsHelper::Is(ScenarioWindowType type, WindowType windowType) {
    // The test for the name comes first because ToRealType throws for one that is not in the map.
    return KindsByScenarioName().contains(type) && ToRealType(type) == windowType;
}

WindowType ScenarioWindowsHelper::ToRealType(ScenarioWindowType type) {
    if (const auto found = KindsByScenarioName().find(type); found != KindsByScenarioName().end()) return found->second;
    throw std::invalid_argument(
        "Can not infer IWindowType from ScenarioWindowType. Did you forget to add it to ScenarioWindowsHelper's map?");
}

}
