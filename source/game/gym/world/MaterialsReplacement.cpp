/*
 * Tints models by a tagged look and keeps what each had before, to put it back later. The tag and
 * the saved looks belong together: a replacement fills both, a revert empties both.
 */
#include "game/gym/world/MaterialsReplacement.h"

#include "engine/drawing/ModelInstance.h"
#include "engine/drawing/Palette.h"
#include "engine/files/Resources.h"

namespace Quillfen::Liftora {

void MaterialsReplacement::ReplaceMaterials(std::string_view policyTagName) {
    if (policyTagName == currentPolicyTagName_) return;
    const auto policies = Resources::Load<Json>("world/tints"), colors = Resources::Load<Json>("palette");
    if (!policies || !colors) return;
    const Json& policy = (*policies)[policyTagName];
    const Palette palette(*colors);
    const Vector4* const color = palette.Find(policy["tint"].Text());
    if (!color) return;

    // This waits until the new look is fully found, so a failed lookup leaves the old one in
    // place. It must precede the loop, or the old tint would be saved as the original.
    RevertMaterials();
    for (ModelInstance* model : GetObject().GetAllBelow<ModelInstance>(Among::All)) {
        originals_.push_back({model, model->look.tint, model->look.opacity});
        // The colour fills the first three components, the share the fourth.
        model->look.tint = Vector4(Vector3(*color), policy["share"].Float());
        if (policy.Has("opacity")) model->look.opacity = policy["opacity"].Float();
    }
    currentPolicyTagName_ = policyTagName;
}

void MaterialsReplacement::ResetBackMaterials(std::string_view policyTagName) {
    // A caller that ends its look late does not remove another that has since replaced it.
    if (policyTagName == currentPolicyTagName_) RevertMaterials();
}

void MaterialsReplacement::RevertMaterials() {
    // The list is emptied first, so a second revert restores nothing. Models destroyed meanwhile
    // are skipped.
    for (const auto& [model, tint, opacity] : std::exchange(originals_, {})) {
        if (!model) continue;
        model->look.tint = tint;
        model->look.opacity = opacity;
    }
    currentPolicyTagName_.clear();
}

}
