/*  An athlete of the sport club. He waits on the bench, and each training on a sport machine raises him by a grade,
    whose dress he then wears. After a training he stands in ExerciseComplete until the player taps him.  */
#pragma once

#include "game/features/sport/SportTables.h"
#include "game/gym/persons/Person.h"

namespace Quillfen::Liftora {

struct PersonSportsmanData : PersonData {
    SportsmanType sportsmanType = SportsmanType::Sportsman_0;
    int currentSportExerciseId = SportExercise::InvalidId;

    using PersonData::PersonData;
    static void Describe(RecordType& record);
    void CopyFrom(const PersonData& other) override;
};

class PersonSportsman : public Person, public IPersonSportsmanInfo {
public:
    explicit PersonSportsman(Shared<PersonSportsmanData> personData)
        : Person(std::move(personData)) {}
    PersonSportsman(Shared<PersonSportsmanData> personData, Person& convertFrom)
        : Person(std::move(personData), convertFrom) {}

    std::string_view KindName() const override { return "PersonSportsman"; }
    PersonZones Zones() const override;
    SportsmanType GetSportsmanType() const override { return SportsmanRecord().sportsmanType; }
    int CurrentSportExerciseId() const override { return SportsmanRecord().currentSportExerciseId; }
    SportsmanType CurrentOrNextSportsmanType() const override;

    /*  He can be trained, sold or sent to a cup; also while he is still on his way in.  */
    bool IsAvailable() const { return State() == PersonState::Entering || data->IsPlayerControllable(); }
    bool CanSetTask() const override { return State() == PersonState::Entering || Person::CanSetTask(); }
    bool CanUseEquipment(const Equipment&, int) const override { return true; }
    bool CanUseEquipment(const Equipment&) const override { return true; }

    using Person::TryToUseEquipment;
    /*  Sends him to train. False if he is busy or the machine is not free.  */
    bool TryToUseEquipment(Equipment& equipment, const Exercise& exercise, const SportExercise& sportExercise,
                           std::optional<TimeSpan> duration = std::nullopt);

    void OnPostCreate(EntranceMode entranceMode) override;
    void OnLoaded() override;
    void OnSelected() override;
    void Quit() override { LeaveRoomAndGoAway(/*kicked=*/false); }

private:
    void OnStateChanged(PersonState oldState, PersonState newState, bool noSave) override;
    void EnterRoomImpl(std::optional<EntranceMode> entranceMode,
                       std::optional<MovementSettings> movementSettings) override;
    bool AboutToEndExercise(ExerciseFlags flags) override;

    PersonSportsmanData& SportsmanRecord() const { return static_cast<PersonSportsmanData&>(*data); }
    /*  Null without one, or if the table no longer has it.  */
    const SportExercise* CurrentSportExercise() const;
    void Arrive();

    bool typeChanged_ = false; /* his grade is new, and has not been announced yet */
};

}
