/*
 * Builds triangle surfaces for simple shapes described in JSON. Build picks the shape by its key,
 * and the shape methods fill the one surface that the builder owns and hands out by reference, so
 * the next Build or Pipe overwrites it. Round bodies are reduced to rings, which Turned joins;
 * hoops are reduced to a line, which Pipe follows. All faces end in Surface::Triangle, which
 * orders the corners by their normals, so vertices have to be added before the faces that use
 * them.
 */
#include "engine/drawing/Surface.h"

#include "engine/records/Json.h"
#include "engine/values/Format.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace engine {

namespace {
constexpr float pi = 3.14159265358979f;
constexpr int mostPoints = 4096;
constexpr float mostCells = 100; /* along a side */

// A vector without length stays zero instead of turning into NaN.
Vector3 Unit(const Vector3& vector) {
    const float length = glm::length(vector);
    return length > 0 ? vector / length : vector;
}

// Asking for the third number of a list of two reports that the list "needs 3 numbers".
float NumberAt(const Json& list, size_t at) {
    if (!list[at].IsNumber()) throw JsonError(Format("{0} needs {1} numbers", list.Write(), at + 1));
    return list[at].Float();
}

// With a width of 2, z is 0 and a third number is not looked at.
std::vector<Vector3> ReadPoints(const Json& list, size_t width) {
    std::vector<Vector3> points;
    for (const Json& row : list.Elements())
        points.emplace_back(NumberAt(row, 0), NumberAt(row, 1), width > 2 ? NumberAt(row, 2) : 0);
    if (points.size() < 2 || points.size() > mostPoints) throw JsonError("a line needs two points or more");
    return points;
}
}

void Surface::Clear() {
    places.clear();
    normals.clear();
    triangles.clear();
}

int Surface::Add(const Vector3& place, const Vector3& normal) {
    places.push_back(place);
    normals.push_back(normal);
    return static_cast<int>(places.size()) - 1;
}

// Drops triangles almost without area and turns the others to the side their normals point to, so
// callers need not care which way round they name the corners. The corners are stored in 16 bits,
// so a surface must stay within 65536 vertices.
void Surface::Triangle(int a, int b, int c) {
    const Vector3 face = glm::cross(places[b] - places[a], places[c] - places[a]);
    if (glm::dot(face, face) < 1e-14f) return;
    if (glm::dot(face, normals[a] + normals[b] + normals[c]) < 0) std::swap(b, c);
    for (const int corner : {a, b, c}) triangles.push_back(static_cast<uint16_t>(corner));
}

// The corners must go round the edge in order. If two neighbours coincide, the empty half is
// dropped and the other half remains.
void Surface::Quad(int a, int b, int c, int d) {
    Triangle(a, b, c);
    Triangle(a, c, d);
}

const Surface& SurfaceBuilder::Build(const Json& shape) {
    surface_.Clear();
    float round = shape["round"].Float(0.02f);
    // 0 leaves the choice to SidesOf. 64 is the most that the circle in Turned and the rings in
    // Ball have room for.
    int sides = static_cast<int>(std::clamp<int64_t>(shape["sides"].Whole(), 0, 64));
    // Small roundings are left out of coarse shapes, which saves the strips along the edges.
    if (coarse_ && round < 0.045f) round = 0;
    const float thick = shape["thick"].Float(shape.Has("plate") ? 0.05f : 0.03f);

    if (const Json* size = shape.Find("box")) {
        const Json& top = shape["top"];
        const Vector3 whole(NumberAt(*size, 0), NumberAt(*size, 1), NumberAt(*size, 2));
        // A box without height becomes a sheet, which also keeps Box from dividing by a height of
        // 0.
        if (whole.y == 0)
            Sheet({whole.x, whole.z}, shape["cell"].Float());
        else
            Box(whole, round, {top[0].Float(1), top[1].Float(1)});
    } else if (const Json* tube = shape.Find("tube")) {
        // Two numbers are radius and height; three are the lower radius, the upper radius and the
        // height.
        const bool cone = tube->Size() == 3;
        Tube(NumberAt(*tube, 0), NumberAt(*tube, cone ? 1 : 0), NumberAt(*tube, cone ? 2 : 1), round, sides);
    } else if (const Json* capsule = shape.Find("capsule")) {
        Capsule(NumberAt(*capsule, 0), NumberAt(*capsule, 1), sides);
    } else if (const Json* ball = shape.Find("ball")) {
        Ball(ball->IsNumber() ? Vector3(ball->Float())
                              : Vector3(NumberAt(*ball, 0), NumberAt(*ball, 1), NumberAt(*ball, 2)),
             sides);
    } else if (const Json* hoop = shape.Find("ring")) {
        Hoop(NumberAt(*hoop, 0), NumberAt(*hoop, 1), shape["arc"].Float(360), sides);
    } else if (const Json* profile = shape.Find("lathe")) {
        Lathe(*profile, sides);
    } else if (const Json* outline = shape.Find("plate")) {
        Plate(*outline, thick, round, shape["bend"].Float());
    } else if (const Json* pipe = shape.Find("pipe")) {
        // Here "thick" is the radius of the pipe, not its diameter.
        Pipe(ReadPoints(*pipe, 3), thick, shape["bend"].Float(0.08f), sides);
    } else {
        throw JsonError(Format("no kind of shape in {0}", shape.Write()));
    }
    return surface_;
}

// Settles the number of sides for a radius. A coarse shape takes about two thirds of what was
// asked: 12 becomes 8, while 6 or fewer stay, as does anything 1.5 m or larger. Without a wish the
// table decides: a radius of 0.1 m gets 12 sides, or 7 when coarse.
int SurfaceBuilder::SidesOf(float radius, int asked) const {
    constexpr float large = 1.5f; /* whose corners are seen from anywhere, and on which other shapes may lie */
    if (asked && coarse_)
        return asked > 6 && radius < large ? std::max(6, static_cast<int>(std::lround(float(asked) * 0.65f))) : asked;
    if (asked) return Smoothed(asked);
    struct Row {
        float below;
        int fine, coarse;
    };
    static constexpr Row rows[] = {{0.025f, 6, 5}, {0.07f, 8, 5}, {0.16f, 12, 7}, {0.6f, 16, 9}, {1.6f, 20, 14}};
    for (const Row& row : rows)
        if (radius < row.below) return coarse_ ? row.coarse : Smoothed(row.fine);
    return coarse_ ? 20 : 28;
}

// Doubles up to 32: 12 becomes 24, 20 becomes 32, and 40 stays 40. Fewer than 8 sides are kept, so
// a hexagon remains one.
int SurfaceBuilder::Smoothed(int sides) const {
    return smooth_ && sides >= 8 ? std::max(sides, std::min(sides * 2, 32)) : sides;
}

/*  A rectangle that faces up, in one piece or in cells of about this side.  */
void SurfaceBuilder::Sheet(const Vector2& size, float cell) {
    // A side of 2.6 m with cells of 0.5 m gets 5 cells of 0.52 m. The limit of 100 cells means at
    // most 101 × 101 = 10201 vertices, which 16 bits can number.
    const glm::ivec2 cells(cell > 0 ? glm::clamp(glm::round(size / cell), 1.0f, mostCells) : Vector2(1));
    for (int z = 0; z <= cells.y; ++z)
        for (int x = 0; x <= cells.x; ++x) {
            const Vector2 at = (Vector2(x, z) / Vector2(cells) - 0.5f) * size;
            const int last = surface_.Add({at.x, 0, at.y}, {0, 1, 0});
            // The quad is made once its last corner exists. A row holds cells.x + 1 vertices, so
            // the neighbour in the row before is that many back.
            if (x > 0 && z > 0) surface_.Quad(last - cells.x - 2, last - cells.x - 1, last, last - 1);
        }
}

/*  Each corner stands there once for each of its three faces, moved in by the radius on the other two axes and with
    the face's own normal. The strips and triangles between them look round through these normals alone.  */
void SurfaceBuilder::Box(const Vector3& size, float round, const Vector2& top) {
    const Vector3 half = size * 0.5f;
    // At least a tenth of the shortest side stays flat, so opposite roundings do not meet.
    const float radius = std::min(round, 0.45f * std::min({size.x, size.y, size.z}));
    for (int corner = 0; corner < 8; ++corner) {
        // The bits of the number choose the ends: corner 5 is 101 in binary, so x and z are at
        // their upper end and y at its lower.
        const Vector3 sign(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1);
        for (int face = 0; face < 3; ++face) {
            Vector3 normal(0), inset(radius);
            normal[face] = sign[face];
            inset[face] = 0;
            surface_.Add(sign * (half - inset), normal);
        }
    }
    for (int face = 0; face < 3; ++face) {
        const int next = (face + 1) % 3, last = (face + 2) % 3;
        /*  The vertex that belongs to a face of the given axis, at the corner with these ends of the three axes.  */
        const auto at = [&](int axis, int end, int u, int v) {
            // Vertices lie at corner * 3 + axis. For face 1 with end 1, u 0 and v 1 the corner is
            // 2 + 0 + 1 = 3, and its vertex for the y axis is number 10.
            return ((end << face) + (u << next) + (v << last)) * 3 + axis;
        };
        for (const int end : {0, 1}) {
            surface_.Quad(at(face, end, 0, 0), at(face, end, 1, 0), at(face, end, 1, 1), at(face, end, 0, 1));
            if (radius <= 0) continue;
            // Joins this face to its neighbour on the next axis. Three axes, two ends and two
            // values of u make the twelve edges, each once.
            for (const int u : {0, 1})
                surface_.Quad(at(face, end, u, 0), at(face, end, u, 1), at(next, end, u, 1), at(next, end, u, 0));
        }
    }
    // The three vertices of a corner lie apart when there is a radius, and this closes the gap
    // between them.
    if (radius > 0)
        for (int corner = 0; corner < 8; ++corner) surface_.Triangle(corner * 3, corner * 3 + 1, corner * 3 + 2);
    if (top == Vector2(1, 1)) return;

    for (size_t i = 0; i < surface_.places.size(); ++i) {
        Vector3& place = surface_.places[i];
        Vector3& normal = surface_.normals[i];
        const float up = (place.y + half.y) / size.y;
        // A box 2 m wide and 1 m high with a top of half the width leans in by 0.5 m on each side,
        // so the normal of its x side becomes (1, 0.5, 0) before it is brought to length 1.
        const float slant = std::abs(normal.x) * size.x * (1 - top.x) + std::abs(normal.z) * size.z * (1 - top.y);
        normal = Unit({normal.x, normal.y + slant / 2 / size.y, normal.z});
        // The factor runs from 1 at the bottom to top.x at the top.
        place.x *= 1 + (top.x - 1) * up;
        place.z *= 1 + (top.y - 1) * up;
    }
}

// Turns a profile of rings around the y axis, from bottom to top. Every ring gets the same number
// of vertices, even one of radius 0, so that row * sides finds its first. At most 64 sides fit
// into the circle.
void SurfaceBuilder::Turned(std::span<const Ring> rings, int sides) {
    std::array<Vector2, 64> circle;
    for (int side = 0; side < sides; ++side) {
        const float angle = 2 * pi * static_cast<float>(side) / static_cast<float>(sides);
        circle[side] = {std::cos(angle), std::sin(angle)};
    }
    for (const Ring& ring : rings)
        for (int side = 0; side < sides; ++side) {
            const Vector2 out = circle[side];
            surface_.Add({ring.radius * out.x, ring.y, ring.radius * out.y},
                         Unit({ring.normal.x * out.x, ring.normal.y, ring.normal.x * out.y}));
        }
    for (int row = 1; row < static_cast<int>(rings.size()); ++row) {
        // Two rings in the same place with different normals make a sharp edge, and a gap leaves
        // out the empty strip between them.
        if (rings[row].gap) continue;
        const int low = (row - 1) * sides, high = row * sides;
        for (int side = 0; side < sides; ++side) {
            const int next = (side + 1) % sides;
            // A ring of radius 0 is a single point, so one triangle for each side is enough. The
            // comparison is exact, so callers must give a true 0.
            if (rings[row - 1].radius == 0)
                surface_.Triangle(low + side, high + next, high + side);
            else if (rings[row].radius == 0)
                surface_.Triangle(low + side, low + next, high + side);
            else
                surface_.Quad(low + side, low + next, high + next, high + side);
        }
    }
}

// The rings run from the lower middle over its rim and the side to the upper middle. A tube of
// radius 0.5, height 1 and rounding 0.02 has radii of 0, 0.48, 0.5, 0.5, 0.48 and 0. An end of
// radius 0 is a tip and gets no lid.
void SurfaceBuilder::Tube(float low, float high, float height, float round, int sides) {
    const float wide = std::max(low, high), top = height / 2;
    const float radius = std::min(round, 0.45f * std::min(2 * wide, height));
    // The normal stands at right angles to the slope: a cone that narrows upwards has one that
    // leans up.
    const Vector2 side = Vector2(height, low - high) / std::hypot(height, low - high);
    const bool sharp = radius <= 0;
    std::array<Ring, 6> rings;
    size_t count = 0;
    if (low > 0) {
        rings[count++] = {0, -top, {0, -1}};
        // The rim keeps a tiny radius, or Turned would take the ring for a tip.
        rings[count++] = {std::max(low - radius, 0.001f), -top, {0, -1}};
    }
    rings[count++] = {low, -top + (low > 0 ? radius : 0), side, sharp};
    rings[count++] = {high, top - (high > 0 ? radius : 0), side};
    if (high > 0) {
        rings[count++] = {std::max(high - radius, 0.001f), top, {0, 1}, sharp};
        rings[count++] = {0, top, {0, 1}};
    }
    Turned({rings.data(), count}, SidesOf(wide, sides));
}

void SurfaceBuilder::Capsule(float radius, float whole, int sides) {
    // The whole length includes both round ends: 0.5 m with a radius of 0.1 m leaves 0.15 m on
    // each side of the middle. If the length is too short the result is a ball, and Triangle drops
    // the empty strip in the middle.
    const float straight = std::max(whole / 2 - radius, 0.0f), slant = std::sqrt(0.5f);
    const Ring rings[] = {
        {0, -straight - radius, {0, -1}},
        {radius * slant, -straight - radius * slant, {slant, -slant}},
        {radius, -straight, {1, 0}},
        {radius, straight, {1, 0}},
        {radius * slant, straight + radius * slant, {slant, slant}},
        {0, straight + radius, {0, 1}},
    };
    Turned(rings, SidesOf(radius, sides));
}

void SurfaceBuilder::Ball(const Vector3& radii, int sides) {
    const float widest = std::max({radii.x, radii.y, radii.z});
    sides = sides ? SidesOf(widest, sides) : std::max(8, SidesOf(widest));
    // 64 sides give 32 rows and thus 33 rings, just what the array holds.
    const int rows = std::max(4, sides / 2);
    std::array<Ring, 33> rings;
    for (int row = 0; row <= rows; ++row) {
        const float angle = pi * (static_cast<float>(row) / static_cast<float>(rows) - 0.5f);
        // The cosine at the poles is not quite 0 in floating point, but Turned recognises a tip
        // only by an exact 0.
        const Vector2 out(row % rows ? std::cos(angle) : 0, std::sin(angle));
        rings[row] = {out.x, out.y, out};
    }
    Turned({rings.data(), static_cast<size_t>(rows) + 1}, sides);
    for (Vector3& place : surface_.places) place *= radii;
    // Normals are divided by the radii where places are multiplied, which keeps them at right
    // angles to the stretched surface.
    for (Vector3& normal : surface_.normals) normal = Unit(normal / radii);
}

/*  A profile from bottom to top. A point that stands there twice makes a sharp edge, all others are smooth.  */
void SurfaceBuilder::Lathe(const Json& profile, int sides) {
    const std::vector<Vector3> points = ReadPoints(profile, 2);
    const auto side = [&](size_t from) {
        const Vector2 way = points[from + 1] - points[from];
        return way / glm::length(way);
    };
    std::vector<Ring> rings;
    float widest = 0;
    for (size_t i = 0; i < points.size(); ++i) {
        const bool first = i == 0, last = i + 1 == points.size();
        // Of a doubled point, the lower one takes its normal from the line below and the upper one
        // from the line above. This also keeps side() from dividing by a length of 0.
        const bool twiceBelow = !first && points[i - 1] == points[i], twiceAbove = !last && points[i + 1] == points[i];
        // A single point on the axis faces straight down at the start and straight up otherwise,
        // so the pole is smooth.
        const bool tip = points[i].x == 0 && !twiceBelow && !twiceAbove;
        Vector2 along(0);
        if (!first && !twiceBelow) along += side(i - 1);
        if (!last && !twiceAbove) along += side(i);
        // A quarter turn of the direction: a line straight up, (0, 1), gives (1, 0), away from the
        // axis.
        const Vector2 normal = tip ? Vector2(0, first ? -1 : 1) : Vector2(along.y, -along.x);
        rings.push_back({points[i].x, points[i].y, normal, twiceBelow});
        widest = std::max(widest, points[i].x);
    }
    Turned(rings, SidesOf(widest, sides));
}

// Replaces corners by short curves. An open line keeps its two ends, a closed one is rounded at
// every point, and without a radius the points come back as they are.
std::vector<Vector3> SurfaceBuilder::Bent(std::span<const Vector3> points, float radius, bool closed) const {
    if (radius <= 0) return {points.begin(), points.end()};
    const size_t count = points.size();
    std::vector<Vector3> path;
    for (size_t i = 0; i < count; ++i) {
        const Vector3& corner = points[i];
        if (!closed && (i == 0 || i + 1 == count)) {
            path.push_back(corner);
            continue;
        }
        const Vector3 back = points[(i + count - 1) % count] - corner, ahead = points[(i + 1) % count] - corner;
        const float backLength = glm::length(back), aheadLength = glm::length(ahead);
        if (backLength <= 0 || aheadLength <= 0) throw JsonError("a line stands still");
        // Two neighbouring corners take at most 96 hundredths of the line between them, so their
        // curves do not overlap.
        const float reach = std::min({radius, 0.48f * backLength, 0.48f * aheadLength});
        const Vector3 from = corner + back * (reach / backLength), to = corner + ahead * (reach / aheadLength);
        // This is the cosine of the angle between the two lines. A right angle gives 0 and 3
        // steps, thus 4 points; a sharper corner gets 4 steps, an almost straight one 2. A coarse
        // shape just cuts the corner off.
        const float open = glm::dot(back, ahead) / (backLength * aheadLength);
        const int steps = coarse_ ? 1 : open > 0.3f ? 4 : open > -0.75f ? 3 : 2;
        for (int step = 0; step <= steps; ++step) {
            const float t = static_cast<float>(step) / static_cast<float>(steps);
            path.push_back(from * ((1 - t) * (1 - t)) + corner * (2 * t * (1 - t)) + to * (t * t));
        }
    }
    return path;
}

// Lays a ring of vertices around each point of the path and joins neighbouring rings. It clears
// the surface itself, as it can also be called without Build.
const Surface& SurfaceBuilder::Pipe(std::span<const Vector3> points, float radius, float bend, int sides, bool closed) {
    surface_.Clear();
    sides = sides ? SidesOf(radius, sides) : radius < 0.02f ? 5 : radius < 0.045f ? 6 : 8;
    const std::vector<Vector3> path = Bent(points, bend, closed);
    const int count = static_cast<int>(path.size());
    // A closed path wraps around, while an open one repeats its end, so that the direction there
    // is that of its last piece.
    const auto near = [&](int i) { return path[closed ? (i + count) % count : std::clamp(i, 0, count - 1)]; };
    const auto along = [&](int i) { return Unit(near(i + 1) - near(i - 1)); };

    // Any direction across the pipe will do to begin with. A nearly upright pipe needs the x axis,
    // as the cross product with y would almost vanish.
    Vector3 side = glm::cross(along(0), std::abs(along(0).y) > 0.9f ? Vector3(1, 0, 0) : Vector3(0, 1, 0));
    for (int i = 0; i < count; ++i) {
        const Vector3 way = along(i);
        side = Unit(side - way * glm::dot(side, way)); // carried on from ring to ring, so the pipe does not twist
        const Vector3 other = glm::cross(way, side);
        const bool inner = closed || (i > 0 && i < count - 1);
        /*  A ring across a corner is wider than the pipe.  */
        const float stretch = inner ? 1 / std::max(0.6f, std::abs(glm::dot(Unit(path[i] - near(i - 1)), way))) : 1;
        for (int k = 0; k < sides; ++k) {
            const float angle = 2 * pi * (static_cast<float>(k) + 0.5f) / static_cast<float>(sides);
            const Vector3 out = side * std::cos(angle) + other * std::sin(angle);
            surface_.Add(path[i] + out * (radius * (stretch > 1.02f ? stretch : 1)), out);
        }
    }
    for (int i = 1; i < count + (closed ? 1 : 0); ++i) {
        // In a closed pipe the extra last round leads back to ring 0.
        const int from = (i - 1) * sides, to = i % count * sides;
        for (int k = 0; k < sides; ++k) {
            const int next = (k + 1) % sides;
            surface_.Quad(from + k, from + next, to + next, to + k);
        }
    }
    if (closed) return surface_;
    for (const int end : {0, count - 1}) {
        const Vector3 out = along(end) * (end ? 1.0f : -1.0f);
        // The ends are closed by a flat cone, half a radius high.
        const int tip = surface_.Add(path[end] + out * (radius * 0.5f), out);
        for (int k = 0; k < sides; ++k) surface_.Triangle(tip, end * sides + k, end * sides + (k + 1) % sides);
    }
    return surface_;
}

void SurfaceBuilder::Hoop(float radius, float thick, float arc, int sides) {
    const int steps = sides ? SidesOf(radius, sides) : SidesOf(radius) + 4;
    const bool full = arc >= 360;
    const int count =
        full ? steps : std::max(3, static_cast<int>(std::lround(static_cast<float>(steps) * arc / 360)) + 1);
    std::vector<Vector3> points;
    for (int i = 0; i < count; ++i) {
        const float angle = arc * degree * static_cast<float>(i) / static_cast<float>(full ? count : count - 1);
        points.emplace_back(radius * std::cos(angle), 0, radius * std::sin(angle));
    }
    // The points already follow the curve, so there is no bend, and Pipe picks the sides from the
    // thickness.
    Pipe(points, thick, 0, 0, full);
}

/*  An outline of some thickness along z; all of it is visible from the middle of its rectangle.  */
void SurfaceBuilder::Plate(const Json& outline, float thick, float round, float bend) {
    std::vector<Vector3> path = Bent(ReadPoints(outline, 2), bend, true);
    const int count = static_cast<int>(path.size());
    float area = 0;
    engine::Box range{path[0], path[0]};
    for (int i = 0; i < count; ++i) {
        area += glm::cross(path[i], path[(i + 1) % count]).z;
        range.Add(path[i]);
    }
    // A negative area means that the outline runs clockwise. Reversed, it makes the normals from
    // edge() point outwards.
    if (area < 0) std::reverse(path.begin(), path.end());
    const float half = thick / 2;
    const float radius = std::min({round, 0.45f * thick, 0.25f * std::min(range.Size().x, range.Size().y)});

    struct Corner {
        Vector3 before, after; /* normals of the two edges that meet here */
        Vector3 out, inner;
        bool smooth;
    };
    const auto edge = [&](int i) {
        return Unit(glm::cross(path[(i + 1) % count] - path[i % count], Vector3(0, 0, 1)));
    };
    std::vector<Corner> corners;
    for (int i = 0; i < count; ++i) {
        const Vector3 before = edge(i + count - 1), after = edge(i), out = Unit(before + after);
        // The inset is measured across the edges, so the corner itself moves farther: 1.41 radii
        // at a right angle, and at most 2 radii at a sharp one.
        const Vector3 inner = path[i] - out * (radius / std::max(0.5f, glm::dot(out, after)));
        // Edges that turn by less than about 53 degrees share one normal and look round; at a
        // right angle each keeps its own.
        corners.push_back({before, after, out, inner, glm::dot(before, after) > 0.6f});
    }
    /*  The rim's vertex at a corner, for the edge that starts or ends there.  */
    const auto rim = [&](int i, bool starts, float z) {
        const Corner& corner = corners[i];
        return surface_.Add({path[i].x, path[i].y, z}, corner.smooth ? corner.out
                                                       : starts      ? corner.after
                                                                     : corner.before);
    };
    for (const float face : {-1.0f, 1.0f}) {
        const Vector3 normal(0, 0, face);
        const Vector3 middle = range.Middle();
        const int centre = surface_.Add({middle.x, middle.y, face * half}, normal);
        // These must follow the centre directly, as centre + 1 + i finds them below. The rim's
        // vertices come later and do not disturb that count.
        for (const Corner& corner : corners) surface_.Add({corner.inner.x, corner.inner.y, face * half}, normal);
        for (int i = 0; i < count; ++i) {
            const int j = (i + 1) % count, a = centre + 1 + i, b = centre + 1 + j;
            surface_.Triangle(centre, a, b);
            if (radius <= 0) continue;
            // The bevel leads from the inset face out to the rim. Without a radius both lie in the
            // same place, and it is skipped.
            const int c = rim(j, false, face * (half - radius)), d = rim(i, true, face * (half - radius));
            surface_.Quad(a, b, c, d);
        }
    }
    for (int i = 0; i < count; ++i) {
        const int j = (i + 1) % count;
        // The band between the two bevels: 0.05 thick with a radius of 0.02 leaves it from -0.005
        // to 0.005.
        const int a = rim(i, true, radius - half), b = rim(j, false, radius - half);
        const int c = rim(j, false, half - radius), d = rim(i, true, half - radius);
        surface_.Quad(a, b, c, d);
    }
}

}
