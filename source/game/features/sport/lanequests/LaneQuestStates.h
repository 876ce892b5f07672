/*  The three states of the quest board, between which LaneQuestManager switches. Only the current one is told of frames
    and claims.  */
#pragma once

#include "engine/objects/Event.h"
#include "game/features/sport/lanequests/LaneQuestLogic.h"
#include "game/player/skip/SkippableWait.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class IPlayerProfileManager;
class SportLaneQuestLogic;

class LaneQuestManagerState : public Object {
public:
    /*  Begins with the model of the state before, or with its own from a save.  */
    virtual void Start(LaneQuestSaveModel oldData) = 0;
    virtual void Update() {}
    virtual void OnQuestClaim() {}
    /*  Moves it on by the time in which the game was closed.  */
    virtual void FastForwardTimer(double seconds);
    virtual ISkippable* Skippable() { return nullptr; }

    const Shared<LaneQuestLogic>& GetLaneQuestLogic() const { return laneQuestLogic; }
    virtual LaneQuestSaveModel PersistentData() const;

    Event<> onStateCompleted;

protected:
    /*  Makes a model its own, mends what a damaged save has broken, and builds the list of its quests.  */
    void LoadQuestFromPersistent(LaneQuestSaveModel model);
    virtual void AddQuests();
    void AddQuest(Shared<SportLaneQuestData> data, const std::vector<SportObjectiveData>& objectives);
    float SecondsLeft() const { return persistentData->questStateTimer.SecondsToFinish(); }

    Inject<SportLaneQuestLogic> sportLaneQuestLogic{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Shared<LaneQuestSaveModel> persistentData;
    Shared<LaneQuestLogic> laneQuestLogic;

private:
    Inject<Context> binder{this};
    Inject<LogicSportsmen> logicSportsmen{this};
};

/*  Its quest is never restored, always made anew.  */
class LaneQuestManagerTutorialState : public LaneQuestManagerState {
    void Start(LaneQuestSaveModel oldData) override;
    void OnQuestClaim() override { onStateCompleted(); }
};

/*  A series: it lasts a day for each of its quests, and ends early, with a bonus, when all are claimed.  */
class LaneQuestManagerCollectProgressState : public LaneQuestManagerState {
    void Start(LaneQuestSaveModel oldData) override;
    void Update() override;
    void OnQuestClaim() override;
    void FastForwardTimer(double seconds) override;
    void Fail();

    Inject<IAnalytics> analytics{this};
};

/*  The wait for the next series. Its list has one quest that nobody can claim: a
    preview of all that will be wanted.  */
class LaneQuestManagerCooldownState : public SkippableWait<LaneQuestManagerState> {
public:
    /*  Below the first level of the table a series has no quests; they are drawn as soon as there can be any. False
        while there are none.  */
    bool PrepareSeries();

    DateTime EndTime() const override { return persistentData->questStateTimer.EndDateTime(); }
    float TotalTime() const override { return persistentData->questStateTimer.SecondsTotal(); }
    float TimeLeft() const override { return SecondsLeft(); }
    std::string SkipContextTag() const override { return "LaneQuest"; }

private:
    void Start(LaneQuestSaveModel oldData) override;
    void Update() override;
    void FastForwardTimer(double seconds) override { persistentData->questStateTimer.FastForward(seconds); }
    ISkippable* Skippable() override { return this; }
    SharedSkipSettings UsualSkipSettings() const override;
    void ShortenWait(float seconds) override;
    LaneQuestSaveModel PersistentData() const override { return *persistentData; }
    void AddQuests() override;

    Inject<IRewarder> rewarder{this};
    Inject<Signals::SaveRequested> saveRequested{this};
    bool isRunning_ = false;
};

}
