/*  What all kinds of quests share: a saved record, steps towards a goal, the claim and a timer; and for some kinds a
    list of objectives. TLogic is the kind's own class.

        class JuiceQuestLogic : public BaseQuestLogicWithObjectives<JuiceQuestLogic, JuiceQuestData, JuiceObjective> { … };
        AddQuest(binder->Create<JuiceQuestLogic>(data));        // in the kind's manager  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/values/Collections.h"
#include "game/core/framework/Debug.h"
#include "game/core/util/ClampedSum.h"
#include "game/features/quests/QuestData.h"
#include "game/features/quests/QuestEvents.h"
#include "game/features/quests/QuestRewards.h"
#include "game/features/quests/QuestSignals.h"

namespace Quillfen::Liftora {

template <class TLogic, class TData> class BaseQuestLogic : public Object, public IBaseQuestLogicTime {
public:
    QuestType Type() const { return data->type; }
    virtual bool IsNew() const { return data->isNew; }
    virtual bool IsDeleted() const { return data->deleted; } /* Nothing shipped uses it yet. */
    virtual bool Claimed() const { return data->claimed; }
    virtual bool Completed() const { return IterationsDone() >= IterationsGoal(); }
    virtual int IterationsGoal() const { return 1; }
    virtual int IterationsDone() const { return data->iterationsDone; }
    QuestStage GetQuestStage() const {
        return Completed() ? QuestStage::Completed : IsNew() ? QuestStage::New : QuestStage::InProgress;
    }
    virtual QuestRewards Reward() const { return {}; }
    virtual Map<CommodityType, int> RewardResource() const { return {}; }

    /*  It enters and leaves its manager.  */
    virtual void Subscribe() {}
    virtual void Unsubscribe() {}

    void WasSeen() {
        data->deleted = data->isNew = false;
        if (questSeen) questSeen->Dispatch(Self());
    }
    /*  Every step at the goal tells again that the quest is completed.  */
    virtual void CompleteStep() {
        Advance(1);
        Debug::Log("Quest {0} CompleteStep. iterationsDone: {1}, IterationGoal: {2}", TypeName<TLogic>(),
                   IterationsDone(), IterationsGoal());
        if (Completed()) Complete();
    }
    virtual void CompleteSteps(int steps) {
        Advance(steps);
        if (Completed()) Complete();
    }
    /*  False for a quest that is not completed. It claims a claimed quest again: who pays asks Claimed first.  */
    virtual bool Claim() {
        if (!Completed()) {
            Debug::LogError("Trying to Claim uncompleted quest");
            return false;
        }
        data->claimed = true;
        OnClaim();
        questClaimed->Dispatch(Self());
        return true;
    }

    /*  Whoever sets it sends SubscribeTimeUpdate, also after a load.  */
    std::optional<TimerFloat>& Timer() { return data->timer; }
    const std::optional<TimerFloat>& Timer() const { return data->timer; }
    void UpdateTime() override {
        if (data->timer && data->timer->SecondsToFinish() <= 0) OnTimeRunOut();
    }
    virtual void OnPostLoad(TimeSpan timePassedSinceSave, DateTime /*loadTimeUtc*/) {
        if (data->timer) data->timer->FastForward(timePassedSinceSave.Seconds());
    }
    const Shared<TData>& Serialize() const { return data; }

protected:
    explicit BaseQuestLogic(Shared<TData> data)
        : data(std::move(data)) {}

    void Complete() {
        if (!Completed()) return Debug::LogError("Trying to complete uncompleted quest");
        questCompleted->Dispatch(Self());
    }
    virtual void OnClaim() {}
    /*  Comes with every tick until the kind unsubscribes or replaces the timer.  */
    virtual void OnTimeRunOut() { questTimeRunOut->Dispatch(Self()); }

    const Shared<TData> data;

private:
    Handle<TLogic> Self() { return static_cast<TLogic*>(this); }
    void Advance(int steps) {
        data->iterationsDone = std::min(ClampedSum(data->iterationsDone, steps), IterationsGoal());
    }

    Inject<Signals::QuestCompleted<TLogic, TData>> questCompleted{this};
    Inject<Signals::QuestClaimed<TLogic, TData>> questClaimed{this};
    Inject<Signals::QuestSeen<TLogic, TData>> questSeen{this};
    Inject<Signals::QuestTimeRunOut<TLogic, TData>> questTimeRunOut{this};
};

template <class TData> class BaseQuestObjectiveLogic : public Object {
public:
    virtual bool Completed() const { return data.iterationsDone >= data.iterationsGoal; }
    virtual int IterationsGoal() const { return data.iterationsGoal; }
    virtual int IterationsDone() const { return data.iterationsDone; }
    virtual int IterationsLeft() const { return IterationsGoal() - IterationsDone(); }
    virtual int CoinsReward() const { return 0; }
    virtual int ExperienceReward() const { return 0; }
    const TData& GetData() const { return data; }

    virtual void CompleteSteps(int steps) {
        data.iterationsDone = std::min(ClampedSum(data.iterationsDone, steps), IterationsGoal());
        if (Completed()) Complete();
    }

    Delegate<void()> onObjectiveCompletedCallback; /* set by its quest */

protected:
    explicit BaseQuestObjectiveLogic(TData data)
        : data(std::move(data)) {}

    void Complete() {
        if (!Completed()) return Debug::LogError("Trying to complete uncompleted objective");
        if (!onObjectiveCompletedCallback) return Debug::LogError("OnObjectiveCompletedCallback is NULL");
        onObjectiveCompletedCallback();
    }

    TData data;
};

/*  A quest that is completed when all its objectives are, and pays what they pay together.  */
template <class TLogic, class TData, class TObjective>
class BaseQuestLogicWithObjectives : public BaseQuestLogic<TLogic, TData> {
public:
    void AddObjective(Shared<TObjective> objective) {
        objective->onObjectiveCompletedCallback = {
            this, [this, completed = objective.get()] { OnObjectiveCompleted(*completed); }};
        objectives.Add(std::move(objective));
    }
    const List<Shared<TObjective>>& Objectives() const { return objectives; }
    int ObjectivesCount() const { return static_cast<int>(objectives.Size()); }
    int ObjectivesCompleted() const {
        return Sum([](const TObjective& objective) { return objective.Completed() ? 1 : 0; });
    }
    /*  The first that is not completed.  */
    Handle<TObjective> CurrentObjective() const {
        const auto* const open = objectives.Find([](const auto& objective) { return !objective->Completed(); });
        return open ? open->get() : nullptr;
    }
    /*  This is not saved: a quest that was loaded completed names its first objective. Nothing shipped uses it yet.  */
    Handle<TObjective> LastCompletedObjective() const {
        if (lastCompleted_) return lastCompleted_;
        return this->Completed() && !objectives.IsEmpty() ? objectives.First().get() : nullptr;
    }
    void CompleteAllObjectives() {
        for (Shared<TObjective> objective : objectives)
            if (objective->IterationsLeft() > 0) objective->CompleteSteps(objective->IterationsLeft());
    }

    int IterationsGoal() const override { return ObjectivesCount(); }
    int IterationsDone() const override { return ObjectivesCompleted(); }
    QuestRewards Reward() const override { return {GetBaseCoinsReward(), GetBaseExperienceReward()}; }
    CurrencyQuestRewardItem GetBaseCoinsReward() const { return {Coins(Sum(&TObjective::CoinsReward))}; }
    ExpQuestRewardItem GetBaseExperienceReward() const { return {Sum(&TObjective::ExperienceReward)}; }

    bool ShouldBecomeSportsman() const { return this->data->shouldBecomeSportsman; }
    /*  Nothing shipped uses it yet.  */
    void SetShouldBecomeSportsman(bool should) { this->data->shouldBecomeSportsman = should; }

protected:
    using BaseQuestLogic<TLogic, TData>::BaseQuestLogic;

    List<Shared<TObjective>> objectives;

private:
    void OnObjectiveCompleted(TObjective& objective) {
        this->CompleteStep();
        lastCompleted_ = &objective;
    }
    template <class Value> int Sum(Value value) const {
        double sum = 0;
        for (const Shared<TObjective>& objective : objectives) sum += std::invoke(value, *objective);
        return HoldWhole(sum);
    }

    Handle<TObjective> lastCompleted_;
};

}
