#include "game/ui/windows/WindowTypeNames.h"

#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

namespace {
template <class... Kinds> WindowType KindAmong(std::string_view name) {
    for (const WindowType kind : {WindowType(Kinds())...})
        if (ShortName(kind.Name()) == name) return kind;
    return {};
}
}

WindowType WindowTypeNamed(std::string_view name) {
    using namespace WindowTypes;
    return KindAmong<PopUp, ConfirmWithBucksWt, BuyWithResources, TutorialMsg, CheckConnectionWindow, JuiceBarLocked,
                     DailyBonus, VisitorQuests, Trainers, RankAchievements, RankLvlUp, UpgradeEquipment,
                     MakeJuiceWindow, SportsmansList, SportsmenAgency, AdsStartPopUp, BeachLocked, StadiumLocked,
                     SportClubLocked, WheelOfFortuneLocked, BuyMissingResources, BuyWithBucks, ModalDialogWt, ZidaHint,
                     ZidaModalHint, Welcome, Unlock, CoinsBank, RavuroraBank, SkipItsBank, DynamicBankWindow, InApp,
                     OfferWallReward, XShop, SpecialOffersWt, GrowthFundWindow, WheelOfFortuneWindowType, FriendsList,
                     Leaderboard, NewsWindowType, GymCustomize, Style, HQ, LevelUp, RateUs, Settings,
                     UserReportWindowType, LegalConsent, TermsOfUse, SportLaneQuest, SportsmanTraining,
                     IdleTrainerWindowType, TrainerInfoWindowType, StorageWt, JuiceBarShopWindowType,
                     LootboxOpeningWindowType, DailyQuests, SportAgencyLocked, CareeristWindowType, EventMapWindowType,
                     MiniGameResultWindowType, ProteinBankOfferWindow>(ShortName(name));
}

}

using Quillfen::Liftora::WindowType;

void engine::Converter<WindowType>::Read(const Json& from, WindowType& into, Reading& reading) {
    std::string name;
    reading.Read(from, name);
    into = Quillfen::Liftora::WindowTypeNamed(name);
    if (!into && !name.empty()) throw JsonError("Can not find type " + name + " among the kinds of windows");
}
