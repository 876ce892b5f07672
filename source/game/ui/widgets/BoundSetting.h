/*  A setting of a component that a template binds to a view model, and that calls the component with each value:

        BoundSetting<bool> locked_{this, "Locked", &ScrollListLocker::SetLocked};      // "bind": {"Locked": "IsBusy"}  */
#pragma once

#include "engine/objects/Setting.h"
#include "game/Common.h"

#include <functional>

namespace Quillfen::Liftora {

template <class T> class BoundSetting : public Setting<T> {
public:
    template <class Owner, class Parameter>
    BoundSetting(Owner* owner, std::string_view name, void (Owner::*set)(Parameter))
        : Setting<T>(owner, name)
        , set_([owner, set](const T& value) { (owner->*set)(value); }) {}

    void Take(const Value& value) override {
        Setting<T>::Take(value);
        set_((*this)());
    }
    void TakeWritten(const Json& value) override {
        this->Read(value);
        set_((*this)());
    }

private:
    std::function<void(const T&)> set_;
};

}
