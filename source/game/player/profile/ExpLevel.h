/*  Experience and levels, of the player, of trainers and of careerists. What is saved is the level and the fraction of
    it that has been earned, so both survive a change of the table.

        ExpLevel exp(data.experience, data.experienceFract, data.level, table, ExpLevel::LevelUp::Automatic);
        exp.leveledUp.Add(this, &Trainer::OnLeveledUp);
        exp.AddExp(40);  */
#pragma once

#include "engine/objects/Event.h"
#include "engine/values/Decimal.h"
#include "game/Common.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

/*  A table of totals: entry i is the experience with which level i + 1 begins. The last entry is the cap, and begins no
    level.  */
class ExperienceLevels {
public:
    explicit ExperienceLevels(std::vector<int> levelUpsData = {0});

    const std::vector<int>& LevelUpsData() const { return totals_; }
    /*  One more than the highest level that can be reached.  */
    int MaxLevel() const { return static_cast<int>(totals_.size()); }
    int MaxExp() const { return totals_.back(); }

    /*  The width and the start of a level; 0 for one that the table does not span.  */
    int GetExpThreshold(int level) const;
    int GetPrevExpThreshold(int level) const;
    /*  The end and the start of a level, or of the nearest one in the table.  */
    int GetCurrentExpThresholdByLevel(int level) const;
    int ExpByLvl(int level) const { return GetCurrentExpThresholdByLevel(level - 1); }

    int GetLevelByTable(int exp) const;
    /*  The total at which the next level begins; -1 at the cap.  */
    int GetCurrentExpThreshold(int exp) const;
    /*  How much of a level a total has earned: negative below it, 1 and more beyond it.  */
    Decimal GetExpRatio(int exp, int level) const;
    /*  "150/300"; empty for a level that the table does not span.  */
    std::string GetExpRatioStr(int exp, int level) const;
    /*  A fraction never rounds up into the next level.  */
    int GetExpByLevelAndExpFraction(const Decimal& expFract, int level) const;

private:
    bool Spans(int level) const { return level > 0 && level < MaxLevel(); }

    std::vector<int> totals_;
};

class ExpLevel {
public:
    enum class LevelUp { Automatic, OnConfirmation };
    struct State {
        int experience;
        Decimal expFract;
        int realLevel, level;
    };

    ExpLevel(int exp, const Decimal& expFract, int level, std::vector<int> expTable, LevelUp levelUp,
             int manuallyUpdatedLevel = 0);
    /*  Restores a saved state. The total counts only where no fraction was saved, and if it lies within the level: it
        may come from another table.  */
    void SetExp(int exp, const Decimal& expFract, int level, int manuallyUpdatedLevel);
    State GetAll() const { return {experience_, expFract_, realLevel_, Level()}; }

    int Experience() const { return experience_; }
    const Decimal& ExpFract() const { return expFract_; }
    float ExpFractF() const { return expFract_.Float(); }
    /*  The level that counts, which may wait for a confirmation, and the one that the experience has reached.  */
    int Level() const { return levelUp_ == LevelUp::Automatic ? realLevel_ : confirmedLevel_; }
    int RealLevel() const { return realLevel_; } /* Nothing shipped uses it yet. */
    /*  The total at which the next level begins; -1 at the last level.  */
    int NeedForNextLevel() const { return Level() >= HighestLevel() ? -1 : levels_.ExpByLvl(Level() + 1); }
    const ExperienceLevels& Levels() const { return levels_; }

    /*  The level never goes down. Reaching the cap is always told.  */
    void AddExp(int toAdd, bool fireEvent = true);
    void SetExpToMax();
    bool CanLevelUp() const { return confirmedLevel_ < realLevel_; }
    /*  Confirms one level, also when several wait.  */
    void LevelUpManually();

    Event<int, int> experienceUpdated; /* the total, and what was added */
    Event<int> leveledUp;              /* once, with the last of the levels that were passed */
    Event<> updated;
    Event<> readyToLevelUp;

private:
    int HighestLevel() const { return levels_.MaxLevel() - 1; }
    bool IsWithinLevel(int exp, int level) const;
    void FireEvents(int added, int previousExp, int previousLevel);

    ExperienceLevels levels_;
    LevelUp levelUp_;
    int experience_ = 0;
    int realLevel_ = 0, confirmedLevel_ = 0;
    Decimal expFract_;
};

}
