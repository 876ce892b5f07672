/*  The HUD's buttons that show only while their feature has something for the player.  */
#pragma once

#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"
#include "game/shop/offers/SpecialOfferInfo.h"
#include "game/ui/hud/ActiveText.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class IDailyBonus;
class IDateTime;
class ILogicTutorial;
class IOffersProvider;
class IRankAchievements;
class ISportClub;
class ITrainers;
namespace Signals {
class AchievementClaimed;
class AchievementComplete;
class RankUpdated;
class SpecialOfferStateChanged;
}

class DailyBonusHudButton : public HudWindowOpener {
public:
    WindowType GetWindowType() const override { return WindowTypes::DailyBonus(); }

private:
    bool CanBeEnabled() override;

    Inject<IDailyBonus> dailyBonus{this};
};

class FriendsHudButton : public HudWindowOpener {
public:
    WindowType GetWindowType() const override { return WindowTypes::FriendsList(); }

private:
    bool CanBeEnabled() override;

    Inject<ILogicTutorial> tutorials{this};
};

class TrainersHudButton : public HudWindowOpener {
public:
    WindowType GetWindowType() const override { return WindowTypes::Trainers(); }

private:
    bool CanBeEnabled() override;

    Inject<ITrainers> trainers{this};
};

/*  It is there while tasks of the rank wait to be collected. The presenter of the achievements listens to
    `clicked`.  */
class AchievementsHudButton : public HudButton {
public:
    Setting<Handle<Text>> counter{this, "counter"};
    Setting<Handle<SceneObject>> counterObject{this, "counterObject"};

    int UnlockLvl() const override;

private:
    void OnWake() override;
    bool CanBeEnabled() override;

    Inject<IRankAchievements> achievements{this};
    Inject<Signals::AchievementComplete> achievementComplete{this};
    Inject<Signals::AchievementClaimed> achievementClaimed{this};
    Inject<Signals::RankUpdated> rankUpdated{this};
};

/*  There while the sport club can be built, or is being built. The presenter of the athletes listens to `clicked`.  */
class SportClubHudButton : public HudButton {
public:
    Setting<Handle<SceneObject>> badge{this, "badge"};
    Setting<Handle<ActiveText>> time{this, "time"};

private:
    void OnWake() override { time()->textGetter = {this, &SportClubHudButton::GetUnlockTimerString}; }
    bool CanBeEnabled() override;
    /*  Sets the badge, too.  */
    std::string GetUnlockTimerString();

    Inject<ISportClub> sportClub{this};
};

/*  There while an offer of its type is, with the time that is left.  */
class SpecialOfferHudButton : public HudButton {
public:
    Setting<OfferType> type{this, "type"};
    Setting<Handle<Icon>> icon{this, "icon"};
    Setting<Handle<Text>> timer{this, "timer"};

private:
    void OnWake() override;
    void OnUpdate() override;
    bool CanBeEnabled() override;
    void OnClick() override;

    Inject<IOffersProvider> specialOffers{this};
    Inject<Signals::SpecialOfferStateChanged> specialOfferStateChanged{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
    Inject<IDateTime> dateTime{this};
    std::optional<DateTime> expirationTime_;
};

class GrowthFundHudButton : public HudWindowOpener {
public:
    Setting<OfferType> offerType{this, "OfferType"};
    bool isGrowthFundActive = false;

    WindowType GetWindowType() const override { return WindowTypes::SpecialOffersWt(); }
    int UnlockLvl() const override;

private:
    void OnWake() override;
    bool CanBeEnabled() override { return isGrowthFundActive; }
};

}
