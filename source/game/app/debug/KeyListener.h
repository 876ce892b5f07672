/*  The developers' keys in the gym, in debug builds only: C shows and hides the testers' panel, O pretends that the
    first lessons have just been finished. The back key is ButtonInputHandler's.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class Game;
namespace Signals {
class InitialTutorialsFinished;
}

class KeyListener : public MediatedView {
    void OnStart() override;
    void OnUpdate() override;
    void TogglePanel();

    Inject<Game> game{this};
    Inject<Signals::InitialTutorialsFinished> initialTutorialsFinished{this};
    Handle<SceneObject> panel_;
};

}
