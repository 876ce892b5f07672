#include "engine/interface/binding/Binding.h"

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
}

void Converter<BindingPath>::Read(const Json& from, BindingPath& into, Reading&) {
    if (!from.IsText()) Unexpected(from, "a path in a view model");
    into = {};
    std::string_view rest = from.Text();
    for (; rest.starts_with("^."); rest.remove_prefix(2)) ++into.out;
    while (!rest.empty()) {
        into.names.emplace_back(rest.substr(0, rest.find('.')));
        rest.remove_prefix(std::min(rest.size(), into.names.back().size() + 1));
    }
}

Json Converter<BindingPath>::Write(const BindingPath& value, Writing&) {
    std::string text;
    for (int step = 0; step < value.out; ++step) text += "^.";
    for (const std::string& name : value.names) text += (&name == value.names.data() ? "" : ".") + name;
    return text;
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
