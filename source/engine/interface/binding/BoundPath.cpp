#include "engine/interface/binding/BoundPath.h"

#include "engine/interface/binding/Cell.h"
#include "engine/interface/binding/NamedEvent.h"
#include "engine/objects/Operation.h"

namespace engine {

namespace {
/*  The names from the root on, while a path is looked for; its memory is used again.  */
std::vector<const std::string*> namesOnTheWay;

bool HasBoundMember(const Object& object, std::string_view name) {
    return PropertyMember::Find(object, name) || Operation::Find(object, name) || EventMember::Find(object, name);
}
}

bool BoundPath::Start(const BindingPath& path, const SceneObject& object, const Component* except, Owner* owner) {
    Stop();
    owner_ = owner;
    namesOnTheWay.clear();
    if (!FindRoot(path, object, except, nullptr)) return false;
    if (count_ != namesOnTheWay.size()) {
        count_ = namesOnTheWay.size();
        steps_ = std::make_unique<Step[]>(count_);
    }
    for (size_t step = 0; step < count_; ++step) steps_[step].name = namesOnTheWay[step];
    return true;
}

bool BoundPath::FindRoot(const BindingPath& path, const SceneObject& object, const Component* except,
                         const BoundModel* inside) {
    size_t out = path.out;
    const auto addNames = [&path] {
        for (const std::string& name : path.names) namesOnTheWay.push_back(&name);
        return true;
    };
    for (const SceneObject* each = &object; each; each = each->Parent()) {
        const size_t before = out;
        if (const auto* const model = each->Get<BoundModel>(); model && model != inside) {
            if (out == 0) return FindRoot(model->model(), *each, nullptr, model) && addNames();
            --out;
        }
        if (const auto* const cell = each->Get<Cell>()) {
            if (out == 0) {
                root_ = cell->entry;
                isWritten_ = cell->isWritten;
                return addNames();
            }
            --out;
        }
        if (out > 0 || before > 0 || path.names.empty()) continue;
        for (const Component* component : each->Components())
            if (component != except && HasBoundMember(*component, path.names.front())) {
                root_ = component;
                isWritten_ = false;
                return addNames();
            }
    }
    return false;
}

std::optional<Value> BoundPath::OwnerOf(const BindingPath& path, const SceneObject& object) {
    BoundPath way;
    if (!way.Start(path, object, nullptr, nullptr)) return std::nullopt;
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
    owner_->OnPathChanged(place + 1 == count_ ? change : nullptr);
}

PropertyMember* BoundPath::End() const {
    return last_ + 1 == count_ && count_ > 0 ? steps_[last_].watch.Property() : nullptr;
}

Value BoundPath::Read() {
    const PropertyMember* const property = last_ == none ? nullptr : steps_[last_].watch.Property();
    if (!property) return ReadAnew();
    size_t step = last_;
    Value from = Leave(*property, step);
    return Follow(std::move(from), step);
}

Value BoundPath::ReadAnew() {
    last_ = none;
    return Follow(root_, 0);
}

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
        if (watch.Property() != property) watch.Start(*property, *this, step);
        last_ = step;
        from = Leave(*property, step);
    }
    ForgetFrom(last_ + 1);
    return from;
}

/*  What lies behind a property: its value, or already a part of it when it holds no object.  */
Value BoundPath::Leave(const PropertyMember& property, size_t& step) {
    const bool holdsObject = property.GetKindOfValue().kind == BoundKind::Kind::Object;
    if (++step == count_ || holdsObject) return property.Get();
    return property.GetPart(*steps_[step++].name);
}

}
