/*  Tests of the interface: an object as a template describes it, on a canvas of 1000 x 500.  */
#pragma once

#include "engine/Play.h"
#include "engine/interface/Canvas.h"
#include "engine/templates/TemplateLoader.h"

namespace engine {

class InterfaceTest : public PlayTest {
protected:
    InterfaceTest() {
        Canvas& area = canvas.Add<Canvas>();
        area.canvas.Set(Vector2(1000, 500));
        area.Fit();
    }

    /*  A copy of a template with this content. Other templates must have been added before.  */
    SceneObject& Show(std::string_view content) {
        TemplateReader reader = others;
        reader.Add("Shown.json", content);
        templates.push_back(std::make_unique<TemplateLoader>(std::move(reader)));
        return World::Copy(*templates.back()->Get("Shown"), &canvas);
    }

    SceneObject& canvas = World::Create("Canvas");
    TemplateReader others;
    std::vector<std::unique_ptr<TemplateLoader>> templates;
};

}
