/*  A tint over all models on an object and below it, for a while: red on a wrong place, grey while locked. The looks go
    by their tags in look/world/tints.json, and one is applied at a time.  */
#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Maths.h"
#include "game/Common.h"

namespace engine {
class ModelInstance;
}

namespace Quillfen::Liftora {

class MaterialsReplacement : public Component {
public:
    /*  Takes the place of the look before. An unknown or empty tag changes nothing.  */
    void ReplaceMaterials(std::string_view policyTagName);
    /*  Ends that look, if it is the one that is applied.  */
    void ResetBackMaterials(std::string_view policyTagName);
    /*  Ends whichever is applied.  */
    void RevertMaterials();

private:
    struct OriginalLook {
        Handle<ModelInstance> model;
        Vector4 tint;
        float opacity;
    };

    std::string currentPolicyTagName_;
    std::vector<OriginalLook> originals_;
};

}
