/*  A task in words and pictures, for its row in the list.  */
#pragma once

#include "game/features/achievements/LogicRankAchievementsTask.h"

namespace Quillfen::Liftora {

class RankAchievementTaskFormatter {
public:
    explicit RankAchievementTaskFormatter(const LogicRankAchievementsTask& task)
        : task_(task)
        , row_(task.Row()) {}

    std::string GetTitle() const;
    std::string GetSubTitle() const;
    std::string GetHint() const;
    std::string GetIcon() const;
    /*  "120/500", and the same from 0 to 1. A hall is open or not, and has no steps.  */
    std::string GetSteps() const;
    float GetProgress() const;

private:
    std::string LocalizedEquipName() const;
    std::string LocalizedRoomName() const;
    std::string LocalizedTreeName() const;

    const LogicRankAchievementsTask& task_;
    const RankAchievementTableData& row_;
};

}
