/*
 * Reads short sounds from Json, renders them to samples and plays those back. ReadSoundEffects has
 * ReadEffect make a recipe of each effect, with one tone per voice in each variant. NextVariant
 * chooses a variant, and Open then delivers its stream, rendering it at the first opening. Streams
 * of a variant share its samples, and each keeps its own place in them.
 */
#include "engine/sound/SoundEffect.h"

#include "engine/Log.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr double longestTone = 30;

class EffectStream : public SoundStream {
public:
    EffectStream(std::shared_ptr<const std::vector<int16_t>> samples, bool loop)
        : samples_(std::move(samples))
        , loop_(loop) {}

    size_t Read(std::span<float> stereo) override {
        size_t done = 0;
        for (; done < stereo.size() / 2; ++done) {
            if (at_ == samples_->size()) {
                if (!loop_) break;
                at_ = 0;
            }
            // One channel is stored, so both sides get the same sample; 32767 is the scale by
            // which Open multiplied.
            stereo[2 * done] = stereo[2 * done + 1] = static_cast<float>((*samples_)[at_++]) / 32767;
        }
        return done;
    }

    void Skip(size_t pairs) override {
        at_ += pairs;
        // A loop wraps round: at 90 of 100 samples, 30 more lead to 20. Without one the place
        // stops at the end, where Read gives 0 pairs.
        at_ = loop_ ? at_ % samples_->size() : std::min(at_, samples_->size());
    }

private:
    std::shared_ptr<const std::vector<int16_t>> samples_;
    size_t at_ = 0;
    bool loop_;
};

/*  "A4" is 440, "Bb3" 233.08.  */
double HertzOfNote(std::string_view note) {
    static constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7}; /* A to G, above C */
    const bool flat = note.size() == 3 && note[1] == 'b';
    const bool known =
        (note.size() == 2 || flat) && note[0] >= 'A' && note[0] <= 'G' && note.back() >= '0' && note.back() <= '9';
    if (!known) throw JsonError(Format("\"{0}\" is no note", note));
    // Keys count in semitones, with A4 at 9 + 12 * 5 = 69. Bb3 is 11 - 1 + 12 * 4 = 58, eleven
    // below; twelve keys double the pitch.
    const int key = steps[note[0] - 'A'] - (flat ? 1 : 0) + 12 * (note.back() - '0' + 1);
    return 440 * std::pow(2, (key - 69) / 12.);
}

/*  A number of hertz, a note, or "#2": the second note of the variant.  */
double ReadPitch(const Json& pitch, const Json& notes) {
    if (pitch.IsNumber()) return pitch.Number();
    const std::string& text = pitch.Text();
    if (!text.starts_with('#')) return HertzOfNote(text);
    // "#2" gives place 1. "#0" wraps to a huge place and other lengths give notes.Size(), so the
    // check below turns both away.
    const size_t place = text.size() == 2 ? static_cast<size_t>(text[1] - '1') : notes.Size();
    if (place >= notes.Size()) throw JsonError(Format("there is no note {0}", text));
    return HertzOfNote(notes[place].Text());
}

std::vector<SoundTone::Partial> ReadWave(const Json& waves, const std::string& name) {
    // Noise is told by its lack of partials, so a named wave without any must be an error below.
    if (name == "noise") return {};
    std::vector<SoundTone::Partial> partials;
    for (const Json& partial : waves[name].Elements())
        partials.push_back({partial[0].Number(1), partial[1].Number(1), partial[2].Number(1)});
    if (partials.empty() || std::ranges::min(partials, {}, &SoundTone::Partial::ratio).ratio <= 0)
        throw JsonError(Format("there is no wave \"{0}\"", name));
    return partials;
}

SoundTone ReadTone(const Json& voice, const Json& waves, const Json& notes) {
    SoundTone tone;
    tone.partials = ReadWave(waves, voice["wave"].Text());
    tone.pitch = ReadPitch(voice["pitch"], notes);
    tone.to = voice.Has("to") ? ReadPitch(voice["to"], notes) : tone.pitch;
    tone.at = voice["at"].Number();
    tone.attack = voice["attack"].Number(0.002);
    tone.hold = voice["hold"].Number();
    tone.fall = voice["fall"].Number();
    const double length = tone.attack + tone.hold + tone.fall;
    // By default the pitch slides through the whole tone: attack 0.002, hold 0.1 and fall 0.3 make
    // 0.402 seconds.
    tone.slide = voice["slide"].Number(length);
    tone.gain = voice["gain"].Number(1);
    tone.dark = voice["dark"].Number(4000);
    const bool possible = tone.pitch > 0 && tone.to > 0 && tone.at >= 0 && tone.attack > 0 && tone.hold >= 0 &&
                          tone.fall > 0 && tone.slide > 0 && tone.slide <= longestTone && tone.dark > 0 &&
                          tone.at + length <= longestTone;
    if (!possible) throw JsonError("a pitch or a time is impossible");
    return tone;
}

SoundEffectRecipe ReadEffect(const std::string& name, const Json& effect, const Json& file) {
    const Json* const group = file["groups"].Find(effect["group"].Text());
    if (!group) throw JsonError(Format("there is no group \"{0}\"", effect["group"].Text()));
    SoundEffectRecipe recipe;
    recipe.name = name;
    recipe.room = effect["room"].Number(0.25);
    recipe.gain = effect["gain"].Number(1);
    recipe.loudness = (*group)["loudness"].Number();
    recipe.run = effect["run"].Number();
    recipe.apart = effect["apart"].Number((*group)["apart"].Number());
    recipe.most = static_cast<size_t>(effect["most"].Whole((*group)["most"].Whole(1)));

    const Json::Items& voices = effect["voices"].Elements();
    for (size_t variant = 0; variant < std::max<size_t>(effect["notes"].Size(), 1); ++variant) {
        std::vector<SoundTone>& tones = recipe.variants.emplace_back();
        for (const Json& voice : voices) {
            tones.push_back(ReadTone(voice, file["waves"], effect["notes"][variant]));
            // Within a variant no two voices share a seed: the second voice of the third variant
            // gets 1 + 7 + 2 = 10.
            tones.back().seed = static_cast<uint32_t>(1 + 7 * (tones.size() - 1) + variant);
        }
    }
    return recipe;
}

}

// The base is built first, while recipe is still whole; made_ must ask recipe_, as recipe has been
// moved from by then. The length of the first variant stands for all.
SoundEffect::SoundEffect(SoundEffectRecipe recipe)
    : SoundClip(recipe.name, static_cast<double>(CountSamples(recipe.variants[0])) / soundRate)
    , recipe_(std::move(recipe))
    , made_(recipe_.variants.size()) {}

std::vector<float> SoundEffect::Render(size_t variant) const {
    return Synthesise(recipe_.variants[variant], recipe_.room, recipe_.gain);
}

std::optional<size_t> SoundEffect::NextVariant(double now, size_t sounding) {
    const double silence = now - lastHeard_;
    // A refused call leaves lastHeard_ and turn_ as they were. The first call finds endless
    // silence, so apart cannot refuse it.
    if (sounding >= recipe_.most || silence < recipe_.apart) return {};
    lastHeard_ = now;
    const size_t count = recipe_.variants.size();
    const bool climbs = recipe_.run > 0;
    if (climbs && silence >= recipe_.run) turn_ = 0;
    const size_t variant = turn_;
    // With three variants, a climb goes 0, 1, 2, 2 and begins again at 0 after run seconds of
    // silence; taking turns goes 0, 1, 2, 0.
    turn_ = climbs ? std::min(turn_ + 1, count - 1) : (turn_ + 1) % count;
    return variant;
}

std::unique_ptr<SoundStream> SoundEffect::Open(size_t variant, bool loop) {
    // Each variant is rendered once and kept as 16-bit samples, half the size of floats. Clamping
    // first keeps loud samples in range: 1.5 becomes 32767.
    std::shared_ptr<const Samples>& made = made_[variant];
    if (!made) {
        Samples samples;
        for (const float sample : Render(variant))
            samples.push_back(static_cast<int16_t>(std::lround(std::clamp(sample, -1.f, 1.f) * 32767)));
        made = std::make_shared<const Samples>(std::move(samples));
    }
    return std::make_unique<EffectStream>(made, loop);
}

std::vector<Shared<SoundEffect>> ReadSoundEffects(const Json& file, std::string_view fileName) {
    std::vector<Shared<SoundEffect>> effects;
    for (const auto& [name, effect] : file["effects"].Members()) {
        // Catching inside the loop lets the other effects of the file load.
        try {
            effects.push_back(MakeShared<SoundEffect>(ReadEffect(name, effect, file)));
        } catch (const JsonError& error) {
            Log::Error("[Sound] {0}: the effect \"{1}\" stays silent: {2}", fileName, name, error.what());
        }
    }
    return effects;
}

}
