/*
 * Builds a room from a grid of square blocks and lets the player open further ones. SetNewSize
 * compares the saved blocks with blocks_, rebuilds those that changed, and then the outer walls
 * and windows. A tap on the sign of a locked block leads to StartExpand, which checks for what
 * stands against it before it sends the request; the bought block comes back through SetNewSize.
 * The rest answers questions of place from the same blocks_: where the camera should look, where
 * new equipment fits, and which block or tile a point belongs to.
 */
#include "game/gym/building/BlockGridRoomView.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/objects/World.h"
#include "engine/values/Random.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/Game.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/building/ClubBuilding.h"
#include "game/gym/building/SelectionBorder.h"
#include "game/gym/building/UnblockableCell.h"
#include "game/gym/building/WallSector.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/equipment/IEquipmentInfo.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/Selections.h"
#include "game/gym/rooms/Room.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/ui/widgets/ResourcesProvider.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
// The order matters: roofs and building sites pick their side by index, and OpenSidesOf lists
// sides in this order.
constexpr BlockSide siblingBlocksSide[] = {BlockSide::North, BlockSide::East, BlockSide::South, BlockSide::West};
constexpr float secondsToLayFloor = 0.4f, secondsToShowWhatBlocks = 5;

/*  The training mat comes once the boards below it have come to rest.  */
void SpreadMat(SceneObject& mat) {
    constexpr float secondsToRest = 0.35f;
    mat.transform.SetLocalScale(Vector3(0.01f, 1, 0.01f));
    // The mat starts to grow 0.75 seconds after the call and is done at 1.05, later than the last
    // tile can be laid.
    ScaleTo(mat, Vector3(1), 0.3f).After(secondsToLayFloor + secondsToRest).With(Ease::OutBack).InRealTime();
}

/*  Tells for each heading whether a camera with that yaw sees the inner side of the wall on which such pieces hang.  */
std::array<bool, 4> WallsInView(float yaw) {
    constexpr float edgeOn = 0.3f; // a wall seen edge-on is open at some places only
    const float toHighX = std::sin(yaw * degree), toHighY = std::cos(yaw * degree);
    // At yaw 0 only heading 2 passes. At 45 both components are about 0.71, so headings 2 and 3
    // pass; at 10 the sine is 0.17, too little for heading 3.
    return {-toHighY > edgeOn, -toHighX > edgeOn, toHighY > edgeOn, toHighX > edgeOn};
}

/*  The heading of a piece that shows its front to a camera with that yaw.  */
int HeadingTowards(float yaw) {
    constexpr float tie = 5; // seen from a corner two headings are as good, and the least turn must not swap them
    // The tie moves the change from 45 to 50 degrees: 49 gives 404 / 90, rounded to 4 and so 0,
    // while 51 gives 406 / 90, rounded to 5 and so 90 degrees. The 360 keeps the remainder from
    // going negative for slightly negative yaws.
    return PlacementInRoom::GetHeadingFromDegrees(90.0f * (std::lround((yaw + 360 - tie) / 90) % 4));
}
}

// Headings 0 and 1 must stand right at the block's high edge, 2 and 3 must end right at its low
// one. With a block at (0, 0) of size 6, a piece of 2 by 1 at (4, 6) with heading 0 has across 6
// and along 4, so it backs onto the block.
bool BacksOntoBlock(PlacementInRoom piece, RoomCoordinates orientedSize, RoomCoordinates blockOrigin, int blockSize) {
    const RoomCoordinates at = piece.position - blockOrigin;
    const bool isAlongX = piece.heading % 2 == 0;
    const int across = isAlongX ? at.y : at.x, depth = isAlongX ? orientedSize.y : orientedSize.x;
    const int along = isAlongX ? at.x : at.y, width = isAlongX ? orientedSize.x : orientedSize.y;
    const bool isAtEdge = piece.heading < 2 ? across == blockSize : across + depth == 0;
    // Both bounds are inclusive, so a piece that merely meets the corner of the block counts as
    // well.
    return isAtEdge && along + width >= 0 && along <= blockSize;
}

void BlockGridRoomView::OnWake() {
    RoomView::OnWake();
    SceneObject& room = RoomObject();
    const auto border = [&room](const SceneObject& prefab) {
        return World::Copy(prefab, &room).Get<SelectionBorder>();
    };
    blocksRoot_ = &World::Create("_Blocks", &room);
    floorBuilder_ = Make<FloorBuilder>(room, *floorTilePrefab(), TileSize(), *border(*floorSelectionPrefab()));
    floorBuilder_->Reset();
    wallsBuilder_ = Make<OuterWallsBuilder>(*border(*wallSelectionPrefab()));
    wallsBuilder_->prefabs = wallParts();
    wallsBuilder_->forbiddenSectors = forbiddenBorders();
    for (PresetWallSector* const preset : room.GetAllBelow<PresetWallSector>(Among::All))
        wallsBuilder_->presets.emplace_back(preset);
    // A piece hung up or taken away changes which windows can be seen, without any new build.
    GetRoomConductor().wallPiecesMoved.Add(this, &BlockGridRoomView::UpdateWindows);
}

// ------------------------------------------------------------------------------------------------------------ building

/*  The first build is never animated, every later one is.  */
void BlockGridRoomView::SetNewSize(const Room& room, bool) {
    // Must be read before the base class is told of the size, as it asks whether there was a build
    // before this one. The flag from the caller plays no part.
    const bool animate = IsReady();
    for (const RoomCoordinates changed : UpdateRuntimeBlocksData(room)) BuildBlock(*FindBlock(changed), animate);
    wallsBuilder_->BuildWalls(*blocksRoot_, blocks_, animate);
    // Needs the new walls, since it goes through their openings.
    UpdateWindows();
    RoomView::SetNewSize(room, animate);
    ExpandEnded();
}

// Returns the blocks to be built anew: the whole grid on the first call, later just the newly
// opened ones and the locked ones around them.
std::vector<RoomCoordinates> BlockGridRoomView::UpdateRuntimeBlocksData(const Room& room) {
    std::vector<RoomCoordinates> changed;
    if (blocks_.empty()) {
        const int size = Setup().BlockSize();
        for (int x = 0; x < Setup().maxSizeX; ++x)
            for (int y = 0; y < Setup().maxSizeY; ++y) {
                // Block (1, 2) with a size of 6 begins at cell (6, 12).
                const RoomCoordinates origin = changed.emplace_back(x, y) * size;
                blocks_.push_back(
                    {{x, y},
                     origin,
                     GetRoomConductor().coordsMapper().AlignPositionFromRoomCooordinates(origin, {size, size})});
            }
    }

    std::vector<RoomCoordinates> opened;
    for (const RoomBlock& saved : room.Blocks()) {
        // A saved block must lie inside the maximum size of the room, for the result is used
        // without a check.
        BlockRuntimeData& block = *FindBlock(saved.Coordinates());
        // Asked before the saved state is stored, so that only blocks which were locked until now
        // count as opened.
        if (!block.IsUnlocked()) opened.push_back(block.blockCoords);
        block.block = saved;
    }
    if (!changed.empty()) return changed;

    // Locked blocks around a new one become building sites, and may get a sign.
    for (const BlockRuntimeData& block : blocks_) {
        const auto changes = [&block](RoomCoordinates at) {
            // An open block is rebuilt only when it has just been opened; older ones keep the
            // floor and mat they have.
            return block.IsUnlocked() ? at == block.blockCoords : at.IsNeighbourTo(block.blockCoords);
        };
        if (std::ranges::any_of(opened, changes)) changed.push_back(block.blockCoords);
    }
    return changed;
}

void BlockGridRoomView::BuildBlock(BlockRuntimeData& block, bool animate) {
    const std::string name = block.blockCoords.ToString();
    // The coordinates serve as the name by which the block is found again. What was built for it
    // before, its sign included, hangs on this object and goes with it.
    if (SceneObject* const old = blocksRoot_->Child(name)) old->Destroy();
    SceneObject& object = World::Create(name, blocksRoot_.Get());
    object.transform.SetLocalPosition(block.localPos);
    // The last argument is true for a locked block.
    GetRoomConductor().grid.ChangeSectorAvailability(block.originCoords, RoomCoordinates::One * Setup().BlockSize(),
                                                     !block.IsUnlocked());
    if (block.IsUnlocked()) {
        SceneObject& floor = World::Copy(*floorCollider(), &object);
        if (animate) SpreadMat(*floor.Child("Mat"));
        const BlockSide front = siblingBlocksSide[ClubBuilding::RoofTurns(block.blockCoords)];
        World::Copy(*roofPrefab(), &object).transform.SetLocalTurn(RotationFromSide(front));
        PrepareFloor(block, animate);
    } else {
        SpawnLockedBlock(block, object);
        TrySpawnExpandSign(block, object, animate);
    }
}

void BlockGridRoomView::PrepareFloor(const BlockRuntimeData& block, bool animate) {
    const int tiles = Setup().floorTilesCount;
    for (int x = 0; x < tiles; ++x)
        for (int y = 0; y < tiles; ++y) {
            // Tiles count through the whole room: with 3 per side, tile (0, 1) of block (1, 2) is
            // (3, 7). Tile and paint id are copied, as an animated tile is laid only after this
            // method has returned.
            const auto lay = [this, animate, tile = block.blockCoords * tiles + RoomCoordinates{x, y},
                              id = block.block->FloorAt({x, y})] {
                floorBuilder_->PaintTile(tile, InteriorPaint(ResourcesProvider::GetFloorRecipe(id)), animate,
                                         /*addToStage=*/false);
            };
            if (animate)
                CallAfter(this, Random::Shared().Share() * secondsToLayFloor, lay).InRealTime();
            else
                lay();
        }
}

void BlockGridRoomView::SpawnLockedBlock(const BlockRuntimeData& block, SceneObject& parent) const {
    const std::vector<std::string>& recipes =
        TouchesOpenBlock(block.blockCoords) ? lockedNearBlocks() : lockedFarBlocks();
    if (recipes.empty()) return;
    // Made from the coordinates rather than by chance, so a site keeps its look when it is rebuilt
    // with the same list. Block (2, 3) gives 203: of four recipes it takes the last, and 203 % 3 =
    // 2 turns it south.
    const auto variation = static_cast<size_t>(block.blockCoords.x * 100 + block.blockCoords.y);
    SceneObject& site = World::Copy(*lockedBlockPrefab(), &parent);
    site.Get<ModelInstance>()->recipe.Set(recipes[variation % recipes.size()]);
    site.transform.SetLocalTurn(RotationFromSide(siblingBlocksSide[variation % 3]));
}

void BlockGridRoomView::TrySpawnExpandSign(BlockRuntimeData& block, SceneObject& parent, bool animate) {
    const std::vector<BlockSide> sides = OpenSidesOf(block.blockCoords);
    // A sign needs an open block at one of its four sides to grow from, and only the main mode
    // lets the gym grow.
    if (sides.empty() || !game->IsInMainMode()) return;
    block.unblockableCell = World::Copy(*unblockableCellPrefab(), &parent).Get<UnblockableCell>();
    block.unblockableCell->Initialize(block.blockCoords, sides);
    block.unblockableCell->expandRequested.Add(this, [this](RoomCoordinates asked) { StartExpand(asked); });
    if (animate) block.unblockableCell->PopUp();
}

// ------------------------------------------------------------------------------------------------------------- growing

const UnblockableCell* BlockGridRoomView::FirstSign() const {
    // The blocks are stored column by column, so the sign with the lowest x is found first, and
    // among equals the one with the lowest y.
    for (const BlockRuntimeData& block : blocks_)
        if (block.unblockableCell) return block.unblockableCell.Get();
    return nullptr;
}

const SceneObject* BlockGridRoomView::IconAttachment() const {
    return FirstSign() ? FirstSign()->GetObject().Child("icon_attachment") : nullptr;
}

void BlockGridRoomView::StartExpand() {
    // A request without a block takes the first sign. If there is none, nothing is left to open,
    // which is reported as the highest level.
    if (FirstSign()) return StartExpand(FirstSign()->BlockCoords());
    onCannotExpand(GetRoomType(), CannotExpandReason::AtMaxExpandLevel);
}

void BlockGridRoomView::StartExpand(RoomCoordinates block) {
    if (logicTutorial->IsOtherTutorialRunning<IExpandTutorial>()) return;
    // Must be asked before EndAll clears it: a tap while something is selected only ends that
    // selection.
    const bool hadSelection = selections->HasAny();
    selections->EndAll();
    if (hadSelection || !IsActivated()) return;
    if (ExpandState() != ExpandAvailabilityState::ExpandAvailable)
        return onCannotExpand(GetRoomType(), CannotExpandReason::AvailableAtLevel);
    // Opening the block would take away the wall on which these pieces hang.
    if (const std::vector<int> pieces = GetExpandBlockingWallEquipment(block); !pieces.empty())
        return RefuseForWallEquipment(pieces);

    // Only the chosen block shows its preview. The request below is sent whatever the answer here.
    if (prepareToExpandRequest(GetRoomType()))
        for (const BlockRuntimeData& each : blocks_)
            if (each.unblockableCell) each.unblockableCell->ShowPreview(each.blockCoords == block);
    startExpandRequest(GetRoomType(), block.ToInt());
}

void BlockGridRoomView::RefuseForWallEquipment(const std::vector<int>& pieces) {
    Debug::Log("Expand is blocked by wall equipment! Count: {0}", pieces.size());
    for (const int id : pieces)
        equipmentProvider->GetEquipmentActor(id)->SetWrongPlacementHighlight(secondsToShowWhatBlocks);
    // The message covers the middle and holds the camera, so the piece comes to lie beside it first: on the side of its
    // wall, since the camera stays in the room.
    const Vector3 place = equipmentProvider->GetEquipmentActor(pieces.front())->Position();
    const Camera& camera = *Camera::Main();
    // Compares with the base class's focus, because the one of this class follows the camera to
    // the nearest open block.
    const bool isOnTheLeft = camera.ToShares(place).x < camera.ToShares(RoomView::HomeFocusPosition()).x;
    // This runs later, when the view may be gone or no longer active, or a window may be up. It
    // therefore holds a handle and asks again; the flag it is given does not matter.
    const auto tell = [room = Handle(this)](bool) {
        const bool isStillWanted = room && room->IsActivated() && !GUIRoot::Windows().IsAnyUp();
        if (isStillWanted) room->onCannotExpand(room->GetRoomType(), CannotExpandReason::BlockedByWallEquipment);
    };
    constexpr float secondsOfMove = 0.5f; // it may be that of an earlier tap, which tells by itself
    if (!ShowAt(place, isOnTheLeft ? ScreenHalf::Left : ScreenHalf::Right, tell))
        CallAfter(this, secondsOfMove, [tell] { tell(false); });
}

// Collects the ids of this room's wall pieces that stand with their back to the block. Actors
// without equipment info are passed over.
std::vector<int> BlockGridRoomView::GetExpandBlockingWallEquipment(RoomCoordinates block) const {
    std::vector<int> pieces;
    const int size = Setup().BlockSize();
    for (const IEquipmentActor* const actor : equipmentProvider->Actors()) {
        const IEquipmentInfo* const piece = actor->EquipmentInfo();
        if (piece && piece->RoomName() == GetRoomType() && actor->WallMounted() &&
            BacksOntoBlock(actor->GetPlacementInRoom(), actor->OrientedSize(), block * size, size))
            pieces.push_back(piece->Id());
    }
    return pieces;
}

/*  The offer stands at the right, so the block comes to lie in the left half of the screen.  */
bool BlockGridRoomView::CheckForExpandStart(int blockIndex) {
    const BlockRuntimeData* const block = FindBlock(RoomCoordinates::FromInt(blockIndex));
    // An index outside the grid only leaves the camera where it is.
    if (block) ShowAt(CenterOf(*block), ScreenHalf::Left);
    return true;
}

void BlockGridRoomView::ExpandEnded() {
    for (const BlockRuntimeData& block : blocks_)
        if (block.unblockableCell) block.unblockableCell->ShowPreview(false);
}

void BlockGridRoomView::SetExpandAvailableState(ExpandAvailabilityState state, ITimedProcess* timedProcess) {
    RoomView::SetExpandAvailableState(state, timedProcess);
    for (const BlockRuntimeData& block : blocks_)
        if (block.unblockableCell)
            block.unblockableCell->ShowAvailable(state == ExpandAvailabilityState::ExpandAvailable);
}

// -------------------------------------------------------------------------------------------------------------- places

Vector3 BlockGridRoomView::HomeFocusPosition() const {
    const auto camera = CameraController::Instance();
    // Takes the open block nearest to where the camera looks, so that in a large room the view
    // does not jump back to the middle. Without a camera or an open block the base class decides.
    const BlockRuntimeData* const nearest =
        camera ? FindRoomBlockClosestToPosition(camera->LookAtPoint(), FindRoomBlockMode::Unlocked) : nullptr;
    return nearest ? CenterOf(*nearest) : RoomView::HomeFocusPosition();
}

PlacementInRoom BlockGridRoomView::FindFreeSpaceForEquipment(const IEquipmentActor& actor,
                                                             FindPlacementOptions options) const {
    const auto camera = CameraController::Instance();
    // A starting point given by the caller is kept, and then neither the camera's direction nor
    // the windows are considered here.
    if (!camera || options.startingSearchPosition) return RoomView::FindFreeSpaceForEquipment(actor, options);
    if (const auto* const block = FindRoomBlockClosestToPosition(camera->LookAtPoint(), FindRoomBlockMode::Unlocked))
        options.startingSearchPosition = FindClosestCoordsToPositionInBlock(camera->LookAtPoint(), *block);
    if (!actor.WallMounted()) {
        // What is new shows its front, unless it fits only the other way round.
        FindPlacementOptions facing = options;
        facing.initialHeading = HeadingTowards(camera->RotationAngle());
        facing.noRotate = true;
        const PlacementInRoom place = RoomView::FindFreeSpaceForEquipment(actor, facing);
        // The second search goes back to the caller's own options, with turning as they allow it.
        return place.IsValid() ? place : RoomView::FindFreeSpaceForEquipment(actor, options);
    }
    // Four searches from best to last resort: walls in view with the cells before openings marked,
    // the same walls with the caller's windows, then the caller's walls in the same two ways. Both
    // lists hold copies, and the inner loop ends on the caller's windows, so overwriting options
    // does no harm to the second round.
    for (const auto& walls : {WallsInView(camera->RotationAngle()), options.walls})
        for (const OccupationBitMap& windows : {Windows(), options.windows}) {
            options.walls = walls;
            options.windows = windows;
            const PlacementInRoom place = RoomView::FindFreeSpaceForEquipment(actor, options);
            if (place.IsValid()) return place;
        }
    return PlacementInRoom::Invalid;
}

OccupationBitMap BlockGridRoomView::Windows() const {
    const RoomCoordinates room = Setup().MaxSizeInCells();
    OccupationBitMap cells(room.x, room.y);
    for (const BorderSector& wall : wallsBuilder_->WallsWithOpening()) {
        const auto [cell, size] = BeforeOpeningOf(wall);
        cells.Set(cell.x, cell.y, size.x, size.y, true);
    }
    return cells;
}

CellArea BlockGridRoomView::BeforeOpeningOf(const BorderSector& wall) const {
    constexpr int wallEnd = 2; // cells that an opening leaves on either side
    const int blockSize = Setup().BlockSize();
    const RoomCoordinates inBlock = RoomCoordinates::One + RotateBy({0, 1}, wall.rotation);
    // With a block size of 6, an unturned wall at block (1, 0) has inBlock (1, 2), so its area
    // begins at (6, 0) + (2, 4) = (8, 4) and is 2 by 2 cells. The block must be larger than 4
    // cells, or no area is left.
    return {wall.position * blockSize + inBlock * wallEnd, RoomCoordinates::One * (blockSize - 2 * wallEnd)};
}

void BlockGridRoomView::UpdateWindows() {
    const RoomCoordinates room = Setup().MaxSizeInCells();
    OccupationBitMap pieces(room.x, room.y);
    // Marks the cells of all wall pieces first; a window then shows only if none of the cells
    // before it is taken.
    for (const SceneObject* const each : RoomObject().Children())
        if (const auto piece = each->Get<IEquipmentActor>(); piece && piece->WallMounted()) {
            const RoomCoordinates cell = piece->GetPlacementInRoom().position, size = piece->OrientedSize();
            pieces.Set(cell.x, cell.y, size.x, size.y, true);
        }
    for (const BorderSector& wall : wallsBuilder_->WallsWithOpening()) {
        const auto [cell, size] = BeforeOpeningOf(wall);
        wallsBuilder_->ShowWindow(wall, pieces.IsAllFree(cell.x, cell.y, size.x, size.y));
    }
}

// Returns null when no block qualifies. Of two that are equally near, the earlier one in blocks_
// wins.
const BlockRuntimeData* BlockGridRoomView::FindRoomBlockClosestToPosition(const Vector3& point,
                                                                          FindRoomBlockMode mode) const {
    const BlockRuntimeData* nearest = nullptr;
    for (const BlockRuntimeData& block : blocks_)
        if (Qualifies(block, mode) &&
            (!nearest || glm::distance(CenterOf(block), point) < glm::distance(CenterOf(*nearest), point)))
            nearest = &block;
    return nearest;
}

RoomCoordinates BlockGridRoomView::FindClosestCoordsToPositionInBlock(const Vector3& point,
                                                                      const BlockRuntimeData& block) const {
    const RoomCoordinates inBlock = GetRoomConductor().WorldToCell(point) - block.originCoords;
    // Cells within a block count from 1. With an origin of 6 and a size of 6, a point at cell 15
    // is 9 into the block, is held to 6 and gives cell 12.
    return block.originCoords +
           inBlock.ClampToContraints(RoomCoordinates::One, RoomCoordinates::One * Setup().BlockSize());
}

RoomCoordinates BlockGridRoomView::GetFloorCoordinates(const Vector3& point) const {
    const Vector3 inTiles = RoomObject().transform.PointToLocal(point) / TileSize();
    // The floor lies in x and z, so the z of the point becomes the y of the tile.
    return RoomCoordinates::Round(inTiles.x, inTiles.z);
}

RoomCoordinates BlockGridRoomView::GetBlockIndex(RoomCoordinates tile) const {
    const int tiles = Setup().floorTilesCount;
    // Whole division: with 3 tiles per side, tile (5, 7) belongs to block (1, 2). An invalid tile
    // stays invalid instead of being divided into some block.
    return tile.IsValid() ? RoomCoordinates{tile.x / tiles, tile.y / tiles} : RoomCoordinates::InvalidPosition;
}

// The pointer leads into blocks_, which is filled once on the first build; adding blocks later
// would invalidate it. Null means outside the grid.
const BlockRuntimeData* BlockGridRoomView::FindBlock(RoomCoordinates block) const {
    const auto found = std::ranges::find(blocks_, block, &BlockRuntimeData::blockCoords);
    return found != blocks_.end() ? &*found : nullptr;
}

bool BlockGridRoomView::IsUnlocked(RoomCoordinates block) const {
    const BlockRuntimeData* const found = FindBlock(block);
    // A place outside the grid counts as locked, so OpenSidesOf can ask about neighbours beyond
    // the edge.
    return found && found->IsUnlocked();
}

std::vector<BlockSide> BlockGridRoomView::OpenSidesOf(RoomCoordinates block) const {
    std::vector<BlockSide> sides;
    for (const BlockSide side : siblingBlocksSide)
        if (IsUnlocked(block.GetNeighbour(side))) sides.push_back(side);
    return sides;
}

bool BlockGridRoomView::TouchesOpenBlock(RoomCoordinates block) const {
    return std::ranges::any_of(blocks_, [block](const BlockRuntimeData& other) {
        return other.IsUnlocked() && other.blockCoords != block && other.blockCoords.IsNeighbourTo(block);
    });
}

bool BlockGridRoomView::Qualifies(const BlockRuntimeData& block, FindRoomBlockMode mode) const {
    switch (mode) {
    case FindRoomBlockMode::Any: return true;
    case FindRoomBlockMode::LockedAny: return !block.IsUnlocked();
    case FindRoomBlockMode::LockedEdge: return TouchesOpenBlock(block.blockCoords);
    // The same condition by which a block gets its sign in TrySpawnExpandSign, apart from the game
    // mode.
    case FindRoomBlockMode::LockedSideOnly: return !OpenSidesOf(block.blockCoords).empty();
    case FindRoomBlockMode::Unlocked: return block.IsUnlocked();
    }
    return false;
}

const RoomSetupData& BlockGridRoomView::Setup() const { return GetRoomConductor().roomSetupData(); }

float BlockGridRoomView::TileSize() const {
    // With cells of 0.5, 6 cells and 3 tiles to a block, a tile is 1 wide. The conversion to float
    // comes before the division, so block sizes that are no multiple of the tile count work, too.
    return GetRoomConductor().coordsMapper().cellSize * static_cast<float>(Setup().BlockSize()) /
           static_cast<float>(Setup().floorTilesCount);
}

}
