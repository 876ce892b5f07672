/*
 * Keeps handles to the views of all registered personas and turns them into save entries and back.
 * Loading has two steps: Deserialize only stores the entries, and OnPostLoad spawns personas from
 * them. Entries that could not be restored stay in notRestored_, and Serialize writes them out
 * again, so a failed restore does not lose them.
 */
#include "game/features/career/personas/PersonaManager.h"

#include "engine/records/Pointers.h"
#include "game/core/framework/Debug.h"
#include "game/features/career/personas/PersonView.h"
#include "game/features/career/personas/PersonaSpawner.h"

namespace Quillfen::Liftora {

void PersonaSaveDataFactory::RegisterCreator(std::string typeString, Serializer serializer) {
    // The first serializer for a type stays; a second one is refused with an exception.
    if (!serializers_.emplace(typeString, std::move(serializer)).second)
        throw std::logic_error("there is a serializer for " + typeString + " already");
}

Shared<IApplicableToPersonType> PersonaSaveDataFactory::Create(PersonaType& personaType) const {
    const auto found = serializers_.find(personaType.TypeString());
    return found == serializers_.end() ? nullptr : found->second(personaType);
}

void PersonaSave::Describe(RecordType& record) {
    record.Field("appearance", &PersonaSave::appearance);
    record.Field("id", &PersonaSave::id);
    record.Field("name", &PersonaSave::name);
    record.Field("type", &PersonaSave::typeString);
    record.Field("data", &PersonaSave::data);
}

void PersonasSaveModel::Describe(RecordType& record) {
    record.Field("list", &PersonasSaveModel::personaSaves);
    record.Keep(&PersonasSaveModel::unread);
}

/*  Old saves say 0 for everybody.  */
void PersonaManager::RegisterPerson(PersonView& view) {
    int& id = view.Person().id;
    // Reads id by reference, so each ++id is checked against everybody again. With 0, 1 and 2
    // taken, a newcomer with 0 ends up with 3. He is not in persons_ yet and so cannot collide
    // with himself.
    const auto hasId = [&id](const PersonaType* other) { return other->Person().id == id; };
    while (std::ranges::any_of(Roles(), hasId)) ++id;
    persons_.emplace_back(&view);
    view.Person().killRequested.Add(this, &PersonaManager::KillPerson);
}

PersonView* PersonaManager::GetView(const PersonaType& type) const {
    // A handle is null once its view has been destroyed elsewhere, hence the check.
    for (const Handle<PersonView>& view : persons_)
        if (view && &view->Person().CurrentType() == &type) return view.Get();
    return nullptr;
}

std::vector<PersonaType*> PersonaManager::Roles() const {
    std::vector<PersonaType*> roles;
    for (const Handle<PersonView>& view : persons_)
        if (view) roles.push_back(&view->Person().CurrentType());
    return roles;
}

void PersonaManager::KillPerson(Persona& persona) {
    // The view owns the persona, so the reference must not be used after this.
    Found(GetView(persona.CurrentType()))->Destroy();
    std::erase(persons_, nullptr);
}

bool PersonaManager::Deserialize(PersonasSaveModel save) {
    notRestored_ = std::move(save);
    return true;
}

Task<> PersonaManager::OnPostLoad(TimeSpan, DateTime) {
    // Restored entries are dropped, as the living persona is saved in their place; keeping them
    // would double him in the next save.
    std::erase_if(notRestored_.personaSaves, [this](const PersonaSave& entry) { return Restore(entry); });
    co_return;
}

bool PersonaManager::Restore(const PersonaSave& entry) {
    PersonaType* role = nullptr;
    try {
        role = personaSpawner->SpawnPersonaOfType(
            entry.typeString, ZoneSpawnOptions(ZoneSpawnOptions::lobby, entry.appearance, entry.name, entry.id));
        // An entry without data still counts as restored: he returns with his role, look, name and
        // id, and only a warning is logged.
        if (role && entry.data) entry.data->ApplyTo(*role);
        if (role && !entry.data)
            Debug::LogWarning("PersonSave.Data is null, data for person with name {0} won't be restored", entry.name);
        return role != nullptr;
    } catch (...) {
        Log::Exception("[Personas] restoring " + entry.name, std::current_exception());
        // A persona that was spawned but failed in ApplyTo is removed, because his entry is kept
        // and he would otherwise be saved twice. If the spawning itself threw, role is still null.
        if (role) role->Person().Kill();
        return false;
    }
}

PersonasSaveModel PersonaManager::Serialize() {
    PersonasSaveModel save = notRestored_;
    // Living personas go in front of the unrestored entries in the order they came: with X
    // unrestored and A and B alive, the list becomes A, B, X. Insertion may move the vector's
    // storage, so place is renewed from its result each time.
    auto place = save.personaSaves.begin();
    for (PersonaType* role : Roles()) {
        const Persona& person = role->Person();
        Guard([&] { return "[Personas] saving " + person.Name(); },
              [&] {
                  // A role for which no serializer is registered gets null here and is left out of
                  // the save.
                  if (Shared<IApplicableToPersonType> data = saveDataFactory->Create(*role))
                      place = std::next(save.personaSaves.insert(
                          place, {person.appearance, person.id, person.Name(), std::string(role->TypeString()), data}));
              });
    }
    return save;
}

}
