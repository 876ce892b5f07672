/*
 * Keeps the pieces of a gym in one map by id and ties them to the save, the scene and the
 * presenter. Loading goes in a fixed order: Deserialize only puts the save aside, OnLoaded turns
 * its records into pieces and fills the empty places of the scene, and OnPostLoad drops users who
 * are not there before it hands the pieces the load time. Events of the pieces reach the presenter
 * and the registry through subscriptions that listener_ owns. Serialize joins the live pieces with
 * the records that could not become one.
 */
#include "game/gym/equipment/EquipmentManagerBase.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/gym/equipment/EquipmentEvents.h"
#include "game/gym/equipment/EquipmentRegistry.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/Person.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/skip/SkipSettings.h"

namespace Quillfen::Liftora {

namespace {
// A criterion left at its default lets everything pass: a negative estateTypeID, an empty
// equipmentType, RoomType::Unused or an empty list of states. Those that are set must all hold.
bool Passes(const Equipment& piece, const EquipmentFilter& filter) {
    const EstateType& kind = piece.GetEstateType();
    if (filter.estateTypeID >= 0 && kind.id != filter.estateTypeID) return false;
    if (filter.equipmentType && kind.itemType != filter.equipmentType) return false;
    if (filter.staticEquipmentID && piece.IsStatic() && piece.StaticEquipmentId() != filter.staticEquipmentID)
        return false;
    if (filter.roomName != RoomType::Unused && piece.RoomName() != filter.roomName) return false;
    return filter.states.empty() || std::ranges::count(filter.states, piece.State());
}
}

void EquipmentManagerBase::PreStart() {
    // Must exist before ForwardEvents, which names it as the owner of each subscription.
    listener_ = Make<Object>();
    ForwardEvents();
}

void EquipmentManagerBase::Start() {
    const DataTables& tables = DataTables::Instance();
    // Finds the lowest player level at which some upgrade opens. Rows with an unlock level below 1
    // do not count. If none is left, the minimum stays at the largest int and upgrades remain
    // unavailable.
    for (const auto& [key, upgrade] : tables.equipmentUpgrades)
        if (upgrade.unlockLevel >= 1)
            minimumUpgradeAvailabilityLevel_ = std::min(minimumUpgradeAvailabilityLevel_, upgrade.unlockLevel);
    const auto& balance = tables.balanceData.equipment;
    assemblySkipSettings_ = std::make_shared<BalanceDataSkipSettingsForAssembly>(balance.assemblySkipSettings);
    repairSkipSettings_ = std::make_shared<BalanceDataSkipSettingsForRepair>(balance.repairSkipSettings);
}

void EquipmentManagerBase::ForwardEvents() {
    Object* const owner = listener_.get();
    EquipmentBirthEvent::Event.Add(
        owner, [this](Equipment& piece, bool) { presenter->CreateEquipmentRequest(piece.Id(), piece); });
    EquipmentDeathEvent::Event.Add(owner, [this](int id) { presenter->DestroyEquipmentRequest(id); });
    EquipmentStateChangedEvent::Event.Add(owner, [this](Equipment& piece, EquipmentState from, EquipmentState to) {
        presenter->OnEquipmentStateChangedEvent(piece.Id(), from, to);
    });

    EquipmentSelectionEvent::Event.Add(
        owner, [this](Equipment& piece, bool selected) { presenter->OnSetSelectionEvent(piece.Id(), selected); });
    EquipmentReselectionEvent::Event.Add(owner, [this](Equipment& piece) { presenter->OnReselectEvent(piece.Id()); });
    // A null piece means that edit mode has ended, which the presenter is told as id -1.
    EquipmentEditModeEvent::Event.Add(owner, [this](Equipment* piece, bool canSellOrStore) {
        presenter->OnSetEditModeEvent(piece ? piece->Id() : -1, canSellOrStore);
    });

    // A piece cannot be moved while somebody is coming to use it, so edit mode ends as soon as the
    // piece is reserved. The start of the exercise checks this once more.
    EquipmentStartPendingExerciseEvent::Event.Add(owner, [this](Equipment& piece) { LeaveEditModeOf(piece); });
    EquipmentCancelPendingExerciseEvent::Event.Add(
        owner, [this](Equipment& piece) { equipmentRegistry->OnEquipmentProbablyBecomeAvailable(piece); });
    EquipmentStartExerciseEvent::Event.Add(owner, [this](Equipment& piece, int animation, float) {
        LeaveEditModeOf(piece);
        presenter->EquipmentStartExerciseRequest(piece.Id(), animation);
    });
    EquipmentSwitchExerciseEvent::Event.Add(owner, [this](Equipment& piece, int animation, float) {
        presenter->EquipmentSwitchExerciseRequest(piece.Id(), animation);
    });
    // The presenter ends the exercise before the registry hears of it, so whatever the registry
    // sets off finds the old exercise already closed there.
    EquipmentEndExerciseEvent::Event.Add(owner, [this](Equipment& piece) {
        presenter->EquipmentEndExerciseRequest(piece.Id());
        equipmentRegistry->ExerciseCompleted(piece);
    });

    EquipmentStartUnlockingEvent::Event.Add(
        owner, [this](Equipment& piece) { presenter->OnEquipmentStartUnlockingEvent(piece.Id()); });
    EquipmentAssemblyStartEvent::Event.Add(
        owner, [this](Equipment& piece) { presenter->OnEquipmentAssemblyStartEvent(piece.Id()); });
    EquipmentAssemblyCompleteEvent::Event.Add(owner, [this](Equipment& piece, bool skipped) {
        presenter->OnEquipmentAssemblyCompleteEvent(piece.Id(), skipped);
    });
    EquipmentAssemblyCompleteConfirmedEvent::Event.Add(owner, [this](Equipment& piece) {
        presenter->OnEquipmentAssemblyCompleteConfirmedEvent(piece.Id());
        equipmentRegistry->EquipmentPlaced(piece);
    });

    EquipmentRepairRequiredEvent::Event.Add(
        owner, [this](Equipment& piece) { presenter->OnEquipmentRepairRequiredEvent(piece.Id()); });
    EquipmentStartRepairEvent::Event.Add(
        owner, [this](Equipment& piece) { presenter->OnEquipmentStartRepairEvent(piece.Id()); });
    EquipmentEndRepairEvent::Event.Add(owner, [this](Equipment& piece) {
        presenter->OnEquipmentEndRepairEvent(piece.Id());
        equipmentRegistry->OnEquipmentProbablyBecomeAvailable(piece);
    });
    EquipmentUpgradedEvent::Event.Add(
        owner, [this](Equipment& piece, int level) { presenter->OnEquipmentUpgradedEvent(piece.Id(), level); });
}

void EquipmentManagerBase::LeaveEditModeOf(const Equipment& piece) {
    if (piece.Id() == EditingEquipmentId()) EditEquipmentRequest(-1);
}

Equipment* EquipmentManagerBase::FindEquipmentById(int id) const {
    const auto* const found = pieces_.Find(id);
    return found ? found->get() : nullptr;
}

// Returns the first match in the order of the map, or null. If several pieces match, the caller
// cannot tell.
Equipment* EquipmentManagerBase::FindEquipment(const EquipmentFilter& filter) const {
    for (const auto& [id, piece] : pieces_)
        if (Passes(*piece, filter)) return piece.get();
    return nullptr;
}

int EquipmentManagerBase::GetEquipmentsCount(const EquipmentFilter& filter) const {
    int count = 0;
    for (const auto& [id, piece] : pieces_) count += Passes(*piece, filter) ? 1 : 0;
    return count;
}

std::optional<StaticEquipmentID> EquipmentManagerBase::FindAvailableLockedStaticEquipment(RoomType room,
                                                                                          int estateTypeId) const {
    for (const auto& [id, piece] : pieces_)
        if (piece->IsStatic() && piece->IsLocked() && Passes(*piece, {.estateTypeID = estateTypeId, .roomName = room}))
            return piece->StaticEquipmentId();
    return {};
}

int EquipmentManagerBase::FindStaticEquipmentInRoom(const StaticEquipmentID& place) const {
    for (const auto& [id, piece] : pieces_)
        if (piece->RoomName() == place.roomName && piece->StaticEquipmentName() == place.name) return id;
    return Constants::InvalidId;
}

// Gives the gym size needed for one more copy, or -1 if no more can be had. With sizes {10, 20}, a
// player who owns none needs 0, with one copy he needs 10, with two 20, and with three the list is
// exhausted and the result is -1.
int EquipmentManagerBase::RequiredClubSizeToGet(const EstateType& estateType) const {
    const int owned = GetEquipmentsCount({.estateTypeID = estateType.id});
    if (owned < 1) return 0;
    const auto& sizes = estateType.countForGymSize;
    return owned > std::ssize(sizes) ? -1 : sizes[static_cast<size_t>(owned - 1)];
}

bool EquipmentManagerBase::CanBuyWithGymSize(int estateTypeId, int gymSize) const {
    const auto kind = DataTables::Instance().GetEstateType(estateTypeId);
    if (!kind) return false;
    const int required = RequiredClubSizeToGet(*kind);
    // The test for a negative value comes first in meaning: -1 is no size, and without the test
    // any gym would be big enough for a kind that is used up.
    return required >= 0 && gymSize >= required;
}

const EquipmentUpgradeInfo* EquipmentManagerBase::FindUpgrade(const Equipment& piece, int upgradeLevel) {
    return DataTables::Instance().equipmentUpgrades.Find({piece.GetEstateType().id, upgradeLevel});
}

// Compares the player's level with the unlock level of the next upgrade. If that needs level 12
// and the player has 9, a piece at upgrade level 0 yields FeatureAvailable and one at level 1
// yields EquipmentLocked; at 12 both yield EquipmentAvailable. An unknown id counts as locked.
EquipmentUpgrades EquipmentManagerBase::GetEquipmentUpgradeInfo(int id) const {
    using enum UpgradeAvailabilityState;
    if (playerProfile->Level() < minimumUpgradeAvailabilityLevel_) return {FeatureUnavailable};
    const Equipment* const piece = FindEquipmentById(id);
    if (!piece) return {EquipmentLocked};

    const int level = piece->UpgradeLevel();
    const auto *const current = FindUpgrade(*piece, level), *const next = FindUpgrade(*piece, level + 1);
    // No row for the next level means that the piece is fully upgraded. The current row may be
    // null too, for the table need not have one for level 0.
    if (!next) return {EquipmentFull, current};
    if (playerProfile->Level() >= next->unlockLevel) return {EquipmentAvailable, current, next};
    return {level == 0 ? FeatureAvailable : EquipmentLocked, current, next};
}

int EquipmentManagerBase::CreateEquipment(int estateTypeId, PlacementInRoom placementInRoom) {
    const auto kind = DataTables::Instance().GetEstateType(estateTypeId);
    if (!kind) {
        Debug::LogError("Unknown Estate type {0}.", estateTypeId);
        return Constants::InvalidId;
    }
    Equipment& piece = AddPiece({pieces_.ProposeKey(), kind, RoomType::Club, InitialHP()});
    // The placement is set before OnPostCreate, so that everything this starts already finds the
    // piece where it stands.
    piece.SetPlacement(placementInRoom);
    piece.OnPostCreate();
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    return piece.Id();
}

Equipment& EquipmentManagerBase::AddPiece(EquipmentData data, int showAtLevel) {
    // The id is read in a statement of its own, because the order in which arguments are evaluated
    // is not fixed: inside the call below, data might already have been moved from.
    const int id = data.id;
    return *pieces_.Add(id, binder->Create<Equipment>(std::move(data), showAtLevel));
}

void EquipmentManagerBase::OnEquipmentFixedByFriend(const EquipmentFixedMessage& fixedMessage) {
    // The message comes from outside: it must not take a piece from its user, or open one that is not paid for.
    Equipment* const piece = FindEquipmentById(fixedMessage.equipmentId);
    if (piece && (piece->IsBroken() || piece->IsRepairing())) piece->OnFixedByFriend(fixedMessage);
}

// Only bought pieces are announced as gone, just as only they are announced as born in OnLoaded;
// static ones belong to the scene. The events go out while the map is being walked, so a listener
// must not add or remove pieces.
void EquipmentManagerBase::Reinit() {
    for (const auto& [id, piece] : pieces_)
        if (!piece->IsStatic()) EquipmentDeathEvent::Send(id);
    pieces_.Clear();
    notInUse_ = {};
}

bool EquipmentManagerBase::Deserialize(EquipmentSaveModel save) {
    // No piece is made yet, since that needs the list of places from the presenter. OnLoaded does
    // it, and it also runs when loading is skipped: then the save is empty and the gym gets just
    // its static pieces.
    notInUse_ = std::move(save);
    return true;
}

EquipmentSaveModel EquipmentManagerBase::Serialize() {
    // No piece is written twice: OnLoaded has emptied this list and put back only the records that
    // did not become pieces.
    EquipmentSaveModel save = notInUse_;
    for (const auto& [id, piece] : pieces_) save.equipments.push_back(piece->Data());
    return save;
}

void EquipmentManagerBase::OnLoaded() {
    const Slots slots = presenter->GetStaticEquipmentList();
    // The records are taken out of notInUse_ first, because RestorePieces appends to that same
    // list while it walks through them.
    RestorePieces(std::exchange(notInUse_.equipments, {}), slots);
    FillEmptySlots(slots);
    // Static pieces claim their cells first, so a bought one can never take those of the door.
    for (const auto& [id, piece] : pieces_)
        if (piece->IsStatic()) presenter->BindStaticEquipmentRequest(id, piece->StaticEquipmentId(), *piece);
    for (const auto& [id, piece] : pieces_)
        if (!piece->IsStatic()) EquipmentBirthEvent::Send(*piece, /*restored=*/true);
}

void EquipmentManagerBase::RestorePieces(std::vector<EquipmentData> records, const Slots& slots) {
    // Bought pieces go first, so they keep their id if a static one claims the same. Within both
    // groups the saved order stays.
    std::ranges::stable_partition(records, [](const EquipmentData& record) { return !record.IsStatic(); });
    const auto restore = [&](EquipmentData& record) {
        if (record.IsStatic())
            RestoreStaticPiece(std::move(record), slots);
        else
            AddPiece(std::move(record));
    };
    // Records with a bad or repeated id wait until all others are restored; otherwise a newly
    // proposed id could be one that a later record still holds. With bought 3, static 3 and bought
    // 5, the bought pieces keep 3 and 5, and only then the static one gets a free id.
    std::vector<EquipmentData> withoutId;
    for (EquipmentData& record : records) {
        // The kind is unknown to the tables. The record is kept for the next save instead of being
        // lost.
        if (!record.estateType)
            notInUse_.equipments.push_back(std::move(record));
        else if (record.id < 0 || pieces_.Has(record.id))
            withoutId.push_back(std::move(record));
        else
            restore(record);
    }
    for (EquipmentData& record : withoutId) {
        Debug::LogWarning("[Equipment] The saved id {0} is invalid or taken; the piece gets a new one", record.id);
        record.id = pieces_.ProposeKey();
        restore(record);
    }
}

// Matches a saved static piece with the places that the scene has now. It keeps its place, becomes
// an ordinary piece, or is dropped.
void EquipmentManagerBase::RestoreStaticPiece(EquipmentData record, const Slots& slots) {
    const StaticEquipmentID place = record.GetStaticEquipmentID();
    const StaticEquipmentInfo* const slot = slots.Find(place);
    // The place is gone or already filled by an earlier record. Without its name the piece counts
    // as bought, and it stays only if its kind allows that.
    if (!slot || FindStaticEquipmentInRoom(place) != Constants::InvalidId) {
        record.staticEquipmentName.clear();
        if (record.estateType->KeepIfWasStatic()) AddPiece(std::move(record));
        return;
    }
    // The place now holds another kind, so the saved piece is dropped and FillEmptySlots puts a
    // new one of the right kind there.
    if (slot->estateType != record.estateType->id) return;
    // Where the player cannot move the piece, the scene decides where it stands, even against the
    // save.
    if (!slot->isEditable) record.placementInRoom = slot->placementInRoom;
    AddPiece(std::move(record), slot->showAtLevel);
}

// Must run after RestorePieces, or new pieces would take the places of saved ones. A place whose
// kind is unknown stays empty.
void EquipmentManagerBase::FillEmptySlots(const Slots& slots) {
    for (const auto& [place, slot] : slots) {
        const auto kind = DataTables::Instance().GetEstateType(slot.estateType);
        if (kind && FindStaticEquipmentInRoom(place) == Constants::InvalidId)
            AddPiece({pieces_.ProposeKey(), kind, place, slot}, slot.showAtLevel);
    }
}

Task<> EquipmentManagerBase::OnPostLoad(TimeSpan, DateTime loadTimeUtc) {
    // All occupants are checked before the first piece handles the load, so none goes on working
    // for somebody who is not there.
    for (const auto& [id, piece] : pieces_) DropMissingOccupant(*piece);
    for (const auto& [id, piece] : pieces_) piece->OnPostLoad(loadTimeUtc);
    co_return;
}

// Makes piece and person agree after a load, as each is saved with its own view of the workout.
// The person must be in the right state and name this very piece: if piece 7 names person 12, but
// he works out at 8, piece 7 is freed.
void EquipmentManagerBase::DropMissingOccupant(Equipment& piece) const {
    const auto uses = [&piece](const Person* person, PersonState state) {
        return person && person->State() == state && person->WorkoutEquipmentId() == piece.Id();
    };
    // A piece that is Working without an occupant counts as taken as well; the lookup then finds
    // nobody, and the piece is freed.
    const bool isTaken = piece.IsOccupied() || piece.State() == EquipmentState::Working;
    const bool isPersona = piece.OccupantCharacterId() == Constants::NewPersonaId; // he takes it anew
    if (isTaken && (isPersona || personManager->IsSetAside(piece.OccupantCharacterId()))) return piece.DropOccupant();
    if (isTaken && !uses(personManager->GetPerson(piece.OccupantCharacterId()), PersonState::Workout)) {
        Debug::LogWarning("Cleaning up wrong (not found) occupant character id on equipment.");
        piece.DropOccupant();
    }
    const auto isOnTheWay = [&uses](const auto& entry) {
        return uses(entry.second.get(), PersonState::WorkoutPending);
    };
    // For a reserved piece the occupant id is not consulted. Instead all persons are searched for
    // one who is on his way to it.
    if (piece.State() == EquipmentState::WorkPending && std::ranges::none_of(personManager->Persons(), isOnTheWay)) {
        // This is no fault if a persona had reserved it.
        Log::Info("Cleaning up wrong equipment state (WorkPending) on equipment because corresponding character "
                  "not found.");
        piece.DropOccupant();
    }
}

}
