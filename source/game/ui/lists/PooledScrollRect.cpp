/*
 * Shows a long list through a small pool of slots copied from one hidden template. SetOptions
 * sizes the content for all items and makes the slots. After that OnLateUpdate keeps them right in
 * each frame: Recycle hands out items, ArrangeSlot fades and bends, ShowMoreMarks sets the end
 * marks. Columns and rows share the arithmetic, since places are distances from the list's start.
 * The content's pivot must lie at that start, as PlaceInView measures from there.
 */
#include "game/ui/lists/PooledScrollRect.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/Group.h"
#include "engine/interface/widgets/Scroll.h"
#include "engine/motion/Tween.h"
#include "engine/objects/World.h"
#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

namespace {
constexpr int mostItemsWithoutScrolling = 3;

/*  Leads from a place on a straight column to the same place on a circle that touches the column in its middle.  */
Vector3 OffsetOnCircle(float place, float radius) {
    // The place is taken as a length along the arc, so place / radius is the angle. With place 100
    // and radius 200 it is 0.5 radians, and the offset is about (24.5, -4.1).
    const float angle = std::clamp(place / radius, -90 * degree, 90 * degree);
    return {radius - radius * std::cos(angle), radius * std::sin(angle) - place, 0};
}
}

TypedDraggable& DraggableItemWrapper::Draggable() const { return *GetObject().GetBelow<TypedDraggable>(Among::All); }

void DraggableItemWrapper::SetOptions(TypedDraggableOptions& options) {
    // The entry shown before must let go of the element first, or it would go on hearing touches
    // meant for the new one.
    if (options_) options_->SetDraggable(nullptr);
    options_ = &options;
    TypedDraggable& element = Draggable();
    element.animateSelf = options.animateSelf;
    element.canBeDragged = options.enabled && options.canBeDraggged;
    element.Init(options);
    options.SetDraggable(&element);
}

void PooledScrollRect::OnWake() {
    GetObject().Get<Scroll>()->change.Add(this, &PooledScrollRect::OnScrolled);
    content_ = GetObject().Child("Viewport/Content");
    content_->GetBelow<DraggableItemWrapper>(Among::All)->GetObject().SetActive(false);
}

void PooledScrollRect::SetOptions(std::vector<Shared<TypedDraggableOptions>> items) {
    if (std::exchange(isFilled_, true))
        return Debug::LogError("Pooled Scroll rect don't support reinint init in runtime - please, create another one");
    allItems_ = std::move(items);

    // The middle of the start edge: (0.5, 1) for a column, (0, 0.5) for a row, (1, 0.5) for a row
    // that runs back.
    const Vector2 start = Vector2(0.5f) + BaseDirectionVector() / 2.0f;
    Rectangle& content = *content_->GetRectangle();
    content.SetAnchors(start, start);
    content.SetPivot(start);
    content.SetPosition(Vector2(0));
    content.SetSize(IsVertical() ? Vector2(draggableHeight(), ContentLength())
                                 : Vector2(ContentLength(), draggableHeight()));

    const SceneObject& pattern = content_->GetBelow<DraggableItemWrapper>(Among::All)->GetObject();
    // No more slots than items: Recycle needs Count() - pool to be at least 0, or its clamp has no
    // valid range.
    for (int index = 0; index < std::min(wrappersCount(), Count()); ++index) {
        SceneObject& made = World::Copy(pattern, content_.Get());
        made.GetRectangle()->SetAnchors(start, start);
        made.SetActive(true);
        DraggableItemWrapper& slot = *slots_.emplace_back(made.Get<DraggableItemWrapper>());
        TypedDraggable& element = slot.Draggable();
        element.shouldStartDragPredicate = [this](const Vector2& way) { return ShouldStartDragPredicate(way); };
        element.dragStarted.Add(this, &PooledScrollRect::TurnOffScroll);
        element.dragOver.Add(this, &PooledScrollRect::TurnOnScroll);
        ShowItem(slot, index);
    }
    SetScrollEnabled(true);
    if (IsScrollEnabled()) LookAtOption(0);
}

void PooledScrollRect::LookAtOption(float index) {
    GetObject().GetRectangle()->LayOutNow();
    const float way = ContentLength() - ViewLength();
    // With a height of 120, a spacing of 40, no side offset, 10 items and a view of 800, the
    // content is 1680 long and item 5 has place 920: (920 - 400) / 880 is about 0.59. A content
    // that fits the view gives 0.
    const float part = way > 0 ? std::clamp((PlaceOf(index) - ViewLength() / 2) / way, 0.0f, 1.0f) : 0;
    GetObject().Get<Scroll>()->SetScrolled({part, 1 - part});
}

void PooledScrollRect::RefreshVisible() {
    for (const Handle<DraggableItemWrapper>& slot : slots_) ShowItem(*slot, slot->realNumber);
}

bool PooledScrollRect::IsScrollEnabled() const { return GetObject().Get<Scroll>()->IsFree(); }

void PooledScrollRect::SetScrollEnabled(bool enabled) {
    GetObject().Get<Scroll>()->SetFree(enabled && Count() > mostItemsWithoutScrolling);
}

bool PooledScrollRect::ShouldStartDragPredicate(const Vector2& movement) const {
    if (!IsScrollEnabled()) return true;
    const float outwards = IsVertical() ? movement.x : movement.y, along = IsVertical() ? movement.y : movement.x;
    // In a column with the default limits, a way of (10, -5) gives about -27 degrees and pulls the
    // item out. A way of (10, 5) gives 27 and is left to the scroll, as is one straight to the
    // left, at 180.
    const float angle = std::atan2(std::abs(along), outwards) / degree * (movement.y < 0 ? -1 : 1);
    return minAngle() <= angle && angle <= maxAngle();
}

float PooledScrollRect::GetPositionRelativeToMe(const SceneObject& node) const {
    const Vector2 at(GetTransform().PointToLocal(node.transform.Position()));
    return glm::dot(at - GetObject().GetRectangle()->Bounds().Middle(), BaseDirectionVector());
}

Vector2 PooledScrollRect::BaseDirectionVector() const {
    if (IsVertical()) return {0, 1};
    return {GetObject().Get<Scroll>()->RunsBack() ? 1 : -1, 0};
}
float PooledScrollRect::ContentLength() const {
    return 2 * (spacing() + sideOffset()) + Pitch() * static_cast<float>(Count());
}
float PooledScrollRect::ViewLength() const { return GetObject().GetRectangle()->Size()[IsVertical() ? 1 : 0]; }
float PooledScrollRect::PlaceOf(float index) const { return spacing() + sideOffset() + Pitch() * (index + 0.5f); }
float PooledScrollRect::PlaceInView() const { return GetPositionRelativeToMe(*content_); }

void PooledScrollRect::OnLateUpdate() {
    if (GetTransform().Scale() == Vector3(0)) return; // its window is only about to appear, and nothing has a place
    Recycle();
    for (const Handle<DraggableItemWrapper>& slot : slots_) ArrangeSlot(*slot);
    ShowMoreMarks();
}

/*  The slots show the items around the middle of the view, and an item always has the same slot.  */
void PooledScrollRect::Recycle() {
    const int pool = static_cast<int>(slots_.size());
    const int middle = static_cast<int>(std::ceil((PlaceInView() - PlaceOf(0)) / Pitch()));
    // With 5 slots, 10 items and middle 5, first is 3, and items 3 to 7 use slots 3, 4, 0, 1, 2.
    // When middle becomes 6, only slot 3 changes, from item 3 to item 8. The clamp keeps every
    // slot in use at both ends.
    const int first = std::clamp(middle - pool / 2, 0, Count() - pool);
    for (int index = first; index < first + pool; ++index)
        if (DraggableItemWrapper& slot = *slots_[static_cast<size_t>(index % pool)]; slot.realNumber != index)
            ShowItem(slot, index);
}

void PooledScrollRect::ShowItem(DraggableItemWrapper& slot, int index) {
    slot.realNumber = index;
    slot.GetObject().GetRectangle()->SetPosition(-BaseDirectionVector() * PlaceOf(static_cast<float>(index)));
    slot.SetOptions(*allItems_[static_cast<size_t>(index)]);
}

/*  Fades it towards the ends, and holds its element in place unless that is dragged or flies back.  */
void PooledScrollRect::ArrangeSlot(const DraggableItemWrapper& slot) const {
    const float place = GetPositionRelativeToMe(slot.GetObject());
    // With the defaults of 280 and 300, a slot 290 from the middle gets 10 / 20 = 0.5 and is half
    // faded.
    const float fade = (std::abs(place) - maxAlphaValueY()) / (minAlphaValueY() - maxAlphaValueY());
    slot.GetObject().GetOrAdd<Group>().opacity.Set(1 - std::clamp(fade, 0.0f, 1.0f));

    const auto element = slot.GetObject().GetBelow<TypedDraggable>(Among::All);
    // A dragged element may hang under its draggingParent and not be found here. Placing one that
    // flies back would undo its tween in every frame.
    if (!element || element->IsDragging() || Tweens::Moves(&element->GetObject())) return;
    const Vector3 offset = offsetType() == Offset::Circular ? OffsetOnCircle(place, radius()) : Vector3(0);
    if (element->GetTransform().LocalPosition() != offset) element->GetTransform().SetLocalPosition(offset);
}

void PooledScrollRect::ShowMoreMarks() const {
    // An item counts as seen until its middle has faded away or left the view, whichever comes
    // first.
    const float seen = std::min(minAlphaValueY(), ViewLength() / 2);
    const bool scrolls = Count() > mostItemsWithoutScrolling;
    bool hasBefore = scrolls && PlaceInView() - PlaceOf(0) > seen;
    bool hasAfter = scrolls && PlaceOf(static_cast<float>(Count() - 1)) - PlaceInView() > seen;
    if (BaseDirectionVector().x > 0) std::swap(hasBefore, hasAfter); // the marks keep their places
    if (upEllipsis()) upEllipsis()->SetActive(hasBefore);
    if (downEllipsis()) downEllipsis()->SetActive(hasAfter);
}

}
