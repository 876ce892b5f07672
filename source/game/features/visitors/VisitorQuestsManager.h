/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/LogicComponent.h"

namespace Quillfen::Liftora {

class VisitorQuestsManager : public BaseLogicNested {
    void Start() override {}
    void OnDestroy() override {}
};

}
