/*
 * Turns a look into one skinned mesh: points are laid around the tubes of a body or the joints of
 * its skeleton, and a weaver joins them. A Tailor does this for a single build. It adds the skull,
 * then the strips of trunk, arms and legs that cloth leaves bare, then the garments outfit by
 * outfit. Wraps follow a tube, lumps are stacks of rings on a joint, and marks are flat drawings
 * laid onto a tube. outfit_ has to be set before anything is added, since both colours and detail
 * depend on it.
 */
#include "engine/drawing/people/BodyBuilder.h"

#include "engine/drawing/people/SkinWeaver.h"

#include <algorithm>

namespace engine {

namespace {
constexpr float halfTurn = 180 * degree;
constexpr float hemDepth = 0.004f;   /* below the skin */
constexpr float sharpestBend = 0.6f; /* cosine of a turn; beyond it a drawn line has a corner */

/*  Each level of detail has a factor for the sides of round shapes, and a number of steps between two rows.  */
constexpr float sidesFactors[] = {1, 1.6f, 4};
// Both tables are indexed by BodyBuilder::Detail, so a new level needs an entry in each, in the
// order of the enum.
constexpr int rowSteps[] = {1, 2, 4};

/*  Puts so many steps between each value and the next, crowded towards an end that closes.  */
std::vector<float> InSteps(std::span<const float> values, int steps, bool closesFirst = false,
                           bool closesLast = false) {
    // Needs at least one value; n values become (n - 1) * steps + 1.
    std::vector<float> finer{values[0]};
    for (size_t i = 1; i < values.size(); ++i)
        for (int step = 1; step <= steps; ++step) {
            float share = float(step) / float(steps);
            // With four steps the shares 1/4, 1/2 and 3/4 become 1/16, 1/4 and 9/16 at a closing
            // start, and 7/16, 3/4 and 15/16 at a closing end. A share of 1 stays 1, so the given
            // values themselves are kept.
            if (closesFirst && i == 1) share *= share;
            if (closesLast && i + 1 == values.size()) share *= 2 - share;
            finer.push_back(values[i - 1] + (values[i] - values[i - 1]) * share);
        }
    return finer;
}

// Brings an angle in degrees into one turn: -30 gives 330, 370 gives 10.
float Lap(float angle) { return angle - 360 * std::floor(angle / 360); }

/*  A place in a flat picture, from its middle, and how far it stands out.  */
struct FlatPoint {
    Vector2 at;
    float out = 0;
    // Print finds shared corners by this exact comparison. It works because neighbouring triangles
    // hold copies of the same point, and Finer gets the same midpoint whichever end comes first.
    bool operator==(const FlatPoint&) const = default;
};

/*  A curve through all points, with so many steps from each to the next. Real corners stay.  */
std::vector<Vector3> Rounded(const std::vector<Vector3>& points, bool isOutline, int steps) {
    // Works in cubic pieces, each given by two points and the slopes there. The third coordinate,
    // half the width of a line, is smoothed along with the place. An outline has as many pieces as
    // points, as the last leads back to the first; a line has one fewer.
    const size_t count = points.size();
    if (steps < 2 || count < 2) return points;
    const bool isClosed = isOutline || points.front() == points.back();
    const size_t lap = isOutline ? count : count - 1;
    const auto at = [&](size_t i) { return points[isClosed ? i % lap : std::min(i, count - 1)]; };
    const auto isEnd = [&](size_t i) { return !isClosed && (i == 0 || i + 1 >= count); };
    // Must not be asked for a free end, which has no neighbour on one side. A cosine below 0.6 is
    // a turn of more than about 53 degrees; a slope of zero there keeps the corner from being
    // rounded off.
    const auto slopeAt = [&](size_t i) {
        const Vector3 before = at(i) - at(isClosed ? i + lap - 1 : i - 1), after = at(i + 1) - at(i);
        const float turn = glm::dot(glm::normalize(Vector2(before)), glm::normalize(Vector2(after)));
        return turn < sharpestBend ? Vector3(0) : (before + after) * 0.5f;
    };
    std::vector<Vector3> curve;
    for (size_t i = 0; i < lap; ++i) {
        const Vector3 from = at(i), to = at(i + 1), way = to - from;
        // At a free end the slope is chosen so that the piece becomes a parabola. A line of just
        // two points gets way for both slopes and stays straight.
        const Vector3 leaves = isEnd(i) ? isEnd(i + 1) ? way : way * 2.0f - slopeAt(i + 1) : slopeAt(i);
        const Vector3 arrives = isEnd(i + 1) ? way * 2.0f - leaves : slopeAt(i + 1);
        for (int step = 0; step < steps; ++step) {
            const float t = float(step) / float(steps), u = 1 - t;
            curve.push_back(from * (u * u * (1 + 2 * t)) + to * (t * t * (1 + 2 * u)) + leaves * (t * u * u) -
                            arrives * (t * t * u));
        }
    }
    // Each piece leaves out its own end, as the next one begins there. A line has no next piece
    // after its last point, while an outline closes without repeating the first.
    if (!isOutline) curve.push_back(points.back());
    return curve;
}

/*  A line has two points for each of its own, one at either edge.  */
std::vector<FlatPoint> PointsOf(const ClothMark& mark, int sides, int steps) {
    const std::vector<Vector3> own = Rounded(mark.points, mark.kind == ClothMark::Kind::Outline, steps);
    std::vector<FlatPoint> points;
    if (mark.kind == ClothMark::Kind::Oval)
        for (int i = 0; i < sides; ++i) {
            const float angle = 2 * halfTurn * float(i) / float(sides);
            points.push_back({mark.oval * Vector2(std::cos(angle), std::sin(angle))});
        }
    for (size_t i = 0; i < own.size(); ++i) {
        const Vector3& point = own[i];
        if (mark.kind == ClothMark::Kind::Outline) {
            points.push_back({Vector2(point)});
            continue;
        }
        // The direction runs from the previous point to the next, or from the point itself at
        // either end of the line. It must not be zero, or normalize has no direction to give.
        const Vector2 way = own[std::min(i + 1, own.size() - 1)] - own[i > 0 ? i - 1 : 0];
        const Vector2 half = glm::normalize(Vector2(-way.y, way.x)) * point.z;
        points.insert(points.end(), {{Vector2(point) + half}, {Vector2(point) - half}});
    }
    return points;
}

/*  Makes triangles of the mark, with three points for each.  */
std::vector<FlatPoint> TrianglesOf(const ClothMark& mark, int sides, int steps) {
    const std::vector<FlatPoint> rim = PointsOf(mark, sides, steps);
    std::vector<FlatPoint> corners;
    if (mark.kind == ClothMark::Kind::Line) {
        // Two neighbouring pairs make a quad of two triangles: with i = 3 these are 0, 1, 3 and 0,
        // 3, 2. Which way round they go does not matter here, as Print turns them.
        for (size_t i = 3; i < rim.size(); i += 2)
            corners.insert(corners.end(), {rim[i - 3], rim[i - 2], rim[i], rim[i - 3], rim[i], rim[i - 1]});
    } else if (mark.dome) {
        for (size_t i = 0; i < rim.size(); ++i)
            corners.insert(corners.end(), {{{0, 0}, *mark.dome}, rim[i], rim[(i + 1) % rim.size()]});
    } else {
        // A fan from the first point, so an outline has to be visible as a whole from there.
        for (size_t i = 2; i < rim.size(); ++i) corners.insert(corners.end(), {rim[0], rim[i - 1], rim[i]});
    }
    return corners;
}

/*  Divides each triangle into four, so that a wide mouth follows a round face.  */
std::vector<FlatPoint> Finer(const std::vector<FlatPoint>& corners) {
    std::vector<FlatPoint> finer;
    const auto between = [](const FlatPoint& a, const FlatPoint& b) {
        return FlatPoint{(a.at + b.at) * 0.5f, (a.out + b.out) / 2};
    };
    // The midpoints are still flat; they follow the curve once Print places each of them on the
    // tube.
    for (size_t i = 0; i < corners.size(); i += 3) {
        const FlatPoint &a = corners[i], &b = corners[i + 1], &c = corners[i + 2];
        const FlatPoint ab = between(a, b), bc = between(b, c), ca = between(c, a);
        finer.insert(finer.end(), {a, ab, ca, ab, b, bc, ca, bc, c, ab, bc, ca});
    }
    return finer;
}

/*  One body at work.  */
class Tailor {
public:
    Tailor(const Skeleton& skeleton, const HumanoidBody& body, const Wardrobe& wardrobe, const HumanoidLook& look,
           BodyBuilder::Detail detail)
        : skeleton_(skeleton)
        , body_(body)
        , wardrobe_(wardrobe)
        , look_(look)
        , detail_(static_cast<size_t>(detail))
        , dress_(wardrobe.Choose(look))
        , weaver_(skeleton) {}

    SkinnedMesh Build() {
        AddSkull();
        for (const TubeKind kind : {TubeKind::Trunk, TubeKind::Arm, TubeKind::Leg}) AddBareSkin(kind);
        for (const Wardrobe::Outfit* outfit : dress_.outfits) {
            outfit_ = outfit;
            // Chooses the Add for a wrap, a lump or a mark, so another kind of garment needs an
            // overload of its own.
            for (const Garment* garment : outfit->garments)
                std::visit([this](const auto& shape) { Add(shape); }, *garment);
        }
        return weaver_.Finish();
    }

private:
    template <class Call> void EachWrapOn(TubeKind kind, Call&& call) const {
        // Looks through all outfits, as cloth on a tube may belong to the outfit of another part.
        for (const Wardrobe::Outfit* outfit : dress_.outfits)
            for (const Garment* garment : outfit->garments)
                if (const auto* wrap = std::get_if<ClothWrap>(garment); wrap && wrap->on == kind) call(*wrap);
    }

    /*  Below hair the skull ends a little above the hair's edge.  */
    void AddSkull() {
        ClothWrap skull{.on = TubeKind::Head, .color = "skin", .rows = 8};
        EachWrapOn(TubeKind::Head, [&](const ClothWrap& hair) {
            // The first hair with a scalp and a lower edge decides; once skull.to is set, others
            // are passed over. Without such hair the skull goes up to the top of the tube, in 8
            // rows instead of 5.
            if (!hair.scalp || !hair.from || skull.to) return;
            skull.to = hair.from->Moved(0.02f);
            skull.rows = 5;
        });
        // outfit_ is still null at this point, and Color follows the pointer.
        outfit_ = dress_.outfits[0];
        Add(skull);
    }

    /*  What no cloth covers. Skin reaches 6 mm under the cloth; strips below 2 cm are left out.  */
    void AddBareSkin(TubeKind kind) {
        const TubeShape& shape = body_.Shape(kind);
        const BodyTube tube = body_.TubeOf(look_, kind);
        using Strip = std::pair<SmoothCurve, SmoothCurve>;
        std::vector<Strip> bare{{SmoothCurve(std::max(shape.skin[0], tube.Low())), SmoothCurve(shape.skin[1])}};
        EachWrapOn(kind, [&](const ClothWrap& cloth) {
            // Cloth that goes only part of the way round leaves skin in view at the same height,
            // so it takes nothing away.
            if (!cloth.out || cloth.turn || cloth.over) return;
            const SmoothCurve from = cloth.from.value_or(SmoothCurve(tube.Low())).Moved(0.006f);
            const SmoothCurve to = cloth.to.value_or(SmoothCurve(tube.High())).Moved(-0.006f);
            std::vector<Strip> left;
            for (const Strip& strip : bare) {
                // Cloth wholly below or above a strip leaves it as it is. Otherwise up to two
                // pieces remain: from a strip of 0.80 to 1.40, cloth from 1.00 to 1.20 leaves 0.80
                // to 1.006 and 1.194 to 1.40.
                if (to.Least() <= strip.first.Least() || from.Most() >= strip.second.Most()) {
                    left.push_back(strip);
                    continue;
                }
                for (const Strip& rest : {Strip{strip.first, from}, Strip{to, strip.second}})
                    if (rest.second.Least() - rest.first.Least() > 0.02f) left.push_back(rest);
            }
            bare = std::move(left);
        });
        outfit_ = dress_.outfits[shape.part];
        for (const Strip& strip : bare)
            Add(ClothWrap{.on = kind, .color = "skin", .from = strip.first, .to = strip.second});
    }

    void Add(const ClothWrap& wrap) {
        weaver_.Add(WrapAround(wrap, 1));
        if (body_.Shape(wrap.on).pair) weaver_.Add(WrapAround(wrap, -1));
    }

    SkinNet WrapAround(const ClothWrap& wrap, float side) const {
        const TubeShape& shape = body_.Shape(wrap.on);
        const BodyTube tube = body_.TubeOf(look_, wrap.on, side, wrap.loose);
        const SmoothCurve from = wrap.from.value_or(SmoothCurve(tube.Low()));
        const SmoothCurve to = wrap.to.value_or(SmoothCurve(tube.High()));
        const bool closedBelow = tube.IsClosed(from.Least()), closedAbove = tube.IsClosed(to.Most());
        // Towards a closed end the rows move closer together, like equal steps of angle on a
        // circle, so that the tip comes out round. Halfway is 0.71 of the height if the top is
        // closed, and 0.29 if the bottom is. With rows == 0 the shares stem from the tube's real
        // heights and must not be bent.
        const auto spread = [&](float share) {
            if (wrap.rows == 0) return share;
            if (closedBelow && closedAbove) return (1 - std::cos(halfTurn * share)) / 2;
            if (closedAbove) return std::sin(halfTurn * share / 2);
            return closedBelow ? 1 - std::cos(halfTurn * share / 2) : share;
        };

        std::vector<float> rows = RowsOf(wrap, tube, from.Least(), to.Most());
        rows = InSteps(rows, rowSteps[Detail()]);
        // The doubled row has the same height as the edge but lies below the skin, which closes
        // the gap between cloth and body. It has to come after InSteps, or steps would be put
        // between the two equal rows.
        if (wrap.hems[0]) rows.insert(rows.begin(), 0);
        if (wrap.hems[1]) rows.push_back(1);

        const int sides = Sides(wrap.sides.value_or(shape.sides));
        const float first = wrap.turn ? (*wrap.turn)[0] : wrap.sides ? 0 : shape.spin;
        const float span = wrap.turn ? (*wrap.turn)[1] - first : 360;
        // A wrap that does not go all the way round needs a last column of its own: 8 sides have 9
        // columns. A full round joins its last column to the first.
        SkinNet net{.columns = size_t(wrap.turn ? sides + 1 : sides)};
        net.round = !wrap.turn;
        // A tube that runs downwards and a mirrored side each turn the faces over; both together
        // cancel out.
        net.turned = (shape.direction < 0) != (side < 0);
        net.points.resize(rows.size() * net.columns);
        for (size_t column = 0; column < net.columns; ++column) {
            const float angle = first + span * float(column) / float(sides);
            const BodyTube::Bearing bearing = tube.BearingOf(angle);
            const float low = from.At(angle), high = to.At(angle);
            const float swell = wrap.swell ? wrap.swell->At(angle) - 1 : 0;
            for (size_t row = 0; row < rows.size(); ++row) {
                const float share = rows[row];
                const bool tucked = (row == 0 && wrap.hems[0]) || (row + 1 == rows.size() && wrap.hems[1]);
                // The swell is full at the first edge and fades to nothing at the other. With a
                // swell of 1.5 and an out of 0.02 throughout, the cloth stands out 0.03, then
                // 0.025 halfway, then 0.02.
                const float out = wrap.out ? wrap.out->At(share) * (1 + swell * (1 - share)) : 0;
                const float height = low + (high - low) * spread(share);
                net.points[row * net.columns + column] = tube.PointAt(height, bearing, tucked ? -hemDepth : out);
            }
        }
        PaintRows(net, rows, wrap.color, wrap.bands);
        // Half a column further on is the middle of the face, which decides its colour.
        for (size_t column = 0; !wrap.sectors.empty() && column < net.columns; ++column)
            net.columnColors.push_back(SectorColor(wrap, first + span * (float(column) + 0.5f) / float(sides)));
        return net;
    }

    /*  The rows as shares of the way from edge to edge: spread evenly, or at the tube's own rings; and where a colour
        changes.  */
    static std::vector<float> RowsOf(const ClothWrap& wrap, const BodyTube& tube, float low, float high) {
        std::vector<float> rows;
        for (int i = 1; i < wrap.rows; ++i) rows.push_back(float(i) / float(wrap.rows));
        if (wrap.rows == 0) {
            const float above = low + (tube.IsClosed(low) ? 0.004f : 0.028f);
            const float below = high - (tube.IsClosed(high) ? 0.004f : 0.028f);
            for (const float height : tube.Heights())
                if (height > above && height < below) rows.push_back((height - low) / (high - low));
        }
        // A row close to the change of colour is moved there, which avoids a very thin strip. With
        // rows at 0.25, 0.5 and 0.75, a band from 0.3 moves the first, while one from 0.4 gets a
        // new row.
        for (const ColorBand& band : wrap.bands) {
            const auto near =
                std::find_if(rows.begin(), rows.end(), [&](float row) { return std::abs(row - band.from) < 0.06f; });
            if (near != rows.end())
                *near = band.from;
            else if (band.from > 0 && band.from < 1)
                rows.push_back(band.from);
        }
        // The edges are added after the bands, so that no band can move them. New rows were put at
        // the end, hence the sorting.
        rows.insert(rows.end(), {0, 1});
        std::sort(rows.begin(), rows.end());
        return rows;
    }

    void Add(const ClothLump& lump) {
        const std::span<const float> numbers = lump.rings.Positions();
        const RingStack::Ring first = lump.rings.At(numbers.front()), last = lump.rings.At(numbers.back());
        // A ring without width is a closed tip, and the steps crowd towards it.
        const std::vector<float> rings = InSteps(numbers, rowSteps[Detail()], first.size.x == 0, last.size.x == 0);
        for (const float side : {1.0f, -1.0f}) {
            if (side < 0 && !lump.pair) break;
            const Joint joint = side < 0 ? LeftOf(lump.on) : lump.on;
            SkinNet net{.columns = size_t(Sides(lump.sides))};
            for (const float number : rings) {
                const RingStack::Ring ring = lump.rings.At(number);
                for (size_t column = 0; column < net.columns; ++column) {
                    const Vector2 outline =
                        ring.size * RoundedSquare(360 * float(column) / float(net.columns), lump.square);
                    const Vector3 own(ring.outward + outline.x, ring.height, ring.forward + outline.y);
                    const Vector3 at = lump.turn * own + lump.at;
                    // Only x is mirrored, after turning and moving, so the left lump is an exact
                    // mirror image around its own joint. The points hang on this one joint and
                    // move rigidly with it.
                    net.points.push_back({skeleton_[joint].rest + Vector3(side * at.x, at.y, at.z), joint});
                }
            }
            net.turned = (last.height < first.height) != (side < 0);
            // The rows are ring numbers here, not shares from 0 to 1, so the bands of a lump count
            // in rings as well.
            PaintRows(net, rings, lump.color, lump.bands);
            weaver_.Add(net);
        }
    }

    void Add(const ClothMark& mark) {
        Print(mark, 1);
        if (mark.pair) Print(mark, -1);
    }

    /*  Marks on the trunk and the head are mirrored around it, those on limbs stand on the other limb.  */
    void Print(const ClothMark& mark, float side) {
        const TubeShape& shape = body_.Shape(mark.on);
        const BodyTube tube = body_.TubeOf(look_, mark.on, shape.pair ? side : 1);
        // A limb has a tube for either side, so the mark keeps its angle there. Trunk and head
        // have just one tube, and the second mark goes to the opposite angle.
        const float sign = shape.pair ? 1 : side;
        // Degrees for each metre around the tube: with a radius of 0.1 m it is about 573, so 1 cm
        // takes 5.7 degrees. The radius at the mark's own height counts for the whole mark.
        const float perMetre = 1 / tube.RadiusAt(mark.height) / degree;
        const Vector3 normal = tube.NormalAt(mark.height, tube.BearingOf(sign * mark.angle));
        const Vector3 color = Color(mark.color);

        struct Printed {
            FlatPoint point;
            Vector3 place;
            uint16_t vertex;
        };
        std::vector<Printed> printed;
        // Returns a copy, as the list may move in memory when the next point is added. Corners
        // printed before give their vertex again, so triangles share it.
        const auto print = [&](const FlatPoint& point) {
            for (const Printed& known : printed)
                if (known.point == point) return known;
            const BodyTube::Bearing bearing = tube.BearingOf(sign * (mark.angle + point.at.x * perMetre));
            SkinPoint skin = tube.PointAt(mark.height + point.at.y * shape.direction, bearing, mark.lift + point.out);
            skin.shade = 1;
            // A mark with a joint of its own follows that joint alone, whatever the skin beneath
            // it does.
            if (mark.joint) skin.joint = *mark.joint, skin.weight = 1;
            return printed.emplace_back(Printed{point, skin.place, weaver_.AddVertex(skin, normal, color)});
        };
        std::vector<FlatPoint> corners = TrianglesOf(mark, Sides(mark.sides), rowSteps[Detail()]);
        if (Detail() > 0) corners = Finer(corners);
        for (size_t i = 0; i < corners.size(); i += 3) {
            const Printed a = print(corners[i]);
            Printed b = print(corners[i + 1]), c = print(corners[i + 2]);
            // Makes each triangle face outwards, along the normal of the mark. Mirrored marks and
            // both directions of a rim thus need no special case.
            if (glm::dot(glm::cross(b.place - a.place, c.place - a.place), normal) < 0) std::swap(b, c);
            weaver_.AddTriangle(a.vertex, b.vertex, c.vertex);
        }
    }

    /*  A portrait ends where the legs begin.  */
    size_t Detail() const { return outfit_ == dress_.outfits[2] ? std::min(detail_, size_t(1)) : detail_; }
    // With 5 sides this gives 5, 8 or 20 for the three levels; 20 sides would be 80 in a portrait
    // and are held at 64. Fewer than 3 could not enclose anything.
    int Sides(int sides) const {
        return std::clamp(static_cast<int>(std::lround(float(sides) * sidesFactors[Detail()])), 3, 64);
    }
    Vector3 Color(std::string_view name) const { return wardrobe_.Color(name, *outfit_, *dress_.skin); }

    std::optional<Vector3> SectorColor(const ClothWrap& wrap, float angle) const {
        // Where sectors overlap, the later one wins. Lap lets a sector pass through zero: from 330
        // to 30 is 60 wide, 10 lies 40 into it, and 300 is outside at 330. A sector from 0 to 360
        // would have a width of 0.
        std::optional<Vector3> color;
        for (const ClothWrap::Sector& sector : wrap.sectors)
            if (Lap(angle - sector.from) <= Lap(sector.to - sector.from)) color = Color(sector.color);
        return color;
    }

    void PaintRows(SkinNet& net, const std::vector<float>& rows, const std::string& color,
                   const std::vector<ColorBand>& bands) const {
        // One colour for each gap between two rows, so there is one fewer than rows. A band
        // reaches from its start to the last row and is painted over by those listed after it, so
        // bands should be listed in rising order.
        net.rowColors.assign(rows.size() - 1, Color(color));
        for (const ColorBand& band : bands) {
            const Vector3 other = Color(band.color);
            for (size_t row = 0; row + 1 < rows.size(); ++row)
                if ((rows[row] + rows[row + 1]) / 2 >= band.from - 1e-6f) net.rowColors[row] = other;
        }
    }

    const Skeleton& skeleton_;
    const HumanoidBody& body_;
    const Wardrobe& wardrobe_;
    const HumanoidLook& look_;
    const size_t detail_;
    const Wardrobe::Dress dress_;
    const Wardrobe::Outfit* outfit_ = nullptr; /* whose colours count now */
    SkinWeaver weaver_;
};
}

SkinnedMesh BodyBuilder::Build(const HumanoidLook& look, Detail detail) const {
    // Each call has a Tailor of its own, so nothing is carried over from one build to the next.
    return Tailor(skeleton_, body_, wardrobe_, look, detail).Build();
}

}
