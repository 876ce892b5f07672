/*  What happens to a piece that is worth an effect. Every component of this kind on the actor's object hears it.  */
#pragma once

#include "engine/interface/binding/NamedEvent.h"
#include "engine/objects/Component.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class IEquipmentActorEvents {
public:
    virtual ~IEquipmentActorEvents() = default;
    virtual void OnAssemblyStarted() = 0;
    virtual void OnAssemblyComplete() = 0;
    virtual void OnAssemblyCompleteConfirmed() = 0;
    virtual void OnUpgraded(int upgradeLevel) = 0;
};

/*  Lets a template wire effects to them, without code. Nothing shipped uses it yet.  */
class EquipmentActorEventsHandler : public Component, public IEquipmentActorEvents {
    void OnAssemblyStarted() override { onAssemblyStarted(); }
    void OnAssemblyComplete() override { onAssemblyComplete(); }
    void OnAssemblyCompleteConfirmed() override { onAssemblyCompleteConfirmed(); }
    void OnUpgraded(int) override { onUpgraded(); }

    NamedEvent<> onAssemblyStarted{this, "onAssemblyStarted"}, onAssemblyComplete{this, "onAssemblyComplete"};
    NamedEvent<> onAssemblyCompleteConfirmed{this, "onAssemblyCompleteConfirmed"}, onUpgraded{this, "onUpgraded"};
};

}
