/*  A presenter's window, as far as the presenter's base class has to know it. UIBaseView implements it.  */
#pragma once

#include "engine/interface/binding/NamedEvent.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class IPresenterView {
public:
    virtual ~IPresenterView() = default;
    virtual NamedEvent<>& HideEvent() = 0;
    /*  Shows it again, unless the player has left the windows altogether.  */
    virtual void ShowIfAnyWindowIsOpen() = 0;
};

}
