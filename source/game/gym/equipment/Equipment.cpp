/*
 * Runs the states of one piece through ChangeState, which stores the new state, asks for a save
 * and tells listeners. Delivery and repair share one pair of times and one job: SetTimer fills in
 * the times, StartJob waits for the end, and CompleteProcess picks the ending by the current
 * state. A use goes from SchedulePendingExercise through StartPendingExercise to EndExercise,
 * which takes health by way of Wear and so decides between Idle and Broken. OnPostLoad and
 * DropOccupant write some states directly, which raises no change event.
 */
#include "game/gym/equipment/Equipment.h"

#include "engine/values/Random.h"
#include "game/core/framework/Debug.h"
#include "game/core/framework/ICoroutineProvider.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/state/Game.h"
#include "game/core/state/IDateTime.h"
#include "game/gym/equipment/EquipmentEvents.h"
#include "game/gym/equipment/EquipmentSignals.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
constexpr float endlessSeconds = std::numeric_limits<float>::max();

// Bounds that are equal or reversed give least without a draw: 5 and 3 give 5, while 2 and 4 ask
// for Whole(2, 5).
int DrawFromTo(int least, int most) { return least < most ? Random::Shared().Whole(least, most + 1) : least; }
}

bool Equipment::MeetsLevelRequirement() const { return !IsStatic() || playerProfile->Level() >= showAtLevel_; }

// Without force, a change to the present state does nothing, not even a save. The state is stored
// before anything is sent, so handlers that read State() find the new one and get the old one as
// an argument.
void Equipment::ChangeState(EquipmentState newState, bool force) {
    if (!force && newState == data_.state) return;
    const EquipmentState oldState = std::exchange(data_.state, newState);
    saveRequested->Dispatch(SaveType::OnThisFrame);
    if (newState == EquipmentState::Repairing) {
        Report("StartRepair");
        EquipmentStartRepairEvent::Send(*this);
    } else if (newState == EquipmentState::Broken) {
        Report("EqBreak");
        EquipmentRepairRequiredEvent::Send(*this);
    }
    EquipmentStateChangedEvent::Send(*this, oldState, newState);
    equipmentStateChanged->Dispatch(this, oldState);
}

void Equipment::Report(std::string_view eventName) const {
    GameEventParams parameters{{"equipmentName", GetEstateType().locNameId},
                               {"Level", playerProfile->Level()},
                               {"Repairs in storage", equipmentManager->RepairResourcesAvailable()}};
    // The state is already the new one when ChangeState calls this, so the count goes along with
    // EqBreak but not with StartRepair.
    if (State() == EquipmentState::Broken)
        parameters.push_back({"Already broken equipment in gym",
                              equipmentManager->GetEquipmentsCount({.states = {EquipmentState::Broken}})});
    analytics->GameEvent(eventName, parameters);
}

void Equipment::OnPostCreate() {
    data_.state = EquipmentState::Assembling; // it was never idle, so there is no change to announce
    StartAssembly([this] { EquipmentBirthEvent::Send(*this, /*restored=*/false); });
}

void Equipment::OnPostLoad(DateTime loadTimeUtc) {
    // Nothing leads out of these two, so a piece that a save has in them could never be used or sold.
    if (State() == EquipmentState::ShopMode || State() == EquipmentState::Waiting) data_.state = EquipmentState::Idle;
    // ChangeState announces a break only when it happens, so a piece that was already broken in
    // the save is announced here.
    if (State() == EquipmentState::Broken) EquipmentRepairRequiredEvent::Send(*this);
    if (!IsWaiting()) return;
    if (loadTimeUtc >= data_.assemblyEndTime) return CompleteProcess(/*skipped=*/false);
    // Without a saved total, the time left becomes the total, at least one second. In the other
    // branch, a wait of 600 seconds that ends at 12:10 but is loaded at 11:00 now ends at 11:10.
    if (data_.assemblyTotalTime <= 0)
        data_.assemblyTotalTime = std::max(1.f, static_cast<float>((data_.assemblyEndTime - loadTimeUtc).Seconds()));
    else if (!IsEndless()) // a clock that was set back makes no wait longer than it was at its start
        data_.assemblyEndTime =
            std::min(data_.assemblyEndTime, loadTimeUtc + TimeSpan::FromSeconds(data_.assemblyTotalTime));
    StartJob();
}

void Equipment::DropOccupant() {
    data_.occupantCharacterId = -1;
    if (State() == EquipmentState::Working || State() == EquipmentState::WorkPending)
        data_.state = EquipmentState::Idle;
}

bool Equipment::SchedulePendingExercise(bool ignoreState) {
    if (!ignoreState && State() != EquipmentState::Idle) return false;
    ChangeState(EquipmentState::WorkPending);
    EquipmentStartPendingExerciseEvent::Send(*this);
    return true;
}

bool Equipment::StartPendingExercise(int personId, float speed, const Exercise& exercise) {
    // The occupant is stored before the state changes, so handlers of that change already find who
    // is using the piece.
    data_.occupantCharacterId = personId;
    ChangeState(EquipmentState::Working);
    currentExercise_ = &exercise;
    EquipmentStartExerciseEvent::Send(*this, exercise.equipmentSubAnimation, speed);
    return true;
}

// Both branches only announce the switch; currentExercise_ stays as StartPendingExercise set it.
bool Equipment::SwitchExercise(const Exercise& newExercise, float speed) {
    if (State() == EquipmentState::Working)
        EquipmentSwitchExerciseEvent::Send(*this, newExercise.equipmentSubAnimation, speed);
    else if (State() == EquipmentState::WorkPending)
        EquipmentSwitchPendingExerciseEvent::Send(*this);
    else
        return false;
    return true;
}

bool Equipment::EndExercise() {
    // Exercises that ended while the game was away are replayed during the load, without their walk.
    const bool isReplayed = State() == EquipmentState::WorkPending && !game->HasStarted();
    if (State() != EquipmentState::Working && !isReplayed) return false;
    // A replayed use passes through Working here, so listeners get both steps; in the usual case
    // this does nothing.
    ChangeState(EquipmentState::Working);
    data_.occupantCharacterId = -1;
    // Wear reads currentExercise_ and lowers the health, so it has to run before the one is
    // cleared and the other is tested.
    Wear();
    currentExercise_ = nullptr;
    ChangeState(data_.health > 0 ? EquipmentState::Idle : EquipmentState::Broken);
    EquipmentEndExerciseEvent::Send(*this);
    return true;
}

// Only Training pieces lose health. The tier of the exercise picks a range from the costs, and a
// tier outside the list costs nothing. The result stops at zero: health 3 with a drawn cost of 5
// gives 0, which EndExercise turns into Broken.
void Equipment::Wear() {
    if (GetEstateType().itemType != EstateType::Subtype::Training) return;
    const auto costs = equipmentManager->UseHPCosts();
    // A friend's machines last for ever.
    if (costs.empty()) return Log::Info("Missing Equipments usage HP costs in Equipment Manager!");
    const int tier = GetEstateType().GetExerciseTier(currentExercise_);
    if (tier < 0 || tier >= std::ssize(costs)) return;
    const auto [least, most] = costs[static_cast<size_t>(tier)];
    data_.health = std::max(0, std::max(0, data_.health) - DrawFromTo(least, most));
}

bool Equipment::CancelPendingExercise() {
    if (State() != EquipmentState::WorkPending) return false;
    ChangeState(EquipmentState::Idle);
    EquipmentCancelPendingExerciseEvent::Send(*this);
    return true;
}

void Equipment::AbortExercise() {
    if (State() != EquipmentState::WorkPending && State() != EquipmentState::Working) return;
    data_.occupantCharacterId = -1;
    ChangeState(EquipmentState::Idle);
}

bool Equipment::UnlockRequest() {
    if (!IsLocked()) return false;
    StartAssembly([this] { EquipmentStartUnlockingEvent::Send(*this); });
    return true;
}

// The timer is set before the state changes, so handlers can already read the end time. With no
// duration there is no job, and the completion comes last, so listeners still get the start before
// the end.
void Equipment::StartAssembly(const std::function<void()>& announce) {
    const int copies = equipmentManager->GetEquipmentsCount({.estateTypeID = GetEstateType().id});
    const TimeSpan duration = GetEstateType().CalculateAssemblyTime(copies);
    SetTimer(duration);
    ChangeState(EquipmentState::Assembling);
    announce();
    if (duration > TimeSpan::zero) StartJob();
    EquipmentAssemblyStartEvent::Send(*this);
    if (duration <= TimeSpan::zero) AssemblyComplete(/*skipped=*/false);
}

// A call in any other state is dropped, so CompleteProcess can send everything here that is not a
// repair.
void Equipment::AssemblyComplete(bool skipped) {
    if (State() != EquipmentState::Assembling) return;
    ClearTimer();
    ChangeState(EquipmentState::AssemblyComplete);
    EquipmentAssemblyCompleteEvent::Send(*this, skipped);
}

void Equipment::ConfirmAssemblyComplete() {
    if (State() != EquipmentState::AssemblyComplete)
        return Debug::LogWarning(
            "Wrong state ({0}) for equipment #{1} (Estate type id: {2}), when trying to complete assembly.",
            NameOf(State()), Id(), GetEstateType().id);
    ChangeState(EquipmentState::Idle);
    EquipmentAssemblyCompleteConfirmedEvent::Send(*this);
}

bool Equipment::RepairEquipmentRequest(Commodity repairCost, int repairResourcesAvailable, float timeSeconds,
                                       bool repairInThisFrame) {
    if (!IsBroken()) return false;
    // The price is never split between the two: with a cost of 3 and 2 at hand, none of the
    // resource is taken.
    ItemPrice price;
    if (repairResourcesAvailable >= repairCost.amount)
        price.resources = {repairCost};
    else
        price = ItemPrice(RavUrora(CurrencyExchange::PriceInRavurora(repairCost.type)));
    const bool isFree = repairCost.amount == 0; // a lesson's, also in a friend's gym, where nothing can be paid
    // Payment comes before any change, so a refused one leaves the state and the timer as they
    // were.
    if (!isFree && !playerProfile->SpendMoney(price, {"Repair", GetEstateType().locNameId})) return false;

    SetTimer(TimeSpan::FromSeconds(timeSeconds));
    StartJob();
    ChangeState(EquipmentState::Repairing);
    // RepairComplete needs the state to be Repairing, so this follows the change. It also stops
    // the job that was just started.
    if (repairInThisFrame) RepairComplete();
    return true;
}

// BrokenHelpReceived is accepted too, because ConfirmFixing ends a friend's repair without passing
// through Repairing. The health is drawn anew, and what was left is not added.
void Equipment::RepairComplete() {
    if (!IsRepairing() && State() != EquipmentState::BrokenHelpReceived) return;
    data_.health = DrawFromTo(equipmentManager->MinHP(), equipmentManager->MaxHP());
    ClearTimer();
    ChangeState(EquipmentState::Idle);
    EquipmentEndRepairEvent::Send(*this);
}

void Equipment::OnHelpRequested() { ChangeState(EquipmentState::BrokenHelpRequested); }

void Equipment::OnFixedByFriend(const EquipmentFixedMessage& fixedMessage) {
    latestFixedMessage = fixedMessage;
    ClearTimer();
    // With force, a second message is announced even if the piece is in this state already.
    ChangeState(EquipmentState::BrokenHelpReceived, /*force=*/true);
}

void Equipment::Upgrade() {
    ++data_.upgradeLevel;
    saveRequested->Dispatch(SaveType::OnThisFrame);
    EquipmentUpgradedEvent::Send(*this, data_.upgradeLevel);
}

void Equipment::SetTimer(TimeSpan duration) {
    data_.assemblyTotalTime = static_cast<float>(duration.Seconds());
    data_.assemblyEndTime = dateTime->UtcNow() + duration;
}

void Equipment::ClearTimer() {
    data_.assemblyTotalTime = 0;
    data_.assemblyEndTime = DateTime::least;
    std::exchange(currentJob_, {}).Stop();
}

void Equipment::StartJob() {
    currentJob_.Stop();
    currentJob_ = coroutiner->StartCoroutine(WaitForTheEnd());
}

Routine Equipment::WaitForTheEnd() {
    // The end time is read afresh at each check, so ShortenWait needs no new job.
    co_await Until([this] { return game->HasStarted() && dateTime->UtcNow() >= data_.assemblyEndTime; });
    // The routine gives up its own handle first, since ClearTimer would otherwise call Stop on the
    // routine that is still running.
    currentJob_ = {};
    CompleteProcess(/*skipped=*/false);
}

// Only the assembly event tells whether the wait was skipped; a repair ends the same way in both
// cases.
void Equipment::CompleteProcess(bool skipped) {
    if (IsRepairing())
        RepairComplete();
    else
        AssemblyComplete(skipped);
}

float Equipment::TotalTime() const { return IsEndless() ? endlessSeconds : data_.assemblyTotalTime; }

// The result is not held at zero: once the end has passed, it is negative.
float Equipment::TimeLeft() const {
    return IsEndless() ? endlessSeconds : static_cast<float>((data_.assemblyEndTime - dateTime->UtcNow()).Seconds());
}

std::string Equipment::SkipContextTag() const {
    if (!IsWaiting()) return {};
    return IsRepairing() ? "Repair" : "Assembly";
}

// DateTime::least is what ClearTimer leaves behind, so there is no wait to skip then.
bool Equipment::CanBeSkipped() const { return IsWaiting() && !IsEndless() && data_.assemblyEndTime != DateTime::least; }

SharedSkipSettings Equipment::UsualSkipSettings() const {
    return State() == EquipmentState::Assembling ? equipmentManager->AssemblySkipSettings()
                                                 : equipmentManager->RepairSkipSettings();
}

// Both times shrink alike, so the time already spent stays the same: 600 in total with 400 left,
// shortened by 100, gives 500 and 300.
void Equipment::ShortenWait(float seconds) {
    data_.assemblyTotalTime -= seconds;
    data_.assemblyEndTime = data_.assemblyEndTime - TimeSpan::FromSeconds(seconds);
    saveRequested->Dispatch(SaveType::OnThisFrame);
}

}
