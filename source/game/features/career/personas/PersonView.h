/*  The figure of a persona in the club, which its tasks move and animate, and the small components around it.  */
#pragma once

#include "engine/interface/binding/NamedEvent.h"
#include "engine/motion/Tween.h"
#include "game/features/career/personas/Persona.h"
#include "game/gym/persons/IPersonView.h"
#include "game/gym/world/Actor.h"
#include "game/ui/input/InteractableObject.h"
#include "game/ui/widgets/BoundSetting.h"

namespace engine {
class Icon;
class NavAgent;
}

namespace Quillfen::Liftora {

class CharacterBodyController;
class CharacterPortrait;
class Exercise;
class IClubInteractionProvider;
class IEquipmentActor;
class IRoomView;
class NavigationController;

class PersonView : public ActorBase, public IPersonView {
public:
    PersonView();
    ~PersonView() override;

    /*  Takes the persona over, dresses as it says, and enters the club.  */
    void Init(Owned<Persona> person, Shared<const RuntimeCharacterSetupData> setup, IClubInteractionProvider& club);
    Persona& Person() const { return *Found(person_.get()); }
    void RebuildAppearance();
    void RemoveAnyOverheadIcon() { RemoveOverheadUIIcon(); }

    NavAgent& Agent() const;
    NavigationController& Navigation() const;
    CharacterBodyController& BodyController() const;
    const Shared<const RuntimeCharacterSetupData>& Setup() const { return setup_; }

    void StandStill();
    /*  From nearby he glides onto the piece, from afar he is there at once.  */
    void StepOnto(IEquipmentActor& piece, const Exercise& exercise);
    /*  The piece may be gone.  */
    void StepOff(Handle<IEquipmentActor> piece);
    /*  True while he is on a machine, or on his way down from it.  */
    bool IsOffTheFloor() const;

    uint32_t NavigationAreaMask() const override;
    float NavigationAgentRadius() const override;
    const RuntimeCharacterSetupData& GetRuntimeCharacterSetupData() const override { return *setup_; }
    const CharacterActorSettings& ActorSettings() const override;
    Vector3 Position() const override { return ActorBase::Position(); }
    Vector3 ConvertRoomCoordinatesToWorldPoint(RoomCoordinates coordinates) const override;
    const PersonAppearance& Appearance() const override;

private:
    void OnDestroyed() override;
    void SetSelection(bool) override {}
    void FollowRoom(IRoomView& room);
    Routine Mount(Handle<IEquipmentActor> piece, int tier, int animation);
    Routine Dismount(Handle<IEquipmentActor> piece);

    Owned<Persona> person_;
    Shared<const RuntimeCharacterSetupData> setup_;
    int originalLayer_ = 0;
    Routine glide_;
};

/*  Stands on the button that floats over a persona.  */
class PersonOverheadIcon : public Component {
public:
    Delegate<void()> clickAction;
    NamedEvent<>& OnClick() const;

private:
    void OnStart() override;
};

/*  A short bounce when the persona is selected.  */
class PersonBump : public Component {
    void OnStart() override;
    void OnSelectionChanged(bool isSelected);

    Tween ping_;
};

/*  The ring under the feet of the selected persona, unless he is on a machine.  */
class PersonSelection : public MediatedView {
    void OnUpdate() override;

    Setting<Handle<SceneObject>> cursor{this, "cursor"};
    Inject<Selector> selector{this};
};

class PersonInteractable : public InteractableObject<PersonView> {
    void OnStart() override { view = GetObject().Get<PersonView>(); }
};

/*  Selects whichever persona is tapped; for roles whose intents do not handle taps themselves.  */
class PersonInteractionChain : public InteractionChainFor<PersonView> {
    void OnInjected() override { AddToTop({this, &PersonInteractionChain::ClickOnPersonHandler}); }
    bool ClickOnPersonHandler(const ClickInteractionEvent<PersonView>& event);

    Inject<Selector> selector{this};
};

/*  Shows a second, moving figure of a persona in an icon. Nothing shipped uses it yet.  */
class PersonPortraitView : public Component {
    void SetPerson(Handle<PersonView> person);

    Setting<Handle<SceneObject>> anchor{this, "anchor"}; /* has the icon */
    Setting<Handle<SceneObject>> mask{this, "mask"};
    BoundSetting<Handle<PersonView>> person_{this, "Person", &PersonPortraitView::SetPerson};
    Handle<CharacterPortrait> portrait_;
};

}
