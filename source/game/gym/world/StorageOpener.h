/*  The storage house. Pallets pile up before it as the storage fills, and a tap on it opens the storage's window.  */
#pragma once

#include "game/gym/world/FeatureOpener.h"

namespace Quillfen::Liftora {

class IStorage;
namespace Signals {
class StorageUpdatedSignal;
}

class StorageCityObject : public Component {
public:
    struct PalletInfo {
        float capacityRatioToShow = 0;
        std::string palletObject; /* the name of a child, which is inactive at first */
        static void Describe(RecordType& record);
    };

    void OnStorageUpdated(float capacityRatio);

private:
    Setting<std::vector<PalletInfo>> pallets{this, "pallets"};
};

class StorageOpener : public FeatureOpener {
    void PrepareClickHandler() override;
    void OnClick() override;
    void ShowFill();

    Setting<OverheadIconPrefab> overheadIcon{this, "overheadIcon"};
    Inject<IStorage> storage{this};
    Inject<Signals::StorageUpdatedSignal> storageUpdated{this};
};

}
