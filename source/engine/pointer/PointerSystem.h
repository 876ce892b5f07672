/*  The dispatcher of pointer events: it tells components that their object is pressed, clicked, dragged or dropped
    on (see PointerHandlers).

        PointerSystem::Run<IPointerClick>(treadmill, data);      // the same notice for another object

    While it is switched off it tells nobody anything, and what was pressed before is forgotten: no click follows. Where
    a part of the interface goes away with its click, the second half of a double tap does not fall on what was behind
    it. A button that spends something is kept from hasty taps for longer, see Button.  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/Log.h"
#include "engine/objects/Event.h"
#include "engine/objects/SceneObject.h"
#include "engine/pointer/PointerHandlers.h"

#include <optional>
#include <vector>

namespace engine {

class Control;
struct Finger;

class PointerSystem : public EnginePart<PointerSystem> {
public:
    bool IsEnabled() const { return isEnabled_; }
    void SetEnabled(bool enabled);

    /*  Pixels that a finger may move before it drags something.  */
    int DragThreshold() const;
    void SetDragThreshold(int pixels) { dragThreshold_ = pixels; }

    /*  A finger has pressed a control, or one that is greyed.  */
    Event<const Control&> controlPressed, controlRefused;

    /*  What was pressed last, or what code has chosen. It hears of "Cancel".  */
    SceneObject* Selected() const { return selected_.Get(); }
    void Select(SceneObject* object) { selected_ = object; }
    /*  Whether the last press met neither a part of the interface nor an object that takes clicks.  */
    bool WasLastPressIdle() const { return wasLastPressIdle_; }
    /*  Whether the last press was not meant for what came up at that moment of SeenTime: it came too soon after it, or
        was one of quick ones that had begun before. Who goes on tapping has to pause, but not for long: he may want to
        get on.  */
    bool IsHastySince(double moment) const;
    /*  When the quick presses began to which the last one belongs, by SeenTime.  */
    double HasteBeganAt() const { return hasteBeganAt_; }

    /*  The nearest object, from this one upwards, that takes such notices; none when there is none.  */
    template <class Handler> static SceneObject* ReceiverOf(SceneObject* object) {
        while (object && !Each<Handler>(*object, [](Component&, Handler&) {})) object = object->Parent();
        return object;
    }
    /*  Gives the notice to an object itself; false when it takes none of this kind.  */
    template <class Handler> static bool Run(SceneObject& object, PointerData& data) {
        return Each<Handler>(object, [&data](Component& component, Handler& handler) {
            Guard([&component] { return NameForLog(component); }, [&] { handler.Take(data); });
        });
    }

    /*  The engine calls this once a frame.  */
    void Advance();

private:
    struct Press {
        Owned<PointerData> data;
        Handle<SceneObject> up, click, exit; /* who hears of them */
        bool isOver = false;
    };

    template <class Handler, class Call> static bool Each(SceneObject& object, const Call& call) {
        bool any = false;
        for (Component* const component : object.Components()) {
            auto* const handler = dynamic_cast<Handler*>(component);
            if (!handler || !component->Acts() || !handler->Hears(Handler::notice)) continue;
            any = true;
            call(*component, *handler);
        }
        return any;
    }
    static std::string NameForLog(const Component& component);
    template <class Handler> static void Tell(const Press& press, const Handle<SceneObject>& object) {
        if (object && !press.isOver) Run<Handler>(*object, *press.data);
    }

    void FollowMouse();
    void Begin(const Finger& finger);
    bool IsSecondTap(Vector2 position) const;
    bool IsSpendingInHaste(const Press& press);
    static void See(PointerData& data, const Finger& finger);
    void Follow(Press& press, const Finger& finger);
    void Drag(Press& press);
    void End(Press& press);
    void Forget(Press& press);
    void TellOfCancel();

    std::vector<Press> presses_;
    Handle<SceneObject> selected_;
    bool wasLastPressIdle_ = false;
    Handle<Control> pointedAt_;
    // The last click.
    Handle<SceneObject> clicked_;
    bool wasWorldClicked_ = false;
    Vector2 clickedPlace_{0};
    double clickedAt_ = -1, nothingIsSpentUntil_ = -1;
    double touchedAt_ = -1, hasteBeganAt_ = -1;
    std::optional<int> dragThreshold_;
    bool isEnabled_ = true;
};

}
