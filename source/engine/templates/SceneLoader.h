/*  Scenes from files: look/scenes/Gym.json is the scene "Gym". The children of its object are the scene's roots. A
    share of the work is done in each frame, always the same one, so that runs without a window repeat themselves.

        World::Current().SetSceneSource(SceneLoader::From(templates));
        const Shared<SceneWork> load = World::Current().Load("Gym");  */
#pragma once

#include "engine/objects/World.h"
#include "engine/templates/ObjectBuilder.h"

namespace engine {

class SceneLoader final : public SceneBuilder {
public:
    /*  The templates must outlive the world.  */
    static World::SceneSource From(TemplateLoader& templates);

    SceneLoader(TemplateLoader& templates, std::string_view name)
        : templates_(templates)
        , name_(name) {}
    float Build(Scene& scene) override;

private:
    static constexpr int stepsInAFrame = 4000; /* objects and settings: a few milliseconds */

    TemplateLoader& templates_;
    std::string name_;
    std::unique_ptr<ObjectBuilder> builder_;
};

}
