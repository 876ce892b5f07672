/*
 * Turns Json into the layout rules of an element. Place::Set looks a member's name up in one table
 * and calls the reader beside it, which writes into that Place; the map of a row, column or grid
 * goes through a second table in the same way. Small readers for points, edges, lengths and
 * extents are shared by both and refuse a wrong form through Unexpected. A name that no place has
 * is answered with false, so that a caller can try it elsewhere, while an unknown name inside a
 * group throws.
 */
#include "engine/interface/Place.h"

#include "engine/records/Convert.h"

#include <algorithm>
#include <charconv>

namespace engine {

namespace {
constexpr float endless = Place::endless;

struct NamedPoint {
    std::string_view letters;
    Vector2 point;
};
const NamedPoint points[] = {
    {"TL", {0, 1}},   {"T", {0.5f, 1}}, {"TR", {1, 1}},   {"L", {0, 0.5f}}, {"C", {0.5f, 0.5f}},
    {"R", {1, 0.5f}}, {"BL", {0, 0}},   {"B", {0.5f, 0}}, {"BR", {1, 0}},
};

/*  The number before the last sign: 2 in "2*".  */
std::optional<float> NumberBefore(std::string_view text) {
    float number = 0;
    // The text must not be empty, or the size less one would wrap round. The number has to reach
    // right up to the sign: "2*" gives 2, while "2x*" and "50 %" stop early and give nothing, as
    // does a sign alone.
    const char* const last = text.data() + text.size() - 1;
    const auto [end, fault] = std::from_chars(text.data(), last, number);
    return fault == std::errc() && end == last ? std::optional(number) : std::nullopt;
}

float ReadLength(const Json& from) {
    if (!from.IsNumber()) Unexpected(from, "a length");
    return from.Float();
}

Extent ReadExtent(const Json& from) {
    using Kind = Extent::Kind;
    const std::string& text = from.Text();
    if (from.IsNumber()) return Extent{Kind::Fixed, from.Float()};
    if (text == "fit") return Extent{Kind::Fit, 0};
    // A star alone has no number before it, so it is taken here as one share, before NumberBefore
    // would turn it down.
    if (text == "*") return Extent{Kind::Rest, 1};
    const auto number = text.empty() ? std::nullopt : NumberBefore(text);
    if (number && text.back() == '*') return Extent{Kind::Rest, *number};
    // Files write hundredths, an extent keeps a part: "50%" becomes 0.5.
    if (number && text.back() == '%') return Extent{Kind::Part, *number / 100};
    Unexpected(from, "a number, \"fit\", \"*\", \"2*\" or \"50%\"");
}

/*  Reads a member that null takes back.  */
template <class Read> auto Maybe(const Json& from, const Read& read) {
    // The reader is not called for null, so it need not know of it. The caller decides what
    // absence means: an empty optional, or a plain default through value_or.
    return from.IsNull() ? std::nullopt : std::optional(read(from));
}

void ReadAt(const Json& from, Place& place) {
    // Letters may stand alone or lead a list. Offsets that are not given become 0 instead of
    // keeping their former values, so ["TR", 10] gives {10, 0}.
    place.anchor = Maybe(from.IsList() ? from[0] : from, ReadPoint);
    place.offset = {from.Size() > 1 ? ReadLength(from[1]) : 0, from.Size() > 2 ? ReadLength(from[2]) : 0};
}

/*  Reads [width, height]; the second may be missing.  */
Vector2 ReadBounds(const Json& from, float otherwise) {
    // What a missing height means is up to the caller, who passes a bound that does not bind:
    // [300] as the least is {300, 0}, as the most {300, endless}.
    if (!from.IsList() || !from.Size() || from.Size() > 2) Unexpected(from, "[width, height]");
    return {ReadLength(from[0]), from.Size() > 1 ? ReadLength(from[1]) : otherwise};
}
Vector2 ReadLeast(const Json& from) { return ReadBounds(from, 0); }
Vector2 ReadMost(const Json& from) { return ReadBounds(from, endless); }

// One number is the gap both ways, but a list with one number leaves the second at 0: 8 gives {8,
// 8}, [8] gives {8, 0}.
Vector2 ReadGap(const Json& from) { return from.IsList() ? ReadBounds(from, 0) : Vector2(ReadLength(from)); }

// A star and null come to the same: no fixed length for the cell.
std::optional<float> ReadCell(const Json& from) { return from.Text() == "*" ? std::nullopt : Maybe(from, ReadLength); }

struct GroupSetting {
    std::string_view name;
    void (*read)(const Json& from, GroupLayout& group);
};
constexpr GroupSetting groupSettings[] = {
    {"gap", [](const Json& from, GroupLayout& group) { group.gap = ReadGap(from); }},
    {"pad", [](const Json& from, GroupLayout& group) { group.pad = ReadEdges(from); }},
    {"align", [](const Json& from, GroupLayout& group) { group.align = ReadPoint(from); }},
    {"columns", [](const Json& from, GroupLayout& group) { ReadJson(from, group.columns); }},
    {"cell",
     [](const Json& from, GroupLayout& group) {
         group.cellWidth = ReadCell(from[0]);
         group.cellHeight = ReadCell(from[1]);
     }},
    {"down", [](const Json& from, GroupLayout& group) { group.fillsColumns = from.Flag(); }},
    {"fixed", [](const Json& from, GroupLayout& group) { group.keepsOrder = from.Flag(); }},
};

/*  Its value is the gap, or a map.  */
template <GroupLayout::Kind kind> GroupLayout ReadGroup(const Json& from) {
    GroupLayout group;
    group.kind = kind;
    // These defaults must come before the members are read, so that "align" can replace them. A
    // row starts at the left, halfway up; a column at the top, halfway across; a grid keeps the
    // upper left corner from GroupLayout.
    if (kind == GroupLayout::Kind::Row) group.align = {0, 0.5f};
    if (kind == GroupLayout::Kind::Column) group.align = {0.5f, 1};
    if (!from.IsMap()) group.gap = ReadGap(from);
    for (const auto& [name, value] : from.Members()) {
        const auto setting = std::find_if(std::begin(groupSettings), std::end(groupSettings),
                                          [&name = name](const GroupSetting& each) { return each.name == name; });
        // Set answers false for a strange name, but here nobody else could take it, so a misspelt
        // member ends the reading.
        if (setting == std::end(groupSettings)) throw JsonError("a group has no \"" + name + "\"");
        setting->read(value, group);
    }
    return group;
}

struct PlaceMember {
    std::string_view name;
    void (*read)(const Json& from, Place& place);
};
// "row", "column" and "grid" write the same field, so the one read last decides, and null for one
// of them also removes a group that another has made. Members with a plain default, such as
// "margin" and "most", go back to it on null; "least" becomes absent.
constexpr PlaceMember placeMembers[] = {
    {"at", ReadAt},
    {"pivot", [](const Json& from, Place& place) { place.pivot = Maybe(from, ReadPoint); }},
    {"width", [](const Json& from, Place& place) { place.width = Maybe(from, ReadExtent); }},
    {"height", [](const Json& from, Place& place) { place.height = Maybe(from, ReadExtent); }},
    {"margin", [](const Json& from, Place& place) { place.margin = Maybe(from, ReadEdges).value_or(Edges()); }},
    {"inset", [](const Json& from, Place& place) { place.inset = Maybe(from, ReadEdges).value_or(Edges()); }},
    {"least", [](const Json& from, Place& place) { place.least = Maybe(from, ReadLeast); }},
    {"most", [](const Json& from, Place& place) { place.most = Maybe(from, ReadMost).value_or(Vector2(endless)); }},
    {"free", [](const Json& from, Place& place) { place.isFree = from.Flag(); }},
    {"screen", [](const Json& from, Place& place) { place.fillsScreen = from.Flag(); }},
    {"row", [](const Json& from, Place& place) { place.group = Maybe(from, ReadGroup<GroupLayout::Kind::Row>); }},
    {"column", [](const Json& from, Place& place) { place.group = Maybe(from, ReadGroup<GroupLayout::Kind::Column>); }},
    {"grid", [](const Json& from, Place& place) { place.group = Maybe(from, ReadGroup<GroupLayout::Kind::Grid>); }},
};
}

Vector2 ReadPoint(const Json& letters) {
    for (const NamedPoint& each : points)
        if (each.letters == letters.Text()) return each.point;
    Unexpected(letters, "one of TL T TR L C R BL B BR");
}

Edges ReadEdges(const Json& from) {
    if (from.IsNumber()) return {from.Float(), from.Float(), from.Float(), from.Float()};
    // [8, 4] gives 8 at the left and right and 4 at the top and bottom.
    if (from.Size() == 2) return {ReadLength(from[0]), ReadLength(from[1]), ReadLength(from[0]), ReadLength(from[1])};
    if (from.Size() == 4) return {ReadLength(from[0]), ReadLength(from[1]), ReadLength(from[2]), ReadLength(from[3])};
    Unexpected(from, "[left, top, right, bottom], [x, y] or one number");
}

bool Place::Set(std::string_view member, const Json& value) {
    // The comma lets the reader run first and then returns true; what the reader throws passes
    // through to the caller.
    for (const PlaceMember& each : placeMembers)
        if (each.name == member) return each.read(value, *this), true;
    return false;
}

}
