/*
 * Keeps a race's prize from being lost or paid twice. Record writes the result to the preferences,
 * Offer shows it in the result window, and OnCollected marks the talent and starts Forget, which
 * removes the entry after a save. At a later start TryRestore offers an entry that is still there,
 * or only forgets it if the talent already bears its race id. The key, race id and winner are
 * shared between these steps, so one result is on offer at a time.
 */
#include "game/features/career/race/MiniGameReward.h"

#include "engine/files/Preferences.h"
#include "engine/records/Cipher.h"
#include "engine/records/Convert.h"
#include "game/core/saves/SaveReceipt.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/core/state/Game.h"
#include "game/features/career/CareerCenter.h"
#include "game/features/career/personas/IPersonaManager.h"
#include "game/features/career/personas/PersonaSpawner.h"
#include "game/features/career/race/MiniGameResultWindow.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

namespace {
/*  None for a text that no race can have written. One of an older version has no id, so its text is that.  */
std::optional<MiniGameResultVO> ParseResult(const std::string& text) {
    MiniGameResultVO result;
    try {
        ReadJson(Json::Parse(text), result);
    } catch (const JsonError&) { return std::nullopt; }
    if (result.raceId.empty()) result.raceId = text;
    // Offer reads three rival names without checking, so a shorter list must be turned away here,
    // as must a place outside 1 to 4.
    const bool isWhole = result.place >= 1 && result.place <= MiniGameResultVO::runners &&
                         std::ssize(result.names) >= MiniGameResultVO::runners - 1;
    return isWhole ? std::optional(result) : std::nullopt;
}
}

void MiniGameResultVO::Describe(RecordType& record) {
    record.Field("id", &MiniGameResultVO::id);
    record.Field("place", &MiniGameResultVO::place);
    record.Field("xp", &MiniGameResultVO::xp);
    record.Field("names", &MiniGameResultVO::names);
    record.Field("EventId", &MiniGameResultVO::eventId);
    record.Field("RaceId", &MiniGameResultVO::raceId);
}

// Each profile has an entry of its own: profile "abc" uses the key "abc.mvo".
void MiniGameRewards::ChooseKey() { key_ = locallySavedData->ProfileId() + ".mvo"; }

void MiniGameRewards::OnCollected() {
    // The mark must be on the talent before the wait for the save begins, so that the save which
    // ends the wait can contain it.
    winner_->paidRace = raceId_;
    Forget(raceId_).Detach();
}

/*  Another race may have taken its place by then.  */
Task<> MiniGameRewards::Forget(std::string raceId) {
    // Copied before the wait, because ChooseKey may change key_ meanwhile.
    const std::string key = key_;
    co_await saveReceipt->Written();
    const std::optional<MiniGameResultVO> stored = ParseResult(Preferences::Shared().Text(key));
    // An entry with another race id belongs to a later race and stays.
    if (stored && stored->raceId != raceId) co_return;
    Preferences::Shared().Remove(key);
    Preferences::Shared().Write();
}

MiniGameResultVO MiniGameRewards::Record(const MiniGameOptions& race, int place, int xp) {
    const Persona& talent = race.careerist->Person();
    // The talent's own name is excluded from the draw, so no rival is meant to share it. The
    // random race id tells apart two races with equal results.
    const MiniGameResultVO result{talent.id,
                                  place,
                                  xp,
                                  personaSpawner->GenerateUniqueNamesFor<Careerist>(
                                      talent.appearance.gender, MiniGameResultVO::runners - 1, {talent.Name()}),
                                  race.event->config.id,
                                  ToHex(Cipher::RandomBytes(12))};
    // Chosen even for a lesson, which is not stored, because collecting its prize still leads to
    // Forget and that uses the key.
    ChooseKey();
    if (race.showTutorial) return result;
    Preferences::Shared().Set(key_, WriteJson(result).Write());
    Preferences::Shared().Write();
    return result;
}

void MiniGameRewards::Offer(const MiniGameResultVO& result, Careerist& careerist, const CareerEvent& event) {
    const auto options = std::make_shared<MiniGameWindowOptions>();
    options->careerist = &careerist;
    options->lootbox = event.PrepareLootboxForPlace(*lootboxGenerator, result.place, /*withMaxPrize=*/false);
    options->xpReward = result.xp;
    options->afterCollectRewardAction = {this, &MiniGameRewards::OnCollected};
    raceId_ = result.raceId;
    winner_ = &careerist;
    auto rival = result.names.begin();
    // Rivals fill the places the talent leaves free. With place 2 and names A, B, C the rows are
    // A, the talent, B, C.
    for (int place = 1; place <= MiniGameResultVO::runners; ++place) {
        const bool isMy = place == result.place;
        options->results.push_back({place, isMy ? careerist.Person().Name() : *rival++, isMy});
    }
    windowWithOptionsRequest->Dispatch(WindowTypes::MiniGameResultWindowType(), options);
}

void MiniGameRewards::TryRestore() {
    ChooseKey();
    if (!Preferences::Shared().Has(key_)) return;
    std::optional<MiniGameResultVO> result = ParseResult(Preferences::Shared().Text(key_));
    if (!result) return Preferences::Shared().Remove(key_);
    const Shared<const CareerEvent> event = careerEventProvider->FindEvent(result->eventId);
    // The entry stays in the preferences, so it can be offered once the event is found again.
    if (!event) return;
    // The stored experience is held between 0 and what the event gives for that place: with a
    // limit of 50, a stored 80 becomes 50.
    result->xp = std::clamp(result->xp, 0, event->GetXpRewardForPlace(result->place, /*isTutorial=*/false));
    // If no talent has the stored id, the loop ends without an offer and the entry stays.
    for (Careerist* careerist : personaManager->GetAll<Careerist>())
        if (careerist->Person().id == result->id)
            return careerist->paidRace == result->raceId ? Forget(result->raceId).Detach()
                                                         : Offer(*result, *careerist, *event);
}

/*  A friend's talent has not won it.  */
void TryRestoreMiniGameRewardCommand::Execute() {
    if (rewards && game->IsInMainMode()) rewards->TryRestore();
}

}
