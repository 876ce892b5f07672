/*  Somebody in the gym, as presenters and windows may read him. Keep a Handle: a person who becomes another kind is a
    new object under the same id. Kinds are told apart by their interfaces:

        if (auto* visitor = dynamic_cast<IPersonVisitorInfo*>(&person)) …  */
#pragma once

#include "game/gym/persons/PersonData.h"

#include <string>
#include <string_view>

namespace Quillfen::Liftora {

class Equipment;
class ICharacterActor;
class ISkippable;
class TrainingClientLogic;
enum class SportsmanType;

class IPersonInfo {
public:
    virtual ~IPersonInfo() = default;

    virtual const PersonData& Data() const = 0;
    int Id() const { return Data().id; }
    const std::string& Name() const { return Data().name; }
    PersonState State() const { return Data().state; }
    RoomCoordinates Position() const { return Data().position; }
    float Heading() const { return Data().heading; }
    const PersonAppearance& Appearance() const { return Data().appearance; }
    RoomType GetRoomType() const { return Data().roomType; }
    virtual std::string_view RoomName() const = 0;
    /*  The class of the person: "PersonVisitor".  */
    virtual std::string_view KindName() const = 0;

    bool IsTraining() const { return Data().IsTraining(); }
    bool IsNotLeavingOrDead() const { return Data().IsNotLeavingOrDead(); }
    int WorkoutEquipmentId() const { return Data().workoutEquipmentId; }
    const Handle<const Exercise>& WorkoutExercise() const { return Data().workoutExercise; }

    virtual bool IsSelectable() const = 0;
    virtual bool IsPlayerControllable() const = 0;
    virtual bool CanBeTrainedByPlayer() const = 0;
    /*  Whether the person wants the exercise of this tier on the piece; without a tier, any.  */
    virtual bool CanUseEquipment(const Equipment& equipment, int tier) const = 0;
    virtual bool CanUseEquipment(const Equipment& equipment) const = 0;

    virtual bool UseExtendedIdleAnimation() const = 0;
    /*  Lowers the avoidance priority of the person while he stands.  */
    virtual int StoppedAvoidanceDelta() const = 0;
    /*  The running exercise, or none.  */
    virtual ISkippable* Skippable() = 0;
    /*  None until the presenter has made it.  */
    virtual ICharacterActor* GetActor() const = 0;
};

/*  A guest of the club. A trainer's client is one, too.  */
class IPersonVisitorInfo {
public:
    virtual ~IPersonVisitorInfo() = default;

    /*  None after he has been paid or sent away.  */
    virtual const VisitorQuestData* GetVisitorQuestData() const = 0;
    /*  The first wish that is still open, or none.  */
    virtual const VisitorQuestObjectiveData* CurrentObjective() const = 0;
    virtual std::vector<VisitorQuestObjectiveData> OpenObjectives() const = 0;
    /*  By how much a rewarded video would multiply his coins; 0 when none is offered.  */
    virtual float GetPossibleCoinsMultiplier() const = 0;
    /*  The video has been watched. False if he has no quest any more.  */
    virtual bool ActivateCoinsMultiplier() = 0;
};

class IPersonTrainerClientInfo {
public:
    virtual ~IPersonTrainerClientInfo() = default;
};

class IPersonTrainerInfo {
public:
    virtual ~IPersonTrainerInfo() = default;
    /*  The one that the player has confirmed.  */
    virtual int Level() const = 0;
    /*  The experience of that level as "20/60", and the same as a share.  */
    virtual std::string ExpTxt() const = 0;
    virtual float ExpProgress() const = 0;
    virtual bool CanLevelUp() const = 0;
    /*  The bonus is in percent.  */
    virtual int CoinsBonus() const = 0;
    virtual int ClientsMax() const = 0;
    virtual bool HasFreeSlot() const = 0;
    /*  All his places, also those that are not open yet.  */
    virtual const std::vector<TrainingClientLogic>& Clients() const = 0;
};

class IPersonJuicerInfo {
public:
    virtual ~IPersonJuicerInfo() = default;
};

class IPersonSportsmanInfo {
public:
    virtual ~IPersonSportsmanInfo() = default;

    virtual SportsmanType GetSportsmanType() const = 0;
    /*  SportExercise::InvalidId while he does not train.  */
    virtual int CurrentSportExerciseId() const = 0;
    /*  While he trains, the grade that he is going to have.  */
    virtual SportsmanType CurrentOrNextSportsmanType() const = 0;
};

}
