/*  The names of layers and tags, from look/layers.json. A layer is a number for the program: cameras, rays and lights
    choose among objects by masks of them. Sorting layers say what is drawn over what, the first of them at the back.
    Areas are kinds of ground; who walks has a mask of those that are open to them.  */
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

    /*  -1 for an unknown name.  */
    static int Find(std::string_view name);
    static std::string_view NameOf(int layer);
    static uint32_t Mask(std::initializer_list<std::string_view> names);
    static bool HasTag(std::string_view tag);
    /*  Its order; -1 for an unknown name.  */
    static int FindSorting(std::string_view name);
    /*  -1 for an unknown name.  */
    static int FindArea(std::string_view name);
    static std::string_view NameOfArea(int area);
};

}
