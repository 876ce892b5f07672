/*  Opacity and touchability for a whole branch of the interface: an object and everything below it.  */
#pragma once

#include "engine/interface/widgets/Widget.h"

namespace engine {

/*  Files write true, false and "through". Without a word, surfaces and whatever can be pressed, moved or typed in take
    touches, and all else lets them through.  */
enum class Touch : uint8_t {
    Usual,
    Takes,   /* even where nothing is seen */
    Refuses, /* stands in the way, but cannot be pressed */
    Through,
};
template <> struct Converter<Touch> {
    static void Read(const Json& from, Touch& into, Reading&);
    static Json Write(Touch value, Writing&);
};

class Group final : public Widget {
public:
    WidgetSetting<float> opacity{this, "opacity", &Group::LookChanged, 1};
    WidgetSetting<Touch> touch{this, "touch", &Group::LookChanged};
    /*  Fades what the object itself shows, and not its children.  */
    WidgetSetting<float> ownOpacity{this, "ownOpacity", &Group::LookChanged, 1};

    // The opacity that all groups around an object give it.
    static float OpacityOf(const SceneObject& object);
    static bool IsInteractive(const SceneObject& object);
    /*  Whether a touch ends here or goes on to what lies behind.  */
    static bool CatchesTouch(const SceneObject& object);
};

}
