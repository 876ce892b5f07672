/*
 * Keeps the standing walls in step with the outline of the open blocks. BuildWalls compares the
 * new outline with the last one, removes the borders that are gone, raises the new ones, paints
 * their segments from what the blocks have saved, and at last fits the patterns to each other. The
 * outline also holds borders for which no wall was raised, while the lists of walls and segments
 * hold only what was built and is not being removed. Strokes of the player go through Paint onto a
 * stage, which Revert undoes from its end.
 */
#include "game/gym/building/OuterWallsBuilder.h"

#include "engine/drawing/ModelInstance.h"
#include "engine/objects/World.h"
#include "engine/records/RecordType.h"
#include "engine/values/Random.h"
#include "game/gym/building/AutoHider.h"
#include "game/gym/building/BlockRuntimeData.h"
#include "game/gym/building/SelectionBorder.h"
#include "game/gym/building/WallSector.h"
#include "game/ui/effects/Punch.h"
#include "game/ui/widgets/ResourcesProvider.h"

namespace Quillfen::Liftora {

namespace {
constexpr float wallRiseSeconds = 0.3f, wallSinkSeconds = 0.9f;

std::vector<BorderSector> BorderAround(const std::vector<BlockRuntimeData>& blocks) {
    if (blocks.empty()) return {};
    // The blocks must cover the whole grid with the far corner last, as that one gives the size: a
    // last block of (3, 2) means a map of 4 by 3.
    const RoomCoordinates last = blocks.back().blockCoords;
    OccupationBitMap open(last.x + 1, last.y + 1);
    for (const BlockRuntimeData& block : blocks)
        open.Set(block.blockCoords.x, block.blockCoords.y, 1, 1, block.IsUnlocked());
    return BorderBuilder::Create(open);
}

/*  One wall in four is blind, and it is the same one at every visit.  */
bool HasWindow(const BorderSector& wall) {
    // The seed differs for each wall as long as y stays below 100: block (2, 1) with 3 quarter
    // turns gives 2013. Changing this formula would move the windows of every club.
    const int seed = wall.position.x * 1000 + wall.position.y * 10 + QuarterTurns(wall.rotation);
    return Random(static_cast<uint64_t>(seed)).Share() >= 0.25f;
}

// Lowers the wall by the height of its model's top: one that stands at 0 and reaches up to 3 goes
// to -3. It starts from where the wall is now, so a new wall must be at its final place first.
// Without a loaded model the wall does not move.
Vector3 UnderTheGround(const SceneObject& wall) {
    const auto model = wall.Get<ModelInstance>()->GetModel();
    return wall.transform.LocalPosition() - Vector3(0, model ? model->bounds.most.y : 0, 0);
}
}

void WallPrefab::Describe(RecordType& record) {
    record.Field("border", &WallPrefab::border);
    record.Field("prefab", &WallPrefab::prefab);
}

void BorderSectorInfo::Describe(RecordType& record) {
    record.Field("Type", &BorderSectorInfo::type);
    record.Field("Position", &BorderSectorInfo::position);
    record.Field("Rotation", &BorderSectorInfo::rotation);
}

bool BorderSectorInfo::EqualsTo(const BorderSector& sector) const {
    return type == sector.type && rotation == sector.rotation &&
           position == Vector2(sector.position.x, sector.position.y);
}

OuterWallsBuilder::OuterWallsBuilder(SelectionBorder& selection)
    : selection_(&selection) {}

void OuterWallsBuilder::BuildWalls(SceneObject& blocksRoot, const std::vector<BlockRuntimeData>& blocks, bool animate) {
    if (!wallsParent_) wallsParent_ = &World::Create("Walls", &blocksRoot);
    // The old outline is kept for the comparison. A border found in both is left untouched, with
    // its wall and paint.
    const std::vector<BorderSector> before = std::exchange(allBorders_, BorderAround(blocks));
    for (const BorderSector& sector : before)
        if (!std::ranges::count(allBorders_, sector)) RemoveWall(sector, animate);

    // Counted after the removals, which shorten the list. From here on segments are only added at
    // the end, so those from this index on are the new ones.
    const size_t sectorsBefore = sectors_.size();
    for (const BlockRuntimeData& block : blocks)
        for (const BorderSector& sector : allBorders_)
            if (sector.position == block.blockCoords && !std::ranges::count(before, sector))
                BuildWall(block, sector, animate);
    // Older segments are not painted again, so strokes that are still on the stage stay visible.
    // The presets are not raised here and are painted at every build.
    for (size_t at = sectorsBefore; at < sectors_.size(); ++at) PaintAsSaved(*sectors_[at], blocks);
    for (const Handle<PresetWallSector>& preset : presets) PaintAsSaved(*preset, blocks);
    // Comes last because it compares the paints of neighbouring segments, new and old.
    EndPatterns();
}

bool OuterWallsBuilder::IsForbidden(const BorderSector& sector) const {
    return std::ranges::any_of(forbiddenSectors,
                               [&sector](const BorderSectorInfo& place) { return place.EqualsTo(sector); });
}

std::vector<BorderSector> OuterWallsBuilder::WallsWithOpening() const {
    std::vector<BorderSector> walls = allBorders_;
    // A forbidden place counts as an opening whatever its seed says, although BuildWall raises
    // nothing there.
    std::erase_if(walls, [this](const BorderSector& wall) {
        return wall.type != BorderType::Full || !(HasWindow(wall) || IsForbidden(wall));
    });
    return walls;
}

// Gives the end for a border without a wall, such as a forbidden one. RemoveWall takes a wall off
// this list before destroying it, so the search does not meet a wall that is sinking.
std::vector<Handle<WallPart>>::iterator OuterWallsBuilder::Find(const BorderSector& sector) {
    return std::ranges::find(walls_, sector, [](const Handle<WallPart>& part) { return part->sector; });
}

// The list of hidden parts gets no entry or one. HasWindow is not asked, so showing the window of
// a blind wall would open it; callers should choose from WallsWithOpening.
void OuterWallsBuilder::ShowWindow(const BorderSector& sector, bool isShown) {
    if (const auto found = Find(sector); found != walls_.end())
        (*found)->GetObject().Get<ModelInstance>()->hide.Set(std::vector<std::string>(isShown ? 0 : 1, "Window"));
}

void OuterWallsBuilder::RemoveWall(const BorderSector& sector, bool animate) {
    const auto found = Find(sector);
    if (found == walls_.end()) return;
    SceneObject& wall = (*found)->GetObject();
    walls_.erase(found);
    // The segments leave the list at once, even if the wall takes time to sink, so nobody can pick
    // or paint them meanwhile through Sectors.
    std::erase_if(sectors_, [&wall](const Handle<WallSector>& each) { return each->GetObject().IsBelow(wall); });
    if (!animate) return wall.Destroy();
    MoveLocalTo(wall, UnderTheGround(wall), wallSinkSeconds).With(Ease::InQuad).Then(&wall, [&wall] {
        wall.Destroy();
    });
}

void OuterWallsBuilder::BuildWall(const BlockRuntimeData& block, const BorderSector& sector, bool animate) {
    const auto kind = std::ranges::find(prefabs, sector.type, &WallPrefab::border);
    // The border stays in the outline all the same, so later builds do not try it again while it
    // remains there.
    if (kind == prefabs.end() || IsForbidden(sector)) return;

    SceneObject& wall = World::Copy(*kind->prefab, wallsParent_.Get());
    wall.SetName(Format("({0}:{1}) {2} ({3})", sector.position.x, sector.position.y, NameOf(sector.type),
                        NameOf(sector.rotation)));
    wall.transform.SetLocalAngles({0, 90 * QuarterTurns(sector.rotation), 0});
    wall.transform.SetLocalPosition(block.localPos);
    // The wall remembers its border, by which Find recognises it later.
    walls_.emplace_back(&wall.GetOrAdd<WallPart>())->sector = sector;
    if (sector.type == BorderType::Full && !HasWindow(sector)) wall.Get<ModelInstance>()->hide.Set({"Window"});

    // Each segment is told its border before it is listed, since BuildWalls then asks it for the
    // places where its paint is saved.
    for (WallSector* const segment : wall.GetAllBelow<WallSector>(Among::All)) {
        segment->InitWith(sector);
        sectors_.emplace_back(segment);
    }
    if (!animate) return;
    // The wall already stands at its final place, from which the depth is measured. Only then is
    // it lowered, to rise back to the same place.
    wall.transform.SetLocalPosition(UnderTheGround(wall));
    MoveLocalTo(wall, block.localPos, wallRiseSeconds).With(Ease::OutSine);
}

/*  When a locked block is opened, its corner keeps the paint that another block has saved.  */
void OuterWallsBuilder::PaintAsSaved(WallSector& sector, const std::vector<BlockRuntimeData>& blocks) {
    std::optional<int> paint;
    // The first open block gives a fallback, and the first one that was really painted overrides
    // it and ends the search. If the first has the unpainted value 0 and the second was painted
    // with 5, the segment gets 5. With no open block among the places it keeps the paint it has.
    for (const auto& [place, key] : sector.Id().PaintPlaces()) {
        const auto found = std::ranges::find(blocks, place, &BlockRuntimeData::blockCoords);
        if (found == blocks.end() || !found->IsUnlocked()) continue;
        const bool isPainted = found->block->IsWallPainted(key);
        if (!paint || isPainted) paint = found->block->WallAt(key);
        if (isPainted) break;
    }
    std::string saved = paint ? ResourcesProvider::GetWallRecipe(*paint) : sector.Texture();
    if (saved != sector.Texture()) sector.SetTexture(std::move(saved));
}

/*  The pattern of a wall's half runs on over the narrow piece at the wall's end, unless that has another paint.  */
void OuterWallsBuilder::EndPatterns() const {
    constexpr float toNarrowPiece = 1.25f, closeBy = 0.2f;
    // All halves are fitted anew each time, since one stroke can change how its neighbours end.
    // Each is compared with every segment, so the work grows with the square of their number.
    for (const Handle<WallSector>& half : sectors_) {
        const auto pattern = half->GetObject().Get<ModelInstance>();
        if (!pattern) continue;
        const bool isLeft = half->number() == 0;
        const Vector3 end = half->GetTransform().PointToWorld({isLeft ? -toNarrowPiece : toNarrowPiece, 0, 0});
        // Only distance on the ground counts. A segment within 0.2 of the end with another paint
        // stops the pattern; with none there, it runs on.
        const bool runsOn = std::ranges::all_of(sectors_, [&](const Handle<WallSector>& other) {
            const Vector3 away = other->GetTransform().Position() - end;
            return glm::length(Vector2(away.x, away.z)) > closeBy || other->Texture() == half->Texture();
        });
        // The side towards the wall's middle is always hidden. A left half thus hides its right
        // side, and its left one too if the pattern must stop.
        std::vector<std::string> hide{isLeft ? "right" : "left"};
        if (!runsOn) hide.emplace_back(isLeft ? "left" : "right");
        pattern->hide.Set(std::move(hide));
    }
}

void OuterWallsBuilder::Paint(WallSector& sector, const InteriorPaint& texture, bool animate, bool addToStage) {
    if (sector.Texture() == texture.thing) return;
    // The old paint must be noted before it is replaced, as Revert needs it.
    if (addToStage) stage_.push_back({&sector, sector.Id(), sector.Texture(), texture});
    sector.SetTexture(texture.thing);
    EndPatterns();
    if (animate) Punch(sector.GetObject(), 1, 0.1f, 0.35f);
}

void OuterWallsBuilder::Select(WallSector* sector) {
    const bool isPainting = sector != nullptr; // all walls must stay under the finger that paints
    selection_->SetVisible(isPainting);
    if (const auto batcher = World::FindFirst<AutoHiderBatcher>()) batcher->turnsToGlass = !isPainting;
    if (!sector) return;
    Transform& frame = selection_->GetTransform();
    frame.SetPosition(sector->GetTransform().Position());
    frame.SetTurn(sector->GetTransform().GetTurn());
    // The border is stretched to the segment's width, so its own model has to be one unit wide.
    frame.SetLocalScale({sector->width(), 1, 1});
    selectedSector_ = sector;
}

WallSector* OuterWallsBuilder::SelectedSector() const { return selectedSector_.Get(); }

/*  The last stroke goes first, so a segment that was painted twice gets the paint that it had before both.  */
void OuterWallsBuilder::Revert() {
    // A segment whose wall has gone since the stroke is passed over. The others are painted off
    // the stage, so that it shrinks with each turn of the loop.
    for (; !stage_.empty(); stage_.pop_back())
        if (const WallPaintStep& step = stage_.back(); step.sector && !step.from.empty())
            Paint(*step.sector, InteriorPaint(step.from), /*animate=*/false, /*addToStage=*/false);
}

}
