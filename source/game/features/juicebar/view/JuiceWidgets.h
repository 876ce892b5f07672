/*  The small parts that the press and the guests' orders share: dragging juices, and counts beside what is needed.  */
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Setting.h"
#include "engine/objects/World.h"
#include "engine/pointer/PointerHandlers.h"
#include "engine/values/Format.h"
#include "game/Common.h"
#include "game/player/economy/view/AmountFormatters.h"

namespace Quillfen::Liftora {

/*  Something from which a juice is pulled. It stays where it is; `objectToDrag` is shown and follows the finger.
    Handlers that share that object are dragged one at a time.  */
class JuiceDragHandler : public Component, public IDragBegin, public IDrag, public IDragEnd {
public:
    Handle<SceneObject> objectToDrag;
    Event<> onDragBegin, onDragEnd; /* a drop comes before the end */

    bool IsDragging() const { return isDragging_; }

private:
    void OnDragBegin(PointerData& pointer) override;
    void OnDrag(PointerData& pointer) override;
    void OnDragEnd(PointerData&) override { Release(); }
    void OnDisabled() override { Release(); }
    void Release();

    bool isDragging_ = false;
};

/*  Notices where a juice is let go.  */
class JuiceDropHandler : public Component, public IDrop {
public:
    Event<> onDrop;

private:
    void OnDrop(PointerData& pointer) override;
};

/*  The text "2/3" on its object, in a colour that says whether there is enough.  */
class HaveNeedLabel : public Component {
public:
    void Show(int have, int need) const;

private:
    Setting<ColorTriad> colors{this, "colors"};
};

/*  An object with a T and copies of it beside it, so many in all. A copy has the first one's name and its own number,
    counted from 1.  */
template <class T> std::vector<Handle<T>> WithCopies(T& first, size_t count) {
    std::vector<Handle<T>> all{&first};
    SceneObject& original = first.GetObject();
    while (all.size() < count) {
        SceneObject& copy = World::Copy(original, original.Parent());
        all.emplace_back(copy.Get<T>());
        copy.SetName(Format("{0}{1}", original.Name(), all.size()));
    }
    return all;
}

}
