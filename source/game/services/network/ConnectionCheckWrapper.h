/*  Opens the window that tells the player that the game needs the internet, once that window has made itself known.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/objects/Component.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

namespace Signals {
class WindowRequestSignal;
}

class ConnectionCheckWrapper : public Object {
public:
    void RegisterCheckConnectionWindowView(Component& view) { view_ = &view; }
    /*  Nothing happens while it is open.  */
    void OpenConnectionWindow();

private:
    Inject<Signals::WindowRequestSignal> windowRequest{this};
    Handle<Component> view_;
};

}
