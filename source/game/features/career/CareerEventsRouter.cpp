/*
 * Turns the career's signals into analytics events. Subscribe ties each signal to a handler, and
 * the handler sends one event with values read at that moment from the signal's arguments, the
 * player's profile and the wallet. The small helpers build the parameters that several events
 * share, so that their names and values agree. Nothing is stored between events, and nothing in
 * the game is changed.
 */
#include "game/features/career/CareerEventsRouter.h"

#include "game/features/career/Careerist.h"
#include "game/gym/equipment/EstateType.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"

namespace Quillfen::Liftora {

namespace {
// The id is a constant, the same for whichever talent the signal is about; reports differ by level
// and not by id.
GameEventParam SportsmanId() { return {"SportsmanId", "Careerist_1"}; }
GameEventParam SportsmanLevel(const Careerist& careerist) { return {"SportsmanLevel", careerist.Level()}; }
}

// Nothing is reported before this has run. A new signal needs its field in the header, a listener
// here, and a binding in the installer.
void CareerEventsRouter::Subscribe() {
    singleExerciseStarted->AddListener(this, &CareerEventsRouter::OnExerciseStarted);
    trainingSequenceStarted->AddListener(this, &CareerEventsRouter::OnProgramStarted);
    careeristLevelUp->AddListener(this, &CareerEventsRouter::OnLevelUp);
    careeristStatLevelUp->AddListener(this, &CareerEventsRouter::OnStatLevelUp);
    startMiniGame->AddListener(this, &CareerEventsRouter::OnEventStarted);
    miniGameComplete->AddListener(this, &CareerEventsRouter::OnEventFinished);
    // Both skips carry the same data, so they share one method and differ in the name of the
    // event.
    singleExerciseSkipped->AddListener(this, [this](SkipPerformedData skip) { ReportSkip("SportExerciseSkip", skip); });
    trainingProgramSkipped->AddListener(this, [this](SkipPerformedData skip) { ReportSkip("SportProgramSkip", skip); });
    careeristEnergyPurchased->AddListener(this, &CareerEventsRouter::OnEnergyPurchased);
}

GameEventParam CareerEventsRouter::PlayerLevel() const { return {"PlayerLevel", playerProfile->Level()}; }

GameEventParam CareerEventsRouter::Balance() const {
    // The currency's name is part of the parameter's name, so a renamed enumerator would also
    // rename the parameter.
    return {Format("{0}_Balance", NameOf(CurrencyType::RavUrora)), wallet->GetAmountOf(CurrencyType::RavUrora)};
}

void CareerEventsRouter::OnExerciseStarted(Handle<Careerist> careerist, Handle<const Exercise> exercise) {
    // The difficulty is the exercise's tier.
    analytics->GameEvent("SportsmanExerciseStart", {SportsmanId(),
                                                    {"Equipment", exercise->equipment->locNameId},
                                                    {"Difficulty", exercise->tier},
                                                    SportsmanLevel(*careerist)});
}

void CareerEventsRouter::OnProgramStarted(Handle<TrainingSequence> program, Handle<Careerist> careerist) {
    // The cost is that of the program as a whole, not of a single exercise in it.
    analytics->GameEvent("SportsmanProgramStart",
                         {SportsmanId(), SportsmanLevel(*careerist), {"TotalEnergyCost", program->EnergyCost()}});
}

// Shares its event name with OnStatLevelUp. This one has PlayerLevel, the other has StatType and
// StatLevel, and that is how the two can be told apart.
void CareerEventsRouter::OnLevelUp(Handle<Careerist> careerist) {
    analytics->GameEvent("SportsmanLevelUp", {SportsmanId(), SportsmanLevel(*careerist), PlayerLevel()});
}

void CareerEventsRouter::OnStatLevelUp(ExerciseType stat, Handle<Careerist> careerist) {
    // The new level is read from the talent, since the signal brings just the kind of stat.
    analytics->GameEvent("SportsmanLevelUp", {SportsmanId(),
                                              {"StatType", NameOf(stat)},
                                              {"StatLevel", careerist->GetStat(stat).Level()},
                                              SportsmanLevel(*careerist)});
}

// The type and level of the game go out under the same names as in OnEventFinished, so a start can
// be matched with its finish. Whether the game plays itself is reported here alone.
void CareerEventsRouter::OnEventStarted(const MiniGameOptions& options) {
    analytics->GameEvent("SportEventStart", {{"MiniGameType", options.scene},
                                             {"MiniGameLevel", options.level},
                                             {"UsedAutorun", options.autoPlay},
                                             SportsmanId(),
                                             SportsmanLevel(*options.careerist),
                                             PlayerLevel()});
}

// The place, the time and the experience come from the results as they are; nothing is worked out
// again here.
void CareerEventsRouter::OnEventFinished(const MiniGameResults& results) {
    analytics->GameEvent("SportEventFinish", {{"MiniGameType", results.scene},
                                              {"MiniGameLevel", results.level},
                                              SportsmanId(),
                                              SportsmanLevel(*results.careerist),
                                              PlayerLevel(),
                                              {"ResultPlace", results.place},
                                              {"ResultTime", results.result},
                                              {"XpReward", results.xp}});
}

// Says nothing of the talent: a skip is described by the time left, its price and the player's
// level and balance.
void CareerEventsRouter::ReportSkip(std::string_view name, SkipPerformedData skip) {
    analytics->GameEvent(
        name, {{"DurationLeft", skip.durationSecondsLeft}, {"SkipCost", skip.skipCost}, PlayerLevel(), Balance()});
}

void CareerEventsRouter::OnEnergyPurchased(const CareeristEnergyPurchasedArgs& purchase) {
    // Has the same player level and balance as a skip, so the two kinds of spending can be
    // compared.
    analytics->GameEvent("EnergyPurchase",
                         {{"Need", purchase.need}, {"Cost", purchase.cost}, PlayerLevel(), Balance()});
}

}
