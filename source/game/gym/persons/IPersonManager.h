/*  The people of the gym, as the rest of the logic sees them: it finds them, makes new ones and turns one kind into
    another.  */
#pragma once

#include "engine/time/Task.h"
#include "game/core/util/AutoKeyIntDictionary.h"
#include "game/gym/persons/PersonData.h"

#include <functional>

namespace Quillfen::Liftora {

class Equipment;
class ISkipSettings;
class Person;
enum class EntranceMode;

class IPersonManager {
public:
    using PersonTable = AutoKeyIntDictionary<Owned<Person>>;
    /*  Builds the person around the record that was handed over with it, which has its id by then.  */
    using PersonMaker = std::function<Owned<Person>()>;
    virtual ~IPersonManager() = default;

    virtual const PersonTable& Persons() const = 0;
    virtual Person* GetPerson(int id) const = 0;
    /*  The save has somebody with that id whom this build cannot run. He is not in the gym, and is saved as he was.  */
    virtual bool IsSetAside(int id) const = 0;

    /*  It is done when the person has an actor and is on his way. An empty zone means the usual one of his kind.  */
    virtual Task<Handle<Person>> Create(Shared<PersonData> personData, PersonMaker personCtor,
                                        std::string spawnZoneName, EntranceMode entranceMode) = 0;
    /*  Puts a person of another kind in the place of `source`, who ends. The new record takes all that both kinds have,
        before the maker runs and fills in the rest. Id and actor stay, and he walks to the room if it is another.  */
    virtual Person& ConvertAndReplacePerson(Person& source, Shared<PersonData> newData, const PersonMaker& personCtor,
                                            RoomType roomType, EntranceMode entranceMode) = 0;
    virtual void KillCharacterRequest(int id) = 0; /* Nothing shipped uses it yet. */
    /*  One that nobody in the gym has.  */
    virtual std::string GenerateRandomName(PersonAppearance::Gender gender) const = 0;

    /*  Sends him to the piece for that exercise. False if he is busy or does not want it, or the piece is not free.  */
    virtual bool UseEquipmentRequest(Person& person, Equipment& equipment, const Exercise& exercise,
                                     ExerciseInitiator initiator) = 0;

    /*  Constants::InvalidId is nobody.  */
    virtual int SelectedCharacterId() const = 0;
    /*  Selecting somebody who has finished his quest claims it.  */
    virtual bool SelectCharacterRequest(int id) = 0;
    virtual void DeselectCharacterIfSelectedRequest(int id) = 0;
    virtual void SetCharactersSelectionMode(bool allowSelection, bool deselectCurrent) = 0;

    virtual Shared<const ISkipSettings> ExerciseSkipSettings() = 0;
    virtual Shared<const ISkipSettings> ExerciseSkipSettingsNoFree() = 0;
    virtual Shared<const ISkipSettings> SkipAllSkipSettings() = 0;

    /*  The level of the sportsmen's bench, which is saved with the people.  */
    virtual int SportsmenCapacityLevel() const = 0;
    virtual void SetSportsmenCapacityLevel(int level) = 0;
};

}
