/*  Reads the templates of large windows while the loading screen is still up, so that their first opening does not
    stall a frame.  */
#pragma once

#include "engine/files/Resources.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class TemplatePreloader : public Component {
    void OnStart() override {
        for (const std::string& name : templates()) loaded_.push_back(Resources::Load<SceneObject>(name));
    }

    Setting<std::vector<std::string>> templates{this, "templates"};
    std::vector<Shared<SceneObject>> loaded_;
};

}
