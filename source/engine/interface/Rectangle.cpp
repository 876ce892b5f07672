/*
 * Keeps a rectangle's anchors, pivot, position and size in step with its transform and its
 * children. Setters store a value and call Follow, which reckons the size, places the transform
 * and goes down to the children when the size is new. Changed goes the other way: it marks the
 * rectangles upwards and lists one of them for Layout, which runs later. byCode_ remembers for
 * each axis what code has set, and Want weighs that against the wishes of layout.
 */
#include "engine/interface/Rectangle.h"

#include "engine/drawing/Viewer.h"
#include "engine/interface/Layout.h"
#include "engine/interface/LayoutPass.h"
#include "engine/interface/Screen.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {
/*  What stands on the screen itself is seen from far before it.  */
constexpr float beforeScreen = 10000;
constexpr float noise = 0.001f;   /* of places that went through the world and back */
constexpr float sameWish = 0.01f; /* it is reckoned from the parent's size */
}

Rectangle::Rectangle(SceneObject& object)
    : object_(object) {
    // Without a parent the anchors are at zero, so the transform's own place is the position. It
    // must be taken over before ParentChanged, whose Follow writes position_ back to the
    // transform.
    if (!Parent()) position_ = Vector2(object.transform.LocalPosition());
    ParentChanged();
}

Rectangle::~Rectangle() {
    // Layout would otherwise keep a rectangle on its list that no longer exists.
    if (laidOut_.isListed) Layout::Current().Remove(*this);
}

// Content, surface and what layout knows stay this rectangle's own; a copied isListed would claim
// a listing that it does not have. Nothing is placed here: the transform and the children stay as
// they are until the next Follow.
void Rectangle::CopyFrom(const Rectangle& other) {
    anchorMin_ = other.anchorMin_;
    anchorMax_ = other.anchorMax_;
    pivot_ = other.pivot_;
    position_ = other.position_;
    size_ = other.size_;
    beyond_ = other.beyond_;
    byCode_ = other.byCode_;
    isAnchoredByCode_ = other.isAnchoredByCode_;
    place_ = other.place_;
}

Rectangle* Rectangle::Parent() const { return object_.Parent() ? object_.Parent()->GetRectangle() : nullptr; }

Rectangle& Rectangle::Top() {
    Rectangle* top = this;
    while (Rectangle* const parent = top->Parent()) top = parent;
    return *top;
}

// ------------------------------------------------------------------------------------------------------------- by code

void Rectangle::SetAnchors(const Vector2& min, const Vector2& max) {
    anchorMin_ = min;
    anchorMax_ = max;
    isAnchoredByCode_ = true;
    Follow();
    Changed();
}

void Rectangle::SetPivot(const Vector2& pivot) {
    // Stored even when the pivot is already the same, since it is now a rule and no longer
    // something derived from the anchor.
    place_.pivot = pivot;
    if (pivot == pivot_) return;
    pivot_ = pivot;
    laidOut_.isDirty = true;
    Follow();
    // Follow reaches the children only when the size changes. A new pivot leaves the size but
    // shifts the lower left corner in this rectangle's own space, so they have to be placed again.
    FollowChildren(); // their places count from it
}

void Rectangle::SetPosition(const Vector2& position) {
    if (position == position_) return;
    Moved(position);
    Follow();
}

void Rectangle::SetSize(const Vector2& size) {
    SetWidth(size.x);
    SetHeight(size.y);
}
void Rectangle::SetWidth(float width) { SetLength(0, width); }
void Rectangle::SetHeight(float height) { SetLength(1, height); }

void Rectangle::SetLength(int axis, float length) {
    bool& isSized = byCode_[static_cast<size_t>(axis)].isSized;
    // The same length is no news only if code had set it before. The first call must go on, to
    // record that the size is now held by code.
    if (isSized && length == size_[axis]) return;
    isSized = true;
    // Only the excess over the anchors takes the difference. With 200 between the anchors and a
    // size of 300 it is 100; a length of 350 makes it 150, and Follow arrives at 350.
    beyond_[axis] += length - size_[axis];
    Follow();
    Changed();
}

// -------------------------------------------------------------------------------------------------------------- points

std::array<Vector3, 4> Rectangle::Corners() const {
    const auto [least, most] = Bounds();
    const Transform& transform = object_.transform;
    return {transform.PointToWorld({least, 0}), transform.PointToWorld({least.x, most.y, 0}),
            transform.PointToWorld({most, 0}), transform.PointToWorld({most.x, least.y, 0})};
}

Ray Rectangle::RayThrough(const Vector2& pixel, const Viewer* camera) {
    if (!camera) return {{pixel, -beforeScreen}, {0, 0, 1}};
    const ScreenFacts& screen = Screen::Current().Facts();
    return camera->GetView().RayThrough(pixel, screen.width, screen.height);
}

std::optional<Vector2> Rectangle::PointUnder(const Vector2& pixel, const Viewer* camera) const {
    return PointUnder(RayThrough(pixel, camera));
}

std::optional<Vector2> Rectangle::PointUnder(const Ray& ray) const {
    const Transform& transform = object_.transform;
    const Matrix& place = transform.ToWorld();
    float distance = 0;
    // The first two columns are the rectangle's x and y axes in the world and the fourth is its
    // pivot, so the plane is right for whatever turn. An axis scaled to nothing leaves no normal,
    // hence the look at finite numbers below.
    const Vector3 normal = glm::normalize(glm::cross(Vector3(place[0]), Vector3(place[1])));
    if (!Plane::Through(Vector3(place[3]), normal).Hit(ray, distance)) return std::nullopt;
    const Vector2 point(transform.PointToLocal(ray.At(distance)));
    const bool hasSize = std::isfinite(point.x) && std::isfinite(point.y); // not while it is scaled to nothing
    return hasSize ? std::optional(point) : std::nullopt;
}

Vector3 Rectangle::ToScreen(const Vector2& point, const Viewer* camera) const {
    const Vector3 world = object_.transform.PointToWorld({point, 0});
    if (!camera) return world;
    const ScreenFacts& screen = Screen::Current().Facts();
    return camera->GetView().ToScreen(world, screen.width, screen.height);
}

// ------------------------------------------------------------------------------------------------------------- layout

Place& Rectangle::EditPlace() {
    // Marking before the caller has written anything is enough, because layout reads the place
    // later.
    Changed();
    return place_;
}

bool Rectangle::SetMember(std::string_view member, const Json& value) {
    if (!place_.Set(member, value)) return false;
    // A width from a file takes the place of one set by code, so layout may decide the size again.
    if (member == "width") byCode_[0].isSized = false;
    if (member == "height") byCode_[1].isSized = false;
    if (!byCode_[0].wanted) LayoutPass::Foresee(*this);
    Changed();
    return true;
}

void Rectangle::SetContent(const Content* content) {
    content_ = content;
    Changed();
}

void Rectangle::SetSurface(const std::optional<SurfaceRoom>& surface) {
    surface_ = surface;
    Changed();
}

void Rectangle::Changed() {
    Rectangle* area = this;
    for (Rectangle* each = this; each; each = each->Parent()) {
        area = each;
        // An area bounds the effect of a change: what lies in it is marked, the area itself is
        // only listed. If the change is in the area itself, the walk goes on, since those around
        // it may need to give it other room. With no area on the way, the outermost rectangle is
        // listed.
        if (each != this && LayoutPass::IsArea(*each)) break;
        each->laidOut_.knowsNatural = {};
        each->laidOut_.isDirty = true;
    }
    ++Top().looks_;
    if (area->object_.IsActiveInScene()) Layout::Current().Add(*area);
}

void Rectangle::OrderChanged() {
    const Rectangle* const parent = Parent();
    parent && parent->place_.group ? Changed() : LookChanged();
}

void Rectangle::LookChanged() { ++Top().looks_; }

void Rectangle::Regroup() {
    for (const SceneObject* child : object_.Children())
        if (Rectangle* const rectangle = child->GetRectangle())
            for (ByCode& axis : rectangle->byCode_) axis.wanted.reset();
    Changed();
}

void Rectangle::LayOutNow() { Layout::Current().LayOutChanged(); }

// ----------------------------------------------------------------------------------------------- in step with the tree

void Rectangle::ParentChanged() {
    for (ByCode& axis : byCode_) axis.wanted.reset();
    Follow();
    Changed();
}

// The reverse of PlaceTransform. The transform already stands where it should, so nothing follows.
void Rectangle::TransformMoved() { Moved(Vector2(object_.transform.LocalPosition()) - Anchors()); }

void Rectangle::Moved(const Vector2& position) {
    for (int axis = 0; axis < 2; ++axis)
        if (std::abs(position[axis] - position_[axis]) > noise) byCode_[static_cast<size_t>(axis)].isMoved = true;
    position_ = position;
}

/*  Layout wants it there. What code has set holds until layout wants something else, and a group places what is new in
    it.  */
void Rectangle::Want(int axis, float position, bool isInGroup) {
    auto& [isSized, isMoved, wanted] = byCode_[static_cast<size_t>(axis)];
    // Say layout wanted 40 and code moved it to 90. A wish for 40.005 is the same as before and 90
    // stays; a wish for 60 is news and wins. A first wish is news only in a group, so elsewhere a
    // position that code set before the first layout holds.
    const bool isNews = wanted ? std::abs(*wanted - position) > sameWish : isInGroup;
    wanted = position;
    if (isMoved && !isNews) return;
    position_[axis] = position;
    isMoved = false;
}

/*  The point from which its position counts, in the parent's space.  */
Vector2 Rectangle::Anchors() const {
    const Rectangle* const parent = Parent();
    // In a parent 400 wide with its pivot in the middle, the left edge is at -200. Anchors 0 and 1
    // with a pivot of 0.5 give -200 + 400 * 0.5, which is 0.
    return parent ? parent->Bounds().least + parent->size_ * glm::mix(anchorMin_, anchorMax_, pivot_) : Vector2(0);
}

void Rectangle::PlaceTransform() {
    Transform& transform = object_.transform;
    transform.Place({Anchors() + position_, transform.LocalPosition().z});
}

/*  Its size and its place in the parent's space, from the anchors.  */
void Rectangle::Follow() {
    const Rectangle* const parent = Parent();
    // In a parent 400 wide, anchors at 0.25 and 0.75 with 20 beyond them give 200 + 20.
    const Vector2 size = (parent ? parent->size_ * (anchorMax_ - anchorMin_) : Vector2(0)) + beyond_;
    PlaceTransform();
    // The transform is placed before this test, as the anchors can shift without a new size. The
    // new size must be stored before the children follow, because they reckon from it.
    if (size == size_) return;
    size_ = size;
    FollowChildren();
}

void Rectangle::FollowChildren() const {
    for (const SceneObject* child : object_.Children())
        if (Rectangle* const rectangle = child->GetRectangle()) rectangle->Follow();
}

}
