#include "engine/interface/Rectangle.h"

#include "engine/drawing/Viewer.h"
#include "engine/interface/Screen.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {
/*  What stands on the screen itself is seen from far before it.  */
constexpr float beforeScreen = 10000;

Ray RayOf(const Vector2& pixel, const Viewer* camera) {
    if (!camera) return {{pixel, -beforeScreen}, {0, 0, 1}};
    const ScreenFacts& screen = Screen::Current().Facts();
    return camera->GetView().RayThrough(pixel, screen.width, screen.height);
}
}

void Rectangle::CopyFrom(const Rectangle& other) {
    anchorMin_ = other.anchorMin_;
    anchorMax_ = other.anchorMax_;
    pivot_ = other.pivot_;
    position_ = other.position_;
    size_ = other.size_;
    beyond_ = other.beyond_;
    place_ = other.place_;
}

Rectangle* Rectangle::Parent() const { return object_.Parent() ? object_.Parent()->GetRectangle() : nullptr; }

void Rectangle::SetAnchors(const Vector2& min, const Vector2& max) {
    anchorMin_ = min;
    anchorMax_ = max;
    Follow();
}

void Rectangle::SetPivot(const Vector2& pivot) {
    if (pivot == pivot_) return;
    pivot_ = pivot;
    Follow();
    FollowChildren(); // their places count from it
}

void Rectangle::SetPosition(const Vector2& position) {
    if (position == position_) return;
    position_ = position;
    Follow();
}

void Rectangle::SetSize(const Vector2& size) {
    if (size == size_) return;
    beyond_ += size - size_;
    Follow();
}
void Rectangle::SetWidth(float width) { SetSize({width, size_.y}); }
void Rectangle::SetHeight(float height) { SetSize({size_.x, height}); }

std::array<Vector3, 4> Rectangle::Corners() const {
    const auto [least, most] = Bounds();
    const Transform& transform = object_.transform;
    return {transform.PointToWorld({least, 0}), transform.PointToWorld({least.x, most.y, 0}),
            transform.PointToWorld({most, 0}), transform.PointToWorld({most.x, least.y, 0})};
}

std::optional<Vector2> Rectangle::PointUnder(const Vector2& pixel, const Viewer* camera) const {
    const Transform& transform = object_.transform;
    const Ray ray = RayOf(pixel, camera);
    float distance = 0;
    if (!Plane::Through(transform.Position(), transform.Forward()).Hit(ray, distance)) return std::nullopt;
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

// ----------------------------------------------------------------------------------------------- in step with the tree

void Rectangle::ParentChanged() { Follow(); }

void Rectangle::TransformMoved() {
    const Rectangle* const parent = Parent();
    const Vector2 anchors =
        parent ? parent->Bounds().least + parent->size_ * glm::mix(anchorMin_, anchorMax_, pivot_) : Vector2(0);
    position_ = Vector2(object_.transform.LocalPosition()) - anchors;
}

/*  Its size and its place in the parent's space, from the anchors.  */
void Rectangle::Follow() {
    const Rectangle* const parent = Parent();
    const Vector2 room = parent ? parent->size_ : Vector2(0), corner = parent ? parent->Bounds().least : Vector2(0);
    const Vector2 place = corner + room * glm::mix(anchorMin_, anchorMax_, pivot_) + position_;
    object_.transform.Place({place, object_.transform.LocalPosition().z});
    const Vector2 size = room * (anchorMax_ - anchorMin_) + beyond_;
    if (size == size_) return;
    size_ = size;
    FollowChildren();
}

void Rectangle::FollowChildren() const {
    for (const SceneObject* child : object_.Children())
        if (Rectangle* const rectangle = child->GetRectangle()) rectangle->Follow();
}

}
