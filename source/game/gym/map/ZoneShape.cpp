/*
 * Measures a zone by the point that lies farthest out in each of 26 directions, then makes an
 * outline from where those points fall on the screen. The constructor picks the models that count
 * and feeds them to Add, which goes on to single vertices only if the model's box reaches beyond
 * what is known. OnScreen reads the stored points and changes nothing, so it can be called anew
 * for each view.
 */
#include "game/gym/map/ZoneShape.h"

#include "engine/drawing/Model.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/interface/Screen.h"
#include "engine/objects/SceneObject.h"
#include "game/gym/rooms/RoomConductor.h"

#include <limits>

namespace Quillfen::Liftora {

namespace {
constexpr auto directionsToAllSides = [] {
    // Three values on each of three axes make 27 combinations, and leaving out the middle gives
    // 26. ZoneShape::directions must be the same number, as it bounds the loops over this table.
    std::array<std::array<float, 3>, 26> all{};
    size_t count = 0;
    for (int x = -1; x <= 1; ++x)
        for (int y = -1; y <= 1; ++y)
            for (int z = -1; z <= 1; ++z)
                if (x || y || z) all[count++] = {float(x), float(y), float(z)};
    return all;
}();

// The directions are not of unit length: {1, 1, 0} with the point {2, 3, 4} gives 5. That does no
// harm, since distances are compared only within one direction.
float Along(size_t direction, const Vector3& point) {
    const auto& [x, y, z] = directionsToAllSides[direction];
    return x * point.x + y * point.y + z * point.z;
}
}

ZoneShape::ZoneShape(const SceneObject& place) {
    outermost_.fill(place.transform.Position());
    // Starting from the lowest float lets the first point win in each direction, even where its
    // distance is negative.
    distances_.fill(std::numeric_limits<float>::lowest());
    const std::vector<ModelInstance*> things = place.GetAllBelow<ModelInstance>();
    const auto room = place.Get<RoomConductor>();
    const auto isOpen = [&](const ModelInstance* thing) {
        return room && room->IsInZone(RoomZone::wholeRoom, thing->GetTransform().Position());
    };
    // This has to be known before anything is added: with no open part, or no room at all,
    // everything below the place counts.
    const bool hasOpenPart = std::ranges::any_of(things, isOpen);
    for (const ModelInstance* thing : things)
        if (!hasOpenPart || isOpen(thing)) Add(*thing);
}

/*  Most things of a room stand within what is known already, and need no look at their meshes.  */
void ZoneShape::Add(const ModelInstance& thing) {
    const std::shared_ptr<const Model> model = thing.GetModel();
    if (!model) return;
    const Matrix& place = thing.GetTransform().ToWorld();
    const Box box = model->bounds.Moved(place);
    bool reachesBeyond = false;
    // The bits of the number choose the corner: 5 takes most x, least y and most z. A box reaches
    // farthest along any direction at one of its corners, so these eight are enough.
    for (int corner = 0; corner < 8 && !reachesBeyond; ++corner)
        reachesBeyond = ReachesBeyond({corner & 1 ? box.most.x : box.least.x, corner & 2 ? box.most.y : box.least.y,
                                       corner & 4 ? box.most.z : box.least.z});
    if (!reachesBeyond) return;
    for (const Vertex& vertex : model->coarse.vertices) Add(Vector3(place * Vector4(vertex.place, 1)));
}

bool ZoneShape::ReachesBeyond(const Vector3& point) const {
    for (size_t direction = 0; direction < directions; ++direction)
        if (Along(direction, point) > distances_[direction]) return true;
    return false;
}

void ZoneShape::Add(const Vector3& point) {
    for (size_t direction = 0; direction < directions; ++direction)
        if (const float distance = Along(direction, point); distance > distances_[direction]) {
            distances_[direction] = distance;
            outermost_[direction] = point;
        }
}

std::optional<Outline> ZoneShape::OnScreen(const View& view) const {
    const ScreenFacts& screen = Screen::Current().Facts();
    std::array<Vector2, directions> pixels;
    for (size_t at = 0; at < directions; ++at) {
        const Vector3 pixel = view.ToScreen(outermost_[at], screen.width, screen.height);
        // One point too near drops the whole outline, as the remaining points would draw it too
        // small.
        if (pixel.z < view.nearest) return std::nullopt;
        pixels[at] = pixel;
    }
    const Outline outline(pixels);
    return outline.IsEmpty() ? std::nullopt : std::optional(outline);
}

}
