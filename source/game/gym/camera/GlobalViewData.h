/*  Whether the camera is so far out that the player sees the map of the estate.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class GlobalViewData : public Object {
public:
    bool IsGlobalViewEnabled() const { return isGlobalViewEnabled_; }
    void SetGlobalViewEnabled(bool enabled) { isGlobalViewEnabled_ = enabled; }

private:
    bool isGlobalViewEnabled_ = false;
};

}
