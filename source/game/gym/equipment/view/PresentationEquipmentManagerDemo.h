/*  The pieces of a friend's gym. Those that ask for help have an icon; once one is selected, every further tap
    on it is a step of its repair.  */
#pragma once

#include "game/gym/equipment/view/PresentationEquipmentManagerBase.h"

namespace Quillfen::Liftora {

namespace Signals {
class RepairStepSignal;
}

class PresentationEquipmentManagerDemo : public PresentationEquipmentManagerBase {
public:
    void OnReselectEvent(int id) override;
    void UpdateOverheadUI(EquipmentActor& actor) override;

private:
    Inject<Signals::RepairStepSignal> repairStepSignal{this};
};

}
