/*
 * Runs the lesson, the series and the cooldown of the quest board. Each Start ends in
 * LoadQuestFromPersistent, which stores the model and builds the quest logic over it. Timers then
 * run in that model until a state fires onStateCompleted, whereupon its model goes to the next
 * Start. The bonus passes between states outside the model, through sportLaneQuestLogic: a
 * finished series generates it and the cooldown pays it.
 */
#include "game/features/sport/lanequests/LaneQuestStates.h"

#include "engine/container/Context.h"
#include "game/core/saves/SaveSignals.h"
#include "game/features/sport/lanequests/LaneQuestGenerator.h"
#include "game/features/sport/lanequests/SportLaneQuestLogic.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

void LaneQuestManagerState::LoadQuestFromPersistent(LaneQuestSaveModel model) {
    // Quests and objectives are matched by place, so both lists are cut to the shorter one and to
    // the number of names: 4 quests with 3 lists of objectives leave 3.
    const size_t count =
        std::min({model.questDatas.size(), model.objectiveDatas.size(), LaneQuestGenerator::mostQuests});
    model.questDatas.resize(count);
    model.objectiveDatas.resize(count);
    for (size_t at = 0; at < count; ++at) {
        Shared<SportLaneQuestData>& quest = model.questDatas[at];
        // A missing quest can be made again because its rewards follow from its objectives. It
        // comes back without a name, so the check for names has to be second.
        if (!quest) quest = LaneQuestGenerator::GenerateQuestDataFromObjectives(model.objectiveDatas[at]);
        if (quest->questTypeId.empty()) quest->questTypeId = LaneQuestGenerator::QuestTypeIds[at];
    }
    // The logic shares this very model, so changes to its timer or flags are seen through both.
    // AddQuests needs the two pointers set already.
    persistentData = std::make_shared<LaneQuestSaveModel>(std::move(model));
    laneQuestLogic = std::make_shared<LaneQuestLogic>(persistentData);
    AddQuests();
}

void LaneQuestManagerState::AddQuests() {
    for (size_t at = 0; at < persistentData->questDatas.size(); ++at)
        AddQuest(persistentData->questDatas[at], persistentData->objectiveDatas[at]);
}

void LaneQuestManagerState::AddQuest(Shared<SportLaneQuestData> data,
                                     const std::vector<SportObjectiveData>& objectives) {
    Shared<SingleSportLaneQuest> quest = binder->Create<SingleSportLaneQuest>(std::move(data));
    for (const SportObjectiveData& objective : objectives)
        quest->AddObjective(MakeShared<SportObjectiveLogic>(objective, *logicSportsmen));
    laneQuestLogic->AddQuest(std::move(quest));
}

/*  Objectives keep their own records.  */
LaneQuestSaveModel LaneQuestManagerState::PersistentData() const {
    LaneQuestSaveModel model = *persistentData;
    // The lists are rebuilt in the order of the quests, which keeps them in step with questDatas.
    model.objectiveDatas.clear();
    for (const auto& quest : laneQuestLogic->GetQuestList()) {
        std::vector<SportObjectiveData>& records = model.objectiveDatas.emplace_back();
        for (const auto& objective : quest->Objectives()) records.push_back(objective->GetData());
    }
    return model;
}

void LaneQuestManagerState::FastForwardTimer(double seconds) {
    persistentData->questStateTimer.FastForward(seconds);
    // The lesson relies on this check alone, as it has no Update of its own to watch the timer.
    if (SecondsLeft() <= 0) onStateCompleted();
}

void LaneQuestManagerTutorialState::Start(LaneQuestSaveModel) {
    sportLaneQuestLogic->ResetSequenceReward();
    LoadQuestFromPersistent(LaneQuestGenerator::GenerateTutorialPersistentData());
}

// ------------------------------------------------------------------------------------------------------------ a series

void LaneQuestManagerCollectProgressState::Start(LaneQuestSaveModel oldData) {
    constexpr float secondsPerQuest = 24 * 60 * 60;
    // A series from a save is already in this state and keeps its remaining time. One that comes
    // from the cooldown gets a fresh timer: 3 quests give 3 * 86400 = 259200 seconds.
    if (oldData.questState != LaneQuestState::ProgressAccumulation) {
        oldData.questState = LaneQuestState::ProgressAccumulation;
        oldData.questStateTimer = TimerFloat(secondsPerQuest * static_cast<float>(oldData.questDatas.size()));
        sportLaneQuestLogic->ResetSequenceReward();
    }
    LoadQuestFromPersistent(std::move(oldData));
}

void LaneQuestManagerCollectProgressState::Update() {
    if (SecondsLeft() <= 0) Fail();
}

void LaneQuestManagerCollectProgressState::FastForwardTimer(double seconds) {
    constexpr float tooShortToPlay = 1;
    persistentData->questStateTimer.FastForward(seconds);
    // A series with a second or less left after the absence counts as failed, where Update would
    // wait for zero.
    if (SecondsLeft() > tooShortToPlay) return;
    Fail();
    analytics->GameEvent("Sport Lane Quest Failed", {{"Level", playerProfile->Level()}});
}

void LaneQuestManagerCollectProgressState::Fail() {
    Debug::Log("LaneQuests: state progress accumulation failed by timer...");
    // Set before the event, because the manager copies the model while handling it and the
    // cooldown carries the flag on.
    persistentData->isLastProgressAccumulationFailed = true;
    onStateCompleted();
}

void LaneQuestManagerCollectProgressState::OnQuestClaim() {
    if (laneQuestLogic->ClaimedCount() < laneQuestLogic->QuestsCount()) return;
    // The bonus has to exist before the event, since the cooldown that starts within it pays it
    // out.
    sportLaneQuestLogic->GenerateSequenceReward();
    persistentData->isLastProgressAccumulationFailed = false;
    onStateCompleted();
}

// -------------------------------------------------------------------------------------------------------- the cooldown

void LaneQuestManagerCooldownState::Start(LaneQuestSaveModel oldData) {
    isRunning_ = true;
    // A cooldown from a save returns here, so loading neither draws another series nor pays the
    // bonus a second time.
    if (oldData.questState == LaneQuestState::WaitForNewQuests) return LoadQuestFromPersistent(std::move(oldData));
    LoadQuestFromPersistent(LaneQuestGenerator::GenerateCooldownPersistentData(oldData, playerProfile->Level()));
    if (const Shared<CurrencyReward>& bonus = sportLaneQuestLogic->SequenceReward()) rewarder->GiveReward(bonus);
}

// Shows one quest that lists each type of the series once: lists with types 1, 2 and 2, 3 give 1,
// 2, 3, each with a goal of 10. The real goals stay in the model, which is why this state saves
// the model itself and does not rebuild it from the list.
void LaneQuestManagerCooldownState::AddQuests() {
    constexpr int previewGoal = 10;
    // An empty series has no front() to take the preview's name and rewards from.
    if (persistentData->questDatas.empty()) return;
    std::vector<SportObjectiveData> wanted;
    for (const std::vector<SportObjectiveData>& objectives : persistentData->objectiveDatas)
        for (const SportObjectiveData& objective : objectives)
            if (!std::ranges::count(wanted, objective.sportsmanType, &SportObjectiveData::sportsmanType))
                wanted.push_back({{.iterationsGoal = previewGoal}, objective.sportsmanType});
    AddQuest(persistentData->questDatas.front(), wanted);
}

bool LaneQuestManagerCooldownState::PrepareSeries() {
    const int level = playerProfile->Level();
    if (persistentData->questDatas.empty() && LaneQuestGenerator::CalculateQuestCountByLevel(level) > 0) {
        LaneQuestSaveModel model = LaneQuestGenerator::GenerateCooldownPersistentData(*persistentData, level);
        // The generator starts a new cooldown timer. The old one is put back, so that drawing the
        // quests late does not make the player wait again.
        model.questStateTimer = persistentData->questStateTimer;
        LoadQuestFromPersistent(std::move(model));
    }
    return !persistentData->questDatas.empty();
}

void LaneQuestManagerCooldownState::Update() {
    if (!isRunning_ || SecondsLeft() > 0) return;
    // Cleared first, so that the end is reported once, although the timer stays at its end while
    // the board waits for the player.
    isRunning_ = false;
    Debug::Log("LaneQuests: cooldown state finished, let's go new state");
    onStateCompleted();
}

SharedSkipSettings LaneQuestManagerCooldownState::UsualSkipSettings() const {
    return sportLaneQuestLogic->CooldownSkipSettings();
}

void LaneQuestManagerCooldownState::ShortenWait(float seconds) {
    // This only moves the timer; a wait cut down to nothing is ended by the next Update. The save
    // is requested after the move, so that it holds the shortened time.
    FastForwardTimer(seconds);
    saveRequested->Dispatch(SaveType::OnThisFrame);
}

}
