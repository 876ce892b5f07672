/*  A lesson's gift in the dynamic bank. It is bound in the gym's context while it waits to be taken.  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class IDynamicBankFreeItem {
public:
    virtual ~IDynamicBankFreeItem() = default;
    /*  What the lesson points at.  */
    virtual SceneObject& Anchor() const = 0;
    virtual bool IsTutorialItem() const = 0;
};

}
