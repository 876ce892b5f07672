/*  A dynamically typed value, as used by bindings, wired events and the variables of state machines. It holds anything
    that can be written as JSON, a reference to an object, or a list of values.

        Value value = 5;                  value.To<float>()
        Value target(&treadmill);         value.To<Handle<SceneObject>>()     // none when it is something else  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/records/Convert.h"

#include <variant>

namespace engine {

class Value;

template <class T> struct IsHandle : std::false_type {};
template <class T> struct IsHandle<Handle<T>> : std::true_type {
    using Target = T;
};
template <class T> struct IsShared : std::false_type {};
template <class T>
    requires std::derived_from<T, Object>
struct IsShared<std::shared_ptr<T>> : std::true_type {
    using Target = T;
};
template <class T> struct IsVector : std::false_type {};
template <class T> struct IsVector<std::vector<T>> : std::true_type {
    using Item = T;
};
/*  True for types that refer to objects and so cannot be read from JSON.  */
template <class T> constexpr bool holdsObjects = IsHandle<T>::value || IsShared<T>::value;
template <class T> constexpr bool holdsObjects<std::vector<T>> = holdsObjects<T>;

class Value {
public:
    using List = std::vector<Value>;

    Value() = default;
    Value(Json plain)
        : value_(std::move(plain)) {}
    template <class T>
        requires(!std::same_as<std::decay_t<T>, Value> && !std::same_as<std::decay_t<T>, Json>)
    Value(const T& from) {
        if constexpr (IsHandle<T>::value)
            SetObject(from.Get());
        else if constexpr (std::is_pointer_v<T> && !std::is_convertible_v<T, std::string_view>)
            SetObject(from);
        else if constexpr (IsShared<T>::value)
            value_ = std::static_pointer_cast<Object>(from);
        else if constexpr (IsVector<T>::value)
            value_ = List(from.begin(), from.end());
        else
            value_ = WriteJson(from);
    }

    bool IsNone() const;
    bool IsList() const { return std::holds_alternative<List>(value_); }
    const List& Items() const&;
    List Items() && { return std::as_const(*this).Items(); }
    const Json& Plain() const&; /* null for objects and lists */
    Json Plain() && { return std::as_const(*this).Plain(); }
    Object* GetObject() const;

    /*  Throws JsonError if a plain value does not convert. An object of another class gives null.  */
    template <class T> T To() const {
        if constexpr (std::same_as<T, Value>) {
            return *this;
        } else if constexpr (IsHandle<T>::value) {
            return T(dynamic_cast<typename IsHandle<T>::Target*>(GetObject()));
        } else if constexpr (std::is_pointer_v<T>) {
            return dynamic_cast<T>(GetObject());
        } else if constexpr (IsShared<T>::value) {
            const auto* const shared = std::get_if<Shared<Object>>(&value_);
            return shared ? std::dynamic_pointer_cast<typename IsShared<T>::Target>(*shared) : nullptr;
        } else {
            T into{};
            if constexpr (IsVector<T>::value)
                for (const Value& item : Items()) into.push_back(item.To<typename IsVector<T>::Item>());
            if constexpr (!holdsObjects<T>)
                if (!Plain().IsNull()) ReadJson(Plain(), into);
            return into;
        }
    }
    /*  A bool's own value; for other kinds, whether the value is not empty.  */
    bool IsTrue() const;
    /*  The value as a text to show or log.  */
    std::string Text() const;

    bool operator==(const Value& other) const;

private:
    void SetObject(const Object* object) { value_ = Handle<Object>(const_cast<Object*>(object)); }
    template <class T> void SetObject(const T* target) { SetObject(target ? ObjectOf(target) : nullptr); }

    std::variant<Json, Handle<Object>, Shared<Object>, List> value_;
};

}
