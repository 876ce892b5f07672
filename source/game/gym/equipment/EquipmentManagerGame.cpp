/*
 * Carries out what the player does with the pieces of his own gym: selecting, using, moving,
 * selling, buying, repairing and upgrading. The modes share their state: a preview, held in
 * pendingEquipment_, blocks selecting and editing, and while a piece is edited, a request to
 * select another one moves edit mode there. A purchase runs from InitPreview through
 * OnPreviewFinished to ConfirmPurchase, or ends in CancelPurchase. Payment comes before a piece is
 * created, unlocked or upgraded, so a refused payment changes nothing.
 */
#include "game/gym/equipment/EquipmentManagerGame.h"

#include "engine/values/Rounding.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/DebugSettings.h"
#include "game/gym/equipment/EquipmentEvents.h"
#include "game/gym/equipment/EquipmentSignals.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/Person.h"
#include "game/gym/persons/PersonSignals.h"
#include "game/gym/rooms/RoomCapacity.h"
#include "game/gym/rooms/RoomEvents.h"
#include "game/gym/rooms/RoomSignals.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/storage/IStorage.h"
#include "game/services/server/IServerApi.h"
#include "game/shop/catalog/ShopItem.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
/*  What reports name as the price.  */
std::optional<Currency> CoinsElseRavUrora(const ItemPrice& price) {
    // Coins win if both are asked, and an amount of 0 is passed over: 0 Coins and 5 RavUrora give
    // 5 RavUrora. The result is empty if the price has neither.
    for (const CurrencyType type : {CurrencyType::Coins, CurrencyType::RavUrora})
        if (const int amount = price.AmountOf(type)) return Currency{type, amount};
    return {};
}

/*  What the last of so many copies has cost; null for a kind that is not sold.  */
const ItemPrice* PriceOfCopy(const EstateType& kind, int copies) {
    if (kind.multiPrice.empty()) return kind.price ? &*kind.price : nullptr;
    // The last price holds for all further copies. With three prices, 0 or 1 copies use index 0, 2
    // copies index 1, and 5 copies index 2.
    return &kind.multiPrice[std::min(static_cast<size_t>(std::max(0, copies - 1)), kind.multiPrice.size() - 1)];
}

bool StandsAnywhere(const ShopItem& item) {
    return item.Type() == ShopItemType::Equipment || item.Type() == ShopItemType::Decor;
}
}

void EquipmentManagerGame::PreStart() {
    // The base must go first, since it creates the listener_ that owns the subscriptions below.
    EquipmentManagerBase::PreStart();
    Object* const owner = listener_.get();
    selectPersonSignal->AddListener(owner, [this](Handle<Person> person, bool selected, bool isPlayersWish) {
        OnPersonSetSelectionEvent(person.Get(), selected, isPlayersWish);
    });
    // Style is announced when the player confirms the delivery, not when he pays, and only for
    // kinds that have any.
    EquipmentAssemblyCompleteConfirmedEvent::Event.Add(owner, [this](Equipment& piece) {
        if (piece.GetEstateType().style > 0) styleUpdated->Dispatch();
    });
    RoomDeactivatedEvent::Event.Add(owner, [this](RoomType room) { OnRoomDeactivated(room); });
}

void EquipmentManagerGame::Reinit() {
    EquipmentManagerBase::Reinit();
    editingEquipmentId_ = selectedEquipmentId_ = -1;
}

void EquipmentManagerGame::OnRoomDeactivated(RoomType room) {
    // The camera may only be on its way to the machine that is being bought.
    if (pendingEquipment_ && pendingEquipment_->RoomName() != room) return;
    EndPreview();
    // The callback is taken out of its member before it runs, so OnPreviewFinished cannot answer
    // the same preview a second time.
    if (const auto callback = std::exchange(equipmentPreviewCallback_, {})) callback(/*accepted=*/false);
    itemToBuy_ = nullptr;
    EndEditMode();
}

std::span<const EquipmentUseHPCosts> EquipmentManagerGame::UseHPCosts() const {
    static constexpr EquipmentUseHPCosts fastEquipmentBreakageCosts[] = {{30, 40}, {40, 50}, {50, 60}};
    return DebugHacks::fastEquipmentBreakage ? fastEquipmentBreakageCosts : equipmentUseHPCosts;
}

int EquipmentManagerGame::RepairResourcesAvailable() const { return storage->GetCommodityCount(RepairCost().type); }

// Selecting and using.

bool EquipmentManagerGame::SelectEquipmentRequest(int id) {
    // Refuses while selection is switched off, while the events of another change are still going
    // out, and during a preview.
    if (!equipmentSelectionEnabled_ || selectionLoopGuard_ || pendingEquipment_) return false;
    // In edit mode a tap on another piece means that this one is to be moved next.
    if (id != -1 && editingEquipmentId_ != -1) return EditEquipmentRequest(id);
    // Selecting the same piece again succeeds without events, so callers may ask freely.
    if (id == selectedEquipmentId_) return true;
    const Equipment* const piece = FindEquipmentById(id);
    if (id != -1 && !(piece && piece->IsSelectable())) return false;
    ChangeSelection(id);
    return true;
}

void EquipmentManagerGame::ChangeSelection(int id) {
    // The assignment sets the flag and yields a reference to it, which the guard keeps to clear
    // the flag on every way out. Meanwhile a listener that asks for another selection is refused,
    // so the two events cannot be interleaved with others.
    struct LoopGuard {
        bool& isSet;
        ~LoopGuard() { isSet = false; }
    } const guard{selectionLoopGuard_ = true};
    // The new id is stored before either event is sent. An old piece that no longer exists gets no
    // event.
    if (Equipment* const before = FindEquipmentById(std::exchange(selectedEquipmentId_, id)))
        EquipmentSelectionEvent::Send(*before, /*selected=*/false);
    if (Equipment* const piece = FindEquipmentById(id)) EquipmentSelectionEvent::Send(*piece, /*selected=*/true);
}

void EquipmentManagerGame::SetEquipmentSelectionMode(bool allowSelection, bool deselectCurrent) {
    // Deselects first, while requests are still let through.
    if (!allowSelection && deselectCurrent) DeselectEquipment();
    equipmentSelectionEnabled_ = allowSelection;
}

void EquipmentManagerGame::OnPersonSetSelectionEvent(const Person* person, bool selected, bool isPlayersWish) {
    // Somebody who goes by himself takes no panel along that the player may just have opened.
    const int used = person ? person->WorkoutEquipmentId() : -1;
    // Selecting a person at machine 7 selects 7 as well; when he is deselected, the machine is let
    // go only if 7 is still the selected one. For a person without a machine, the panel closes if
    // he is selected or if the player himself has ended the selection.
    if (used != -1 && selected)
        SelectEquipmentRequest(used);
    else if (used == -1 ? selected || isPlayersWish : used == selectedEquipmentId_)
        DeselectEquipment();
}

bool EquipmentManagerGame::UseEquipmentRequest(int id, int characterId, int exerciseIdx) {
    return UseEquipmentRequest(id, characterId, exerciseIdx, ExerciseInitiator::Player);
}

bool EquipmentManagerGame::UseEquipmentRequest(int id, int characterId, int exerciseIdx, ExerciseInitiator initiator) {
    Equipment* const piece = FindEquipmentById(id);
    Person* const person = personManager->GetPerson(characterId);
    // Nobody starts a workout while the player is moving a piece.
    if (!piece || !person || editingEquipmentId_ != -1) return false;
    if (!person->IsPlayerControllable() || !person->CanBeTrainedByPlayer()) return false;
    if (piece->State() != EquipmentState::Idle || piece->IsOccupied()) return false;
    const auto& exercises = piece->GetEstateType().exercises;
    if (exerciseIdx < 0 || exerciseIdx >= std::ssize(exercises)) return false;

    const auto& exercise = exercises[static_cast<size_t>(exerciseIdx)];
    // An entry in the list of exercises may be null. The person manager has the last word, and the
    // selection is dropped only once it agrees.
    if (!exercise || !personManager->UseEquipmentRequest(*person, *piece, *exercise, initiator)) return false;
    DeselectEquipment();
    return true;
}

// Moving and selling.

bool EquipmentManagerGame::IsEditableEquipment(int id) const {
    const Equipment* const piece = FindEquipmentById(id);
    return piece && piece->IsEditable();
}

bool EquipmentManagerGame::EditEquipmentRequest(int id) {
    // A preview has its own way of placing a piece, so it and edit mode never run together.
    if (pendingEquipment_ || !canEditEquip) return false;
    if (id == -1) return EndEditMode();
    if (id == editingEquipmentId_ || !IsEditableEquipment(id)) return false;

    if (id != selectedEquipmentId_) DeselectEquipment();
    personManager->SelectCharacterRequest(Constants::InvalidId);
    // Going straight from piece 3 to piece 5 sends one event with 5 and none with null between
    // them. The save waits until edit mode really ends.
    editingEquipmentId_ = id;
    Equipment* const piece = FindEquipmentById(id);
    EquipmentEditModeEvent::Send(piece, piece->CanSellOrStore());
    return true;
}

bool EquipmentManagerGame::EndEditMode() {
    // Callers need not check first: without an edited piece there is neither an event nor a save.
    if (std::exchange(editingEquipmentId_, -1) == -1) return false;
    EquipmentEditModeEvent::Send(nullptr, /*canSellOrStore=*/false);
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    return true;
}

void EquipmentManagerGame::OnEquipmentPlacementUpdated(int id, PlacementInRoom placementInRoom) {
    Equipment* const piece = FindEquipmentById(id);
    if (!piece) return Debug::LogError("Cannot find equipment with id {0} to set placement.", id);
    // Nothing is saved here, as a piece may be moved many times; EndEditMode schedules the save.
    piece->SetPlacement(placementInRoom);
}

// Takes a share of the price of the last copy and adds a share of each upgrade. With prices {100,
// 200}, two copies and sellMultiplier 0.5, the base is 100; two upgrades at 40 and 50 with a
// multiplier of 0.25 add 10 and 12, since each share is rounded down by itself, which makes 122.
std::optional<Currency> EquipmentManagerGame::GetSellPrice(int id) const {
    const Equipment* const piece = FindEquipmentById(id);
    if (!piece) {
        Debug::LogError("Can't find price for equipment id {0}", id);
        return {};
    }
    const EstateType& kind = piece->GetEstateType();
    const auto& balance = DataTables::Instance().balanceData.equipment;
    // Stays in force for a kind that has no price in the shop.
    Currency price = Coins(kind.sellPrice);
    if (const ItemPrice* const paid = PriceOfCopy(kind, GetEquipmentsCount({.estateTypeID = kind.id}))) {
        const auto money = std::ranges::find_if(paid->currencies, [](const Currency& each) {
            return each.type == CurrencyType::Coins || each.type == CurrencyType::RavUrora;
        });
        // A price in neither of the two currencies gives no result, and SellEditedEquipment then
        // sells nothing.
        if (money == paid->currencies.end()) return {};
        price = {money->type, Truncate(static_cast<float>(money->amount) * balance.sellMultiplier)};
    }
    for (int level = 1; level <= piece->UpgradeLevel(); ++level) {
        const EquipmentUpgradeInfo* const upgrade = FindUpgrade(*piece, level);
        if (!upgrade) break;
        price.amount += RoundDown(balance.sellUpgradeMultiplier * static_cast<float>(upgrade->costAmount));
    }
    // Rounding may leave 0, but a sale pays at least 1.
    price.amount = std::max(1, price.amount);
    return price;
}

void EquipmentManagerGame::SellEditedEquipment() {
    const int id = editingEquipmentId_;
    const Equipment* const piece = FindEquipmentById(id);
    if (!piece || !piece->CanSellOrStore()) return;
    // Must be asked before the piece is removed, because the price depends on how many copies
    // there are, this one included.
    const std::optional<Currency> price = GetSellPrice(id);
    if (!price) return;

    const EstateType& kind = piece->GetEstateType();
    ReportSale(kind);
    const bool isMachine = kind.itemType == EstateType::Subtype::Training;
    const SpendingInfo info{isMachine ? "Sell Equipment" : Format("Sell {0}", NameOf(kind.itemType)), kind.locNameId};
    rewarder->GiveReward(MakeShared<CurrencyReward>(*price, info));

    // Edit mode and selection end while the piece still exists, as the deselection event needs it.
    // ChangeSelection is called directly because SelectEquipmentRequest may refuse. The death
    // event follows the removal and therefore carries only the id.
    EndEditMode();
    ChangeSelection(-1);
    RemovePiece(id);
    EquipmentDeathEvent::Send(id);
}

void EquipmentManagerGame::ReportSale(const EstateType& kind) const {
    // The report names the list price of the kind, not what the player gets. Without such a price
    // there is no report.
    const std::optional<Currency> price = kind.price ? CoinsElseRavUrora(*kind.price) : std::nullopt;
    if (!price) return;
    const std::string what(NameOf(kind.itemType));
    analytics->GameEvent("Sell " + what, {{"Level", playerProfile->Level()},
                                          {what + " Name", kind.locNameId},
                                          {what + " Price", price->amount},
                                          {what + " Price Type", NameOf(price->type)}});
}

// Buying.

Task<bool> EquipmentManagerGame::InitPreview(Handle<EstateShopItem> item, OnFinishedPreview onFinishedPreview) {
    // Clears what an earlier preview has left behind, without calling its callback.
    CancelPurchase();
    EndEditMode(); // the shop may have opened over a piece that was being moved
    // Equipment and decor can stand anywhere and are shown as a new sample. Other items unlock a
    // piece that is already in its place.
    const bool hasBegun =
        StandsAnywhere(*item) ? RequestEquipmentPreview(item->Id()) : RequestEquipmentUnlockPreview(item->Id());
    if (!hasBegun) co_return false;
    // Item and callback are stored only when the preview has begun, so after a failure
    // ConfirmPurchase finds nothing to buy.
    itemToBuy_ = item;
    equipmentPreviewCallback_ = std::move(onFinishedPreview);
    EquipmentPreviewModeChangedEvent::Send(pendingEquipment_.Get());
    co_return true;
}

bool EquipmentManagerGame::RequestEquipmentPreview(int estateTypeId) {
    const auto kind = DataTables::Instance().GetEstateType(estateTypeId);
    if (!kind) {
        Debug::LogError("Unknown Estate type {0}.", estateTypeId);
        return false;
    }
    // The sample has no valid id and is held by sample_, outside the map of pieces. So it is
    // neither counted nor saved, and only its placement goes into the real piece.
    EquipmentData data(Constants::InvalidId, kind, RoomType::Club, InitialHP());
    data.state = EquipmentState::ShopMode;
    data.placementInRoom = PlacementInRoom::Invalid;
    sample_ = binder->Create<Equipment>(std::move(data));
    return StartPreview(*sample_);
}

bool EquipmentManagerGame::RequestEquipmentUnlockPreview(int estateTypeId) {
    const auto place = FindAvailableLockedStaticEquipment(RoomType::SportClub, estateTypeId);
    // Shows the locked piece itself, not a copy. Its id is looked up by its place.
    if (place) return StartPreview(*FindEquipmentById(FindStaticEquipmentInRoom(*place)));
    Debug::LogError("Cannot find available locked static equipment.");
    return false;
}

bool EquipmentManagerGame::StartPreview(Equipment& piece) {
    // Must come before pendingEquipment_ is set, since from then on requests to select are
    // refused.
    DeselectEquipment();
    personManager->SelectCharacterRequest(Constants::InvalidId);
    if (!presenter->EquipmentStartPreviewModeRequest(piece, {this, &EquipmentManagerGame::OnPreviewFinished}))
        return false;
    pendingEquipment_ = &piece;
    return true;
}

// No placement means that the player has declined. A second call finds the callback gone and does
// nothing. The preview itself stays open until the purchase is confirmed or cancelled.
void EquipmentManagerGame::OnPreviewFinished(std::optional<PlacementInRoom> placement) {
    const auto callback = std::exchange(equipmentPreviewCallback_, {});
    if (!callback) return;
    if (placement) pendingEquipment_->SetPlacement(*placement);
    callback(/*accepted=*/placement.has_value());
}

void EquipmentManagerGame::EndPreview() {
    // Cleared before anybody is told, so those who react to the end can select pieces again.
    if (!std::exchange(pendingEquipment_, nullptr)) return;
    presenter->EquipmentEndPreviewModeRequest();
    EquipmentPreviewModeChangedEvent::Send(nullptr);
}

void EquipmentManagerGame::CancelPurchase() {
    equipmentPreviewCallback_ = {};
    itemToBuy_ = nullptr;
    EndPreview();
}

bool EquipmentManagerGame::ConfirmPurchase() {
    if (!itemToBuy_) return false;
    const EstateShopItem& item = *itemToBuy_;
    // Taken now because EndPreview clears pendingEquipment_. The piece lives on, in sample_ or in
    // the map, and is needed again below.
    Equipment& shown = *pendingEquipment_;
    const ItemPrice price = item.Price().value();
    // The one step that may be refused. Until it succeeds, preview and item stay as they are, and
    // the player can try again.
    if (!playerProfile->SpendMoney(price, {item.Category(), item.Estate().locNameId})) return false;

    itemToBuy_ = nullptr;
    // Has to be over before SelectEquipmentRequest below, which refuses during a preview.
    EndPreview();
    // Reported before the piece is created, so the count of copies leaves out the new one, while
    // the balances already show the payment.
    ReportPurchase(item, price);
    if (!StandsAnywhere(item)) {
        UnlockEquipmentRequest(shown.Id());
        return true;
    }
    const int id = CreateEquipment(item.Id(), shown.GetPlacementInRoom());
    EquipDecorPurchase::Send(item.Estate());
    equipDecorBought->Dispatch(&shown);
    SelectEquipmentRequest(id);
    return true;
}

void EquipmentManagerGame::ReportPurchase(const EstateShopItem& item, const ItemPrice& price) const {
    const std::optional<Currency> paid = CoinsElseRavUrora(price);
    if (!paid) return;
    const std::string category = item.Category();
    analytics->GameEvent(category + " Purchase",
                         {{category + " Name", item.Estate().locNameId},
                          {"Level", playerProfile->Level()},
                          {category + " Price", paid->amount},
                          {category + " Price Type", NameOf(paid->type)},
                          {"Already bought count", GetEquipmentsCount({.estateTypeID = item.Id()})},
                          {"Coin balance", wallet->GetAmountOf(CurrencyType::Coins)},
                          {"Bucks balance", wallet->GetAmountOf(CurrencyType::RavUrora)},
                          {"Visitors available", roomCapacity->GetStyleCapacity(RoomType::Club)}});
}

// Delivery, repair and upgrade.

void EquipmentManagerGame::UnlockEquipmentRequest(int id) {
    Equipment* const piece = FindEquipmentById(id);
    // Saves only if the piece has accepted the request, so a repeated or misplaced one costs
    // nothing.
    if (piece && piece->UnlockRequest()) ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
}

void EquipmentManagerGame::ConfirmAssemblyCompleteRequest(int id) {
    Equipment* const piece = FindEquipmentById(id);
    // A delivery is not confirmed while its piece is being moved.
    if (piece && id != editingEquipmentId_) piece->ConfirmAssemblyComplete();
}

bool EquipmentManagerGame::StartRepairEquipmentRequest(int id) {
    Equipment* const piece = FindEquipmentById(id);
    // The manager passes on the price and what the storage holds; whether the repair can start is
    // for the piece to decide.
    if (!piece || !piece->RepairEquipmentRequest(RepairCost(), RepairResourcesAvailable(), equipmentRepairTime))
        return false;
    SelectEquipmentRequest(id);
    return true;
}

bool EquipmentManagerGame::UpgradeEquipment(int id, bool canSpendRavUrora) {
    Equipment* const piece = FindEquipmentById(id);
    if (!piece) return false;
    const EstateType& kind = piece->GetEstateType();
    const int nextLevel = piece->UpgradeLevel() + 1;
    // Row, player level and payment are checked in this order, and the piece changes only after
    // all three. So a refusal for the first two takes no money.
    const EquipmentUpgradeInfo* const next = FindUpgrade(*piece, nextLevel);
    if (!next) {
        Debug::LogWarning("Equipment {0} (Estate type: {1}) is already at max upgrade level ({2}).", id, kind.id,
                          piece->UpgradeLevel());
        return false;
    }
    if (playerProfile->Level() < next->unlockLevel) {
        Debug::LogWarning(
            "Cannot upgrade equipment {0} (Estate type: {1}) to level {2}, your profile level ({3}) is too low.", id,
            kind.id, nextLevel, playerProfile->Level());
        return false;
    }
    int convertedRavUrora = 0;
    if (!playerProfile->SpendMoney(next->Price(), {"UpgradeEquipment", kind.locNameId}, convertedRavUrora,
                                   canSpendRavUrora, /*sendConversionEvent=*/false))
        return false;
    piece->Upgrade();
    return true;
}

Task<bool> EquipmentManagerGame::AskForHelpRequest(int id) {
    // A handle and not a bare pointer, because the piece may be gone when the server answers; it
    // is tested again after the wait.
    const Handle piece = FindEquipmentById(id);
    if (!piece) co_return false;
    const GenericNetworkStatus status = co_await serverApi->AskForHelpAsync(id);
    // Meanwhile the player may have paid for the repair.
    if (piece && piece->State() == EquipmentState::Broken) piece->OnHelpRequested();
    co_return status == GenericNetworkStatus::OK;
}

void EquipmentManagerGame::ConfirmEquipmentFixing(int id) {
    Equipment* const piece = FindEquipmentById(id);
    // In any other state the request does nothing, so the piece cannot be mended without the help
    // having arrived.
    if (piece && piece->State() == EquipmentState::BrokenHelpReceived) piece->ConfirmFixing();
}

}
