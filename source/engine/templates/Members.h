/*  What the members of an object in a file mean. Most set one setting of one component, which has the member's name;
    the component is there when one of its own members is.  */
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string_view>

namespace engine {

struct Members {
    enum Kind : uint8_t {
        Object = 1, /* of every object */
        Place = 2,  /* where a part of the interface lies */
        Widget = 4, /* what it shows and does */
        Thing = 8,  /* a thing of the world, and where it stands */
        Event = 16, /* what can happen to a widget: stands in "bind" and "wire" */
        Bound = 32, /* can stand in "bind" */
    };
    /*  A component that members make.  */
    struct Owner {
        using Names = std::array<std::string_view, 6>;
        std::string_view component; /* as it is registered */
        uint8_t kinds;
        Names own;
        Names shared = {};            /* it takes these too when it is there */
        std::string_view unless = {}; /* a member of another component, which then takes its own */
    };

    /*  The same name may serve the interface and the world.  */
    uint8_t kinds = 0;
    /*  Bits for places in Owners: those that it makes, and those that take it.  */
    uint32_t makes = 0, takers = 0;

    bool StandsInObjects() const { return kinds & (Object | Place | Widget | Thing); }

    /*  The members of a name. They are without any kind if that is unknown.  */
    static const Members& Of(std::string_view name);
    /*  The owners in the order in which they are made.  */
    static std::span<const Owner> Owners();
};

}
