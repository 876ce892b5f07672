/*  The names of layers and tags, from look/layers.json. Cameras, rays and lights select objects by layer masks. Sorting
    layers give the drawing order, back to front. Areas are the kinds of ground of the navigation mesh; each agent has a
    mask of the areas that it may enter.  */
#pragma once

#include <cstdint>
#include <initializer_list>
#include <string_view>

namespace engine {

class Json;

class Layers {
public:
    /*  {"layers": [names], "tags": [names], "sorting": [names], "areas": [names]}  */
    static void Read(const Json& file);

    /*  Returns the index, or -1 for an unknown name.  */
    static int Find(std::string_view name);
    static std::string_view NameOf(int layer);
    static uint32_t Mask(std::initializer_list<std::string_view> names);
    static bool HasTag(std::string_view tag);
    /*  Returns the place in the drawing order, or -1 for an unknown name.  */
    static int FindSorting(std::string_view name);
    /*  Returns the index, or -1 for an unknown name.  */
    static int FindArea(std::string_view name);
    static std::string_view NameOfArea(int area);
};

}
