/*
 * Takes objects out of use in stages. End calls OnEnd, marks the object's Life record as gone, so
 * that handles read none, and then cuts each Tie and tells it. The memory goes later: EndAndFree
 * queues the object while a Graveyard is open, and Empty deletes it. The Life record stays until
 * neither the object nor a LifeRef needs it.
 */
#include "engine/objects/Object.h"

#include "engine/Log.h"

#include <cstdlib>
#include <cxxabi.h>
#include <vector>

namespace engine {

namespace {
std::string WithDots(std::string name) {
    for (size_t at; (at = name.find("::")) != std::string::npos;) name.replace(at, 2, ".");
    return name;
}
}

std::string DottedName(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> plain(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                       std::free);
    return WithDots(status == 0 ? plain.get() : type.name());
}
std::string DottedName(TypeKey type) { return WithDots(std::string(type->name)); }

// Without a dot, rfind gives npos, and adding 1 wraps to 0, so the whole name comes back.
std::string_view ShortName(std::string_view dotted) { return dotted.substr(dotted.rfind('.') + 1); }

GoneError::GoneError(std::string_view type)
    : std::runtime_error(Format("{0} is not there (any more)", type)) {}

LifeRef::LifeRef(const Object* object)
    : life_(object ? &const_cast<Object*>(object)->GetLife() : nullptr) {
    Hold();
}

void Tie::Bind(Object* owner) {
    Cut();
    if (!owner) return;
    owner_ = owner;
    previous_ = owner->lastTie_;
    (previous_ ? previous_->next_ : owner->ties_) = this;
    owner->lastTie_ = this;
}

void Tie::Cut() {
    if (!owner_) return;
    (previous_ ? previous_->next_ : owner_->ties_) = next_;
    (next_ ? next_->previous_ : owner_->lastTie_) = previous_;
    owner_ = nullptr;
    previous_ = next_ = nullptr;
}

Member::Member(Object* owner, Kind kind)
    : kind_(kind) {
    (owner->lastMember_ ? owner->lastMember_->next_ : owner->firstMember_) = this;
    owner->lastMember_ = this;
}

Object::~Object() {
    if (life_) life_->gone = true;
    while (Tie* const tie = ties_) {
        // Cutting first moves ties_ on to the next one, so the loop advances even if OnOwnerEnded
        // destroys the tie or cuts others.
        tie->Cut();
        tie->OnOwnerEnded();
    }
    if (!life_) return;
    life_->object = nullptr;
    // With holders left, the last LifeRef to drop deletes the record, which it may do only once
    // object is null.
    if (life_->holders == 0) delete life_;
}

Life& Object::GetLife() {
    if (!life_) {
        life_ = new Life{this};
        life_->gone = isGone_;
    }
    return *life_;
}

void Object::SetGone(bool gone) {
    isGone_ = gone;
    if (life_) life_->gone = gone;
}

void Object::End() {
    if (std::exchange(ended_, true)) return;
    // OnEnd runs before SetGone, so handles still find the object in it.
    Guard([&] { return ClassName(*this) + ".OnEnd"; }, [&] { OnEnd(); });
    SetGone(true);
    while (Tie* const tie = ties_) {
        tie->Cut();
        tie->OnOwnerEnded();
    }
}

namespace {
struct Waiting {
    std::vector<Object*> objects;
    int open = 0;
};
Waiting& Dead() {
    static auto* const waiting = new Waiting; // outlives every static owner
    return *waiting;
}
}

void EndAndFree(Object* object) {
    if (!object) return;
    object->End();
    if (Dead().open > 0)
        Dead().objects.push_back(object);
    else
        delete object;
}

void Graveyard::Open() { ++Dead().open; }

void Graveyard::Close() {
    Empty();
    if (--Dead().open == 0) Empty();
}

/*  A context ends its newest services first. What these own is freed before older services, which it may still use.  */
void Graveyard::Empty() {
    // The list is taken out first, because destructors may queue more. With A and B waiting, and
    // A's destructor ending C, the order is A, C, B.
    for (Object* const object : std::exchange(Dead().objects, {})) {
        delete object;
        Empty();
    }
}

}
