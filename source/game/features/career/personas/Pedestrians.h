/*  Passers-by as personas: they walk down the street once and are gone.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/Setting.h"
#include "game/features/career/personas/Persona.h"

namespace Quillfen::Liftora {

class IPersonaManager;
class PersonaSpawner;

class WalkAroundIntent : public PersonIntent {
    void Start() override;
};

class DumbHead : public PersonaType {
    std::string_view TypeString() const override { return "DumbHead"; }
    Owned<PersonIntent> GenerateInitialIntent() override { return Make<WalkAroundIntent>(); }
};

class PedestriansDirector : public MediatedView {
public:
    /*  From now on it sends one more each second while there are too few.  */
    void StartCheckingPedestrians() { StartRoutine(KeepStreetBusy()); } /* Nothing shipped uses it yet. */

private:
    Routine KeepStreetBusy();

    Setting<int> pedestriansLimit{this, "pedestriansLimit", 15};
    Inject<IPersonaManager> personaManager{this};
    Inject<PersonaSpawner> personaSpawner{this};
};

}
