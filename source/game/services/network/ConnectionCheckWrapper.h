/*  Opens the window that tells the player that the game needs the internet, once that window has made itself known.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/objects/Component.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class Game;
namespace Signals {
class WindowRequestSignal;
}

class ConnectionCheckWrapper : public Object {
public:
    void RegisterCheckConnectionWindowView(Component& view) { view_ = &view; }
    /*  Nothing happens while it is open, nor during a race, which would go on behind it.  */
    void OpenConnectionWindow();

private:
    Inject<Game> game{this};
    Inject<Signals::WindowRequestSignal> windowRequest{this};
    Handle<Component> view_;
};

}
