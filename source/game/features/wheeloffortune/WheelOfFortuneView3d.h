/*  The lucky wheel on the estate: the thing itself with its icon, the tap that opens it, and its sign on the map.  */
#pragma once

#include "game/core/util/TimerFloat.h"
#include "game/features/wheeloffortune/IWheelOfFortune.h"
#include "game/features/wheeloffortune/WheelOfFortuneSignals.h"
#include "game/gym/map/ZoneInfoProvider.h"
#include "game/gym/world/FeatureOpener.h"
#include "game/player/skip/RewardedOverheadIcon.h"
#include "game/ui/dialogs/FeatureLockedWindow.h"
#include "game/ui/windows/WindowTypes.h"

namespace engine {
class ModelInstance;
}

namespace Quillfen::Liftora {

class Advertisements;
class ILogicTutorial;
class LogicWheelOfFortune;
namespace Signals {
class LevelUpSignal;
}

/*  The wheel in the gym. While a spin can be had it shows its icon, turns slowly and blinks. As a process it is the
    wait for the free spin.  */
class WheelOfFortuneView3d : public MediatedView, public IWheelOfFortuneView, public ITimedProcess {
public:
    void UpdateOverheadUI() override;
    /*  None in a friend's gym.  */
    RewardedOverheadIcon* OverheadIcon() const { return icon_.instance.Get(); }

    DateTime EndTime() const override { return FreeTimer().EndDateTime(); }
    float TotalTime() const override { return FreeTimer().SecondsTotal(); }
    float TimeLeft() const override { return FreeTimer().SecondsToFinish(); }

private:
    /*  Which of the waits before a spin are over. Nobody announces their ends.  */
    using Waits = std::array<bool, 3>;

    void OnStart() override;
    void OnUpdate() override;
    void OnGameStarted(bool isInitial);
    Waits EndedWaits() const;
    TimerFloat FreeTimer() const;
    void ShowLamps();

    Setting<OverheadIconPrefab> iconHolder{this, "iconHolder"};
    Setting<float> turnTime{this, "turnTime", 1}; /* seconds */
    Setting<int> blinksPerTurn{this, "blinksPerTurn"};
    Inject<Game> game{this};
    Inject<LogicWheelOfFortune> wheelOfFortune{this};
    Inject<Signals::GameStarted> gameStarted{this};
    Inject<Signals::LevelUpSignal> levelUp{this};
    Inject<Signals::WheelOfFortunePrizeReceived> prizeReceived{this};
    Inject<Signals::WheelOfFortuneChangeFreeSpin> changeFreeSpin{this};

    RewardedOverheadIcon::Holder icon_;
    Handle<ModelInstance> model_;
    Handle<Advertisements> ads_;
    Waits endedWaits_{};
    bool spinAvailable_ = false;
};

class WheelOfFortuneOpener : public FeatureOpener {
    void PrepareClickHandler() override;
    void OnClick() override;

    Inject<LogicWheelOfFortune> wheelOfFortune{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
};

class WheelOfFortuneLockedWindow : public FeatureLockedWindowOf<WindowTypes::WheelOfFortuneLocked> {};

/*  The face of its sign: ready, or the time to the next free spin.  */
class WheelOfFortuneZone : public ZoneSignTemplate {
public:
    Handle<const LogicWheelOfFortune> logic;

private:
    bool IsReady() const;
    bool IsFreeSpinReady() const;
    float TimeProcess() const;
    std::string TimeText() const;

    Computed<bool> isReady_{this, "IsReady", &WheelOfFortuneZone::IsReady};
    Computed<bool> isFreeSpinReady_{this, "IsFreeSpinReady", &WheelOfFortuneZone::IsFreeSpinReady};
    Computed<float> timeProcess_{this, "TimeProcess", &WheelOfFortuneZone::TimeProcess};
    Computed<std::string> text_{this, "Text", &WheelOfFortuneZone::TimeText};
};

class WheelOfFortuneZoneInfoProvider : public UnblockableZoneInfoProvider {
    const char* ZoneNameKey() const override { return "WOFWilUnlockAtHeader"; }
    bool ShouldMoveCameraManually() const override { return false; }
    bool NeedShortSign() const override { return true; }
    CanUseFeatureResult FeatureAvailable() const override;
    void Refresh() override;
    void OnSignClicked() override;

    Inject<LogicWheelOfFortune> wheelOfFortune{this};
};

}
