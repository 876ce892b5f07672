/*  A JSON document tree, into which every data file, save and message is read. Members keep their
    order. Whole and floating numbers, texts and dates are told apart; a text that looks like a date stays a text.

        const Json file = Json::Parse(text);               // throws JsonError with the place
        for (const auto& [name, value] : file["rooms"].Members()) …
        file["camera"]["fov"].Number(28)                   // with a default  */
#pragma once

#include "engine/values/DateTime.h"

#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

/*  A document that cannot be read, or a value of the wrong kind. The text names the place.  */
class JsonError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class Json {
public:
    enum class Kind : uint8_t { Null, Flag, Whole, Number, Text, Date, List, Map };
    using Items = std::vector<Json>;
    using Pair = std::pair<std::string, Json>;
    using Pairs = std::vector<Pair>;

    Json() = default;
    Json(std::nullptr_t) {}
    Json(bool value)
        : value_(value) {}
    template <std::integral T>
        requires(!std::same_as<T, bool>)
    Json(T value)
        : value_(static_cast<int64_t>(value)) {}
    template <std::floating_point T>
    Json(T value)
        : value_(static_cast<double>(value)) {}
    Json(std::string value)
        : value_(std::move(value)) {}
    Json(std::string_view value)
        : value_(std::string(value)) {}
    Json(const char* value)
        : value_(std::string(value)) {}
    Json(DateTime value)
        : value_(value) {}
    static Json List(Items items = {});
    static Json Map(Pairs members = {});

    /*  Nesting and size are limited, so a hostile document ends in a JsonError, not in a crash.  */
    static Json Parse(std::string_view text);
    static Json ReadFile(const std::string& path);
    /*  Returns the JSON text: on one line, or indented by so many spaces a level.  */
    std::string Write(int indent = -1) const;

    Kind GetKind() const { return static_cast<Kind>(value_.index()); }
    bool IsNull() const { return GetKind() == Kind::Null; }
    bool IsFlag() const { return GetKind() == Kind::Flag; }
    bool IsWhole() const { return GetKind() == Kind::Whole; }
    bool IsNumber() const { return GetKind() == Kind::Whole || GetKind() == Kind::Number; }
    bool IsText() const { return GetKind() == Kind::Text; }
    bool IsDate() const { return GetKind() == Kind::Date; }
    bool IsList() const { return GetKind() == Kind::List; }
    bool IsMap() const { return GetKind() == Kind::Map; }

    /*  These return the value, or the given default if it is of another kind. On a temporary document, accessors return
        copies, so that a range-for over the result is safe.  */
    bool Flag(bool otherwise = false) const;
    int64_t Whole(int64_t otherwise = 0) const; /* also a floating number without a fraction */
    double Number(double otherwise = 0) const;
    float Float(float otherwise = 0) const { return static_cast<float>(Number(otherwise)); }
    const std::string& Text() const&; /* empty when this is no text */
    std::string Text() && { return Text(); }
    std::string Text(std::string_view otherwise) const { return IsText() ? Text() : std::string(otherwise); }
    DateTime Date() const; /* throws when this is no date */

    /*  Lists: empty for every other kind.  */
    const Items& Elements() const&;
    Items Elements() && { return std::as_const(*this).Elements(); }
    Items& Elements() &; /* becomes a list if it is null */
    size_t Size() const;
    const Json& operator[](size_t at) const&; /* null beyond the end */
    const Json& operator[](int at) const& { return (*this)[static_cast<size_t>(at)]; }
    template <class Key> Json operator[](Key key) && { return std::as_const(*this)[key]; }
    void Add(Json item) { Elements().push_back(std::move(item)); }

    /*  Maps: empty for every other kind. Exact names.  */
    const Pairs& Members() const&;
    Pairs Members() && { return std::as_const(*this).Members(); }
    Pairs& Members() &; /* becomes a map if it is null */
    const Json* Find(std::string_view name) const;
    Json* Find(std::string_view name);
    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    const Json& operator[](std::string_view name) const&; /* null when there is none */
    const Json& operator[](const char* name) const& { return (*this)[std::string_view(name)]; }
    /*  Replaces in place or adds at the end.  */
    Json& Set(std::string_view name, Json value);
    void Insert(size_t at, std::string_view name, Json value);
    bool Remove(std::string_view name);
    bool Rename(std::string_view from, std::string_view to);

    bool operator==(const Json&) const = default;

private:
    std::variant<std::monostate, bool, int64_t, double, std::string, DateTime, Items, Pairs> value_;
};

}
