/*
 * Works out the progress of lane quests from the sportsmen the player has at the moment, so it can
 * fall again when they are spent.
 */
#include "game/features/sport/lanequests/LaneQuestLogic.h"

#include "game/features/sport/LogicSportsmen.h"

namespace Quillfen::Liftora {

SportObjectiveLogic::SportObjectiveLogic(SportObjectiveData objectiveData, const LogicSportsmen& sportsmen)
    : BaseQuestObjectiveLogic(objectiveData)
    , sportsmen_(&sportsmen) {}

// With a goal of 3, two available sportsmen count as 2 and seven as 3.
int SportObjectiveLogic::IterationsDone() const {
    return std::min(sportsmen_->CountAvailable(GetSportsmanType()), IterationsGoal());
}

std::vector<SportsmanCostUnit> SingleSportLaneQuest::GetSporsmenShortage() const {
    std::vector<SportsmanCostUnit> shortage;
    for (const auto& objective : objectives)
        if (const int missing = objective->IterationsLeft(); missing > 0)
            shortage.push_back({objective->GetSportsmanType(), missing});
    return shortage;
}

void SingleSportLaneQuest::ForceComplete() {
    // The largest int covers any goal; objectives already completed are left alone.
    for (const auto& objective : objectives)
        if (!objective->Completed()) objective->CompleteSteps(std::numeric_limits<int>::max());
}

int LaneQuestLogic::ClaimedCount() const {
    // Compared with QuestsCount to tell when a series is finished.
    return static_cast<int>(std::ranges::count_if(GetQuestList(), [](const auto& quest) { return quest->Claimed(); }));
}

}
