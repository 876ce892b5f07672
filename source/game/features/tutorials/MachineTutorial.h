/*  A tutorial that leads somebody to a machine of one kind. It has its turn only while such a machine is free, and looks
    again as soon as one becomes free:

        class ThirdLevelExercisesTutorialSequence : public MachineTutorial<TutorialSequence> {
            int MachineKind() const override { return 3; }
            bool IsNeeded() const override { return Level() == 3 && HasFreeMachine(); }
            …  */
#pragma once

#include "engine/container/Inject.h"
#include "game/core/framework/ICoroutineProvider.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/equipment/EquipmentSignals.h"
#include "game/gym/equipment/IEquipmentInfo.h"
#include "game/gym/equipment/IEquipmentManager.h"

namespace Quillfen::Liftora {

template <class Base> class MachineTutorial : public Base {
protected:
    /*  Its id in the catalogue.  */
    virtual int MachineKind() const = 0;

    bool HasFreeMachine() const {
        return equipmentManager->FindEquipment({.estateTypeID = MachineKind(), .states = {EquipmentState::Idle}});
    }

    bool Init() override {
        equipmentStateChanged->AddListener(this, [this](Handle<IEquipmentInfo> piece, EquipmentState) {
            // Whoever has changed it goes on with it in this frame.
            if (piece->GetEstateType().id == MachineKind() && piece->State() == EquipmentState::Idle)
                coroutiner->DelayedInvoke({this, &MachineTutorial::OnMachineFree}, 0);
        });
        return Base::Init();
    }

    Inject<IEquipmentManager> equipmentManager{this};
    Inject<ILogicTutorial> logicTutorial{this};

private:
    void OnMachineFree() {
        if (!logicTutorial->IsRunningOrFinished(this->Type().Short()) && this->IsNeeded())
            logicTutorial->StartNeededSequences();
    }

    Inject<ICoroutineProvider> coroutiner{this};
    Inject<Signals::EquipmentStateChanged> equipmentStateChanged{this};
};

}
