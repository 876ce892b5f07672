/*
 * Chooses places for the signs, frame by frame, while the global view is on. OnUpdate starts from
 * the areas of the HUD, FindHouses lists the houses in sight, and FindPlace serves one house after
 * another; each chosen place joins taken_, so later signs keep clear of earlier ones. Places are
 * weighed as lengths in pixels, and the cheapest free one wins. Once the picture rests the choice
 * is kept in places_, while Move still glides the signs there in each frame.
 */
#include "game/gym/map/ZoneSignArranger.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Screen.h"
#include "engine/interface/widgets/WidgetSurface.h"
#include "game/gym/camera/GlobalViewData.h"
#include "game/gym/map/ZoneSign.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/overhead/OverheadUIIcon.h"
#include "game/ui/windows/GUIRoot.h"

#include <limits>

namespace Quillfen::Liftora {

namespace {
Area Grown(const Area& box, Vector2 by) { return {box.least - by, box.most + by}; }
Area Around(const Vector2& middle, const Vector2& half) { return {middle - half, middle + half}; }
/*  The pixel at which the middle of the sign is now.  */
Vector2 PlaceOf(const ZoneSign& sign) {
    const OverheadUIIcon& icon = *sign.GetObject().Get<OverheadUIIcon>();
    return Vector2(Camera::Main()->ToScreen(icon.WorldPosition())) +
           icon.screenPositionShift * Screen::Current().Scale();
}
float Distance(const Area& box, const Vector2& point) {
    return glm::distance(point, glm::clamp(point, box.least, box.most));
}
}

void ZoneSignArranger::OnUpdate() {
    if (!globalViewData->IsGlobalViewEnabled() || !Camera::Main()) return;
    taken_ = GUIRoot::Hud().Covered();
    FindHouses();
    // LookWhetherMoving stands first because it must run in each of these frames. The places are
    // chosen once more in the first frame of rest, now with the resting inertia, since isMoving_
    // is false by then.
    if (const bool wasMoving = isMoving_; LookWhetherMoving() || wasMoving) {
        places_.clear();
        for (const House& house : houses_) {
            places_.push_back(FindPlace(house));
            if (places_.back()) taken_.push_back(Around(*places_.back(), house.half));
        }
    }
    for (size_t at = 0; at < houses_.size(); ++at) Move(houses_[at], places_[at]);
}

void ZoneSignArranger::FindHouses() {
    houses_.clear();
    const View view = Camera::Main()->GetView();
    const float scale = Screen::Current().Scale(), least = leastSeen() * scale;
    for (const SceneObject* child : GetObject().Children()) {
        const auto sign = child->Get<ZoneSign>();
        if (!sign) continue;
        const std::optional<Outline> outline = sign->Shape().OnScreen(view);
        const Area bounds = outline ? outline->Bounds() : Area();
        const Area seen = outline ? outline->Within({Vector2(0), Screen::Current().Size()}).Bounds() : Area();
        // A house that is wholly on the screen counts however small it is. Of one that is cut off,
        // both sides of the visible part must exceed the limit: with 80 pixels, a part of 300 by
        // 60 is not enough.
        const bool isSeen = outline && (seen == bounds || std::min(seen.Size().x, seen.Size().y) > least);
        OverheadUIIcon& icon = *child->Get<OverheadUIIcon>();
        // Set before the skip, so that a house which leaves the view loses its sign too.
        icon.WorldPositionProvider()->SetProviderEnabled(isSeen);
        if (!isSeen) continue;
        if (!icon.IsPlaced()) child->GetRectangle()->LayOutNow();
        houses_.push_back({sign, *outline, bounds, seen, child->GetRectangle()->Size() / 2.0f * scale});
    }
    // The HUD pushes them down from the top of the screen, so whoever stands highest chooses first, after the gym.
    std::ranges::sort(houses_, std::greater(), [](const House& house) {
        return std::pair(house.sign->Zone() == GameZone::Gym, house.seen.most.y);
    });
}

bool ZoneSignArranger::LookWhetherMoving() {
    constexpr double secondsToRest = 0.25; // a finger that pans may pause for some frames
    std::swap(given_, givenBefore_);
    // Here taken_ holds the HUD alone. With the signs' own places in it, each new choice would
    // count as a movement.
    given_ = taken_;
    for (const House& house : houses_) {
        given_.push_back(house.bounds);
        // No real area: it packs a corner of the outline and the half size, so that a sign of
        // another size also counts as a change.
        given_.push_back({house.outline.Corners().front(), house.half});
    }
    const double now = Clock::Current().RealTime();
    if (given_ != givenBefore_) movedAt_ = now;
    return isMoving_ = now - movedAt_ < secondsToRest;
}

/*  Besides places around the house, those are tried that touch another sign or an element of the HUD: first the near
    ones, and all of them if the house stands in a crowd.  */
std::optional<Vector2> ZoneSignArranger::FindPlace(const House& house) {
    constexpr float steps[] = {0.25f, 0.5f, 0.75f, 1, 1.5f, 2, 2.5f}; // in halves of the sign, to each side
    constexpr float clearance = 0.5f; // pixels, so that rounding does not make neighbours overlap
    const float scale = Screen::Current().Scale(), distance = tail() * scale;
    const Vector2 &half = house.half, room = half + gap() * scale;
    const Vector2 wanted(house.seen.Middle().x, house.seen.most.y + half.y + distance);
    const Area within = Grown(Screen::Current().SafeArea(), -room);
    std::optional<Vector2> best;
    for (const float reach : {4.0f, std::numeric_limits<float>::max()}) {
        for (const int axis : {0, 1}) {
            std::vector<float>& places = try_[axis];
            places.assign({wanted[axis], house.seen.least[axis] - half[axis] - distance,
                           house.seen.most[axis] + half[axis] + distance});
            for (const float step : steps)
                for (const float way : {-step, step}) places.push_back(wanted[axis] + way * half[axis]);
            // Just before and just behind each obstacle: with a half of 50 and a gap of 10, a box
            // from 100 to 200 gives 39.5 and 260.5.
            for (const Area& box : taken_)
                for (const float place :
                     {box.least[axis] - room[axis] - clearance, box.most[axis] + room[axis] + clearance})
                    if (std::abs(place - wanted[axis]) < reach * half[axis]) places.push_back(place);
            if (isMoving_) places.push_back(PlaceOf(*house.sign)[axis]);
            // On a safe area too small for the sign the bounds cross, which std::clamp forbids;
            // this order then yields the least edge.
            for (float& place : places) place = std::max(within.least[axis], std::min(place, within.most[axis]));
        }
        best = FindBestOf(try_[0], try_[1], house, wanted);
        if (best) break;
    }
    return best;
}

std::optional<Vector2> ZoneSignArranger::FindBestOf(std::span<const float> columns, std::span<const float> rows,
                                                    const House& house, const Vector2& wanted) const {
    constexpr float centring = 0.25f, sinking = 0.3f;
    // A sign keeps its place while no other is clearly better. While the map moves it goes only where it must.
    const bool isNew = !house.sign->GetObject().Get<OverheadUIIcon>()->IsPlaced();
    // At scale 1 and at rest, a move of 40 pixels costs 12, and from about 83 pixels on the cost
    // stays at 25. In motion those 40 cost 80.
    const float inertia = isNew ? 0 : isMoving_ ? 2 : 0.3f, mostInertia = isMoving_ ? 1000 : 25;
    const float scale = Screen::Current().Scale();
    const Vector2 top(wanted.x, house.seen.most.y), now = PlaceOf(*house.sign);
    std::optional<Vector2> best;
    float leastCost = std::numeric_limits<float>::max();
    for (const float x : columns)
        for (const float y : rows) {
            const Vector2 place(x, y);
            const Area sign = Around(place, house.half);
            float cost = Distance(sign, top) + centring * glm::distance(place, wanted) +
                         sinking * std::max(wanted.y - y, 0.0f) +
                         std::min(inertia * glm::distance(place, now), mostInertia * scale);
            // Hidden only adds to the cost, so a place that is already too dear is dropped before
            // it is tested against areas and houses. A tie keeps the earlier place.
            if (cost >= leastCost) continue;
            const auto isInTheWay = [box = Grown(sign, Vector2(gap() * scale))](const Area& each) {
                return each.Overlaps(box);
            };
            if (std::ranges::any_of(taken_, isInTheWay)) continue;
            cost += Hidden(house, sign);
            if (cost >= leastCost) continue;
            best = place;
            leastCost = cost;
        }
    return best;
}

float ZoneSignArranger::Hidden(const House& house, const Area& sign) const {
    constexpr float ownHouse = 1500, otherHouse = 200; // units of the canvas
    constexpr float strip = 2;                         // of another house, as high as the sign, by its length
    const float scale = Screen::Current().Scale();
    float hidden = 0;
    // The own house is known by its address, so the argument must refer to an element of houses_,
    // not to a copy.
    for (const House& each : houses_) {
        if (!each.bounds.Overlaps(sign)) continue;
        // At scale 1, half of the own house costs 750. Half of another costs 100, and if that half
        // is 5000 square pixels under a sign 50 high, 200 more.
        const float size = each.outline.Within(sign).Size(), share = size / each.outline.Size();
        hidden +=
            &each == &house ? ownHouse * scale * share : otherHouse * scale * share + strip * size / sign.Size().y;
    }
    return hidden;
}

void ZoneSignArranger::Move(const House& house, const std::optional<Vector2>& place) const {
    OverheadUIIcon& icon = *house.sign->GetObject().Get<OverheadUIIcon>();
    if (!place) return icon.WorldPositionProvider()->SetProviderEnabled(false);
    // The share covered in a given time does not depend on the frame rate: with a glide of 10, one
    // frame of 0.1 s covers 63 percent of the way, and so do two of 0.05 s. A sign not yet placed
    // jumps.
    const float share = icon.IsPlaced() ? 1 - std::exp(-glide() * Clock::Current().UnscaledFrameTime()) : 1;
    const Vector2 now = PlaceOf(*house.sign), way = (*place - now) * share;
    icon.screenPositionShift += way / Screen::Current().Scale();
    PointTail(house, now + way);
}

void ZoneSignArranger::PointTail(const House& house, const Vector2& middle) const {
    constexpr float corner = 32; // units of the canvas in which an edge is round, and half of the tail
    const Vector2 &half = house.half, way = house.seen.Middle() - middle;
    const Vector2 beyond = glm::abs(way) - half;
    Vector2 at(0);
    if (beyond.x > 0 || beyond.y > 0) {
        // The tail leaves by the edge beyond which the house lies farthest. At halves of 100 and
        // 40, scale 1 and a way of (30, -120), the excess is (-70, 80): the lower edge, and tailAt
        // becomes (0.65, 0).
        const int across = beyond.y > beyond.x ? 1 : 0, along = 1 - across;
        const float most = std::max(half[along] - corner * Screen::Current().Scale(), 0.0f);
        at[across] = way[across] < 0 ? -1 : 1;
        at[along] = std::clamp(way[along], -most, most) / half[along];
    }
    house.sign->GetObject().Get<WidgetSurface>()->tailAt.Set((at + 1.0f) / 2.0f);
}

}
