/*  Tells where the club's style comes from, and leads to the two ways of getting more: decor and a new block.  */
#pragma once

#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

/* Names are enough here, as the header only mentions these classes inside Inject; the source file
   includes the headers of those it calls. */
class IEquipmentManager;
class IPlayerProfileManager;
class IRoomManager;
class RoomCapacity;
class Selections;
class ShoppingProvider;
namespace Signals {
class WindowHideRequest;
class WindowWithOptionsRequest;
}

/* Holds what the window shows as properties and what its buttons do as operations, and reaches the
   game through injected services and signals. It keeps no state of its own beyond the shown
   values, so Refresh can be called again at any time after injection. */
class StyleWindowViewModel : public WindowViewModel {
public:
    void Refresh();

private:
    /* Fills the properties on waking, so they don't stay at their defaults. */
    void OnWake() override { Refresh(); }
    void CountDecor();
    void ShowDecor();
    void ShowExpand();

    Property<int> styleLevel{this, "StyleLevel"};
    Property<float> styleSlider{this, "StyleSlider"};
    Property<std::string> styleValue{this, "StyleValue"};
    Property<std::string> gymSizeText{this, "GymSizeText"}, decorsCountText{this, "DecorsCountText"};
    Property<int> gymSizeStylePoints{this, "GymSizeStylePoints"}, decorPoints{this, "DecorPoints"};
    Property<bool> isDecorAvailable{this, "IsDecorAvailable"};
    /* The operations are made inside the class, so their methods can stay private. */
    Operation showDecor{this, "ShowDecor", &StyleWindowViewModel::ShowDecor};
    Operation showExpand{this, "ShowExpand", &StyleWindowViewModel::ShowExpand};

    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
    Inject<Signals::WindowHideRequest> windowHideRequest{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IRoomManager> roomManager{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<Selections> selections{this};
    Inject<ShoppingProvider> shop{this};
    Inject<RoomCapacity> roomCapacity{this};
};

class StyleWindow : public WindowOf<StyleWindowViewModel>, public IReopenable {
public:
    WindowType GetWindowType() const override { return WindowTypes::Style(); }
    /* Only the shop counts as a step onward from here; expanding opens no window and needs no
       entry. */
    bool LeadsTo(WindowType next) const override { return next == WindowTypes::XShop(); }
};

}
