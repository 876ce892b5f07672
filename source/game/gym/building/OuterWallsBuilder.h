/*  The walls around the open blocks of a room. New pieces rise out of the ground, those in the way sink into it.  */
#pragma once

#include "engine/objects/Setting.h"
#include "game/gym/building/IOuterWallsBuilder.h"

namespace Quillfen::Liftora {

class PresetWallSector;
class SelectionBorder;
class WallPart;

struct WallPrefab {
    BorderType border = BorderType::Full;
    Handle<SceneObject> prefab;
    static void Describe(RecordType& record);
};

/*  A place on the border where no piece is built.  */
struct BorderSectorInfo {
    BorderType type = BorderType::Full;
    Vector2 position{0}; /* of the block */
    Rotation rotation = Rotation::Absent;
    static void Describe(RecordType& record);

    bool EqualsTo(const BorderSector& sector) const;
};

class OuterWallsBuilder : public Object, public IOuterWallsBuilder {
public:
    explicit OuterWallsBuilder(SelectionBorder& selection);

    std::vector<WallPrefab> prefabs;
    std::vector<BorderSectorInfo> forbiddenSectors;
    std::vector<Handle<PresetWallSector>> presets;

    void BuildWalls(SceneObject& blocksRoot, const std::vector<BlockRuntimeData>& blocks, bool animate) override;
    const std::vector<Handle<WallSector>>& Sectors() const override { return sectors_; }
    void Paint(WallSector& sector, const InteriorPaint& texture, bool animate, bool addToStage) override;
    void Select(WallSector* sector) override;
    WallSector* SelectedSector() const override;
    /*  Straight ones with a window in the middle, or the entrance.  */
    std::vector<BorderSector> WallsWithOpening() const;
    void ShowWindow(const BorderSector& sector, bool isShown);
    std::vector<WallPaintStep> Commit() override { return std::exchange(stage_, {}); }
    void Revert() override;

private:
    bool IsForbidden(const BorderSector& sector) const;
    std::vector<Handle<WallPart>>::iterator Find(const BorderSector& sector);
    void RemoveWall(const BorderSector& sector, bool animate);
    void BuildWall(const BlockRuntimeData& block, const BorderSector& sector, bool animate);
    static void PaintAsSaved(WallSector& sector, const std::vector<BlockRuntimeData>& blocks);
    void EndPatterns() const;

    const Handle<SelectionBorder> selection_;
    Handle<SceneObject> wallsParent_;
    std::vector<BorderSector> allBorders_;
    std::vector<Handle<WallPart>> walls_;
    std::vector<Handle<WallSector>> sectors_;
    Handle<WallSector> selectedSector_;
    std::vector<WallPaintStep> stage_;
};

}
