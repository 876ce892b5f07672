/*
 * Decides which talents may enter a sport event, how well their stats suit it, and what a place in
 * it earns. CareerCenter makes the events from the configuration rows anew at each call, and an
 * event keeps its own copy of its row. Two calls therefore give different objects for the same
 * event, which should be compared by id and not by pointer.
 */
#include "game/features/career/CareerCenter.h"

#include "game/features/career/Careerist.h"
#include "game/features/career/personas/IPersonaManager.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/Lootbox.h"

namespace Quillfen::Liftora {

CareerEvent::CareerEvent(CareerEventConfig config, IPersonaManager& personaManager)
    : config(std::move(config))
    , personaManager_(&personaManager) {}

// The checks run from level to stats to availability, so Busy means that the talent qualifies
// otherwise. A stat that the event does not name has a requirement of 0.
ParticipateResult CareerEvent::CanTakeParticipant(const Careerist& careerist) const {
    if (careerist.Level() < config.minLevel) return ParticipateResult::LowOnLevel;
    for (const CareeristStat& stat : careerist.Stats())
        if (stat.Level() < config.requirements.Get(stat.type, 0)) return ParticipateResult::LowOnStats;
    return careerist.IsAvailable() ? ParticipateResult::CanParticipate : ParticipateResult::Busy;
}

bool CareerEvent::IsCurrenltyAvailable() const {
    return std::ranges::any_of(personaManager_->GetAll<Careerist>(),
                               [this](const Careerist* each) { return each->Level() >= config.minLevel; });
}

Map<ExerciseType, float> CareerEvent::SuitabilitiesOf(const Careerist& careerist) const {
    std::optional<int> lowest;
    for (const auto& [type, level] : config.requirements) lowest = std::min(level, lowest.value_or(level));
    Map<ExerciseType, float> suitabilities;
    for (const CareeristStat& stat : careerist.Stats()) {
        // With a requirement of 5 and a gap of 4, level 7 gives 2 / 4 = 0.5; level 5 or less gives
        // 0, and 9 or more gives 1. An event without requirements measures from level 1.
        const auto above = static_cast<float>(stat.Level() - config.requirements.Get(stat.type, lowest.value_or(1)));
        const auto gap = static_cast<float>(config.statsGap);
        // A gap of 0 would divide by zero, so the stat then counts as fully suited.
        suitabilities.Set(stat.type, gap > 0 ? std::clamp(above / gap, 0.0f, 1.0f) : 1);
    }
    return suitabilities;
}

int CareerEvent::GetXpRewardForPlace(int place, bool isTutorial) const {
    const int base = place == 1 ? 8 : place == 2 ? 4 : place == 3 ? 2 : 1;
    // The tutorial's cap comes before the multiplier: first place with a multiplier of 10 earns 4
    // * 10 = 40 there, and 80 otherwise.
    return (isTutorial ? std::min(base, 4) : base) * config.xpMultiplier;
}

Shared<Lootbox> CareerEvent::PrepareLootboxForPlace(ILootboxGenerator& generator, int place, bool withMaxPrize) const {
    constexpr std::array sizes{LootboxType::Big, LootboxType::Medium, LootboxType::Small};
    // Places count from 1 and index the sizes from 0. Callers must expect null here, and also when
    // the generator makes no box.
    if (place < 1 || place > std::ssize(sizes)) return nullptr;
    const Shared<Lootbox> lootbox = generator.Create(sizes[static_cast<size_t>(place - 1)], withMaxPrize);
    if (!lootbox) return nullptr;
    lootbox->ApplyModifier(LootboxCoinsMultiplier(config.coinsMultiplier));
    lootbox->source = "Minigame";
    return lootbox;
}

bool CareerCenter::IsCareerAvailable() const { return playerProfile->Level() >= careerConfig->general.levelToStart; }

// Lists each configured event, whatever its level; IsCurrenltyAvailable is a separate question.
std::vector<Shared<const CareerEvent>> CareerCenter::AvailableEvents() const {
    std::vector<Shared<const CareerEvent>> events;
    for (const CareerEventConfig& row : careerConfig->events.items)
        events.push_back(std::make_shared<CareerEvent>(row, *personaManager));
    return events;
}

Shared<const CareerEvent> CareerCenter::FindEvent(std::string_view id) const {
    // The returned pointer shares ownership, so the event outlives the temporary list.
    for (const Shared<const CareerEvent>& event : AvailableEvents())
        if (event->config.id == id) return event;
    return nullptr;
}

}
