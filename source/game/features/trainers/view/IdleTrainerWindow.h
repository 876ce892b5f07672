/*  What the trainers have earned while the player was away. He takes it as it is, or multiplied for a video or for
    RavUrora; however else the window ends, the plain reward is paid. Who lacks the RavUrora finds it again after the
    bank.  */
#pragma once

#include "game/gym/persons/view/HUDPersonPanel.h"
#include "game/ui/widgets/BoundSetting.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class IPlayerProfileManager;
class LogicIdleTrainer;
class LogicTrainers;
class PersonTrainer;

/*  A trainer, or a place that nobody has yet.  */
class IdleTrainerItemViewModel : public Object {
public:
    explicit IdleTrainerItemViewModel(PersonTrainer* personTrainer);

private:
    Property<bool> isExist{this, "IsExist"};
    Property<std::string> level{this, "Level"};
    Property<Handle<Object>> person{this, "Person"};
};

/*  Shows the live portrait of the person to whom it is bound.  */
class IdleTrainerItem3dViewModel : public Component {
    void SetPerson(const Handle<Object>& person);
    void OnDestroyed() override { SetPerson(nullptr); }

    BoundSetting<Handle<Object>> person_{this, "Person", &IdleTrainerItem3dViewModel::SetPerson};
    Setting<Handle<SceneObject>> portraitTransform{this, "_portraitTransform"};
    PortraitPlace portrait_;
};

class IdleTrainerWindowViewModel : public WindowViewModel {
public:
    bool HasReward() const;

private:
    void OnWake() override;
    void OnEnabled() override { StartRoutine(UpdateOverheadUI()); }
    void OnDestroyed() override;
    Routine UpdateOverheadUI();

    void WatchAd();
    void MultiplierRewardWithRavUrora();

    Property<int> rewardCoins{this, "RewardCoins"}, ravUroraCost{this, "RavUroraCost"};
    Property<std::string> offlineDurationTime{this, "OfflineDurationTime"};
    Property<bool> isRewardedVideoAvailable{this, "IsRewardedVideoAvailable"}, haveSkipIts{this, "HaveSkipIts"};
    ListProperty<Shared<IdleTrainerItemViewModel>> itemViewModels{this, "ItemViewModels"};

    using Self = IdleTrainerWindowViewModel;
    Operation climeReward_{static_cast<WindowViewModel*>(this), "ClimeReward", &WindowViewModel::ReadyToClose};
    Operation closed_{static_cast<WindowViewModel*>(this), "Closed", &WindowViewModel::ReadyToClose};
    Operation watchAd_{this, "WatchAd", &Self::WatchAd};
    Operation multiplierRewardWithRavUrora_{this, "MultiplierRewardWithRavUrora", &Self::MultiplierRewardWithRavUrora};

    bool lacksRavUrora_ = false; /* a question about it has come, or comes soon */
    bool isWatching_ = false;

    Inject<LogicIdleTrainer> logic{this};
    Inject<LogicTrainers> logicTrainers{this};
    Inject<IPlayerProfileManager> playerProfileManager{this};
};

class IdleTrainerWindow : public WindowOf<IdleTrainerWindowViewModel>, public IReopenable {
    WindowType GetWindowType() const override { return WindowTypes::IdleTrainerWindowType(); }
    /*  Another window that came in between may have had it paid.  */
    void ShowWithOptions(const AnyOptions& options) override {
        if (viewModel->HasReward()) WindowOf::ShowWithOptions(options);
    }
    /*  A stray tap must not take the choice away.  */
    void OnBackgroundClick() override {}
    void OnCancelPressed() override { viewModel->ReadyToClose(); }
};

}
