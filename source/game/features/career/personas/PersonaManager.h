/*  Keeps the list of personas, saves them, and brings them back into the lobby when the gym is loaded.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/features/career/personas/IPersonaManager.h"
#include "game/features/career/personas/PersonaSaves.h"

namespace Quillfen::Liftora {

class PersonaSpawner;

class PersonaManager : public LogicComponent, public IPersonaManager, public IPersistentOf<PersonasSaveModel> {
public:
    void RegisterPerson(PersonView& view) override;
    PersonView* GetView(const PersonaType& type) const override;
    std::vector<PersonaType*> Roles() const override;

private:
    void KillPerson(Persona& persona);
    /*  False if he could not be brought back.  */
    bool Restore(const PersonaSave& entry);

    /*  They need the player's level and the machines.  */
    Priority LoadPriority() const override { return Priority::Low; }
    void InitDefaultData() override {}
    bool Deserialize(PersonasSaveModel save) override;
    Task<> OnPostLoad(TimeSpan, DateTime) override;
    PersonasSaveModel Serialize() override;

    Inject<PersonaSaveDataFactory> saveDataFactory{this};
    Inject<PersonaSpawner> personaSpawner{this};
    std::vector<Handle<PersonView>> persons_;
    PersonasSaveModel notRestored_; /* is written back as it was read */
};

}
