/*  One piece of equipment or decor, with its state machine:

        bought or unlocked   Assembling → AssemblyComplete → Idle, once the player has opened the box
        used                 Idle → WorkPending → Working → Idle, or Broken when its health is used up
        repaired             Broken → Repairing → Idle, or BrokenHelpRequested → BrokenHelpReceived → Idle

    Its manager makes it, persons drive the exercise operations, and views follow the events of EquipmentEvents.h.
    Operations that return a bool refuse in a state that does not fit, and change nothing then.  */
#pragma once

#include "engine/time/Routine.h"
#include "game/gym/equipment/IEquipmentInfo.h"
#include "game/player/skip/SkippableWait.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class Game;
class ICoroutineProvider;
class IDateTime;
class IEquipmentManager;
class IPlayerProfileManager;
namespace Signals {
class EquipmentStateChanged;
class SaveRequested;
}

class Equipment : public SkippableWait<Object>, public IEquipmentInfo {
public:
    explicit Equipment(EquipmentData data, int showAtLevel = 0)
        : data_(std::move(data))
        , showAtLevel_(showAtLevel) {}

    const EquipmentData& Data() const override { return data_; }
    bool MeetsLevelRequirement() const override;
    void SetPlacement(PlacementInRoom placement) { data_.placementInRoom = placement; }

    /*  It has just been bought: its delivery starts.  */
    void OnPostCreate();
    /*  Finishes what has ended while the game was away, and goes on with the rest.  */
    void OnPostLoad(DateTime loadTimeUtc);
    /*  Forgets, without any event, a user whom the save does not have.  */
    void DropOccupant();
    /*  Stops its delivery or repair.  */
    void Destroy() { currentJob_.Stop(); }

    // Exercises.
    /*  Reserves it for somebody who is on the way.  */
    bool SchedulePendingExercise(bool ignoreState);
    /*  Takes it in any state; the caller has chosen a free piece.  */
    bool StartPendingExercise(int personId, float speed, const Exercise& exercise);
    bool SwitchExercise(const Exercise& newExercise, float speed);
    /*  Frees it and wears it, by the exercise with which the use began.  */
    bool EndExercise();
    bool CancelPendingExercise();
    /*  Frees it without wear.  */
    void AbortExercise();

    // Delivery, repair and upgrade.
    bool UnlockRequest();
    void ConfirmAssemblyComplete();
    /*  Takes the resource, or its worth in RavUrora if the player has too few.  */
    [[nodiscard]] bool RepairEquipmentRequest(Commodity repairCost, int repairResourcesAvailable, float timeSeconds,
                                              bool repairInThisFrame = false);
    void OnHelpRequested();
    void OnFixedByFriend(const EquipmentFixedMessage& fixedMessage);
    void ConfirmFixing() { RepairComplete(); }
    /*  The manager has taken the price.  */
    void Upgrade();

    // The running delivery or repair.
    ISkippable* Skippable() override { return IsWaiting() ? this : nullptr; }
    DateTime EndTime() const override { return data_.assemblyEndTime; }
    float TotalTime() const override;
    float TimeLeft() const override;
    std::string SkipContextTag() const override;

private:
    bool IsWaiting() const { return State() == EquipmentState::Assembling || IsRepairing(); }
    bool IsEndless() const { return data_.assemblyEndTime == DateTime::most; }

    void ChangeState(EquipmentState newState, bool force = false);
    void Report(std::string_view eventName) const;
    void Wear();
    void StartAssembly(const std::function<void()>& announce);
    void SetTimer(TimeSpan duration);
    void ClearTimer();
    void StartJob();
    Routine WaitForTheEnd();
    void CompleteProcess(bool skipped);
    void AssemblyComplete(bool skipped);
    void RepairComplete();
    bool CanBeSkipped() const override;
    SharedSkipSettings UsualSkipSettings() const override;
    void EndWait() override { CompleteProcess(/*skipped=*/true); }
    void ShortenWait(float seconds) override;

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<Signals::EquipmentStateChanged> equipmentStateChanged{this};
    Inject<ICoroutineProvider> coroutiner{this};
    Inject<IAnalytics> analytics{this};
    Inject<Signals::SaveRequested> saveRequested{this};
    Inject<Game> game{this};
    Inject<IDateTime> dateTime{this};

    EquipmentData data_;
    int showAtLevel_;
    Routine currentJob_;
    Handle<const Exercise> currentExercise_;
};

}
