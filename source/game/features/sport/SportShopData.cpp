/*
 * Gathers what the shop shows of one supply from its config, the player's storage and the exercise
 * table, and hands out the shop's two tables by reference, without copying them.
 */
#include "game/features/sport/SportShopData.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/player/storage/IStorage.h"
#include "game/ui/widgets/Icons.h"

namespace Quillfen::Liftora {

SportShopResourceLogic::SportShopResourceLogic(const SportResourceConfig& config, const IStorage& storage)
    : itemIcon(config.id.GetIcon()) {
    // A supply without a price gets a default ItemPrice.
    buyItemCost = config.priceConfig.value_or(ItemPrice());
    countAtStorage = storage.GetCommodityCount(config.id);

    const std::vector<SportExercise>& exercises = DataTables::Instance().sportExercises;
    // If several exercises need the supply, the first in the table decides both grade icons. If
    // none does, they stay empty, while cost and count are already set.
    const auto exercise = std::ranges::find(exercises, config.id, &SportExercise::needCommodity);
    if (exercise == exercises.end()) {
        Debug::LogError("Can't find exercise for resource {0}", config.id.Id());
        return;
    }
    forTrainingSportsmanIcon = GUICollections::GetSportsmanIcon(exercise->trainFrom);
    trainingResultSportsmanIcon = GUICollections::GetSportsmanIcon(exercise->trainTo);
}

const std::vector<SportEquipConfig>& SportShopData::TrainersItems() { return DataTables::Instance().sportEquipment; }

const std::vector<SportResourceConfig>& SportShopData::ConsumablesItems() {
    return DataTables::Instance().sportResources;
}

}
