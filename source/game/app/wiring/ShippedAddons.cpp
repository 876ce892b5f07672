/*
 * Makes the list of built-in add-ons, with new instances at each call. Their order counts:
 * GameContextInstallersHolder follows it in the gym, scene and logic steps, and among equal
 * priorities in the application step.
 */
#include "game/app/wiring/ShippedAddons.h"

#include "game/features/career/CareerInstaller.h"
#include "game/features/career/personas/PersonsInstaller.h"
#include "game/features/trainers/TrainerInstaller.h"
#include "game/features/wheeloffortune/WheelOfFortuneInstaller.h"
#include "game/services/network/ConnectionCheckInstaller.h"
#include "game/services/notifications/NotificationsWrapperInstaller.h"
#include "game/shop/bank/DynamicBankInstaller.h"
#include "game/shop/growthfund/GrowthFundInstaller.h"
#include "game/shop/proteinbank/InteractableOfferInstaller.h"
#include "game/shop/proteinbank/ProteinBankOfferInstaller.h"

namespace Quillfen::Liftora {

namespace {
// The pack expands inside braces, so the installers are made from left to right. Each needs a
// default constructor and IAddonInstaller as a base.
template <class... Installers> Addons ListOf() { return {std::make_shared<Installers>()...}; }
}

Addons ShippedAddons() {
    return ListOf<PersonsInstaller, WheelOfFortuneInstaller, CareerInstaller, TrainerInstaller,
                  ConnectionCheckInstaller, GrowthFundInstaller, NotificationsWrapperInstaller,
                  ProteinBankOfferInstaller, InteractableOfferInstaller, DynamicBankInstaller>();
}

}
