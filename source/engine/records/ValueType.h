/*  Type-erased access to serializable values.  */
#pragma once

#include "engine/objects/TypeKey.h"
#include "engine/records/Json.h"

#include <memory>
#include <string_view>
#include <utility>

namespace engine {

class Reading;
class Writing;
class ValueRef;
template <class T> struct Converter;

/*  The function table of a type: how to read it, write it and find its parts. Composite types (lists, maps, records)
    share their functions, which get the specifics from `details`.  */
struct ValueType {
    std::string_view name;
    void (*read)(const ValueType& type, const Json& from, void* into, Reading& reading);
    Json (*write)(const ValueType& type, const void* value, Writing& writing);
    ValueRef (*part)(const ValueType& type, const void* value, std::string_view name) = nullptr;
    const void* details = nullptr;
};

/*  A value somewhere in a record, found by its name while the program runs: for templates and their bindings.

        RefTo(quest).Find("Timer.secondsToFinish").ToJson()

    It is empty if the path leads nowhere. Do not keep it: it points into its record.  */
class ValueRef {
public:
    ValueRef() = default;
    ValueRef(const void* value, const ValueType& type)
        : value_(std::shared_ptr<void>(), value)
        , type_(&type) {}
    ValueRef(std::shared_ptr<const void> value, const ValueType& type)
        : value_(std::move(value))
        , type_(&type) {}

    explicit operator bool() const { return value_ != nullptr; }
    /*  "A.B.C"; in lists a number, in maps a key.  */
    ValueRef Find(std::string_view path) const;
    Json ToJson() const;
    const void* Value() const { return value_.get(); }
    const ValueType* Type() const { return type_; }
    /*  The value itself, when it is of that kind.  */
    template <class T> const T* As() const {
        return type_ && type_->name == TypeName<T>() ? static_cast<const T*>(value_.get()) : nullptr;
    }

private:
    std::shared_ptr<const void> value_;
    const ValueType* type_ = nullptr;
};

template <class T, class With> void ReadWith(const ValueType&, const Json& from, void* into, Reading& reading) {
    With::Read(from, *static_cast<T*>(into), reading);
}
template <class T, class With> Json WriteWith(const ValueType&, const void* value, Writing& writing) {
    return With::Write(*static_cast<const T*>(value), writing);
}
template <class T, class With> ValueRef PartWith(const ValueType&, const void* value, std::string_view name) {
    return With::Part(*static_cast<const T*>(value), name);
}
template <class T, class With> constexpr ValueType MakeValueType() {
    if constexpr (requires { With::type; })
        return With::type;
    else if constexpr (requires { &With::Part; })
        return {TypeName<T>(), &ReadWith<T, With>, &WriteWith<T, With>, &PartWith<T, With>};
    else
        return {TypeName<T>(), &ReadWith<T, With>, &WriteWith<T, With>};
}
template <class T, class With = Converter<T>> inline constexpr ValueType valueType = MakeValueType<T, With>();

template <class T> ValueRef RefTo(const T& value) { return ValueRef(&value, valueType<T>); }

}
