/*  Values from documents and into documents.

        float speed = 1;
        ReadJson(file["speed"], speed);          // throws JsonError, which names the place: "levels[3].price: …"
        file.Set("speed", WriteJson(speed));

    Known are flags, numbers, texts, enumerations, colours, vectors, dates, lengths of time, optional values, lists, maps
    and described records (RecordType.h). Another kind joins by a converter of its own, beside its class:

        template <> struct Converter<Curve> {
            static void Read(const Json& from, Curve& into, Reading& reading);
            static Json Write(const Curve& value, Writing& writing);
        };

    A converter throws for what it cannot read; the place is added to what it says.  */
#pragma once

#include "engine/records/Enumeration.h"
#include "engine/records/Serializer.h"
#include "engine/values/Collections.h"

#include <concepts>
#include <limits>
#include <memory>
#include <optional>

namespace engine {

struct Color;

template <class T> void ReadJson(const Json& from, T& into) { Serializer::Plain().Read(from, into); }
template <class T> Json WriteJson(const T& value) { return Serializer::Plain().Write(value); }

/*  "a number is expected, not "abc""  */
[[noreturn]] void Unexpected(const Json& from, std::string_view expected);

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

template <> struct Converter<std::string> {
    static void Read(const Json& from, std::string& into, Reading&);
    static Json Write(const std::string& value, Writing&) { return value; }
};

/*  Colours by name, for whoever reads with a serializer that was given them.  */
class ColorNames {
public:
    virtual ~ColorNames() = default;
    virtual std::optional<Color> Find(std::string_view name) const = 0;
};

template <> struct Converter<Color> {
    static void Read(const Json& from, Color& into, Reading& reading);
    static Json Write(const Color& value, Writing&);
};

/*  Native in saves, else ISO texts; always UTC.  */
template <> struct Converter<DateTime> {
    static void Read(const Json& from, DateTime& into, Reading&);
    static Json Write(const DateTime& value, Writing& writing);
};

/*  "1d 2h 3m 4s" or whole seconds. Outside of tables a text that is neither leaves what is there.  */
template <> struct Converter<TimeSpan> {
    static void Read(const Json& from, TimeSpan& into, Reading& reading);
    static Json Write(const TimeSpan& value, Writing&);
};

int64_t ReadMember(const Json& from, const Enumeration& names, Reading& reading);
Json WriteMember(int64_t value, const Enumeration& names);
template <class E>
requires std::is_enum_v<E>
struct Converter<E> {
    static void Read(const Json& from, E& into, Reading& reading) {
        into = static_cast<E>(ReadMember(from, EnumerationOf<E>(), reading));
    }
    static Json Write(E value, Writing&) { return WriteMember(static_cast<int64_t>(value), EnumerationOf<E>()); }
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
requires(std::same_as<typename V::value_type, float>&& requires { V::length(); }) struct Converter<V> {
    static void Read(const Json& from, V& into, Reading&) { ReadNumbers(from, &into[0], V::length()); }
    static Json Write(const V& value, Writing&) { return WriteNumbers(&value[0], V::length()); }
};

template <class T> struct Converter<std::optional<T>> {
    static void Read(const Json& from, std::optional<T>& into, Reading& reading) {
        into.reset();
        if (!from.IsNull()) reading.Read(from, into.emplace());
    }
    static Json Write(const std::optional<T>& value, Writing& writing) {
        return value ? writing.Write(*value) : Json();
    }
    static ValueRef Part(const std::optional<T>& value, std::string_view name) {
        return value ? RefTo(*value).Find(name) : ValueRef();
    }
};

/*  A value that many share and nobody changes.  */
template <class T> struct Converter<std::shared_ptr<const T>> {
    static void Read(const Json& from, std::shared_ptr<const T>& into, Reading& reading) {
        auto value = std::make_shared<T>();
        reading.Read(from, *value);
        into = std::move(value);
    }
    static Json Write(const std::shared_ptr<const T>& value, Writing& writing) {
        return value ? writing.Write(*value) : Json();
    }
};

/*  A list whose kind of items is not known. What is read replaces all that was there.  */
struct ListType {
    const ValueType* item;
    void* (*add)(void* list);
    void (*drop)(void* list); /* the last one */
    void (*clear)(void* list);
};
void ReadList(const Json& from, void* into, const ListType& type, Reading& reading);
std::optional<size_t> ListIndex(std::string_view name, size_t size);

template <class T> struct Converter<std::vector<T>> {
    using List = std::vector<T>;
    static constexpr ListType type{
        &valueType<T>,
        [](void* list) -> void* { return &static_cast<List*>(list)->emplace_back(); },
        [](void* list) { static_cast<List*>(list)->pop_back(); },
        [](void* list) { static_cast<List*>(list)->clear(); },
    };
    static void Read(const Json& from, List& into, Reading& reading) { ReadList(from, &into, type, reading); }
    static Json Write(const List& value, Writing& writing) {
        Json written = Json::List();
        written.Elements().reserve(value.size());
        for (const T& item : value) written.Add(writing.Write(item));
        return written;
    }
    static ValueRef Part(const List& value, std::string_view name) {
        const auto index = ListIndex(name, value.size());
        return index ? RefTo(value[*index]) : ValueRef();
    }
};

/*  Keys are texts in the document: a member's name, a decimal number, an id.  */
struct MapType {
    const ValueType* item;
    void* (*add)(void* map, const Json& key, Reading& reading);
    void (*drop)(void* map, const Json& key, Reading& reading);
    void (*clear)(void* map);
};
void ReadMap(const Json& from, void* into, const MapType& type, Reading& reading);
std::string KeyText(const Json& key);

template <class K, class V> struct Converter<Map<K, V>> {
    static K Key(const Json& name, Reading& reading) {
        K key{};
        reading.Read(name, key);
        return key;
    }
    static constexpr MapType type{
        &valueType<V>,
        [](void* map, const Json& key, Reading& reading) -> void* {
            return &static_cast<Map<K, V>*>(map)->Set(Key(key, reading), V());
        },
        [](void* map, const Json& key, Reading& reading) { static_cast<Map<K, V>*>(map)->Remove(Key(key, reading)); },
        [](void* map) { static_cast<Map<K, V>*>(map)->Clear(); },
    };
    static void Read(const Json& from, Map<K, V>& into, Reading& reading) { ReadMap(from, &into, type, reading); }
    static Json Write(const Map<K, V>& value, Writing& writing) {
        Json written = Json::Map();
        written.Members().reserve(value.Size());
        for (const auto& [key, item] : value)
            written.Members().emplace_back(KeyText(writing.Write(key)), writing.Write(item));
        return written;
    }
    static ValueRef Part(const Map<K, V>& value, std::string_view name) {
        K key{};
        ReadJson(Json(name), key);
        const V* const found = value.Find(key);
        return found ? RefTo(*found) : ValueRef();
    }
};

}
