/*
 * Takes one part out of a Value: a map's member by name, otherwise an entry by its place, or none
 * where a list ends.
 */
#include "engine/interface/binding/BoundKind.h"

#include "engine/values/Numbers.h"

namespace engine {

Value PartOf(const Value& value, std::string_view name) {
    const Json& plain = value.Plain();
    if (plain.IsMap()) return plain[name];
    const auto place = ParseWhole<size_t>(name);
    if (!place) return {};
    if (!value.IsList()) return plain[*place];
    return *place < value.Items().size() ? value.Items()[*place] : Value();
}

}
