/*
 * Binds the logic and signals of the dynamic bank, maps its requests to commands, and turns the
 * bank off if an extra names no known resource. Prepare fetches the logic that
 * InstallSharedComponents binds, so installing has to come first.
 */
#include "game/shop/bank/DynamicBankInstaller.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/shop/bank/LogicDynamicBank.h"

namespace Quillfen::Liftora {
namespace {

/*  Extras find their resource by its name.  */
bool AreExtrasKnown() {
    // Money stands before Wrench and is left out, because GetCommodity gives Unknown for it.
    for (int number = static_cast<int>(OptionalItemType::Wrench);
         number <= static_cast<int>(OptionalItemType::JugglingClub); ++number) {
        const DynamicBankOptionalItem extra{1, static_cast<OptionalItemType>(number)};
        if (extra.GetCommodity().IsActive()) continue;
        Debug::LogError("Dynamic bank: initialization failed: Dynamic bank error: no class found inheriting from "
                        "CommodityType for enum value '{0}'.",
                        NameOf(extra.optionalItemType));
        return false;
    }
    Debug::Log("Dynamic bank: All item types are correctly defined.");
    return true;
}

}

void DynamicBankInstaller::InstallSharedComponents(Context& gym) {
    using namespace Signals;
    gym.BindEach<LogicDynamicBank, FreeItemAvailable, AdItemAvailable, DisableBankBadge>();
    gym.Map<TryToBuyDynamicBankItem>().To<TryToBuyDynamicBankInAppItemCommand>();
    gym.Map<IsFreeItemAvailable>().To<IsFreeItemAvailableCommand>();
    gym.Map<IsAdItemAvailable>().To<IsAdItemAvailableCommand>();
}

void DynamicBankInstaller::Prepare(Context& gym) {
    // Settled before the logic prepares, so that a bank turned off here is already off by then.
    // The logic is prepared either way.
    if (!AreExtrasKnown()) DataTables::Instance().dynamicBankConfig.shouldUseDynamicBank = false;
    gym.Get<LogicDynamicBank>().Prepare();
}

}
