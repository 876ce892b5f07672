/*  The synthesiser of sound effects: tones and noises with an envelope, added up, with a little reverb. An effect
    costs about a millisecond, so the mixer has it made in the background when it is first heard.  */
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace engine {

constexpr int soundRate = 44100; /* samples a second, everywhere */

/*  One of the sounds that make up an effect, in seconds and hertz.  */
struct SoundTone {
    /*  A partial of the sound: times the pitch, how strong, and how many times faster than the lowest it dies away.  */
    struct Partial {
        double ratio = 1;
        double amount = 1;
        double speed = 1;
    };
    std::vector<Partial> partials; /* none: noise around the pitch */
    double pitch = 440;
    double to = 440;   /* where the pitch goes */
    double slide = 1;  /* how long it takes to get there */
    double at = 0;     /* when the tone begins */
    double attack = 0; /* seconds in which it rises */
    double hold = 0;   /* seconds at full strength */
    double fall = 1;   /* seconds in which it dies away */
    double gain = 1;
    double dark = 4000; /* partials are weaker the nearer they are to it, and more so above */
    uint32_t seed = 1;  /* noises with different seeds are different */

    size_t Samples() const;
};

/*  How many samples an effect of these tones has, the room's echo included.  */
size_t CountSamples(std::span<const SoundTone> tones);
/*  The effect, from -1 to 1. The room's share is how much echo there is.  */
std::vector<float> Synthesise(std::span<const SoundTone> tones, double room, double gain);

}
