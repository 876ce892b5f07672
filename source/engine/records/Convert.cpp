/*
 * Converts values between Json and the memory of C++ objects. The Converter functions serve single
 * types, while EnumerationType, OptionalType, ListType and MapType work on untyped memory through
 * the functions in their `details` and pass their items back to Reading or Writing, which makes
 * nesting work. Rules::Table changes how numbers, members and lengths of time are read. A value
 * that does not fit throws through Unexpected; NoValue is the milder error, which OptionalType
 * turns into an empty optional.
 */
#include "engine/records/Convert.h"

#include "engine/values/Color.h"
#include "engine/values/Decimal.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "engine/values/Texts.h"

#include <cmath>
#include <cstring>

namespace engine {

namespace {
std::string Shown(const Json& from) {
    switch (from.GetKind()) {
    case Json::Kind::Null: return "nothing";
    case Json::Kind::List: return "a list";
    case Json::Kind::Map: return "a map";
    // Long values are cut so that the error message stays readable.
    default: return from.Write().substr(0, 60);
    }
}

// Accepts a whole number in three forms: as such, as a text, or as a floating number without a
// fraction. 3.0 survives the way to an integer and back and gives 3; 3.5 comes back changed and
// gives nothing.
std::optional<int64_t> WholeIn(const Json& from) {
    if (from.IsText()) return ParseWhole<int64_t>(from.Text());
    const bool isWhole = from.IsWhole() || (from.IsNumber() && static_cast<double>(from.Whole()) == from.Number());
    return isWhole ? std::optional(from.Whole()) : std::nullopt;
}

// Tries a name first, then a number, then the fallback of the enumeration. Flags may also come as
// a list, whose entries are read one by one and joined by "or".
int64_t ReadMember(const Json& from, const Enumeration& names, Reading& reading) {
    if (from.IsList() && names.IsFlags()) {
        int64_t flags = 0;
        for (const Json& flag : from.Elements()) flags |= ReadMember(flag, names, reading);
        return flags;
    }
    const bool isTable = reading.GetRules() == Rules::Table;
    if (const auto value = names.Find(from.Text(), isTable)) return *value;
    const auto number = WholeIn(from);
    // A table may hold a number that has no name; elsewhere such a number goes on to the fallback.
    if (number && (isTable || !names.NameOf(*number).empty())) return *number;
    const std::string expected = Format("a member of {0}", names.Type());
    // A table never gets the fallback, so a misspelt member in it is an error instead of a
    // warning.
    if (isTable || !names.Otherwise()) Unexpected(from, expected);
    const std::string_view taken = names.NameOf(*names.Otherwise());
    reading.Warn(Format("{0} is expected, not {1}; {2} is taken", expected, Shown(from), taken));
    return *names.Otherwise();
}

// A value with a name of its own is written as that name, and other flags as a list. With A = 1
// and B = 2, 3 becomes ["A", "B"], but 5 leaves 4 without a name, so the plain number 5 is written
// and no bit is lost.
Json WriteMember(int64_t value, const Enumeration& names) {
    if (const std::string_view name = names.NameOf(value); !name.empty()) return name;
    if (!names.IsFlags()) return value;
    Json flags = Json::List();
    int64_t left = value;
    for (const auto& [name, flag] : names.Members()) {
        // A member of value 0 is skipped, as it would match any value. The test is against the
        // whole value, not what is left, so a combined member is listed together with its parts.
        if (!flag || (value & flag) != flag) continue;
        flags.Add(name);
        left &= ~flag;
    }
    return left ? Json(value) : flags;
}

double ReadNumber(const Json& from, const Reading& reading) {
    if (from.IsNumber()) return from.Number();
    const auto number = reading.GetRules() == Rules::Table ? ParseCellNumber(from.Text()) : ParseNumber(from.Text());
    if (!number) Unexpected(from, "a number");
    return *number;
}
}

void Unexpected(const Json& from, std::string_view expected) {
    throw JsonError(Format("{0} is expected, not {1}", expected, Shown(from)));
}

void Converter<bool>::Read(const Json& from, bool& into, Reading&) {
    if (from.IsFlag()) {
        into = from.Flag();
        return;
    }
    if (IsSameWithoutCase(from.Text(), "true") || IsSameWithoutCase(from.Text(), "false")) {
        // One of the two words has matched by now, and "true" is the one with four letters.
        into = from.Text().size() == 4;
        return;
    }
    const auto number = WholeIn(from);
    if (!number) Unexpected(from, "true or false");
    // Numbers above zero mean true: 2 is true, 0 and -1 are false.
    into = *number > 0;
}

int64_t ReadWhole(const Json& from, int64_t least, int64_t most) {
    const auto whole = WholeIn(from);
    if (!whole) Unexpected(from, "a whole number");
    // The range is checked on the full 64 bits, before the caller narrows the number, so a value
    // too large is refused instead of wrapping round.
    if (*whole < least || *whole > most) Unexpected(from, Format("a number from {0} to {1}", least, most));
    return *whole;
}

void Converter<double>::Read(const Json& from, double& into, Reading& reading) { into = ReadNumber(from, reading); }

void Converter<float>::Read(const Json& from, float& into, Reading& reading) {
    const auto value = static_cast<float>(ReadNumber(from, reading));
    // Checked after narrowing, since a number such as 1e39 is finite as a double but infinite as a
    // float.
    if (!std::isfinite(value)) Unexpected(from, "a smaller number");
    into = value;
}

void Converter<Decimal>::Read(const Json& from, Decimal& into, Reading& reading) {
    // A text is parsed directly, so its digits do not pass through a double. ReadNumber serves
    // numbers and the texts that Decimal::Parse does not accept.
    const auto written = from.IsText() ? Decimal::Parse(from.Text()) : std::nullopt;
    into = written ? *written : Decimal(ReadNumber(from, reading));
}
Json Converter<Decimal>::Write(const Decimal& value, Writing&) { return value.Number(); }

void Converter<std::string>::Read(const Json& from, std::string& into, Reading&) {
    if (from.IsList() || from.IsMap()) Unexpected(from, "a text");
    if (from.IsNull())
        into.clear();
    else if (from.IsDate())
        into = from.Date().Text();
    else
        into = from.IsText() ? from.Text() : from.Write();
}

void Converter<Color>::Read(const Json& from, Color& into, Reading& reading) {
    auto color = Color::Parse(from.Text());
    // Names are looked up when the text is no colour code, and then only if this reading was given
    // ColorNames.
    if (const ColorNames* const names = color ? nullptr : reading.Find<ColorNames>()) color = names->Find(from.Text());
    if (!color) Unexpected(from, "a colour as \"#RRGGBB\"");
    into = *color;
}
Json Converter<Color>::Write(const Color& value, Writing&) { return value.Text(); }

void Converter<DateTime>::Read(const Json& from, DateTime& into, Reading&) {
    const auto date = from.IsDate() ? from.Date() : DateTime::Parse(from.Text());
    if (!date) Unexpected(from, "a date");
    // The packed form cuts off what is below a millisecond, and the very last moment means "endless".
    const bool isEndless = DateTime::most - *date < TimeSpan(TimeSpan::perMillisecond);
    into = isEndless ? DateTime::most : *date;
}
Json Converter<DateTime>::Write(const DateTime& value, Writing& writing) {
    // A save keeps the moment as a Json date in UTC, which ToBson stores in milliseconds; other
    // rules get a text.
    if (writing.GetRules() == Rules::Save) return value.Utc();
    return value.Text();
}

void Converter<TimeSpan>::Read(const Json& from, TimeSpan& into, Reading& reading) {
    std::optional<TimeSpan> span;
    if (from.IsText() || from.IsNull())
        span = TimeSpan::Parse(from.Text());
    else if (WholeIn(from))
        span = TimeSpan::FromSeconds(from.Number());
    constexpr std::string_view expected = "a length of time as \"1d 2h 3m 4s\"";
    // In a table a wrong length of time is a plain error. Elsewhere it is NoValue, so an optional
    // length can become none and the reading goes on.
    if (!span && reading.GetRules() == Rules::Table) Unexpected(from, expected);
    if (!span) throw NoValue(Format("{0} is expected, not {1}", expected, Shown(from)));
    into = *span;
}
Json Converter<TimeSpan>::Write(const TimeSpan& value, Writing&) { return value.Text(); }

namespace {
/*  The number that an enumeration's bytes hold.  */
int64_t Stored(const void* value, const EnumerationType& type) {
    int64_t number = 0;
    std::memcpy(&number, value, type.size);
    // Moves the sign bit of the small type to the top and back, which repeats it through the upper
    // bits. The byte 0xFF of a signed type is shifted by 56 and becomes -1; an unsigned one stays
    // 255.
    const size_t above = 64 - 8 * type.size;
    return type.isSigned ? static_cast<int64_t>(static_cast<uint64_t>(number) << above) >> above : number;
}
}

void EnumerationType::Read(const ValueType& type, const Json& from, void* into, Reading& reading) {
    const auto& details = *static_cast<const EnumerationType*>(type.details);
    const int64_t value = ReadMember(from, details.names(), reading);
    // Reads the value back as the enumeration would store it and compares. In one unsigned byte
    // 300 would become 44, and -1 would become 255, so both are refused.
    if (Stored(&value, details) != value) Unexpected(from, Format("a member of {0}", details.names().Type()));
    std::memcpy(into, &value, details.size); // the lower bytes stand first on every device of ours
}

Json EnumerationType::Write(const ValueType& type, const void* value, Writing&) {
    const auto& details = *static_cast<const EnumerationType*>(type.details);
    return WriteMember(Stored(value, details), details.names());
}

void ReadNumbers(const Json& from, float* into, size_t count) {
    // The length must match exactly, because `into` has room for just `count` numbers.
    if (!from.IsList() || from.Size() != count) Unexpected(from, Format("a list of {0} numbers", count));
    for (const Json& number : from.Elements()) {
        if (!number.IsNumber()) Unexpected(number, "a number");
        if (!std::isfinite(number.Float())) Unexpected(number, "a smaller number");
        *into++ = number.Float();
    }
}
Json WriteNumbers(const float* values, size_t count) { return Json::List(Json::Items(values, values + count)); }

void OptionalType::Read(const ValueType& type, const Json& from, void* into, Reading& reading) {
    const auto& details = *static_cast<const OptionalType*>(type.details);
    // Emptied first, so that null leaves no old value behind.
    details.reset(into);
    if (from.IsNull()) return;
    try {
        reading.Read(from, details.emplace(into), *details.item);
    } catch (const NoValue& error) {
        // The item was already made in place for reading, so it has to be removed again. Errors
        // other than NoValue go on to the caller.
        details.reset(into);
        reading.Forgive(error, "none is taken");
    }
}
Json OptionalType::Write(const ValueType& type, const void* value, Writing& writing) {
    const auto& details = *static_cast<const OptionalType*>(type.details);
    const void* const item = details.get(value);
    return item ? writing.Write(item, *details.item) : Json();
}
ValueRef OptionalType::Part(const ValueType& type, const void* value, std::string_view name) {
    const auto& details = *static_cast<const OptionalType*>(type.details);
    // An optional is no step of its own in a path: the name is looked up in the item it holds.
    return ValueRef(details.get(value), *details.item).Find(name);
}

void ListType::Read(const ValueType& type, const Json& from, void* into, Reading& reading) {
    if (!from.IsList() && !from.IsNull()) Unexpected(from, "a list");
    const auto& details = *static_cast<const ListType*>(type.details);
    // Dropping the old items first makes the next line create all of them anew, so nothing of the
    // former contents shows through where an entry leaves something out.
    details.resize(into, 0);
    std::byte* items = details.resize(into, from.Size());
    size_t read = 0;
    for (size_t index = 0; index < from.Size(); ++index) {
        if (reading.ReadItem({{}, index}, from[index], items + read * details.step, *details.item)) {
            ++read;
            continue;
        }
        // Closes the gap that a failed entry leaves. If the second of three fails, the list is cut
        // to 1 and then enlarged to 1 + 3 - 1 - 1 = 2, which gives the third entry a fresh place.
        details.resize(into, read); // the half-read one goes
        // Resizing may move the items, so the pointer has to be taken again.
        items = details.resize(into, read + from.Size() - index - 1);
    }
}
Json ListType::Write(const ValueType& type, const void* value, Writing& writing) {
    const auto& details = *static_cast<const ListType*>(type.details);
    const auto bytes = details.bytes(value);
    Json written = Json::List();
    written.Elements().reserve(bytes.size() / details.step);
    for (size_t at = 0; at < bytes.size(); at += details.step) written.Add(writing.Write(&bytes[at], *details.item));
    return written;
}
ValueRef ListType::Part(const ValueType& type, const void* value, std::string_view name) {
    const auto& details = *static_cast<const ListType*>(type.details);
    const auto bytes = details.bytes(value);
    const auto index = ParseWhole<size_t>(name);
    // The name is an index counted from 0. One that is no number or lies past the end gives an
    // empty reference.
    return index && *index < bytes.size() / details.step ? ValueRef(&bytes[*index * details.step], *details.item)
                                                         : ValueRef();
}

namespace {
/*  An entry on its way into a map: its key may be unreadable as well.  */
struct MapEntry {
    const MapType& details;
    void* map;
    // Still in its Json form: it is converted inside Read, so a bad key fails within ReadItem,
    // just as a bad value does.
    const Json key;
    bool isAdded = false;

    static void Read(const ValueType&, const Json& from, void* into, Reading& reading) {
        auto& entry = *static_cast<MapEntry*>(into);
        void* const item = entry.details.use(entry.map, MapType::Use::Add, entry.key, reading);
        // Set only once the key has been accepted. If the key fails, there is nothing to take out
        // again; if the value fails after this, MapType::Read removes the entry.
        entry.isAdded = true;
        reading.Read(from, item, *entry.details.item);
    }
};
// Lets ReadItem treat key and value as one item. It has no writer because MapType::Write does not
// go through entries of this type.
constexpr ValueType mapEntry{"an entry", &MapEntry::Read, nullptr};
}

void MapType::Read(const ValueType& type, const Json& from, void* into, Reading& reading) {
    if (!from.IsMap() && !from.IsNull()) Unexpected(from, "a map");
    const auto& details = *static_cast<const MapType*>(type.details);
    details.clear(into);
    size_t index = 0;
    for (const auto& [name, value] : from.Members()) {
        MapEntry entry{details, into, Json(name)};
        const bool isRead = reading.ReadItem({name, index++}, value, &entry, mapEntry);
        // Removes an entry whose value could not be read, so no half-read item stays in the map.
        if (!isRead && entry.isAdded) details.use(into, Use::Remove, entry.key, reading);
    }
}
Json MapType::Write(const ValueType& type, const void* value, Writing& writing) {
    const auto& details = *static_cast<const MapType*>(type.details);
    Json written = Json::Map();
    details.each(value, [&](const void* key, const void* item) {
        const Json name = writing.Write(key, *details.key);
        // Names in Json are texts, so a key of another kind is stored in its written form, a
        // number 7 as "7".
        written.Members().emplace_back(name.IsText() ? name.Text() : name.Write(), writing.Write(item, *details.item));
    });
    return written;
}
ValueRef MapType::Part(const ValueType& type, const void* value, std::string_view name) {
    const auto& details = *static_cast<const MapType*>(type.details);
    // Looking up a key needs a Reading to convert it from the name, so a plain one is made just
    // for this.
    Reading reading(Serializer::Plain(), {});
    // The const is cast away because `use` also serves adding and removing; here it is asked to
    // find.
    return ValueRef(details.use(const_cast<void*>(value), Use::Find, Json(name), reading), *details.item);
}

}
