/*  One tree behind the bar. It is planted once, is picked all at once, and grows back one fruit at a time. Its timer
    runs until the tree is full; the wait that the player sees and skips is that for the next fruit.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/features/juicebar/JuiceBarData.h"
#include "game/features/juicebar/JuiceBarTables.h"
#include "game/player/skip/SkippableWait.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class IDateTime;
class IPlayerProfileManager;
class IRewarder;
class IStorage;
class LogicJuiceBar;
namespace Signals {
class SaveRequested;
}

class FruitTreeLogic : public SkippableWait<Object> {
public:
    FruitTreeLogic(FruitTree data, FruitTreeDefinition definition)
        : data_(data)
        , definition_(std::move(definition)) {}

    const FruitTree& Data() const { return data_; }
    const FruitTreeDefinition& Definition() const { return definition_; }
    bool Unlocked() const { return data_.unlocked; }
    int NumFruits() const { return data_.numFruits; }
    bool IsAtCap() const { return MissingFruits() <= 0; }
    /*  The time is in seconds, and 0 while nothing grows.  */
    float RegenNextTimeLeft() const;

    /*  Pays for the tree, which starts full.  */
    [[nodiscard]] bool TryToUnlock(bool spendBucksIfNecessary);
    /*  Plants a tree that costs nothing, once the player has its level.  */
    void AutoUnlockOrUpdate();
    /*  Returns how many went into the storage; -1 if there are none, or the storage is full.  */
    int CollectFruits();
    /*  Returns whether a fruit has grown.  */
    bool UpdateTimerAndFruits();
    void UpdateTimerAfterLoad(TimeSpan timePassedSinceSave);

    DateTime EndTime() const override;
    float TotalTime() const override { return RegenSeconds(); }
    float TimeLeft() const override { return RegenNextTimeLeft(); }
    std::string SkipContextTag() const override { return "FruitTree"; }

    Event<FruitTreeLogic&> onFruitTreeUpdated;

private:
    float RegenSeconds() const { return static_cast<float>(definition_.regenTime.Seconds()); }
    int MissingFruits() const { return definition_.maxFruits - data_.numFruits; }
    /*  The tree will be full in so many seconds; without a number, when all that is missing has grown from nothing.  */
    void RestartTimer(float seconds);
    void RestartTimer() { RestartTimer(static_cast<float>(MissingFruits()) * RegenSeconds()); }
    bool DoUpdateTimerAndFruits();
    void PerformTreeUnlock();
    void OnChanged();
    bool CanBeSkipped() const override;
    SharedSkipSettings UsualSkipSettings() const override;
    /*  Grows one fruit, which is not picked.  */
    void EndWait() override;
    void ShortenWait(float seconds) override;

    Inject<LogicJuiceBar> logicJuiceBar{this};
    Inject<IStorage> storage{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IRewarder> rewarder{this};
    Inject<IAnalytics> analytics{this};
    Inject<IDateTime> dateTime{this};
    Inject<Signals::SaveRequested> saveRequested{this};

    FruitTree data_;
    const FruitTreeDefinition definition_;
};

}
