/*
 * Moves overhead bubbles apart so that they hide less of each other, of the heads below them and
 * of things to be avoided. A bubble's step is its shift from home, in units of its own size.
 * ChooseStep picks it from a fixed table by cost, LookWhetherCrowdedOut then judges the overlap
 * that is left, and ClimbOver stacks a bubble above others instead. The step and isCrowdedOut
 * carry over from call to call and make the outcome steady; as bubbles read each other's present
 * state, the order in which they are handled matters.
 */
#include "game/ui/overhead/OverheadSpacing.h"

#include "engine/drawing/Camera.h"

namespace Quillfen::Liftora {

namespace {
/*  Farther away, nobody could tell whose bubble it is.  */
constexpr Vector2 bubbleSteps[] = {{0, 0},     {-0.28f, 0},    {0.28f, 0},     {-0.55f, 0},     {0.55f, 0},
                                   {0, 0.42f}, {0, 0.84f},     {-0.5f, 0.42f}, {0.5f, 0.42f},   {-0.85f, 0},
                                   {0.85f, 0}, {-0.5f, 0.84f}, {0.5f, 0.84f},  {-0.85f, 0.42f}, {0.85f, 0.42f},
                                   {0, 1.26f}, {-0.5f, 1.26f}, {0.5f, 1.26f},  {-1.1f, 0},      {1.1f, 0}};

/*  The costs of a place: to hide all of a bubble, a head or a thing; to be one size from home; and to move at all.  */
constexpr float bubbleCost = 4, headCost = 1.2f, avoidedCost = 8, stepCost = 0.55f, changeCost = 0.1f;

/*  A bubble of which a larger share is covered is crowded out, until no more than the smaller one is.  */
constexpr float mostCovered = 0.35f, leastCrowded = 0.2f;

/*  The tail, which lies below a bubble's body, has this share of its height.  */
constexpr float tailShare = 0.2f;

// The home without its tail, shifted by the step and widened to the right by what stands beside
// it. A home from (0, 0) to (100, 50) with step (0.28, 0) gives (28, 10) to (128, 50).
Area BodyAt(const OverheadBubble& bubble, const Vector2& step) {
    const Vector2 size = bubble.home.Size();
    return {bubble.home.least + size * (step + Vector2(0, tailShare)),
            bubble.home.most + size * (step + Vector2(bubble.beside, 0))};
}

Area HeadBelow(const Area& home) {
    const Vector2 size = home.Size(), foot(home.Middle().x, home.least.y);
    return {foot - size * Vector2(0.22f, 0.45f), foot + size * Vector2(0.22f, 0)};
}
}

Area MiddleOnScreen(const Box& bounds, const Camera& camera) {
    constexpr float share = 0.35f;
    const Vector2 middle(camera.ToScreen(bounds.Middle()));
    // Each corner lies 0.35 of the full size from the middle, so 70% of the box counts in each
    // direction. The upper four are enough, since the lower ones mirror them through the middle.
    Vector2 half(0);
    for (const Vector3& corner : {Vector3(1, 1, 1), Vector3(1, 1, -1), Vector3(-1, 1, 1), Vector3(-1, 1, -1)})
        half = glm::max(half,
                        glm::abs(Vector2(camera.ToScreen(bounds.Middle() + bounds.Size() * corner * share)) - middle));
    return {middle - half, middle + half};
}

float ShareHidden(const Area& thing, const Area& cover) {
    if (!thing.Overlaps(cover)) return 0;
    const Vector2 shared = glm::min(thing.most, cover.most) - glm::max(thing.least, cover.least);
    // The measure is the smaller width times the smaller height, not the area of the thing, so
    // swapping the two changes nothing. A cover of 40 by 50 inside a thing of 100 by 50 gives 1.
    // The floor of 1 prevents a division by zero.
    const Vector2 smaller = glm::min(thing.Size(), cover.Size());
    return shared.x * shared.y / std::max(smaller.x * smaller.y, 1.0f);
}

Area OverheadBubble::Place() const { return BodyAt(*this, step); }

bool OverheadBubble::IsCovered(std::span<const Area> things, const Area& screen) const {
    OverheadBubble alone = *this;
    alone.beside = 0;
    const Area body = alone.Place();
    const float seen = ShareHidden(body, screen);
    float covered = 0;
    for (const Area& thing : things) covered = std::max(covered, ShareHidden(body, thing));
    // Only the largest single cover counts, not the sum. With 0.9 on the screen and 0.45 covered,
    // 0.45 is left and the bubble is covered; one wholly off the screen is covered even without
    // things.
    return seen - covered < 0.5f;
}

bool OverheadBubble::Hides(std::span<const Area> things) const {
    return std::ranges::any_of(things,
                               [place = Place()](const Area& thing) { return ShareHidden(thing, place) > 0.3f; });
}

void OverheadBubble::ChooseStep(std::span<OverheadBubble* const> all, std::span<const Area> avoided) {
    // A bubble that is not at rest goes home, and the others take no account of it.
    if (!isAtRest) {
        step = Vector2(0);
        return;
    }
    std::array<Area, std::size(bubbleSteps)> places;
    std::array<float, std::size(bubbleSteps)> costs;
    for (size_t at = 0; at < costs.size(); ++at) {
        const Vector2& each = bubbleSteps[at];
        places[at] = BodyAt(*this, each);
        // Leaving the present place costs 0.1 extra, which stops flickering between places of
        // nearly equal cost. A free home still wins over a step of 0.28, at 0.1 against 0.154.
        // After ClimbOver the step may not be in the table, and then all places bear the extra
        // cost.
        costs[at] = stepCost * glm::length(each) + (each == step ? 0 : changeCost);
    }

    // Spans all places in the table, whose farthest steps are 1.1 sideways and 1.26 up. A longer
    // step in the table needs a wider reach here, or things near it would be overlooked.
    const Area reach{home.least - home.Size() * Vector2(1.1f, 0),
                     home.most + home.Size() * Vector2(1.1f + beside, 1.3f)};
    const auto avoid = [&](const Area& thing, float cost) {
        if (!thing.Overlaps(reach)) return;
        for (size_t at = 0; at < costs.size(); ++at) costs[at] += cost * ShareHidden(thing, places[at]);
    };
    for (const OverheadBubble* other : all) {
        if (other == this || !other->isAtRest) continue;
        // A bubble that pays ignores those that do not, but their heads still count.
        if (other->pays || !pays) avoid(other->Place(), bubbleCost);
        avoid(HeadBelow(other->home), headCost);
    }
    for (const Area& thing : avoided) avoid(thing, avoidedCost);

    // The first of equal costs wins, so the table's order decides: left comes before right.
    step = bubbleSteps[std::ranges::min_element(costs) - costs.begin()];
}

void OverheadBubble::LookWhetherCrowdedOut(std::span<OverheadBubble* const> all) {
    // The two limits keep it from blinking: at a share of 0.3 a visible bubble stays and a crowded
    // out one stays out.
    const float most = isCrowdedOut ? leastCrowded : mostCovered;
    const auto hidesIt = [&, place = Place()](const OverheadBubble* other) {
        // Equal ranks never crowd each other out, which also excludes the bubble itself. The
        // other's isCrowdedOut is read as it stands, so higher ranks should be looked at first.
        return other->rank > rank && other->isAtRest && !other->isCrowdedOut &&
               ShareHidden(place, other->Place()) > most;
    };
    isCrowdedOut = std::ranges::any_of(all, hidesIt);
}

// Here the tail counts and what stands beside does not. The others must not include this bubble:
// it would overlap its own place on every turn and the loop would not end.
void OverheadBubble::ClimbOver(std::span<const OverheadBubble* const> others) {
    const auto whole = [](const OverheadBubble& bubble) {
        const Vector2 shift = bubble.step * bubble.home.Size();
        return Area{bubble.home.least + shift, bubble.home.most + shift};
    };
    Area place = whole(*this);
    const auto covered = [&] {
        return std::ranges::find_if(others, [&](const OverheadBubble* each) { return whole(*each).Overlaps(place); });
    };
    for (auto other = covered(); other != others.end(); other = covered()) {
        const float height = home.Size().y, top = whole(**other).most.y;
        place.least.y = top;
        place.most.y = top + height;
        // With a home bottom at 0, a height of 50 and a top at 70 the step becomes 1.4, beyond the
        // table. The sideways part is kept.
        step.y = (top - home.least.y) / height;
    }
}

}
