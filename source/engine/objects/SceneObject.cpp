/*
 * Keeps the scene tree and the stored activity of its nodes in step. SetParent takes a node out of
 * one list of siblings, puts it into another and then recomputes activity for the subtree, which
 * wakes or disables components through World; its events come last, when tree and flags agree.
 * Destroy only queues the object with World, and the destructor later frees the subtree. Searches
 * walk the same lists of children and components, and an empty result carries the searched object,
 * so that ThrowNotFound can name its path.
 */
#include "engine/objects/SceneObject.h"

#include "engine/interface/Rectangle.h"
#include "engine/objects/World.h"

#include <algorithm>

namespace engine {

namespace {
// Only counts up, so the id of a freed object is not given out again; objectCount goes down with
// each destructor.
int lastObjectId = 0;
size_t objectCount = 0;
}

SceneObject::SceneObject(std::string name)
    : name_(std::move(name))
    , id_(++lastObjectId) {
    ++objectCount;
}
size_t SceneObject::Count() { return objectCount; }

/*  Destructors may look around: they find nothing that is freed or about to be.  */
SceneObject::~SceneObject() {
    --objectCount;
    ChildList::BeforeFree(children_);
    // Both lists are emptied before the first delete, so a destructor that searches this object
    // finds no half-freed child or component. Children go before the components of their parent.
    const std::vector<SceneObject*> children = std::exchange(children_, {});
    const List<Component*> components = std::exchange(components_, {});
    for (const SceneObject* child : children) delete child;
    for (const Component* component : components) delete component;
}

void ThrowNotFound(std::string_view type, const SceneObject* searched) {
    if (!searched) throw GoneError(type);
    // A search for a SceneObject is one for a child by name, so the message reads "the child of
    // Gym/Room" instead of giving the class.
    const bool isChild = type == TypeName<SceneObject>();
    throw GoneError(Format("{0} of {1}", isChild ? "the child" : type, searched->Path()));
}

std::string SceneObject::Path() const { return parent_ ? parent_->Path() + "/" + name_ : name_; }

void SceneObject::SetLayerBelow(int all) {
    layer = all;
    for (SceneObject* child : children_) child->SetLayerBelow(all);
}

SceneObject& SceneObject::Root() { return parent_ ? parent_->Root() : *this; }

bool SceneObject::IsBelow(const SceneObject& other) const {
    for (const SceneObject* object = this; object; object = object->parent_)
        if (object == &other) return true;
    return false;
}

// --------------------------------------------------------------------------------------------------------------- tree

const std::vector<SceneObject*>& SceneObject::Siblings() const {
    static std::vector<SceneObject*> alone;
    // A root has the scene's roots as siblings. An object with neither parent nor scene gets the
    // shared empty list, which has to stay empty; Attach therefore adds nothing in that case.
    return parent_ ? parent_->children_ : scene_ ? scene_->roots_ : alone;
}

std::vector<SceneObject*>& SceneObject::ChangeSiblings() {
    ChildList::BeforeChange(Siblings());
    return const_cast<std::vector<SceneObject*>&>(Siblings());
}

void SceneObject::Attach(SceneObject* parent, Scene* scene) {
    parent_ = parent;
    // The parent's scene wins over the argument, which counts only for a root. Both pointers must
    // be set before ChangeSiblings, which picks the list by them.
    SetScene(parent ? parent->scene_ : scene);
    if (parent_ || scene_) ChangeSiblings().push_back(this);
    transform.Moved();
    if (rectangle_) rectangle_->ParentChanged();
}

void SceneObject::Detach() {
    if (rectangle_) rectangle_->Changed();
    // Has to happen while parent_ is still set, or the object would be sought in the wrong list.
    // The scene pointer stays as it was.
    std::erase(ChangeSiblings(), this);
    parent_ = nullptr;
}

void SceneObject::EnterScene() {
    // Without a parent there must be a scene, since it is read here unchecked.
    if (parent_ ? parent_->HasEnded() : scene_->isEnding_) return Destroy();
    SceneObject* const parent = parent_; // a component that wakes may move or destroy the object
    RefreshActive();
    if (parent) parent->childrenChanged();
}

void SceneObject::SetScene(Scene* scene) {
    scene_ = scene;
    for (SceneObject* child : children_) child->SetScene(scene);
}

void SceneObject::SetParent(SceneObject* parent, KeepPlace keep) {
    if (parent == parent_ || HasEnded()) return;
    // IsBelow is also true for the object itself, so this rejects both a cycle and an object as
    // its own parent.
    if (parent && parent->IsBelow(*this)) throw std::logic_error(Path() + " cannot become a part of itself");
    if (parent && parent->HasEnded()) return Destroy();
    // World values are read before the move, because afterwards the same local values would be
    // taken relative to the new parent.
    const Vector3 position = transform.Position(), scale = transform.Scale();
    const Turn turn = transform.GetTurn();
    SceneObject* const before = parent_;
    // Passed on to Attach so that an object whose new parent is null becomes a root of the scene
    // it was in.
    Scene* const scene = scene_;
    Detach();
    Attach(parent, scene);
    if (keep == KeepPlace::InWorld) {
        transform.SetPosition(position);
        transform.SetTurn(turn);
        const Vector3 around = parent ? parent->transform.Scale() : Vector3(1);
        // A world scale of 2 below a parent with scale 4 gives a local scale of 0.5. If the parent
        // is flat on one axis, no division is possible and the local scale stays as it is.
        if (around.x != 0 && around.y != 0 && around.z != 0) transform.SetLocalScale(scale / around);
    }
    RefreshActive();
    if (before) before->childrenChanged();
    if (parent) parent->childrenChanged();
    parentChanged();
}

size_t SceneObject::SiblingPlace() const {
    const std::vector<SceneObject*>& siblings = Siblings();
    return static_cast<size_t>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingPlace(size_t place) {
    const size_t now = SiblingPlace(), count = Siblings().size();
    // True for an object that is in no list, where both numbers are 0. It also keeps count - 1
    // below from wrapping.
    if (now >= count) return;
    place = std::min(place, count - 1);
    if (place == now) return;
    std::vector<SceneObject*>& siblings = ChangeSiblings();
    // The place is counted after the removal: moving A to 2 in A B C D leaves B C D, then gives B
    // C A D.
    siblings.erase(siblings.begin() + static_cast<std::ptrdiff_t>(now));
    siblings.insert(siblings.begin() + static_cast<std::ptrdiff_t>(place), this);
    if (rectangle_) rectangle_->OrderChanged();
    if (parent_) parent_->childrenChanged();
}

// ---------------------------------------------------------------------------------------------------------- switching

void SceneObject::SetActive(bool active) {
    if (isActive_ == active) return;
    isActive_ = active;
    if (rectangle_) rectangle_->Changed();
    RefreshActive();
}

// A root depends on its scene being loaded; an object without parent and scene is never active in
// this sense.
bool SceneObject::IsAboveActive() const { return parent_ ? parent_->isActiveInScene_ : scene_ && scene_->isLoaded_; }

void SceneObject::RefreshActive() {
    const auto turn = [](const std::vector<Component*>& components, bool on) {
        if (components.empty()) return;
        World& world = World::Current();
        if (on) return world.Wake(components);
        for (Component* component : components) {
            if (component->MayAct()) continue; // an earlier OnDisabled has switched the object on again
            component->StopRoutines();
            world.SetOn(*component, false);
        }
    };
    std::vector<Component*> changed;
    // Components that act with the parent follow the state above this object and ignore its own
    // flag, so they are handled apart from the others.
    Collect(true, changed); // they may have a say in what follows
    turn(changed, IsAboveActive());
    // Worked out only now, since the components just switched may have changed the flag, moved the
    // object or ended it.
    const bool active = isActive_ && IsAboveActive() && !HasEnded();
    if (active == isActiveInScene_) return;
    changed.clear();
    // The whole subtree is marked before any of its components is switched, so the first one to
    // wake already sees the final flags of the others.
    MarkActive(active, changed);
    turn(changed, active);
}

// Leaves out this object's own components that act with the parent, as the caller has dealt with
// them. A child that is switched off still contributes those, but its other components and
// everything below it are skipped.
void SceneObject::MarkActive(bool active, std::vector<Component*>& changed) {
    isActiveInScene_ = active;
    if (active && rectangle_ && !rectangle_->Parent()) rectangle_->Changed(); // nobody has laid it out yet
    Collect(false, changed);
    for (SceneObject* child : children_) {
        child->Collect(true, changed);
        if (child->isActive_) child->MarkActive(active, changed);
    }
}

void SceneObject::Collect(bool withParent, std::vector<Component*>& into) const {
    std::ranges::copy_if(components_.Items(), std::back_inserter(into), [withParent](const Component* component) {
        return component->type_->Takes(ClassType::ActsWithParent) == withParent;
    });
}

// Gathers components regardless of activity, those of a parent before those of its children.
void SceneObject::CollectComponents(std::vector<Component*>& into) const {
    into.insert(into.end(), components_.Items().begin(), components_.Items().end());
    for (const SceneObject* child : children_) child->CollectComponents(into);
}

void SceneObject::Destroy() {
    if (!HasEnded()) World::Current().QueueDestroy(*this);
}

// --------------------------------------------------------------------------------------------------------- components

Component& SceneObject::Add(const ClassType& type) {
    // Compares the exact class, so a component of a derived class does not count as the one
    // already there.
    if (type.Takes(ClassType::OnlyOne))
        for (Component* component : components_)
            if (component->type_ == &type) return *component;
    if (!type.CanMake()) throw std::logic_error(type.Name() + " cannot be made");
    auto* const component = dynamic_cast<Component*>(type.Make());
    if (!component) throw std::logic_error(type.Name() + " is no component");
    // Type and object are set before the component joins the list, because searches read type_
    // from whatever they find there.
    component->type_ = &type;
    component->object_ = this;
    components_.Add(component);
    // A component added to an object that has ended is ended at once, but still returned, so the
    // caller gets a valid reference.
    if (HasEnded()) component->End();
    if (component->MayAct()) World::Current().Wake({component});
    return *component;
}

Rectangle& SceneObject::MakeRectangle() {
    if (!rectangle_) rectangle_ = std::make_unique<Rectangle>(*this);
    return *rectangle_;
}

// ------------------------------------------------------------------------------------------------------------- search

Found<SceneObject> SceneObject::Child(std::string_view path) const {
    const size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    for (SceneObject* child : children_) {
        if (child->name_ != name) continue;
        if (slash == std::string_view::npos) return Found(child);
        // A miss below one child does not end the search. With two children named A, of which only
        // the second has a B, "A/B" finds the one in the second.
        if (const auto found = child->Child(path.substr(slash + 1))) return found;
    }
    // Results of failed inner searches are dropped, so the error names the object on which the
    // caller began.
    return Found<SceneObject>(nullptr, this);
}

Found<SceneObject> SceneObject::ChildWithPrefix(std::string_view prefix) const {
    for (SceneObject* child : children_)
        if (child->name_.starts_with(prefix)) return Found(child);
    return Found<SceneObject>(nullptr, this);
}

Found<SceneObject> SceneObject::DeepChild(std::string_view name) const {
    for (SceneObject* child : children_)
        if (child->name_ == name) return Found(child);
    // Each level repeats the rule, so a match directly below a child is found before a deeper one
    // in that child, but a deep match in the first child beats a shallow one in the second.
    for (const SceneObject* child : children_)
        if (const auto found = child->DeepChild(name)) return found;
    return Found<SceneObject>(nullptr, this);
}

std::vector<SceneObject*> SceneObject::DeepChildren(std::string_view name) const {
    std::vector<SceneObject*> found;
    // A lambda cannot name itself, so it is handed to itself as an argument in order to recurse.
    const auto collect = [&](const auto& self, const SceneObject& parent) -> void {
        const auto first = std::find_if(parent.children_.begin(), parent.children_.end(),
                                        [name](SceneObject* child) { return child->name_ == name; });
        if (first != parent.children_.end()) found.push_back(*first);
        // Goes on below every child, the match and its equally named siblings included; only the
        // siblings themselves are left out of the result.
        for (const SceneObject* child : parent.children_) self(self, *child);
    };
    collect(collect, *this);
    return found;
}

std::vector<SceneObject*> SceneObject::WithTag(std::string_view wanted) const {
    std::vector<SceneObject*> found;
    const auto collect = [&](const auto& self, const SceneObject& object) -> void {
        if (object.tag == wanted) found.push_back(const_cast<SceneObject*>(&object));
        for (const SceneObject* child : object.children_) self(self, *child);
    };
    // Starts with this object, so it is part of the result if it has the tag, and parents come
    // before their children.
    collect(collect, *this);
    return found;
}

}
