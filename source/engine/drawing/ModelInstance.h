/*  An instance of a model: it shows a recipe at its object's place.

        thing.look.opacity = 0.5f;                              // a ghost; also tints and outlines
        thing.moment = {.motion = "work", .phase = 0.3f, .works = true};
        thing.Hide("upper", true);                              // a part, and all that it carries  */
#pragma once

#include "engine/drawing/DrawList.h"
#include "engine/objects/Setting.h"

namespace engine {

class Palette;

class ModelInstance : public Component {
public:
    Setting<std::string> recipe{this, "recipe"};
    Setting<Map<std::string, std::string>> paint{this, "paint"}; /* colours of its slots */
    Setting<std::vector<std::string>> hide{this, "hide"};        /* parts that it never shows */
    Setting<bool> indoors{this, "indoors"};
    Setting<bool> shade{this, "shade", true}; /* darkens the floor where it stands */

    DrawnLook look;     /* its layer is the object's */
    ModelMoment moment; /* "seconds" goes by itself */

    /*  What the recipe makes; see ModelLibrary::Publish.  */
    std::shared_ptr<const Model> GetModel() const;
    void Hide(std::string_view part, bool hidden);
    /*  Colours for the slots of one part, over those of `paint`. An empty name stands for all parts.  */
    void PaintPart(std::string part, Paint slots);
    /*  Call it after the settings have changed.  */
    void Refresh() { model_ = nullptr; }

    /*  Lets it work in the next picture, in step with somebody who exercises on it. See Humanoid.  */
    void MoveWith(float phase, const Palms& palms) { user_ = {phase, palms}; }
    void AddTo(DrawList& list, const Palette& palette);
    /*  The instances that act.  */
    static const std::vector<ModelInstance*>& Shown();

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void MixColors(const Palette& palette);

    std::shared_ptr<const Model> model_;
    std::optional<std::pair<float, Palms>> user_;
    Map<std::string, Paint> partPaints_;
    std::vector<Vector4> colors_;
    std::vector<Matrix> parts_;
    std::optional<Matrix> lastPlace_; /* in the picture before */
    uint32_t hidden_ = 0;
};

}
