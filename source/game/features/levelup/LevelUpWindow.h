/*  The window of a new level: its reward and all that it opens. The profile has already put the reward
    aside, so nothing is lost however the window ends; its buttons only choose whether it is paid as it
    is, or multiplied after a video.  */
#pragma once

#include "game/features/levelup/LevelUpCommands.h"
#include "game/features/levelup/LevelUpUnlockItem.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/services/ads/AdsConfig.h"
#include "game/ui/lists/ViewList.h"
#include "game/ui/widgets/ViewTools.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class LogicAdvertisements;
class ShoppingProvider;

class LevelUpWindowViewModel : public WindowViewModel {
public:
    Property<std::string> levelNumber{this, "LevelNumber"};
    Property<bool> doubleButtonAvailable{this, "DoubleButtonAvailable"}, haveSkipIts{this, "HaveSkipIts"};

private:
    void OnEnabled() override { StartRoutine(UpdateAdView()); }
    RewardedVideosPlacements::LevelUpReward LevelUpRewardAdConfig() const;
    Routine UpdateAdView();
    void OnCollectClicked();
    void OnCloseClicked();
    void OnDoubleClicked();

    using Self = LevelUpWindowViewModel;
    Computed<RewardedVideosPlacements::LevelUpReward> adConfig_{this, "LevelUpRewardAdConfig",
                                                                &Self::LevelUpRewardAdConfig};
    Operation onCollectClicked_{this, "OnCollectClicked", &Self::OnCollectClicked};
    Operation onCloseClicked_{this, "OnCloseClicked", &Self::OnCloseClicked};
    Operation onDoubleClicked_{this, "OnDoubleClicked", &Self::OnDoubleClicked};
    Inject<LogicAdvertisements> logicAdvertisements{this};
    Inject<ILogicPlayerProfile> playerProfile{this};
};

class LevelUpWindow : public ListWindow<LevelUpWindowViewModel, LevelUpUnlockItem, LevelUpWindowOptions> {
public:
    WindowType GetWindowType() const override { return WindowTypes::LevelUp(); }
    /*  Only its buttons close it, so that a stray tap does not take the choice away.  */
    void OnBackgroundClick() override {}
    void Close() { UIBaseView::OnBackgroundClick(); }

private:
    void OnShow() override;
    void ParseOptions(const LevelUpWindowOptions& options) override;
    void OnNextLevel(int) { Close(); }
    void ShowReward();
    void ShowUnlocks(int level);
    void ShowNewPieces(int level);
    LevelUpUnlockItem& AddUnlock();

    Setting<Handle<ScrollListLocker>> locker{this, "locker"};
    Setting<Handle<SceneObject>> resourceContainer{this, "resourceContainer"};
    Inject<ILogicPlayerProfile> playerProfile{this};
    Inject<ShoppingProvider> shop{this};
    Inject<Signals::LevelUpSignal> levelUpSignal{this};
};

}
