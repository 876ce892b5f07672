/*
 * Works out where a wall segment's paint is saved, and puts a recipe on the segment: its slots
 * colour the piece on the parent object, its shapes go to the segment's own model.
 */
#include "game/gym/building/WallSector.h"

#include "engine/drawing/ModelInstance.h"
#include "engine/files/Resources.h"
#include "game/gym/building/AutoHider.h"

namespace Quillfen::Liftora {

std::vector<WallSectorId::PaintPlace> WallSectorId::PaintPlaces() const {
    std::vector<PaintPlace> places{{roomBlock, SerializedValue()}};
    const RoomCoordinates left = roomBlock + RotateBy({-1, 0}, rotation);
    // The second key differs in its type bits only: number 1 at one quarter turn adds 1 << 3 | 1
    // << 5 = 40 to both.
    if (type == BorderType::InnerCorner)
        places.push_back({left, WallSectorId{number, left, rotation, BorderType::Back}.SerializedValue()});
    return places;
}

std::string WallSectorId::ToString() const {
    return Format("{0}/{1} at {2}:{3}", NameOf(type), NameOf(rotation), roomBlock.x, roomBlock.y);
}

void WallSector::SetTexture(std::string recipe) {
    const Shared<Json> file = Resources::Load<Json>("world/recipes/walls/" + recipe);
    // A recipe that does not load leaves the old paint and its name as they were.
    if (!file) return;
    texture_ = std::move(recipe);
    paint_ = file;

    Paint slots;
    for (const auto& [slot, color] : (*file)["slots"].Members()) slots.emplace_back(slot, color.Text());
    if (const auto piece = GetObject().Parent()->Get<ModelInstance>()) piece->PaintPart(part(), std::move(slots));
    if (const auto pattern = GetObject().Get<ModelInstance>()) {
        pattern->recipe.Set((*file)["shapes"].Size() ? texture_ : std::string());
        pattern->Refresh();
    }
}

bool WallSector::IsCurrentlyVisible() const {
    // Without an AutoHider above it, a segment counts as visible.
    const auto wall = GetObject().GetAbove<AutoHider>();
    return !wall || !wall->IsOpen();
}

}
