/*
 * Resolves a path to its root and keeps a watch on the properties along it. Start finds the root
 * and lays out one step for each name; Read then walks the steps and sets the watches. When a
 * property changes, OnChanged notes its step and tells the owner, and the next Read goes on from
 * there instead of from the root. Stop ends the watches and forgets the root.
 */
#include "engine/interface/binding/BoundPath.h"

#include "engine/interface/binding/Cell.h"
#include "engine/interface/binding/NamedEvent.h"
#include "engine/objects/Operation.h"
#include "engine/templates/UnknownComponent.h"

namespace engine {

namespace {
/*  The names from the root on, while a path is looked for; its memory is used again.  */
std::vector<const std::string*> namesOnTheWay;

bool HasBoundMember(const Object& object, std::string_view name) {
    return PropertyMember::Find(object, name) || Operation::Find(object, name) || EventMember::Find(object, name);
}
}

PathStart PathStart::Find(const BindingPath& path, size_t out, const From& from) {
    PathStart start;
    for (const SceneObject* each = &from.object; each; each = each->Parent()) {
        start.at = each;
        const size_t before = out;
        const auto model = each->Get<BoundModel>();
        // The comparison comes before the decrement, so each model passed uses up one step out.
        // The model whose own path is being resolved is skipped without using one.
        if (model && model != from.inside && out-- == 0) {
            start.model = model;
            return start;
        }
        // An object with both a model and a cell offers the model first: the cell counts as one
        // further out.
        if ((each == from.cell || each->Get<Cell>()) && out-- == 0) {
            start.isCell = true;
            return start;
        }
        // Components serve once no steps were left on arriving at this object. With "^.Name", the
        // object whose model takes the step is passed over, and its parent is the first whose
        // components are asked.
        if (before > 0 || path.names.empty()) continue;
        for (const Component* component : each->Components()) {
            start.isUnsure |= &component->Type() == &ClassType::Of<UnknownComponent>();
            if (component == from.except || !HasBoundMember(*component, path.names.front())) continue;
            start.component = component;
            return start;
        }
    }
    start.out = out;
    return start;
}

bool BoundPath::Start(const BindingPath& path, const SceneObject& object, const Component* except, Owner* owner) {
    Stop();
    // The owner is used by OnChanged alone, so a path that is stopped before anything changes can
    // do without.
    owner_ = owner;
    namesOnTheWay.clear();
    if (!FindRoot(path, {object, except})) return false;
    // The steps are made anew just when their number differs.
    if (count_ != namesOnTheWay.size()) {
        count_ = namesOnTheWay.size();
        steps_ = std::make_unique<Step[]>(count_);
    }
    // The steps point to the names in the bindings and models, which must outlive this path.
    for (size_t step = 0; step < count_; ++step) steps_[step].name = namesOnTheWay[step];
    return true;
}

bool BoundPath::FindRoot(const BindingPath& path, const PathStart::From& from) {
    const PathStart start = PathStart::Find(path, path.out, from);
    isWritten_ = false;
    if (start.model) {
        // The inner call adds the names of the model's path first. With a model at "Player" and a
        // path "Name", the steps are "Player" and "Name". It also sets isWritten_, which therefore
        // must not be reset after it.
        if (!FindRoot(start.model->model(), {*start.at, nullptr, start.model})) return false;
    } else if (start.isCell) {
        const Cell& cell = *start.at->Get<Cell>();
        root_ = cell.entry;
        isWritten_ = cell.isWritten;
    } else if (start.component) {
        root_ = start.component;
    } else {
        return false;
    }
    for (const std::string& name : path.names) namesOnTheWay.push_back(&name);
    return true;
}

std::optional<Value> BoundPath::OwnerOf(const BindingPath& path, const SceneObject& object) {
    BoundPath way;
    if (!way.Start(path, object, nullptr, nullptr)) return std::nullopt;
    // Leaves the last name unread: for "A.B.Open" the result is the value of A.B. The path must
    // have a name, or there is nothing to take off.
    --way.count_;
    return way.Read();
}

void BoundPath::Stop() {
    ForgetFrom(0);
    last_ = none;
    root_ = {};
}

void BoundPath::ForgetFrom(size_t step) {
    for (; step < count_; ++step) steps_[step].watch.Stop();
}

void BoundPath::OnChanged(size_t place, const ListChange* change) {
    last_ = place;
    // Details of a list change are of use if the list is the end of the path. A change further up
    // may bring another list, so the owner hears of it without details.
    owner_->OnPathChanged(place + 1 == count_ ? change : nullptr);
}

PropertyMember* BoundPath::End() const {
    // Null when the path ends inside a plain value: with a record at step 0 and its field at step
    // 1, the last property is not the end.
    return last_ + 1 == count_ && count_ > 0 ? steps_[last_].watch.Property() : nullptr;
}

Value BoundPath::Read() {
    const PropertyMember* const property = last_ == none ? nullptr : steps_[last_].watch.Property();
    if (!property) return ReadAnew();
    size_t step = last_;
    // Leave moves step past what it has read, and Follow goes on from there.
    Value from = Leave(*property, step);
    return Follow(std::move(from), step);
}

Value BoundPath::ReadAnew() {
    last_ = none;
    return Follow(root_, 0);
}

// For values that give no sign of a change: reads the whole path from the root and compares with
// the last look.
bool BoundPath::LookAgain() {
    Value now = ReadAnew();
    if (now == seen_) return false;
    seen_ = std::move(now);
    return true;
}

Value BoundPath::Follow(Value from, size_t step) {
    while (step < count_) {
        const std::string& name = *steps_[step].name;
        const Object* const object = from.GetObject();
        if (!object) {
            // A part of a plain value has no property and so no watch; its changes are noticed
            // through the property before it.
            from = PartOf(from, name);
            ++step;
            continue;
        }
        PropertyMember* const property = PropertyMember::Find(*object, name);
        if (!property) {
            from = {};
            break;
        }
        PropertyWatch& watch = steps_[step].watch;
        // A watch that is already on this property is left as it is.
        if (watch.Property() != property) watch.Start(*property, *this, step);
        // Has to come before Leave, which moves step on by one or two.
        last_ = step;
        from = Leave(*property, step);
    }
    // Behind the last property reached, watches may remain from an earlier walk that got further.
    ForgetFrom(last_ + 1);
    return from;
}

/*  What lies behind a property: its value, or already a part of it when it holds no object.  */
Value BoundPath::Leave(const PropertyMember& property, size_t& step) {
    const bool holdsObject = property.GetKindOfValue().kind == BoundKind::Kind::Object;
    // An object is returned whole, so that the next name gets its own watch. For a record "Stats"
    // with "Health" behind it, step goes from 0 to 1, the part is taken, and step ends at 2.
    if (++step == count_ || holdsObject) return property.Get();
    return property.GetPart(*steps_[step++].name);
}

}
