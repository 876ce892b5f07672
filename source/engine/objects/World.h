/*  The scene manager: owns all scenes and their objects, and runs the life cycle of components. Game code creates,
    copies and finds objects here:

        SceneObject& sign = World::Create("Sign", &room);
        SceneObject& copy = World::Copy(signTemplate, &room);
        if (const auto gui = World::Find("_GUIRoot")) …
        for (Treadmill* each : World::FindAll<Treadmill>()) …

    Scenes load additively, over several frames. A load can be held back before its objects wake; once it reports done,
    they have all woken and can be found. An object created under a destroyed parent, or in a scene that is being
    unloaded, is destroyed at once.  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/objects/SceneObject.h"

#include <functional>
#include <memory>

namespace engine {

class Scene {
public:
    explicit Scene(std::string name)
        : name_(std::move(name)) {}
    ~Scene() { ChildList::BeforeFree(roots_); }
    const std::string& Name() const { return name_; }
    /*  The objects without a parent, inactive ones too.  */
    ChildList Roots() const { return {roots_, nullptr}; }

private:
    friend class World;
    friend class SceneObject;
    std::string name_;
    std::vector<SceneObject*> roots_;
    bool isLoaded_ = false;
    bool isEnding_ = false;
};

/*  Fills a scene with objects, a piece at a time, before they wake.  */
class SceneBuilder {
public:
    virtual ~SceneBuilder() = default;
    /*  Builds the next slice and returns the progress, from 0 to 1 (complete).  */
    virtual float Build(Scene& scene) = 0;
};

/*  The asynchronous load or unload of a scene. Await it, or poll it each frame.  */
class SceneWork {
public:
    float Progress() const { return progress_; }
    bool IsDone() const { return isDone_; }
    /*  While activation is not allowed, a load waits just before its objects wake.  */
    void SetAllowed(bool allowed) { isAllowed_ = allowed; }

private:
    friend class World;
    Scene* scene_ = nullptr;
    std::unique_ptr<SceneBuilder> builder_;
    float progress_ = 0;
    bool isAllowed_ = true;
    bool isDone_ = false;
};

class World : public EnginePart<World> {
public:
    ~World();

    // Objects.
    /*  Creates an empty, active object under the parent, or without one in the active scene.  */
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    static SceneObject& CreateIn(Scene& scene, std::string name);
    /*  Instantiates a template or clones a live object, with its subtree. References within the subtree point into the
        copy, others stay as they are; listeners added by code are not copied. The source's local transform is kept.  */
    static SceneObject& Copy(const SceneObject& source, SceneObject* parent = nullptr) {
        return Copy(source, parent, nullptr);
    }
    /*  The same, but calls `prepare` before the copy wakes.  */
    static SceneObject& Copy(const SceneObject& source, SceneObject* parent,
                             const std::function<void(SceneObject& copy)>& prepare);
    /*  Creates an object that belongs to no scene: it never wakes and is never found or drawn.  */
    static std::unique_ptr<SceneObject> CreateTemplate(std::string name) {
        return std::make_unique<SceneObject>(std::move(name));
    }

    /*  Finds an active object by its name or by a path from a root, searching the scenes in the order of loading.  */
    static Found<SceneObject> Find(std::string_view path);
    static std::vector<SceneObject*> FindWithTag(std::string_view tag); /* inactive ones too */
    /*  Finds the components of a class, base or interface on all active objects, in the order of scenes and trees.  */
    template <class T> static std::vector<T*> FindAll() {
        std::vector<Component*> found;
        for (auto& [type, components] : Current().awake_)
            if (!components.empty() && SceneObject::As<T>(components.front())) CollectActive(components, found);
        SortByTree(found);
        std::vector<T*> as(found.size());
        std::transform(found.begin(), found.end(), as.begin(),
                       [](Component* component) { return SceneObject::As<T>(component); });
        return as;
    }
    template <class T> static Found<T> FindFirst() {
        const std::vector<T*> found = FindAll<T>();
        return Found(found.empty() ? nullptr : found.front());
    }

    // Scenes.
    using SceneSource = std::function<std::unique_ptr<SceneBuilder>(std::string_view name)>;
    /*  The source makes the builder for a scene's name, or returns null for a name that it does not know.  */
    void SetSceneSource(SceneSource source) { source_ = std::move(source); }
    Shared<SceneWork> Load(std::string_view name, bool allowed = true);
    Shared<SceneWork> Unload(std::string_view name);
    Scene* FindScene(std::string_view name) const; /* only loaded ones */
    std::vector<Scene*> LoadedScenes() const;
    Scene& ActiveScene();
    void SetActiveScene(Scene& scene) { active_ = &scene; }

    // The steps of the frame, see Engine.
    void AdvanceLoads();
    void StartNew();
    void Update();
    void UpdateLate();
    void DestroyPending();
    /*  How many objects live, templates included; for tests that look for growth.  */
    static size_t CountObjects();

private:
    friend class SceneObject;
    friend class Component;
    using Components = std::vector<Component*>;
    using Objects = std::vector<SceneObject*>;

    static void CollectActive(const Components& among, Components& into);
    static void SortByTree(Components& components);
    void Wake(const Components& components);
    void Wake(Component& component);
    void SetOn(Component& component, bool on);
    void QueueDestroy(SceneObject& object);
    void QueueDestroy(Component& component);
    void EndComponent(Component& component);
    void Run(Components& list, ClassType::Notice notice);
    void EndScene(Scene& scene);
    bool CollectPending();
    void NotifyDestroyed(const Objects& objects, Components components);
    void FreeEndedScenes();

    std::vector<std::unique_ptr<Scene>> scenes_;
    std::vector<Shared<SceneWork>> loads_, unloads_;
    Scene* active_ = nullptr;
    SceneSource source_;

    std::unordered_map<const ClassType*, Components> awake_;
    Components toStart_, acting_, actingLate_;
    Objects dyingObjects_;
    Components dyingComponents_;
    int64_t step_ = 0;
    bool isEnding_ = false;
};

}
