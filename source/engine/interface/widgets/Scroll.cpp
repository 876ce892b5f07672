/*
 * Moves a content rectangle within its parent by finger, wheel or code. Positions are reckoned as
 * a Way, the distance gone from the beginning and the most there is to go, which Measure reads
 * from the rectangles and MoveBy turns back into a position. Drags move the content at once, while
 * OnLateUpdate gathers their speed for Roll to spend after the release. A part set by code waits
 * for OnLateUpdate too, and Tell passes each new part on to bindings and listeners.
 */
#include "engine/interface/widgets/Scroll.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/Texts.h"
#include "engine/time/Clock.h"

namespace engine {

namespace {
// The rates a second stand in exp(-rate * seconds), so the motion hardly depends on the frame
// rate. A fling of 1000 units a second still has about 135 after one second.
constexpr float slowing = 2;      /* a second: how much of its speed it loses */
constexpr float pull = 14;        /* a second: back from beyond an end */
constexpr float slowest = 20;     /* units a second, below which it stands */
constexpr float rounding = 0.01f; /* units that do not count */
constexpr float closest = 0.5f;   /* units from an end, where it is there */
constexpr float beyondEnd = 0.5f; /* how much of a drag counts there */
constexpr float memory = 10;      /* a second: how soon a drag forgets its former speed */
constexpr float wayOfNotch = 90;  /* units */
constexpr float wheelPull = 18;   /* a second: how soon it is where the wheel has sent it */
}

void Converter<ScrollAxes>::Read(const Json& from, ScrollAxes& into, Reading&) {
    const std::string& axes = from.Text();
    if (axes != "x" && axes != "y" && axes != "xy") Unexpected(from, "\"x\", \"y\" or \"xy\"");
    // In "x" the first and the last letter are the same, so y stays false; in "xy" each test finds
    // its own letter.
    into = {axes[0] == 'x', axes.back() == 'y'};
}
Json Converter<ScrollAxes>::Write(const ScrollAxes& value, Writing&) {
    return std::string(value.x ? "x" : "") + (value.y ? "y" : "");
}

SceneObject* Scroll::Content() const {
    if (SceneObject* const content = GetObject().Child("Viewport/Content")) return content;
    return GetObject().Children().empty() ? nullptr : GetObject().Children().front();
}

// Letting go keeps the speed of the drag, so without Stop a scroll taken from the player's hand
// would roll on.
void Scroll::SetFree(bool free) {
    isFree_ = free;
    if (free) return;
    LetGo();
    Stop();
}

// -------------------------------------------------------------------------------------------------- which part is seen

Vector2 Scroll::ReadPart(const Json& from) const {
    // Starts from the present part, so a single number changes one axis and leaves the other. What
    // is neither list nor number changes nothing.
    Vector2 part = scrolled_;
    if (from.IsList()) ReadJson(from, part);
    if (from.IsNumber()) (Axes().x ? part.x : part.y) = from.Float();
    return part;
}

Json Scroll::PartSetting::Write() const {
    const auto& [x, y] = scroll_.Axes();
    const Vector2& part = scroll_.Scrolled();
    return x && y ? WriteJson(part) : Json(x ? part.x : part.y);
}

bool Scroll::RunsBack() const {
    const SceneObject* const content = Axes().x && Texts::IsRightToLeft() ? Content() : nullptr;
    if (!content) return false;
    const auto& group = content->GetRectangle()->GetPlace().group;
    return !group || !group->keepsOrder;
}

void Scroll::OnWake() {
    // The flag remembers that the anchor is turned already, so waking again under the same
    // direction does not turn it back. An anchor at 0 goes to 1, one at 0.5 stays.
    if (std::exchange(isTurned_, RunsBack()) != isTurned_) // it grows from where it begins
        if (auto& anchor = Content()->GetRectangle()->EditPlace().anchor) anchor->x = 1 - anchor->x;
    if (!part_().IsNull()) SetScrolled(ReadPart(part_()));
}

// The copy's OnWake compares against this flag, and so turns its anchor only if the direction has
// changed since.
void Scroll::CopyFrom(const Component& other, const Copies&) {
    isTurned_ = static_cast<const Scroll&>(other).isTurned_;
}

// Only notes the part; ShowWanted moves the content in the next late update. Of several calls
// before that the last one counts, and Scrolled answers with it at once.
void Scroll::SetScrolled(const Vector2& part) {
    Stop();
    wanted_ = part;
}

void Scroll::ShowWanted() {
    // Cleared before Tell, so that Scrolled and the bindings it writes to see the part that was
    // reached.
    const auto part = std::exchange(wanted_, std::nullopt);
    if (!part) return;
    if (const SceneObject* const content = Content()) content->GetRectangle()->LayOutNow(); // it may be new
    const Way way = Measure();
    // The way still to go: with 400 units to scroll, 100 gone and a wanted y of 0.25, it is 0.75 *
    // 400 - 100 = 200. Without content all is zero, and MoveBy returns before it touches any.
    MoveBy(Vector2(part->x, 1 - part->y) * way.most - way.gone);
    Tell(*part);
}

void Scroll::Tell(const Vector2& part) {
    if (part == scrolled_) return;
    // Stored before anybody hears of it, so a listener that asks gets the new part, and one that
    // sets the same part again causes no second round.
    scrolled_ = part;
    WriteBack();
    change(part);
}

// ------------------------------------------------------------------------------------------------------------ movement

Scroll::Way Scroll::Measure() const {
    const SceneObject* const content = Content();
    const Rectangle* const inner = content ? content->GetRectangle() : nullptr;
    const Rectangle* const outer = inner ? inner->Parent() : nullptr;
    if (!outer) return {};
    const Edges& margin = inner->GetPlace().margin;
    const Area view = outer->Bounds(), body = inner->Bounds();
    const Vector2 at(content->transform.LocalPosition());
    // Margins count as content: a body 500 high with margins of 10 above and below, in a window of
    // 300, can go 220.
    const Vector2 size = body.Size() + Vector2(margin.left + margin.right, margin.top + margin.bottom);
    const float beyondLeft = view.least.x - at.x - body.least.x + margin.left;
    const float beyondRight = at.x + body.most.x + margin.right - view.most.x;
    return {{RunsBack() ? beyondRight : beyondLeft, at.y + body.most.y + margin.top - view.most.y},
            glm::max(size - view.Size(), Vector2(0))};
}

/*  What is smaller than the window may lie anywhere in it.  */
Vector2 Scroll::Way::Beyond() const {
    const auto beyond = [](float gone, float most) {
        // With nothing to scroll the lower bound follows gone when that is negative: at -30 it is
        // at rest. With 100 to scroll, -30 is 30 before the beginning and 120 is 20 past the end.
        const float way = gone - std::clamp(gone, most > 0 ? 0 : std::min(gone, 0.0f), most);
        return std::abs(way) > rounding ? way : 0;
    };
    return {beyond(gone.x, most.x), beyond(gone.y, most.y)};
}

// Upwards the part counts from the bottom, hence 1 minus. An axis with nothing to scroll reports
// its beginning, which also avoids a division by zero.
Vector2 Scroll::Way::Part() const { return {most.x > 0 ? gone.x / most.x : 0, most.y > 0 ? 1 - gone.y / most.y : 1}; }

Edges Scroll::Hidden() const {
    const Way way = Measure();
    const Vector2 axes(Axes().x, Axes().y);
    const Vector2 before = glm::max(way.gone, 0.0f) * axes;
    // With 300 to scroll and 100 gone, 100 lie before and 200 after. The clamp keeps content
    // pulled beyond an end from counting more than there is.
    const Vector2 after = glm::clamp(way.most - way.gone, Vector2(0), way.most) * axes;
    const auto [left, right] = RunsBack() ? std::pair(after.x, before.x) : std::pair(before.x, after.x);
    return {.left = left, .top = before.y, .right = right, .bottom = after.y};
}

void Scroll::MoveBy(const Vector2& way) {
    // Going on moves the content left, or right where it runs back, and always up along y. Axes
    // that are not set do not move.
    const Vector2 step(Axes().x ? (RunsBack() ? way.x : -way.x) : 0, Axes().y ? way.y : 0);
    if (step == Vector2(0)) return;
    Rectangle& content = *Content()->GetRectangle();
    content.SetPosition(content.Position() + step);
    LookChanged();
}

bool Scroll::Hears(PointerNotice notice) const {
    const bool isOfClick = notice == PointerNotice::Down || notice == PointerNotice::Up ||
                           notice == PointerNotice::Exit || notice == PointerNotice::Click;
    return !isOfClick && CanBeUsed();
}

void Scroll::OnDrag(PointerData& data) {
    // Both ends of the movement are converted before they are subtracted, since DragBy expects a
    // way in canvas units and not a point.
    DragBy(PointUnder(data.position) - PointUnder(data.position - data.movement));
}

void Scroll::Grab() {
    if (!CanBeUsed()) return;
    isGrabbed_ = true;
    Stop();
}

void Scroll::DragBy(const Vector2& way) {
    if (!isGrabbed_) return;
    // Measured before the step, so the resistance depends on where the content lay when the finger
    // moved: already beyond an end, 10 units of drag move it 5.
    const Way before = Measure();
    const Vector2 beyond = before.Beyond();
    Vector2 step(RunsBack() ? way.x : -way.x, way.y);
    for (const int axis : {0, 1}) {
        if (before.most[axis] == 0) step[axis] = 0; // all of it is seen
        if (beyond[axis] != 0) step[axis] *= beyondEnd;
    }
    dragged_ += step;
    MoveBy(step);
    Tell(Measure().Part());
}

// Keeps speed_, which Roll spends as the fling. Movement since the last late update is dropped.
void Scroll::LetGo() {
    isGrabbed_ = false;
    dragged_ = Vector2(0);
}

bool Scroll::TurnWheel(float notches) {
    const Way way = Measure();
    const int axis = Axes().y ? 1 : 0;
    if (!CanBeUsed() || isGrabbed_ || way.most[axis] <= 0) return false;
    // Adds to what is left of the last turn, so quick notches add up. With 50 gone, one notch up
    // aims at 50 - 90, is held at 0, and leaves a way of -50.
    const float goal = std::clamp(way.gone[axis] + wheelWay_[axis] - notches * wayOfNotch, 0.0f, way.most[axis]);
    // Clears the fling and the old wheel way, so the goal has to be worked out before it.
    Stop();
    // Beyond an end no way is set, and Roll draws the content back first; the notch still counts
    // as used.
    if (way.Beyond()[axis] == 0) wheelWay_[axis] = goal - way.gone[axis];
    return true;
}

Vector2 Scroll::TakeWheelStep(float seconds) {
    // At 60 frames a second each step takes about 26% of what is left, so 90 units begin with 23.
    // The last half unit goes at once, or the glide would never quite end.
    const Vector2 step = wheelWay_ * (glm::length(wheelWay_) < closest ? 1 : 1 - std::exp(-wheelPull * seconds));
    wheelWay_ -= step;
    return step;
}

void Scroll::OnDisabled() {
    LetGo();
    Stop();
    Control::OnDisabled();
}

void Scroll::OnLateUpdate() {
    // Comes before the checks for time and visibility, so a wanted part is applied even while no
    // time passes.
    ShowWanted();
    const float seconds = Clock::Current().UnscaledFrameTime();
    if (seconds <= 0 || !GetObject().GetRectangle()->IsShown()) return;
    if (!isGrabbed_) return Roll(seconds);
    // The former speed keeps a weight of exp(-10 * seconds), about 0.85 at 60 frames a second. A
    // finger that rests adds zeros, so a pause before the release takes away the fling.
    speed_ = glm::mix(dragged_ / seconds, speed_, std::exp(-memory * seconds));
    dragged_ = Vector2(0);
}

/*  Lets it go on by itself, slower and slower; from beyond an end it comes back to it.  */
void Scroll::Roll(float seconds) {
    const Way way = Measure();
    const Vector2 beyond = way.Beyond();
    Vector2 step = speed_ * seconds + TakeWheelStep(seconds);
    if (step == Vector2(0) && beyond == Vector2(0)) return;
    speed_ *= std::exp(-slowing * seconds);
    for (const int axis : {0, 1}) {
        if (beyond[axis] != 0) {
            const bool isThere = std::abs(beyond[axis]) < closest;
            // Close to the end the whole step is replaced by the way back, which lands on it
            // exactly. Further out a share is added: 40 units beyond at 60 frames a second give
            // about 8 back.
            step[axis] -= isThere ? beyond[axis] + step[axis] : beyond[axis] * (1 - std::exp(-pull * seconds));
            speed_[axis] *= isThere ? 0 : std::exp(-pull * seconds);
        }
        if (std::abs(speed_[axis]) < slowest) speed_[axis] = 0;
    }
    MoveBy(step);
    Tell(Measure().Part());
}

}
