/*  One movement of a person, which goes round: walking, squatting, drinking juice. Hands and feet that reach for a place
    are put there exactly, whatever hips and chest do.

        const Pose pose = clips.Find("squat").Sample(0.5f);      // half way through

    The phase runs from 0 to 1 over one loop and on. An exercise's phase is that of its machine's motion.  */
#pragma once

#include "engine/drawing/people/Pose.h"
#include "engine/drawing/people/SmoothCurve.h"
#include "engine/records/Json.h"

#include <string>

namespace engine {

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
    /*  What the movement brings along. The recipe is built like those of the world.  */
    struct Thing {
        std::string name;
        Json recipe;
    };

    /*  The skeleton must outlive the clip. Throws JsonError.  */
    Clip(const Json& file, const Skeleton& skeleton);

    float Length() const { return length_; } /* seconds of one loop */
    /*  Metres a second at which the feet don't slide; 0 when it does not walk.  */
    float Speed() const { return speed_; }
    /*  As many as a pose of this clip has things, in their order.  */
    std::span<const Thing> Things() const { return things_; }

    Pose Sample(float phase, const Posture& posture = plainPosture) const;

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
    struct Carried {
        Track track;
        Vector3 spin{0}; /* degrees a loop */
        std::optional<Joint> carrier;
    };
    struct Reader;
    struct Sampler;

    const Skeleton* skeleton_;
    float length_;
    float speed_;
    float shift_;
    std::vector<SmoothCurve> curves_;
    std::array<Track, jointCount> turns_;
    std::array<Limb, 4> limbs_;
    std::vector<Carried> carried_;
    std::vector<Thing> things_;
};

}
