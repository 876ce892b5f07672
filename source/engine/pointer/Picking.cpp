/*
 * Finds what lies under a pixel and puts it in the order in which it would be touched. Elements
 * goes through the trees of the canvases with a ray and sorts what it meets by drawing order, back
 * to front, then turns the lists round. All starts from that result and appends the bodies that
 * the ray casters of the cameras meet. Nothing is merged by distance: the interface comes before
 * the bodies, and the bodies of one camera before those of the next.
 */
#include "engine/pointer/Picking.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Screen.h"
#include "engine/interface/widgets/Group.h"
#include "engine/interface/widgets/Scroll.h"
#include "engine/interface/widgets/WidgetSurface.h"
#include "engine/objects/World.h"
#include "engine/pointer/Colliders.h"
#include "engine/pointer/Raycaster.h"

#include <algorithm>
#include <array>
#include <ranges>

namespace engine {

namespace {
using DrawingOrder = std::pair<SortingLayer, int>;

/*  Beyond the ends of a scroll nothing of it is seen; at its sides things may stick out.  */
bool IsScrolledAway(const SceneObject& object, const Vector2& point) {
    // Only an axis that scrolls is tested; on the other one the middle of the box stands in for
    // the point. With a box from (0, 0) to (100, 300) that scrolls along y, (150, 200) is tested
    // as (50, 200) and stays, while (50, 320) is beyond the end.
    const auto scroll = object.Get<Scroll>();
    if (!scroll) return false;
    const Area box = object.GetRectangle()->Bounds();
    return !box.Contains({scroll->Axes().x ? point.x : box.Middle().x, scroll->Axes().y ? point.y : box.Middle().y});
}

/*  Goes through a canvas as it is drawn, back to front.  */
class CanvasSearch {
public:
    CanvasSearch(const Ray& ray, std::vector<std::pair<DrawingOrder, PointerHit>>& found)
        : ray_(ray)
        , found_(found) {}

    void Visit(SceneObject& object, DrawingOrder order) {
        const Rectangle* const rectangle = object.GetRectangle();
        if (!object.IsActive() || !rectangle) return;
        if (const auto canvas = object.Get<Canvas>()) {
            if (!canvas->Acts()) return;
            order = canvas->DrawingOrder();
        }
        const auto point = rectangle->PointUnder(ray_);
        const bool isInside = point && rectangle->Contains(*point);
        if (isInside && !rectangle->IsEmpty() && Group::CatchesTouch(object)) {
            const PointerHit hit{&object, object.transform.PointToWorld({*point, 0}), nullptr};
            // Equal orders go behind those already found: with 1, 1, 3 in the list, another 1
            // becomes the third. So a child, visited after its parent, lies above it once the list
            // is turned round.
            const auto place = std::ranges::upper_bound(found_, order, {}, [](const auto& each) { return each.first; });
            found_.insert(place, {order, hit});
        }
        const auto surface = object.Get<WidgetSurface>();
        // What sticks out of a surface that cuts is not seen, so a point outside rules out the
        // whole branch. Without cutting, children are searched even there.
        if (surface && surface->cut().cuts && !isInside) return;
        if (point && IsScrolledAway(object, *point)) return;
        for (SceneObject* child : object.Children()) Visit(*child, order);
    }

private:
    const Ray ray_;
    std::vector<std::pair<DrawingOrder, PointerHit>>& found_;
};

constexpr float fingerWidth = 0.02f; /* of the screen's height */

std::array<Ray, 5> RaysUnder(const Vector2& pixel, const Camera& camera) {
    // Half the width to each side: 10 pixels on a screen that is 1000 high.
    const float reach = Screen::Current().Size().y * fingerWidth / 2;
    return {camera.RayThrough(pixel), camera.RayThrough(pixel + Vector2(reach, 0)),
            camera.RayThrough(pixel - Vector2(reach, 0)), camera.RayThrough(pixel + Vector2(0, reach)),
            camera.RayThrough(pixel - Vector2(0, reach))};
}

/*  The body of a thing is a box, so that one hits it between its bars too. But whoever is seen through a rack is
    meant, and not the rack. The floor behind it never is.  */
void PutWhatIsSeenFirst(std::vector<RaycastHit>& hits, const std::array<Ray, 5>& finger) {
    const auto isBackground = [](const RaycastHit& hit) { return hit.body->IsBackground(); };
    // With nothing but background behind the first hit, or nothing at all, nobody could take its
    // place.
    if (hits.empty() || std::ranges::all_of(hits | std::views::drop(1), isBackground)) return;
    auto seen = hits.end();
    float nearest = Colliders::endless;
    // Relies on hits that come nearest first. If no ray meets the bars of a rack whose box begins
    // at 5, nearest stays endless; someone seen at 7 behind it then leads, and a box that begins
    // at 8 ends the search.
    for (auto hit = hits.begin(); hit != hits.end() && hit->distance < nearest; ++hit) {
        for (const Ray& ray : finger) {
            const float distance = hit->body->MeetWhatIsSeen(ray).value_or(Colliders::endless);
            if (distance >= nearest) continue;
            nearest = distance;
            seen = hit;
        }
    }
    if (seen != hits.end() && !seen->body->IsBackground()) std::rotate(hits.begin(), seen, seen + 1);
}
}

std::vector<PointerHit> Picking::Elements(const Vector2& pixel) {
    std::vector<std::pair<DrawingOrder, PointerHit>> inWorld, onScreen;
    for (const Canvas* canvas : World::FindAll<Canvas>()) {
        // Visit comes to such a canvas through the tree above it; a search of its own would find
        // its elements twice.
        if (canvas->IsPart()) continue;
        const Viewer* const viewer = canvas->SeenBy();
        if (canvas->IsInWorld() && !viewer) continue;
        CanvasSearch search(Rectangle::RayThrough(pixel, viewer), canvas->IsInWorld() ? inWorld : onScreen);
        search.Visit(canvas->GetObject(), canvas->DrawingOrder());
    }
    std::vector<PointerHit> hits;
    for (auto* const found : {&onScreen, &inWorld})
        std::transform(found->rbegin(), found->rend(), std::back_inserter(hits),
                       [](const auto& each) { return each.second; });
    return hits;
}

std::vector<PointerHit> Picking::All(const Vector2& pixel, const SceneObject* meant) {
    std::vector<PointerHit> hits = Elements(pixel);
    const std::vector<Camera*> cameras = Camera::All();
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        const auto caster = (*camera)->GetObject().Get<Raycaster>();
        if (!caster || !caster->Acts()) continue;
        const std::array<Ray, 5> finger = RaysUnder(pixel, **camera);
        std::vector<RaycastHit> bodies = Colliders::Current().CastAll(finger.front(), 0, caster->layers());
        if (caster->filter)
            std::erase_if(bodies, [&](const RaycastHit& hit) { return !caster->filter(hit.body->GetObject()); });
        // Whoever is meant goes before nearer bodies of this camera, unless the filter has removed
        // him. No body has a null address, so when nobody is meant, what is seen decides.
        const auto first =
            std::ranges::find(bodies, meant, [](const RaycastHit& hit) { return &hit.body->GetObject(); });
        if (first != bodies.end())
            std::rotate(bodies.begin(), first, first + 1);
        else
            PutWhatIsSeenFirst(bodies, finger);
        for (const RaycastHit& hit : bodies) hits.push_back({&hit.body->GetObject(), hit.point, caster});
    }
    return hits;
}

}
