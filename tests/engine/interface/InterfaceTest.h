/*  Tests of the interface: an object as a template describes it, in the running scene.  */
#pragma once

#include "engine/Play.h"
#include "engine/templates/TemplateLoader.h"

namespace engine {

class InterfaceTest : public PlayTest {
protected:
    /*  A copy of a template with this content. Other templates must have been added before.  */
    SceneObject& Show(std::string_view content) {
        TemplateReader reader = others;
        reader.Add("Shown.json", content);
        templates.push_back(std::make_unique<TemplateLoader>(std::move(reader)));
        return World::Copy(*templates.back()->Get("Shown"));
    }

    TemplateReader others;
    std::vector<std::unique_ptr<TemplateLoader>> templates;
};

}
