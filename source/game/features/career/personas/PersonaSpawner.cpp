/*
 * Creates personas and puts their figures into the club room. Type spawners sign up here when they
 * start; a request comes by role class and goes to the highest priority, or by type name and goes
 * to the first spawner that can make the role. Either way a missing appearance is drawn before
 * Spawn builds persona and view and registers the view with the persona manager.
 */
#include "game/features/career/personas/PersonaSpawner.h"

#include "game/core/framework/Debug.h"
#include "game/features/career/personas/IPersonaManager.h"
#include "game/features/career/personas/PersonView.h"
#include "game/gym/persons/CostumeChanger.h"
#include "game/gym/persons/view/DestinationConverters.h"
#include "game/gym/rooms/IRoomView.h"

namespace Quillfen::Liftora {

void PersonaTypeSpawner::OnStart() { personaSpawner->RegisterSpawner(*this); }

// Setup and pose are looked up before anything is made, so a failed lookup throws without leaving
// a half-built figure in the room.
PersonaType& PersonaTypeSpawner::Spawn(Owned<PersonaType> role, const SpawnOptions& options) {
    if (!setups_) setups_ = CharactersSetupDataSet::Load();
    const PersonAppearance& appearance = options.appearance.value();
    auto setup = setups_->Find(appearance, "");
    const IRoomView& room = *Found(club->GetRoomOfType(RoomType::Club));
    const std::optional<ZonePose> pose = worldPositionGetter->GetSpawnPositionFor(*options.position, room);
    if (!setup || !pose) throw std::runtime_error(Format("Can not spawn person of type {0}", role->TypeString()));

    // The name comes first because the next line moves the role away. The new persona is not
    // registered yet, so it does not find itself among the others.
    std::string name = PrepareName(*role, options);
    auto persona = Make<Persona>(std::move(name), std::move(role), *binder);
    persona->id = options.id;
    persona->appearance = appearance;

    SceneObject& figure = World::Copy(*characterPrefab(), &room.RoomObject());
    figure.transform.SetPosition(pose->position);
    figure.transform.SetYaw(180);
    PersonView& view = *figure.Get<PersonView>();
    AddSpecificComponents(view);
    view.Init(std::move(persona), std::move(setup), *club);
    view.Person().Prepare(view);
    personaManager->RegisterPerson(view);
    return view.Person().CurrentType();
}

// A given name is kept even if another persona bears it.
std::string PersonaTypeSpawner::PrepareName(const PersonaType& role, const SpawnOptions& options) const {
    if (options.name) return *options.name;
    std::vector<std::string> taken;
    for (const PersonaType* other : personaManager->Roles())
        if (CheckForUniqueNames() && other->TypeString() == role.TypeString()) taken.push_back(other->Person().Name());
    return GenerateUniqueNames(options.appearance->gender, 1, std::move(taken)).front();
}

std::vector<std::string> PersonaTypeSpawner::GenerateUniqueNames(PersonAppearance::Gender gender, int count,
                                                                 std::vector<std::string> exclude) const {
    constexpr int mostDraws = 30;
    std::vector<std::string> names;
    while (std::ssize(names) < count) {
        std::string name = GenerateName(gender);
        // One draw and at most 29 repeats; then a taken name is accepted, so a small pool of names
        // cannot hang the loop.
        for (int draws = 1; draws < mostDraws && std::ranges::count(exclude, name); ++draws)
            name = GenerateName(gender);
        exclude.push_back(name);
        names.push_back(std::move(name));
    }
    return names;
}

// Priority plays no part here. Spawners are asked in the order of registration, and the generic
// one is passed over because it inherits a CreateRole that returns null.
PersonaType* PersonaSpawner::SpawnPersonaOfType(std::string_view type, const SpawnOptions& options) {
    for (const Handle<PersonaTypeSpawner>& spawner : spawners_)
        if (Owned<PersonaType> role = spawner->CreateRole(type))
            return &spawner->Spawn(std::move(role), Dressed(options));
    Debug::LogError("No spawner for personas that supports type {0}", type);
    return nullptr;
}

// Among equal priorities the first registered wins.
PersonaTypeSpawner& PersonaSpawner::GetSpawnerFor(TypeKey role) const {
    Handle<PersonaTypeSpawner> best;
    for (const Handle<PersonaTypeSpawner>& spawner : spawners_)
        if (spawner->CanSpawn(role) && (!best || spawner->GetPriority() > best->GetPriority())) best = spawner;
    return *best;
}

SpawnOptions PersonaSpawner::Dressed(SpawnOptions options) {
    if (!options.appearance) options.appearance = GenerateRandomAppearance(PersonAppearance::ViewType::Street);
    return options;
}

PersonAppearance PersonaSpawner::GenerateRandomAppearance(PersonAppearance::ViewType viewType,
                                                          std::optional<PersonAppearance::Gender> gender) {
    PersonAppearance appearance;
    CostumeChanger::RandomizeAppearance(appearance, viewType, /*generateHead=*/true, /*strictViewType=*/false);
    // A look of the wrong gender gets the wanted one and a new costume, as the first was drawn for
    // the other gender.
    if (!gender || appearance.gender == gender) return appearance;
    appearance.gender = *gender;
    CostumeChanger::RandomizeCostume(appearance, viewType, /*generateHead=*/true, /*strictViewType=*/false);
    return appearance;
}

}
