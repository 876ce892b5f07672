/*  Shows the people of a gym: it keeps one actor for each, and turns what their logic asks into walks, exercises and
    emotes. Requests for somebody without an actor do nothing.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/gym/persons/ICharacterInteractionProvider.h"
#include "game/gym/persons/ILogicPersonManager.h"
#include "game/gym/persons/IPresentationCharacterManager.h"
#include "game/gym/persons/body/CharacterSetupData.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/ui/overhead/OverheadIconInstanceHolder.h"
#include "game/ui/windows/IBackKeyTaker.h"

namespace Quillfen::Liftora {

class DestinationConverters;
class IClubInteractionProvider;
class IRoomView;
class Selections;
namespace Signals {
class PlayerDidSomethingForOffer;
}

/* The common ground of the gym presenters. The logic calls the protected overrides, other features
   use the public methods through the bound interfaces, and each actor gets this object at Init to
   ask about destinations and cursors. It owns little state: the map of actors and the loaded
   setups. Taps and overhead icons are left to virtual methods with empty bodies, so a subclass
   that overrides none of them gives a gym to look at but not to act in. */
class PresentationCharacterManagerBase : public BasePresenterOf<IPresentationCharacterManager, ILogicPersonManager>,
                                         public IPresentationCharacterManager,
                                         public ICharacterInteractionProvider,
                                         public ICharacterActorSharedDataProvider,
                                         public IExerciseSpeededUpReceiver,
                                         public IBackKeyTaker {
public:
    /* Null for an id without an actor. Ask anew each time and do not keep the pointer, since a
       destroy request ends the actor's life. */
    ICharacterActor* GetCharacterActorBy(int id) const override { return actors.Get(id, nullptr).Get(); }
    /* The selection lives in the logic alone. This and the calls below pass straight through, so
       the view holds no second copy that could differ. */
    int SelectedCharacterId() const override { return logic->SelectedCharacterId(); }
    bool SelectCharacter(int id) override { return logic->SelectCharacterRequest(id); }
    void DeselectCharacter(int id) override { logic->DeselectCharacterIfSelectedRequest(id); }
    void KickVisitor(int id) override { logic->KickRequest(id); }
    void ClaimQuest(int id) override { logic->ClaimQuestRequest(id); }
    void UpdateOverheadUi(int id) override;
    Task<Handle<CharacterPortrait>> GetPortrait(PersonAppearance appearance, std::string typeName) override;

protected:
    void OnWake() override;
    Task<Handle<ICharacterActor>> CreateCharacterRequest(IPersonInfo& person,
                                                         Shared<const Destination> spawnDestination) override;
    void DestroyCharacterRequest(int id) override;
    void MoveCharacterRequest(int id, Shared<const Destination> destination, const MovementSettings& settings,
                              MovementCallback onComplete) override;
    void StopCharacterRequest(int id) override;
    void TeleportCharacterRequest(int id, const Destination& destination) override;
    void ChangeCharacterMovementModeRequest(int id, MovementMode mode) override;
    void TransferCharacterRequest(int id, RoomType newRoomName) override;
    void StartExerciseRequest(int id, int equipmentId, int exerciseTier, int exerciseAnimation,
                              ExerciseInitiator initiator, TimeSpan duration, ExerciseFlags flags,
                              float speed) override;
    void SwitchExerciseRequest(int id, int tier, int characterAnimation, float speed) override;
    void EndExerciseRequest(int id, int equipmentId, const Exercise& exercise, ExerciseInitiator initiator,
                            ExerciseFlags flags) override;
    void PlayEmoteAnimationRequest(int id, AnimationSocial animationId, int loopCount, bool rotateTowardsCamera,
                                   Delegate<void()> onComplete) override;
    void PersonLookAtRequest(int id, const Destination& lookAtDestination, Delegate<void()> onComplete) override;

    void OnCharacterStateChangedEvent(int id, PersonState oldState, PersonState newState) override;
    void OnCharacterEnteredRoomEvent(int id) override;
    void OnCharacterLeavingRoomEvent(int id, bool kicked) override;
    void OnCharacterTypeChangedEvent(int id, IPersonInfo& personInfo) override;
    void OnCharacterAppearanceChangedEvent(int id) override;

    /* Null tells an actor that there is no ring to borrow. A subclass that has rings overrides
       this. */
    SceneObject* GetCursorObject(CharacterCursorType) const override { return nullptr; }
    std::optional<Vector3> GetWorldPositionForDestination(const IPersonView& forPerson,
                                                          const Destination& destination) const override;
    std::optional<Vector3> GetLookAtPositionForDestination(const ICharacterActor& forActor,
                                                           const Destination& destination) const override;
    bool IsInZoneOf(const Destination& destination, const IPersonView& person) const override;
    void OnExerciseSpeedUp(IPersonInfo&, Equipment&) override {}
    /* Creation attaches this to each actor's click event. The call is virtual, so an override
       receives the taps without attaching anything itself. */
    virtual void OnCharacterClick(int /*actorId*/, PointerData&) {}
    /* Called after whatever may change a person's icon: creation, a new room, exercises, type and
       some state changes. A subclass that overrides only this one hides the overload by id for
       calls made on its own type. */
    virtual void UpdateOverheadUi(ICharacterActor&) {}

    /* Looks at the person's info and not at the actor, whose class is the same for visitors and
       trainers. Ask again after a change of type, as the answer may differ then. */
    template <class Kind> static bool Is(const ICharacterActor& actor) {
        return dynamic_cast<const Kind*>(&actor.PersonInfo());
    }
    /*  The icon takes the place of the one that he has; that of the selected person is drawn over the others.  */
    void ShowIcon(ICharacterActor& actor, const OverheadIconHolderBase& holder) const;

    /* By person id. An entry lasts from CreateCharacterRequest to DestroyCharacterRequest, and it
       is taken out before its actor is destroyed. */
    Map<int, Handle<ICharacterActor>> actors;
    InjectLate<IClubInteractionProvider> club{this};
    InjectLate<IEquipmentInteractionProvider> equipment{this};

private:
    void Subscribe(ILogicPersonManager&) override;
    /* Places the end of a selection among the other takers of the back key. */
    Rank BackKeyRank() const override { return Rank::Selection; }
    bool OnBackKey() override;
    ICharacterActor* ActorForWalk(int id) const;
    void Celebrate(ICharacterActor& actor);
    void SayFarewell(ICharacterActor& actor);
    void UpdateActorsDisplayMode(IRoomView& room);

    /* Serves only the farewell phrase; subclasses bring the prefabs for their own icons. */
    Setting<OverheadIconPrefab> hintTextIconPrefab{this, "HintTextIconPrefab"};
    /* How long the farewell stays up before it hides by itself; 2.5 if nothing else is set. */
    Setting<float> farewellDisplayTime{this, "farewellDisplayTime", 2.5f};
    Inject<DestinationConverters> destinations{this};
    Inject<Selections> selections{this};
    Inject<Signals::PlayerDidSomethingForOffer> playerDidSomethingForOffer{this};
    /* Filled once in OnWake and only read afterwards. */
    CharactersSetupDataSet setups_;
};

/*  In a friend's gym people walk, train and wave, but cannot be tapped and show no wishes.  */
class PresentationCharacterManagerDemo : public PresentationCharacterManagerBase {};

}
