/*
 * Loads the skeleton and translates between joints and their names. File, name table and enum
 * share one order, and the parents-first order lets rest places be summed in a single pass.
 */
#include "engine/drawing/people/Skeleton.h"

#include "engine/records/Json.h"
#include "engine/values/Format.h"

#include <algorithm>

namespace engine {

namespace {
// Must stay in the order of Joint, since NameOf and FindJoint convert by position.
constexpr std::array<std::string_view, jointCount> jointNames{
    "hips",  "spine", "chest",    "head", "eyes",  "armR",  "foreR", "handR", "fingersR", "armL",
    "foreL", "handL", "fingersL", "legR", "shinR", "footR", "legL",  "shinL", "footL"};
}

Skeleton::Skeleton(const Json& file) {
    const Json& joints = file["joints"];
    for (size_t i = 0; i < jointCount; ++i) {
        const Joint joint = Joint(i);
        const Json& entry = joints[i];
        const std::string_view parent = i > 0 ? NameOf(ParentOf(joint)) : "";
        // Entries are read by position, so a swapped or missing joint has to stop the loading
        // before its offsets land on another one.
        if (entry["name"].Text() != NameOf(joint) || entry["parent"].Text() != parent)
            throw JsonError(Format("joint {0} must be \"{1}\" in \"{2}\"", i, NameOf(joint), parent));
        const Json& at = entry["at"];
        Part& part = parts[i];
        part.at = {at[0].Float(), at[1].Float(), at[2].Float()};
        // The parent's rest is already known, as it has a lower number.
        part.rest = i > 0 ? (*this)[ParentOf(joint)].rest + part.at : part.at;
        part.softBefore = entry["soft"][0].Float();
        part.softAfter = entry["soft"][1].Float();
    }
}

std::optional<Joint> FindJoint(std::string_view name) {
    const auto found = std::find(jointNames.begin(), jointNames.end(), name);
    if (found == jointNames.end()) return {};
    return static_cast<Joint>(found - jointNames.begin());
}

std::string_view NameOf(Joint joint) { return jointNames[size_t(joint)]; }

Joint LeftOf(Joint joint) {
    // Depends on the enum: an arm has four joints in a row and a leg three, with the left side
    // straight after the right. HandR is 7 and becomes 11, HandL.
    if (joint >= Joint::ArmR && joint <= Joint::FingersR) return Joint(size_t(joint) + 4);
    if (joint >= Joint::LegR && joint <= Joint::FootR) return Joint(size_t(joint) + 3);
    return joint;
}

}
