/*
 * Runs the bindings and wired events of an object. On waking, the bindings of "this" hand the
 * object to the view model; on each enabling the others start, every one in the LiveBinding at its
 * own place, and disabling stops them. Events come in through Raise, which finds the operations
 * bound or wired to them and runs them.
 */
#include "engine/interface/binding/Bindings.h"

#include "engine/Log.h"
#include "engine/interface/binding/NamedEvent.h"
#include "engine/objects/Operation.h"

namespace engine {

void Bindings::OnWake() {
    if (!bind()) return;
    for (const Binding& binding : *bind())
        if (binding.member == "this") HandOver(binding);
}

// Uses the first path alone, so a binding of "this" needs one.
void Bindings::HandOver(const Binding& binding) {
    BoundPath path;
    if (!path.Start(binding.from.front(), GetObject(), nullptr, nullptr)) return;
    // Reading is what finds the property: before it, End has nothing to give.
    path.Read();
    PropertyMember* const member = path.End();
    // End must be asked before Stop, which forgets the place. Stop must come before Take, because
    // this path has no owner to tell of the change.
    path.Stop();
    if (member) member->Take(&GetObject());
}

void Bindings::OnEnabled() {
    HearOutside();
    if (!bind()) return;
    // Made once and used again at later enablings. Entries for calls and for "this" keep an idle
    // place, so that both lists share one index.
    if (!live_) live_ = std::make_unique<LiveBinding[]>(bind()->size());
    for (size_t at = 0; at < bind()->size(); ++at) {
        const Binding& binding = (*bind())[at];
        if (!binding.IsCall() && binding.member != "this") live_[at].Start(binding, GetObject());
    }
}

void Bindings::OnDisabled() {
    // live_ is null if the object was never enabled with bindings.
    for (size_t at = 0; live_ && at < bind()->size(); ++at) live_[at].Stop();
}

void Bindings::WriteBack() {
    for (size_t at = 0; live_ && at < bind()->size(); ++at) live_[at].WriteBack();
}

// -------------------------------------------------------------------------------------------------------------- events

/*  Events of the view model that no component here has.  */
void Bindings::HearOutside() {
    for (const WiredCall& call : wire()) {
        const auto& components = GetObject().Components();
        // A component beside this one comes first: if it has the event, the view model is not
        // asked.
        const bool isBeside = std::ranges::any_of(
            components, [&](const Component* each) { return EventMember::Find(*each, call.event) != nullptr; });
        if (isBeside) continue;
        // A path of one name leads to the view model itself, as OwnerOf leaves out the last name.
        const Value model = BoundPath::OwnerOf({0, {call.event}}, GetObject()).value_or(Value());
        EventMember* const event = model.GetObject() ? EventMember::Find(*model.GetObject(), call.event) : nullptr;
        if (event) event->AddOutside(*this);
    }
}

void Bindings::Raise(std::string_view event, const Value::List& values) {
    if (bind())
        for (const Binding& binding : *bind())
            if (binding.IsCall() && binding.member == event) Call(binding, values);
    for (const WiredCall& call : wire())
        if (call.event == event) Call(call, values);
}

void Bindings::Call(const Binding& binding, const Value::List& values) {
    const std::string& name = binding.call.names.back();
    const std::optional<Value> model = BoundPath::OwnerOf(binding.call, GetObject());
    if (!model) return Log::Warning("[Interface] {0}: no view model has {1}", GetObject().Path(), name);
    // For "A.B.Open" the owner is what A.B holds. If that is no object just now, the event passes
    // without a warning.
    if (model->GetObject()) Run(*model->GetObject(), name, binding.with, values);
}

void Bindings::Call(const WiredCall& call, const Value::List& values) {
    if (!call.target) return;
    // The first component that has the operation gets the call, and the rest are not asked.
    for (const Component* component : call.target->Components())
        if (Operation::Find(*component, call.operation)) return Run(*component, call.operation, call.with, values);
    Log::Warning("[Interface] {0} has no operation {1}", call.target->Path(), call.operation);
}

void Bindings::Run(const Object& target, std::string_view name, const Json& with, const Value::List& values) {
    const Operation* const operation = Operation::Find(target, name);
    if (!operation) return Log::Warning("[Interface] {0}: there is no operation {1}", GetObject().Path(), name);
    Guard([&] { return ClassName(target) + "." + std::string(name); },
          [&] { (*operation)(with.IsNull() ? values : Value::List{with}); });
}

// -------------------------------------------------------------------------------------------------------------- active

void BoundActive::OnEnabled() {
    if (bind()) live_.Start(*bind(), GetObject());
}

}
