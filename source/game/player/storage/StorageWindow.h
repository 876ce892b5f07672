/*  The storage's window: what lies in it, how full it is, selling things one by one, and the way to a larger one.  */
#pragma once

#include "engine/motion/Tween.h"
#include "game/player/economy/view/ItemPriceViewModel.h"
#include "game/ui/widgets/BoundSetting.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class IRewarder;
namespace Signals {
class StorageUpdatedSignal;
class UserGainedSomething;
}

class StorageItemViewModel : public SingleCommodityViewModel {
public:
    explicit StorageItemViewModel(Commodity commodity = {});

    Property<int> sellPrice{this, "SellPrice"}; /* coins for one */
    Property<std::string> name{this, "Name"};
    Property<std::string> description{this, "Description"};
};

/*  A cell of the window. While things are sold, it has a button and its picture wiggles.  */
class StorageItemView : public Component {
    void SetEditMode(bool isSelling);
    void StartShaking();

    Setting<Handle<SceneObject>> sellButton{this, "sellButton"};
    Setting<Handle<SceneObject>> icon{this, "icon"};
    Setting<float> amplitude{this, "amplitude", 3}; /* degrees */
    Setting<int> vibrato{this, "vibrato", 9};       /* turns to either side in a second */
    Setting<float> duration{this, "duration", 10};
    BoundSetting<bool> editMode{this, "EditMode", &StorageItemView::SetEditMode};
};

class StorageWindowViewModel : public WindowViewModel {
public:
    Property<float> capacityRatio{this, "CapacityRatio"};
    Property<std::string> storablesCount{this, "StorablesCount"};
    Property<bool> needsUpgrade{this, "NeedsUpgrade"};
    Property<bool> canUpgrade{this, "CanUpgrade"};
    Property<std::string> sliderColor{this, "SliderColor"};
    Property<bool> sellingMode{this, "SellingMode"};
    Property<bool> scrollLocked{this, "ScrollLocked", true};
    ListProperty<Shared<StorageItemViewModel>> content{this, "Content"};

    void SwitchSellingMode() { sellingMode.Set(!sellingMode()); }
    void Upgrade();

private:
    void OnStart() override;
    void Refresh();
    void UpdateItems();
    void SellResource(Commodity commodity);

    Setting<std::string> normalColor{this, "normalColor"};
    Setting<std::string> fullColor{this, "fullColor"};
    Inject<IStorage> storage{this};
    Inject<IRewarder> rewarder{this};
    Inject<Signals::StorageUpdatedSignal> storageUpdated{this};
    Inject<Signals::UserGainedSomething> userGainedSomething{this};
    Operation switchSellingMode_{this, "SwitchSellingMode", &StorageWindowViewModel::SwitchSellingMode};
    Operation upgrade_{this, "Upgrade", &StorageWindowViewModel::Upgrade};
    double soldOutAt_ = -1; /* SeenTime at which the last one of a kind went */
};

class StorageWindow : public WindowOf<StorageWindowViewModel>, public IReopenable {
public:
    WindowType GetWindowType() const override { return WindowTypes::StorageWt(); }
    std::optional<Ease> TweenType() const override { return Ease::None; }
};

}
