/*  A node of the scene graph: a name, a transform, components and children. It is made by World or from a template, and
    owned by its parent or scene.

    Searches are depth-first and begin with the object itself. They take a class, a base class or an interface. Their
    answer is valid for the current frame, and may be none, see Found; keep a Handle.  */
#pragma once

#include "engine/objects/ChildList.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/objects/Transform.h"
#include "engine/values/Collections.h"

#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Rectangle;
class Scene;

enum class KeepPlace { InWorld, Local };
enum class Among { Active, All };

class SceneObject final : public Object {
public:
    explicit SceneObject(std::string name);
    ~SceneObject() override;

    Transform transform{*this};
    int layer = 0;
    std::string tag;

    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }
    /*  "Gym/Room/Treadmill", for logs.  */
    std::string Path() const;
    /*  No two objects of the process have the same id.  */
    int Id() const { return id_; }
    static size_t Count();
    void SetLayerBelow(int layer);

    /*  IsActive is the object's own flag; IsActiveInScene also needs all its ancestors active and its scene loaded.  */
    bool IsActive() const { return isActive_; }
    bool IsActiveInScene() const { return isActiveInScene_; }
    void SetActive(bool active);
    /*  Removes the object and its subtree from the scene at once; OnDisabled and OnDestroyed follow at the end of the
        frame. Until then it keeps its place in the world. A second call does nothing.  */
    void Destroy();

    // The tree.
    SceneObject* Parent() const { return parent_; }
    SceneObject& Root();
    Scene* GetScene() const { return scene_; } /* none for a template */
    /*  An object that is given a destroyed parent is destroyed too.  */
    void SetParent(SceneObject* parent, KeepPlace keep = KeepPlace::InWorld);
    ChildList Children() const { return {children_, this}; }
    size_t SiblingPlace() const;
    void SetSiblingPlace(size_t place); /* an index beyond the end makes it the last */
    void MoveFirst() { SetSiblingPlace(0); }
    void MoveLast() { SetSiblingPlace(SIZE_MAX); }
    bool IsBelow(const SceneObject& other) const; /* also true for the object itself */

    // Components.
    template <std::derived_from<Component> T> T& Add() { return static_cast<T&>(Add(ClassType::Of<T>())); }
    Component& Add(const ClassType& type);
    /*  Components may be destroyed and added while they are walked; the walk meets those that are added, too.  */
    const List<Component*>& Components() const { return components_; }
    template <class T> Found<T> Get() const {
        for (Component* component : components_.Items())
            if (T* const found = As<T>(component)) return Found(found);
        return Found<T>(nullptr, this);
    }
    template <class T> T& GetOrAdd() {
        const auto found = Get<T>();
        return found ? *found : Add<T>();
    }
    template <class T> Found<T> GetBelow(Among among = Among::Active) const {
        if (among == Among::Active && !isActiveInScene_ && scene_) return Found<T>(nullptr, this);
        if (const auto found = Get<T>()) return found;
        for (const SceneObject* child : children_) {
            if (among == Among::Active && !child->isActive_) continue;
            if (const auto found = child->GetBelow<T>(among)) return found;
        }
        return Found<T>(nullptr, this);
    }
    template <class T> Found<T> GetAbove() const {
        for (const SceneObject* object = this; object; object = object->parent_)
            if (const auto found = object->Get<T>()) return found;
        return Found<T>(nullptr, this);
    }
    template <class T> std::vector<T*> GetAllBelow(Among among = Among::Active) const {
        std::vector<T*> found;
        CollectBelow(found, among);
        return found;
    }
    /*  Calls back for each component of this object that is a T, in their order; returns whether there was one.  */
    template <class T, class Call> bool Each(Call&& call) const {
        bool any = false;
        for (Component* component : components_)
            if (T* const found = As<T>(component)) {
                any = true;
                call(*found);
            }
        return any;
    }

    // Children by name; inactive ones count.
    Found<SceneObject> Child(std::string_view path) const; /* "A/B/C" */
    /*  Finds the first whose name begins so. Nothing shipped uses it yet.  */
    Found<SceneObject> ChildWithPrefix(std::string_view prefix) const;
    /*  Looks at all direct children first, then searches below each child in turn.  */
    Found<SceneObject> DeepChild(std::string_view name) const;
    /*  Finds at most one below each parent, at any depth. Nothing shipped uses it yet.  */
    std::vector<SceneObject*> DeepChildren(std::string_view name) const;
    std::vector<SceneObject*> WithTag(std::string_view tag) const;

    /*  The layout rectangle of an object of the interface; none for other objects.  */
    Found<Rectangle> GetRectangle() const { return Found(rectangle_.get(), this); }
    Rectangle& MakeRectangle();

    Event<> childrenChanged;
    Event<> parentChanged;

private:
    friend class World;
    friend class Component;
    friend class Transform;

    template <class T> static T* As(Component* component) {
        if constexpr (std::same_as<T, Component>)
            return component;
        else if constexpr (std::is_final_v<T>)
            return component->type_ == &ClassType::Of<T>() ? static_cast<T*>(component) : nullptr;
        else
            return PartOf<T>(component);
    }
    /*  What a dynamic_cast finds, which is asked only once for each class: all its objects have their T, if they have
        one, at the same place. Searches ask so often that the cast itself would take a tenth of the game's start.  */
    template <class T> static T* PartOf(Component* component) {
        constexpr ptrdiff_t unknown = std::numeric_limits<ptrdiff_t>::max(), none = unknown - 1;
        static std::vector<ptrdiff_t> places; /* by the numbers of the classes */
        const size_t number = component->type_->Number();
        if (number >= places.size()) places.resize(number + 1, unknown);
        char* const begin = reinterpret_cast<char*>(component);
        if (places[number] == unknown) {
            T* const part = dynamic_cast<T*>(component);
            places[number] = part ? reinterpret_cast<char*>(part) - begin : none;
        }
        return places[number] == none ? nullptr : reinterpret_cast<T*>(begin + places[number]);
    }
    template <class T> void CollectBelow(std::vector<T*>& into, Among among) const {
        if (among == Among::Active && !isActiveInScene_ && scene_) return;
        Each<T>([&into](T& found) { into.push_back(&found); });
        for (const SceneObject* child : children_)
            if (among == Among::All || child->isActive_) child->CollectBelow(into, among);
    }
    const std::vector<SceneObject*>& Siblings() const;
    std::vector<SceneObject*>& ChangeSiblings();
    void Attach(SceneObject* parent, Scene* scene);
    void Detach();
    void SetScene(Scene* scene);
    /*  Activates a new object that has just been attached, or destroys it if its parent or scene has ended.  */
    void EnterScene();
    /*  Recomputes IsActiveInScene for the subtree, and enables or disables its components accordingly.  */
    void RefreshActive();
    void MarkActive(bool active, std::vector<Component*>& changed);
    bool IsAboveActive() const;
    /*  Appends the components that are marked actsWithParent, or those that are not.  */
    void Collect(bool withParent, std::vector<Component*>& into) const;
    void CollectComponents(std::vector<Component*>& into) const;

    std::string name_;
    int id_;
    SceneObject* parent_ = nullptr;
    Scene* scene_ = nullptr;
    std::vector<SceneObject*> children_;
    List<Component*> components_;
    std::unique_ptr<Rectangle> rectangle_;
    bool isActive_ = true;
    bool isActiveInScene_ = false;
};

}
