/*
 * Decides when the sport club's machines and supplies can be bought, and runs the wait between two
 * purchases of a supply. Both kinds check the player's level first and the club's expansion
 * second; a supply then checks its wait. The wait isn't kept in the item: buying starts a timer in
 * the ShoppingProvider under the commodity's id, and the time and skip methods look it up there on
 * each call.
 */
#include "game/shop/catalog/SportItems.h"

#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/core/state/IDateTime.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/player/storage/IStorage.h"
#include "game/shop/catalog/ShoppingProvider.h"

namespace Quillfen::Liftora {

namespace {
/*  Locked until the sport club has reached that expansion, whose hall the first machine of it names.  */
Lock SportClubLock(IRoomManager& rooms, int requiredLevel) {
    // Reaching the level is enough: at expansion 2 a requirement of 2 is open.
    if (rooms.Get(RoomType::SportClub).ExpandLevel() >= requiredLevel) return NoLock();
    for (const SportEquipConfig& row : DataTables::Instance().sportEquipment)
        if (row.requiredUpgradeLevel == requiredLevel) return GymExpandLock(Loc::Get(row.roomLocId));
    // No machine has this requirement, so there is no hall to name and the item counts as open.
    return NoLock();
}
}

// The row handed to the base has no prices, so the base sets a default price with the level of the
// kind.
SportEquipShopItem::SportEquipShopItem(const SportEquipConfig& row, const EstateType& estate)
    : EstateShopItem({row.id, row.name, row.mesh, {}, {}}, estate)
    , requiredUpgradeLevel_(row.requiredUpgradeLevel) {
    // Replaces that price, and its level with it: for machines the level in their own row decides.
    // As there is no price list, Price() returns this one for every copy.
    SetPrice(row.priceConfig.value_or(ItemPrice()));
}

Lock SportEquipShopItem::GetLock() const {
    const Lock lock = ShopItem::GetLock();
    return lock.IsLocked() ? lock : SportClubLock(*roomManager, requiredUpgradeLevel_);
}

// Pieces in the Locked state stand in the club without being owned, so they are taken off: 3
// pieces, 2 of them locked, make 1.
int SportEquipShopItem::Count() const {
    const IEquipmentManager& pieces = shoppingProvider_->EquipmentManager();
    return pieces.GetEquipmentsCount({.estateTypeID = Id()}) -
           pieces.GetEquipmentsCount({.estateTypeID = Id(), .states = {EquipmentState::Locked}});
}

// Buying a machine needs a locked piece of its kind in the club; when none is left, no more can be
// placed.
bool SportEquipShopItem::CanPlaceMore() const {
    return shoppingProvider_->EquipmentManager()
        .FindAvailableLockedStaticEquipment(RoomType::SportClub, Id())
        .has_value();
}

// Every supply has the id 0, so they must be told apart by commodityType and not by Id().
SportResourceShopItem::SportResourceShopItem(const SportResourceConfig& row)
    : SkippableWait(0, row.name, row.priceConfig)
    , commodityType(row.id) {}

Lock SportResourceShopItem::GetLock() const {
    if (const Lock lock = ShopItem::GetLock(); lock.IsLocked()) return lock;
    const DataTables& tables = DataTables::Instance();
    for (const SportExercise& exercise : tables.sportExercises) {
        if (exercise.needCommodity != commodityType) continue;
        const auto machine = std::ranges::find(tables.sportEquipment, exercise.equipmentId, &SportEquipConfig::id);
        if (machine == tables.sportEquipment.end()) continue;
        // One closed machine is enough to lock the supply. If its exercises use machines that need
        // expansions 1 and 3, a club at expansion 2 still gets the lock for 3.
        if (const Lock lock = SportClubLock(*roomManager, machine->requiredUpgradeLevel); lock.IsLocked()) return lock;
    }
    // The wait comes last, so a countdown shows only on a supply that is otherwise open.
    return Timer() ? TimerLock(*this) : NoLock();
}

void SportResourceShopItem::OnItemBought() { shoppingProvider_->AddTimerForItem(commodityType); }
int SportResourceShopItem::Count() const { return storage->GetCommodityCount(commodityType); }
TimerFloat* SportResourceShopItem::Timer() const { return shoppingProvider_->GetTimerForItem(commodityType); }

// Reckoned from the present moment on each call; without a wait it is a default DateTime.
DateTime SportResourceShopItem::EndTime() const {
    return Timer() ? dateTime->UtcNow() + TimeSpan::FromSeconds(TimeLeft()) : DateTime();
}

float SportResourceShopItem::TotalTime() const {
    const TimerFloat* const timer = Timer();
    return timer ? timer->SecondsTotal() : 0;
}

float SportResourceShopItem::TimeLeft() const {
    const TimerFloat* const timer = Timer();
    return timer ? timer->SecondsToFinish() : 0;
}

SharedSkipSettings SportResourceShopItem::UsualSkipSettings() const {
    return shoppingProvider_->SportResourceItemSkipSettings();
}

void SportResourceShopItem::EndWait() { shoppingProvider_->RemoveTimerForItem(commodityType); }
// Call it only while a wait runs, since Timer() is null otherwise.
void SportResourceShopItem::ShortenWait(float seconds) { Timer()->FastForward(seconds); }

}
