#include "engine/records/Json.h"

#include "engine/files/Files.h"
#include "engine/values/Format.h"
#include "engine/values/Texts.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <unordered_map>

namespace engine {

namespace {
constexpr size_t deepest = 200;
constexpr size_t largest = 256u << 20;

/*  Of a name that stands twice the later value holds, in the earlier place.  */
void JoinRepeated(Json::Pairs& members) {
    constexpr size_t few = 16;
    std::unordered_map<std::string_view, size_t> places;
    std::vector<size_t> repeated;
    for (size_t at = 0; at < members.size(); ++at) {
        const std::string_view name = members[at].first;
        size_t first = 0;
        if (members.size() > few)
            first = places.try_emplace(name, at).first->second;
        else
            while (members[first].first != name) ++first;
        if (first == at) continue;
        members[first].second = std::move(members[at].second);
        repeated.push_back(at);
    }
    if (repeated.empty()) return;
    size_t at = 0;
    std::erase_if(members, [&](const Json::Pair&) { return std::ranges::binary_search(repeated, at++); });
}

/*  Builds the tree while the text is read.  */
class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
    Json root;

    bool null() override { return Put({}); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(number_integer_t value) override { return Put(value); }
    bool number_unsigned(number_unsigned_t value) override {
        return value > static_cast<uint64_t>(std::numeric_limits<int64_t>::max()) ? Put(static_cast<double>(value))
                                                                                  : Put(value);
    }
    bool number_float(number_float_t value, const string_t&) override { return Put(value); }
    bool string(string_t& value) override { return Put(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(size_t) override { return Enter(Json::Map()); }
    bool key(string_t& name) override {
        name_ = std::move(name);
        return true;
    }
    bool end_object() override { return Leave(); }
    bool start_array(size_t) override { return Enter(Json::List()); }
    bool end_array() override { return Leave(); }
    bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& error) override {
        const std::string_view text = error.what(); // "[…] parse error at line 3, column 7: …"
        throw JsonError(std::string(text.substr(text.find("] ") + 2)));
    }

private:
    bool Put(Json value) {
        Place(std::move(value));
        return true;
    }
    Json& Place(Json value) {
        if (above_.empty()) return root = std::move(value);
        Json& into = *above_.back();
        if (into.IsMap()) return into.Members().emplace_back(std::move(name_), std::move(value)).second;
        into.Add(std::move(value));
        return into.Elements().back();
    }
    bool Enter(Json value) {
        if (above_.size() >= deepest) throw JsonError(Format("nested deeper than {0}", deepest));
        above_.push_back(&Place(std::move(value)));
        return true;
    }
    bool Leave() {
        if (above_.back()->IsMap()) JoinRepeated(above_.back()->Members());
        above_.pop_back();
        return true;
    }

    std::vector<Json*> above_;
    std::string name_;
};

void WriteText(std::string& out, std::string_view text) {
    const std::string repaired = IsUtf8(text) ? "" : Repaired(text); // what is written must be readable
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
    if (written.find_first_of(".e") == std::string_view::npos) out += ".0";
}

void WriteValue(std::string& out, const Json& value, int indent, int depth) {
    const auto line = [&](int level) {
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
        if (!items.empty()) line(depth);
        out += close;
    };
    switch (value.GetKind()) {
    case Json::Kind::Null: out += "null"; break;
    case Json::Kind::Flag: out += value.Flag() ? "true" : "false"; break;
    case Json::Kind::Whole: out += std::to_string(value.Whole()); break;
    case Json::Kind::Number: WriteNumber(out, value.Number()); break;
    case Json::Kind::Text: WriteText(out, value.Text()); break;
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
    if (const size_t at = text.find('\0'); at != std::string_view::npos) // the parser would take it for the end
        throw JsonError(Format("a NUL at byte {0}", at));
    Builder builder;
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    nlohmann::json::sax_parse(text.begin(), text.end(), &builder);
    return std::move(builder.root);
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
    if (IsNull()) value_ = Items();
    if (!IsList()) throw JsonError("not a list");
    return std::get<Items>(value_);
}
size_t Json::Size() const { return IsMap() ? Members().size() : Elements().size(); }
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
    Remove(name);
    Pairs& members = Members();
    members.emplace(members.begin() + static_cast<std::ptrdiff_t>(std::min(at, members.size())), std::string(name),
                    std::move(value));
}

bool Json::Remove(std::string_view name) {
    return IsMap() && std::erase_if(Members(), [name](const Pair& member) { return member.first == name; }) > 0;
}

bool Json::Rename(std::string_view from, std::string_view to) {
    if (!Has(from) || (from != to && Has(to))) return false;
    for (Pair& member : Members())
        if (member.first == from) member.first = to;
    return true;
}

}
