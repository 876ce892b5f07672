/*  A step of a sequence that waits for the player to be done with a window:

        Task<> ExecuteAsync() override { co_await Show(WindowTypes::RateUs()); }  */
#pragma once

#include "engine/container/Command.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

class Game;
class PlayerActivity;

class WindowCommand : public AsyncCommand {
protected:
    Inject<Game> game{this};
    Inject<PlayerActivity> playerActivity{this};
    Inject<Signals::WindowRequestSignal> windowRequest{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};

    /*  Done when another window would not cost the player what he is in the middle of.  */
    Task<> PlayerToBeFree();
    /*  Asks for a window once the player is free, and is done when that has closed.  */
    Task<> Show(WindowType type);
    /*  Done when the open window of a kind, or the one that has just been asked for,
        has closed. One wait at a time.  */
    Task<> Closed(WindowType type);

private:
    void OnWindowClosed(WindowType type);

    Inject<Signals::WindowClosed> windowClosed{this};
    WindowType awaited_;
};

}
