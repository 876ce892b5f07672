/*  The HUD's buttons that belong to no one feature: back, banks, settings, the shops and the storage.  */
#pragma once

#include "engine/interface/widgets/Gauge.h"
#include "engine/interface/widgets/Text.h"
#include "game/player/economy/Currency.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/windows/WindowTypeNames.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class EstateShopItem;
class ILogicTutorial;
class IStorage;
template <class Item> class IShopPurchaseProtocol;
namespace Signals {
class GameStarted;
class NewItemsCountUpdated;
class StorageUpdatedSignal;
}

/*  Leads out of the editor, or home from a friend's gym.  */
class BackHudButton : public HudButton {
public:
    Setting<Handle<SceneObject>> usualImage{this, "usualImage"};
    Setting<Handle<SceneObject>> homeImage{this, "homeImage"};

private:
    void OnWake() override;
    bool CanBeEnabled() override;
    void OnClick() override { backButtonClicked->Dispatch(); }

    Inject<Signals::BackButtonClicked> backButtonClicked{this};
    Inject<Game> game{this};
};

/*  Leads to the bank of its currency, however many fingers are down, and out of the editor first. Whoever was placing a
    piece that he has not paid for is at its shelf afterwards.  */
class CurrencyHudButton : public HudWindowOpener {
public:
    Setting<CurrencyType> currency{this, "currency"};

    WindowType GetWindowType() const override;
    int UnlockLvl() const override;

private:
    void OnClick() override;

    InjectOptional<IShopPurchaseProtocol<EstateShopItem>> estateShop{this};
};

/*  Opens the kind of window that its template names.  */
class SimpleHudWindowOpener : public HudWindowOpener {
public:
    Setting<WindowType> windowType{this, "windowType"};
    Setting<bool> hiddenOnWindowShow{this, "hiddenOnWindowShow"};
    Setting<bool> visibleInModalMode{this, "visibleInModalMode"}; /* wins over the one before */

    WindowType GetWindowType() const override { return windowType(); }

private:
    bool CanBeEnabled() override;
};

class SettingsHudButton : public SimpleHudWindowOpener {
public:
    int UnlockLvl() const override;
};

/*  The base of the shops' buttons: it has a tag while there are things that the player has not seen.  */
class NewItemsHudButton : public HudWindowOpener {
public:
    Setting<Handle<SceneObject>> newItemsObject{this, "newItemsObject"};

private:
    void OnWake() override;

    Inject<Signals::NewItemsCountUpdated> newItemsCountUpdated{this};
};

class ShopHudButton : public NewItemsHudButton {
public:
    WindowType GetWindowType() const override { return WindowTypes::XShop(); }
    int UnlockLvl() const override;
};

class JuiceBarShopHudButton : public NewItemsHudButton {
public:
    WindowType GetWindowType() const override { return WindowTypes::JuiceBarShopWindowType(); }
};

/*  Switches the debug panel. The rule never shows it; only ForceShow does. Nothing shipped uses it yet.  */
class CheatsHudButton : public HudButton {
public:
    Setting<Handle<SceneObject>> debugPanel{this, "debugPanel"};

private:
    bool CanBeEnabled() override { return false; }
    void OnClick() override;
};

/*  How full the storage is, as a label and a bar.  */
template <class Base> class StorageGauge : public Base {
public:
    Setting<Handle<Text>> count{this, "count"};
    Setting<Handle<Gauge>> slider{this, "slider"};

protected:
    void BeforeWake() override;
    void Refresh();

private:
    Inject<IStorage> storage{this};
    Inject<Signals::StorageUpdatedSignal> storageUpdated{this};
    Inject<Signals::GameStarted> gameStarted{this};
    Inject<Game> game{this};
};
extern template class StorageGauge<HudWindowOpener>;
extern template class StorageGauge<HudElement>;
extern template class StorageGauge<MediatedView>;

class StorageHudButton : public StorageGauge<HudWindowOpener> {
public:
    WindowType GetWindowType() const override { return WindowTypes::StorageWt(); }
};

/*  A storage button for tutorials: it cannot be pressed, and shows only once a tutorial has released it.  */
class FakeStorageHudButton : public StorageGauge<HudElement> {
    void OnWake() override { SetSuspended(true); }
    bool CanBeEnabled() override;

    Inject<ILogicTutorial> tutorials{this};
};

/*  The same gauge outside the HUD. Nothing shipped uses it yet.  */
class StorageIndicator : public StorageGauge<MediatedView> {};

}
