/*  A step of a sequence that waits for the player to be done with a window:

        Task<> ExecuteAsync() override { co_await Show(WindowTypes::RateUs()); }  */
#pragma once

#include "engine/container/Command.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

class Game;
class ILogicTutorial;

/*  One is open or about to appear. True also while a gym is being taken away: its logic ends a little later than its
    windows, and must not go on meanwhile.  */
bool IsAnyWindowUp();
/*  Nothing is in the way of a window that comes by itself: no other window, no lesson,
    no race, no piece in his hand.  */
bool IsPlayerFree(const Game& game, const ILogicTutorial& tutorials);

class WindowCommand : public AsyncCommand {
protected:
    Inject<Game> game{this};
    Inject<Signals::WindowRequestSignal> windowRequest{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};

    /*  Done when the player neither places a piece, nor paints, nor runs a race, and no lesson keeps a window open.
        Another window would cost him what he is in the middle of.  */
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
