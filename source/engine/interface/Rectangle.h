/*  Where a part of the interface lies: between anchors in its parent, with a pivot, a position from the anchors and a
    size. y points up, lengths are canvas units.

        Rectangle& card = *object.GetRectangle();
        card.SetPosition({0, 40});                        // of its pivot, from the anchors
        card.SetSize({300, 200});                         // the anchors stay
        if (card.Contains(point)) …                       // a point of its own space, whose zero is the pivot

    The object's transform is in step: scale and turn go round the pivot, and whoever moves the one moves the other.

    Layout makes all of it from what the author wants (see Place) at the end of a frame in which something has changed,
    so code that reads places waits a frame, or asks for them at once with LayOutNow. What code has set holds: a size
    until the wish for it changes, a position until layout comes to another one than before.  */
#pragma once

#include "engine/interface/Content.h"
#include "engine/interface/Place.h"
#include "engine/values/Maths.h"

#include <array>
#include <optional>

namespace engine {

class SceneObject;
class Viewer;

class Rectangle {
public:
    explicit Rectangle(SceneObject& object);
    Rectangle(const Rectangle&) = delete;
    ~Rectangle();
    void CopyFrom(const Rectangle& other);
    SceneObject& GetObject() const { return object_; }
    /*  None for a canvas and whatever else lies in no other rectangle.  */
    Rectangle* Parent() const;
    /*  The outermost one around it, or itself.  */
    Rectangle& Top();

    /*  Parts of the parent's size, from its lower left corner. Code that sets them
        places the rectangle from now on.  */
    const Vector2& AnchorMin() const { return anchorMin_; }
    void SetAnchors(const Vector2& min, const Vector2& max);
    const Vector2& Pivot() const { return pivot_; }
    void SetPivot(const Vector2& pivot);
    /*  Where the pivot lies, from the anchors.  */
    const Vector2& Position() const { return position_; }
    void SetPosition(const Vector2& position);
    const Vector2& Size() const { return size_; }
    void SetSize(const Vector2& size);
    void SetWidth(float width);
    void SetHeight(float height);
    /*  Code has moved it away from where layout wants it.  */
    bool IsMoved() const { return byCode_[0].isMoved || byCode_[1].isMoved; }
    /*  An empty one is neither drawn nor touched.  */
    bool IsEmpty() const { return size_.x <= 0 || size_.y <= 0; }
    /*  Layout has given it a place: its object is active and not blank.  */
    bool IsShown() const { return laidOut_.isShown; }

    /*  Its edges in its own space.  */
    Area Bounds() const { return {-pivot_ * size_, (Vector2(1) - pivot_) * size_}; }
    bool Contains(const Vector2& point) const { return Bounds().Contains(point); }
    /*  Its corners in the world, from the lower left one clockwise.  */
    std::array<Vector3, 4> Corners() const;

    /*  The point of its own space under a pixel, seen by a camera; without one the world is the screen. None where its
        plane is seen from the side or lies behind the camera.  */
    std::optional<Vector2> PointUnder(const Vector2& pixel, const Viewer* camera) const;
    std::optional<Vector2> PointUnder(const Ray& ray) const;
    static Ray RayThrough(const Vector2& pixel, const Viewer* camera);
    /*  Leads back from its own space to a pixel, with the distance from the camera as z.  */
    Vector3 ToScreen(const Vector2& point, const Viewer* camera) const;

    // What layout makes it from.
    const Place& GetPlace() const { return place_; }
    Place& EditPlace();
    /*  Sets a member by its name in a file, see Place.  */
    bool SetMember(std::string_view member, const Json& value);
    /*  What it shows, told by its widgets; none when they go.  */
    void SetContent(const Content* content);
    void SetSurface(const std::optional<SurfaceRoom>& surface);

    /*  Something in it needs other room than before.  */
    void Changed();
    /*  It stands before or behind others than before, which is another place only in a group.  */
    void OrderChanged();
    /*  Something in it looks different from before. What lies in no other rectangle counts that, for
        whoever keeps a picture of it.  */
    void LookChanged();
    uint32_t Looks() const { return looks_; }
    /*  Puts the children of a group in their places, even those that code has moved away.  */
    void Regroup();
    void LayOutNow();

private:
    friend class Layout;
    friend class LayoutPass;
    friend class SceneObject;
    friend class Transform;

    /*  What layout knows of it. Boxes count from the upper left corner of the parent, y down.  */
    struct LaidOut {
        Vector2 at{0}, size{0}, natural{0};
        float before = 0; /* its size along the axis at hand */
        std::array<bool, 2> knowsNatural{};
        bool isDirty = true; /* it, or something in it */
        bool isShown = false, showsChildren = false;
        bool isListed = false;
    };
    /*  What code has set along one axis, and the position that layout wanted last.  */
    struct ByCode {
        bool isSized = false, isMoved = false;
        std::optional<float> wanted = std::nullopt;
    };

    void ParentChanged();
    void TransformMoved();
    void Moved(const Vector2& position);
    void SetLength(int axis, float length);
    void Want(int axis, float position, bool isInGroup);
    Vector2 Anchors() const;
    void PlaceTransform();
    void Follow();
    void FollowChildren() const;

    SceneObject& object_;
    Vector2 anchorMin_{0.5f}, anchorMax_{0.5f}, pivot_{0.5f};
    Vector2 position_{0};
    Vector2 size_{0};
    Vector2 beyond_{0}; /* of the size, what exceeds the distance of the anchors */
    std::array<ByCode, 2> byCode_;
    uint32_t looks_ = 0;
    bool isAnchoredByCode_ = false;

    Place place_;
    const Content* content_ = nullptr;
    std::optional<SurfaceRoom> surface_;
    LaidOut laidOut_;
};

}
