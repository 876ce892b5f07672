/*  What lists and choices show: the values of a list, or a single view model. In files a list of maps, whose texts are
    written like everywhere else in them.  */
#pragma once

#include "engine/objects/Value.h"

namespace engine {

struct Entries {
    Value::List values;
    bool isWritten = false; /* in a file */

    static Entries From(const Value& value);
    bool operator==(const Entries&) const = default;
};
template <> struct Converter<Entries> {
    static void Read(const Json& from, Entries& into, Reading&);
    static Json Write(const Entries& value, Writing&);
};

}
