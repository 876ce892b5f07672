/*
 * Turns templates into objects, keeps them and offers them through Resources. On first request a
 * template is read as a tree, built in two stages and checked, and later requests get the same
 * object. Objects described inside other files are kept apart, without a name to find them by.
 */
#include "engine/templates/TemplateLoader.h"

#include "engine/EngineClasses.h"
#include "engine/Log.h"
#include "engine/files/Resources.h"
#include "engine/interface/binding/BindingCheck.h"
#include "engine/objects/Layers.h"
#include "engine/templates/ObjectBuilder.h"

namespace engine {

TemplateLoader::TemplateLoader(TemplateReader reader, Device device)
    : reader_(std::move(reader))
    , device_(device) {
    RegisterEngineClasses();
    if (const Shared<Json> layers = Resources::Load<Json>("layers")) Layers::Read(*layers);
    const auto load = [this](std::string_view path) {
        return Has(path) ? Shared<SceneObject>(Get(path), [](SceneObject*) {}) : nullptr; // stays with the loader
    };
    Resources::SetLibrary<SceneObject>(
        {load, [this](std::string_view folder) { return reader_.Names(NameIn(folder)); }});
}
// The library's functions hold this loader, so they must go before it does.
TemplateLoader::~TemplateLoader() { Resources::SetLibrary<SceneObject>({}); }

bool TemplateLoader::Has(std::string_view path) const { return reader_.Has(NameIn(path)); }

bool TemplateLoader::HasScene(std::string_view name) const {
    // An unknown name has an empty path, whose parent is not "scenes", so the answer is false.
    return std::filesystem::path(reader_.PathOf(name)).parent_path().filename() == "scenes";
}

SceneObject* TemplateLoader::Get(std::string_view path) {
    const std::string_view name = NameIn(path);
    const auto known = templates_.find(name);
    if (known != templates_.end()) return known->second.get();
    auto tree = reader_.Read(name, device_);
    // The entry is made even when reading failed, so an unknown name is not read again. References
    // into a std::map stay valid when a nested Get adds entries.
    Template& made = templates_[std::string(name)];
    if (tree) Build(made, reader_.PathOf(name), std::move(*tree));
    return made.get();
}

SceneObject* TemplateLoader::Make(const Json& object, const std::string& file) {
    // The extra pointer keeps the Template in its place if inner_ grows while Build still holds
    // the reference.
    Template& made = *inner_.emplace_back(std::make_unique<Template>());
    Build(made, file, reader_.Read(object, file, device_));
    return made.get();
}

void TemplateLoader::Build(Template& into, const std::string& file, TemplateTree tree) {
    ObjectBuilder builder(*this, file, std::move(tree));
    while (!builder.HasMadeObjects()) builder.Step();
    into.reset(builder.Root()); // from now on its settings may lead back to it
    while (builder.Step()) {}
    BindingCheck::Run(*into, [&](const SceneObject& where, const std::string& what) {
        Warn(file + ", " + where.Path() + ": " + what);
    });
}

TemplateTree TemplateLoader::Fill(TemplateTree tree, const std::string& file) {
    // Children go first, so a source receives them filled; what it adds itself is not passed
    // through Fill here.
    for (TemplateTree& child : tree.children) child = Fill(std::move(child), file);
    const Json* name = tree.members.Find("source");
    if (!name) return tree;
    if (name->IsMap()) name = &(*name)["is"];
    const auto source = sources_.find(name->Text());
    if (source == sources_.end())
        Warn(file + ": no source " + name->Write());
    else
        source->second(tree);
    return tree;
}

void TemplateLoader::SayUnknown(std::string_view className, const std::string& file) {
    if (unknown_.emplace(className).second) Log::Warning("[Templates] no class {0} is known ({1})", className, file);
}

}
