/*  The opening of a backpack, over whatever else is open: it flies to the middle, bursts open and shows what it holds.
    A tap anywhere then takes it all. Until that tap nothing is claimed.  */
#pragma once

#include "game/player/economy/view/ItemPriceViewModel.h"
#include "game/player/rewards/LootboxView.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class IRewarder;

struct LootboxOpeningWindowOptions : IWindowOptions {
    Handle<LootboxView> view; /* from where it flies in */
    Shared<Lootbox> lootbox;
    std::string closedPicture, openedPicture;

    void OnWindowGone() const override {
        if (view) view->OnOpeningOver();
    }
};

class LootboxOpeningWindowViewModel : public WindowViewModel {
public:
    void Init(const LootboxOpeningWindowOptions& options);
    void BackgroundClick();

private:
    Routine Open(LootboxOpeningWindowOptions options);
    void FlyIn(const SceneObject* from);
    void OnBackOpened(const std::string& picture);

    Setting<Handle<SceneObject>> back{this, "back"}, lootboxAnchor{this, "lootboxAnchor"}, glow{this, "glow"},
        claimText{this, "claimText"};
    ListProperty<Shared<IconWithAmountViewModel>> rewards{this, "Rewards"};
    Operation backgroundClick_{this, "BackgroundClick", &LootboxOpeningWindowViewModel::BackgroundClick};
    Inject<IRewarder> rewarder{this};

    Shared<Lootbox> lootbox_;
    bool isReadyToCollect_ = false;
};

class LootboxOpeningWindow : public WindowOf<LootboxOpeningWindowViewModel, LootboxOpeningWindowOptions> {
    WindowType GetWindowType() const override { return WindowTypes::LootboxOpeningWindowType(); }
    std::optional<Ease> TweenType() const override { return Ease::None; }
    bool IsPopUp() const override { return true; }
    bool CloseAllOnShow() const override { return false; }
    bool CloseAllOnHide() const override { return false; }
    void ParseOptions(const LootboxOpeningWindowOptions& options) override { viewModel->Init(options); }
    void OnCancelPressed() override { viewModel->BackgroundClick(); }
};

}
