/*
 * Turns the JSON of one garment into a lump, a mark or a wrap. ReadGarment picks the reader by the
 * keys that are there, and these readers share the small ones for curves, bands, vectors and
 * names. A joint or body part that doesn't exist ends in a JsonError.
 */
#include "engine/drawing/people/Garment.h"

#include "engine/records/Json.h"
#include "engine/values/Format.h"

#include <algorithm>

namespace engine {

namespace {
// A missing entry gives an empty optional, so it can be told from a given 0. A plain number
// becomes a constant curve; everything else is read as keys.
std::optional<SmoothCurve> ReadCurve(const Json& entry, float period = 0) {
    if (entry.IsNull()) return {};
    return entry.IsNumber() ? SmoothCurve(entry.Float()) : SmoothCurve::Read(entry, period);
}

std::vector<ColorBand> ReadBands(const Json& entry) {
    std::vector<ColorBand> bands;
    for (const Json& band : entry.Elements()) bands.push_back({band[0].Float(), band[1].Text()});
    return bands;
}

Vector3 ReadVector(const Json& entry) { return {entry[0].Float(), entry[1].Float(), entry[2].Float()}; }

TubeKind ReadTubeKind(const Json& entry) {
    const auto found = std::find(tubeNames.begin(), tubeNames.end(), entry.Text());
    if (found == tubeNames.end()) throw JsonError(Format("the body has no \"{0}\"", entry.Text()));
    // The place in tubeNames is the value of the TubeKind, so both must keep the same order.
    return static_cast<TubeKind>(found - tubeNames.begin());
}

Joint ReadJoint(const Json& entry) {
    if (const std::optional<Joint> joint = FindJoint(entry.Text())) return *joint;
    throw JsonError(Format("there is no joint \"{0}\"", entry.Text()));
}

ClothWrap ReadWrap(const Json& file) {
    ClothWrap wrap{.on = ReadTubeKind(file["on"]), .color = file["colour"].Text()};
    // The period of 360 closes this curve into a ring, as it does for "to" and "swell"; "out" is
    // read with period 0.
    wrap.from = ReadCurve(file["from"], 360);
    wrap.to = ReadCurve(file["to"], 360);
    wrap.out = ReadCurve(file["out"]);
    wrap.swell = ReadCurve(file["swell"], 360);
    wrap.rows = static_cast<int>(file["rows"].Whole());
    // Assigned only when given, so that otherwise the value ClothWrap starts with stays.
    if (file.Has("sides")) wrap.sides = static_cast<int>(file["sides"].Whole());
    if (file.Has("turn")) wrap.turn = {file["turn"][0].Float(), file["turn"][1].Float()};
    wrap.bands = ReadBands(file["bands"]);
    for (const Json& sector : file["sectors"].Elements())
        wrap.sectors.push_back({sector[0].Float(), sector[1].Float(), sector[2].Text()});
    wrap.scalp = file["scalp"].Flag();
    // Needs scalp to be read first: with it set, the first hem is on unless the file says
    // otherwise.
    wrap.hems = {file["hem"][0].Flag(wrap.scalp), file["hem"][1].Flag()};
    wrap.loose = file["loose"].Flag();
    wrap.over = file["over"].Flag();
    return wrap;
}

ClothLump ReadLump(const Json& file) {
    return {.on = ReadJoint(file["on"]),
            .color = file["colour"].Text(),
            .rings = RingStack(file["rings"], RingStack::By::Number),
            .sides = static_cast<int>(file["sides"].Whole(8)),
            .square = file["square"].Float(2),
            .at = ReadVector(file["at"]),
            .turn = TurnOf(ReadVector(file["turn"])),
            .pair = file["pair"].Flag(),
            .bands = ReadBands(file["bands"])};
}

ClothMark ReadMark(const Json& file) {
    // If a file has several of these keys, a line wins over an oval and an oval over an outline.
    const bool line = file.Has("line"), oval = file.Has("oval");
    ClothMark mark{.on = ReadTubeKind(file["on"]),
                   .color = file["colour"].Text(),
                   .kind = line   ? ClothMark::Kind::Line
                           : oval ? ClothMark::Kind::Oval
                                  : ClothMark::Kind::Outline,
                   .angle = file["at"][0].Float(),
                   .height = file["at"][1].Float(),
                   .points = {},
                   .oval = {file["oval"][0].Float(), file["oval"][1].Float()},
                   .sides = static_cast<int>(file["sides"].Whole(10)),
                   .dome = {},
                   .lift = file["lift"].Float(0.003f),
                   .joint = {},
                   .pair = file["pair"].Flag()};
    for (const Json& point : file[line ? "line" : "outline"].Elements()) mark.points.push_back(ReadVector(point));
    // dome and joint stay as they were set up above unless the file names them.
    if (file.Has("dome")) mark.dome = file["dome"].Float();
    if (file.Has("joint")) mark.joint = ReadJoint(file["joint"]);
    return mark;
}
}

Garment ReadGarment(const Json& file) {
    // The order counts: rings win over the keys of a mark, and a file with none of them is read as
    // a wrap. "on" names a joint for a lump, but a tube of the body for the other two.
    if (file.Has("rings")) return ReadLump(file);
    if (file.Has("line") || file.Has("outline") || file.Has("oval")) return ReadMark(file);
    return ReadWrap(file);
}

}
