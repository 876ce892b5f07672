/*
 * Answers what a drawn piece asks of its model: which part or point a name means, which colours a
 * paint replaces, which parts are hidden and where each part is at a moment. A part's number is
 * its index plus 1, and 0 stands for no part. Hidden and Pose go through the parts once, which
 * works only because carriers stand before what they carry.
 */
#include "engine/drawing/Model.h"

#include "engine/drawing/Palette.h"

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
// How far a motion has gone, from 0 to 1. Sway goes there and back in each beat, Run starts again
// from 0, and Ease happens once and then stays. With 2 beats, no lag and phase 0.75, beats is 1.5:
// Run gives 0.5 and Sway its peak of 1.
float Share(const ModelMotion& motion, double phase) {
    const double beats = phase * motion.beats + motion.lag;
    const auto beat = static_cast<float>(beats - std::floor(beats));
    switch (motion.curve) {
    case ModelMotion::Curve::Run: return beat;
    case ModelMotion::Curve::Ease: {
        const auto once = static_cast<float>(std::clamp(beats, 0.0, 1.0));
        return once * once * (3 - 2 * once);
    }
    case ModelMotion::Curve::Sway: break;
    }
    return (1 - std::cos(beat * 360 * degree)) / 2;
}

Vector3 Held(ModelPart::Follows follows, const Palms& palms) {
    if (follows == ModelPart::Follows::LeftHand) return palms.left;
    if (follows == ModelPart::Follows::RightHand) return palms.right;
    return (palms.left + palms.right) * 0.5f;
}
}

uint8_t Model::Part(std::string_view wanted) const {
    for (size_t i = 0; i < parts.size(); ++i)
        if (parts[i].name == wanted) return static_cast<uint8_t>(i + 1);
    return 0;
}

const ModelPoint* Model::Point(std::string_view wanted) const {
    const auto found = std::ranges::find(points, wanted, &ModelPoint::name);
    return found == points.end() ? nullptr : &*found;
}

bool Model::HasMotion(std::string_view wanted) const {
    return std::ranges::find(motions, wanted, &ModelMotion::name) != motions.end();
}

// A colour that the palette lacks leaves the slot as it was. When a paint names a slot twice, the
// later entry wins.
void Model::Paint(std::span<Vector4> painted, const engine::Paint& paint, const Palette& palette, uint8_t part) const {
    for (const auto& [slot, name] : paint) {
        const Vector4* const color = palette.Find(name);
        if (!color) continue;
        for (size_t i = 0; i < slots.size() && i < painted.size(); ++i)
            if (slots[i].slot == slot && (!part || slots[i].part == part)) painted[i] = *color;
    }
}

// Bit n stands for part n, and bit 0 is cleared so that part 0, an unknown name, hides nothing. If
// part 2 is carried by part 1, Hidden(1) starts as 0b010 and becomes 0b110.
uint32_t Model::Hidden(uint8_t part) const {
    uint32_t hidden = 1u << part & ~1u;
    for (size_t i = 0; i < parts.size(); ++i)
        if (parts[i].carrier && hidden >> parts[i].carrier & 1) hidden |= 2u << i;
    return hidden;
}

uint32_t Model::Hidden(std::span<const std::string> names) const {
    uint32_t hidden = 0;
    for (const std::string& part : names) hidden |= Hidden(Part(part));
    return hidden;
}

uint32_t Model::HiddenWhen(bool works) const {
    const auto gone = works ? ModelPart::Shown::Resting : ModelPart::Shown::Working;
    uint32_t hidden = 0;
    for (size_t i = 0; i < parts.size(); ++i)
        if (parts[i].shown == gone) hidden |= Hidden(static_cast<uint8_t>(i + 1));
    return hidden;
}

void Model::Pose(const ModelMoment& moment, std::vector<Matrix>& places) const {
    places.assign(parts.size(), Matrix(1));
    const auto run = [&](std::string_view wanted) {
        for (const ModelMotion& motion : motions) {
            if (motion.name != wanted) continue;
            const float share = Share(motion, wanted == "idle" ? moment.seconds / motion.time : moment.phase);
            const Vector3 about = parts[motion.part - 1].at;
            const Matrix turned = glm::mat4_cast(TurnOf(motion.turn * share));
            Matrix& place = places[motion.part - 1];
            // Turns the part about its own point and then moves it. Motions of the same part add
            // up, and a later one acts on the part before the earlier ones do.
            place = glm::translate(place, about + motion.move * share) * glm::translate(turned, -about);
        }
    };
    // What is idle runs at all times by the clock; other motions follow the phase. A moment that
    // asks for "idle" must not apply it twice.
    run("idle");
    if (!moment.motion.empty() && moment.motion != "idle") run(moment.motion);

    for (size_t i = 0; i < parts.size(); ++i) {
        const ModelPart& part = parts[i];
        // A held part drops its motions and its carrier's place: it is only shifted, so that its
        // point lies in the palm. What it carries still follows it.
        const bool held = moment.works && moment.palms && part.follows != ModelPart::Follows::Nothing;
        if (held)
            places[i] = glm::translate(Matrix(1), Held(part.follows, *moment.palms) - part.at);
        else if (part.carrier && !part.stays)
            places[i] = places[part.carrier - 1] * places[i];
    }
}

}
