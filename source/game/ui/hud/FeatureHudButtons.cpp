/*
 * Decides when these HUD buttons may show, and fills in what some of them display. CanBeEnabled
 * does more than answer: for achievements and special offers it also updates the counter, or the
 * icon and end time. Those two buttons listen to signals and ask the HUD to update, while the
 * running times are worked out again frame by frame. The offer buttons share one list of offer
 * types and differ in the type that was clicked.
 */
#include "game/ui/hud/FeatureHudButtons.h"

#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/core/state/IDateTime.h"
#include "game/features/achievements/AchievementSignals.h"
#include "game/features/achievements/IRankAchievements.h"
#include "game/features/dailybonus/IDailyBonus.h"
#include "game/features/sport/ISportClub.h"
#include "game/features/trainers/ITrainers.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/player/skip/ISkippable.h"
#include "game/shop/offers/IOffersProvider.h"
#include "game/shop/offers/OfferSignals.h"
#include "game/shop/offers/SpecialOffer.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
// Makes new options at each call, so a caller may extend the list without changing anyone else's.
std::shared_ptr<SpecialOffersWindowOptions> OffersBeginningAt(OfferType clicked) {
    using enum OfferType;
    return std::make_shared<SpecialOffersWindowOptions>(
        std::vector{CrossPromo, Season, Generic, Promo, PlacementPromo, Remote}, clicked);
}
}

bool DailyBonusHudButton::CanBeEnabled() { return dailyBonus->IsAvailable(); }
bool FriendsHudButton::CanBeEnabled() { return tutorials->IsRunningOrFinished("FriendsTutorialSequence"); }
bool TrainersHudButton::CanBeEnabled() { return trainers->GetCanUseMyFeature().CanUse(); }

// -------------------------------------------------------------------------------------------------------- achievements

int AchievementsHudButton::UnlockLvl() const { return DataTables::Instance().balanceData.startLevels.achievements; }

void AchievementsHudButton::OnWake() {
    // Takes whatever arguments come, so one function serves all three signals.
    const auto refresh = [this](auto...) { Hud().RequestUpdateHUD(); };
    achievementComplete->AddListener(this, refresh);
    achievementClaimed->AddListener(this, refresh);
    rankUpdated->AddListener(this, refresh);
}

bool AchievementsHudButton::CanBeEnabled() {
    const int waiting = achievements->CountUnclaimedTasks();
    counter()->SetText(PrintHelper::BadgeCount(waiting));
    counterObject()->SetActive(waiting > 0);
    return waiting > 0 && !GUIRoot::Windows().states.inEditMode;
}

// ---------------------------------------------------------------------------------------------------------- sport club

bool SportClubHudButton::CanBeEnabled() {
    using enum CanUseFeatureResult::ResultType;
    const CanUseFeatureResult::ResultType state = sportClub->GetCanUseMyFeature().type;
    return state == AvailableForUnlock || state == Pending;
}

std::string SportClubHudButton::GetUnlockTimerString() {
    using enum CanUseFeatureResult::ResultType;
    const CanUseFeatureResult::ResultType state = sportClub->GetCanUseMyFeature().type;
    // The process is asked for only while the state is Pending. If there is none even then, the
    // text is empty and ActiveText hides a label that sits on another object.
    const ITimedProcess* const unlocking = state == Pending ? sportClub->Unlocking() : nullptr;
    if (!unlocking && state != AvailableForUnlock) return {};
    // With 90 seconds left the time shows and the badge is off; at 0 the badge comes on with
    // "idReady". A club that can be unlocked has no process and gets the badge with "idNew".
    const bool isWaiting = unlocking && unlocking->TimeLeft() > 0;
    badge()->SetActive(!isWaiting);
    return isWaiting ? PrintHelper::GetTimeString(unlocking->TimeLeft()) : Loc::Get(unlocking ? "idReady" : "idNew");
}

// -------------------------------------------------------------------------------------------------------------- offers

void SpecialOfferHudButton::OnWake() {
    specialOfferStateChanged->AddListener(this, [this](auto...) { Hud().RequestUpdateHUD(); });
}

bool SpecialOfferHudButton::CanBeEnabled() {
    const std::vector<Handle<SpecialOffer>> offers = specialOffers->GetAvailableOffersByType({type()});
    // Leaves before icon and end time are touched, so both keep their last values while no offer
    // is there.
    if (offers.empty()) return false;
    icon()->SetIcon(OfferIconOf(offers.front()->ViewId()));
    // Kept so that OnUpdate can count down without looking up the offers again. Only the first
    // offer of the type counts.
    expirationTime_ = offers.front()->Info().limit->ExpirationTime();
    return true;
}

void SpecialOfferHudButton::OnUpdate() {
    if (expirationTime_) timer()->SetText(PrintHelper::ToShortTimeString(*expirationTime_ - dateTime->UtcNow()));
}

void SpecialOfferHudButton::OnClick() {
    // Drops clicks while a window is opening, so a quick second click doesn't ask for another.
    if (GUIRoot::Windows().IsOpening()) return;
    windowWithOptionsRequest->Dispatch(WindowTypes::SpecialOffersWt(), OffersBeginningAt(type()));
}

int GrowthFundHudButton::UnlockLvl() const { return DataTables::Instance().balanceData.startLevels.growthFund; }

void GrowthFundHudButton::OnWake() {
    // Built once on waking, so a later change of offerType doesn't reach these options. The two
    // extra types go to the end, behind the shared ones.
    const auto all = OffersBeginningAt(offerType());
    all->offers.insert(all->offers.end(), {OfferType::GrowthFund, OfferType::PiggyBank});
    options = all;
}

}
