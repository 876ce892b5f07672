/*
 * Turns purchases into a higher expand level and works out who waits for the room. The level is
 * the key to the expand table, whose row gives the price, the player's level needed and the
 * duration; so a purchase is checked and paid at the old level, and Grow raises it last. An unlock
 * with a duration puts a timer between payment and growth, which EndWait closes, while a block
 * grows the room at once. The queue methods keep no list of their own: they filter the queue
 * manager's members at each call.
 */
#include "game/gym/rooms/Room.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
constexpr int highestExpandLevel = 1000; /* far beyond any table; a friend's save may say anything */
}

Room::Room(IRoomSetupDataInfo& setupData, std::optional<RoomData> data)
    : setupData_(setupData)
    , name_(NameOf(setupData.roomType))
    , currentSize_(setupData.InitialSizeInCells()) {
    if (!data) {
        expandLevel_ = Exists() ? GetInitialExpandLevel(name_) : -1;
        return;
    }
    // The level is used as a loop bound in RoomCapacity, so a saved value is held within 0 and the
    // limit: -5 becomes 0, and 5000 becomes 1000.
    expandLevel_ = std::clamp(data->expandLevel, 0, highestExpandLevel);
    expandUnlockTimer_ = data->expandUnlockTimer;
    const RoomCoordinates largest = setupData.MaxSizeInCells();
    // On a block grid the size is the whole grid, whatever the save says, since the blocks tell
    // which parts are built. Otherwise the saved size is held between nothing and the largest.
    currentSize_ = setupData.IsBlockGrid() ? largest : data->currentSize.ClampToContraints({}, largest);
    for (const RoomBlockSave& block : data->blocks) AddBlock(block);
}

// A new room starts at the lowest level whose next step costs money, so free steps count as done.
// With costs 0, 0 and 500 at levels 0, 1 and 2 it starts at 2; with no paid row at all, at 0.
int Room::GetInitialExpandLevel(std::string_view roomName) {
    std::optional<int> firstPaid;
    for (const auto& [key, row] : DataTables::Instance().expand)
        if (key.roomName == roomName && row.cost > 0)
            firstPaid = std::min(firstPaid.value_or(key.expandLevel), key.expandLevel);
    return firstPaid.value_or(0);
}

RoomData Room::Serialize() const {
    RoomData data{.currentSize = currentSize_, .expandLevel = expandLevel_, .expandUnlockTimer = expandUnlockTimer_};
    for (const RoomBlock& block : blocks) data.blocks.push_back(block.Serialize());
    return data;
}

void Room::OnPostLoad(TimeSpan timePassedSinceSave) {
    // The time away counts towards the wait, but even a timer that has run out does not grow the
    // room here; that is left to EndWait.
    if (expandUnlockTimer_) expandUnlockTimer_->FastForward(timePassedSinceSave.Seconds());
}

// ---------------------------------------------------------------------------------------------------------------- size

void Room::AddBlock(const RoomBlockSave& save) {
    // Saved blocks come through here as well, so a save that lists a block twice, or one outside
    // the grid, loads without it. This keeps the coordinates in the list unique.
    if (!save.coordinates.IsInConstraints(setupData_.MaxSizeInBlocks()) || IsBlockUnlocked(save.coordinates))
        return Debug::LogWarning("[Rooms] {0} cannot have a further block at {1}", name_, save.coordinates.ToString());
    blocks.emplace_back(save, RoomCoordinates::One * setupData_.floorTilesCount);
}

// The pointer leads into the vector, so it must not be kept across AddBlock, which may move the
// blocks.
RoomBlock* Room::FindBlock(RoomCoordinates coordinates) {
    const auto found = std::ranges::find(blocks, coordinates, &RoomBlock::Coordinates);
    return found == blocks.end() ? nullptr : &*found;
}

bool Room::IsBlockUnlocked(RoomCoordinates coordinates) const {
    return std::ranges::count(blocks, coordinates, &RoomBlock::Coordinates) > 0;
}

// On a block grid the first level is the unlock itself and brings no block, hence the minus one:
// level 3 with blocks of 4 by 4 cells gives 2 * 16 = 32. Locked rooms and the null room give 0.
int Room::SizeInCells() const {
    return setupData_.IsBlockGrid() ? GetSizeInCellsAtExpandLevel(std::max(0, expandLevel_ - 1))
                                    : currentSize_.GetSquare();
}

int Room::GetSizeInCellsAtExpandLevel(int level) const {
    return level * setupData_.BlockSize() * setupData_.BlockSize();
}

// ------------------------------------------------------------------------------------------------------------- growing

const RoomExpandInfo* Room::ExpandRow(int level) const { return DataTables::Instance().expand.Find({level, name_}); }

// A row is stored under the level that is left, not the one that is reached, so stage 3 reads the
// row of level 2.
int Room::GetExpandUnlockLevel(int expandStage) const {
    const RoomExpandInfo* const row = ExpandRow(expandStage - 1);
    return row ? row->unlockLevel : -1;
}

std::optional<Cost> Room::GetExpandCost() const {
    const RoomExpandInfo* const row = ExpandRow(expandLevel_);
    return row && playerProfile->Level() >= row->unlockLevel ? std::optional(row->CreateCost()) : std::nullopt;
}

// Call it only after GetExpandCost() has given a cost, as the result is used unchecked, and before
// Grow, which would move on to the next row's price.
bool Room::Pay(std::string itemType, std::string itemId) {
    int converted = 0;
    return playerProfile->SpendMoney(GetExpandCost()->ToItemPrice(), {std::move(itemType), std::move(itemId)},
                                     converted, /*spendBucksIfNecessary=*/true, /*sendConversionEvent=*/false);
}

// The level goes up before the event is sent, so listeners already see the new one.
void Room::Grow() {
    ++expandLevel_;
    onExpandOrUnlockComplete(*this);
}

bool Room::TryUnlockRequest() {
    const auto refuse = [](const auto&... message) {
        Debug::LogError(message...);
        return false;
    };
    if (!Exists()) return false;
    const RoomExpandInfo* const row = ExpandRow(expandLevel_);
    if (!row)
        return refuse("Cannot get expand info from Expand data table for expand level {0} for room {1}, probably it's "
                      "size already reached maximum.",
                      expandLevel_, name_);
    if (expandUnlockTimer_)
        return refuse("Invalid room unlock request, unlock is already pending for room '{0}'.", name_);
    // The row was found above, so no cost here means that the player's level is below the row's
    // unlockLevel.
    if (!GetExpandCost())
        return refuse(
            "Invalid room unlock request, no unlock cost, probably room '{0}' is already at max expand level.", name_);
    // The last step that can refuse. Until the money is spent nothing in the room has changed, so
    // a failed payment needs no undoing.
    if (!Pay(name_, Format("Unlock {0}", expandLevel_))) return false;

    const auto seconds = static_cast<float>(row->duration.Seconds());
    // A row without a duration unlocks at once, with no timer and no analytics event.
    if (seconds <= 0) {
        Grow();
        return true;
    }
    expandUnlockTimer_.emplace(seconds);
    analytics->GameEvent("Start Unlock " + name_, {{"Player Level", playerProfile->Level()},
                                                   {"Coin balance", wallet->GetAmountOf(CurrencyType::Coins)},
                                                   {"Bucks balance", wallet->GetAmountOf(CurrencyType::RavUrora)}});
    Debug::Log("Set unlock timer of {0} for expand level {1} (Room name: {2}).", seconds, expandLevel_, name_);
    return true;
}

const char* Room::RefusalOf(RoomCoordinates block) const {
    const RoomCoordinates grid = setupData_.MaxSizeInBlocks();
    if (expandLevel_ == 0) return "it's at zero expand level, must be unlocked first instead!";
    // The unlock counts as one level and each block as one more. A grid of 3 by 3 still sells its
    // ninth block at level 9, and is full at level 10.
    if (expandLevel_ > grid.GetSquare()) return "already reached maximum size.";
    if (!block.IsInConstraints(grid)) return "requested expand block index is wrong.";
    if (IsBlockUnlocked(block)) return "block is already unlocked!!! Probable data corruption.";
    return GetExpandCost() ? nullptr : "it's already reached maximum size.";
}

bool Room::TryExpandRequest(int index) {
    if (!Exists()) return false;
    // A locked room passes this test in either mode, and RefusalOf then turns it away with the
    // hint to unlock it first.
    if (expandLevel_ > 0 && !setupData_.IsBlockGrid()) {
        Debug::LogError("Expand request is unsupported for expand mode {0} (Room name: {1}).",
                        NameOf(setupData_.roomExpandMode), name_);
        return false;
    }
    const RoomCoordinates block = RoomCoordinates::FromInt(index);
    if (const char* const refusal = RefusalOf(block)) {
        Debug::LogError("Cannot expand room {0}, {1}", name_, refusal);
        return false;
    }
    if (!Pay("Expand", Format("ExpandLevel {0}", expandLevel_))) return false;
    Unblock(block);
    return true;
}

void Room::Unblock(RoomCoordinates coordinates) {
    // RefusalOf applies the same two tests as AddBlock, so a block bought through TryExpandRequest
    // is accepted here. It is added before Grow so that listeners find it in the list.
    AddBlock({.coordinates = coordinates});
    Grow();
}

void Room::CommitFloorChanges(std::span<const FloorPaintStep>) {
    Debug::LogError("Room {0} does not support floor painting", name_);
}
void Room::CommitWallChanges(std::span<const WallPaintStep>) {
    Debug::LogError("Room {0} does not support wall painting", name_);
}

// --------------------------------------------------------------------------------------------------------------- queue

bool Room::IsWaitingHere(const IQueueMember& member) const { return member.IsInQueue() && member.RoomName() == name_; }

std::vector<IQueueMember*> Room::MembersInQueue() const {
    std::vector<IQueueMember*> members;
    for (IQueueMember* const member : queueManager->AllMembers())
        if (IsWaitingHere(*member)) members.push_back(member);
    // The sort is stable, so members with equal spawn times keep the manager's order.
    // FirstMemberInQueue replaces its choice only for a strictly earlier time, and so names the
    // same person as the front of this list.
    std::ranges::stable_sort(members, {}, &IQueueMember::SpawnTime);
    return members;
}

int Room::NumberOfPersonsInQueue() const {
    return static_cast<int>(std::ranges::count_if(
        queueManager->AllMembers(), [this](const IQueueMember* member) { return IsWaitingHere(*member); }));
}

IQueueMember* Room::FirstMemberInQueue() const {
    IQueueMember* first = nullptr;
    for (IQueueMember* const member : queueManager->AllMembers())
        if (IsWaitingHere(*member) && (!first || member->SpawnTime() < first->SpawnTime())) first = member;
    return first;
}

int Room::GetQueueIndex(const IQueueMember& member) const {
    const std::vector<IQueueMember*> members = MembersInQueue();
    // Members are compared by address, so it must be the very object that the queue manager holds
    // and not a copy.
    const auto found = std::ranges::find(members, &member);
    return found == members.end() ? -1 : static_cast<int>(found - members.begin());
}

// ------------------------------------------------------------------------------------------------------------ skipping

std::string Room::SkipContextTag() const { return Format("{0}UnlockDuration{1}", name_, expandLevel_); }

SharedSkipSettings Room::UsualSkipSettings() const { return roomManager->UnlockOrExpandSkipSettings(); }

void Room::EndWait() {
    // The timer goes first, so that listeners called by Grow find Skippable() null and the wait
    // over.
    expandUnlockTimer_.reset();
    Grow();
}

void Room::ShortenWait(float seconds) {
    // There must be a running timer, which CanBeSkipped tells. The level stays as it is, even if
    // nothing is left of the time.
    expandUnlockTimer_->FastForward(seconds);
    onExpandOrUnlockComplete(*this);
}

}
