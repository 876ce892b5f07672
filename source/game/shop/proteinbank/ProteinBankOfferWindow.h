/*  The piggy bank's page in the window of offers. It only shows: the reward is paid by ProteinBankOffer or by the
    store's payout, whether the page is still there or not.  */
#pragma once

#include "game/shop/offers/IShufflableOffer.h"
#include "game/ui/widgets/SpritesList.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class InAppItem;
class IPlayerProfileManager;
class Payout;
class ProteinBankOffer;
namespace Signals {
class InAppTransactionSuccessful;
}

/*  A mark on the bar of points.  */
struct SliderMilestone {
    float share = 0; /* of the bar's length */
    // Empty for a multiplier of 1.
    std::string milestoneText;
    int amountNeeded = 0;
    // The icon of the bank's current reward, the same on every mark.
    std::string icon;
    bool isReached = false;
    static void Describe(RecordType& record);
    bool operator==(const SliderMilestone&) const = default;
};

// One type plays two parts. As an IShufflableOffer it gives its id and time and opens a copy of
// itself; the copy, once started, fills the properties below from the offer and takes the clicks.
// It keeps no points of its own, so a property is at most one check behind the bank.
class ProteinBankOfferWindowViewModel : public WindowViewModel, public IShufflableOffer {
public:
    std::string ViewId() const override;
    SceneObject& OpenWindow(SceneObject& parent) const override;
    bool IsUsingTimer() const override { return true; }
    TimeSpan TimeLeft() const override;

    // Public because the view calls it too, when cancel is pressed.
    void CloseWindow();

private:
    void OnWake() override;
    void OnStart() override;
    void OnUpdate() override;
    void ShowBank();
    void ConfigureSlider();
    void CheckClaimButton();
    std::string PriceText() const;
    void OnClaimButtonClick();
    void OnInfoButtonClick();
    // The player has to put the conditions away before he can close the page by its button.
    bool EnableCloseButton() const { return !showConditions_(); }
    void OnInAppTransactionSuccessful(const Handle<InAppItem>& item);
    Routine BreakPiggy();

    // The bank.
    Property<std::string> description_{this, "Description"}, actionIcon_{this, "ActionIcon"};
    // The first icon comes from the reward's currency, the second from this page's own list for
    // the picture of the piggy.
    Property<std::string> rewardIcon_{this, "RewardIcon"}, rewardIconInsidePiggy_{this, "RewardIconInsidePiggy"};
    // The points are capped at the last milestone, so they can be fewer than the bank has counted.
    Property<int> rewardAmount_{this, "RewardAmount"}, points_{this, "Points"}, nextMilestone_{this, "NextMilestone"};
    Property<float> progress_{this, "Progress"};
    ListProperty<SliderMilestone> milestones_{this, "Milestones"};
    // Locked means below the first milestone. The last chance is shown only while the bank can
    // also be claimed, so not while a video is lacking.
    Property<bool> isLocked_{this, "IsLocked"}, isLastChance_{this, "IsLastChance"};
    Property<bool> showCurrentReward_{this, "ShowCurrentReward", true}; /* false once it is broken */
    Property<bool> showConditions_{this, "ShowConditions"};
    // showConditions_ is named as the property this value hangs on; a further one read by
    // EnableCloseButton would have to be named here too.
    Computed<bool> enableCloseButton_{this, "EnableCloseButton", &ProteinBankOfferWindowViewModel::EnableCloseButton,
                                      showConditions_};
    // The claim.
    Property<bool> enableClaimAdButton_{this, "EnableClaimAdButton"};
    // The way of claiming turns on either this button or the one for videos, and neither once the
    // piggy is breaking.
    Property<bool> enableClaimInAppButton_{this, "EnableClaimInAppButton"};
    // At most one of the two is true, and neither while nothing can be claimed: having skip-its
    // puts their icon in the place of the video's.
    Property<bool> videoAdIconActive_{this, "VideoAdIconActive"}, skipItsIconActive_{this, "SkipItsIconActive"};
    Property<bool> canClaim_{this, "CanClaim"};
    Property<std::string> claimText_{this, "ClaimText"};
    Operation closeWindow_{this, "CloseWindow", &ProteinBankOfferWindowViewModel::CloseWindow};
    Operation onClaimButtonClick_{this, "OnClaimButtonClick", &ProteinBankOfferWindowViewModel::OnClaimButtonClick};
    Operation onInfoButtonClick_{this, "OnInfoButtonClick", &ProteinBankOfferWindowViewModel::OnInfoButtonClick};

    Setting<SpritesList> actionIcons{this, "actionIcons"};
    // The enum's number is the index, so the order has to be Coins, RavUrora, Platinum, with an
    // entry for each.
    Setting<SpritesList> rewardInPiggyIcons{this, "rewardInPiggyIcons"}; /* by BasicOfferRewardType */
    Setting<Handle<SceneObject>> piggyImage{this, "piggyImage"}, conditionsPanel{this, "conditionsPanel"};
    Setting<float> brokenPiggySoundDelay{this, "brokenPiggySoundDelay"}; /* seconds for which it shakes */
    Setting<float> shakeStrength{this, "shakeStrength"};
    Inject<ProteinBankOffer> offer{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<Signals::InAppTransactionSuccessful> inAppTransactionSuccessful{this};

    Shared<Payout> payout_; /* held until the piggy has burst */
    // Also true from the start on a page opened after the bank was finished. It keeps the scene
    // from playing twice, hides the claim buttons and stops further payouts from being taken.
    bool isBreaking_ = false;
    // ShowBank moves it half a second ahead on each call, so a refresh out of turn also puts off
    // the next one.
    double nextCheck_ = 0; /* game time */
};

// Reports the page's opening and closing as a window of its own, although it lies inside the
// window of offers. Cancel goes through the view model, which hides that outer window.
class ProteinBankOfferWindowView : public WindowOf<ProteinBankOfferWindowViewModel> {
    WindowType GetWindowType() const override { return WindowTypes::ProteinBankOfferWindow(); }
    void OnStart() override { windowOpened->Dispatch(GetWindowType()); }
    void OnDestroyed() override;
    void OnCancelPressed() override { viewModel->CloseWindow(); }

    Inject<Signals::WindowOpened> windowOpened{this};
    Inject<Signals::WindowClosed> windowClosed{this};
};

}
