/*
 * Tells the record code under which keys a template file holds the fields of Binding and
 * WiredCall, and turns the word for a binding's direction into a flag and back.
 */
#include "engine/templates/Bindings.h"

namespace engine {

namespace {
/*  "two" or "one".  */
struct AsWay {
    static void Read(const Json& from, bool& into, Reading&) {
        // Another word goes to Unexpected, so that a misspelt direction is not quietly taken for
        // "one".
        if (from.Text() != "one" && from.Text() != "two") Unexpected(from, "\"one\" or \"two\"");
        into = from.Text() == "two";
    }
    static Json Write(bool value, Writing&) { return value ? "two" : "one"; }
};
}

void Binding::Describe(RecordType& record) {
    record.Field("member", &Binding::member);
    record.Field("component", &Binding::component);
    record.Field("from", &Binding::from);
    record.Field("format", &Binding::format);
    // The file has a word here and the struct a flag: "two" reads as true.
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
