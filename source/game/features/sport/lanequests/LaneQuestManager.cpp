/*
 * Creates the three states and moves the board between them. A state reports its end through
 * onStateCompleted, and the manager passes its model on to the next.
 */
#include "game/features/sport/lanequests/LaneQuestManager.h"

#include "engine/container/Context.h"

namespace Quillfen::Liftora {

void LaneQuestManager::OnInjected() {
    tutorial_ = binder->Create<LaneQuestManagerTutorialState>();
    cooldown_ = binder->Create<LaneQuestManagerCooldownState>();
    collectProgress_ = binder->Create<LaneQuestManagerCollectProgressState>();
    // Listeners are attached before the first state starts, so that no end of a state is missed.
    tutorial_->onStateCompleted.Add(this, [this] { SwitchQuestState(); });
    collectProgress_->onStateCompleted.Add(this, [this] { SwitchQuestState(); });
    cooldown_->onStateCompleted.Add(this, &LaneQuestManager::OnCooldownEnded);
    questClaimed->AddListener(this, &LaneQuestManager::OnQuestClaimed);
    StartTutorialQuest();
}

LaneQuestManagerState& LaneQuestManager::Current() const {
    if (currentState_ == LaneQuestState::WaitForNewQuests) return *cooldown_;
    return currentState_ == LaneQuestState::ProgressAccumulation ? *collectProgress_ : *tutorial_;
}

void LaneQuestManager::SwitchQuestState(LaneQuestState next, LaneQuestSaveModel data) {
    // This has to come before Current(), which picks the state by it.
    currentState_ = next;
    readyToFininshCooldownState_ = false;
    Current().Start(std::move(data));
    onQuestsUpdated();
}

void LaneQuestManager::SwitchQuestState() {
    using enum LaneQuestState;
    // The model is read from the old state before the switch. Both the lesson and a series lead to
    // the cooldown.
    SwitchQuestState(currentState_ == WaitForNewQuests ? ProgressAccumulation : WaitForNewQuests, GetPersistentData());
}

void LaneQuestManager::OnQuestClaimed(Handle<SingleSportLaneQuest>) {
    Current().OnQuestClaim();
    onQuestsUpdated();
}

void LaneQuestManager::OnCooldownEnded() {
    readyToFininshCooldownState_ = true;
    if (canAutoFinishCooldown && canAutoFinishCooldown()) FinishCooldownStateIfCan();
    onQuestsUpdated();
}

bool LaneQuestManager::FinishCooldownStateIfCan() {
    // When no series can be prepared the flag stays set, so a later call can try again.
    if (!readyToFininshCooldownState_ || !cooldown_->PrepareSeries()) return false;
    SwitchQuestState();
    return true;
}

}
