/*  The floor of a room that grows by blocks: one small model for each tile.  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/values/Collections.h"
#include "game/gym/building/IFloorBuilder.h"

#include <map>

namespace engine {
class ModelInstance;
}

namespace Quillfen::Liftora {

class SelectionBorder;

class FloorBuilder : public Object, public IFloorBuilder {
public:
    /*  Tiles are copies of the template, laid in the space of the room; their size is in metres.  */
    FloorBuilder(SceneObject& room, const SceneObject& tilePrefab, float tileSize, SelectionBorder& selection);

    void Reset() override;
    void PaintTile(RoomCoordinates tile, const InteriorPaint& floor, bool animate) override {
        PaintTile(tile, floor, animate, /*addToStage=*/true);
    }
    void PaintTile(RoomCoordinates tile, const InteriorPaint& floor, bool animate, bool addToStage);
    void Select(RoomCoordinates tile) override;
    RoomCoordinates SelectedTile() const override { return selectedTile_; }
    std::vector<FloorPaintStep> Commit() override { return std::exchange(stage_, {}); }
    void Revert() override;

    /*  The recipe that a tile shows; empty where there is no tile.  */
    std::string GetTileSprite(RoomCoordinates tile) const;
    /*  The middle of a tile.  */
    Vector3 RoomCoordinatesToWorldPosition(RoomCoordinates tile) const;

private:
    ModelInstance& GetOrCreateTile(RoomCoordinates tile);

    const Handle<SceneObject> room_;
    const Handle<const SceneObject> tilePrefab_;
    const Handle<SelectionBorder> selection_;
    const float tileSize_;
    Handle<SceneObject> floorParent_, paintParent_; /* what the player paints covers the club's emblem */
    std::map<std::pair<int, int>, Handle<ModelInstance>> tiles_;
    RoomCoordinates selectedTile_{-1, -1};
    std::vector<FloorPaintStep> stage_;
};

}
