/*  Data that stands in for the view models of a template, to show it without the game behind it:

        SampleModel sample(templates, Json::ReadFile("look/interface/templates/samples/XShop.json"));
        sample.Show("XShop", canvas);

    Its members are named like those of the view models; a text after "#" is a key of the localisation. "@alias" changes
    the objects of that alias as code would, "@" the root. In what it shows everything bound has its value and lists
    have their cells, and nothing of the game runs.  */
#pragma once

#include "engine/templates/TemplateReader.h"

namespace engine {

class SceneObject;
class TemplateLoader;
struct Binding;

class SampleModel {
public:
    SampleModel(TemplateLoader& templates, Json sample)
        : templates_(templates)
        , sample_(std::move(sample)) {}

    /*  None, with a log line, for an unknown template.  */
    SceneObject* Show(std::string_view name, SceneObject& parent);

private:
    /*  View models, each inside the one before.  */
    using Models = std::vector<const Json*>;

    void Fill(TemplateTree& object, Models models, bool isRoot);
    std::optional<Json> ValueOf(const Binding& binding, const Models& models) const;
    void AddCells(TemplateTree& object, const Models& models);
    std::optional<TemplateTree> ReadCell(const Json& cell) const;
    static void Release(TemplateTree& object);

    TemplateLoader& templates_;
    const Json sample_;
    std::string file_;
};

}
