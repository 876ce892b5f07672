/*
 * Keeps the registered classes in order and by name, and makes a class's sample instance when it
 * is first asked for. The register can be emptied, while the types it points to are statics and
 * live on.
 */
#include "engine/objects/ClassType.h"

#include "engine/Log.h"
#include "engine/objects/ClassRegistry.h"

#include <unordered_map>

namespace engine {

namespace {
struct Known {
    std::vector<ClassType*> types;
    std::unordered_map<std::string, ClassType*> byName; /* none where a short name is shared */
    size_t version = 0;
};
Known& KnownClasses() {
    static Known known;
    return known;
}
}

const Object* ClassType::Sample() const {
    if (!sample_ && make_) sample_ = make_(); // kept for the whole process
    return sample_;
}

void Classes::Add(ClassType& type, std::string_view name) {
    Known& known = KnownClasses();
    const auto at = known.byName.find(std::string(name));
    if (at != known.byName.end() && at->second == &type) return;
    // A place held through another class's short name is no clash: the full name takes it over
    // below.
    if (at != known.byName.end() && at->second && at->second->Name() == name)
        return Log::Error("[Classes] two classes are called {0}", name);
    ++known.version;
    type.name_ = name;
    known.types.push_back(&type);
    known.byName[type.name_] = &type;
    const std::string shortName(type.Short());
    if (shortName == type.name_) return;
    const auto [place, isNew] = known.byName.emplace(shortName, &type);
    // With A.Item and B.Item, Item leads to null, so Find gives neither; a third Item leaves it
    // so.
    if (!isNew) place->second = nullptr;
}

const ClassType* Classes::Find(std::string_view name) {
    const auto found = KnownClasses().byName.find(std::string(name));
    return found == KnownClasses().byName.end() ? nullptr : found->second;
}

const std::vector<ClassType*>& Classes::All() { return KnownClasses().types; }

size_t VersionOfClasses() { return KnownClasses().version; }

// The version is carried over and raised, so that whoever compares it notices the change.
void ForgetClasses() { KnownClasses() = {.version = KnownClasses().version + 1}; }

}
