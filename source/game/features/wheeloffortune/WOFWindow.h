/*  The window of the lucky wheel: twelve prizes, one button, and the moment of the win. The prize is drawn when the
    wheel starts and paid when it stops; nothing closes the window in between.  */
#pragma once

#include "engine/interface/MotionStyle.h"
#include "game/features/wheeloffortune/WheelOfFortuneSignals.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class IPlayerProfileManager;
class IVisualRewarder;
class LogicWheelOfFortune;

/*  The disc that turns. Its prizes stand against the clock, the first one at the top.  */
class SpinWheel : public MediatedView {
public:
    /*  Draws a prize, turns until that is under the pointer, and says WheelOfFortuneSpinFinished.  */
    void Spin();

private:
    void OnUpdate() override;
    Routine TurnTo(int itemNumber);
    float AnglePerItem() const { return 360.0f / wheelSize(); }
    /*  Flicks the pointer if a peg has passed it.  */
    void SetAngle(float degrees);

    Setting<int> wheelSize{this, "wheelSize", 1};
    Setting<std::vector<EaseName>> animationCurves{this, "animationCurves"};
    Setting<int> fullTurns{this, "fullTurns"};
    Setting<float> spinTime{this, "spinTime"};
    Setting<Handle<SceneObject>> pointer{this, "pointer"};
    /*  Degrees by which a peg lifts the pointer, and degrees a second by which it falls back.  */
    Setting<float> flickAngle{this, "flickAngle"}, flickSpeed{this, "flickSpeed"};
    Inject<LogicWheelOfFortune> wheelOfFortune{this};
    Inject<Signals::WheelOfFortuneSpinFinished> spinFinished{this};

    float angle_ = 0, flick_ = 0;
};

struct WOFItemViewModel {
    std::string sprite;
    int count = 0;
    static void Describe(RecordType& record);
    bool operator==(const WOFItemViewModel&) const = default;
};

class WOFWindowViewModel : public WindowViewModel {
public:
    /*  Timer also stands for a spin that a video has paid for.  */
    enum class Mode { NoAd, WatchAd, SkipIt, Timer, ReadyToFreeSpin };

    ListProperty<WOFItemViewModel> items{this, "WOFItemViewModels"};
    Property<WOFItemViewModel> prizeModel{this, "PrizeModel"};
    Property<bool> showPrizeAnimation{this, "ShowPrizeAnimation"};
    Property<bool> isSpinning{this, "IsSpinning"};
    Property<Mode> mode{this, "mode"};

    bool CanClose() const { return !isSpinning(); }
    /*  The player has seen his prize, which is paid already.  */
    void OnPrizeReceived();

private:
    void OnWake() override;
    void OnLateUpdate() override;
    void SetUpPrizes();
    void RefreshView();
    Mode ChooseMode() const;
    void WatchAd();
    void Spin();
    void OnSpinFinished(int idx);
    bool BtnWatchAdEnable() const { return mode() == Mode::WatchAd; }
    bool BtnSkipItEnable() const { return mode() == Mode::SkipIt; }

    Property<bool> spinAvailable_{this, "SpinAvailable"}, hasAds_{this, "HasAds"};
    Property<int> spinsLeft_{this, "SpinsLeft"}; /* only those that videos have paid for */
    Property<std::string> txtTimer_{this, "txtTimer"};
    Property<bool> txtTimerActive_{this, "txtTimerActive"}, txtNoAdsOn_{this, "txtNoAdsOn"};
    Computed<bool> canClose_{this, "CanClose", &WOFWindowViewModel::CanClose, isSpinning};
    Computed<bool> btnWatchAdEnable_{this, "BtnWatchAdEnable", &WOFWindowViewModel::BtnWatchAdEnable, mode};
    Computed<bool> btnSkipItEnable_{this, "BtnSkipItEnable", &WOFWindowViewModel::BtnSkipItEnable, mode};
    Operation watchAd_{this, "WatchAd", &WOFWindowViewModel::WatchAd};
    Operation spin_{this, "Spin", &WOFWindowViewModel::Spin};
    Operation onPrizeReceived_{this, "OnPrizeReceived", &WOFWindowViewModel::OnPrizeReceived};

    Setting<Handle<SpinWheel>> wheel{this, "wheel"};
    Inject<LogicWheelOfFortune> logic{this};
    Inject<IVisualRewarder> visualRewarder{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<Signals::WheelOfFortuneSpinFinished> spinFinished{this};

    bool readyForSpin_ = false;
    bool isPerformingFreeSpin_ = false; /* fixed when the spin starts: the free timer may run out during a paid one */
};

class WOFWindow : public WindowOf<WOFWindowViewModel> {
    WindowType GetWindowType() const override { return WindowTypes::WheelOfFortuneWindowType(); }
    void OnBackgroundClick() override;
};

}
