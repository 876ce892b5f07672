/*  The surface behind a widget, and the colour "C" for it and all below. Files call it Surface.  */
#pragma once

#include "engine/interface/SurfaceStyle.h"
#include "engine/interface/widgets/Widget.h"

namespace engine {

/*  Something that the tokens name, or one of its own kind.  */
template <class T> struct NameOr {
    std::string name;
    std::shared_ptr<const T> own;
    bool IsEmpty() const { return name.empty() && !own; }
    bool operator==(const NameOr& other) const {
        return name == other.name && (own == other.own || (own && other.own && *own == *other.own));
    }
};
template <class T> struct Converter<NameOr<T>> {
    static void Read(const Json& from, NameOr<T>& into, Reading& reading) {
        into = {from.Text(), nullptr};
        if (!from.IsText() && !from.IsNull()) reading.Read(from, into.own);
    }
    static Json Write(const NameOr<T>& value, Writing& writing) {
        return value.own ? writing.Write(*value.own) : Json(value.name);
    }
};

/*  Whether, and to which radius, it cuts what is below it; without one to its own shape.  */
struct Cut {
    bool cuts = false;
    std::optional<float> radius;
    bool operator==(const Cut&) const = default;
};
template <> struct Converter<Cut> {
    static void Read(const Json& from, Cut& into, Reading&) {
        into.cuts = from.IsNumber() || from.Flag();
        into.radius = from.IsNumber() ? std::optional(from.Float()) : std::nullopt;
    }
    static Json Write(const Cut& value, Writing&) { return value.radius ? Json(*value.radius) : Json(value.cuts); }
};

class WidgetSurface final : public Widget {
public:
    WidgetSetting<NameOr<SurfaceStyle>> surface{this, "surface", &WidgetSurface::ShowRoom};
    WidgetSetting<Fill> fill{this, "fill", &WidgetSurface::LookChanged};
    WidgetSetting<std::optional<Radius>> radius{this, "radius", &WidgetSurface::LookChanged};
    WidgetSetting<NameOr<Border>> ring{this, "ring", &WidgetSurface::LookChanged}; /* in place of the border */
    WidgetSetting<Cut> cut{this, "cut", &WidgetSurface::LookChanged};
    WidgetSetting<std::string> color{this, "color", &WidgetSurface::LookChanged};
    /*  The point of its edge at which the tail sits, in parts of its size; none is seen within.  */
    WidgetSetting<Vector2> tailAt{this, "tailAt", &WidgetSurface::LookChanged, Vector2(0.5f, 0)};

    /*  An empty one when nothing but a colour was said.  */
    const SurfaceStyle& Style() const;
    /*  What holds after all that was said.  */
    const Fill& GetFill() const { return fill().IsEmpty() ? Style().fill : fill(); }
    const Radius& GetRadius() const { return radius() ? *radius() : Style().radius; }
    const Border& GetBorder() const;
    bool CatchesTouch() const override { return !surface().IsEmpty(); }

protected:
    void OnWake() override;

private:
    void ShowRoom();
};

}
