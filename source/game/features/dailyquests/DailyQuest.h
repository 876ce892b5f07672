/*  One quest of the day. It counts what its kind (DailyQuestKinds.h) listens to, is claimed, and then rests until its
    manager puts a new one in its place.  */
#pragma once

#include "game/core/localization/Loc.h"
#include "game/features/dailyquests/DailyQuestType.h"
#include "game/features/quests/SkippableQuest.h"

namespace Quillfen::Liftora {

class DailyQuestManager;
class Game;
class IDailyQuestsTimeOutProvider;

struct QuestHintResult {
    bool hintPerformed = false;
    std::string error; /* in the player's language */

    static QuestHintResult Ok() { return {true, {}}; }
    static QuestHintResult Error(std::string message = Loc::Get("cantCompleteDailyQuest")) {
        return {false, std::move(message)};
    }
};

class DailyQuest : public SkippableQuest<BaseQuestLogic<DailyQuest, DailyQuestData>> {
public:
    using Modifiers = RewardModifiersFactory<DailyQuest>::Modifiers;

    /*  Returns a quest of the record's kind, which is not injected yet. Throws for a kind that there is not.  */
    static Shared<DailyQuest> Create(Shared<DailyQuestData> data, Modifiers modifiers);
    DailyQuest(Shared<DailyQuestData> data, Modifiers modifiers)
        : SkippableQuest(std::move(data))
        , rewardModifiers_(std::move(modifiers)) {}

    DailyQuestType GetDailyQuestType() const { return data->dailyQuestType; }
    bool IsBackPack() const { return GetDailyQuestType() == DailyQuestType::BackPack; }
    /*  How many quests have been claimed in its place today.  */
    int Grade() const { return data->grade; }
    void ResetGrade() { data->grade = 0; }
    float Complexity() const { return data->complexity; }

    virtual std::string Title() const = 0;
    virtual std::string Icon() const = 0;
    virtual std::string SecondaryIcon() const { return {}; }
    /*  Leads the player to where he can advance it.  */
    virtual QuestHintResult PerformHint() = 0;

    int IterationsGoal() const override { return data->iterationsGoal; }
    /*  Goes from 0 to 1.  */
    float Progress() const;
    bool IsReadyToClaim() const { return Completed() && !Timer() && !Claimed(); }
    void CompleteStep() override { CompleteSteps(1); }
    void CompleteSteps(int steps) override;
    QuestRewards Reward() const override;
    Map<CommodityType, int> RewardResource() const override { return data->rewardResource; }

    /*  Gives it up; its place rests for a shorter time.  */
    void TryDelete(); /* Nothing shipped uses it yet. */
    void OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;
    void UpdateTime() override;

    std::string SkipContextTag() const override { return "DailyQuest"; }

private:
    SharedSkipSettings UsualSkipSettings() const override;
    void OnClaim() override;
    void Rest(int seconds);

    Inject<IDailyQuestsTimeOutProvider> timeOutProvider{this};
    Inject<DailyQuestManager> dailyQuestManager{this};
    Inject<Game> game{this};

    const Modifiers rewardModifiers_;
};

/*  How many seconds a place rests.  */
class IDailyQuestsTimeOutProvider {
public:
    virtual ~IDailyQuestsTimeOutProvider() = default;
    virtual int GetTimeOutAfter(const DailyQuest& quest) const = 0;
    virtual int GetTimeOutAfterDelete(const DailyQuest& quest) const = 0;
};

class DailyQuestsTimeOutProvider : public Object, public IDailyQuestsTimeOutProvider {
    int GetTimeOutAfter(const DailyQuest& quest) const override;
    int GetTimeOutAfterDelete(const DailyQuest&) const override;
};

}
