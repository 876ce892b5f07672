/*
 * Works out opacity and touch for an object from the groups on it and on its parents, and reads
 * and writes the touch setting.
 */
#include "engine/interface/widgets/Group.h"

namespace engine {

void Converter<Touch>::Read(const Json& from, Touch& into, Reading&) {
    if (from.Text() != "through" && !from.IsFlag()) Unexpected(from, "true, false or \"through\"");
    into = from.IsText() ? Touch::Through : from.Flag() ? Touch::Takes : Touch::Refuses;
}
Json Converter<Touch>::Write(Touch value, Writing&) {
    if (value == Touch::Usual) return nullptr;
    return value == Touch::Through ? Json("through") : Json(value == Touch::Takes);
}

namespace {
template <class Test> bool IsAnyGroupAround(const SceneObject& object, const Test& test) {
    for (const SceneObject* each = &object; each; each = each->Parent())
        if (const Group* const group = each->Get<Group>(); group && test(*group)) return true;
    return false;
}
}

float Group::OpacityOf(const SceneObject& object) {
    float opacity = 1;
    // The test multiplies as it goes and stops the walk at 0, which no further group can change.
    // Two groups of 0.5 give 0.25.
    IsAnyGroupAround(object, [&opacity](const Group& group) { return (opacity *= group.opacity()) == 0; });
    return opacity;
}

bool Group::IsInteractive(const SceneObject& object) {
    // Relies on the order of Touch: Through stands after Refuses and so counts as refusing too.
    return !IsAnyGroupAround(object, [](const Group& group) { return group.touch() >= Touch::Refuses; });
}

bool Group::CatchesTouch(const SceneObject& object) {
    // Through on any group around goes first, then a word on the object's own group, and last its
    // widgets.
    if (IsAnyGroupAround(object, [](const Group& group) { return group.touch() == Touch::Through; })) return false;
    const Group* const own = object.Get<Group>();
    if (own && own->touch() != Touch::Usual) return true;
    bool catches = false;
    object.Each<Widget>([&catches](const Widget& widget) { catches |= widget.CatchesTouch(); });
    return catches;
}

}
