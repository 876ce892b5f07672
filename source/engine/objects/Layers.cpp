/*
 * Holds the names of layers, tags, sorting and areas for the whole process. Except for tags, a
 * name's place in its list is its number, and look-ups translate between the two. Before Read,
 * each numbered list has just Default at 0, and there are no tags.
 */
#include "engine/objects/Layers.h"

#include "engine/records/Convert.h"

namespace engine {

namespace {
struct LayerNames {
    std::vector<std::string> layers{"Default"};
    std::vector<std::string> tags;
    std::vector<std::string> sorting{"Default"};
    std::vector<std::string> areas{"Default"};
};
LayerNames& TheLayerNames() {
    static LayerNames names;
    return names;
}

// Gives the first place if a name is listed twice, and -1 for an unknown one, which must be tested
// before shifting by it.
int PlaceOf(std::string_view name, const std::vector<std::string>& names) {
    const auto found = std::find(names.begin(), names.end(), name);
    return found == names.end() ? -1 : static_cast<int>(found - names.begin());
}
// The result points into the stored name, so it holds only until the lists are read again.
std::string_view NameAt(int place, const std::vector<std::string>& names) {
    return place >= 0 && static_cast<size_t>(place) < names.size() ? names[static_cast<size_t>(place)]
                                                                   : std::string_view();
}
}

void Layers::Read(const Json& file) {
    LayerNames& names = TheLayerNames();
    ReadJson(file["layers"], names.layers);
    ReadJson(file["tags"], names.tags);
    // These two may be left out of the file; the names from before then stay.
    if (file.Has("sorting")) ReadJson(file["sorting"], names.sorting);
    if (file.Has("areas")) ReadJson(file["areas"], names.areas);
    if (names.layers.size() > 32 || names.areas.size() > 32) throw JsonError("more than 32 layers or areas");
}

int Layers::Find(std::string_view name) { return PlaceOf(name, TheLayerNames().layers); }
int Layers::FindSorting(std::string_view name) { return PlaceOf(name, TheLayerNames().sorting); }

std::string_view Layers::NameOf(int layer) { return NameAt(layer, TheLayerNames().layers); }

int Layers::FindArea(std::string_view name) { return PlaceOf(name, TheLayerNames().areas); }
std::string_view Layers::NameOfArea(int area) { return NameAt(area, TheLayerNames().areas); }

uint32_t Layers::Mask(std::initializer_list<std::string_view> names) {
    uint32_t mask = 0;
    // Unknown names add no bit. If two names stand at 0 and 3, the mask is 1 | 8 = 9.
    for (const std::string_view name : names)
        if (const int layer = Find(name); layer >= 0) mask |= 1u << layer;
    return mask;
}

bool Layers::HasTag(std::string_view tag) {
    const auto& tags = TheLayerNames().tags;
    return std::find(tags.begin(), tags.end(), tag) != tags.end();
}

}
