/*
 * Keeps the watches of each property in a linked list and tells them of changes. Watchers may
 * start or stop watches, or destroy the property, while an announcement runs; the Rounds, chained
 * from inner to outer, and the numbers from lastNotice keep the walk valid.
 */
#include "engine/interface/binding/Property.h"

#include "engine/Log.h"

namespace engine {

namespace {
uint64_t lastNotice = 0; /* counts announcements and the beginnings of watches, to tell which was first */
}

void PropertyWatch::Start(PropertyMember& property, PropertyWatcher& watcher, size_t place) {
    Stop();
    property_ = &property;
    watcher_ = &watcher;
    place_ = place;
    since_ = ++lastNotice;
    previous_ = property.last_;
    (previous_ ? previous_->next_ : property.first_) = this;
    property.last_ = this;
}

void PropertyWatch::Stop() {
    if (!property_) return;
    // Each announcement under way that would visit this watch next is moved on to its successor,
    // or it would follow a watch that is no longer in the list.
    for (PropertyMember::Round* round = property_->round_; round; round = round->outer)
        if (round->next == this) round->next = next_;
    (previous_ ? previous_->next_ : property_->first_) = next_;
    (next_ ? next_->previous_ : property_->last_) = previous_;
    property_ = nullptr;
    previous_ = next_ = nullptr;
}

PropertyMember::~PropertyMember() {
    for (Round* round = round_; round; round = round->outer) round->isCut = true;
    while (first_) first_->Stop();
}

void PropertyMember::Follow(const Object& owner, PropertyMember& followed) {
    const Member* member = owner.FirstMember();
    while (member && member != &followed) member = member->Next();
    // The followed property keeps a bare pointer that is not taken out again, so both must belong
    // to the same object.
    if (!member) throw std::logic_error(std::string(name_) + " cannot follow a property of another object");
    followed.followers_.push_back(this);
}

void PropertyMember::Take(const Value&) { throw std::logic_error(std::string(name_) + " can only be read"); }

void PropertyMember::Announce(const ListChange* change) {
    for (PropertyMember* follower : followers_) follower->Announce();
    const uint64_t now = ++lastNotice;
    Round round{first_, round_};
    round_ = &round;
    while (PropertyWatch* const watch = round.next) {
        round.next = watch->next_;
        // A watch begun during this announcement is passed over: if now is 7, it got 8 or more.
        if (watch->since_ > now) continue;
        Guard([name = name_] { return Format("[Interface] a binding of {0}", name); },
              [&] { watch->watcher_->OnChanged(watch->place_, change); });
        // The property is destroyed by now, so no member may be touched, not even round_.
        if (round.isCut) return;
    }
    round_ = round.outer;
    if (changed_) (*changed_)();
}

Value MemberOf(const Value& value, std::string_view name) {
    const Object* const object = value.GetObject();
    if (!object) return PartOf(value, name);
    const PropertyMember* const property = PropertyMember::Find(*object, name);
    return property ? property->Get() : Value();
}

PropertyMember* PropertyMember::Find(const Object& object, std::string_view name) {
    for (Member* member = object.FirstMember(); member; member = member->Next())
        if (member->GetKind() == kind && static_cast<PropertyMember*>(member)->name_ == name)
            return static_cast<PropertyMember*>(member);
    return nullptr;
}

}
