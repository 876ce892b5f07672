/*  The layout rules of an element, as its template gives them; layout makes its rectangle from these. Lengths are
    canvas units. A rule that was not given is absent, because surfaces and groups supply defaults.

        place.Set("width", "2*");
        place.Set("at", Json::Parse(R"(["TR", 10, 10])"));

    Turn and scale are those of the object's transform.  */
#pragma once

#include "engine/values/Maths.h"

#include <limits>
#include <optional>
#include <string_view>

namespace engine {

class Json;

/*  A width or height.  */
struct Extent {
    enum class Kind : uint8_t {
        Fit,   /* as the content needs */
        Fixed, /* value: units */
        Rest,  /* value: shares of what is left in a group, elsewhere all there is */
        Part,  /* value: of the parent's, 0 to 1 */
    };
    Kind kind = Kind::Fit;
    float value = 0;
    bool operator==(const Extent&) const = default;
};

struct Edges {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Edges&) const = default;
};

/*  One of nine points of a box, as parts of its size from the lower left corner, like anchors and pivots. Files write
    TL T TR L C R BL B BR. Throws JsonError for anything else.  */
Vector2 ReadPoint(const Json& letters);
/*  [left, top, right, bottom], [x, y] or one number.  */
Edges ReadEdges(const Json& from);

/*  How an object places its children.  */
struct GroupLayout {
    enum class Kind : uint8_t { Row, Column, Grid };
    Kind kind = Kind::Row;
    Vector2 gap{0};
    std::optional<Edges> pad;                   /* else that of the surface */
    Vector2 align{0, 1};                        /* where the children stand when room is left */
    int columns = 0;                            /* of a grid; 0: as many as fit */
    std::optional<float> cellWidth, cellHeight; /* of a grid; else equal shares and the highest */
    bool fillsColumns = false;                  /* a grid fills columns, as many rows as fit */
    bool keepsOrder = false;                    /* also where one reads from right to left */
};

struct Place {
    static constexpr float endless = std::numeric_limits<float>::infinity();

    std::optional<Vector2> anchor; /* both anchors, and the pivot where that is absent */
    Vector2 offset{0};             /* inwards from an edge; from a middle, to the right and down */
    std::optional<Vector2> pivot;
    std::optional<Extent> width, height;
    Edges margin, inset;
    std::optional<Vector2> least;
    Vector2 most{endless};
    bool isFree = false;      /* the group around it leaves it alone */
    bool fillsScreen = false; /* past the safe area */
    std::optional<GroupLayout> group;

    /*  Sets a member by its name in a file; null takes it back. False when it is none of a place. Throws JsonError.  */
    bool Set(std::string_view member, const Json& value);
};

}
