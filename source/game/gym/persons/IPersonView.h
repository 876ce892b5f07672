/*  A figure that walks, as those see it who work out where it must go: a character's actor or a persona's view.  */
#pragma once

#include "engine/values/Maths.h"
#include "game/gym/grid/RoomCoordinates.h"

namespace Quillfen::Liftora {

struct CharacterActorSettings;
struct PersonAppearance;
struct RuntimeCharacterSetupData;

class IPersonView {
public:
    virtual ~IPersonView() = default;

    /*  All areas, and 0, for a figure without an agent.  */
    virtual uint32_t NavigationAreaMask() const = 0; /* Nothing shipped uses it yet. */
    virtual float NavigationAgentRadius() const = 0;
    virtual const RuntimeCharacterSetupData& GetRuntimeCharacterSetupData() const = 0;
    virtual const CharacterActorSettings& ActorSettings() const = 0;
    /*  The position is in the world.  */
    virtual Vector3 Position() const = 0;
    /*  A cell of the room in which the figure is.  */
    virtual Vector3 ConvertRoomCoordinatesToWorldPoint(RoomCoordinates coordinates) const = 0;
    virtual const PersonAppearance& Appearance() const = 0;
};

}
