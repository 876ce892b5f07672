/*  A tap on the empty place of a sport machine leads to the shop that sells it; in a friend's gym it leads nowhere.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class IEquipmentInfo;
class IEquipmentInteractionProvider;
namespace Signals {
class WindowWithOptionsRequest;
}

class ISportShopOpener {
public:
    virtual ~ISportShopOpener() = default;
    /*  Called once the gym's presenters are there.  */
    virtual void Init() = 0;
};

class OpenSportShopWhenEquipmentSelected : public Object, public ISportShopOpener {
public:
    void Init() override;

private:
    void OnEquipmentSelected(int id, IEquipmentInfo& piece);

    InjectLate<IEquipmentInteractionProvider> equipmentInteractionProvider{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
};

class NonFunctionalSportShopOpener : public Object, public ISportShopOpener {
public:
    void Init() override {}
};

}
