/*  Makes personas. The work is done by type spawners, components of the gym's scene that register here: one for any
    role, and one for each role that has names and parts of its own.

        Careerist& talent = personaSpawner->SpawnPersonaOfType<Careerist>(ZoneSpawnOptions("visitor_lobby"));  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/Setting.h"
#include "game/core/util/Priority.h"
#include "game/features/career/personas/Persona.h"
#include "game/gym/navigation/Destination.h"
#include "game/gym/persons/body/CharacterSetupData.h"

namespace Quillfen::Liftora {

class DestinationConverters;
class IClubInteractionProvider;
class IPersonaManager;
class PersonaSpawner;

/*  What is not given is drawn.  */
struct SpawnOptions {
    Shared<const Destination> position;
    std::optional<PersonAppearance> appearance = {};
    std::optional<std::string> name = {};
    int id = 0; /* or the next that is free */
};

struct ZoneSpawnOptions : SpawnOptions {
    static constexpr const char* lobby = "visitor_lobby";

    explicit ZoneSpawnOptions(std::string zone, std::optional<PersonAppearance> look = {},
                              std::optional<std::string> called = {}, int id = 0)
        : SpawnOptions{std::make_shared<ZoneDestination>(std::move(zone), std::nullopt, 1), std::move(look),
                       std::move(called), id} {}
};

/*  The persona appears at a cell of the gym, turned that way. Nothing shipped uses it yet.  */
struct PositionSpawnOptions : SpawnOptions {
    PositionSpawnOptions(RoomCoordinates coordinates, float heading)
        : SpawnOptions{std::make_shared<CoordinatesDestination>(coordinates, heading)} {}
};

class PersonaTypeSpawner : public MediatedView {
public:
    virtual bool CanSpawn(TypeKey role) const = 0;
    virtual Priority GetPriority() const = 0;
    /*  A new role of that name; none if this spawner does not know the name.  */
    virtual Owned<PersonaType> CreateRole(std::string_view /*typeString*/) const { return nullptr; }
    virtual std::string GenerateName(PersonAppearance::Gender gender) const = 0;

    /*  The options have an appearance.  */
    PersonaType& Spawn(Owned<PersonaType> role, const SpawnOptions& options);
    /*  Names repeat only when the draw finds no others.  */
    std::vector<std::string> GenerateUniqueNames(PersonAppearance::Gender gender, int count,
                                                 std::vector<std::string> exclude) const;

protected:
    virtual bool CheckForUniqueNames() const { return false; }
    virtual void AddSpecificComponents(PersonView&) {}

private:
    void OnStart() override;
    std::string PrepareName(const PersonaType& role, const SpawnOptions& options) const;

    Setting<Handle<SceneObject>> characterPrefab{this, "characterPrefab"};
    Inject<PersonaSpawner> personaSpawner{this};
    Inject<IPersonaManager> personaManager{this};
    Inject<DestinationConverters> worldPositionGetter{this};
    Inject<Context> binder{this};
    InjectLate<IClubInteractionProvider> club{this};
    std::optional<CharactersSetupDataSet> setups_; /* read for the first persona */
};

class GenericPersonaSpawner : public PersonaTypeSpawner {
    bool CanSpawn(TypeKey) const override { return true; }
    Priority GetPriority() const override { return Priority::Low; }
    std::string GenerateName(PersonAppearance::Gender) const override { return "Unnamed person"; }
};

/*  Makes personas of exactly one role, whose class has a `typeString`.  */
template <class Role> class SpecificPersonaTypeSpawner : public PersonaTypeSpawner {
    bool CanSpawn(TypeKey role) const override { return role == KeyOf<Role>(); }
    Priority GetPriority() const override { return Priority::High; }
    Owned<PersonaType> CreateRole(std::string_view typeString) const override {
        return typeString == Role::typeString ? Make<Role>() : nullptr;
    }
};

class PersonaSpawner : public Object {
public:
    void RegisterSpawner(PersonaTypeSpawner& spawner) { spawners_.emplace_back(&spawner); }

    template <class Role> Role& SpawnPersonaOfType(const SpawnOptions& options) {
        return static_cast<Role&>(GetSpawnerFor(KeyOf<Role>()).Spawn(Make<Role>(), Dressed(options)));
    }
    /*  Makes the persona of a save. Null, and an error in the log, if no spawner knows the type.  */
    PersonaType* SpawnPersonaOfType(std::string_view type, const SpawnOptions& options);

    template <class Role>
    std::vector<std::string> GenerateUniqueNamesFor(PersonAppearance::Gender gender, int count,
                                                    std::vector<std::string> exclude) const {
        return GetSpawnerFor(KeyOf<Role>()).GenerateUniqueNames(gender, count, std::move(exclude));
    }

    /*  A body with its clothes; of either gender unless one is given.  */
    static PersonAppearance GenerateRandomAppearance(PersonAppearance::ViewType viewType,
                                                     std::optional<PersonAppearance::Gender> gender = {});

private:
    static SpawnOptions Dressed(SpawnOptions options);
    /*  Throws if there is none.  */
    PersonaTypeSpawner& GetSpawnerFor(TypeKey role) const;

    std::vector<Handle<PersonaTypeSpawner>> spawners_;
};

}
