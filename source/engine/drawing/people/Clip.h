/*  A looping animation clip of a humanoid: walking, squatting, drinking juice. Inverse kinematics puts hands and
    feet exactly where they reach, whatever hips and chest do.

        const Pose pose = clips.Find("squat").Sample(0.5f);      // half way through

    The phase runs from 0 to 1 over one loop and on. An exercise's phase is that of its machine's motion.  */
#pragma once

#include "engine/drawing/people/Pose.h"
#include "engine/drawing/people/SmoothCurve.h"
#include "engine/records/Json.h"

#include <memory>
#include <string>

namespace engine {

class ModelLibrary;

/*  How somebody carries the body, whatever the movement: turns that follow those of the clip.  */
struct Posture {
    std::array<Turn, jointCount> turns = [] {
        std::array<Turn, jointCount> none;
        none.fill(noTurn);
        return none;
    }();
};
extern const Posture plainPosture;

class Clip {
public:
    /*  The skeleton must outlive the clip. Things that it brings along (a glass, a racket) join the models under the
        clip's name. Throws JsonError.  */
    Clip(std::string name, const Json& file, const Skeleton& skeleton, ModelLibrary& models);

    const std::string& Name() const { return name_; }
    float Length() const { return length_; } /* seconds of one loop */
    /*  The speed in metres a second at which the feet don't slide; 0 when the clip does not walk.  */
    float Speed() const { return speed_; }

    Pose Sample(double loops, const Posture& posture = plainPosture) const;

private:
    /*  A curve; on the left side often that of the right side, mirrored and later.  */
    struct Track {
        int curve = -1;
        bool mirrored = false;
        explicit operator bool() const { return curve >= 0; }
    };
    struct Limb {
        Track reach; /* none: it swings from its joints' turns */
        Track bend;
        int frame = -1; /* in whose space it reaches: a joint, then things; the person's own without */
    };
    struct Prop {
        std::string name;
        std::shared_ptr<const Model> model;
        Track track;
        Vector3 spin{0}; /* degrees a loop */
        std::optional<Joint> carrier;
    };
    struct Reader;
    struct Sampler;

    std::string name_;
    const Skeleton* skeleton_;
    float length_;
    float speed_;
    float shift_;
    std::vector<SmoothCurve> curves_;
    std::array<Track, jointCount> turns_;
    std::array<Limb, 4> limbs_;
    std::vector<Prop> things_;
};

}
