/*  All scenes with their objects, and the steps in which these live. Game code makes, copies and finds objects here:

        SceneObject& sign = World::Create("Sign", &room);
        SceneObject& copy = World::Copy(signTemplate, &room);
        if (auto* const gui = World::Find("_GUIRoot")) …
        for (Treadmill* each : World::FindAll<Treadmill>()) …

    A scene is loaded beside the others, in the background: it can be held back before it comes to life, and when its load
    reports done, all of it has woken and can be found.  */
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
    const std::string& Name() const { return name_; }
    /*  In their order, inactive ones too.  */
    const std::vector<SceneObject*>& Roots() const { return roots_; }
    bool IsLoaded() const { return isLoaded_; }

private:
    friend class World;
    friend class SceneObject;
    std::string name_;
    std::vector<SceneObject*> roots_;
    bool isLoaded_ = false;
};

/*  Fills a scene with objects, a piece at a time, before they come to life.  */
class SceneBuilder {
public:
    virtual ~SceneBuilder() = default;
    /*  Goes on for a while; tells which share is done. 1 is all.  */
    virtual float Build(Scene& scene) = 0;
};

/*  A scene on its way in or out. Await it, or look at it each frame.  */
class SceneWork {
public:
    float Progress() const { return progress_; }
    bool IsDone() const { return isDone_; }
    /*  While it is held back, a load stops short of being done, for any time.  */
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
    /*  Below a parent, or in the active scene. An object made by code is active.  */
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    static SceneObject& CreateIn(Scene& scene, std::string name);
    /*  A copy of a template or of a living object, with all below it: references inside lead into the copy, references out
        of it stay, and what code has subscribed stays behind. Its own values are taken as local.  */
    static SceneObject& Copy(const SceneObject& source, SceneObject* parent = nullptr) {
        return Copy(source, parent, nullptr);
    }
    /*  Makes the copy ready before it wakes.  */
    static SceneObject& Copy(const SceneObject& source, SceneObject* parent,
                             const std::function<void(SceneObject& copy)>& prepare);
    /*  One that belongs to no scene: it never wakes, is never found and never drawn.  */
    static std::unique_ptr<SceneObject> CreateTemplate(std::string name) {
        return std::make_unique<SceneObject>(std::move(name));
    }

    /*  By name or by a path from a root; active ones in all loaded scenes, in the order of loading.  */
    static SceneObject* Find(std::string_view path);
    static std::vector<SceneObject*> FindWithTag(std::string_view tag); /* inactive ones too */
    /*  By class, base or interface: active ones in all loaded scenes, in the order of the scenes and their trees.  */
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
    template <class T> static T* FindFirst() {
        const std::vector<T*> found = FindAll<T>();
        return found.empty() ? nullptr : found.front();
    }

    // Scenes.
    using SceneSource = std::function<std::unique_ptr<SceneBuilder>(std::string_view name)>;
    /*  Where scenes come from; none for a name that it does not know.  */
    void SetSceneSource(SceneSource source) { source_ = std::move(source); }
    Shared<SceneWork> Load(std::string_view name, bool allowed = true);
    Shared<SceneWork> Unload(std::string_view name);
    Scene* FindScene(std::string_view name) const; /* only loaded ones */
    std::vector<Scene*> LoadedScenes() const;
    Scene& ActiveScene();
    void SetActiveScene(Scene& scene) { active_ = &scene; }

    // The steps of the frame, see Engine.
    void BringScenesToLife();
    void StartNew();
    void Update();
    void UpdateLate();
    void SayFarewell();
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
    void Bury(SceneObject& object);
    void Bury(Component& component);
    void EndComponent(Component& component);
    void Run(Components& list, ClassType::Notice notice);
    void SayFarewellTo(Components& components);

    std::vector<std::unique_ptr<Scene>> scenes_;
    std::vector<Shared<SceneWork>> loads_, unloads_;
    Scene* active_ = nullptr;
    SceneSource source_;

    std::unordered_map<const ClassType*, Components> awake_;
    Components toStart_, acting_, actingLate_;
    Objects dyingObjects_;
    Components dyingComponents_;
    int64_t step_ = 0;
};

}
