/*  A step of a sequence that waits for the player to be done with a window:

        Task<> ExecuteAsync() override { co_await Show(WindowTypes::RateUs()); }  */
#pragma once

#include "engine/container/Command.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

class Game;

class WindowCommand : public AsyncCommand {
protected:
    Inject<Game> game{this};
    Inject<Signals::WindowRequestSignal> windowRequest{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};

    /*  Done when the player neither places a piece nor runs a race. A window would cost him what he is in the middle
        of, and the end of one that opens over the editor is never announced.  */
    Task<> PlayerToBeFree();
    /*  Asks for a window once the player is free, and is done when that has closed.  */
    Task<> Show(WindowType type);
    /*  Done when the next window of a kind has closed. One wait at a time.  */
    Task<> Closed(WindowType type);

private:
    void OnWindowClosed(WindowType type);

    Inject<Signals::WindowClosed> windowClosed{this};
    WindowType awaited_;
    Completion<void> closed_;
};

}
