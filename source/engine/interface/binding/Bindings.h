/*  The component that runs an object's data bindings and wired events. Bindings work while the object is active, and
    read everything anew when it becomes active; wired events are heard as long as it is there.  */
#pragma once

#include "engine/interface/binding/LiveBinding.h"

namespace engine {

class Bindings final : public Component {
public:
    static constexpr bool onlyOne = true;

    /*  All copies share them.  */
    Setting<std::shared_ptr<const std::vector<Binding>>> bind{this, "bind"};
    Setting<std::vector<WiredCall>> wire{this, "wire"};

    /*  Runs what is wired to an event; without constants with the values of the event.  */
    void Raise(std::string_view event, const Value::List& values);
    /*  A widget of the object has changed by itself.  */
    void WriteBack();

protected:
    void OnWake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnEnd() override { OnDisabled(); }

private:
    void HandOver(const Binding& binding);
    void Call(const Binding& binding, const Value::List& values);
    void Call(const WiredCall& call, const Value::List& values);
    void Run(const Object& target, std::string_view operation, const Json& with, const Value::List& values);
    void HearOutside();

    std::unique_ptr<LiveBinding[]> live_; /* one for each entry of bind */
};

/*  Binds the object's active flag. It works while the parent is active, so that it can switch the object on again.  */
class BoundActive final : public Component {
public:
    static constexpr bool onlyOne = true;
    static constexpr bool actsWithParent = true;

    Setting<std::shared_ptr<const Binding>> bind{this, "bind"};

protected:
    void OnEnabled() override;
    void OnDisabled() override { live_.Stop(); }
    void OnEnd() override { live_.Stop(); }

private:
    LiveBinding live_;
};

}
