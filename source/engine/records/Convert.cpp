#include "engine/records/Convert.h"

#include "engine/values/Color.h"
#include "engine/values/Format.h"

#include <charconv>
#include <cmath>

namespace engine {

namespace {
constexpr std::string_view Said(const Json& from) {
    switch (from.GetKind()) {
    case Json::Kind::Null: return "nothing";
    case Json::Kind::List: return "a list";
    case Json::Kind::Map: return "a map";
    default: return {};
    }
}

/*  The whole text as a number, with an optional sign.  */
template <class N> std::optional<N> NumberIn(std::string_view text) {
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    N value = 0;
    const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (fault != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

std::optional<int64_t> WholeIn(const Json& from) {
    if (from.IsText()) return NumberIn<int64_t>(from.Text());
    const bool isWhole = from.IsNumber() && from.Number() == std::trunc(from.Number());
    return isWhole ? std::optional(from.Whole()) : std::nullopt;
}

double ReadNumber(const Json& from, const Reading& reading) {
    if (from.IsNumber()) return from.Number();
    std::string text = from.Text();
    if (reading.GetRules() == Rules::Table) std::erase(text, ','); // between groups of digits
    const auto number = NumberIn<double>(text);
    if (!number || !std::isfinite(*number)) Unexpected(from, "a number");
    return *number;
}
}

void Unexpected(const Json& from, std::string_view expected) {
    const std::string_view kind = Said(from);
    throw JsonError(Format("{0} is expected, not {1}", expected, kind.empty() ? from.Write().substr(0, 60) : kind));
}

void Converter<bool>::Read(const Json& from, bool& into, Reading&) {
    if (from.IsFlag()) {
        into = from.Flag();
        return;
    }
    if (EqualInAnyCase(from.Text(), "true") || EqualInAnyCase(from.Text(), "false")) {
        into = from.Text().size() == 4;
        return;
    }
    const auto number = WholeIn(from);
    if (!number) Unexpected(from, "true or false");
    into = *number > 0;
}

int64_t ReadWhole(const Json& from, int64_t least, int64_t most) {
    const auto whole = WholeIn(from);
    if (!whole) Unexpected(from, "a whole number");
    if (*whole < least || *whole > most) Unexpected(from, Format("a number from {0} to {1}", least, most));
    return *whole;
}

void Converter<double>::Read(const Json& from, double& into, Reading& reading) { into = ReadNumber(from, reading); }

void Converter<float>::Read(const Json& from, float& into, Reading& reading) {
    const auto value = static_cast<float>(ReadNumber(from, reading));
    if (!std::isfinite(value)) Unexpected(from, "a smaller number");
    into = value;
}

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
    if (writing.GetRules() == Rules::Save) return DateTime(value.Ticks());
    return value.Text();
}

void Converter<TimeSpan>::Read(const Json& from, TimeSpan& into, Reading& reading) {
    const auto span = from.IsWhole()                         ? TimeSpan::FromSeconds(from.Number())
                      : from.IsText() && from.Text().empty() ? TimeSpan::zero
                                                             : TimeSpan::Parse(from.Text());
    if (span)
        into = *span;
    else if (reading.GetRules() == Rules::Table)
        Unexpected(from, "a length of time as \"1d 2h 3m 4s\"");
    else
        reading.Warn("a length of time is expected, as \"1d 2h 3m 4s\" or whole seconds");
}
Json Converter<TimeSpan>::Write(const TimeSpan& value, Writing&) { return value.Text(); }

int64_t ReadMember(const Json& from, const Enumeration& names, Reading& reading) {
    if (from.IsList()) { // several flags
        int64_t flags = 0;
        for (const Json& flag : from.Elements()) flags |= ReadMember(flag, names, reading);
        return flags;
    }
    if (from.IsWhole()) return from.Whole();
    const bool isTable = reading.GetRules() == Rules::Table;
    if (const auto value = names.Find(from.Text(), isTable)) return *value;
    if (const auto value = NumberIn<int64_t>(from.Text())) return *value;
    const std::string expected = Format("a member of {0}", names.Type());
    if (isTable || !names.Otherwise()) Unexpected(from, expected);
    reading.Warn(
        Format("{0} is expected, not {1}; {2} is taken", expected, from.Write(), names.NameOf(*names.Otherwise())));
    return *names.Otherwise();
}
Json WriteMember(int64_t value, const Enumeration& names) {
    const std::string_view name = names.NameOf(value);
    return name.empty() ? Json(value) : Json(name);
}

void ReadNumbers(const Json& from, float* into, size_t count) {
    if (!from.IsList() || from.Size() != count) Unexpected(from, Format("a list of {0} numbers", count));
    for (const Json& number : from.Elements()) {
        if (!number.IsNumber()) Unexpected(number, "a number");
        *into++ = number.Float();
    }
}
Json WriteNumbers(const float* values, size_t count) { return Json::List(Json::Items(values, values + count)); }

void ReadList(const Json& from, void* into, const ListType& type, Reading& reading) {
    if (!from.IsList() && !from.IsNull()) Unexpected(from, "a list");
    type.clear(into);
    size_t index = 0;
    for (const Json& item : from.Elements()) reading.Part(item, type.add(into), *type.item, {{}, index++});
}

std::optional<size_t> ListIndex(std::string_view name, size_t size) {
    const auto index = NumberIn<size_t>(name);
    return index && *index < size ? index : std::nullopt;
}

void ReadMap(const Json& from, void* into, const MapType& type, Reading& reading) {
    if (!from.IsMap() && !from.IsNull()) Unexpected(from, "a map");
    type.clear(into);
    for (const auto& [name, value] : from.Members())
        reading.Part(value, type.add(into, Json(name), reading), *type.item, {name});
}

std::string KeyText(const Json& key) { return key.IsText() ? key.Text() : key.Write(); }

}
