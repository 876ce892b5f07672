/*  Objects from templates. Each template is loaded once: its object belongs to no scene, but its components can be
    asked, and it is there to be copied.

        TemplateLoader templates(std::move(reader), Device::Phone);
        SceneObject& window = World::Copy(*templates.Get("UnlockWindow"), &layer);

    While it lives, Resources have its templates: Load<SceneObject>("Windows/UnlockWindow") finds them by the last name
    of the path, LoadAll<SceneObject>("Windows") by their folder.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/templates/TemplateReader.h"

#include <map>
#include <memory>
#include <set>

namespace engine {

class ObjectBuilder;

class TemplateLoader {
public:
    explicit TemplateLoader(TemplateReader reader, Device device = Device::Desktop);
    TemplateLoader(const TemplateLoader&) = delete;
    ~TemplateLoader();

    /*  Finds a template by its name, or by a path that ends in it. It is the same object each time; none, with a log
        line, for an unknown one.  */
    SceneObject* Get(std::string_view path);
    bool Has(std::string_view path) const;
    /*  Scenes are templates that lie in a folder "scenes".  */
    bool HasScene(std::string_view name) const;

    /*  Gives an object whose file says {"source": name} children that are described in another way. A source that has
        settings finds them in that member: {"source": {"is": name, …}}.  */
    using Source = std::function<void(TemplateTree& object)>;
    void AddSource(std::string name, Source source) { sources_[std::move(name)] = std::move(source); }
    /*  Gives a source, whose children cannot "use", a template as a tree that it can copy and change.  */
    std::optional<TemplateTree> ReadTree(std::string_view name) { return reader_.Read(name, device_); }

    /*  What settings look names up in, such as ColorNames.  */
    Serializer lookups{Rules::Configuration};

private:
    friend class ObjectBuilder;
    friend class SampleModel;
    friend class SceneLoader;
    using Template = std::unique_ptr<SceneObject>;

    /*  An object that stands in another file.  */
    SceneObject* Make(const Json& object, const std::string& file);
    void Build(Template& into, const std::string& file, TemplateTree tree);
    /*  The tree with all that its sources give.  */
    TemplateTree Fill(TemplateTree tree, const std::string& file);
    void Warn(const std::string& line) { reader_.Warn(line); }
    void SayUnknown(std::string_view className, const std::string& file);

    TemplateReader reader_;
    Device device_;
    std::map<std::string, Template, std::less<>> templates_;
    std::vector<std::unique_ptr<Template>> inner_;
    std::map<std::string, Source, std::less<>> sources_;
    std::set<std::string, std::less<>> unknown_;
};

}
