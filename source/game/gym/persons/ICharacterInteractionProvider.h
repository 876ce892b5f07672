/*  What the presenter of the people offers to other presenters, to windows and to the HUD.  */
#pragma once

#include "engine/objects/Event.h"
#include "engine/time/Task.h"
#include "game/gym/persons/ExerciseFlags.h"
#include "game/gym/persons/IPersonInfo.h"

namespace Quillfen::Liftora {

class CharacterPortrait;

class IActorsProvider {
public:
    virtual ~IActorsProvider() = default;
    /*  None for an id without an actor.  */
    virtual ICharacterActor* GetCharacterActorBy(int id) const = 0;
};

class ICharacterInteractionProvider : public IActorsProvider {
public:
    /*  Constants::InvalidId is nobody.  */
    virtual int SelectedCharacterId() const = 0;
    virtual bool SelectCharacter(int id) = 0;
    virtual void DeselectCharacter(int id) = 0;
    virtual void KickVisitor(int id) = 0;
    virtual void ClaimQuest(int id) = 0;
    virtual void UpdateOverheadUi(int id) = 0;
    /*  None when no character is set up for that look and kind.  */
    virtual Task<Handle<CharacterPortrait>> GetPortrait(PersonAppearance appearance, std::string typeName) = 0;

    Event<IPersonInfo&, bool /*focus*/> onCharacterSelected;
    Event<IPersonInfo&> onCharacterDeselected;
    Event<IPersonInfo&> onCharacterCreated;
    Event<int /*id*/> onCharacterRemoved;
    Event<IPersonInfo&, int /*equipmentId*/, int /*exerciseAnimation*/, ExerciseInitiator, TimeSpan /*duration*/,
          ExerciseFlags, float /*speed*/>
        onStartExercise;
    Event<IPersonInfo&, int /*exerciseAnimation*/, float /*speed*/> onSwitchExercise;
    Event<IPersonInfo&, int /*equipmentId*/, const Exercise&, ExerciseInitiator, ExerciseFlags> onEndExercise;
};

}
