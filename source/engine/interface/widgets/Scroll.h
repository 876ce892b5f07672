/*  A scroll view onto the object "Viewport/Content" below it, or else its one child. The player drags and flings
    it, or turns the mouse wheel over it; code sets which part is seen.

        scroll.SetScrolled({0, 1});            // the beginning
        scroll.change.Add(this, &ShopWindow::OnScrolled);

    Where one reads from right to left, what scrolls sideways begins at the right, unless its content is "fixed".  */
#pragma once

#include "engine/interface/Place.h"
#include "engine/interface/widgets/Control.h"

namespace engine {

class Rectangle;

/*  "x", "y" or "xy".  */
struct ScrollAxes {
    bool x = false, y = false;
    bool operator==(const ScrollAxes&) const = default;
};
template <> struct Converter<ScrollAxes> {
    static void Read(const Json& from, ScrollAxes& into, Reading&);
    static Json Write(const ScrollAxes& value, Writing&);
};

class Scroll final : public Control, public IDragMayBegin, public IDragBegin, public IDrag, public IDragEnd {
public:
    NamedEvent<Vector2> change{this, "change"}; /* it has moved */

    const ScrollAxes& Axes() const { return scroll_(); }
    /*  While it is not free, the player cannot move it. One that is held then lets go.  */
    bool IsFree() const { return isFree_; }
    void SetFree(bool free);
    /*  Which part is seen: sideways 0 is the beginning, and upwards 1 the top.  */
    const Vector2& Scrolled() const { return wanted_ ? *wanted_ : scrolled_; }
    void SetScrolled(const Vector2& part);
    void Stop() { speed_ = wheelWay_ = Vector2(0); }
    SceneObject* Content() const;
    /*  It begins at the right.  */
    bool RunsBack() const;
    /*  How many units of the content lie beyond each edge.  */
    Edges Hidden() const;

    // The finger: ways are in units of the canvas, y upwards.
    void Grab();
    void DragBy(const Vector2& way);
    void LetGo();
    /*  Positive notches lead to its beginning. False if it cannot be used, or has nothing to scroll.  */
    bool TurnWheel(float notches);

    bool CanBeUsed() const override { return isFree_ && Control::CanBeUsed(); }

    void CopyFrom(const Component& other, const Copies&) override;

protected:
    void OnWake() override;
    void OnLateUpdate() override;
    void OnDisabled() override;

private:
    /*  Files say along which axes it moves; view models whether it does.  */
    class AxesSetting final : public Setting<ScrollAxes> {
    public:
        explicit AxesSetting(Scroll& scroll)
            : Setting(&scroll, "scroll")
            , scroll_(scroll) {}
        void Take(const Value& value) override { scroll_.SetFree(value.IsTrue()); }

    private:
        Scroll& scroll_;
    };
    /*  One number where it moves along one axis only.  */
    class PartSetting final : public Setting<Json> {
    public:
        explicit PartSetting(Scroll& scroll)
            : Setting(&scroll, "scrolled")
            , scroll_(scroll) {}
        void Take(const Value& value) override { scroll_.SetScrolled(scroll_.ReadPart(value.Plain())); }
        Json Write() const override;

    private:
        Scroll& scroll_;
    };
    /*  How far one has gone from the beginning along each axis, and how far one can.  */
    struct Way {
        Vector2 gone{0}, most{0};
        Vector2 Beyond() const;
        Vector2 Part() const;
    };

    /*  It hears only of drags, and of none that it cannot follow: somebody further up may.  */
    bool Hears(PointerNotice notice) const override;
    void OnDragMayBegin(PointerData&) override { Stop(); }
    void OnDragBegin(PointerData&) override { Grab(); }
    void OnDrag(PointerData& data) override;
    void OnDragEnd(PointerData&) override { LetGo(); }

    Vector2 ReadPart(const Json& from) const;
    Way Measure() const;
    void ShowWanted();
    Vector2 TakeWheelStep(float seconds);
    void Roll(float seconds);
    void MoveBy(const Vector2& way);
    void Tell(const Vector2& part);

    AxesSetting scroll_{*this};
    PartSetting part_{*this};
    Vector2 scrolled_{0, 1};
    std::optional<Vector2> wanted_; /* until the content has its size */
    Vector2 speed_{0};              /* units a second, from the beginning */
    Vector2 dragged_{0};            /* since the last frame */
    Vector2 wheelWay_{0};           /* what it still has to glide for the wheel */
    bool isFree_ = true;
    bool isGrabbed_ = false;
    bool isTurned_ = false; /* its content is held at the other side than its file says */
};

}
