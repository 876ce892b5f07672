/*
 * Turns a layer mask into a list of layer names and back, through the bit at each layer's index.
 */
#include "engine/objects/LayerMask.h"

namespace engine {

void Converter<LayerMask>::Read(const Json& from, LayerMask& into, Reading&) {
    into.bits = 0;
    for (const Json& name : from.Elements()) {
        const int layer = Layers::Find(name.Text());
        if (layer < 0) Unexpected(name, "a layer");
        into.bits |= 1u << layer;
    }
}

Json Converter<LayerMask>::Write(const LayerMask& value, Writing&) {
    Json names = Json::List();
    // An empty name, as past the last layer, ends the walk.
    for (int layer = 0; !Layers::NameOf(layer).empty(); ++layer)
        if (value.Has(layer)) names.Add(Layers::NameOf(layer));
    return names;
}

}
