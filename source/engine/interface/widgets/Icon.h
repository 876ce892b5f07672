/*  A picture by its name: "set/key" of the icons, or "model:", "portrait:", "scene:" or "medal:" with a name. Or an
    object: a person, whose portrait it shows, or things with a camera among them.  */
#pragma once

#include "engine/interface/Content.h"
#include "engine/interface/widgets/Widget.h"
#include "engine/interface/widgets/Words.h"

namespace engine {

struct IconChoice {
    std::string name;
    Value living;

    bool IsEmpty() const { return name.empty() && living.IsNone(); }
    static IconChoice From(const Value& value);
    bool operator==(const IconChoice&) const = default;
};
template <> struct Converter<IconChoice> {
    static void Read(const Json& from, IconChoice& into, Reading& reading) {
        into = {};
        if (!from.IsMap()) return reading.Read(from, into.name);
        into.living = &reading.Get<ObjectFinder>().Find(from);
    }
    static Json Write(const IconChoice& value, Writing&) { return value.name; }
};

class Icon final : public Widget, private Content {
public:
    WidgetSetting<IconChoice> icon{this, "icon", &Icon::SizeChanged};
    WidgetSetting<std::string> ink{this, "ink", &Icon::LookChanged};
    WidgetSetting<bool> plain{this, "plain", &Icon::LookChanged};     /* without its plate */
    WidgetSetting<bool> cover{this, "cover", &Icon::LookChanged};     /* fills the rectangle */
    WidgetSetting<Words> number{this, "number", &Icon::LookChanged};  /* in a level medal */
    WidgetSetting<float> share{this, "share", &Icon::LookChanged, 1}; /* so much of it is seen, from below */

    void SetIcon(std::string name) { icon.Set({std::move(name), {}}); }

protected:
    void OnWake() override;
    void OnDestroyed() override;

private:
    static constexpr float usualWidth = 32;
    bool IsEmpty() const override { return icon().IsEmpty(); }
    float Width() const override { return usualWidth; }
    float HeightFor(float width) const override { return width; }
};

}
