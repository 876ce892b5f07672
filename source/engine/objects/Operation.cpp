/*
 * Looks up operations by name among an object's registered members, or across a scene object's
 * components in their order.
 */
#include "engine/objects/Operation.h"

#include "engine/objects/Component.h"
#include "engine/objects/SceneObject.h"

namespace engine {

const Operation* Operation::Find(const Object& object, std::string_view name) {
    const Operation* found = nullptr;
    object.EachMember<Operation>([&](const Operation& operation) {
        // EachMember cannot stop early, so the check of found makes the first of several equal
        // names win.
        if (!found && operation.Name() == name) found = &operation;
    });
    return found;
}

const Operation* Operation::FindOn(const SceneObject& object, std::string_view name) {
    for (const Component* component : object.Components())
        if (const Operation* const operation = Find(*component, name)) return operation;
    return nullptr;
}

}
