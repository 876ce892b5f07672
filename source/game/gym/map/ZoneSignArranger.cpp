#include "game/gym/map/ZoneSignArranger.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Screen.h"
#include "game/gym/camera/GlobalViewData.h"
#include "game/gym/map/ZoneSign.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/overhead/OverheadUIIcon.h"
#include "game/ui/views/ScreenBox.h"
#include "game/ui/windows/GUIRoot.h"

#include <limits>

namespace Quillfen::Liftora {

namespace {
Area Grown(const Area& box, Vector2 by) { return {box.least - by, box.most + by}; }

/*  The middle of a box of this half size that lies within the screen, overlaps nothing that is taken,
    and costs least. The best place touches the wanted one, the screen's edge or a taken box along each
    axis, so only those are tried.  */
template <class Cost>
Vector2 FindFreePlace(Vector2 wanted, Vector2 half, const Area& screen, std::span<const Area> taken, Cost cost) {
    const Area within = Grown(screen, -half);
    const auto candidate = [&](size_t number, int axis) {
        constexpr float clearance = 0.5f; // pixels, so that rounding does not make neighbours overlap
        float place = wanted[axis];
        if (number > 0) {
            const Area blocked = Grown(taken[(number - 1) / 2], half + clearance);
            place = (number % 2 ? blocked.least : blocked.most)[axis];
        }
        return std::max(within.least[axis], std::min(place, within.most[axis]));
    };
    Vector2 best(candidate(0, 0), candidate(0, 1));
    float leastCost = std::numeric_limits<float>::max();
    for (size_t column = 0; column <= 2 * taken.size(); ++column)
        for (size_t row = 0; row <= 2 * taken.size(); ++row) {
            const Vector2 place(candidate(column, 0), candidate(row, 1));
            const float price = cost(place);
            const auto isInTheWay = [box = Grown({place, place}, half)](const Area& each) {
                return each.Overlaps(box);
            };
            if (price >= leastCost || std::ranges::any_of(taken, isInTheWay)) continue;
            if (place == wanted) return place;
            best = place;
            leastCost = price;
        }
    return best;
}

/*  Returns the place of the sign's zone that is on the screen and nearest to the sign's own.  */
std::optional<Vector2> PlaceInSight(const ZoneSign& sign, Vector2 own, const Area& screen) {
    std::optional<Vector2> nearest;
    for (const Vector3& place : sign.Places()) {
        const Vector2 pixel(Camera::Main()->ToScreen(place));
        if (screen.Contains(pixel) && (!nearest || glm::distance(pixel, own) < glm::distance(*nearest, own)))
            nearest = pixel;
    }
    return nearest;
}

bool IsAlwaysFound(const ZoneSign& sign) { return sign.Zone() == GameZone::Gym; }
}

void ZoneSignArranger::OnUpdate() {
    if (!globalViewData->IsGlobalViewEnabled() || !Camera::Main()) return;
    if (hud_.empty())
        for (HudElement* element : GUIRoot::Hud().GetAll<HudElement>()) hud_.emplace_back(element);
    taken_.clear();
    for (const Handle<HudElement>& element : hud_)
        if (element && element->GetObject().IsActiveInScene()) taken_.push_back(ScreenBoxOf(element->GetObject()));

    signs_.clear();
    for (const SceneObject* child : GetObject().Children())
        if (const auto sign = child->Get<ZoneSign>()) signs_.push_back(sign);
    // The HUD pushes them down from the top of the screen, so whoever stands highest chooses first, after the gym.
    std::ranges::sort(signs_, std::greater(), [](const ZoneSign* sign) {
        return std::pair(IsAlwaysFound(*sign), Camera::Main()->ToScreen(sign->Places().front()).y);
    });
    const Area screen = Screen::Current().SafeArea();
    for (const ZoneSign* sign : signs_) Arrange(*sign, screen);
}

void ZoneSignArranger::Arrange(const ZoneSign& zoneSign, const Area& screen) {
    constexpr float inertia = 0.3f; // a sign keeps its place while no other is clearly better
    const float scale = Screen::Current().Scale();
    OverheadUIIcon& sign = *zoneSign.GetObject().Get<OverheadUIIcon>();
    const Vector2 home(Camera::Main()->ToScreen(sign.WorldPosition()));
    const std::optional<Vector2> wanted = PlaceInSight(zoneSign, home, Grown(screen, Vector2(reach() * scale)));
    sign.WorldPositionProvider()->SetProviderEnabled(wanted.has_value());
    if (!wanted) return;

    Rectangle& rectangle = *sign.GetObject().GetRectangle();
    if (!sign.IsPlaced()) rectangle.LayOutNow();
    const Vector2 half = rectangle.Size() / 2.0f * scale, now = home + sign.screenPositionShift * scale;
    const Vector2 onTop = *wanted + Vector2(0, half.y); // so that it hides nothing of what it names
    const auto cost = [&](Vector2 place) { return glm::distance(place, onTop) + inertia * glm::distance(place, now); };
    const Vector2 place = FindFreePlace(onTop, half + gap() * scale, screen, taken_, cost);
    const auto isNear = [&](const Vector3& part) {
        const Vector2 pixel(Camera::Main()->ToScreen(part));
        return glm::length(glm::max(glm::abs(place - pixel) - half, 0.0f)) <= farthest() * scale;
    };
    if (!IsAlwaysFound(zoneSign) && std::ranges::none_of(zoneSign.Places(), isNear))
        return sign.WorldPositionProvider()->SetProviderEnabled(false);
    taken_.push_back(Grown({place, place}, half));
    const float share = sign.IsPlaced() ? 1 - std::exp(-glide() * Clock::Current().UnscaledFrameTime()) : 1;
    sign.screenPositionShift = glm::mix(sign.screenPositionShift, (place - home) / scale, share);
}

}
