/*
 * Decides when the main hall takes another person, and puts paint on its blocks. The hall measures
 * itself by the number of quests that the visitors report, against its limits. Paint steps are
 * handed block by block to the blocks they fall on, and one save is requested after the whole
 * batch.
 */
#include "game/gym/rooms/ClubRoom.h"

#include "game/core/saves/SaveSignals.h"
#include "game/features/visitors/IClubVisitors.h"
#include "game/gym/building/PaintSteps.h"
#include "game/gym/rooms/RoomCapacity.h"

namespace Quillfen::Liftora {

BlockRoom::BlockRoom(IRoomSetupDataInfo& setupData, std::optional<RoomData> data)
    : Room(setupData, std::move(data)) {
    // Saved blocks are kept as they are; only a room without any gets the first 2 by 2 square.
    if (!blocks.empty()) return;
    for (const RoomCoordinates first : {RoomCoordinates{0, 0}, {0, 1}, {1, 0}, {1, 1}})
        AddBlock({.coordinates = first});
}

bool ClubRoom::NeedsPerson() const { return visitors->QuestsCount() < roomCapacity->GetStyleCapacity(RoomType::Club); }

bool ClubRoom::NeedsPersonAutoFillUp() const {
    return visitors->QuestsCount() < SetupData().autoFillUpRoomLimit && NeedsPerson();
}

void ClubRoom::Spawn(EntranceMode mode) { visitors->CreateClubVisitor(mode).Detach(); }

int ClubRoom::GetCurrentQueueMaxPlaces(bool autoFillLimit, int potentialPlaces) const {
    const int limit = autoFillLimit ? SetupData().autoFillUpQueueLimit : potentialPlaces;
    // With a limit of 5, 8 places and 3 quests, the queue offers 3.
    return std::max(0, std::min({limit, potentialPlaces, visitors->QuestsCount()}));
}

void BlockRoom::CommitFloorChanges(std::span<const FloorPaintStep> changes) {
    const int tiles = SetupData().floorTilesCount;
    for (const FloorPaintStep& step : changes) {
        const auto [x, y] = step.coordinates;
        // With 4 tiles to a block, floor tile (9, 2) is tile (1, 2) of block (2, 0).
        RoomBlock* const block = step.coordinates.IsValid() ? FindBlock({x / tiles, y / tiles}) : nullptr;
        if (block) block->PaintFloor({x % tiles, y % tiles}, step.to.id);
    }
    saveRequested->Dispatch(SaveType::OnThisFrame);
}

void BlockRoom::CommitWallChanges(std::span<const WallPaintStep> changes) {
    for (const WallPaintStep& step : changes)
        for (const auto& [place, key] : step.id.PaintPlaces())
            if (RoomBlock* const block = FindBlock(place)) {
                block->PaintWall(key, step.to.id);
                // Of the places that a step names, the first one with a block takes the paint.
                break;
            }
    saveRequested->Dispatch(SaveType::OnThisFrame);
}

}
