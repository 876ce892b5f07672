/*  The window in which the player paints the club: a strip of paints with a tab for floors and one for walls. The work
    on the room is done by its mode, see PaintingModes.h.  */
#pragma once

#include "engine/pointer/Gestures.h"
#include "game/shop/customize/GymCustomizeWindowOptions.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class GymPaintingMode;
class IEquipmentManager;
class IPersonManager;
class PooledScrollRect;
class Selector;
class ShopItem;
class TypedDraggableOptions;
namespace Signals {
class ItemBought;
class UserTappedOnScreen;
}

class GymCustomizeViewModel : public WindowViewModel {
public:
    GymCustomizeViewModel();
    ~GymCustomizeViewModel() override;

    RoomType room = RoomType::Club;
    Property<bool> showShop{this, "ShowShop", true};
    Property<bool> showBrush{this, "ShowBrush"};
    Property<Vector3> hintPosition{this, "HintPosition", Vector3(0)}; /* of the brush */
    Property<std::string> activeSprite{this, "ActiveSprite"};

    /*  Error while no mode runs.  */
    GymCustomizationType CurrentTab() const;
    void SetCurrentTab(GymCustomizationType tab);
    /*  Replaces the strip of paints.  */
    void UpdatePool(std::vector<Shared<TypedDraggableOptions>> paints);
    void SetSelectionsAllowedTo(bool allowed);

    void SwitchToShopMode() { Show(/*shop=*/true, /*brush=*/false); }
    void SwitchToPaintMode() { Show(/*shop=*/false, /*brush=*/true); }
    void HideAll() { Show(/*shop=*/false, /*brush=*/false); }
    /*  The hint stays until something is painted.  */
    void ShowHint(std::string text);

private:
    void OnWake() override;
    void OnDestroyed() override;
    void OnScreenTap(const Gesture& gesture);
    void OnItemBought(Handle<ShopItem> item);
    void Show(bool shop, bool brush);
    void SwitchHelp();
    bool IsCustomizingWalls() const { return CurrentTab() == GymCustomizationType::WallPainting; }
    bool IsCustomizingFloors() const { return CurrentTab() == GymCustomizationType::FloorPainting; }

    Computed<GymCustomizationType> currentTab{this, "CurrentTab", &GymCustomizeViewModel::CurrentTab,
                                              &GymCustomizeViewModel::SetCurrentTab};
    Computed<bool> isCustomizingWalls{this, "IsCustomizingWalls", &GymCustomizeViewModel::IsCustomizingWalls,
                                      currentTab};
    Computed<bool> isCustomizingFloors{this, "IsCustomizingFloors", &GymCustomizeViewModel::IsCustomizingFloors,
                                       currentTab};
    Property<bool> isHelpVisible{this, "IsHelpVisible"};
    Property<std::string> hint{this, "Hint"};
    Operation switchHelp{this, "SwitchHelp", &GymCustomizeViewModel::SwitchHelp};
    Setting<Handle<SceneObject>> poolPreset{this, "poolPreset"};

    Inject<Context> binder{this};
    Inject<Signals::UserTappedOnScreen> userTappedScreen{this};
    Inject<Signals::ItemBought> itemBought{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<IPersonManager> personManager{this};
    Inject<Selector> selector{this};

    Handle<PooledScrollRect> pool_;
    Owned<GymPaintingMode> currentMode_;
};

class GymCustomizeWindow : public WindowOf<GymCustomizeViewModel, GymCustomizeWindowOptions>, public IReopenable {
public:
    WindowType GetWindowType() const override { return WindowTypes::GymCustomize(); }
    std::shared_ptr<const IWindowOptions> OptionsNow() const override;
    std::optional<Ease> TweenType() const override { return Ease::None; }
    bool IsUniqueWindow() const override { return true; }
    /*  The gym is put aside only now, because BeforeClose is not called for a window that was never shown.  */
    void Show(bool show) override;
    void BeforeClose() override;

private:
    bool NeedInitDealy() const override { return true; }
    void ParseOptions(const GymCustomizeWindowOptions& options) override;
    void OnStart() override;
};

}
