/*  Conditions of offers, as their configuration and the saves write them: what has to come about before an offer is shown, how
    long it stays, and how long it rests.  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/values/DateTime.h"
#include "game/Common.h"

#include <vector>

namespace Quillfen::Liftora {

class Trigger : public Object {
protected:
    Trigger() = default;
};

/*  A span from its activation on, a fixed end, or whichever of the two comes first.  */
class TimeTrigger : public Trigger {
public:
    int minutes = 0;
    DateTime deadline;
    DateTime activationTime;
    static void Describe(RecordType& record);
};

class TriggerConditionBase : public Object {
protected:
    TriggerConditionBase() = default;
};

/*  All of its conditions hold.  */
class ConditionTrigger : public Trigger {
public:
    std::vector<Shared<TriggerConditionBase>> conditions;
    static void Describe(RecordType& record);
};

class LevelTrigger : public ConditionTrigger {
public:
    bool onlyLevelUp = false; /* waits for the next one */
    static void Describe(RecordType& record);
};

/*  Waits until no other offer is shown.  */
class NoAvailableOffersTrigger : public ConditionTrigger {
public:
    static void Describe(RecordType& record);
};

class LevelTriggerCondition : public TriggerConditionBase {
public:
    int value = 0;
    bool allowBiggerLevels = false;
    static void Describe(RecordType& record);
};

class MultiLevelTriggerCondition : public TriggerConditionBase {
public:
    std::vector<int> values;
    static void Describe(RecordType& record);
};

/*  The player has less than this.  */
class CoinsAmountTriggerCondition : public TriggerConditionBase {
public:
    int value = 0;
    static void Describe(RecordType& record);
};
class BucksAmountTriggerCondition : public TriggerConditionBase {
public:
    int value = 0;
    static void Describe(RecordType& record);
};

/*  Documents name them by their classes. Harmless twice.  */
void RegisterTriggers();

}
