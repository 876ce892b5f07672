/*
 * Walks a dotted path from value to value and writes the value found as Json.
 */
#include "engine/records/ValueType.h"

#include "engine/records/Serializer.h"

#include <algorithm>

namespace engine {

ValueRef ValueRef::Find(std::string_view path) const {
    ValueRef found = *this;
    while (found && !path.empty()) {
        const std::string_view name = path.substr(0, path.find('.'));
        // Without a dot left, name is the whole rest, so its size plus one would pass the end.
        path.remove_prefix(std::min(name.size() + 1, path.size()));
        found = found.type_->part ? found.type_->part(*found.type_, found.Value(), name) : ValueRef();
    }
    return found;
}

Json ValueRef::ToJson() const {
    if (!value_) return {};
    Writing writing(Serializer::Plain());
    return writing.Write(value_.get(), *type_);
}

}
