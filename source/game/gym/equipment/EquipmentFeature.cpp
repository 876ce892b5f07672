#include "game/core/framework/Feature.h"
#include "game/gym/equipment/EquipmentRegistry.h"
#include "game/gym/equipment/EquipmentSignals.h"
#include "game/gym/equipment/EquipmentStandIns.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/shop/catalog/IShopPurchaseProtocol.h"
#include "game/shop/catalog/ShopItem.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() { RegisterImplicit<EquipmentSelected, EquipmentDeselected>("Quillfen.Liftora.Signals"); }

void BindGym(Context& gym, GameMode mode) {
    gym.Bind<EquipmentRegistry, IEquipmentSubscription>();
    gym.BindEach<EquipDecorBought, EquipmentStateChanged, RepairStepSignal, FixHelpRequested, FixHelpProvided,
                 FixHelpRequestShared>();
    if (mode == GameMode::MainGame) {
        gym.Bind<IEquipmentManager, IShopPurchaseProtocol<EstateShopItem>>().To<EquipmentManagerGame>();
    } else {
        gym.Bind<IEquipmentManager>().To<EquipmentManagerDemo>();
    }
}
}

extern const Feature equipmentFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
