/*
 * Loads the model that the component's recipe names, or gives null for an empty one.
 */
#include "engine/drawing/Thing.h"

#include "engine/drawing/Model.h"
#include "engine/files/Resources.h"

namespace engine {

std::shared_ptr<const Model> Thing::GetModel() const {
    return recipe().empty() ? nullptr : Resources::Load<Model>(recipe());
}

}
