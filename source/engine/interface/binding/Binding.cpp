/*
 * Turns the bindings of a template from JSON into records and applies their rules to values. A
 * path is split into steps outwards and names, and written back in the same form. While a binding
 * runs, Turned changes a value of the view model into what the member gets, and InFormat joins
 * several texts into one.
 */
#include "engine/interface/binding/Binding.h"

#include "engine/interface/Texts.h"

namespace engine {

namespace {
/*  "two" or "one".  */
struct AsWay {
    static void Read(const Json& from, bool& into, Reading&) {
        if (from.Text() != "one" && from.Text() != "two") Unexpected(from, "\"one\" or \"two\"");
        into = from.Text() == "two";
    }
    static Json Write(bool value, Writing&) { return value ? "two" : "one"; }
};

std::string KeyInMap(const Value& value) {
    // Keys of a JSON map are text, so none and flags are spelled as JSON spells them.
    if (value.IsNone()) return "null";
    const Json& plain = value.Plain();
    return plain.IsFlag() ? plain.Flag() ? "true" : "false" : value.Text();
}

const Json& Mapped(const Value& value, const Json& map) {
    const Json* const found = map.Find(KeyInMap(value));
    return found ? *found : map["*"];
}

// Numbers are compared by what they amount to, and the rest by the equality of Json.
bool IsEqual(const Json& a, const Json& b) { return a.IsNumber() && b.IsNumber() ? a.Number() == b.Number() : a == b; }

bool IsOneOf(const Value& value, const Json& expected) {
    if (!expected.IsList()) return IsEqual(value.Plain(), expected);
    return std::ranges::any_of(expected.Elements(),
                               [&value](const Json& each) { return IsEqual(value.Plain(), each); });
}
}

void Converter<BindingPath>::Read(const Json& from, BindingPath& into, Reading&) {
    if (!from.IsText()) Unexpected(from, "a path in a view model");
    into = {};
    std::string_view rest = from.Text();
    // Each "^." is one step out: "^.^.A.B" gives out = 2 and the names "A" and "B".
    for (; rest.starts_with("^."); rest.remove_prefix(2)) ++into.out;
    while (!rest.empty()) {
        into.names.emplace_back(rest.substr(0, rest.find('.')));
        // The last name has no dot behind it; std::min keeps the extra 1 from reaching past the
        // end.
        rest.remove_prefix(std::min(rest.size(), into.names.back().size() + 1));
    }
}

Json Converter<BindingPath>::Write(const BindingPath& value, Writing&) {
    std::string text;
    for (int step = 0; step < value.out; ++step) text += "^.";
    for (const std::string& name : value.names) text += (&name == value.names.data() ? "" : ".") + name;
    return text;
}

// The order counts. With map {"1": "a", "*": "b"}, is "b" and not, a 5 becomes "b", then true,
// then false. A null "is" counts as absent, so it cannot test for null.
Value Binding::Turned(Value value) const {
    if (IsMapped()) value = Mapped(value, map);
    if (!is.IsNull()) value = IsOneOf(value, is);
    return isNegated ? Value(!value.IsTrue()) : value;
}

std::string Binding::InFormat(const std::vector<std::string>& texts) const {
    const std::vector<Argument> arguments(texts.begin(), texts.end());
    // A format with "=" is used as it stands, without the sign; another is looked up in the
    // current language at each call.
    return FormatList(format.starts_with('=') ? format.substr(1) : Texts::Get(format), arguments);
}

void Binding::Describe(RecordType& record) {
    record.Field("member", &Binding::member);
    record.Field("component", &Binding::component);
    record.Field("from", &Binding::from);
    record.Field("format", &Binding::format);
    record.Field("way", &Binding::isTwoWay).As<AsWay>();
    record.Field("poll", &Binding::isPolled);
    record.Field("not", &Binding::isNegated);
    record.Field("is", &Binding::is);
    record.Field("map", &Binding::map);
    record.Field("call", &Binding::call);
    record.Field("with", &Binding::with);
}

void WiredCall::Describe(RecordType& record) {
    record.Field("event", &WiredCall::event);
    record.Field("target", &WiredCall::target);
    record.Field("operation", &WiredCall::operation);
    record.Field("with", &WiredCall::with);
}

}
