/*
 * Keeps recipes by name and builds a model from one when Get first asks for it. AddFolder only
 * notes the files; ModelBuilder fetches the contents through Recipe, which reads a file when its
 * recipe is null.
 */
#include "engine/drawing/ModelLibrary.h"

#include "engine/Log.h"
#include "engine/drawing/ModelBuilder.h"
#include "engine/files/Resources.h"
#include "engine/values/Format.h"

namespace engine {

void ModelLibrary::AddFolder(const std::filesystem::path& folder) {
    std::error_code fault;
    // Files of the same name in different folders share one entry, and the one visited last
    // replaces the others.
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder, fault))
        if (file.path().extension() == ".json") entries_[file.path().stem().string()] = {.file = file.path()};
    if (fault) Log::Error("[Drawing] no recipes in {0}: {1}", folder.string(), fault.message());
}

void ModelLibrary::Add(std::string_view name, Json recipe) {
    if (!recipe.Has("shapes")) recipe = Json::Map({{"shapes", Json::List({std::move(recipe)})}});
    // Marked as used by others because it has no file: Get would otherwise drop the recipe, and it
    // could not be read again.
    entries_[std::string(name)] = {.recipe = std::move(recipe), .usedByOthers = true};
}

ModelLibrary::~ModelLibrary() {
    if (isPublished_) Resources::SetLibrary<Model>({});
}

void ModelLibrary::Publish() {
    isPublished_ = true;
    Resources::SetLibrary<Model>(
        {[this](std::string_view name) { return std::const_pointer_cast<Model>(Get(name)); }, {}});
}

const Json& ModelLibrary::Recipe(std::string_view name, bool forAnother) {
    const auto found = entries_.find(name);
    if (found == entries_.end()) throw JsonError(Format("there is no recipe {0}", name));
    Entry& entry = found->second;
    entry.usedByOthers |= forAnother;
    if (entry.recipe.IsNull()) { entry.recipe = Json::ReadFile(entry.file.string()); }
    return entry.recipe;
}

std::shared_ptr<const Model> ModelLibrary::Get(std::string_view name) {
    const auto found = entries_.find(name);
    if (found != entries_.end() && found->second.model) return found->second.model;

    auto model = std::make_shared<const Model>(ModelBuilder(*this).Build(name));
    Entry& entry = entries_[std::string(name)];
    // Frees a recipe that no other has asked for. Should one need it later, Recipe finds null and
    // reads the file again.
    if (!entry.usedByOthers) entry.recipe = {};
    return entry.model = std::move(model);
}

}
