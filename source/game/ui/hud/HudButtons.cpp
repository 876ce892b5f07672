/*
 * Gives the general buttons their own conditions, start levels and answers to a press, on top of
 * the rule in HudElement. The storage gauges follow the storage signal instead of the HUD's
 * refreshes, so their numbers are kept up even while they are hidden.
 */
#include "game/ui/hud/HudButtons.h"

#include "game/core/config/DataTables.h"
#include "game/core/localization/PrintHelper.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/player/storage/IStorage.h"
#include "game/player/storage/StorageSignals.h"
#include "game/shop/catalog/CatalogSignals.h"
#include "game/shop/catalog/IShopPurchaseProtocol.h"
#include "game/shop/catalog/ShopItem.h"
#include "game/shop/catalog/view/ShopWindowOptions.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/hud/HudCounters.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void BackHudButton::OnWake() {
    usualImage()->SetActive(game->IsInMainMode());
    homeImage()->SetActive(!game->IsInMainMode());
}

bool BackHudButton::CanBeEnabled() { return !game->IsInMainMode() || Hud().Mode() == HUDMode::Editing; }

WindowType CurrencyHudButton::GetWindowType() const { return GUIRoot::BankOf(currency()); }
int CurrencyHudButton::UnlockLvl() const { return StartLevelOf(currency()); }

void CurrencyHudButton::OnClick() {
    if (GUIRoot::Windows().IsOpening()) return;
    // The piece is looked up before Back is pressed, because leaving the editor may end the
    // purchase that ItemToBuy reports.
    if (const Handle<EstateShopItem> piece = estateShop ? estateShop->ItemToBuy() : nullptr)
        GUIRoot::Windows().OpenAfterwards(WindowTypes::XShop(), ShopWindowOptions::At(*piece));
    if (Hud().btnBack()) Hud().btnBack()->Press();
    GUIRoot::Instance()->ShowBank(currency(), "HUD");
}

bool SimpleHudWindowOpener::CanBeEnabled() { return visibleInModalMode() || !Hud().wndMode || !hiddenOnWindowShow(); }

int SettingsHudButton::UnlockLvl() const { return DataTables::Instance().balanceData.startLevels.settings; }

void NewItemsHudButton::OnWake() {
    newItemsCountUpdated->AddListener(this, [this](int count) { newItemsObject()->SetActive(count > 0); });
}

int ShopHudButton::UnlockLvl() const { return DataTables::Instance().balanceData.startLevels.shop; }

void CheatsHudButton::OnClick() {
    if (!debugPanel()) return;
    debugPanel()->SetActive(!debugPanel()->IsActive());
    // The button hides itself after a press, and as CanBeEnabled is false, no refresh brings it
    // back.
    ForceShow(false);
}

template <class Base> void StorageGauge<Base>::BeforeWake() {
    Base::BeforeWake();
    storageUpdated->AddListener(this, &StorageGauge::Refresh);
    gameStarted->AddOnce(this, [this](bool) { Refresh(); });
    // Covers a gauge that wakes after the start, when the signal may already have gone by.
    if (game->HasStarted()) Refresh();
}

template <class Base> void StorageGauge<Base>::Refresh() {
    count()->SetText(PrintHelper::OutOf(storage->CountTotal(), storage->Capacity()));
    slider()->SetValue(storage->CapacityRatio());
}

// The bodies of the template are in this file and the header declares these instances extern, so a
// gauge on another base needs a line in both places.
template class StorageGauge<HudWindowOpener>;
template class StorageGauge<HudElement>;
template class StorageGauge<MediatedView>;

/*  Showing the HUD again after a window has hidden it releases every element, this one too. It never stands beside the
    button whose place it takes.  */
bool FakeStorageHudButton::CanBeEnabled() {
    return tutorials->IsAnyBlockingTutorialRunning() && !Hud().Get<StorageHudButton>().IsWanted();
}

}
