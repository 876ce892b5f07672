/*
 * Moves the saved offer from one state to the next and brings its button and page in line with it.
 * At start, cooldowns are cleaned, the state is corrected, and one of two signals is sent; a new
 * level has a single deciding step of its own. The success signal leads to picking a template,
 * setting the end and showing the offer, the failure signal to DisableOffer. The steps pass
 * nothing to each other directly: they share the state, save data and cooldowns in
 * LogicProteinBankOffer, so their order matters.
 */
#include "game/shop/proteinbank/ProteinBankCommands.h"

#include "engine/files/Resources.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/IDateTime.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/offers/IShufflableOffer.h"
#include "game/shop/offers/OfferSignals.h"
#include "game/shop/proteinbank/ProteinBankOfferTemplateFactory.h"

namespace Quillfen::Liftora {

namespace {
using PiggyState = ProteinBankOfferState;
// The cooldown end that OnCompleteOffer stores for a template without a repeat interval. It must
// stay equal to DateTime().
constexpr DateTime neverAgain;
}

const ProteinBankOfferConfig& ProteinBankCommand::Config() { return DataTables::Instance().proteinBankOfferConfig; }
int ProteinBankCommand::Level() const { return playerProfile->Level(); }
DateTime ProteinBankCommand::Now() const { return dateTime->UtcNow(); }

// Neither sorted nor free of duplicates. Without templates it holds the largest int, because the
// callers take min and max of the list, which an empty one does not have.
std::vector<int> ProteinBankCommand::UnlockLevels() {
    std::vector<int> levels;
    for (const auto& [id, each] : Config().templates) levels.push_back(each.unlockLevel);
    if (levels.empty()) levels.push_back(std::numeric_limits<int>::max());
    return levels;
}

// The state changes before the signal goes out, so whoever reacts to it already finds the offer
// Disabled.
void ProteinBankCommand::Disable() {
    logic->SetState(PiggyState::Disabled);
    onOfferFailedToInitialize->Dispatch();
    Fail();
}

// ------------------------------------------------------------------------------------------------------------ deciding

void RemoveCooldownFinishedOffers::Execute() {
    // Shortens a cooldown that ends later than a full interval from now. With an interval of 3
    // days, an end 10 days ahead becomes 3 days ahead, and one 2 days ahead stays.
    for (auto& [id, end] : logic->Cooldowns()) // the clock may have been ahead
        if (const ProteinBankOfferTemplate* const configured = Config().templates.Find(id);
            configured && configured->repeatInterval > TimeSpan())
            end = std::min(end, Now() + configured->repeatInterval);
    // With unlock levels 5, 10 and 20, a player at level 12 has outgrown the templates of 5 and
    // 10. At level 30 the limit stays 20, so the templates of the highest level keep their
    // cooldowns.
    const int outgrownBelow = std::min(Level(), std::ranges::max(UnlockLevels()));
    logic->Cooldowns().RemoveWhere([&](const std::string& id, const DateTime& end) {
        const ProteinBankOfferTemplate* const configured = Config().templates.Find(id);
        // A neverAgain entry does not run out with time; it goes when its template is outgrown. An
        // entry whose template has left the config can go by time alone.
        return (end != neverAgain && end < Now()) || (configured && configured->unlockLevel < outgrownBelow);
    });
}

void SetActualOfferState::Execute() {
    switch (logic->State()) {
    case PiggyState::FirstEverLaunch:
    case PiggyState::New:
        // An offer not yet seen is dropped if its template has no unlock level or one above the
        // player's. The sequence goes on, and the start-up step then sends the failure signal.
        if (const int needed = logic->Template().unlockLevel; needed == 0 || Level() < needed)
            logic->SetState(PiggyState::Disabled);
        break;
    case PiggyState::InProgress:
        if (!Config().templates.Has(logic->TemplateId())) {
            Disable();
            onEventFinished->Dispatch("force_disabled", "canceled");
        } else if (offer->TimeLeft() == TimeSpan()) {
            // Time ran out while the game was closed. LastChance still lets the player see the
            // offer and claim what was reached.
            logic->SetState(PiggyState::LastChance);
        }
        break;
    case PiggyState::Disabled:
    case PiggyState::Finished:
        logic->SetState(MayNewOfferCome() ? PiggyState::ReadyForNew : PiggyState::Disabled);
        break;
    default: break;
    }
}

/*  Cooldowns that have run out are gone by now.  */
bool SetActualOfferState::MayNewOfferCome() {
    // This is the cooldown of the template used last. Without one, reaching the lowest unlock
    // level is enough.
    const DateTime* const cooldownEnd = logic->Cooldowns().Find(logic->TemplateId());
    if (!cooldownEnd) return Level() >= std::ranges::min(UnlockLevels());
    if (Now() > *cooldownEnd) return true;
    // While that cooldown runs, another template of the player's level may still step in. If A and
    // B both unlock at 10 and A is cooling down, level 10 gets a yes through B. Level 12 matches
    // neither unless 10 is the highest unlock level, in which case it counts as 10.
    const int relevantLevel = std::min(Level(), std::ranges::max(UnlockLevels()));
    for (const auto& [id, each] : Config().templates)
        if (each.unlockLevel == relevantLevel && !logic->Cooldowns().Has(id)) return true;
    return false;
}

void CanOfferBeEnabledOnStartUpCommand::Execute() {
    // SetActualOfferState turns Finished into ReadyForNew or Disabled, so this state here points
    // to steps run out of order.
    if (logic->State() == PiggyState::Finished)
        Debug::LogError("Offer cannot be in finished at this script step. Investigate plz");
    if (Config().offerIsEnabled && logic->State() != PiggyState::Finished && logic->State() != PiggyState::Disabled)
        onOfferSuccessfullyInitialized->Dispatch();
    else
        onOfferFailedToInitialize->Dispatch();
}

void CanOfferBeEnabledOnLvlUp::Execute() {
    const bool holdsReward = logic->State() == PiggyState::LastChance && offer->IsMilestoneReachedAndNotCollected();
    if (!Config().offerIsEnabled || logic->State() == PiggyState::InProgress || offer->IsPurchaseRunning() ||
        holdsReward)
        return;
    const std::vector<int> levels = UnlockLevels();
    // Below the highest unlock level, a new offer comes just at the unlock levels themselves;
    // above it, every new level may bring one. With 5, 10 and 20, level 12 disables, while 10 and
    // 25 go on.
    if (std::ranges::count(levels, Level()) == 0 && Level() < std::ranges::max(levels)) return Disable();
    // ReadyForNew makes GetCurrentOfferTemplate start afresh instead of keeping the saved
    // template.
    logic->SetState(PiggyState::ReadyForNew);
    onOfferSuccessfullyInitialized->Dispatch();
}

// ------------------------------------------------------------------------------------------------------------ enabling

void GetCurrentOfferTemplate::Execute() {
    // In the other states the saved offer goes on with its own template, which is checked below
    // all the same.
    if (logic->State() == PiggyState::FirstEverLaunch || logic->State() == PiggyState::ReadyForNew) StartNewOffer();
    if (logic->Template().IsValid()) return;
    // Having no id means that no template suited the player, which is no fault of the data and
    // needs no warning.
    if (logic->data.saveData.id)
        Debug::LogWarning("[PiggyBank] The template '{0}' has faulty actions or milestones; it is not shown",
                          logic->TemplateId());
    Disable();
}

void GetCurrentOfferTemplate::StartNewOffer() {
    logic->ResetSaveData();
    const auto id = ProteinBankOfferTemplateFactory::GetCurrentTemplate(Config(), logic->Cooldowns(), Level(), Now());
    // The id is optional. If none was found, it is stored as empty and no template is looked up.
    logic->data.saveData.id = id;
    if (id) logic->data.offerTemplate = Config().templates[*id];
    logic->SetState(PiggyState::New);
}

void ConfigureVariables::Execute() {
    const ProteinBankOfferTemplate& running = logic->Template();
    const bool hasOwnTime = running.timeForCompletion != TimeSpan();
    if (!hasOwnTime && running.repeatInterval == TimeSpan()) {
        Debug::LogError(
            "Warning! Offer has no TimeForCompletionInHours and RepeatIntervalDays. Offer will be disabled.");
        return Disable();
    }
    // The shop has left its product out, and has said so in the log.
    if (running.claimButtonCondition == ClaimButtonConditions::IAP && !offer->GetInAppItem()) return Disable();

    DateTime& end = logic->data.saveData.offerEndTime;
    // Without a time of its own, the offer gets a fresh deadline each time this step runs. With
    // one, the first end is kept over restarts: for 48 hours, a saved end 20 hours ahead stays,
    // and one 60 hours ahead is cut to 48.
    if (!hasOwnTime)
        end = Now() + Config().mandatoryDeadLine;
    else if (end == DateTime() || end > Now() + running.timeForCompletion) // the clock may have been ahead
        end = Now() + running.timeForCompletion;
    logic->Save();
}

void AddOfferToShufflableList::Execute() {
    // Reaching this step is not enough for a page: IsOnShow also checks the state, the config
    // switch and the player's level.
    if (offer->IsOnShow())
        injectShufflable->Dispatch(
            Found(Resources::Load<SceneObject>("ProteinBankOfferWindow"))->Get<IShufflableOffer>());
    else
        removeShufflable->Dispatch(std::string(ProteinBankOffer::ViewId));
}

void DisableOffer::Execute() {
    forceDisableOffer->Dispatch();
    removeShufflable->Dispatch(std::string(ProteinBankOffer::ViewId));
}

}
