/*  The 19 joints that all people share. At rest a person stands straight with hanging arms, looks towards +z and has
    its right side at +x; nothing is turned then, so a joint's place is the sum of the offsets above it.  */
#pragma once

#include "engine/values/Maths.h"

#include <array>
#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

class Json;

enum class Joint : uint8_t {
    Hips,
    Spine,
    Chest,
    Head,
    Eyes,
    ArmR,
    ForeR,
    HandR,
    FingersR,
    ArmL,
    ForeL,
    HandL,
    FingersL,
    LegR,
    ShinR,
    FootR,
    LegL,
    ShinL,
    FootL
};
constexpr size_t jointCount = 19;

/*  What carries each joint; the hips stand first and for themselves.  */
constexpr std::array<Joint, jointCount> jointParents{
    Joint::Hips,  Joint::Hips,  Joint::Spine, Joint::Chest, Joint::Head,  Joint::Chest, Joint::ArmR,
    Joint::ForeR, Joint::HandR, Joint::Chest, Joint::ArmL,  Joint::ForeL, Joint::HandL, Joint::Hips,
    Joint::LegR,  Joint::ShinR, Joint::Hips,  Joint::LegL,  Joint::ShinL};
constexpr Joint ParentOf(Joint joint) { return jointParents[size_t(joint)]; }

struct Skeleton {
    struct Part {
        Vector3 at{0};        /* from the parent */
        Vector3 rest{0};      /* in the person's space */
        float softBefore = 0; /* along the limb, over this length before and after the joint the skin bends */
        float softAfter = 0;
    };

    Skeleton() = default;
    /*  Throws JsonError when a joint is missing.  */
    explicit Skeleton(const Json& file);

    const Part& operator[](Joint joint) const { return parts[size_t(joint)]; }

    std::array<Part, jointCount> parts;
};

/*  "handR" and so on.  */
std::optional<Joint> FindJoint(std::string_view name);
std::string_view NameOf(Joint joint);
/*  The same joint on the left side, or the joint itself when there is only one.  */
Joint LeftOf(Joint joint);

}
