/*  The window of thanks: it shows what a purchase has brought, or three dots until the store answers. It pays nothing;
    it only holds the Payout, whose goods fly to the HUD when the window lets go of it.  */
#pragma once

#include "game/player/economy/view/ItemPriceViewModel.h"
#include "game/ui/widgets/Icons.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class InAppItem;
class Payout;
namespace Signals {
class InAppTransactionFailed;
class InAppTransactionSuccessful;
}

/*  One is open, or about to appear.  */
bool IsThanksWindowPresent();

struct InAppWindowOptions : IWindowOptions {
    explicit InAppWindowOptions(Shared<Payout> payout = nullptr, std::function<void()> onCloseAction = {});
    void OnWindowGone() const override;

    const Shared<Payout> payout; /* none: the window waits for the store */
    const std::function<void()> onCloseAction;
};

/*  First the ribbon, then the picture, its light and the last line.  */
class InAppSuccessfulWindowAnimationView : public Component {
public:
    void StartAnimation() { StartRoutine(ShowAnimation()); }

private:
    Routine ShowAnimation();

    Setting<Handle<SceneObject>> backgroundAnimator{this, "_backgroundAnimator"};
    Setting<Handle<SceneObject>> bottomAnimator{this, "_bottomAnimator"};
    Setting<Handle<SceneObject>> ribbonAnimator{this, "_ribbonAnimator"};
    Setting<Handle<SceneObject>> itemAnimator{this, "_itemAnimator"};
};

class InAppSuccessfulWindowViewModel : public WindowViewModel {
public:
    void Open(std::shared_ptr<const InAppWindowOptions> options);
    /*  The player closes it by a tap beside it, or by the back key.  */
    bool CanCloseWindow() const { return isTransactionCompleted(); }
    /*  The store is slow, or its answer is lost: the player need not wait for it.  */
    bool IsStoreSlow() const { return isStoreSlow(); }
    void CloseWindow();

private:
    void OnWake() override;
    void OnDestroyed() override;
    void OnTransactionComplete(Handle<InAppItem> item);
    void OnTransactionFailed(Handle<InAppItem>);
    bool HasFailed() const;
    void ShowPayout();
    Routine WaitForTransactionEnd();

    Inject<Signals::InAppTransactionSuccessful> inAppTransactionSuccessful{this};
    Inject<Signals::InAppTransactionFailed> inAppTransactionFailed{this};
    Setting<float> patience{this, "patience", 5}; /* seconds */

    Property<std::string> icon{this, "Icon", Icons::General::AnyExercise}, words{this, "Words"};
    Property<bool> isTransactionCompleted{this, "IsTransactionCompleted"};
    Property<bool> isStoreSlow{this, "IsStoreSlow"};
    Property<Shared<ItemPriceViewModel>> currencies{this, "Currencies", ItemPriceViewModel::Default()};
    Property<bool> hasCurrencies{this, "HasCurrencies"};
    ListProperty<Shared<ResourceItemViewModel>> itemViewModels{this, "ItemViewModels"};
    Property<bool> doesDisableAds{this, "DoesDisableAds"};
    Operation closeWindow_{this, "CloseWindow", &InAppSuccessfulWindowViewModel::CloseWindow};

    std::shared_ptr<const InAppWindowOptions> options_; /* none before it is open */
    Shared<Payout> payout_;
    bool wasRefused_ = false, isCollected_ = false;
};

class InAppSuccessfulWindow : public WindowOf<InAppSuccessfulWindowViewModel, InAppWindowOptions>, public IDetour {
public:
    WindowType GetWindowType() const override { return WindowTypes::InApp(); }
    void OnBackgroundClick() override;
    void OnCancelPressed() override;

private:
    void ParseOptions(const InAppWindowOptions&) override { viewModel->Open(Options()); }
};

}
