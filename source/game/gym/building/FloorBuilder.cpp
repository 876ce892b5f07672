/*
 * Keeps one model for each painted tile, found by its coordinates, and makes it at the first
 * stroke. A stroke changes the model's recipe and goes on the stage; Commit hands the stage over,
 * and Revert plays it backwards through the same PaintTile. Reset must come before the first
 * stroke, as it makes the parents under which tiles are laid.
 */
#include "game/gym/building/FloorBuilder.h"

#include "engine/drawing/ModelInstance.h"
#include "engine/objects/World.h"
#include "game/gym/building/SelectionBorder.h"
#include "game/ui/widgets/ResourcesProvider.h"

namespace Quillfen::Liftora {

namespace {
/*  The tile also hops, or it would flicker where it swells over its neighbours.  */
void PopTile(SceneObject& tile) {
    constexpr float seconds = 0.35f, swell = 0.2f, hop = 0.08f;
    // A tile that still moves is left alone, so that a second pop does not start from a swollen
    // size.
    if (Tweens::Moves(&tile)) return;
    PunchScale(tile, Vector3(swell), seconds, /*swings=*/1, /*elastic=*/0);
    PunchPosition(tile, {0, hop, 0}, seconds, /*swings=*/1, /*elastic=*/0);
}
}

FloorBuilder::FloorBuilder(SceneObject& room, const SceneObject& tilePrefab, float tileSize, SelectionBorder& selection)
    : room_(&room)
    , tilePrefab_(&tilePrefab)
    , selection_(&selection)
    , tileSize_(tileSize) {}

void FloorBuilder::Reset() {
    // The paint parent and all tiles are below the floor parent and go with it, so the map of
    // tiles must be emptied too.
    if (floorParent_) floorParent_->Destroy();
    constexpr float aboveEmblem = 0.012f;
    floorParent_ = &World::Create("Floor", room_.Get());
    paintParent_ = &World::Create("Paint", floorParent_.Get());
    paintParent_->transform.SetLocalPosition({0, aboveEmblem, 0});
    tiles_.clear();
}

void FloorBuilder::PaintTile(RoomCoordinates tile, const InteriorPaint& floor, bool animate, bool addToStage) {
    std::string before = GetTileSprite(tile);
    if (before == floor.thing) return;
    ModelInstance& model = GetOrCreateTile(tile);
    model.recipe.Set(floor.thing);
    model.Refresh();
    const bool isFirstFloor = floor.thing == ResourcesProvider::GetFloorRecipe(0);
    // Keeping the local place makes the tile take the height of its new parent: it rises by 0.012
    // when it gets another paint than the first floor, and sinks back when it returns to that.
    model.GetObject().SetParent((isFirstFloor ? floorParent_ : paintParent_).Get(), KeepPlace::Local);
    if (animate) PopTile(model.GetObject());
    // The old recipe is empty if this stroke made the tile. Revert passes over such a stroke.
    if (addToStage) stage_.push_back({tile, std::move(before), floor});
}

void FloorBuilder::Select(RoomCoordinates tile) {
    selection_->SetVisible(tile.IsValid());
    if (!tile.IsValid()) return;
    selection_->GetTransform().SetPosition(RoomCoordinatesToWorldPosition(tile));
    selectedTile_ = tile;
}

/*  The last stroke goes first, so a tile that was painted twice gets the paint that it had before both.  */
void FloorBuilder::Revert() {
    // These strokes must stay off the stage, or the loop would never empty it. A tile painted from
    // A to B and then to C goes back to B, then to A.
    for (; !stage_.empty(); stage_.pop_back())
        if (const FloorPaintStep& step = stage_.back(); !step.from.empty())
            PaintTile(step.coordinates, InteriorPaint(step.from), /*animate=*/false, /*addToStage=*/false);
}

std::string FloorBuilder::GetTileSprite(RoomCoordinates tile) const {
    const auto found = tiles_.find({tile.x, tile.y});
    return found != tiles_.end() ? found->second->recipe() : std::string();
}

Vector3 FloorBuilder::RoomCoordinatesToWorldPosition(RoomCoordinates tile) const {
    // Half a tile is added to reach the middle: with tiles of 0.5 metres, tile (2, 0) lies at
    // (1.25, 0, 0.25) in the room.
    const Vector2 middle = (Vector2(tile.x, tile.y) + 0.5f) * tileSize_;
    return room_->transform.PointToWorld({middle.x, 0, middle.y});
}

ModelInstance& FloorBuilder::GetOrCreateTile(RoomCoordinates tile) {
    // The lookup adds an empty entry for a new tile. It is filled before this returns, since
    // GetTileSprite reads through any entry it finds.
    Handle<ModelInstance>& model = tiles_[{tile.x, tile.y}];
    if (model) return *model;
    SceneObject& made = World::Copy(*tilePrefab_, floorParent_.Get());
    made.SetName(Format("#({0}, {1})", tile.x, tile.y));
    made.transform.SetPosition(RoomCoordinatesToWorldPosition(tile));
    model = made.Get<ModelInstance>();
    return *model;
}

}
