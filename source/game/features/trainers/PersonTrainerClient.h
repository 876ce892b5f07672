/*  A guest whom the player has handed to a trainer. He keeps his id, quest and actor, and takes no more orders from the
    player. He pays the trainer's bonus on top, and gives him experience.  */
#pragma once

#include "game/features/visitors/PersonVisitor.h"

#include <functional>
#include <span>

namespace Quillfen::Liftora {

class EstateType;
class PersonTrainer;

class PersonTrainerClient : public PersonVisitor, public IPersonTrainerClientInfo {
public:
    struct Training {
        Equipment* equipment;
        const Exercise* exercise;
    };
    using Pieces = std::span<Equipment* const>;

    explicit PersonTrainerClient(Shared<PersonTrainerClientData> personData)
        : PersonVisitor(std::move(personData)) {}
    PersonTrainerClient(Shared<PersonTrainerClientData> personData, PersonVisitor& convertFrom)
        : PersonVisitor(std::move(personData), convertFrom) {}

    std::string_view KindName() const override { return "PersonTrainerClient"; }
    bool IsPlayerControllable() const override { return false; }
    bool CanBeTrainedByPlayer() const override { return false; }
    bool GetCanAssignTrainer() const override { return false; }
    bool CanPerformIdleRoutines() const override;
    bool CanPerformFullIdle() const override;
    bool CanUseEquipment(const Equipment& equipment, int tier) const override;
    bool CanUseEquipment(const Equipment& equipment) const override;

    void OnConverted(RoomType newRoomName, EntranceMode entranceMode) override;
    bool ClaimQuestRequest(bool forceClaim) override;

    /*  None once he leaves.  */
    PersonTrainer* Trainer() const;
    /*  The bonus is a share: 0.15 for 15 %.  */
    float GetTrainerCoinsBonus() const;

    std::vector<Equipment*> AllEquipment() const;

    // What would serve his open wishes, of all that his trainer's level allows.
    /*  Returns the first such kind for each wish.  */
    std::vector<const EstateType*> SelectSuitableEstateType(std::span<const EstateType* const> types) const;
    /*  The first such piece, whatever its state, that passes the check; or none.  */
    Equipment* SelectSuitableEquipment(Pieces pieces,
                                       const std::function<bool(const Equipment&)>& conformityCheck) const;
    /*  It is of the right kind, but he wants it better.  */
    const Equipment* SelectEquipmentToUpgrade() const;
    /*  What he does next: the best free piece for the first wish that has one.  */
    std::optional<Training> SelectTrainingEquipmentCandidateAndExercise(Pieces pieces) const;

private:
    void OnStateChanged(PersonState oldState, PersonState newState, bool noSave) override;
    void SetupVisitorQuest() override;
    void OfferCoinsBonus();
    void Unassign();

    std::vector<const VisitorQuestObjectiveLogic*> ObjectivesToServe() const;
    bool TrainerKnows(const EstateType& type) const;
    bool Serves(const Equipment& piece, const VisitorQuestObjectiveLogic& objective) const;

    mutable Handle<PersonTrainer> cachedTrainer_;
};

}
