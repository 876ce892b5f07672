/*  Converters between C++ values and JSON.

        float speed = 1;
        ReadJson(file["speed"], speed);          // throws JsonError, which names the place: "levels[3].price: …"
        file.Set("speed", WriteJson(speed));

    Built in are bools, numbers, strings, enumerations, colours, vectors, dates, durations, optionals, lists, maps and
    described records (RecordType.h). Another type needs a specialisation, beside its class:

        template <> struct Converter<Curve> {
            static void Read(const Json& from, Curve& into, Reading& reading);
            static Json Write(const Curve& value, Writing& writing);
        };

    A converter throws for what it cannot read; the serializer adds the path to the message.  */
#pragma once

#include "engine/records/Enumeration.h"
#include "engine/records/Serializer.h"
#include "engine/values/Collections.h"

#include <concepts>
#include <cstddef>
#include <functional>
#include <limits>
#include <optional>
#include <span>

namespace engine {

class Decimal;
struct Color;
template <class T> class Handle;

template <class T> void ReadJson(const Json& from, T& into) { Serializer::Plain().Read(from, into); }
template <class T> Json WriteJson(const T& value) { return Serializer::Plain().Write(value); }

/*  Throws a JsonError such as: a number is expected, not "abc".  */
[[noreturn]] void Unexpected(const Json& from, std::string_view expected);

template <class T>
    requires requires { typename T::AsJson; }
struct Converter<T> : T::AsJson {};
template <class T>
    requires requires { typename T::HandleAsJson; }
struct Converter<Handle<T>> : T::HandleAsJson {};

template <> struct Converter<Json> {
    static void Read(const Json& from, Json& into, Reading&) { into = from; }
    static Json Write(const Json& value, Writing&) { return value; }
};

template <> struct Converter<bool> {
    static void Read(const Json& from, bool& into, Reading&);
    static Json Write(bool value, Writing&) { return value; }
};

int64_t ReadWhole(const Json& from, int64_t least, int64_t most);
template <std::integral T> struct Converter<T> {
    static void Read(const Json& from, T& into, Reading&) {
        constexpr int64_t most = std::in_range<int64_t>(std::numeric_limits<T>::max())
                                     ? std::numeric_limits<T>::max()
                                     : std::numeric_limits<int64_t>::max();
        into = static_cast<T>(ReadWhole(from, std::numeric_limits<T>::min(), most));
    }
    static Json Write(T value, Writing&) { return value; }
};

template <> struct Converter<double> {
    static void Read(const Json& from, double& into, Reading& reading);
    static Json Write(double value, Writing&) { return value; }
};
template <> struct Converter<float> {
    static void Read(const Json& from, float& into, Reading& reading);
    static Json Write(float value, Writing&) { return value; }
};

template <> struct Converter<Decimal> {
    static void Read(const Json& from, Decimal& into, Reading& reading);
    static Json Write(const Decimal& value, Writing&);
};

template <> struct Converter<std::string> {
    static void Read(const Json& from, std::string& into, Reading&);
    static Json Write(const std::string& value, Writing&) { return value; }
};

/*  A palette of named colours. A serializer that is given one also reads colours by name.  */
class ColorNames {
public:
    virtual ~ColorNames() = default;
    virtual std::optional<Color> Find(std::string_view name) const = 0;
};

template <> struct Converter<Color> {
    static void Read(const Json& from, Color& into, Reading& reading);
    static Json Write(const Color& value, Writing&);
};

/*  Dates are BSON dates in saves and ISO 8601 strings elsewhere, always in UTC.  */
template <> struct Converter<DateTime> {
    static void Read(const Json& from, DateTime& into, Reading&);
    static Json Write(const DateTime& value, Writing& writing);
};

/*  A duration is "1d 2h 3m 4s" or whole seconds. Anything else is an error in a table, and NoValue elsewhere.  */
template <> struct Converter<TimeSpan> {
    static void Read(const Json& from, TimeSpan& into, Reading& reading);
    static Json Write(const TimeSpan& value, Writing&);
};

/*  Enumerations are written as their names and read as name, alias or number.  */
struct EnumerationType {
    const Enumeration& (*names)();
    size_t size; /* in bytes */
    bool isSigned;
    static void Read(const ValueType& type, const Json& from, void* into, Reading& reading);
    static Json Write(const ValueType& type, const void* value, Writing& writing);
};
template <AnyEnumeration E> struct Converter<E> {
    static constexpr EnumerationType details{&EnumerationOf<E>, sizeof(E), std::is_signed_v<std::underlying_type_t<E>>};
    static constexpr ValueType type{TypeName<E>(), &EnumerationType::Read, &EnumerationType::Write, nullptr, &details};
};

/*  An enumeration that is written as its number: record.Field("type", &Quest::type).As<AsNumber>().  */
struct AsNumber {
    template <class E> static void Read(const Json& from, E& into, Reading& reading) { reading.Read(from, into); }
    template <class E> static Json Write(E value, Writing&) { return static_cast<int64_t>(value); }
};

/*  Vectors are lists of their numbers.  */
void ReadNumbers(const Json& from, float* into, size_t count);
Json WriteNumbers(const float* values, size_t count);
template <class V>
concept AnyVector = std::same_as<typename V::value_type, float> && requires { V::length(); };
template <AnyVector V> struct Converter<V> {
    static void Read(const Json& from, V& into, Reading&) { ReadNumbers(from, &into[0], V::length()); }
    static Json Write(const V& value, Writing&) { return WriteNumbers(&value[0], V::length()); }
};

/*  An empty optional is null.  */
struct OptionalType {
    const ValueType* item;
    const void* (*get)(const void* optional);
    void* (*emplace)(void* optional);
    void (*reset)(void* optional);
    static void Read(const ValueType& type, const Json& from, void* into, Reading& reading);
    static Json Write(const ValueType& type, const void* value, Writing& writing);
    static ValueRef Part(const ValueType& type, const void* value, std::string_view name);
};
template <class T> struct Converter<std::optional<T>> {
    using Optional = std::optional<T>;
    static const void* Get(const void* optional) {
        const auto& value = *static_cast<const Optional*>(optional);
        return value ? &*value : nullptr;
    }
    static void* Emplace(void* optional) { return &static_cast<Optional*>(optional)->emplace(); }
    static void Reset(void* optional) { static_cast<Optional*>(optional)->reset(); }
    static constexpr OptionalType details{&valueType<T>, &Get, &Emplace, &Reset};
    static constexpr ValueType type{TypeName<Optional>(), &OptionalType::Read, &OptionalType::Write,
                                    &OptionalType::Part, &details};
};

/*  Reading a list replaces its contents.  */
struct ListType {
    const ValueType* item;
    size_t step;
    std::span<const std::byte> (*bytes)(const void* list);
    std::byte* (*resize)(void* list, size_t size);
    static void Read(const ValueType& type, const Json& from, void* into, Reading& reading);
    static Json Write(const ValueType& type, const void* value, Writing& writing);
    static ValueRef Part(const ValueType& type, const void* value, std::string_view name);
};
template <class T> struct Converter<std::vector<T>> {
    using List = std::vector<T>;
    static std::span<const std::byte> Bytes(const void* list) {
        const auto& items = *static_cast<const List*>(list);
        return {reinterpret_cast<const std::byte*>(items.data()), items.size() * sizeof(T)};
    }
    static std::byte* Resize(void* list, size_t size) {
        static_cast<List*>(list)->resize(size);
        return reinterpret_cast<std::byte*>(static_cast<List*>(list)->data());
    }
    static constexpr ListType details{&valueType<T>, sizeof(T), &Bytes, &Resize};
    static constexpr ValueType type{TypeName<List>(), &ListType::Read, &ListType::Write, &ListType::Part, &details};
};

template <class T> struct Converter<List<T>> {
    static void Read(const Json& from, List<T>& into, Reading& reading) {
        std::vector<T> items;
        reading.Read(from, items);
        into = List<T>(std::move(items));
    }
    static Json Write(const List<T>& value, Writing& writing) { return writing.Write(value.Items()); }
    static ValueRef Part(const List<T>& value, std::string_view name) { return RefTo(value.Items()).Find(name); }
};

/*  A map's keys are strings in the document: an enumerator's name, a decimal number or an id.  */
struct MapType {
    enum class Use : uint8_t { Find, Add, Remove };
    using Visit = std::function<void(const void* key, const void* value)>;
    const ValueType* key;
    const ValueType* item;
    void* (*use)(void* map, Use use, const Json& key, Reading& reading); /* gives the value under the key */
    void (*each)(const void* map, const Visit& visit);
    void (*clear)(void* map);
    static void Read(const ValueType& type, const Json& from, void* into, Reading& reading);
    static Json Write(const ValueType& type, const void* value, Writing& writing);
    static ValueRef Part(const ValueType& type, const void* value, std::string_view name);
};
template <class K, class V> struct Converter<Map<K, V>> {
    using Entries = Map<K, V>;
    static void* Use(void* map, MapType::Use use, const Json& name, Reading& reading) {
        K key{};
        reading.Read(name, key);
        auto& entries = *static_cast<Entries*>(map);
        if (use == MapType::Use::Add) return &entries.Set(key, V());
        if (use == MapType::Use::Remove) entries.Remove(key);
        return entries.Find(key);
    }
    static void Each(const void* map, const MapType::Visit& visit) {
        for (const auto& [key, value] : *static_cast<const Entries*>(map)) visit(&key, &value);
    }
    static void Clear(void* map) { static_cast<Entries*>(map)->Clear(); }
    static constexpr MapType details{&valueType<K>, &valueType<V>, &Use, &Each, &Clear};
    static constexpr ValueType type{TypeName<Entries>(), &MapType::Read, &MapType::Write, &MapType::Part, &details};
};

}
