/*  The view of a room that grows block by block, as the club does. An open block has floor tiles, ground to walk on
    and a roof; a locked one is a meadow or a building site, with a sign where it touches the open ones. Only the
    blocks that change are built again.  */
#pragma once

#include "game/gym/building/BlockRuntimeData.h"
#include "game/gym/building/FloorBuilder.h"
#include "game/gym/building/OuterWallsBuilder.h"
#include "game/gym/rooms/RoomSetupData.h"
#include "game/gym/rooms/view/RoomView.h"

namespace Quillfen::Liftora {

class IEquipmentInteractionProvider;
class ILogicTutorial;
class Game;
class Selections;

/*  Whether a wall piece hangs on an edge of that locked block, or touches the end of that edge. All in cells.  */
bool BacksOntoBlock(PlacementInRoom piece, RoomCoordinates orientedSize, RoomCoordinates blockOrigin, int blockSize);

class BlockGridRoomView : public RoomView {
public:
    /*  LockedEdge and LockedSideOnly ask for an open neighbour, the first also across a corner,
        whatever the block's own state.  */
    enum class FindRoomBlockMode { Any, LockedAny, LockedEdge, LockedSideOnly, Unlocked };

    IFloorBuilder& FloorPainter() const { return *floorBuilder_; }
    IOuterWallsBuilder& WallsBuilder() const { return *wallsBuilder_; }
    bool IsReady() const override { return !blocks_.empty(); }
    void SetNewSize(const Room& room, bool animate) override;

    // Growing.
    /*  Asks for the first block that has a sign.  */
    void StartExpand() override;
    void StartExpand(RoomCoordinates block);
    bool CheckForExpandStart(int blockIndex) override;
    void ExpandEnded() override;
    void SetExpandAvailableState(ExpandAvailabilityState state, ITimedProcess* timedProcess) override;
    /*  The ids of the pieces that hang on a wall which this block would take away.  */
    std::vector<int> GetExpandBlockingWallEquipment(RoomCoordinates block) const;

    // Places.
    /*  The middle of the open block that is nearest to what the camera looks at.  */
    Vector3 HomeFocusPosition() const override;
    /*  Without a start of its own, the search begins where the camera looks, and on the walls that it sees; there, bare
        wall comes first.  */
    PlacementInRoom FindFreeSpaceForEquipment(const IEquipmentActor& actor,
                                              FindPlacementOptions options) const override;
    /*  Null if no block qualifies. The first of equally near ones wins, here and among cells.  */
    const BlockRuntimeData* FindRoomBlockClosestToPosition(const Vector3& point, FindRoomBlockMode mode) const;
    RoomCoordinates FindClosestCoordsToPositionInBlock(const Vector3& point, const BlockRuntimeData& block) const;
    /*  The floor tile under a point of the world, and the block of a tile; invalid on
        the negative sides of the room.  */
    RoomCoordinates GetFloorCoordinates(const Vector3& point) const;
    RoomCoordinates GetBlockIndex(RoomCoordinates tile) const;

private:
    void OnWake() override;
    /*  The icon hangs over the first sign.  */
    const SceneObject* IconAttachment() const override;
    const UnblockableCell* FirstSign() const;

    /*  Takes over the room's blocks, and returns those that must be built again.  */
    std::vector<RoomCoordinates> UpdateRuntimeBlocksData(const Room& room);
    void BuildBlock(BlockRuntimeData& block, bool animate);
    void PrepareFloor(const BlockRuntimeData& block, bool animate);
    void SpawnLockedBlock(const BlockRuntimeData& block, SceneObject& parent) const;
    void TrySpawnExpandSign(BlockRuntimeData& block, SceneObject& parent, bool animate);

    void RefuseForWallEquipment(const std::vector<int>& pieces);

    /*  The cells before windows and the entrance.  */
    OccupationBitMap Windows() const;
    CellArea BeforeOpeningOf(const BorderSector& wall) const;
    /*  A wall is blind while something hangs where its window would be.  */
    void UpdateWindows();

    /*  Null outside the grid.  */
    const BlockRuntimeData* FindBlock(RoomCoordinates block) const;
    BlockRuntimeData* FindBlock(RoomCoordinates block) {
        return const_cast<BlockRuntimeData*>(std::as_const(*this).FindBlock(block));
    }
    bool IsUnlocked(RoomCoordinates block) const;
    std::vector<BlockSide> OpenSidesOf(RoomCoordinates block) const;
    bool TouchesOpenBlock(RoomCoordinates block) const;
    bool Qualifies(const BlockRuntimeData& block, FindRoomBlockMode mode) const;
    Vector3 CenterOf(const BlockRuntimeData& block) const {
        return RoomObject().transform.PointToWorld(block.localPos);
    }
    const RoomSetupData& Setup() const;
    float TileSize() const;

    Setting<std::vector<WallPrefab>> wallParts{this, "wallParts"};
    Setting<std::vector<BorderSectorInfo>> forbiddenBorders{this, "forbiddenBorders"};
    Setting<Handle<SceneObject>> floorCollider{this, "floorCollider"}, floorTilePrefab{this, "floorTilePrefab"};
    Setting<Handle<SceneObject>> roofPrefab{this, "roofPrefab"}, lockedBlockPrefab{this, "lockedBlockPrefab"};
    /*  Recipes, of which neighbours take different ones: for locked blocks beside open ones, and for the others.  */
    Setting<std::vector<std::string>> lockedNearBlocks{this, "lockedNearBlocks"},
        lockedFarBlocks{this, "lockedFarBlocks"};
    Setting<Handle<SceneObject>> unblockableCellPrefab{this, "UnblockableCellPrefab"};
    Setting<Handle<SceneObject>> floorSelectionPrefab{this, "floorSelectionPrefab"},
        wallSelectionPrefab{this, "wallSelectionPrefab"};

    Inject<Game> game{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<Selections> selections{this};
    InjectLate<IEquipmentInteractionProvider> equipmentProvider{this};

    Owned<FloorBuilder> floorBuilder_;
    Owned<OuterWallsBuilder> wallsBuilder_;
    Handle<SceneObject> blocksRoot_;
    std::vector<BlockRuntimeData> blocks_; /* of the whole grid, column by column */
};

}
