/*
 * Builds the figure around its persona and switches it between two states: on the floor, where the
 * navigation agent moves it, and on a piece, where the agent is disabled. StepOnto and StepOff
 * start the routines that glide between the two, and both keep them in glide_, so one glide
 * replaces the other. The components below read the view and its persona to show icons, selection
 * and portraits.
 */
#include "game/features/career/personas/PersonView.h"

#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Layers.h"
#include "game/core/audio/Sound.h"
#include "game/features/career/personas/Persona.h"
#include "game/gym/equipment/IEquipmentActor.h"
#include "game/gym/exercises/Exercise.h"
#include "game/gym/navigation/NavigationController.h"
#include "game/gym/persons/body/CharacterBodyController.h"
#include "game/gym/persons/body/CharacterPortrait.h"
#include "game/gym/persons/body/CharacterSetupData.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/gym/rooms/RoomConductor.h"

namespace Quillfen::Liftora {

namespace {
// Limits both the glide to a working point and the search for ground when stepping off.
constexpr float farthestGlide = 2.5f; /* metres */
}

PersonView::PersonView() = default;
PersonView::~PersonView() = default;

void PersonView::Init(Owned<Persona> person, Shared<const RuntimeCharacterSetupData> setup,
                      IClubInteractionProvider& club) {
    // Comes first, since the object's name and the appearance below are read from the persona.
    person_ = std::move(person);
    setup_ = std::move(setup);
    originalLayer_ = GetObject().layer;
    GetObject().SetName(Format("{0} ({1})", person_->Name(), person_->CurrentType().TypeString()));
    Agent().areas.Set(setup_->transferAreaMask);
    RebuildAppearance();
    StandStill();

    IRoomView& room = *Found(club.GetRoomOfType(RoomType::Club));
    MoveToRoom(room.GetRoomConductor(), KeepPlace::InWorld);
    // The events report only later changes, so the present state of the room is applied once by
    // hand.
    FollowRoom(room);
    club.onRoomActivatedEvent.Add(this, &PersonView::FollowRoom);
    club.onRoomDeactivatedEvent.Add(this, &PersonView::FollowRoom);
}

void PersonView::OnDestroyed() { person_.reset(); }

void PersonView::FollowRoom(IRoomView& room) {
    if (room.GetRoomType() != RoomType::Club) return;
    SetDisplayMode(room.ActorsDisplayMode());
    // The layer recorded in Init is what brings him back when the room is shown again.
    GetObject().SetLayerBelow(GetDisplayMode() == DisplayMode::Hidden ? Layers::Find("Hidden") : originalLayer_);
}

void PersonView::RebuildAppearance() { BodyController().Customize(setup_, Appearance()); }

NavAgent& PersonView::Agent() const { return *GetObject().Get<NavAgent>(); }
NavigationController& PersonView::Navigation() const { return *GetObject().Get<NavigationController>(); }
CharacterBodyController& PersonView::BodyController() const { return GetObject().GetOrAdd<CharacterBodyController>(); }
uint32_t PersonView::NavigationAreaMask() const { return Agent().areas(); }
float PersonView::NavigationAgentRadius() const { return Agent().radius(); }
const CharacterActorSettings& PersonView::ActorSettings() const { return setup_->actorSettings; }
const PersonAppearance& PersonView::Appearance() const { return Person().appearance; }
// Both halves are needed: while he glides up the agent is still enabled, and once he is on the
// piece the glide is over but the agent is disabled.
bool PersonView::IsOffTheFloor() const { return !Agent().IsEnabled() || glide_.Runs(); }

Vector3 PersonView::ConvertRoomCoordinatesToWorldPoint(RoomCoordinates coordinates) const {
    return GetRoomConductor()->CellToWorld(coordinates);
}

void PersonView::StandStill() {
    Navigation().StopMovement();
    BodyController().SetVelocity(0);
    BodyController().SetAnimation(CharacterBodyController::AnimCategoryIdleComplete,
                                  CharacterBodyController::anyAnimation);
}

void PersonView::StepOnto(IEquipmentActor& piece, const Exercise& exercise) {
    Navigation().StopMovement();
    Agent().movesObject.Set(false); // others leave him his place until he is on it
    // An earlier glide, such as an unfinished way down, would otherwise move the same object at
    // the same time.
    glide_.Stop();
    glide_ = StartRoutine(Mount(&piece, exercise.tier, exercise.characterAnimation));
}

// Holds the piece by handle, since it can vanish while the routine is suspended.
Routine PersonView::Mount(Handle<IEquipmentActor> piece, int tier, int animation) {
    const NavigationPoint workingPoint = piece->GetWorkingPoint(tier);
    // From 2 m he glides to the working point first; from 3 m this step is skipped and he goes
    // straight to the place on the piece.
    if (glm::distance(Position(), workingPoint.position) < farthestGlide)
        co_await workingPoint.InterpolateTo(GetObject());
    if (!piece) co_return;
    BodyController().SetAnimation(CharacterBodyController::AnimCategoryEquipment, animation);
    co_await piece->StartUsingEquipment(GetObject(), tier).InterpolateTo(GetObject(), 0.0f, 0.0f);
    // Comes last: from here on the disabled agent alone tells IsOffTheFloor that he is on the
    // piece.
    Agent().SetEnabled(false);
}

void PersonView::StepOff(Handle<IEquipmentActor> piece) {
    // Also lets through a figure that is still gliding up, whose way up is then broken off.
    if (!IsOffTheFloor()) return;
    glide_.Stop();
    glide_ = StartRoutine(Dismount(std::move(piece)));
}

Routine PersonView::Dismount(Handle<IEquipmentActor> piece) {
    BodyController().SetExerciseSpeed(1);
    StandStill();
    // When the piece is gone he starts from where he is.
    NavigationPoint leaving = piece ? piece->GetLeavingPoint() : NavigationPoint{Position(), Rotation()};
    if (piece) piece->StopUsingEquipment();
    NavMesh& mesh = engine::Navigation::Current().GetMesh();
    // Puts the end of the glide on walkable ground, looking no farther than 2.5 m. If there is
    // none, the leaving point stays as it was.
    if (const auto ground = mesh.Nearest(leaving.position, farthestGlide, setup_->normalWalkAreaMask))
        leaving.position = ground->at;
    Agent().HoldPlace(leaving.position);
    co_await leaving.InterpolateTo(GetObject());
    // Gives back what StepOnto took away, and only after the glide, so that agent and glide do not
    // both move the object.
    Agent().movesObject.Set(true);
}

NamedEvent<>& PersonOverheadIcon::OnClick() const { return GetObject().GetBelow<Button>(Among::All)->press; }

void PersonOverheadIcon::OnStart() {
    OnClick().Add(this, [this] {
        // The action is looked up at the click, not here at the start, so it may be set or changed
        // after the icon has appeared.
        if (clickAction) clickAction();
    });
}

void PersonBump::OnStart() {
    GetObject().Get<PersonView>()->Person().selectionChanged.Add(this, &PersonBump::OnSelectionChanged);
}

void PersonBump::OnSelectionChanged(bool isSelected) {
    if (!isSelected) return;
    Sound::VisitorSelect();
    const CharacterActorSettings& settings = GetObject().Get<PersonView>()->ActorSettings();
    // A second selection during a bounce would otherwise start from a half-scaled figure and
    // return to that size.
    ping_.Rewind();
    ping_ =
        ScaleTo(GetObject(), settings.selectionPingScale, settings.selectionPingTime).Repeat(1, Repeats::ThereAndBack);
}

void PersonSelection::OnUpdate() {
    const PersonView& view = *GetObject().Get<PersonView>();
    // Asked anew with each update, because stepping on or off a piece raises no selection event.
    cursor()->SetActive(selector->IsSelected(view.Person()) && !view.IsOffTheFloor());
}

bool PersonInteractionChain::ClickOnPersonHandler(const ClickInteractionEvent<PersonView>& event) {
    selector->Select(event.view->Person());
    return true;
}

void PersonPortraitView::SetPerson(Handle<PersonView> person) {
    // The portrait is an object of its own, so the old one must be destroyed before the handle is
    // overwritten. A null person leaves the icon without a portrait.
    if (portrait_) portrait_->GetObject().Destroy();
    portrait_ = person ? CharacterPortrait::Create(person->Setup(), GetObject(), person->Appearance()) : nullptr;
    if (!portrait_) return;
    portrait_->Show(*anchor()->Get<Icon>());
    if (mask()) mask()->SetActive(true);
}

}
