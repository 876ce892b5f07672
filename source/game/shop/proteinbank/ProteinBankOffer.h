/*  The piggy bank, a savings offer that runs for a few days. Certain actions of the player put points into it; from its
    first milestone on he may break it, once, for a video or for real money, and gets the more the more milestones he
    has reached. Which template runs, and when, is decided in ProteinBankCommands.h.  */
#pragma once

#include "engine/values/Maths.h"
#include "game/shop/proteinbank/InteractableOfferSignals.h"
#include "game/shop/proteinbank/LogicProteinBankOffer.h"
#include "game/shop/proteinbank/ProteinBankSignals.h"
#include "game/ui/windows/WindowSignals.h"

#include <map>

namespace Quillfen::Liftora {

class Game;
class IDateTime;
class InAppItem;
class IPersonInfo;
class IPlayerProfileManager;
class IRewarder;
class LogicAdvertisements;
class ShoppingProvider;
namespace Signals {
class InAppTransactionFailed;
class LevelUpSignal;
class RemoveShufflableSignal;
class TryToBuyInAppItemSilently;
}

class ProteinBankOffer : public LogicComponent {
public:
    static constexpr std::string_view ViewId = "PiggyBank";

    // How it stands.
    const ProteinBankOfferTemplate& Template() const { return logic->Template(); }
    ProteinBankOfferState State() const { return logic->State(); }
    /*  It is new, runs or waits for its last chance, and the player has the level for it.  */
    bool IsOnShow() const;
    TimeSpan TimeLeft() const;
    int CurrentCurrencyAmount() const { return logic->data.saveData.currentCurrencyAmount; }
    int GetSliderMaxValue() const { return Template().rewardMilestones.at(Template().rewardMilestones.size() - 1); }
    /*  The last one once all are reached.  */
    int GetNextMilestone() const;
    /*  Below the first milestone, this is what that one will give.  */
    Currency GetCurrentMilestoneReward() const;
    bool IsMilestoneReachedAndNotCollected() const;

    // Actions that may count.
    void OnRewardedVideoWatched();
    void OnExerciseFinished(const IPersonInfo& person);
    void OnUserSpentSomething(std::string_view currency, int amount);

    // Its page in the window of offers.
    /*  Starts a new offer. If the window closes on the last chance after this, the bank is declined, unless the player
        is waiting for the store or for a video.  */
    void OnPageShown();
    /*  He could break it, if only there were one.  */
    bool IsWaitingForVideo() const;
    /*  The reward flies from that pixel.  */
    void ClaimByVideo(const Vector2& from);
    /*  None if the store does not sell the template's product.  */
    InAppItem* GetInAppItem() const;
    void ClaimByPurchase();
    bool IsPurchaseRunning() const { return isPurchaseRunning_; }

    // For its in-app item.
    /*  All under which a piggy bank is sold, or was when this one began, and the most that such a bank can hold.  */
    std::map<std::string, Currency> Products() const;
    /*  Ends the offer and starts the cooldown of its template. It pays nothing.  */
    void OnCompleteOffer(std::string_view result);
    void UndoCompletion();

    void OnGameStarted(const GameStartedData&) override;

private:
    /*  Counts one action, with the template's value where the amount is 0.  */
    void GiveReward(InteractableOfferActionType action, int amount = 0);
    void TrySendMilestoneReachedToAnalytics();
    bool IsClaimVideoAvailable() const;
    void PayForVideo(const Vector2& from);
    void CheckDeadline();
    void OnWindowClosed(WindowType type);

    Inject<LogicProteinBankOffer> logic{this};
    Inject<Game> game{this};
    Inject<IDateTime> dateTime{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IRewarder> rewarder{this};
    Inject<LogicAdvertisements> logicAdvertisements{this};
    Inject<ShoppingProvider> shoppingProvider{this};
    Inject<Signals::LevelUpSignal> levelUp{this};
    Inject<Signals::WindowClosed> windowClosed{this};
    Inject<Signals::InAppTransactionFailed> inAppTransactionFailed{this};
    Inject<Signals::TryToBuyInAppItemSilently> tryToBuyInAppItemSilently{this};
    Inject<Signals::RemoveShufflableSignal> removeShufflable{this};
    Inject<Signals::InitializeProteinBankOffer> initializeProteinBankOffer{this};
    Inject<Signals::TryGetNewOffer> tryGetNewOffer{this};
    Inject<Signals::ForceDisableOffer> forceDisableOffer{this};
    Inject<Signals::DisableWarningBadge> disableWarningBadge{this};
    Inject<Signals::RewardIsReadyForCollection> rewardIsReadyForCollection{this};
    Inject<Signals::OnEventProgress> onEventProgress{this};
    Inject<Signals::OnEventMilestoneReached> onEventMilestoneReached{this};
    Inject<Signals::OnEventFinished> onEventFinished{this};

    bool wasPageShown_ = false;      /* in the window of offers that is open */
    bool isPurchaseRunning_ = false; /* nothing takes the bank away meanwhile */
};

}
