/*
 * Turns a tree of JSON values into text and gives access to the values within it, while the
 * parsing itself is left to JsonReader. Except for Date, the const accessors answer a wrong kind
 * with a default or with a shared empty constant. The mutable Elements and Members turn a null
 * into the container that is asked for and throw on every other wrong kind. A map is a vector of
 * pairs searched from the front, which keeps the order of its members but makes a lookup slower as
 * it grows.
 */
#include "engine/records/Json.h"

#include "engine/files/Files.h"
#include "engine/records/JsonReader.h"
#include "engine/values/Format.h"
#include "engine/values/Texts.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace engine {

namespace {
// In bytes, 256 MiB; Parse checks it before it reads anything.
constexpr size_t largest = 256u << 20;

void WriteText(std::string& out, std::string_view text) {
    const std::string repaired = IsUtf8(text) ? "" : Repaired(text); // what is written must be readable
    // From here `text` may view `repaired`, which must therefore live until the loop ends. For
    // valid input `repaired` is empty and the caller's bytes are used.
    if (!repaired.empty()) text = repaired;
    out += '"';
    for (const char sign : text) {
        switch (sign) {
        case '"': out += "\\\""; break;
        case '\\': out += "\\\\"; break;
        case '\n': out += "\\n"; break;
        case '\r': out += "\\r"; break;
        case '\t': out += "\\t"; break;
        default:
            if (static_cast<unsigned char>(sign) < 0x20) {
                constexpr char digits[] = "0123456789abcdef";
                out += "\\u00";
                out += digits[sign >> 4 & 15];
                out += digits[sign & 15];
            } else {
                out += sign;
            }
        }
    }
    out += '"';
}

void WriteNumber(std::string& out, double value) {
    if (!std::isfinite(value)) throw JsonError("a number that is not finite cannot be written");
    char text[40];
    const auto end = std::to_chars(text, text + sizeof text, value).ptr;
    const std::string_view written(text, static_cast<size_t>(end - text));
    out += written;
    // The shortest form of 3.0 is "3", which the reader would take for a Whole. The added ".0"
    // keeps it a Number, while 1e+20 is already told apart by its exponent.
    if (written.find_first_of(".e") == std::string_view::npos) out += ".0";
}

void WriteValue(std::string& out, const Json& value, int indent, int depth) {
    const auto line = [&](int level) {
        // A negative indent keeps all on one line; 0 still breaks the lines, but without spaces.
        if (indent < 0) return;
        out += '\n';
        out.append(static_cast<size_t>(indent * level), ' ');
    };
    const auto all = [&](char open, const auto& items, char close, const auto& write) {
        out += open;
        bool first = true;
        for (const auto& item : items) {
            if (!std::exchange(first, false)) out += ',';
            line(depth + 1);
            write(item);
        }
        // An empty container skips this break and stays "[]" or "{}" even when indented.
        if (!items.empty()) line(depth);
        out += close;
    };
    // The kind is the index of the variant's alternative, so the order of Kind and that of the
    // types in value_ must change together.
    switch (value.GetKind()) {
    case Json::Kind::Null: out += "null"; break;
    case Json::Kind::Flag: out += value.Flag() ? "true" : "false"; break;
    case Json::Kind::Whole: out += std::to_string(value.Whole()); break;
    case Json::Kind::Number: WriteNumber(out, value.Number()); break;
    case Json::Kind::Text: WriteText(out, value.Text()); break;
    // A date goes out as a text and is a Text when parsed again, on which Date() throws.
    case Json::Kind::Date: WriteText(out, value.Date().Text()); break;
    case Json::Kind::List:
        all('[', value.Elements(), ']', [&](const Json& item) { WriteValue(out, item, indent, depth + 1); });
        break;
    case Json::Kind::Map:
        all('{', value.Members(), '}', [&](const Json::Pair& member) {
            WriteText(out, member.first);
            out += indent < 0 ? ":" : ": ";
            WriteValue(out, member.second, indent, depth + 1);
        });
        break;
    }
}

// The const accessors return references, so they need something lasting to refer to when the kind
// or the name does not match.
const Json nothing;
const std::string noText;
const Json::Items noItems;
const Json::Pairs noPairs;
}

Json Json::List(Items items) {
    Json made;
    made.value_ = std::move(items);
    return made;
}

Json Json::Map(Pairs members) {
    Json made;
    made.value_ = std::move(members);
    return made;
}

Json Json::Parse(std::string_view text) {
    if (text.size() > largest) throw JsonError("larger than any document of the game");
    // The reader does not count a byte order mark as a blank and would fail on it. Columns in
    // error messages count from after the mark.
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    return JsonReader(text).Read();
}

Json Json::ReadFile(const std::string& path) {
    const auto text = ReadText(path);
    if (!text) throw JsonError("there is no file " + path);
    return Parse(*text);
}

std::string Json::Write(int indent) const {
    std::string out;
    WriteValue(out, *this, indent, 0);
    return out;
}

bool Json::Flag(bool otherwise) const { return IsFlag() ? std::get<bool>(value_) : otherwise; }

int64_t Json::Whole(int64_t otherwise) const {
    if (IsWhole()) return std::get<int64_t>(value_);
    // The default 0.5 has a fraction, so a value that is no number fails the test below and gives
    // `otherwise`. So do 3.5 and NaN, while 3.0 gives 3. The limit lies just under 2^63, beyond
    // which the cast would be undefined.
    const double number = Number(0.5);
    return number == std::floor(number) && std::abs(number) < 9.2e18 ? static_cast<int64_t>(number) : otherwise;
}

double Json::Number(double otherwise) const {
    if (IsWhole()) return static_cast<double>(std::get<int64_t>(value_));
    return GetKind() == Kind::Number ? std::get<double>(value_) : otherwise;
}

const std::string& Json::Text() const& { return IsText() ? std::get<std::string>(value_) : noText; }

DateTime Json::Date() const {
    if (!IsDate()) throw JsonError("not a date");
    return std::get<DateTime>(value_);
}

const Json::Items& Json::Elements() const& { return IsList() ? std::get<Items>(value_) : noItems; }
Json::Items& Json::Elements() & {
    // Lets Add start a list on a fresh value. Even a mere look through this overload changes a
    // null, so reading code should hold the document as const.
    if (IsNull()) value_ = Items();
    if (!IsList()) throw JsonError("not a list");
    return std::get<Items>(value_);
}
size_t Json::Size() const { return IsMap() ? Members().size() : Elements().size(); }
// A negative int index arrives here as a huge size_t and so gives null as well.
const Json& Json::operator[](size_t at) const& { return at < Elements().size() ? Elements()[at] : nothing; }

const Json::Pairs& Json::Members() const& { return IsMap() ? std::get<Pairs>(value_) : noPairs; }
Json::Pairs& Json::Members() & {
    if (IsNull()) value_ = Pairs();
    if (!IsMap()) throw JsonError("not a map");
    return std::get<Pairs>(value_);
}

const Json* Json::Find(std::string_view name) const {
    for (const auto& [known, value] : Members())
        if (known == name) return &value;
    return nullptr;
}
// The cast cannot expose a shared constant: for any other kind the search runs over the empty
// noPairs and finds nothing.
Json* Json::Find(std::string_view name) { return const_cast<Json*>(std::as_const(*this).Find(name)); }

const Json& Json::operator[](std::string_view name) const& {
    const Json* const found = Find(name);
    return found ? *found : nothing;
}

Json& Json::Set(std::string_view name, Json value) {
    if (Json* const found = Find(name)) return *found = std::move(value);
    return Members().emplace_back(std::string(name), std::move(value)).second;
}

void Json::Insert(size_t at, std::string_view name, Json value) {
    // An earlier member of this name goes first, so `at` counts without it: inserting "a" at 2
    // into a, b, c gives b, c, a. A position beyond the end means the end.
    Remove(name);
    Pairs& members = Members();
    members.emplace(members.begin() + static_cast<std::ptrdiff_t>(std::min(at, members.size())), std::string(name),
                    std::move(value));
}

bool Json::Remove(std::string_view name) {
    // The check of the kind comes first because the mutable Members() would turn a null into a map
    // and throw on a list.
    return IsMap() && std::erase_if(Members(), [name](const Pair& member) { return member.first == name; }) > 0;
}

bool Json::Rename(std::string_view from, std::string_view to) {
    // Refuses a name that is taken, so that no name stands twice. Renaming to the same name
    // succeeds and changes nothing.
    if (!Has(from) || (from != to && Has(to))) return false;
    for (Pair& member : Members())
        if (member.first == from) member.first = to;
    return true;
}

}
