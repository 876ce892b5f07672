/*
 * Holds the feet of a standing person in place in the world while the body moves, and bends the
 * legs to fit. Keep runs once a picture: it updates the velocity and both feet, may begin a step,
 * and then lets Bend write the result into the pose. BeginStep decides by how far a foot lags
 * behind the clip, TakeStep works that off over the following pictures, and FollowClip lets it
 * fade when the foot moves by itself.
 */
#include "engine/drawing/people/Footing.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
struct Leg {
    Joint upper, lower, foot;
    // 1 on the right and -1 on the left, so x times side grows outwards for both.
    float side;
};
constexpr std::array<Leg, 2> legs{
    {{Joint::LegR, Joint::ShinR, Joint::FootR, 1}, {Joint::LegL, Joint::ShinL, Joint::FootL, -1}}};

constexpr float longestGap = 0.3f;   /* seconds between two pictures */
constexpr float farthestMove = 0.5f; /* metres between them; farther, somebody has been put elsewhere */
constexpr float onFloor = 0.12f;     /* an ankle below it stands */
constexpr float longestLag = 0.3f;   /* metres */
constexpr float widestTurn = 70;     /* degrees */
constexpr float fading = 12;         /* a second: how fast a foot that moves by itself finds back to its clip */

Vector2 Flat(const Vector3& place) { return {place.x, place.z}; }
/*  A yaw turns +z to +x.  */
Vector2 Turned(const Vector2& way, float yaw) {
    const float sine = std::sin(yaw * degree), cosine = std::cos(yaw * degree);
    return {way.x * cosine + way.y * sine, way.y * cosine - way.x * sine};
}
Vector2 AtMost(const Vector2& way, float most) {
    const float length = glm::length(way);
    return length > most ? way * (most / length) : way;
}
}

void Footing::Keep(Pose& pose, const Stance& stance, float seconds) {
    const Vector2 place = Flat(stance.place);
    // On the first call, after a pause or after a jump the feet start anew. PutDown also sets
    // place_, so the jump does not count as velocity below.
    if (!clip_ || seconds > longestGap || glm::distance(place, place_) > farthestMove) PutDown(pose, stance);
    // Smoothed: at 60 pictures a second each takes a fifth of the difference, and from 1/12 of a
    // second on all of it.
    if (seconds > 0) velocity_ += ((place - place_) / seconds - velocity_) * std::min(1.0f, seconds * fading);
    place_ = place;
    constexpr float atRest = 0.03f; /* metres a second */
    restSeconds_ = glm::length(velocity_) < atRest ? restSeconds_ + seconds : 0;

    const bool isSameClip = std::exchange(clip_, stance.clip) == stance.clip;
    const bool walks = stance.clip->Speed() > 0;
    for (size_t number = 0; number < feet_.size(); ++number) {
        Foot& foot = feet_[number];
        const Vector3& ankle = stance.own[legs[number].foot].place;
        // Judged by the clip's own pose, since a blend with another could shift the ankle's height
        // while it fades.
        const bool stands = !walks && stance.isOnFloor && ankle.y < onFloor;
        const Vector2 home = Flat(stands ? ankle : pose[legs[number].foot].place);
        const Vector2 before = std::exchange(foot.home, home), wanted = place + Turned(home, stance.yaw);
        if (!stands) {
            FollowClip(foot, wanted, stance.yaw, seconds);
            continue;
        }
        // A planted foot takes over what the clip itself moves it by. After a change of clip it
        // stays where it is, and the difference becomes lag that a step removes.
        if (foot.step < 1)
            TakeStep(foot, wanted, stance.yaw, seconds);
        else if (isSameClip)
            foot.at += Turned(home - before, stance.yaw);
        // Beyond longestLag the foot is dragged along, so its place is written again from the
        // shortened lag.
        foot.lag = AtMost(foot.at - wanted, longestLag);
        foot.at = wanted + foot.lag;
        foot.yaw = stance.yaw + std::clamp(AngleDifference(stance.yaw, foot.yaw), -widestTurn, widestTurn);
    }
    if (!walks && stance.isOnFloor) BeginStep(stance);
    Bend(pose, stance);
}

void Footing::PutDown(const Pose& pose, const Stance& stance) {
    place_ = Flat(stance.place);
    velocity_ = Vector2(0);
    for (size_t number = 0; number < feet_.size(); ++number) {
        const Vector2 home = Flat(pose[legs[number].foot].place);
        feet_[number] = {.at = place_ + Turned(home, stance.yaw), .yaw = stance.yaw, .home = home};
    }
}

void Footing::FollowClip(Foot& foot, const Vector2& wanted, float yaw, float seconds) const {
    // An exponential fades alike at any picture rate: after 0.1 seconds about 30 percent is left.
    const float left = std::exp(-fading * seconds);
    foot.lag *= left;
    foot.at = wanted + foot.lag;
    foot.yaw = yaw + AngleDifference(yaw, foot.yaw) * left;
    foot.step = 1;
}

void Footing::TakeStep(Foot& foot, const Vector2& wanted, float yaw, float seconds) const {
    constexpr float slowest = 0.26f, quickest = 0.15f; /* seconds a step */
    // 0.26 seconds when the body is still, 0.16 at 1 metre a second, never under 0.15.
    const float length = std::max(quickest, slowest - 0.1f * glm::length(velocity_));
    foot.step = std::min(1.0f, foot.step + seconds / length);
    const float done = foot.step * foot.step * (3 - 2 * foot.step);
    // The goal is that of this picture, so the foot lands in the right place even if the body
    // moves on during the step.
    foot.at = glm::mix(foot.from, wanted + foot.lead, done);
    foot.yaw = yaw + AngleDifference(yaw, foot.fromYaw) * (1 - done);
}

Vector2 Footing::Lead() const {
    constexpr float seconds = 0.1f, farthest = 0.12f;
    return AtMost(velocity_ * seconds, farthest);
}

/*  Lifts one foot after the other, the one that lags more. Little pushes don't matter until he stands at rest
    again.  */
void Footing::BeginStep(const Stance& stance) {
    constexpr float tolerance = 0.06f, toleranceAtRest = 0.03f, perDegree = 0.0025f; /* metres */
    constexpr float shortRest = 0.4f;                                                /* seconds */
    constexpr float narrowest = 0.1f;                                                /* metres between the ankles */
    if (std::ranges::any_of(feet_, [](const Foot& foot) { return foot.step < 1; })) return;
    const Vector2 lead = Lead();
    // A lag equal to the lead needs no step. Turning counts as distance: 24 degrees weigh as much
    // as 0.06 metres.
    const auto needOf = [&](const Foot& foot) {
        return glm::distance(foot.lag, lead) + perDegree * std::abs(AngleDifference(stance.yaw, foot.yaw));
    };
    const size_t number = needOf(feet_[0]) >= needOf(feet_[1]) ? 0 : 1;
    Foot &foot = feet_[number], &other = feet_[1 - number];
    if (needOf(foot) <= (restSeconds_ > shortRest ? toleranceAtRest : tolerance)) return;

    // Nobody puts one foot on the other.
    const float side = legs[number].side;
    const float otherX = Turned(other.at - place_, -stance.yaw).x * side;
    Vector2 ahead = Turned(lead, -stance.yaw);
    // Sideways the foot is to land at least 0.1 outside the other. With home at 0.1 and the other
    // foot at 0.05, both counted outwards, ahead becomes at least 0.05, and the foot lands at 0.15
    // or farther out.
    ahead.x = side * std::max(ahead.x * side, otherX + narrowest - foot.home.x * side);
    foot.lead = Turned(ahead, stance.yaw);
    foot.from = foot.at;
    foot.fromYaw = foot.yaw;
    foot.step = 0;
}

/*  The hips sink where a leg would be too short.  */
void Footing::Bend(Pose& pose, const Stance& stance) const {
    constexpr float tiny = 0.001f;
    std::array<Vector3, 2> ankles;
    std::array<float, 2> turns;
    float sinking = 0;
    bool isAnyMoved = false;
    for (size_t number = 0; number < feet_.size(); ++number) {
        const Foot& foot = feet_[number];
        const Leg& leg = legs[number];
        const Vector3 &hip = pose[leg.upper].place, &knee = pose[leg.lower].place, &ankle = pose[leg.foot].place;
        const Vector2 at = Turned(foot.at - place_, -stance.yaw);
        const float lift = foot.step < 1 ? std::sin(foot.step * 180 * degree) * 0.045f : 0;
        ankles[number] = {at.x, ankle.y + lift, at.y};
        turns[number] = AngleDifference(stance.yaw, foot.yaw);
        isAnyMoved |= glm::distance(ankles[number], ankle) > tiny || std::abs(turns[number]) > 1;
        const float length = (glm::distance(hip, knee) + glm::distance(knee, ankle)) * BentLimb::mostStretched;
        const float aside = glm::distance(at, Flat(hip));
        // The height that the leg can span this far aside: a length of 0.85 with 0.3 aside leaves
        // 0.795, so a hip 0.82 above the ankle must sink by 0.025.
        const float reach = std::sqrt(std::max(0.0f, length * length - aside * aside));
        sinking = std::max(sinking, hip.y - ankles[number].y - reach);
    }
    if (!isAnyMoved) return;

    // The goals of the ankles are stored already, so the feet stay while the rest sinks.
    for (Bone& bone : pose.joints) bone.place.y -= sinking;
    for (Pose::Prop& thing : pose.things) thing.bone.place.y -= sinking;
    for (size_t number = 0; number < feet_.size(); ++number) {
        const Leg& leg = legs[number];
        Bone &upper = pose[leg.upper], &lower = pose[leg.lower], &foot = pose[leg.foot];
        const Vector3 thigh = lower.place - upper.place, shin = foot.place - lower.place;
        const Vector3 way = glm::normalize(thigh + shin);
        // The knee keeps its present side, which is the part of the thigh across the line from hip
        // to ankle. In a straight leg that part is zero, and the tiny push along the foot gives
        // the direction.
        const Vector3 bend = thigh - way * glm::dot(thigh, way) + foot.turn * Vector3(0, 0, tiny);
        const BentLimb bent(upper.place, ankles[number], glm::length(thigh), glm::length(shin), bend,
                            /*hinge=*/1);
        upper = bent.upper;
        lower = bent.lower;
        foot = {bent.end, TurnOf({0, turns[number], 0}) * foot.turn};
    }
}

}
