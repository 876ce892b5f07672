/*  A scrolling list of draggable items. A few slots show any number of them: one that scrolls out at one end comes back
    at the other. The direction of a finger's first way decides whether it scrolls the list or pulls an item out.

    It sits on a scroll view with "Viewport/Content", and its first slot there is the template of the others.  */
#pragma once

#include "game/ui/lists/UiDraggable.h"

namespace Quillfen::Liftora {

class PooledScrollRect;

/*  One slot, with the draggable element somewhere below it.  */
class DraggableItemWrapper : public Component {
public:
    int realNumber = -1; /* of the item that it shows */

    void SetOptions(TypedDraggableOptions& options);
    TypedDraggable& Draggable() const;

private:
    Handle<TypedDraggableOptions> options_;
};

class PooledScrollRect : public Component {
public:
    enum class BaseDirection { Vertical, Horizontal };
    enum class Offset { None, Circular };
    Event<> scrollChanged;

    /*  A list is filled once.  */
    void SetOptions(std::vector<Shared<TypedDraggableOptions>> items);
    /*  Scrolls that item, which may be one between two, as near to the middle as it can get.  */
    void LookAtOption(float index);
    /*  Call it after the items have changed.  */
    void RefreshVisible();
    bool IsScrollEnabled() const;
    /*  A list of up to three items never scrolls.  */
    void SetScrollEnabled(bool enabled);
    bool ShouldStartDragPredicate(const Vector2& movement) const;
    /*  How far an object is from the list's middle, towards its start.  */
    float GetPositionRelativeToMe(const SceneObject& node) const;

private:
    void OnWake() override;
    void OnLateUpdate() override;
    void OnScrolled(Vector2) { scrollChanged(); }
    void TurnOffScroll() { SetScrollEnabled(false); }
    void TurnOnScroll(IUiDragGoal*) { SetScrollEnabled(true); }

    void Recycle();
    void ShowItem(DraggableItemWrapper& slot, int index);
    void ArrangeSlot(const DraggableItemWrapper& slot) const;
    void ShowMoreMarks() const;

    bool IsVertical() const { return direction() == BaseDirection::Vertical; }
    /*  Points to the list's start.  */
    Vector2 BaseDirectionVector() const;
    int Count() const { return static_cast<int>(allItems_.size()); }
    float Pitch() const { return draggableHeight() + spacing(); }
    float ContentLength() const;
    float ViewLength() const;
    /*  How far it is from the start of the content to the middle of an item, and to the middle of the view.  */
    float PlaceOf(float index) const;
    float PlaceInView() const;

    Setting<BaseDirection> direction{this, "direction"};
    Setting<Offset> offsetType{this, "offsetType"};
    Setting<float> radius{this, "Radius"}; /* of the arc on which a circular list lies */
    Setting<int> wrappersCount{this, "wrappersCount", 1};
    Setting<float> draggableHeight{this, "DraggableHeight", 120}, spacing{this, "Spacing", 40};
    Setting<float> sideOffset{this, "sideOffset"}; /* more room before the first item and after the last */
    /*  How far from the middle a slot has faded away, and where it begins to fade.  */
    Setting<float> minAlphaValueY{this, "MinAlphaValueY", 300}, maxAlphaValueY{this, "MaxAlphaValueY", 280};
    /*  Ways at these angles to the right of a column, or to the top of a row, pull an
        item out. Downwards is negative.  */
    Setting<float> minAngle{this, "DraggablesMinAngle", -60}, maxAngle{this, "DraggablesMaxAngle", 20};
    Setting<Handle<SceneObject>> upEllipsis{this, "UpEllipsis"}, downEllipsis{this, "DownEllipsis"};

    Handle<SceneObject> content_;
    std::vector<Handle<DraggableItemWrapper>> slots_;
    std::vector<Shared<TypedDraggableOptions>> allItems_;
    bool isFilled_ = false;
};

}
