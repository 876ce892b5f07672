/*
 * Carries a visitor from his entrance to his way out. Stepping into the room gives him a quest
 * through SetupVisitorQuest; from then on visitorQuest_ decides which machines he accepts, how his
 * body grows and what a skip costs. The live quest and the record in his saved data belong
 * together, and ForgetQuest drops both. Quit takes the quest off the manager and tries the sport
 * club or the juice bar before it lets him go. A kick drops an unfinished quest, while SkipAll
 * completes it on the spot.
 */
#include "game/features/visitors/PersonVisitor.h"

#include "game/core/state/DebugSettings.h"
#include "game/features/juicebar/ILogicJuiceBar.h"
#include "game/features/sport/ISportClub.h"
#include "game/features/visitors/VisitorQuestsManager.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/tasks/TaskIdle.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/RoomZone.h"
#include "game/player/skip/ISkipStrategy.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

PersonZones PersonVisitor::Zones() const {
    return {"visitor_spawn", "visitor_despawn", "visitor_lobby", RoomZone::wholeRoom};
}

bool PersonVisitor::HasOpenQuest() const { return visitorQuest_ && !visitorQuest_->Completed(); }

bool PersonVisitor::Wants(const Equipment& equipment, std::optional<int> tier) const {
    if (!equipment.MeetsLevelRequirement() || !HasOpenQuest()) return false;
    // The debug switch replaces only the quest's own choice of machines: the level and an open
    // quest are still required.
    if (DebugHacks::visitorCanUseAnyEquipment) return equipment.GetEstateType().IsUsable();
    return visitorQuest_->CanUseEquipment(equipment, tier);
}

std::optional<QuestStage> PersonVisitor::GetQuestStage() const {
    return visitorQuest_ ? std::optional(visitorQuest_->GetQuestStage()) : std::nullopt;
}

// Null as soon as the quest is completed, even while its reward is still unclaimed.
const VisitorQuestObjectiveData* PersonVisitor::CurrentObjective() const {
    return HasOpenQuest() ? &visitorQuest_->CurrentObjective()->GetData() : nullptr;
}

std::vector<VisitorQuestObjectiveData> PersonVisitor::OpenObjectives() const {
    std::vector<VisitorQuestObjectiveData> open;
    if (!visitorQuest_) return open;
    for (const auto& objective : visitorQuest_->Objectives())
        if (!objective->Completed()) open.push_back(objective->GetData());
    return open;
}

float PersonVisitor::GetPossibleCoinsMultiplier() const {
    return visitorQuest_ ? visitorQuest_->GetPossibleCoinsMultiplier() : 0;
}

bool PersonVisitor::ActivateCoinsMultiplier() {
    if (!visitorQuest_) return false;
    visitorQuest_->ActivateCoinsMultiplier();
    RequestSave();
    return true;
}

void PersonVisitor::OnPostCreate(EntranceMode entranceMode) {
    SetTask(Make<TaskIdle>());
    Person::OnPostCreate(entranceMode);
}

void PersonVisitor::OnLoaded() {
    // A damaged save may have him where nobody could serve him, while he holds a place in the club.
    const bool holdsPlaceInQueue = IsInQueue() && visitorQuestsManager->GetVisitorQuest(Id());
    // Quests are given on entering the room, so one that is held in the queue is a contradiction.
    // The fields are written directly and not through ChangeState, so OnStateChanged does not run
    // here.
    if (State() == PersonState::Refused || holdsPlaceInQueue || GetRoomType() != RoomType::Club) {
        data->roomType = RoomType::Club;
        data->state = PersonState::Entering;
    }
    // In the queue he gets no quest yet; EnterRoomImpl sets it up when his turn comes.
    if (!IsInQueue()) SetupVisitorQuest();
    SetTask(Make<TaskIdle>());
}

void PersonVisitor::EnterRoomImpl(std::optional<EntranceMode> entranceMode,
                                  std::optional<MovementSettings> movementSettings) {
    Person::EnterRoomImpl(entranceMode, movementSettings);
    SetupVisitorQuest();
}

void PersonVisitor::SetupVisitorQuest() {
    // A reference into his saved data, so the assignment at the end changes what is saved. After
    // ForgetQuest it is null, and then no new quest is made for him.
    Shared<VisitorQuestData>& record = VisitorData().visitorQuestData;
    if (visitorQuest_) return;
    if (record) record->visitorId = Id(); // in a damaged save it may name another, who would leave in his place
    // The sources are tried in order: the scripted objectives, a quest that the manager already
    // holds under his id, and last a new one. The first and the last need the record.
    if (record && !predefinedQuestObjectives.empty())
        visitorQuest_ = visitorQuestsManager->GeneratePredefinedQuest(record, predefinedQuestObjectives);
    else
        visitorQuest_ = visitorQuestsManager->GetVisitorQuest(Id());
    if (!visitorQuest_ && record) visitorQuest_ = visitorQuestsManager->NewVisitorQuest(record);
    if (visitorQuest_) record = visitorQuest_->Serialize(); // a save may have held two copies
}

void PersonVisitor::OnStateChanged(PersonState oldState, PersonState newState, bool noSave) {
    Person::OnStateChanged(oldState, newState, noSave);
    if (newState != PersonState::Idle) personManager->DeselectCharacterIfSelectedRequest(Id());
    // Growing comes before the request to save, so that the new body is already in his data.
    if (newState == PersonState::ExerciseComplete) GrowFitter();
    if (!noSave) RequestSave();
}

void PersonVisitor::GrowFitter() {
    using enum PersonAppearance::BodyType;
    if (!visitorQuest_) return;
    // The division rounds down: of five objectives, two completed ones are enough for the Normal
    // body, and all five are needed for Strong.
    const bool isHalfDone = visitorQuest_->ObjectivesCompleted() >= visitorQuest_->ObjectivesCount() / 2;
    const PersonAppearance::BodyType earned = visitorQuest_->Completed() ? Strong : isHalfDone ? Normal : Fat;
    // The body only moves up the enum. Someone who came in as Strong stays so, and no event is
    // sent when nothing changes.
    if (earned <= Appearance().bodyType) return;
    data->appearance.bodyType = earned;
    CharacterAppearanceChangedEvent::Send(*this);
}

void PersonVisitor::OnSelected() {
    Person::OnSelected();
    if (!visitorQuest_) return;
    visitorQuest_->WasSeen();
    // Looking at him acknowledges the finished exercise, and Idle makes him ready for the next
    // one. With the whole quest completed he keeps the state, as he is waiting to pay.
    if (State() == PersonState::ExerciseComplete && HasOpenQuest()) ChangeState(PersonState::Idle);
}

bool PersonVisitor::ClaimQuestRequest(bool forceClaim) {
    const Shared<VisitorQuestLogic> quest = visitorQuest_; // he lets go of it while it pays
    if (!quest || !quest->Completed() || quest->Claimed()) return false;
    // A refusal leaves the quest unclaimed, so the request can be repeated once the sport club
    // takes people again. A forced claim goes ahead without a place there.
    if (!forceClaim && quest->ShouldBecomeSportsman() && !logicSportsmen->AcceptsTransfers()) {
        CharacterCannotTransferEvent::Send(*this, NameOf(RoomType::SportClub), "PersonSportsman");
        return false;
    }
    return quest->Claim();
}

void PersonVisitor::ForgetQuest() {
    visitorQuest_ = nullptr;
    VisitorData().visitorQuestData = nullptr;
}

void PersonVisitor::Quit() {
    if (!visitorQuest_ || !CanSetTask()) return;
    // Read before ForgetQuest, which clears the pointer. The manager also needs the quest while he
    // still holds it.
    const bool becomesSportsman = visitorQuest_->ShouldBecomeSportsman();
    visitorQuestsManager->RemoveQuest(*visitorQuest_);
    ForgetQuest();
    // Only one destination is tried: a future sportsman who finds no place leaves and is not
    // offered a juice. Both conversions must return false before they start his leaving, or he
    // would be sent off twice.
    if (!(becomesSportsman ? ConvertToSportsman() : ConvertToJuicer())) LeaveRoomAndGoAway(/*kicked=*/false);
}

bool PersonVisitor::ConvertToSportsman() {
    if (!logicSportsmen->AcceptsTransfers()) return false;
    StartLeavingRoom(/*kicked=*/false);
    logicSportsmen->TakeIn(*this);
    return true;
}

bool PersonVisitor::ConvertToJuicer() {
    if (!logicJuiceBar->GetCanUseMyFeature().CanUse()) return false;
    const std::string_view bar = NameOf(RoomType::JuiceBar);
    // A seat is preferred to the queue. With 4 clients on 4 seats and 2 of 3 queue places taken,
    // he goes to the queue; with 3 of 3 taken, he is turned down.
    const bool hasFreeSeat = logicJuiceBar->GetCurrentClientsCount() < logicJuiceBar->GetMaxClientsCount();
    const bool hasFreeQueuePlace = roomManager->GetNumberOfPersonsInQueue(bar) <
                                   roomManager->GetRoomCurrentQueueMaxPlaces(bar, /*autoFillLimit=*/false);
    if (!hasFreeSeat && !hasFreeQueuePlace) return false;
    StartLeavingRoom(/*kicked=*/false);
    logicJuiceBar->TakeIn(*this, hasFreeSeat ? EntranceMode::ImmediateEntrance : EntranceMode::GoToQueue);
    return true;
}

bool PersonVisitor::KickRequest() {
    if (isKickingForbidden || !CanSetTask()) return false;
    // The claim is forced, so a full sport club cannot keep him here. The result is then that of
    // the claim, and no kick is reported.
    if (visitorQuest_ && visitorQuest_->Completed() && !visitorQuest_->Claimed())
        return ClaimQuestRequest(/*forceClaim=*/true);
    if (visitorQuest_) visitorQuest_->OnVisitorKick();
    ForgetQuest();
    LeaveRoomAndGoAway(/*kicked=*/true);
    analytics->GameEvent("Kick Visitor", {{"Level", PlayerLevel()}});
    return true;
}

bool PersonVisitor::CanSkipAll() const {
    return (data->IsPlayerControllable() || IsTraining()) && HasOpenQuest() && !visitorQuest_->Claimed();
}

int PersonVisitor::SkipAllCost() const {
    if (!CanSkipAll()) return 0;
    const SharedSkipSettings settings = personManager->SkipAllSkipSettings();
    const Equipment* const inUse = State() == PersonState::Workout ? WorkoutEquipment() : nullptr;
    int cost = 0;
    bool isRunningOnePriced = false;
    for (const auto& objective : visitorQuest_->Objectives()) {
        // The objective that his running exercise serves is priced by the time left. std::exchange
        // returns the old flag, so only the first match is charged for that time, and further
        // matches add nothing.
        if (inUse && objective->CanUseEquipment(*inUse, WorkoutExercise()->tier)) {
            const auto price = std::exchange(isRunningOnePriced, true)
                                   ? std::nullopt
                                   : skipStrategy->GetSkipCost(*settings, TimeLeft());
            cost += price ? price->AmountOf(CurrencyType::RavUrora) : 0;
        } else if (!objective->Completed()) {
            cost += objective->GetRemainingSkipCost(*settings);
        }
    }
    return cost;
}

void PersonVisitor::SkipAll() {
    // A second owner keeps the quest alive through the calls below, even if he lets go of it
    // meanwhile.
    const Shared<VisitorQuestLogic> quest = visitorQuest_;
    if (!CanSkipAll()) return;
    if (State() == PersonState::Workout) {
        DoSkipExercise();
    } else {
        if (State() != PersonState::ExerciseComplete)
            for (const auto& objective : quest->Objectives()) ReportSkippedExercises(*objective);
        ResetTasks();
    }
    // Skipping the running exercise may already have finished the last objective, and then nothing
    // is left to complete.
    if (quest->Completed()) return;
    ChangeState(PersonState::Idle); // so that the next change is one, and is shown
    // Has to precede the change to ExerciseComplete, because that change calls GrowFitter, which
    // reads how many objectives are completed.
    quest->CompleteAllObjectives();
    ChangeState(PersonState::ExerciseComplete);
}

/*  Daily quests and achievements count the work that is skipped.  */
void PersonVisitor::ReportSkippedExercises(const VisitorQuestObjectiveLogic& objective) {
    Exercise missingPoints;
    missingPoints.stats.Set(objective.GetExerciseType(), objective.IterationsLeft());
    const Exercise* const wanted = objective.GetExercise();
    // A named exercise is reported once for each iteration left, so 3 left send 3 events. Without
    // one, a single event carries all missing points: 30 left send one event with 30. With nothing
    // left, none is sent.
    for (int left = wanted ? objective.IterationsLeft() : std::min(1, objective.IterationsLeft()); left > 0; --left)
        CharacterEndedExerciseEvent::Send(*this, nullptr, wanted ? *wanted : missingPoints, data->exerciseInitiator,
                                          ExerciseFlags::Skipped);
}

}
