/*
 * Shows the player's profile and the dialogs around it, and leads the purchase of more storage. A
 * full storage opens a warning or goes straight to the upgrade window, whose button leads to
 * BuyStorageUpgrade, where the logic takes the price before the storage grows. Meanwhile the
 * camera travels to the storage house and rooms are kept from opening until it stops. Wallet
 * balances are read directly, while spending goes through the logic.
 */
#include "game/player/profile/PresentationPlayerProfile.h"

#include "engine/objects/World.h"
#include "game/core/audio/Sound.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/player/economy/IWallet.h"
#include "game/player/economy/view/BuyWithResourcesView.h"
#include "game/player/economy/view/ConfirmWithBucks.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/player/storage/IStorage.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

int PresentationPlayerProfileBase::GetCoins() const { return wallet->GetAmountOf(CurrencyType::Coins); }

int PresentationPlayerProfileBase::GetRavUrora() const { return wallet->GetAmountOf(CurrencyType::RavUrora); }

// Not a coroutine itself: it fills the shared dialog at once and returns the task that the dialog
// completes with the player's answer. The dialog must be filled before Answered is called.
Task<bool> PresentationPlayerProfileBase::OfferForBucks(ItemPrice shortage, int bucks) {
    auto& offer = GUIRoot::View<ConfirmWithBucks>();
    offer.OnNeedResources2(shortage, bucks, /*shopOn=*/false, /*confirmOn=*/true);
    return offer.Answered();
}

Handle<IStorage> PresentationPlayerProfileGame::GetStorage() const { return storage.Get(); }

// Listens to the signal instead of the logic passed in, which is why the parameter has no name.
void PresentationPlayerProfileGame::Subscribe(ILogicPlayerProfile&) {
    levelUp->AddListener(this, &PresentationPlayerProfileGame::OnLevelUp);
}

void PresentationPlayerProfileGame::OnLevelUp(int level) {
    // Passes the level on to whoever hangs on this presenter, then plays the sound.
    onLevelUp(level);
    Sound::LevelUp();
}

void PresentationPlayerProfileGame::OnPostLoadEvent() { GUIRoot::Hud().RequestUpdateHUD(); }

void PresentationPlayerProfileGame::OnNotEnoughMoneyEvent(const ItemPrice& price, bool spendBucksIfNecessary) {
    GUIRoot::Instance()->NeedMoneyMsg(price, spendBucksIfNecessary);
}

// Without the warning the upgrade window opens directly. With it, the player confirms first, and
// what the confirmation does is decided now, while the dialog is being set up.
void PresentationPlayerProfileGame::WarnStorageIsFull(bool showWarningFirst) {
    if (!showWarningFirst) return ShowUpgradeStorageWindow();
    auto& confirm = GUIRoot::View<ConfirmWnd>();
    confirm.OnStorageNotEnough();
    if (storage->CanUpgrade())
        confirm.onConfirm = {this, &PresentationPlayerProfileGame::ShowUpgradeStorageWindow};
    else // only selling makes room now
        confirm.onConfirm = {this, [] { GUIRoot::Instance()->ShowWindow(WindowTypes::StorageWt()); }};
}

void PresentationPlayerProfileGame::ShowUpgradeStorageWindow() {
    const std::optional<Cost> cost = storage->CapacityUpgradeCost();
    // A storage that cannot grow has no cost. The check stands before the window is built, so no
    // empty window appears.
    if (!cost) return Debug::LogError("PresentationStorage : upgrade not available");
    // The price is only shown here. Nothing is paid until the window calls BuyStorageUpgrade.
    BuyWithResourcesView& view = *PresentationBuyHelper::BuyWithResources(
        *this, *cost, {this, &PresentationPlayerProfileGame::BuyStorageUpgrade});
    view.SetHeader(Loc::Get("storageExpandHeader"));
    view.SetActionButtonPrefixText(Loc::Get("idUpgrade"));
    UIGenericView& growth = *view.IsolateHeader("expandStorage");
    growth.SetText("from", Words::Number(storage->Capacity()));
    growth.SetText("to", Words::Number(storage->CapacityNext()));
    // The gain alone, such as +50 when the capacity goes from 100 to 150.
    growth.SetText("diff", Format("+{0}", storage->CapacityNext() - storage->Capacity()));
    growth.SetText("description", Words::Key("storageExpandIncreaseCap"));
    LookAtStorageHouse();
}

// The rooms over which the camera passes stay shut.
void PresentationPlayerProfileGame::LookAtStorageHouse() {
    const auto house = World::Find(storageHouse());
    // A scene without the house just skips the camera ride, and the window stays usable.
    if (!house) return;
    // Runs when the ride ends, perhaps after the room manager is gone, so it holds a handle and
    // tests it. The flag it receives is ignored: however the ride ended, rooms may open again.
    const auto onStopped = [rooms = Handle(roomManager.Get())](bool) {
        if (rooms) rooms->AllowRoomsActivation(true);
    };
    const bool isOnItsWay =
        IGameCamera::Instance()
            ->Animate({.position = house->transform.Position(), .onComplete = onStopped, .returns = true})
            .has_value();
    // The rooms are shut only when a ride has really begun, because its end is what opens them.
    // Otherwise they could stay shut.
    if (!isOnItsWay) return;
    const IRoomView* const left = Neighbour<IClubInteractionProvider>()->ActiveRoom();
    // The active room is left before the ban is set, and the request to enter it again is made
    // under the ban. Without an active room both steps fall away.
    if (left) roomManager->DeactivateRoomRequest(left->GetRoomType());
    roomManager->AllowRoomsActivation(false);
    if (left) roomManager->ActivateRoom(left->GetRoomType()); // it opens again only if the camera stops in it
}

void PresentationPlayerProfileGame::BuyStorageUpgrade() {
    // Asked again because time passes between showing the window and pressing its button, and the
    // storage may have changed since.
    if (!storage->CanUpgrade()) return;
    const auto [price, info] = storage->GetNextExpansionPrice();
    int converted = 0;
    // Payment comes before the upgrade, so a refusal leaves the capacity as it was and the window
    // open. RavUrora may fill gaps here, but the converted amount is not used.
    if (!logic->SpendMoney(price, info, converted, /*spendBucksIfNecessary=*/true, /*sendConversionEvent=*/false))
        return;
    storage->BuyNextUpgrade(Level());
    Sound::Play("built");
    GUIRoot::View<BuyWithResourcesView>().Hide();
    GUIRoot::View<ConfirmWnd>().OnCustom(
        {.header = Loc::Get("storageUpgradedHeader"),
         .text = Loc::Get("storageUpgradedMessage", PrintHelper::FormatCurrencyAmount(storage->Capacity())),
         .customIcon = "confirm/storageIcon"});
}

}
