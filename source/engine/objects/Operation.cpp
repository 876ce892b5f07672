#include "engine/objects/Operation.h"

namespace engine {

const Operation* Operation::Find(const Object& object, std::string_view name) {
    const Operation* found = nullptr;
    object.EachMember<Operation>([&](const Operation& operation) {
        if (!found && operation.Name() == name) found = &operation;
    });
    return found;
}

}
