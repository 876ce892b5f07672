/*
 * Makes the records of new daily quests from the settings and wraps them in quests. Create fills
 * open places and ReCreateQuest replaces one quest; both choose a config and go through Generate,
 * which takes the part for the grade, and GenerateQuestData, which draws goal, subject and pay for
 * the player's level. RndQuestType looks at the manager's present quests, so what is already there
 * shapes the next choice. rndQuestTypes_ is a pool of kinds kept between draws.
 */
#include "game/features/dailyquests/DailyQuestGenerator.h"

#include "game/core/config/DataTables.h"
#include "game/core/util/RandomChoice.h"
#include "game/features/dailybonus/IDailyBonus.h"
#include "game/features/dailyquests/DailyQuestManager.h"
#include "game/features/dailyquests/DailyQuestSettings.h"
#include "game/gym/exercises/ExerciseEquipSelector.h"
#include "game/player/profile/IPlayerProfileManager.h"

namespace Quillfen::Liftora {

namespace {
using JOp = JMath::JOp;

const DailyQuestSettings& QuestSettings() { return DataTables::Instance().dailyQuestSettings; }

const DailyQuestConfig& ConfigOf(DailyQuestType type) {
    if (const DailyQuestConfig* const config = QuestSettings().GetConfig(type)) return *config;
    throw std::out_of_range(Format("DailyQuestSettings has no quests of the kind {0}", NameOf(type)));
}

bool Is(const std::optional<JMath>& expression, JOp op) { return expression && expression->a == op; }

/*  A number that the settings leave out is an error in the log, and 0.  */
int Operand(const JMath& expression, size_t place) {
    if (place < expression.data.size()) return expression.data[place];
    Debug::LogError("[DailyQuests] An expression \"{0}\" lacks a number; mend DailyQuestSettings",
                    NameOf(expression.a));
    return 0;
}

/*  None for what is neither a plain number nor a range.  */
std::optional<int> Number(const std::optional<JMath>& expression) {
    if (Is(expression, JOp::Data)) return Operand(*expression, 0);
    if (!Is(expression, JOp::Range)) return std::nullopt;
    const int from = Operand(*expression, 0);
    // Keeps the upper bound from falling below the lower: 5 to 3 is drawn as 5 to 5.
    return Random::Shared().Whole(from, std::max(from, Operand(*expression, 1)));
}

int GetMultiplier(int level) {
    const JMath* nearest = nullptr;
    // Takes the entry with the lowest level above the player's. With entries 10:1, 20:2 and 30:4,
    // level 10 gives 2, while level 30 has none above it and gives 1.
    for (const JMath& entry : QuestSettings().multiplier)
        if (Operand(entry, 0) > level && (!nearest || Operand(entry, 0) < Operand(*nearest, 0))) nearest = &entry;
    return nearest ? Operand(*nearest, 1) : 1;
}

int Goal(const DailyQuestGradeConfig& config, const DailyQuestData& data, int level) {
    std::optional<JMath> goal = config.goal;
    // A drawn relatedId of 2 takes relatedGoal[2] in place of the common goal; a negative id
    // becomes huge in the cast and, like one past the end, leaves the common goal.
    if (const auto at = static_cast<size_t>(data.relatedId);
        Is(config.related, JOp::Range) && at < config.relatedGoal.size())
        goal = config.relatedGoal[at];
    if (!Is(goal, JOp::Lerp)) return Number(goal).value_or(0);

    const int multiplier = GetMultiplier(level);
    const auto least = static_cast<float>(multiplier * Operand(*goal, 0)),
               most = static_cast<float>(multiplier * Operand(*goal, 1));
    // Goal 10 to 30, multiplier 2, complexity 0.5: 20 + 0.5 * (60 - 20) gives 40. A fraction is
    // cut off.
    return static_cast<int>(least + std::clamp(data.complexity, 0.f, 1.f) * (most - least));
}

int Pay(const std::optional<JMath>& expression, int PlayerLevelData::* column, int level) {
    const std::vector<PlayerLevelData>& rows = DataTables::Instance().playerLevels;
    // Level 1 reads row 0, and a level beyond the table reads the last row, so the table needs at
    // least one. An expression that is no number gives -1 here, where a goal gives 0.
    return Is(expression, JOp::Level) ? rows[std::clamp(level, 1, static_cast<int>(rows.size())) - 1].*column
                                      : Number(expression).value_or(-1);
}

Map<CommodityType, int> DrawResources(const std::vector<StorableReward>& draws) {
    // Draws unit by unit, so an amount of 5 may spread over several kinds. Without types the inner
    // loop does not run, as there is nothing to choose from.
    Map<CommodityType, int> drawn;
    for (const StorableReward& draw : draws)
        for (int left = draw.types.empty() ? 0 : draw.amount; left > 0; --left) {
            CommodityType kind = RandomElement(draw.types);
            // An inactive kind is swapped, not skipped, so the full amount is still drawn.
            if (!kind.IsActive()) kind = CommodityType::Drill;
            drawn.Set(kind, drawn.Get(kind, 0) + 1);
        }
    return drawn;
}
}

int DailyQuestGenerator::MaxDailyQuests() const {
    return static_cast<int>(QuestSettings().questAmountUnlocks.size()) + 1;
}

int DailyQuestGenerator::GetQuestsCount(int level) const {
    const auto open = static_cast<int>(
        std::ranges::count_if(QuestSettings().questAmountUnlocks, [level](int unlock) { return unlock <= level; }));
    // The first unlock opens two places at once: with unlocks at 5, 8 and 12, level 4 has 0, level
    // 5 has 2 and level 12 has 4.
    return open > 0 ? open + 1 : 0;
}

int DailyQuestGenerator::SlotUnlockLevel(int slot) const {
    return slot >= 0 && slot < MaxDailyQuests() - 1 ? QuestSettings().questAmountUnlocks[slot] : -1;
}

void DailyQuestGenerator::Create(int count, const std::function<void(Shared<DailyQuest>)>& add) {
    constexpr float startingComplexity = 0.1f;
    // Read once before add is called, since add may put quests into the manager and shift the
    // count.
    const auto existing = static_cast<int>(dailyQuestManager->Quests().size());
    if (existing == 0 && !QuestSettings().startedQuestConfigs.empty()) {
        // The starting set comes whole from the settings, whatever count says.
        for (const DailyQuestConfig& config : QuestSettings().startedQuestConfigs)
            add(Generate(config, startingComplexity, 0));
        return;
    }
    // With four places at most and one quest present, a count of 2 fills places 2 and 3 with
    // complexities 0.5 and 0.75.
    for (int place = existing + 1; place <= existing + count; ++place)
        add(Generate(ConfigOf(RndQuestType()), 1 / static_cast<float>(MaxDailyQuests()) * static_cast<float>(place),
                     0));
}

Shared<DailyQuest> DailyQuestGenerator::ReCreateQuest(const DailyQuest& quest) {
    return Generate(ConfigOf(quest.IsBackPack() ? DailyQuestType::BackPack : RndQuestType()), quest.Complexity(),
                    quest.Grade());
}

Shared<DailyQuest> DailyQuestGenerator::Generate(const DailyQuestConfig& config, float complexity, int grade) {
    return DailyQuest::Create(GenerateQuestData(config.GetQuestGradeConfig(grade), complexity, grade),
                              rewardModifiersFactory->CreateList());
}

Shared<DailyQuestData> DailyQuestGenerator::GenerateQuestData(const DailyQuestGradeConfig& config, float complexity,
                                                              int grade) {
    const int level = playerProfile->Level();
    const auto data = std::make_shared<DailyQuestData>();
    data->dailyQuestType = config.type;
    data->complexity = complexity;
    data->grade = grade;
    if (Is(config.related, JOp::Range)) data->relatedId = *Number(config.related);
    if (Is(config.related, JOp::Random))
        data->relatedId = static_cast<int>(exerciseEquipSelector->GetRandomExerciseType(level));
    // The goal comes before DrawSubject, which may overwrite relatedId with the id of an exercise
    // or equipment; Goal needs the drawn number to look up relatedGoal.
    data->iterationsGoal = Goal(config, *data, level);
    DrawSubject(*data, config);
    data->rewardCoins = Pay(config.rewardCoins, &PlayerLevelData::dailyquestCoins, level);
    data->rewardExp = Pay(config.rewardExp, &PlayerLevelData::dailyquestExp, level);
    data->rewardResource = DrawResources(config.rewardResource);
    return data;
}

void DailyQuestGenerator::DrawSubject(DailyQuestData& data, const DailyQuestGradeConfig& config) {
    if (Is(config.exercise, JOp::Random))
        data.exercise = exerciseEquipSelector->GetRandomExercise(playerProfile->Level());
    if (data.exercise) data.relatedId = data.exercise->id;

    if (Is(config.equipment, JOp::Data))
        data.equipment = DataTables::Instance().GetEstateType(Operand(*config.equipment, 0));
    if (Is(config.equipment, JOp::Random) || Is(config.equipment, JOp::Level))
        data.equipment = exerciseEquipSelector->GetRandomEquipment(playerProfile->Level());
    if (data.equipment) data.relatedId = data.equipment->id;
}

DailyQuestType DailyQuestGenerator::RndQuestType() {
    using enum DailyQuestType;
    if (!dailyQuestManager->BackPack()) return BackPack;
    if (!IsQuestTypeExist(ClaimDailyReward) && dailyBonusLogic->IsAvailable()) return ClaimDailyReward;
    // IsOffered is asked before NotTimeQuestLimit, because ConfigOf throws for a kind without a
    // config.
    if (!IsQuestTypeExist(VideoAd) && IsOffered(VideoAd) && NotTimeQuestLimit(VideoAd)) return VideoAd;
    return DrawFromPool();
}

DailyQuestType DailyQuestGenerator::DrawFromPool() {
    using enum DailyQuestType;
    // The pool outlives the call and is refilled just when empty, so a kind that a new level opens
    // waits for the next refill.
    if (rndQuestTypes_.empty())
        for (const DailyQuestType type : {Stats, Exercise, ExerciseTier, ExerciseTotal, Equipment, VisitorQuest})
            if (IsOffered(type)) rndQuestTypes_.push_back(type);
    // Kinds in the manager's list are struck out, resting quests included; a kind drawn now leaves
    // the pool at the next draw, if its quest is in the list by then.
    for (const Handle<DailyQuest>& quest : dailyQuestManager->Quests())
        std::erase(rndQuestTypes_, quest->GetDailyQuestType());
    return rndQuestTypes_.empty() ? Exercise : RandomElement(rndQuestTypes_);
}

bool DailyQuestGenerator::IsOffered(DailyQuestType type) const {
    const DailyQuestConfig* const config = QuestSettings().GetConfig(type);
    return config && config->level <= playerProfile->Level();
}

bool DailyQuestGenerator::IsQuestTypeExist(DailyQuestType type) const {
    return std::ranges::any_of(dailyQuestManager->Quests(), [type](const Handle<DailyQuest>& quest) {
        // A quest that is completed or rests doesn't count, so a second of its kind may appear
        // beside it.
        return quest->GetDailyQuestType() == type && !quest->Completed() && !quest->Timer();
    });
}

bool DailyQuestGenerator::NotTimeQuestLimit(DailyQuestType type) const {
    const std::optional<double> seconds = dailyQuestManager->SecondsSinceClaim(type);
    // A kind without a recorded claim passes; with a reset of 3600 a claimed one passes again
    // after more than 3600 seconds.
    return !seconds || *seconds > ConfigOf(type).reset;
}

}
