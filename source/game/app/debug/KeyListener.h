/*  The developers' keys in the gym, in debug builds only: O pretends that the first lessons have just been finished, C
    shows and hides the career's tools. The back key is ButtonInputHandler's.  */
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
        if (Field::Edited()) return;
        if (Keyboard::Current().WentDown(Key{'o'})) initialTutorialsFinished->Dispatch();
        if (Keyboard::Current().WentDown(Key{'c'})) ToggleCareerTools();
    }
    void ToggleCareerTools() {
        if (careerTools_) return careerTools_->Destroy();
        careerTools_ = &World::Copy(*Resources::Load<SceneObject>("DbgCareer"), &GetObject());
    }

    Inject<Signals::InitialTutorialsFinished> initialTutorialsFinished{this};
    Handle<SceneObject> careerTools_;
};

}
