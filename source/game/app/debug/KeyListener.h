/*  The developers' key in the gym, in debug builds only: O pretends that the first lessons have just been finished. The
    back key is ButtonInputHandler's.  */
#pragma once

#include "engine/Facts.h"
#include "engine/container/MediatedView.h"
#include "engine/interface/widgets/Field.h"
#include "engine/pointer/Keyboard.h"
#include "game/features/tutorials/TutorialSignals.h"

namespace Quillfen::Liftora {

class KeyListener : public MediatedView {
    void OnStart() override { SetEnabled(Facts::Current().isDebugBuild); }
    void OnUpdate() override {
        if (Keyboard::Current().WentDown(Key{'o'}) && !Field::Edited()) initialTutorialsFinished->Dispatch();
    }

    Inject<Signals::InitialTutorialsFinished> initialTutorialsFinished{this};
};

}
