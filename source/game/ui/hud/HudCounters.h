/*  The player's numbers at the top of the HUD: money, fit points, experience and style. They count and fill towards
    a new value instead of jumping.  */
#pragma once

#include "engine/interface/widgets/Gauge.h"
#include "engine/interface/widgets/Text.h"
#include "game/player/economy/Currency.h"
#include "game/ui/hud/HudElement.h"

namespace Quillfen::Liftora {

class ILogicPlayerProfile;
class IPlayerProfileManager;
class IRewarder;
class IWallet;
class RoomCapacity;
struct AccountChangedArgs;
namespace Signals {
class AccountValueChanged;
class ExperienceChanged;
class FitPointsUpdated;
class GameStarted;
class LevelLoaded;
class StyleUpdated;
}

/*  The player's level from which on the HUD shows a currency; 0 for any.  */
int StartLevelOf(CurrencyType currency);

class HudCurrencyCounter : public HudElement {
public:
    Setting<CurrencyType> currency{this, "currency"};
    Setting<bool> showOnlyWhenDiscovered{this, "showOnlyWhenDiscovered"}; /* once the player has had some */

    int UnlockLvl() const override { return StartLevelOf(currency()); }

private:
    void OnWake() override;
    void OnStart() override;
    bool CanBeEnabled() override;
    void OnAccountChanged(const AccountChangedArgs& args);
    void ShowValue(int value);

    Inject<Signals::AccountValueChanged> accountValueChanged{this};
    Inject<IWallet> wallet{this};
    Inject<Game> game{this};
    Handle<Text> counter_;
    Tween counting_;
    int value_ = 0; /* the number that is shown */
};

class FitPointsHudCounter : public HudElement {
    void OnWake() override;
    void OnElementShown(bool shown) override;
    void ShowValue(int value);

    Inject<Signals::FitPointsUpdated> fitPointsUpdated{this};
    Inject<IPlayerProfileManager> playerProfile{this};
};

/*  A level number, and a bar that fills towards the next level.  */
class HudSlider : public HudElement {
public:
    Setting<Handle<Text>> level{this, "level"};
    Setting<Handle<Gauge>> slider{this, "slider"};
    Setting<Handle<Text>> representation{this, "representation"};

    /*  Moves to the present total; the first time it jumps there.  */
    void Redraw();
    void UpdateSlider(float value);

protected:
    /*  Where a total stands.  */
    struct Progress {
        int level;
        int earned, span; /* within that level */
        bool isMaximum;
    };
    virtual int Total() const = 0;
    virtual Progress ProgressAt(int total) const = 0;

private:
    std::optional<int> oldValue_; /* the total of the last Redraw */
    float shownValue_ = 0;
    Tween filling_;
};

class ExperienceHudElement : public HudSlider {
    void OnWake() override;
    void OnElementShown(bool shown) override;
    int Total() const override;
    Progress ProgressAt(int total) const override;

    Inject<ILogicPlayerProfile> playerProfile{this};
    Inject<Signals::LevelLoaded> levelLoaded{this};
    Inject<Signals::ExperienceChanged> experienceChanged{this};
};

/*  A gain first flies in as a reward, and only then moves the bar.  */
class StyleHudSlider : public HudSlider {
public:
    int UnlockLvl() const override;

private:
    void OnWake() override;
    void OnStyleUpdated();
    int Total() const override;
    Progress ProgressAt(int total) const override;

    Inject<Signals::StyleUpdated> styleUpdated{this};
    Inject<Signals::GameStarted> gameStarted{this};
    Inject<RoomCapacity> roomCapacity{this};
    Inject<IRewarder> rewarder{this};
    std::optional<int> knownTotal_; /* with what is still in flight; none until the game has started */
};

}
