/*
 * Computes sound effects as arrays of samples. Synthesise has CountSamples size a buffer, adds
 * every tone at its own place, as noise if it has no partials and as a sum of sines otherwise, and
 * then sends the whole through a small room and fades its end. Calls share no state and noise
 * depends on the tone's seed, so the same tones give the same samples.
 */
#include "engine/sound/Synthesis.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr double highestPartial = 8000;
constexpr double highestNoise = 7000;
constexpr double ringing = 0.2; /* seconds for which the room rings on */
constexpr size_t toneBlock = 512;

// Rounds to the nearest sample: 0.2 seconds are 8820. Seconds must not be negative, as the result
// has no sign.
size_t SamplesIn(double seconds) { return static_cast<size_t>(seconds * soundRate + 0.5); }

/*  The sine of a phase in turns that is not below 0, exact to a few millionths. Without branches, so that the compiler
    makes several at once.  */
double SineOfTurns(double turns) {
    // Folds the turn so that x stays within a quarter turn of 0, where the short series is exact
    // enough. For 0.25 turns, shifted is 1, the fraction 0 and x half of pi, which gives 1; for
    // 0.75 turns x is minus half of pi. The cast to int limits the turns to about two thousand
    // million.
    const double shifted = turns + 0.75;
    const double fraction = shifted - static_cast<int>(shifted);
    const double x = (std::abs(fraction - 0.5) - 0.25) * 2 * std::numbers::pi;
    const double square = x * x;
    return x * (1 - square * (1. / 6 - square * (1. / 120 - square * (1. / 5040 - square * (1. / 362880)))));
}

/*  The pitch of a tone, sample by sample.  */
class Glide {
public:
    // The pitch is multiplied by the same factor at each sample, so it moves by equal musical
    // intervals in equal times. Both pitches must be above 0.
    explicit Glide(const SoundTone& tone)
        : pitch_(tone.pitch)
        , last_(tone.to)
        , step_(std::pow(tone.to / tone.pitch, 1 / (tone.slide * soundRate)))
        , left_(static_cast<size_t>(std::ceil(tone.slide * soundRate))) {}

    double Next() {
        const double now = pitch_;
        // The last step sets the goal itself, so the rounding errors of many multiplications do
        // not stay in the pitch.
        if (left_ > 0) pitch_ = --left_ == 0 ? last_ : pitch_ * step_;
        return now;
    }

private:
    double pitch_;
    double last_;
    double step_;
    size_t left_;
};

// A smooth curve that starts and ends level: half way through the attack it gives 0.25 times 2,
// which is 0.5.
double Rise(const SoundTone& tone, double time) {
    const double risen = std::min(time / tone.attack, 1.0);
    return risen * risen * (3 - 2 * risen);
}

/*  Which share of its fall is over, and what is left of the sound then.  */
double Fallen(const SoundTone& tone, double time) { return std::max(time - tone.attack - tone.hold, 0.0) / tone.fall; }
double Left(double fallen) {
    // Without the limit at 0 the even power would let the sound grow again after its end. Half way
    // through the fall 0.5 to the fourth is left, about 0.06.
    const double left = std::max(1 - fallen, 0.0);
    return left * left * left * left;
}

// Works in blocks: first what must be computed in order, the phase and the envelope, then each
// partial over the whole block in a simple loop.
void AddWave(const SoundTone& tone, std::span<double> out) {
    Glide pitch(tone);
    double phase = 0;
    std::array<double, toneBlock> phases, rise, fallen;
    for (size_t from = 0; from < out.size(); from += toneBlock) {
        const size_t count = std::min(toneBlock, out.size() - from);
        for (size_t i = 0; i < count; ++i) {
            const double time = static_cast<double>(from + i) / soundRate;
            phases[i] = phase;
            // Adding up the phase keeps the wave unbroken while the pitch glides; time multiplied
            // by the current pitch would jump.
            phase += pitch.Next() / soundRate;
            rise[i] = Rise(tone, time) * tone.gain;
            fallen[i] = Fallen(tone, time);
        }
        for (const SoundTone::Partial& partial : tone.partials) {
            const double top = partial.ratio * std::max(tone.pitch, tone.to);
            // A partial is left out for the whole tone if it would ever reach 8000 hertz: at a
            // steady 440, the 18th (7920) sounds and the 19th (8360) does not. One that has died
            // away at the start of a block stays silent, as fallen never shrinks.
            if (top >= highestPartial || fallen[0] * partial.speed >= 1) continue;
            // A partial at the dark frequency keeps half its amount, one at twice that a fifth.
            const double amount = partial.amount / (1 + top / tone.dark * (top / tone.dark));
            double* const target = out.data() + from;
            for (size_t i = 0; i < count; ++i)
                target[i] +=
                    amount * SineOfTurns(partial.ratio * phases[i]) * rise[i] * Left(fallen[i] * partial.speed);
        }
    }
}

/*  White noise through a band filter and a low one, whose corner is the pitch.  */
void AddNoise(const SoundTone& tone, std::span<double> out) {
    Glide pitch(tone);
    uint32_t random = tone.seed;
    double low = 0, band = 0, low2 = 0, band2 = 0;
    for (size_t i = 0; i < out.size(); ++i) {
        // Wraps around at 32 bits on purpose; below, the number is scaled to the range from -1 to
        // just under 1.
        random = random * 1664525u + 1013904223u;
        // The limit of 7000 hertz keeps this factor below 1. Much higher pitches would make the
        // filters unstable, and their values would grow without end.
        const double corner = 2 * std::sin(std::numbers::pi * std::min(pitch.Next(), highestNoise) / soundRate);
        low += corner * band;
        band += corner * (random / 2147483648.0 - 1 - low - band);
        low2 += corner * band2;
        band2 += corner * (band - low2 - 1.2 * band2);
        const double time = static_cast<double>(i) / soundRate;
        out[i] += low2 * Rise(tone, time) * Left(Fallen(tone, time)) * tone.gain;
    }
}

/*  Gives back what it was fed so many samples ago.  */
class DelayLine {
public:
    explicit DelayLine(size_t samples)
        : past_(samples) {}
    double Oldest() const { return past_[at_]; }
    void Feed(double sample) {
        // Overwrites the oldest sample, so Oldest must be asked before Feed.
        past_[at_] = sample;
        if (++at_ == past_.size()) at_ = 0;
    }

private:
    std::vector<double> past_;
    size_t at_ = 0;
};

/*  What a small room answers: four echoes that repeat, and two filters that make a cloud of them.  */
class SmallRoom {
public:
    double Answer(double sample) {
        soft_ += 0.3 * (sample - soft_);
        double cloud = 0;
        for (DelayLine& echo : echoes_) {
            // Each echo feeds itself with 0.62 of what it gave before, so after three rounds about
            // 0.24 is left. The delays are different primes, which keeps the echoes from falling
            // together often.
            const double heard = soft_ + 0.62 * echo.Oldest();
            echo.Feed(heard);
            cloud += heard / 4;
        }
        for (DelayLine& filter : filters_) {
            // An all-pass filter: it spreads the sound in time but leaves the strength of its
            // frequencies alone. The output is needed for what is fed back, so it comes first.
            const double out = filter.Oldest() - 0.6 * cloud;
            filter.Feed(cloud + 0.6 * out);
            cloud = out;
        }
        return cloud;
    }

private:
    double soft_ = 0;
    std::array<DelayLine, 4> echoes_{DelayLine(1117), DelayLine(1277), DelayLine(1423), DelayLine(1553)};
    std::array<DelayLine, 2> filters_{DelayLine(211), DelayLine(83)};
};

}

size_t SoundTone::Samples() const { return SamplesIn(attack + hold + fall); }

size_t CountSamples(std::span<const SoundTone> tones) {
    size_t end = 0;
    // Rounds start and length separately, just as Synthesise does when it cuts out a tone's place;
    // rounding their sum could make the buffer a sample too short.
    for (const SoundTone& tone : tones) end = std::max(end, SamplesIn(tone.at) + tone.Samples());
    return end + SamplesIn(ringing);
}

std::vector<float> Synthesise(std::span<const SoundTone> tones, double room, double gain) {
    std::vector<double> mix(CountSamples(tones));
    for (const SoundTone& tone : tones) {
        const auto place = std::span(mix).subspan(SamplesIn(tone.at), tone.Samples());
        if (tone.partials.empty())
            AddNoise(tone, place);
        else
            AddWave(tone, place);
    }
    SmallRoom echo;
    const size_t tail = SamplesIn(ringing);
    const size_t fade = mix.size() - tail;
    std::vector<float> sound(mix.size());
    for (size_t i = 0; i < mix.size(); ++i) {
        // Full strength up to the end of the last tone, then down over the ringing: half way
        // through it, left is 0.5 and its square lets a quarter through. So the echo does not
        // break off with a click.
        const double left = i < fade ? 1 : 1 - static_cast<double>(i - fade) / static_cast<double>(tail);
        sound[i] = static_cast<float>((mix[i] + room * echo.Answer(mix[i])) * left * left * gain);
    }
    return sound;
}

}
