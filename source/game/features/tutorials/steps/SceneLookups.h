/*  What the objects in a state machine's variables stand for. The first two throw for what is no character.  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "game/gym/persons/IPersonInfo.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/ui/overhead/IWorldPositionProvider.h"

namespace Quillfen::Liftora {

inline ICharacterActor& CharacterOf(const SceneObject& object) { return *object.Get<ICharacterActor>(); }
inline IPersonInfo& PersonOf(const SceneObject& object) { return CharacterOf(object).PersonInfo(); }

/*  Returns the point over which icons hang; null for an object without one.  */
inline IWorldPositionProvider* FindIconPoint(const SceneObject& object) {
    const auto actor = object.Get<IWorldActor>();
    return actor ? actor->DefaultWorldPositionProvider() : object.GetBelow<IWorldPositionProvider>();
}

/*  Whether he asks for something that the piece offers.  */
inline bool WantsToUse(const IPersonInfo& visitor, const Equipment& equipment) {
    constexpr int firstTier = 1;
    return visitor.CanUseEquipment(equipment, firstTier);
}

}
