/*  Data that stands in for the view models of a template, to show it without the game behind it:

        SampleModel sample(templates, Json::ReadFile("look/interface/templates/samples/XShop.json"), Device::Phone);
        const std::optional<TemplateTree> shop = sample.Fill("XShop");

    Its members are named like those of the view models; a text after "#" is a key of the localisation. "@alias" changes the
    objects of that alias as code would, "@" the root. In what comes out everything bound has its value and lists have their
    cells, and nothing of the game runs in it.  */
#pragma once

#include "engine/templates/TemplateReader.h"

namespace engine {

class SampleModel {
public:
    SampleModel(TemplateReader& templates, Json sample, Device device)
        : templates_(templates)
        , sample_(std::move(sample))
        , device_(device) {}

    /*  None for an unknown template.  */
    std::optional<TemplateTree> Fill(std::string_view name);

private:
    /*  View models, each inside the one before.  */
    using Models = std::vector<const Json*>;

    void Fill(TemplateTree& object, Models models, bool isRoot);
    std::optional<Json> ValueOf(std::string_view member, const Json& binding, const Models& models) const;
    void AddCells(TemplateTree& object, const Models& models);
    static void Release(TemplateTree& object);

    TemplateReader& templates_;
    const Json sample_;
    const Device device_;
    std::string file_;
};

}
