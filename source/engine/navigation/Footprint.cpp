/*
 * Finds an object's floor size: a size set here wins, then that of the object's model, and without
 * a model it is zero.
 */
#include "engine/navigation/Footprint.h"

#include "engine/drawing/Model.h"
#include "engine/drawing/ModelInstance.h"

namespace engine {

Vector2 Footprint::SizeOf(const SceneObject& object) const {
    if (size) return *size;
    const auto thing = object.Get<ModelInstance>();
    const auto model = thing ? thing->GetModel() : nullptr;
    return model ? model->Footprint() : Vector2(0);
}

}
