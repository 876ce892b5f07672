/*  Stands on a panel that covers the gym: taps on it do not reach what lies behind. Nothing shipped uses it yet.  */
#pragma once

#include "engine/objects/Component.h"
#include "game/ui/input/ITappable.h"

namespace Quillfen::Liftora {

class TapBlocker : public Component, public ITappable {
public:
    Priority TapPriority() const override { return Priority::High; }
    bool OnTap() override { return false; }
};

}
