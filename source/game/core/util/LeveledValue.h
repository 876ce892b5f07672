/*  A number that lies in one of several levels: with the limits 10 and 20 these are 0 to 9, 10 to 19, and all from 20
    on. They are counted from 1.  */
#pragma once

#include "engine/objects/Event.h"
#include "game/Common.h"

#include <vector>

namespace Quillfen::Liftora {

class LeveledValue {
public:
    struct Bounds {
        int min, max; /* the latter belongs to the next level */
        int Delta() const { return max - min; }
    };

    LeveledValue(int value, std::vector<int> limits);

    int Value() const { return value_; }
    int Level() const { return level_; }
    const std::vector<int>& Limits() const { return limits_; }
    int CalculateLevel(int value) const;
    Bounds CurrentBounds() const;
    bool IsMax() const { return level_ > static_cast<int>(limits_.size()); }
    int CurrentLevelValue() const { return value_ - CurrentBounds().min; }
    int NeedForNextLevel() const { return CurrentBounds().Delta(); }
    float ProgressToNextLevel() const;

    /*  A loss that leads to a lower level stops at its upper bound.  */
    void AddValue(int delta, bool sendLevelUpEvent);
    void SubtractValue(int delta) { AddValue(-std::min(value_, delta), false); }
    /*  Sets it while a save is loaded: nothing is stripped or confirmed, and valueChanged is not raised.  */
    void SetValue(int value, bool sendLevelUpEvent = false);

    bool stripOnLevelUp = false;       /* what goes beyond a limit is lost */
    bool manualLevelUpConfirm = false; /* a change of level clears levelUpConfirmed */
    bool levelUpConfirmed = true;      /* while it is false, AddValue does nothing */
    Event<int> valueChanged;
    Event<int> levelUp; /* the new level */

private:
    std::vector<int> limits_;
    int value_;
    int level_;
};

}
