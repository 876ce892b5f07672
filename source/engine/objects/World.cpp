/*
 * Runs the life of scene objects and components from creation or loading to deletion. Components
 * are woken first; switching one on queues it for StartNew, which enters it in the lists that
 * Update and UpdateLate run. Destroying only marks and queues: DestroyPending later sends the last
 * notices, frees the memory and drops ended scenes. Code called on the way may create, switch or
 * destroy further objects, so flags are set before notices are sent and growing lists are walked
 * by index.
 */
#include "engine/objects/World.h"

#include "engine/Log.h"
#include "engine/interface/Rectangle.h"
#include "engine/objects/Copies.h"
#include "engine/objects/Setting.h"

namespace engine {

namespace {
/*  The owners of a scene's context first, or last; all others keep their order.  */
void PlaceOwners(std::vector<Component*>& components, bool first, bool (*isOwner)(const Component*)) {
    std::vector<Component*> ordered;
    ordered.reserve(components.size());
    // One pass for each group. With owners B and D, the list A B C D becomes B D A C if first is
    // true, and A C B D if not.
    for (const bool owners : {first, !first})
        std::copy_if(components.begin(), components.end(), std::back_inserter(ordered),
                     [&](const Component* component) { return isOwner(component) == owners; });
    components.swap(ordered);
}

// A stored place may be unset or out of date, so it counts only if the list has that slot and the
// slot points back at the component.
bool HasAt(const std::vector<Component*>& components, size_t place, const Component& component) {
    return place < components.size() && components[place] == &component;
}

template <class Call> void Notify(const Component& component, const char* notice, Call&& call) {
    Guard([&] { return Format("{0}.{1} on {2}", ClassName(component), notice, component.GetObject().Path()); }, call);
}
}

World::~World() {
    // Set before anything ends, so that a scene ActiveScene has to make from here on is marked as
    // ending too.
    isEnding_ = true;
    for (size_t at = 0; at < scenes_.size(); ++at) EndScene(*scenes_[at]);
    DestroyPending();
}

// ------------------------------------------------------------------------------------------------------------- making

SceneObject& World::Create(std::string name, SceneObject* parent) {
    if (!parent) return CreateIn(Current().ActiveScene(), std::move(name));
    auto* const object = new SceneObject(std::move(name));
    object->Attach(parent, nullptr);
    object->EnterScene();
    return *object;
}

SceneObject& World::CreateIn(Scene& scene, std::string name) {
    auto* const object = new SceneObject(std::move(name));
    object->Attach(nullptr, &scene);
    object->EnterScene();
    return *object;
}

SceneObject& World::Copy(const SceneObject& source, SceneObject* parent,
                         const std::function<void(SceneObject& copy)>& prepare) {
    Copies copies;
    std::vector<std::pair<const Component*, Component*>> made;
    // Builds the copy outside any scene and records each pair of original and copy. Only the top
    // gets the ending: "Door" becomes "Door(Clone)", while its children keep their names.
    const auto copy = [&](const auto& self, const SceneObject& from, const std::string& ending) -> SceneObject* {
        auto* const object = new SceneObject(from.name_ + ending);
        copies.Add(from, *object);
        object->layer = from.layer;
        object->tag = from.tag;
        object->isActive_ = from.isActive_;
        object->transform.TakeFrom(from.transform);
        if (from.rectangle_) object->MakeRectangle().CopyFrom(*from.rectangle_);
        for (const Component* component : from.components_) {
            Component& other = object->Add(*component->type_);
            other.isEnabled_ = component->isEnabled_;
            copies.Add(*component, other);
            made.emplace_back(component, &other);
        }
        for (const SceneObject* child : from.children_) self(self, *child, "")->Attach(object, nullptr);
        return object;
    };
    SceneObject* const top = copy(copy, source, "(Clone)");
    // A second pass, because a setting may refer to any object in the tree, and Remap can find its
    // copy only when all of them have been recorded.
    for (const auto& [from, to] : made) {
        CopySettings(*from, *to, copies);
        to->CopyFrom(*from, copies);
    }
    // The last chance to change the copy before it enters a scene.
    if (prepare) prepare(*top);
    top->Attach(parent, parent ? nullptr : &Current().ActiveScene());
    top->EnterScene();
    return *top;
}

// ------------------------------------------------------------------------------------------------------------- finding

Found<SceneObject> World::Find(std::string_view path) {
    const auto below = [](const auto& self, SceneObject& object, std::string_view name) -> SceneObject* {
        // An inactive object hides its whole branch from the search.
        if (!object.IsActiveInScene()) return nullptr;
        if (object.Name() == name) return &object;
        for (SceneObject* child : object.Children())
            if (SceneObject* const found = self(self, *child, name)) return found;
        return nullptr;
    };
    // A bare name is looked for at every depth. "Panel/List" needs a root called Panel, which is
    // then asked for its child "List".
    const size_t slash = path.find('/');
    for (Scene* scene : Current().LoadedScenes())
        for (SceneObject* root : scene->roots_) {
            if (slash == std::string_view::npos) {
                if (SceneObject* const found = below(below, *root, path)) return Found(found);
                continue;
            }
            SceneObject* const found =
                root->Name() == path.substr(0, slash) ? root->Child(path.substr(slash + 1)) : nullptr;
            // A root of the right name whose child is absent or inactive does not end the search;
            // a later root may still match.
            if (found && found->IsActiveInScene()) return Found(found);
        }
    return nullptr;
}

std::vector<SceneObject*> World::FindWithTag(std::string_view tag) {
    std::vector<SceneObject*> found;
    for (Scene* scene : Current().LoadedScenes())
        for (const SceneObject* root : scene->roots_) {
            const std::vector<SceneObject*> here = root->WithTag(tag);
            found.insert(found.end(), here.begin(), here.end());
        }
    return found;
}

void World::CollectActive(const Components& among, Components& into) {
    std::copy_if(among.begin(), among.end(), std::back_inserter(into),
                 [](Component* component) { return component->object_->IsActiveInScene(); });
}

void World::SortByTree(Components& components) {
    if (components.size() < 2) return;
    const std::vector<Scene*> scenes = Current().LoadedScenes();
    // The sort key of a component: scene, place of each object from the root down, then 0 and the
    // component's own index. Component 1 on the third child of the first root in the first scene
    // gets 0 1 3 0 1.
    const auto place = [&scenes](const Component* component) {
        std::vector<size_t> way;
        const SceneObject* object = component->object_;
        // One that its object no longer lists is placed behind those that are listed.
        way.push_back(object->components_.IndexOf(component).value_or(object->components_.Size()));
        for (; object; object = object->parent_)
            way.push_back(object->SiblingPlace() + 1); // a parent's own components (0 ...) come first
        // A scene that is not loaded gets the number after the last loaded one, so its components
        // sort to the end.
        way.push_back(
            static_cast<size_t>(std::find(scenes.begin(), scenes.end(), component->object_->scene_) - scenes.begin()));
        std::reverse(way.begin(), way.end());
        // Without this 0, component 4 of an object would be compared with the places of its
        // children and land behind the third child. With it, 0 is less than any child's place.
        way.insert(way.end() - 1, 0);
        return way;
    };
    // Each key is worked out once here, not again for every comparison.
    std::vector<std::pair<std::vector<size_t>, Component*>> placed;
    for (Component* component : components) placed.emplace_back(place(component), component);
    std::sort(placed.begin(), placed.end());
    std::transform(placed.begin(), placed.end(), components.begin(), [](const auto& each) { return each.second; });
}

size_t World::CountObjects() { return SceneObject::Count(); }

// -------------------------------------------------------------------------------------------------------------- scenes

Scene* World::FindScene(std::string_view name) const {
    for (const auto& scene : scenes_)
        if (scene->isLoaded_ && scene->name_ == name) return scene.get();
    return nullptr;
}

std::vector<Scene*> World::LoadedScenes() const {
    std::vector<Scene*> loaded;
    for (const auto& scene : scenes_)
        if (scene->isLoaded_) loaded.push_back(scene.get());
    return loaded;
}

Scene& World::ActiveScene() {
    if (active_) return *active_;
    // Lets objects be created before any scene has been loaded.
    active_ = scenes_.emplace_back(std::make_unique<Scene>("Untitled")).get();
    active_->isLoaded_ = true;
    active_->isEnding_ = isEnding_;
    return *active_;
}

Shared<SceneWork> World::Load(std::string_view name, bool allowed) {
    auto work = std::make_shared<SceneWork>();
    work->isAllowed_ = allowed;
    // Without a source, or for a name the source does not know, the work comes back already done,
    // and waiting for it ends at once.
    work->builder_ = source_ ? source_(name) : nullptr;
    if (!work->builder_) {
        Log::Error("[Scenes] there is no scene {0}", name);
        work->isDone_ = true;
        return work;
    }
    // The scene is in the list from now on, but FindScene and LoadedScenes pass over it until
    // AdvanceLoads marks it as loaded.
    work->scene_ = scenes_.emplace_back(std::make_unique<Scene>(std::string(name))).get();
    loads_.push_back(work);
    return work;
}

Shared<SceneWork> World::Unload(std::string_view name) {
    auto work = std::make_shared<SceneWork>();
    work->scene_ = FindScene(name);
    // Only queued here. CollectPending ends the scene, and a scene that is unloaded twice before
    // that is still ended once.
    if (work->scene_)
        unloads_.push_back(work);
    else
        work->isDone_ = true;
    return work;
}

void World::AdvanceLoads() {
    // FreeEndedScenes clears scene_ once the objects are gone, so an unload is reported as done at
    // the first call after that.
    for (const Shared<SceneWork>& work : unloads_)
        if (!work->scene_) work->isDone_ = true;
    std::erase_if(unloads_, [](const Shared<SceneWork>& work) { return work->isDone_; });

    // A build share of 0.5 shows as 0.45. A scene that is built but not yet allowed waits at 0.9,
    // and 1 is reached after its components have woken.
    constexpr float built = 0.9f; // the rest is coming to life
    for (size_t at = 0; at < loads_.size(); ++at) {
        // A copy of the pointer, because code run below may call Load, and the growing list may
        // move its items.
        const Shared<SceneWork> work = loads_[at];
        if (work->builder_) {
            // Stays 1 if Build yields no number, so the builder is then dropped instead of being
            // called again each time.
            float share = 1;
            Guard([&] { return "[Scenes] loading " + work->scene_->name_; },
                  [&] { share = work->builder_->Build(*work->scene_); });
            work->progress_ = std::min(share, 1.0f) * built;
            if (share >= 1) work->builder_ = nullptr;
        }
        // Checked at each call, so a finished scene comes to life at the first one after it has
        // been allowed.
        if (work->builder_ || !work->isAllowed_) continue;
        Scene& scene = *work->scene_;
        // Set before waking, so that Find and FindWithTag already search this scene when OnWake
        // runs.
        scene.isLoaded_ = true;
        if (!active_) active_ = &scene;
        Components components;
        for (SceneObject* root : scene.roots_) {
            root->Collect(true, components);
            if (root->isActive_) root->MarkActive(true, components);
        }
        PlaceOwners(components, true, [](const Component* component) { return component->WakesFirst(); });
        Wake(components);
        work->progress_ = 1;
        work->isDone_ = true;
    }
    std::erase_if(loads_, [](const Shared<SceneWork>& work) { return work->isDone_; });
}

// --------------------------------------------------------------------------------------------------------- life cycle

/*  All of them can be found before the first one wakes.  */
void World::Wake(const Components& components) {
    for (Component* component : components) {
        Components& ofType = awake_[component->type_];
        // The check of the place keeps a component that comes here again from being listed twice.
        if (component->HasEnded() || HasAt(ofType, component->awakePlace_, *component)) continue;
        component->awakePlace_ = ofType.size();
        ofType.push_back(component);
    }
    for (Component* component : components) Wake(*component);
}

void World::Wake(Component& component) {
    // An earlier one may have destroyed it or switched it off.
    if (component.HasEnded() || !component.MayAct()) return;
    if (!component.isAwake_) {
        // Set before the notice, so that a nested call does not send OnWake again.
        component.isAwake_ = true;
        Notify(component, "OnWake", [&] {
            component.BeforeWake();
            component.OnWake();
        });
    }
    // Asked anew, since OnWake may itself have switched the component off or destroyed it.
    if (component.isEnabled_ && component.MayAct() && !component.HasEnded()) SetOn(component, true);
}

void World::SetOn(Component& component, bool on) {
    // One that is not awake yet is left alone; Wake switches it on later.
    if (component.isOn_ == on || !component.isAwake_) return;
    component.isOn_ = on;
    // Run raises step_ before its walk and skips whatever joined in that same step. Switched on
    // during step 5, a component is passed over in that run and can act in step 6.
    component.joined_ = step_;
    if (!on) return Notify(component, "OnDisabled", [&] { component.OnDisabled(); });
    // Switching off and on before the start queues it twice; StartNew skips the second entry
    // because hasStarted_ is set by then.
    if (!component.hasStarted_) toStart_.push_back(&component);
    Notify(component, "OnEnabled", [&] { component.OnEnabled(); });
}

void World::StartNew() {
    // OnStart may switch on others, which are added to the end of this list and start in the same
    // pass.
    for (size_t at = 0; at < toStart_.size(); ++at) {
        Component& component = *toStart_[at];
        if (component.hasStarted_ || component.HasEnded() || !component.isOn_)
            continue; // one that is off comes again when it is switched on
        component.hasStarted_ = true;
        // Joining only now keeps updates from coming before the start, and classes without the
        // notice cost the update loops nothing.
        if (component.type_->Takes(ClassType::Updates)) acting_.push_back(&component);
        if (component.type_->Takes(ClassType::UpdatesLate)) actingLate_.push_back(&component);
        Notify(component, "OnStart", [&] {
            component.BeforeStart();
            component.OnStart();
        });
    }
    toStart_.clear();
}

void World::Run(Components& list, ClassType::Notice notice) {
    ++step_;
    // The length is fixed at the start, so what is added during the run waits for the next one.
    for (size_t at = 0, known = list.size(); at < known; ++at) {
        Component& component = *list[at];
        if (!component.isOn_ || component.HasEnded() || component.joined_ >= step_) continue;
        if (notice == ClassType::Updates)
            Notify(component, "OnUpdate", [&] { component.OnUpdate(); });
        else
            Notify(component, "OnLateUpdate", [&] { component.OnLateUpdate(); });
    }
}

void World::Update() { Run(acting_, ClassType::Updates); }
void World::UpdateLate() { Run(actingLate_, ClassType::UpdatesLate); }

// -------------------------------------------------------------------------------------------------------- destruction

void World::EndComponent(Component& component) {
    component.End();
    Components& ofType = awake_[component.type_];
    // A component that was never listed as awake has nothing to take out.
    if (!HasAt(ofType, component.awakePlace_, component)) return;
    // Fills the gap with the last entry instead of shifting: ending A in A B C leaves C B, with C
    // at place 0. These lists therefore lose their order, which SortByTree can restore.
    ofType.back()->awakePlace_ = component.awakePlace_;
    ofType[component.awakePlace_] = ofType.back();
    ofType.pop_back();
}

void World::QueueDestroy(SceneObject& object) {
    SceneObject* const parent = object.parent_;
    // Must come before Detach, as the world values are worked out through the parent.
    object.transform.MakeWorldPlaceLocal();
    object.Detach();
    // Only the top of the tree is queued; NotifyDestroyed reaches the objects below it through
    // their parents.
    dyingObjects_.push_back(&object);
    const auto end = [](const auto& self, SceneObject& each) -> void {
        each.End();
        each.isActiveInScene_ = false;
        for (SceneObject* child : each.Children()) self(self, *child);
    };
    end(end, object);
    Components components;
    object.CollectComponents(components);
    for (Component* component : components) EndComponent(*component);
    // Told last, when the branch is detached and all of it has ended. A parent that has itself
    // ended is not told.
    if (parent && !parent->HasEnded()) parent->childrenChanged();
}

void World::QueueDestroy(Component& component) {
    // Taken from its object, so that NotifyDestroyed does not meet it a second time if the object
    // is destroyed too.
    component.object_->components_.Remove(&component);
    EndComponent(component);
    dyingComponents_.push_back(&component);
}

void World::EndScene(Scene& scene) {
    // CollectPending comes by for every waiting unload on each pass, but the roots are destroyed
    // only the first time. The loop below relies on Destroy taking the object out of roots_.
    if (std::exchange(scene.isEnding_, true)) return;
    while (!scene.roots_.empty()) scene.roots_.front()->Destroy();
    scene.isLoaded_ = false;
}

/*  Queues the objects of scenes that are to be unloaded, and returns whether anything waits for its destruction.  */
bool World::CollectPending() {
    for (size_t at = 0; at < unloads_.size(); ++at)
        if (Scene* const scene = unloads_[at]->scene_) EndScene(*scene);
    return !dyingObjects_.empty() || !dyingComponents_.empty();
}

/*  While the last notices run, handles to the destroyed objects work again.  */
void World::NotifyDestroyed(const Objects& objects, Components components) {
    Objects all;
    const auto collect = [&](const auto& self, SceneObject& object) -> void { // children before parents
        for (SceneObject* child : object.children_) self(self, *child);
        components.insert(components.end(), object.components_.Items().begin(), object.components_.Items().end());
        all.push_back(&object);
    };
    // Adds the components of dying objects to this function's own copy of the list. The caller's
    // list keeps just those destroyed on their own, and only these are deleted one by one.
    for (SceneObject* object : objects) collect(collect, *object);
    const auto setGone = [&](bool gone) {
        for (SceneObject* object : all) object->SetGone(gone);
        for (Component* component : components) component->SetGone(gone);
    };
    // The owner of a scene's context hears last, because all others still use its services.
    PlaceOwners(components, false, [](const Component* component) { return component->WakesFirst(); });

    setGone(false);
    // All hear OnDisabled before the first hears OnDestroyed. Clearing isOn_ in the same step
    // keeps the notice from being sent twice.
    for (Component* component : components)
        if (std::exchange(component->isOn_, false)) Notify(*component, "OnDisabled", [&] { component->OnDisabled(); });
    // One that never woke is not told of its end either.
    for (Component* component : components)
        if (component->isAwake_) Notify(*component, "OnDestroyed", [&] { component->OnDestroyed(); });
    setGone(true);
}

void World::DestroyPending() {
    while (CollectPending()) { // destructors may destroy more
        Objects objects;
        Components components;
        do { // and so may the notices; no memory is freed before the last of them has run
            // Empties the queues before the notices run, so that whatever these destroy is
            // gathered for the next round.
            const Objects newObjects = std::exchange(dyingObjects_, {});
            const Components newComponents = std::exchange(dyingComponents_, {});
            NotifyDestroyed(newObjects, newComponents);
            objects.insert(objects.end(), newObjects.begin(), newObjects.end());
            components.insert(components.end(), newComponents.begin(), newComponents.end());
        } while (CollectPending());
        // Must happen before the deletes, because HasEnded reads the component, and the update
        // loops must not keep pointers to freed ones.
        for (Components* list : {&toStart_, &acting_, &actingLate_})
            std::erase_if(*list, [](const Component* component) { return component->HasEnded(); });
        for (const Component* component : components) delete component;
        for (const SceneObject* object : objects) delete object;
    }
    FreeEndedScenes();
}

void World::FreeEndedScenes() {
    if (unloads_.empty()) return;
    // Cleared before the scenes are freed, so no work points at a deleted one; AdvanceLoads takes
    // the null as the sign that the unload is over.
    for (const Shared<SceneWork>& work : unloads_) work->scene_ = nullptr;
    // Dropped before the erase below frees the scene it points to.
    if (active_ && active_->isEnding_) active_ = nullptr;
    std::erase_if(scenes_, [](const auto& scene) { return scene->isEnding_; });
    if (active_) return;
    const std::vector<Scene*> loaded = LoadedScenes();
    // The earliest loaded scene that is left takes over. With none left, active_ stays null until
    // a load finishes or ActiveScene makes one.
    if (!loaded.empty()) active_ = loaded.front();
}

}
