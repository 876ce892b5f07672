/*
 * Turns a player's level into a finished board model. DrawSeries picks a small pool of grades,
 * DrawObjectives takes the goals of one quest from that pool, and GenerateQuestDataFromObjectives
 * prices them through WorthInCoins and QuestThatPays. GenerateCooldownPersistentData then names
 * the quests and sets the timer. Goals have to be drawn before rewards, and the sort by reward has
 * to come before the naming, because names go by place.
 */
#include "game/features/sport/lanequests/LaneQuestGenerator.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/util/RandomChoice.h"

namespace Quillfen::Liftora {

namespace {
using Objectives = std::vector<SportObjectiveData>;

constexpr size_t mostTypesOfSeries = 4;
constexpr float tutorialSeconds = 999999, afterTutorialCooldownTime = 60, cooldownSecondsPerQuest = 3600;
constexpr int tutorialBucks = 5;

struct GoalCap {
    int fromLevel, largestGoal;
};
// The highest level stands first, because LargestGoal takes the first row whose level the player
// has reached: level 19 passes over 26 and 21 and finds a cap of 4.
constexpr GoalCap goalCaps[] = {{26, 8}, {21, 6}, {18, 4}, {15, 3}, {13, 2}};

// A grade without a row in the table adds nothing to the sum.
int WorthInCoins(std::span<const SportObjectiveData> objectives) {
    int coins = 0;
    for (const SportObjectiveData& objective : objectives)
        if (const SportsmanData* const row = DataTables::Instance().sportsmen.Find(objective.sportsmanType))
            coins += row->coins * objective.iterationsGoal;
    return coins;
}

/*  Adds one unit of any resource that cups may pay.  */
Shared<SportLaneQuestData> QuestThatPays(std::vector<SportQuestReward> rewards) {
    std::vector<CommodityType> prizes;
    for (const auto& [kind, balance] : StorageDataConfig::Instance().storageBalance.resources)
        if (balance.availableAsSportLaneQuestReward) prizes.push_back(kind);
    // With no candidate the quest still gets its other rewards, and RandomElement is not asked to
    // pick from an empty list.
    if (prizes.empty())
        Debug::LogWarning("[Sport] No resource of the storage balance is a reward for lane quests");
    else
        rewards.push_back({SportQuestRewardType::Resource, RandomElement(prizes), 1});
    std::sort(rewards.begin(), rewards.end());

    const auto quest = std::make_shared<SportLaneQuestData>();
    quest->rewards = std::move(rewards);
    return quest;
}

// Takes the types by value, so that shuffling and shortening them leaves the caller's pool whole
// for the next quest. An empty pool gives no objectives.
Objectives DrawObjectives(std::vector<SportsmanType> types, int playerLevel) {
    Shuffle(types);
    // The upper bound is passed as one past the largest number wanted. The minimum with the pool's
    // size means that resize can only shorten the list.
    types.resize(std::min<size_t>(types.size(), Random::Shared().Whole(1, mostTypesOfSeries + 1)));
    Objectives objectives;
    for (const SportsmanType type : types) {
        const int largest = LaneQuestGenerator::LargestGoal(FindTrainingTo(type)->duration, playerLevel);
        objectives.push_back({{.iterationsGoal = Random::Shared().Whole(1, largest + 1)}, type});
    }
    std::ranges::sort(objectives, {}, &SportObjectiveData::iterationsGoal);
    return objectives;
}

struct DrawnQuest {
    Shared<SportLaneQuestData> data;
    Objectives objectives;

    // Counts of all kinds weigh the same here, one platinum as much as one coin. The sum serves to
    // put the quests of a series in order.
    int RewardSum() const {
        int sum = 0;
        for (const SportQuestReward& reward : data->rewards) sum += reward.count;
        return sum;
    }
};

// All quests of a series draw from the same pool of at most four types, which limits how many
// grades the player has to train for it.
std::vector<DrawnQuest> DrawSeries(int playerLevel) {
    std::vector<SportsmanType> types = TrainableTypesAt(playerLevel);
    Shuffle(types);
    types.resize(std::min(types.size(), mostTypesOfSeries));

    std::vector<DrawnQuest> series(LaneQuestGenerator::CalculateQuestCountByLevel(playerLevel));
    for (DrawnQuest& quest : series) {
        quest.objectives = DrawObjectives(types, playerLevel);
        quest.data = LaneQuestGenerator::GenerateQuestDataFromObjectives(quest.objectives);
    }
    std::ranges::sort(series, {}, &DrawnQuest::RewardSum);
    return series;
}
}

LaneQuestSaveModel LaneQuestGenerator::GenerateTutorialPersistentData() {
    using enum SportQuestRewardType;
    const Objectives objectives{{{.iterationsGoal = 1}, SportsmanType::Sportsman_1}};
    const int worth = WorthInCoins(objectives);
    // The division is in whole numbers: a worth of 20 coins would give 2 experience.
    const auto quest = QuestThatPays({{Coin, {}, worth}, {Experience, {}, worth / 8}, {Ravurora, {}, tutorialBucks}});
    quest->questTypeId = "LaneQuestTutorialEvent";
    // firstEnter keeps its default of true, which later makes the cooldown after the lesson the
    // short one.
    return {.questDatas = {quest}, .objectiveDatas = {objectives}, .questStateTimer = TimerFloat(tutorialSeconds)};
}

LaneQuestSaveModel LaneQuestGenerator::GenerateCooldownPersistentData(const LaneQuestSaveModel& oldData,
                                                                      int playerLevel) {
    Debug::Log("Generate data for lane quest with state 'WaitForNewQuests'");
    LaneQuestSaveModel model;
    for (DrawnQuest& quest : DrawSeries(playerLevel)) {
        // The size before the push is the place of this quest. It stays within the names because
        // CalculateQuestCountByLevel never returns more than mostQuests.
        quest.data->questTypeId = QuestTypeIds[model.questDatas.size()];
        model.questDatas.push_back(quest.data);
        model.objectiveDatas.push_back(std::move(quest.objectives));
    }
    // Three quests make 3 * 3600 = 10800 seconds. The cooldown after the lesson lasts 60 seconds,
    // however many quests were drawn.
    const float regularSeconds = cooldownSecondsPerQuest * static_cast<float>(model.questDatas.size());
    model.firstEnter = false;
    model.questState = LaneQuestState::WaitForNewQuests;
    model.questStateTimer = TimerFloat(oldData.firstEnter ? afterTutorialCooldownTime : regularSeconds);
    model.isLastProgressAccumulationFailed = oldData.isLastProgressAccumulationFailed;
    return model;
}

// The last row whose level is reached wins, so the rows have to be in ascending order of
// startLevel. Below the first row the count is 0.
int LaneQuestGenerator::CalculateQuestCountByLevel(int playerLevel) {
    int count = 0;
    for (const LaneQuestsCount& row : DataTables::Instance().laneQuestsCounts)
        if (row.startLevel <= playerLevel) count = row.questsCount;
    return std::clamp<int>(count, 0, mostQuests);
}

int LaneQuestGenerator::LargestGoal(TimeSpan training, int playerLevel) {
    constexpr float minutesOfPlay = 720, mostByTraining = 6;
    // Training of 180 minutes gives 720 / 180 - 1 = 3, and 60 minutes would give 11, cut to 6. The
    // minimum is taken before the cast, so a training of zero minutes, whose quotient is infinite,
    // also ends at 6.
    const int byTraining =
        static_cast<int>(std::min(minutesOfPlay / static_cast<float>(training.Minutes()) - 1, mostByTraining));
    const auto* const cap =
        std::ranges::find_if(goalCaps, [=](const GoalCap& each) { return playerLevel >= each.fromLevel; });
    // Below level 13 no cap is found and the goal is 1. Otherwise 720 minutes of training give 0,
    // which the clamp raises to 1.
    return cap == std::end(goalCaps) ? 1 : std::clamp(byTraining, 1, cap->largestGoal);
}

Shared<SportLaneQuestData>
LaneQuestGenerator::GenerateQuestDataFromObjectives(std::span<const SportObjectiveData> objectives) {
    constexpr float fitPointsPerCoin = 0.01f, platinumPerSportsman = 0.25f;
    constexpr double coinsPerExperience = 3.2;
    const int worth = WorthInCoins(objectives);
    int sportsmen = 0;
    for (const SportObjectiveData& objective : objectives) sportsmen += objective.iterationsGoal;

    // Five sportsmen worth 1000 coins together pay 1001 * 0.01, cut to 10 fit points, 1000 / 3.2,
    // cut to 312 experience, and 5 * 0.25, rounded up to 2 platinum. Fit points never fall below
    // 1, even for objectives worth nothing.
    const int fitPoints = std::max(1, static_cast<int>(static_cast<float>(worth + 1) * fitPointsPerCoin));
    const int platinum = static_cast<int>(std::ceil(static_cast<float>(sportsmen) * platinumPerSportsman));
    return QuestThatPays({{SportQuestRewardType::Coin, {}, worth},
                          {SportQuestRewardType::FitPoints, {}, fitPoints},
                          {SportQuestRewardType::Experience, {}, static_cast<int>(worth / coinsPerExperience)},
                          {SportQuestRewardType::Platinum, {}, platinum}});
}

}
