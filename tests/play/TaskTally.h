/*  Gives the player's rank further tasks, and checks later what each has gained; also after a restart.

        const TaskTally tally(play, {{RankAchievementType::TrainVisitors, 1}});
        …
        tally.Check();  */
#pragma once

#include "game/features/achievements/LogicRankAchievements.h"
#include "play/Playthrough.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {

/* Appends one task per case to the rank's list, notes what each task counts at that moment, and
   leaves it to Check to hold the growth since then against the case's matcher. The cases, the new
   tasks and the noted values share one order: case 2 belongs to task first_ + 2 and to before_[2].
   It must be made before the deeds that it is to count. */
class TaskTally {
public:
    struct Case {
        RankAchievementType type;
        testing::Matcher<int> gain;
        int id = 0;
        std::string parameter = {};
    };

    TaskTally(Playthrough& play, std::vector<Case> cases)
        : play_(play)
        , cases_(std::move(cases))
        , first_(Ranks().Tasks().size()) {
        RankAchievementsSaveModel further;
        for (const Case& each : cases_)
            further.tasksData.push_back({.task = {.rank = 1,
                                                  .type = each.type,
                                                  .goal = 99999,
                                                  .id = each.id,
                                                  .reward = 1,
                                                  .parameter = each.parameter}});
        Ranks().Deserialize(further);
        for (size_t at = 0; at < cases_.size(); ++at) before_.push_back(Value(at));
    }

    void Check() const {
        for (size_t at = 0; at < cases_.size(); ++at)
            EXPECT_THAT(Value(at) - before_[at], cases_[at].gain) << NameOf(cases_[at].type);
    }

private:
    /* Asked for on each call and not kept, since a restart puts another gym in place of this one. */
    LogicRankAchievements& Ranks() const { return play_.Gym().Get<LogicRankAchievements>(); }
    int Value(size_t at) const { return Ranks().Tasks().at(first_ + at)->CurrentValue(); }

    Playthrough& play_;
    const std::vector<Case> cases_;
    /* Taken before the constructor's body adds the tasks, so it is the place of the first added
       one. */
    const size_t first_;
    std::vector<int> before_;
};

}
