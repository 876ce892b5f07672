/*
 * Makes entries from a bound value or from a file, and turns them back into Json.
 */
#include "engine/interface/widgets/Entries.h"

namespace engine {

namespace {
Value::List ValuesOf(const Json& list) { return Value::List(list.Elements().begin(), list.Elements().end()); }
}

Entries Entries::From(const Value& value) {
    // Only what is no list in either form gets to the last line: no value gives no entries, any
    // other gives one.
    if (value.IsList()) return {value.Items(), false};
    if (value.Plain().IsList()) return {ValuesOf(value.Plain()), false};
    return {value.IsNone() ? Value::List() : Value::List{value}, false};
}

void Converter<Entries>::Read(const Json& from, Entries& into, Reading&) {
    if (!from.IsList()) Unexpected(from, "a list");
    into = {ValuesOf(from), true};
}

Json Converter<Entries>::Write(const Entries& value, Writing&) {
    Json written = Json::List();
    for (const Value& each : value.values) written.Add(each.Plain());
    return written;
}

}
