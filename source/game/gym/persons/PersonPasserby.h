/*  Somebody who walks past the gym and is gone. He cannot be selected, and is not saved.
    Nothing shipped uses it yet.  */
#pragma once

#include "game/gym/persons/Person.h"

namespace Quillfen::Liftora {

class PersonPasserby : public Person {
public:
    explicit PersonPasserby(Shared<PersonData> personData)
        : Person(std::move(personData)) {}

    std::string_view KindName() const override { return "PersonPasserby"; }
    PersonZones Zones() const override { return {"passerby_spawn", "passerby_despawn", "", ""}; }
    bool IsSelectable() const override { return false; }
    bool IsPlayerControllable() const override { return false; }
    void OnPostCreate(EntranceMode entranceMode) override;
    void OnLoaded() override;

private:
    void EnterRoomImpl(std::optional<EntranceMode>, std::optional<MovementSettings> movementSettings) override;
};

}
