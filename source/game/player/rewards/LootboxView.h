/*  A backpack in the interface. Once it is ready it hops, and a tap opens it in a window of its own, which claims it.

        view.InitWith(lootbox);
        view.SetIsReadyToCollect(true);              // "wire": {"press": ["Backpack", "TryCollect"]}  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Operation.h"
#include "engine/objects/Setting.h"
#include "game/player/rewards/Lootbox.h"
#include "game/ui/widgets/SpritesList.h"

namespace Quillfen::Liftora {

class IStorage;
namespace Signals {
class WindowWithOptionsRequest;
}

class LootboxView : public MediatedView {
public:
    Delegate<void()> beforeOpeningAction;

    virtual void InitWith(Shared<Lootbox> lootbox);
    virtual void SetIsReadyToCollect(bool value);
    /*  One that is not ready only shakes.  */
    void TryCollect();

    const Shared<Lootbox>& GetLootbox() const { return lootbox_; }
    bool IsReadyToCollect() const { return isReadyToCollect_; }
    bool IsOpening() const { return isOpening_; }

    // For the window.
    /*  The first icon at or below its object.  */
    SceneObject& Picture() const;
    void OnOpeningOver();

private:
    Setting<SpritesList> textures{this, "textures"}, openedTextures{this, "openedTextures"}; /* by LootboxType */
    Operation tryCollect_{this, "TryCollect", &LootboxView::TryCollect};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};

    Shared<Lootbox> lootbox_;
    Tween hopping_, shaking_;
    bool isReadyToCollect_ = false, isOpening_ = false;
};

/*  One that opens by itself a moment after it is ready, if the storage has room for what it holds.  */
class Lootbox2DView : public LootboxView {
public:
    void SetIsReadyToCollect(bool value) override;
    bool StorageIsFull() const;

private:
    Setting<float> timeForAutoClaim{this, "_timeForAutoClaim", 3};
    Inject<IStorage> storage{this};
    Tween autoClaim_;
};

}
