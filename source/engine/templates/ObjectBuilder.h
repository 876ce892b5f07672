/*  Makes scene objects from a tree of members, one step after the other: first all objects with their components, then
    the settings of these, because they refer to objects anywhere in the tree.

        ObjectBuilder builder(templates, "look/scenes/Gym.json", std::move(tree), &scene);
        while (builder.Step()) …  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/templates/TemplateReader.h"

#include <deque>
#include <span>

namespace engine {

class Bindings;
class Scene;
class TemplateLoader;

class ObjectBuilder final : private ObjectFinder {
public:
    /*  The children of the tree become roots of the scene. Without one, the tree becomes an object that belongs to no
        scene and to nobody: see Root.  */
    ObjectBuilder(TemplateLoader& templates, std::string file, TemplateTree tree, Scene* scene = nullptr);
    ObjectBuilder(const ObjectBuilder&) = delete;

    /*  False when all is done.  */
    bool Step();
    float Progress() const;
    /*  All objects and components are there; some settings may be missing.  */
    bool HasMadeObjects() const { return made_ == parts_.size(); }
    SceneObject* Root() const { return parts_.front().object; }

private:
    struct Part {
        const TemplateTree* tree;
        const Part* parent;
        bool isOfWorld;
        size_t begin, end; /* of its descendants among the parts */
        SceneObject* object = nullptr;
    };
    struct Value {
        std::string_view setting;
        const Json* value;
    };
    struct Unread : Value {
        const Part* part;
        Component* component;
    };

    void Collect(const TemplateTree& tree, const Part* parent, bool isInWorld);
    void Make(Part& part);
    void SetPlace(const Part& part, std::string_view member, const Json& value);
    void AddByMembers(const Part& part);
    void AddComponents(const Part& part, Json& bindings);
    void AddBindings(const Part& part, Json bindings);
    void AddWith(const Part& part, std::string_view className, std::string_view setting, Json value);
    Component* Add(const Part& part, std::string_view className, std::span<const Value> settings);
    void Read(const Unread& setting);
    void CheckCalls(const Part& part, const Bindings& bindings) const;

    SceneObject& Find(const Json& from) override;
    const Part& Follow(std::string_view reference) const;
    void Fault(const Part& part, std::string_view what) const;

    TemplateLoader& templates_;
    const std::string file_;
    const TemplateTree tree_;
    Scene* const scene_;
    Serializer serializer_;
    std::deque<Part> parts_; /* parents before their children */
    std::vector<Unread> unread_;
    std::deque<Json> kept_; /* values that the tree does not have as they are read */
    size_t made_ = 0, read_ = 0;
    const Part* reading_ = nullptr;
};

}
