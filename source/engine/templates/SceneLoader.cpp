/*
 * Builds a scene in portions: the first call reads the tree and makes the builder, and later calls
 * each run it for a limited number of steps.
 */
#include "engine/templates/SceneLoader.h"

#include "engine/templates/TemplateLoader.h"

namespace engine {

World::SceneSource SceneLoader::From(TemplateLoader& templates) {
    return [&templates](std::string_view name) -> std::unique_ptr<SceneBuilder> {
        if (!templates.HasScene(name)) return nullptr;
        return std::make_unique<SceneLoader>(templates, name);
    };
}

// The result is the share done. 1 means nothing is left to do, also when the scene cannot be read.
float SceneLoader::Build(Scene& scene) {
    if (!builder_) {
        auto tree = templates_.reader_.Read(name_, templates_.device_);
        if (!tree) return 1;
        builder_ =
            std::make_unique<ObjectBuilder>(templates_, templates_.reader_.PathOf(name_), std::move(*tree), &scene);
        return 0;
    }
    for (int step = 0; step < stepsInAFrame; ++step)
        if (!builder_->Step()) return 1;
    return builder_->Progress();
}

}
