/*  All things of the world by the names of their recipes. A model is built when somebody asks for it first and kept
    from then on.

        ModelLibrary models(Palette(paletteFile));
        models.AddFolder("look/world/recipes");
        const auto treadmill = models.Get("treadmill");

    Bad data never stops anybody: a recipe that is missing or cannot be read becomes a plain box, and so does a shape
    that makes no sense; each is logged once.  */
#pragma once

#include "engine/drawing/Model.h"
#include "engine/drawing/Palette.h"
#include "engine/records/Json.h"

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

namespace engine {

class ModelLibrary {
public:
    explicit ModelLibrary(Palette palette)
        : palette_(std::move(palette)) {}
    ModelLibrary(ModelLibrary&&) = default;
    ~ModelLibrary();

    /*  Every JSON file in the folder and below it is the recipe of its name.  */
    void AddFolder(const std::filesystem::path& folder);
    /*  A recipe that stands elsewhere, or a single shape, as movements of people bring them along.  */
    void Add(std::string_view name, Json recipe);
    /*  From now on Resources have its models, each by its recipe's name; things of a scene find theirs there.  */
    void Publish();

    bool Has(std::string_view name) const { return entries_.contains(name); }
    /*  The model of that name; never none.  */
    std::shared_ptr<const Model> Get(std::string_view name);
    const Palette& Colors() const { return palette_; }

private:
    friend class ModelBuilder;
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    struct Entry {
        std::filesystem::path file = {};
        Json recipe = {}; /* null when it has not been read, or is not needed any more */
        std::shared_ptr<const Model> model = nullptr;
        bool usedByOthers = false;
    };
    /*  Throws JsonError when there is none or it cannot be read.  */
    const Json& Recipe(std::string_view name, bool forAnother);

    Palette palette_;
    std::unordered_map<std::string, Entry, Hash, std::equal_to<>> entries_;
    bool isPublished_ = false;
};

}
