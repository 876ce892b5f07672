/*
 * Hooks the equipment code into the game through one Feature object with two callbacks, one for
 * classes and one for the bindings of a gym.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/gym/equipment/EquipmentManagerDemo.h"
#include "game/gym/equipment/EquipmentManagerGame.h"
#include "game/gym/equipment/EquipmentMessages.h"
#include "game/gym/equipment/EquipmentRegistry.h"
#include "game/gym/equipment/EquipmentSignals.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    RegisterImplicit<EquipmentSelected, EquipmentDeselected>("Quillfen.Liftora.Signals");
    SaveInjector::Register<EquipmentSaveModel>();
    RegisterEquipmentMessages();
}

void BindGym(Context& gym, GameMode mode) {
    gym.Bind<EquipmentRegistry, IEquipmentSubscription>();
    gym.BindEach<EquipDecorBought, EquipmentStateChanged>();
    gym.BindEach<RepairStepSignal, FixHelpRequested, FixHelpProvided, FixHelpRequestShared>();
    // The mode decides whose gym this is: the player's own gets the manager that can buy and sell,
    // others the visitor's one. Either class also serves the shop's purchase protocol.
    if (mode == GameMode::MainGame)
        gym.Bind<IEquipmentManager, IShopPurchaseProtocol<EstateShopItem>>().To<EquipmentManagerGame>();
    else
        gym.Bind<IEquipmentManager, IShopPurchaseProtocol<EstateShopItem>>().To<EquipmentManagerDemo>();
}
}

extern const Feature equipmentFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
