/*  Triggers: watchers that fire once something has come about, such as a time or a level. Offers have them for when
    they are shown, how long they stay and how long they rest. They are read from the configuration and saved with their
    offer, and do nothing until their owner prepares them:
        trigger->Prepare(gym);
        trigger->triggered.Add(this, &Offer::OnLimitExceeded);
        trigger->Check();                                          // it may be satisfied already  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/objects/Event.h"
#include "engine/values/DateTime.h"
#include "game/player/economy/Currency.h"

#include <optional>
#include <vector>

namespace Quillfen::Liftora {

class IDateTime;
class IOffersProvider;
class IPlayerProfileManager;
class IWallet;
class SignalScheduler;
namespace Signals {
class LevelUpSignal;
class OffersReadySignal;
class TimerElapsed;
}

class Trigger : public Object {
public:
    Event<> triggered;

    /*  Gets its services and begins to listen.  */
    virtual void Prepare(Context& binder);
    /*  Fires if it is satisfied, each time.  */
    virtual void Check() = 0;
    bool HasTriggered() const { return hasTriggered_; }

    /*  Drops its listeners.  */
    void Reset() { triggered.Clear(); }
    /*  Forgets that it has fired, and stops listening.  */
    void ResetAndUnsub();
    /*  Forgets its progress.  */
    virtual void ResetToDefault() {}
    /*  Takes over the progress of the last of these that is of its own kind.  */
    virtual void ImportProgressFrom(const std::vector<Shared<Trigger>>&) {}

protected:
    Trigger() = default;
    virtual void Subscribe() {}
    virtual void Unsubscribe() {}
    void Activate();

private:
    bool hasTriggered_ = false;
};

/*  A span from its activation on, a fixed end, or whichever of the two comes first. All times are UTC.  */
class TimeTrigger : public Trigger {
public:
    int minutes = 0;
    DateTime deadline;
    DateTime activationTime; /* set when it first listens */
    static void Describe(RecordType& record);

    DateTime ExpirationTime() const;
    /*  Even a span that began at that moment would be over, as it is at the end of the calendar.  */
    bool IsOverForGood(DateTime now) const {
        return minutes < 0 || (deadline != DateTime() && deadline <= now) || now >= DateTime::most;
    }

    void Check() override;
    void ResetToDefault() override { activationTime = {}; }
    void ImportProgressFrom(const std::vector<Shared<Trigger>>& others) override;

private:
    void Subscribe() override;
    void Unsubscribe() override;

    Inject<SignalScheduler> signalScheduler{this, "Game"};
    Inject<IDateTime> dateTime{this};
    Inject<Signals::TimerElapsed> timerElapsed{this};
};

class TriggerConditionBase : public Object {
public:
    virtual bool Check() const = 0;
};

/*  All of its conditions hold when it is checked. Without a list it never fires.  */
class ConditionTrigger : public Trigger {
public:
    std::optional<std::vector<Shared<TriggerConditionBase>>> conditions;
    static void Describe(RecordType& record);

    void Prepare(Context& binder) override;
    void Check() override { FireIfConditionsHold(); }

protected:
    void FireIfConditionsHold();
};

/*  It also looks at each new level.  */
class LevelTrigger : public ConditionTrigger {
public:
    bool onlyLevelUp = false; /* it looks at new levels only */
    static void Describe(RecordType& record);

    void Check() override;

private:
    void Subscribe() override;
    void Unsubscribe() override;
    void OnLevelUp(int) { FireIfConditionsHold(); }

    Inject<Signals::LevelUpSignal> levelUpSignal{this};
};

/*  Fires only while no offer is shown; it looks again when all offers have been refreshed.  */
class NoAvailableOffersTrigger : public ConditionTrigger {
public:
    static void Describe(RecordType& record);

    void Check() override;

private:
    void Subscribe() override;
    void Unsubscribe() override;

    Inject<Signals::OffersReadySignal> offersReadySignal{this};
    Inject<IOffersProvider> offers{this};
};

class LevelTriggerCondition : public TriggerConditionBase {
public:
    int value = 0;
    bool allowBiggerLevels = false;
    static void Describe(RecordType& record);
    bool Check() const override;

private:
    Inject<IPlayerProfileManager> playerProfile{this};
};

class MultiLevelTriggerCondition : public TriggerConditionBase {
public:
    std::vector<int> values;
    static void Describe(RecordType& record);
    bool Check() const override;

private:
    Inject<IPlayerProfileManager> playerProfile{this};
};

/*  The player has less of that money than this.  */
template <CurrencyType type> class MoneyTriggerCondition : public TriggerConditionBase {
public:
    int value = 0;
    static void Describe(RecordType& record);
    bool Check() const override;

private:
    Inject<IWallet> wallet{this};
};

/*  Documents name them by their classes. Harmless twice.  */
void RegisterTriggers();

}
