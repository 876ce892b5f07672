#include "game/app/wiring/ShippedAddons.h"

#include "game/app/wiring/AddonsStandIns.h"
#include "game/services/network/ConnectionCheck.h"

namespace Quillfen::Liftora {

namespace {
class ConnectionCheckInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Shared.Utils.ConnectionChecker"; }
    Priority GetPriority() const override { return Priority::Low; }
    void InstallSharedComponents(Context& gym) override { InstallConnectionCheck(gym); }
};

template <class... Installers> Addons List() { return {std::make_shared<Installers>()...}; }
}

Addons ShippedAddons() {
    return List<PersonsInstaller, WheelOfFortuneInstaller, CareerInstaller, TrainerInstaller, ConnectionCheckInstaller,
                GrowthFundInstaller, NotificationsWrapperInstaller, ProteinBankOfferInstaller,
                InteractableOfferInstaller, DynamicBankInstaller>();
}

}
