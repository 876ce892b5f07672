/*  What the members of an object in a file mean. Those of widgets and of things in the world each set one setting of
    one component, which has the member's name; the component is there when one of its own members is.  */
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string_view>

namespace engine {

/*  A component that the members of an object make.  */
struct MemberOwner {
    using Names = std::array<std::string_view, 6>;

    std::string_view component;      /* as it is registered */
    Names own;                       /* it is there when one of these is */
    Names shared = {};               /* it takes these too when it is there */
    std::string_view notBeside = {}; /* a member that gives its own to another component */
};

class Members {
public:
    /*  Several at once where the same name serves the interface and the world.  */
    enum Kind : uint8_t { Unknown = 0, Object = 1, Place = 2, Widget = 4, Thing = 8 };
    static uint8_t KindOf(std::string_view member);
    /*  What can happen to a widget: stands in "bind" and "wire" only.  */
    static bool IsEvent(std::string_view member);
    static bool CanBind(std::string_view member);

    /*  In the order in which they are made.  */
    static std::span<const MemberOwner> Widgets();
    static std::span<const MemberOwner> Things();
};

}
