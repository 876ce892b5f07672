/*  A method that data files may call by name: from buttons in templates, state machines and animation events. Only
    methods that are declared this way can be called.

        class FruitTreeModel : public Component {
            int Grow(float seconds);
            Operation grow{this, "Grow", &FruitTreeModel::Grow};  */
#pragma once

#include "engine/objects/Value.h"

#include <cstring>
#include <span>

namespace engine {

class SceneObject;

class Operation : public Member {
public:
    static constexpr Kind kind = Kind::Operation;
    using Values = std::span<const Value>;

    template <class T, class Result, class... Arguments>
    Operation(T* owner, std::string_view name, Result (T::*call)(Arguments...))
        : Member(owner, kind)
        , name_(name)
        , owner_(owner)
        , count_(sizeof...(Arguments)) {
        static_assert(sizeof call <= sizeof call_);
        std::memcpy(call_, &call, sizeof call);
        run_ = [](void* target, const std::byte* stored, Values values) {
            Result (T::*operation)(Arguments...);
            std::memcpy(&operation, stored, sizeof operation);
            return Call(static_cast<T*>(target), operation, values, std::index_sequence_for<Arguments...>());
        };
    }

    std::string_view Name() const { return name_; }
    size_t Count() const { return count_; }
    /*  Missing arguments take the default value of their type; surplus ones are ignored.  */
    Value operator()(Values values = {}) const { return run_(owner_, call_, values); }

    /*  Finds an object's operation by name; null if it has none.  */
    static const Operation* Find(const Object& object, std::string_view name);
    /*  Finds the operation in the first component of a scene object that has it.  */
    static const Operation* FindOn(const SceneObject& object, std::string_view name);

private:
    template <class T, class Result, class... Arguments, size_t... places>
    static Value Call(T* owner, Result (T::*call)(Arguments...), Values values, std::index_sequence<places...>) {
        const auto value = [values]<class Kind>(size_t place, Kind*) {
            return place < values.size() ? values[place].To<Kind>() : Kind();
        };
        if constexpr (std::is_void_v<Result>) {
            (owner->*call)(value(places, static_cast<std::decay_t<Arguments>*>(nullptr))...);
            return {};
        } else if constexpr (requires(Result result) { result.Detach(); }) {
            (owner->*call)(value(places, static_cast<std::decay_t<Arguments>*>(nullptr))...).Detach();
            return {};
        } else {
            return (owner->*call)(value(places, static_cast<std::decay_t<Arguments>*>(nullptr))...);
        }
    }

    std::string_view name_;
    void* owner_;
    Value (*run_)(void* owner, const std::byte* call, Values values);
    std::byte call_[2 * sizeof(void*)];
    size_t count_;
};

}
