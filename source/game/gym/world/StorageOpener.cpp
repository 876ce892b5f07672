/*
 * Shows how full the storage is and opens its window on a click. StorageOpener listens for storage
 * updates and hands the current ratio to the StorageCityObject on the same object, which switches
 * the pallets.
 */
#include "game/gym/world/StorageOpener.h"

#include "engine/records/RecordType.h"
#include "game/player/storage/IStorage.h"
#include "game/player/storage/StorageSignals.h"
#include "game/ui/overhead/OverheadUIData.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

void StorageCityObject::PalletInfo::Describe(RecordType& record) {
    record.Field("capacityRatioToShow", &PalletInfo::capacityRatioToShow);
    record.Field("palletObject", &PalletInfo::palletObject);
}

void StorageCityObject::OnStorageUpdated(float capacityRatio) {
    // Works in both directions: a pallet with a ratio of 0.5 appears at exactly half full and goes
    // again below that. Names without a matching child are skipped.
    for (const PalletInfo& pallet : pallets())
        if (SceneObject* const object = GetObject().Child(pallet.palletObject))
            object->SetActive(pallet.capacityRatioToShow <= capacityRatio);
}

void StorageOpener::PrepareClickHandler() {
    FeatureOpener::PrepareClickHandler();
    const SingleActionIcon::Holder holder = HangIcon(overheadIcon(), "icon_attachment");
    if (holder) OverheadUIDataBuildings{OverheadUIDataBuildings::State::RoomStorage}.ApplyData(*holder.instance);
    holder.SetActive(true);
    storageUpdated->AddListener(this, &StorageOpener::ShowFill);
    // The listener hears later updates only, so the present fill is shown once by hand.
    ShowFill();
}

void StorageOpener::OnClick() { windowRequest->Dispatch(WindowTypes::StorageWt()); }

void StorageOpener::ShowFill() {
    // Without a StorageCityObject beside it, the opener still works but shows no pallets.
    if (const auto house = GetObject().Get<StorageCityObject>()) house->OnStorageUpdated(storage->CapacityRatio());
}

}
