/*
 * Converts between total experience, level and the earned fraction of a level, and tells listeners
 * when they change. ExperienceLevels answers questions about the table and keeps no progress;
 * ExpLevel holds the progress. Restoring and earning both go through AddExp or SetExpToMax, which
 * update the whole state before FireEvents runs, so a listener reads matching values.
 */
#include "game/player/profile/ExpLevel.h"

#include "game/core/localization/PrintHelper.h"
#include "game/core/util/ClampedSum.h"

#include <algorithm>

namespace Quillfen::Liftora {

// Entries must ascend, since levels are found by binary search. An empty table is refused because
// MaxExp and the clamp to the last index need an entry.
ExperienceLevels::ExperienceLevels(std::vector<int> levelUpsData)
    : totals_(std::move(levelUpsData)) {
    if (totals_.empty()) throw std::invalid_argument("a table of experience needs an entry");
}

int ExperienceLevels::GetExpThreshold(int level) const {
    return Spans(level) ? totals_[level] - totals_[level - 1] : 0;
}

int ExperienceLevels::GetPrevExpThreshold(int level) const { return Spans(level) ? totals_[level - 1] : 0; }

int ExperienceLevels::GetCurrentExpThresholdByLevel(int level) const {
    return totals_[std::clamp(level, 0, MaxLevel() - 1)];
}

int ExperienceLevels::GetLevelByTable(int exp) const {
    // With the table {0, 100, 300}, a total of 99 gives level 1, 100 gives 2, and 300 gives 3, one
    // above the highest level.
    return static_cast<int>(std::ranges::upper_bound(totals_, exp) - totals_.begin());
}

int ExperienceLevels::GetCurrentExpThreshold(int exp) const {
    const int level = GetLevelByTable(exp);
    return level < MaxLevel() ? totals_[level] : -1;
}

Decimal ExperienceLevels::GetExpRatio(int exp, int level) const {
    // Staying below 1 past the table is what ends the loop in AddExp.
    if (level >= MaxLevel()) return *Decimal::Parse("0.999999999999999");
    const int64_t start = GetPrevExpThreshold(level);
    const int64_t width = GetCurrentExpThresholdByLevel(level) - start;
    return width > 0 ? Decimal(exp - start) / width : Decimal::most; // an empty level always counts as completed
}

std::string ExperienceLevels::GetExpRatioStr(int exp, int level) const {
    if (!Spans(level)) return {};
    return PrintHelper::OutOf(std::max(ClampedSum(exp, -totals_[level - 1]), 0), GetExpThreshold(level));
}

int ExperienceLevels::GetExpByLevelAndExpFraction(const Decimal& expFract, int level) const {
    const int width = GetExpThreshold(level);
    const auto earned = static_cast<int>((std::clamp<Decimal>(expFract, 0, 1) * width).Rounded().Whole());
    // With {0, 100, 300}, level 2 and 0.25 give 100 + 50 = 150. At 0.999 the product rounds to
    // 200, and the cap of 199 keeps the total at 299, within the level.
    return ExpByLvl(level) + std::min(earned, width - 1);
}

ExpLevel::ExpLevel(int exp, const Decimal& expFract, int level, std::vector<int> expTable, LevelUp levelUp,
                   int manuallyUpdatedLevel)
    : levels_(std::move(expTable))
    , levelUp_(levelUp) {
    SetExp(exp, expFract, level, manuallyUpdatedLevel);
}

void ExpLevel::SetExp(int exp, const Decimal& expFract, int level, int manuallyUpdatedLevel) {
    // From zero, the amount given to AddExp below is the new total.
    experience_ = 0;
    realLevel_ = std::max(level, 0);
    if (level > HighestLevel() || (level == HighestLevel() && expFract == 1))
        SetExpToMax();
    else if (expFract <= 0)
        AddExp(IsWithinLevel(exp, realLevel_) ? exp : levels_.ExpByLvl(realLevel_));
    else
        AddExp(levels_.GetExpByLevelAndExpFraction(expFract, realLevel_), level != manuallyUpdatedLevel);
    // A confirmed level counts only from 1 up to the saved level: for level 5, a 3 is kept and
    // leaves two levels to confirm, while 0 or 7 gives 5.
    const bool isConfirmedValid = manuallyUpdatedLevel >= 1 && manuallyUpdatedLevel <= level;
    confirmedLevel_ = std::clamp(isConfirmedValid ? manuallyUpdatedLevel : level, 0, HighestLevel());
}

bool ExpLevel::IsWithinLevel(int exp, int level) const {
    // The cap itself needs its own case, as the table search places it one level too high.
    return levels_.GetLevelByTable(exp) == level || (level == HighestLevel() && exp == levels_.MaxExp());
}

void ExpLevel::AddExp(int toAdd, bool fireEvent) {
    const int total = ClampedSum(experience_, toAdd);
    if (total >= levels_.MaxExp()) return SetExpToMax();

    const int previousLevel = Level();
    const int previousExp = std::exchange(experience_, total);
    // The climb starts from the level that counts. With {0, 100, 300} and a total of 150, level 0
    // is empty and passed, level 1 gives 1.5 and is passed, and level 2 gives 0.25 and stops.
    realLevel_ = previousLevel;
    while ((expFract_ = levels_.GetExpRatio(total, realLevel_)) >= 1) ++realLevel_;
    if (fireEvent) FireEvents(toAdd, previousExp, previousLevel);
}

void ExpLevel::SetExpToMax() {
    const int previousLevel = Level();
    const int previousExp = std::exchange(experience_, levels_.MaxExp());
    realLevel_ = HighestLevel();
    expFract_ = 1;
    // Reports what was really gained: adding 100 to 250 under a cap of 300 tells 50.
    FireEvents(ClampedSum(experience_, -previousExp), previousExp, previousLevel);
}

void ExpLevel::LevelUpManually() {
    if (!CanLevelUp()) return;
    leveledUp(++confirmedLevel_);
    updated();
}

void ExpLevel::FireEvents(int added, int previousExp, int previousLevel) {
    if (experience_ != previousExp) experienceUpdated(experience_, added);
    // While a level waits for confirmation, previousLevel is the confirmed one, so readyToLevelUp
    // fires again with each reported gain.
    if (realLevel_ != previousLevel) levelUp_ == LevelUp::Automatic ? leveledUp(Level()) : readyToLevelUp();
    if (experience_ != previousExp || Level() != previousLevel) updated();
}

}
