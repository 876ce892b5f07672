/*  The state machine of the quest board:

        Tutorial → WaitForNewQuests ⇄ ProgressAccumulation

    The time of a series runs only once the player has seen it: a cooldown that ends while he is not looking waits for
    FinishCooldownStateIfCan.  */
#pragma once

#include "game/features/sport/lanequests/LaneQuestStates.h"

namespace Quillfen::Liftora {

class LaneQuestManager : public Object {
public:
    /*  Starts that state, with the model of the one before or with its own from a save.  */
    void SwitchQuestState(LaneQuestState next, LaneQuestSaveModel data);
    void StartTutorialQuest() { SwitchQuestState(LaneQuestState::Tutorial, {}); }
    void RestoreData(const LaneQuestSaveModel& model) { SwitchQuestState(model.questState, model); }
    void PushTimer(TimeSpan passed) { Current().FastForwardTimer(passed.Seconds()); }
    void Update() { Current().Update(); }
    /*  Opens the next series if its cooldown is over. False if it is not.  */
    bool FinishCooldownStateIfCan();

    bool IsCurentQuestTutorial() const { return currentState_ == LaneQuestState::Tutorial; }
    const Shared<LaneQuestLogic>& CurrentLaneQuest() const { return Current().GetLaneQuestLogic(); }
    /*  The cooldown, or null.  */
    ISkippable* CurrentSkippable() const { return Current().Skippable(); }
    LaneQuestSaveModel GetPersistentData() const { return Current().PersistentData(); }

    Delegate<bool()> canAutoFinishCooldown; /* the player is looking at the board */
    Event<> onQuestsUpdated;

private:
    void OnInjected() override;
    LaneQuestManagerState& Current() const;
    /*  Goes on to the next state of the cycle.  */
    void SwitchQuestState();
    void OnCooldownEnded();
    void OnQuestClaimed(Handle<SingleSportLaneQuest> quest);

    Inject<Context> binder{this};
    Inject<Signals::QuestClaimed<SingleSportLaneQuest, SportLaneQuestData>> questClaimed{this};
    Owned<LaneQuestManagerState> tutorial_, collectProgress_;
    Owned<LaneQuestManagerCooldownState> cooldown_;
    LaneQuestState currentState_ = LaneQuestState::Tutorial;
    bool readyToFininshCooldownState_ = false;
};

}
