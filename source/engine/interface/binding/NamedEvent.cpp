/*
 * Finds events by name and runs what files have wired to them, first through the Bindings on the
 * owner's own object, then through those of objects that AddOutside has entered.
 */
#include "engine/interface/binding/NamedEvent.h"

#include "engine/interface/binding/Bindings.h"

namespace engine {

EventMember* EventMember::Find(const Object& object, std::string_view name) {
    EventMember* found = nullptr;
    object.EachMember<EventMember>([&](EventMember& event) {
        if (!found && event.name_ == name) found = &event;
    });
    return found;
}

Bindings* EventMember::BindingsBeside() const { return component_ ? component_->GetObject().Get<Bindings>() : nullptr; }

bool EventMember::IsWired() const { return !isCut_ && (!outside_.empty() || BindingsBeside()); }

void EventMember::RunWired(const Value::List& values) {
    if (Bindings* const beside = BindingsBeside()) beside->Raise(name_, values);
    std::erase(outside_, nullptr);
    // Walks a copy, since what is raised may call AddOutside and move the vector; a handle may
    // also become empty meanwhile.
    for (const Handle<Bindings>& each : std::vector(outside_))
        if (each && each->Acts()) each->Raise(name_, values);
}

void EventMember::AddOutside(Bindings& bindings) {
    if (std::ranges::find(outside_, &bindings) == outside_.end()) outside_.emplace_back(&bindings);
}

}
