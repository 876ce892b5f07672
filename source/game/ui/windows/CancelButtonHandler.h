/*  Decides what the back key does. One press has one taker, the first of these that is there: a question of the
    program that it answers with no, a pop-up or modal window, an IBackKeyTaker, any other window, the way home from a
    friend's gym, the question whether to quit.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class Game;
class ILogicTutorial;
class IModalConfirmWindow;
namespace Signals {
class CancelButtonPressed;
class QuitFromApp;
class RestoreLiftora;
}

class CancelButtonHandler : public MediatedView {
    void OnStart() override;
    void OnCancelButtonPressed();
    void AskToQuit();

    Inject<Signals::CancelButtonPressed> cancelButtonPressed{this};
    Inject<Signals::RestoreLiftora> restoreLiftora{this};
    Inject<Signals::QuitFromApp> quitFromApp{this};
    Inject<Game> game{this};
    Inject<IModalConfirmWindow> modalConfirmWindow{this};
    Inject<ILogicTutorial> tutorials{this};
};

}
