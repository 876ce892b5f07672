/*  A component that the interface is made of. Its settings bear the names that files give them; code reads and sets
    them too, and what is shown follows:

        class Text : public Widget {
            WidgetSetting<Words> text{this, "text", &Text::SizeChanged};       // what a change of it means
            WidgetSetting<std::string> ink{this, "ink", &Text::LookChanged};

    A setting that is given the value it has does nothing.  */
#pragma once

#include "engine/objects/Setting.h"

namespace engine {

class Widget : public Component {
public:
    static constexpr bool onlyOne = true;

    /*  Whether it takes touches when no group around it says otherwise.  */
    virtual bool CatchesTouch() const { return false; }

protected:
    void LookChanged();
    /*  It may need more or less room; its look has changed too.  */
    void SizeChanged();
    /*  Bindings that go both ways take the new value. Before listeners hear of it.  */
    void WriteBack() const;
};

template <class T> class WidgetSetting : public Setting<T> {
public:
    template <class W, class Base>
    WidgetSetting(W* owner, std::string_view name, void (Base::*changed)(), T value = T())
        : Setting<T>(owner, name, std::move(value))
        , owner_(owner)
        , changed_(static_cast<void (Widget::*)()>(changed)) {}

    void Set(T value) {
        value = Fit(std::move(value));
        if (value == (*this)()) return;
        Setting<T>::Set(std::move(value));
        (owner_->*changed_)();
    }
    void Take(const Value& value) override {
        if constexpr (std::same_as<T, bool>)
            Set(value.IsTrue());
        else if constexpr (requires { T::From(value); })
            Set(T::From(value));
        else
            Set(ValueAs<T>(value));
    }
    void TakeWritten(const Json& value) override {
        T taken{};
        if (!value.IsNull()) ReadJson(value, taken);
        Set(std::move(taken));
    }

protected:
    /*  The nearest value that it can have.  */
    virtual T Fit(T value) const { return value; }

private:
    Widget* owner_;
    void (Widget::*changed_)();
};

}
