/*
 * Looks up the services of injected members and holds on to them. Fill asks the context at once
 * or, for a late member, only notes it, and LookAgain then asks on use. Both go through Take,
 * which sets the object, the cast pointer and the ownership together.
 */
#include "engine/container/Inject.h"

#include "engine/container/Context.h"
#include "engine/values/Format.h"

#include <set>

namespace engine {

BindingName::BindingName(std::string_view text) {
    // Equal texts share one node of the set, whose address stays put as the set grows, so names
    // can be compared and hashed by pointer.
    static std::set<std::string, std::less<>> names;
    const auto known = names.find(text);
    text_ = known != names.end() ? &*known : &*names.emplace(text).first;
}

BindingName::BindingName(std::string_view enumeration, int64_t value)
    : BindingName(Format("{0} {1}", enumeration, value)) {}

std::string ServiceKey::Text() const {
    const std::string type = DottedName(this->type);
    return name == BindingName() ? type : Format("{0} \"{1}\"", type, name.Text());
}

InjectMember::InjectMember(Object* owner, ServiceKey key, Need need)
    : Member(owner, kind)
    , need_(need)
    , owner_(owner)
    , key_(key) {}

InjectMember::~InjectMember() {
    if (owns_) EndAndFree(service_.Record()->object);
}

void InjectMember::Fill(Context* from) {
    if (need_ == Need::Late) {
        context_ = LifeRef(from);
        // Context::changes_ starts at 1, so 0 makes the first use look the service up.
        bindings_ = 0;
        return;
    }
    const bool isBound = Take(from);
    if (need_ == Need::Always && !target_)
        throw ServiceError(Format(isBound ? "{0} needs {1}, whose object is gone" : "{0} needs {1}, which is not bound",
                                  ClassName(*owner_), key_.Text()));
}

bool InjectMember::Take(Context* from) const {
    Owned<Object> own;
    const Context::FoundService found = Context::Ask(from, key_, &own);
    // The old object goes only after Ask has returned, so an error there leaves the old service in
    // place.
    if (owns_) EndAndFree(service_.Record()->object);
    owns_ = own.release();
    service_ = LifeRef(found.object);
    target_ = found.target;
    return found.isBound;
}

void InjectMember::LookAgain() const {
    // A per-request object stays with its member even when bindings change.
    if (bindings_ == Context::changes_ || owns_) return;
    bindings_ = Context::changes_;
    Take(static_cast<Context*>(context_.Get()));
}

/*  An error in a destructor would end the program, and a service keeps its memory until its users are freed.  */
void* InjectMember::ReachEnded() const {
    if (owner_->HasEnded() && service_.Record() && service_.Record()->object) return target_;
    throw GoneError(Format("{0}.{1}", ClassName(*owner_), key_.Text()));
}

}
