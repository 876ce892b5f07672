/*  Tells the player that his game cannot be saved: once in a run of the program, however many saves fail.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class IModalConfirmWindow;

class WriteFailureNotice : public Object {
public:
    void OnWriteFailed();
    bool HasFailed() const { return hasFailed_; }

private:
    Inject<IModalConfirmWindow> modalConfirmWindow{this};
    bool hasFailed_ = false;
};

}
