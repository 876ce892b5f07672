/*  Run-time type information for data binding, and the conversion of C++ values into Values.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/records/RecordType.h"

namespace engine {

/*  What is known of a member before it holds anything; templates are checked with it when they are loaded.  */
struct BoundKind {
    enum class Kind : uint8_t { Flag, Number, Text, Enumeration, Color, Object, Record, List, Map, Other };
    Kind kind = Kind::Other;
    bool (*fits)(const Object& object) = nullptr; /* whether an object is of the member's class */
    const Object* (*sample)() = nullptr;          /* of an object's class, where that can be made */
    const RecordType& (*record)() = nullptr;      /* of a described record */
    const Enumeration& (*names)() = nullptr;      /* of an enumeration */
    const BoundKind* item = nullptr;              /* of what a list or map holds */
};

template <class T> struct IsMapOf : std::false_type {};
template <class K, class V> struct IsMapOf<Map<K, V>> : std::true_type {
    using Item = V;
};

template <class T> constexpr BoundKind MakeBoundKind();
template <class T> inline constexpr BoundKind boundKind = MakeBoundKind<T>();

template <class T> constexpr BoundKind MakeBoundKind() {
    using Kind = BoundKind::Kind;
    BoundKind type;
    if constexpr (IsHandle<T>::value || IsShared<T>::value) {
        using Target = std::conditional_t<IsHandle<T>::value, IsHandle<T>, IsShared<T>>::Target;
        type = {.kind = Kind::Object,
                .fits = [](const Object& object) { return dynamic_cast<const Target*>(&object) != nullptr; }};
        if constexpr (std::derived_from<Target, Object> && std::is_default_constructible_v<Target>)
            type.sample = [] { return ClassType::Of<Target>().Sample(); };
    } else if constexpr (IsVector<T>::value) {
        type = {.kind = Kind::List, .item = &boundKind<typename IsVector<T>::Item>};
    } else if constexpr (IsMapOf<T>::value) {
        type = {.kind = Kind::Map, .item = &boundKind<typename IsMapOf<T>::Item>};
    } else if constexpr (std::same_as<T, bool>) {
        type.kind = Kind::Flag;
    } else if constexpr (std::is_arithmetic_v<T>) {
        type.kind = Kind::Number;
    } else if constexpr (std::is_enum_v<T>) {
        type = {.kind = Kind::Enumeration, .names = []() -> const Enumeration& { return EnumerationOf<T>(); }};
    } else if constexpr (std::same_as<T, std::string>) {
        type.kind = Kind::Text;
    } else if constexpr (std::same_as<T, Color>) {
        type.kind = Kind::Color;
    } else if constexpr (Described<T>) {
        type = {.kind = Kind::Record, .record = []() -> const RecordType& { return RecordOf<T>(); }};
    }
    return type;
}

/*  The values of a map come as a list.  */
template <class T> Value ToValue(const T& from) {
    if constexpr (IsMapOf<T>::value) {
        Value::List values;
        for (const auto& [key, value] : from) values.push_back(ToValue(value));
        return Value(std::move(values));
    } else {
        return from;
    }
}

/*  An entry of a list by its place, a member of a document.  */
Value PartOf(const Value& value, std::string_view name);
template <class T> Value PartOf(const T& from, std::string_view name) {
    if constexpr (IsMapOf<T>::value) {
        std::remove_const_t<decltype(T::Entry::first)> key{};
        ReadJson(Json(name), key);
        const auto* const found = from.Find(key);
        return found ? ToValue(*found) : Value();
    } else if constexpr (Described<T>) {
        return RefTo(from).Find(name).ToJson();
    } else {
        return PartOf(ToValue(from), name);
    }
}

/*  Whether exchanging one for the other is no change. A binding may still show an object that has gone, so a handle to
    it differs from none.  */
template <class T> bool IsSame(const T& a, const T& b) {
    if constexpr (IsHandle<T>::value)
        return a.IsIdentical(b);
    else if constexpr (IsVector<T>::value)
        return std::equal(a.begin(), a.end(), b.begin(), b.end(), IsSame<typename T::value_type>);
    else if constexpr (std::equality_comparable<T>)
        return a == b;
    else
        return ToValue(a) == ToValue(b);
}

}
