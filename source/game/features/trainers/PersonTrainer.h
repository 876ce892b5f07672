/*  A trainer. He takes the guests that the player hands him through their wishes (TaskTrainerWork), and learns from
    each who pays. A level that he has earned counts once the player confirms it.

    When he finds no machine for any of his clients he stands Refused, until one that would do becomes free.  */
#pragma once

#include "game/features/trainers/TrainingClientLogic.h"
#include "game/gym/persons/Person.h"
#include "game/player/profile/ExpLevel.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class PersonVisitor;
enum class EquipmentState;

class PersonTrainer : public Person, public IPersonTrainerInfo {
public:
    explicit PersonTrainer(Shared<PersonTrainerData> personData);

    std::string_view KindName() const override { return "PersonTrainer"; }
    PersonZones Zones() const override;
    bool CanSetTask() const override;
    bool CanPerformIdleRoutines() const override;
    bool IsSelectable() const override { return Person::IsSelectable() || State() == PersonState::Refused; }
    bool IsPlayerControllable() const override { return CanSetTask(); }
    bool UseExtendedIdleAnimation() const override { return CanSetTask(); }
    int StoppedAvoidanceDelta() const override;
    bool TryToUseEquipment(Equipment&, const Exercise&, ExerciseInitiator, std::optional<TimeSpan>,
                           std::optional<MovementSettings>) override {
        return false;
    }

    void OnPostCreate(EntranceMode entranceMode) override;
    void OnLoaded() override;
    void OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;

    // Experience.
    int Level() const override { return expLevel_.Level(); }
    std::string ExpTxt() const override;
    float ExpProgress() const override;
    bool CanLevelUp() const override { return expLevel_.CanLevelUp(); }
    int CoinsBonus() const override;
    void AddExp(int exp);
    /*  Confirms one level, if he has earned one.  */
    void LevelUp() { expLevel_.LevelUpManually(); }

    // Clients.
    int ClientsMax() const override;
    const std::vector<TrainingClientLogic>& Clients() const override { return clients_; }
    bool HasFreeSlot() const override { return GetFirstFreeSlot().has_value(); }
    bool IsTrainingClient(int id) const;
    bool CanAssignVisitor(const PersonVisitor* visitor) const;
    /*  The visitor ends, and a client takes his place. None, and a line in the log, if he cannot be taken.  */
    PersonTrainerClient* AssignClient(Person& person);
    /*  False for somebody who is not his.  */
    bool UnassignClient(const PersonTrainerClient& client);

    // For his work.
    /*  The one whom he attends to; none once all that guest's wishes are met.  */
    PersonTrainerClient* CurrentTrainingClient() const;
    void ResetCurrentTrainingClient() { currentTrainingClientIdx_.reset(); }
    /*  Takes his clients in turn. One who trains already is chosen, to be cheered on, only if no other is free.  */
    bool SelectNextTrainingClient();
    /*  Without settings they stop following him.  */
    void SetClientsFollow(const std::optional<MovementSettings>& settings);
    void FailedToTrainAnyClient();
    bool CanTrainSomebody() const;

private:
    void OnStateChanged(PersonState oldState, PersonState newState, bool noSave) override;
    void OnEnteredRoom(Person& person);
    void OnEquipmentStateChangedEvent(Equipment& equipment, EquipmentState, EquipmentState newState);
    void OnEquipmentUpgradedEvent(Equipment& equipment, int level);
    void TryToRecover();
    void ExpLevelOnUpdated();
    void ExpLevelOnLeveledUp(int newLevel);

    void SetupClients();
    PersonTrainerClient* FindClient(int id) const;
    bool IsObjectiveLocked(int idx) const { return idx >= ClientsMax(); }
    std::optional<size_t> GetFirstFreeSlot() const;
    void ReorderClientsInSlots();
    void KickDemandingClients();
    void TryToStartWork();

    Inject<IAnalytics> analytics{this};

    const Shared<PersonTrainerData> trainerData_;
    ExpLevel expLevel_;
    std::vector<TrainingClientLogic> clients_;
    std::optional<size_t> currentTrainingClientIdx_;
};

}
