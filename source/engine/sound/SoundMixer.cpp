/*
 * Plays clips as voices and mixes them into the stereo buffer that the device asks for. The state
 * of a voice passes it from one side to the next: Play sets Asked, Prepare opens the stream in the
 * background and sets Ready, MixSlice sets Done when the voice has ended or faded out, and Prepare
 * frees it again. Advance must be called regularly, since it moves the clock, hands volumes to the
 * mixing side and wakes the background for voices that are done.
 */
#include "engine/sound/SoundMixer.h"

#include "engine/Log.h"
#include "engine/sound/Synthesis.h"
#include "engine/values/Maths.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {

namespace {

constexpr size_t sliceSize = 256;   /* pairs of samples */
constexpr float fadeLength = 0.01f; /* seconds from nothing to full volume: quick, and without a click */
constexpr double seam = 0.1;        /* a clip so near its end has said all */
constexpr float offLevel = -80;     /* decibels */

/*  Leaves what is not loud as it is, and bends the rest so that it stays below 1.  */
float LimitSample(float sample) {
    constexpr float loud = 0.7f;
    // 1.0 is over by 1 and gives 0.7 + 0.3 * 1 / 2 = 0.85; -1.3 gives -0.9.
    const float over = (std::abs(sample) - loud) / (1 - loud);
    if (over <= 0) return sample;
    return std::copysign(loud + (1 - loud) * over / (1 + over), sample);
}

}

SoundMixer::~SoundMixer() {
    quits_ = true;
    WakeBackground();
    if (background_.joinable()) background_.join();
}

SoundVoice SoundMixer::Play(const Shared<SoundClip>& clip, std::string_view groupName, float volume, bool loop) {
    const Group* const group = FindGroup(groupName);
    if (!clip || !group) return {};
    const auto same = [&](const Voice& voice) { return voice.playing && voice.clip == clip; };
    const auto variant = clip->NextVariant(now_, static_cast<size_t>(std::ranges::count_if(voices_, same)));
    // FindPlace may end another voice, so it is asked only once the clip has agreed to play.
    Voice* const voice = variant ? FindPlace(clip->Importance()) : nullptr;
    if (!voice) return {};

    voice->clip = clip;
    voice->group = group;
    voice->number = ++lastNumber_;
    voice->variant = *variant;
    voice->ends = loop ? std::numeric_limits<double>::infinity() : now_ + clip->Length();
    voice->volume = volume;
    voice->loop = loop;
    voice->playing = true;
    voice->wanted = volume * group->gain;
    voice->stopped = false;
    // Below 0 means that nothing was heard yet: Add then starts at the wanted volume at once,
    // without fading in.
    voice->reached = -1;
    voice->unheard = 0;
    if (heard_) {
        // Set last, since from here on the background may read the voice. Unless heard_ is set,
        // the voice stays Free and just runs by the clock.
        voice->state = State::Asked;
        WakeBackground();
    }
    SoundVoice playing;
    playing.place_ = static_cast<size_t>(voice - voices_.data());
    playing.number_ = voice->number;
    return playing;
}

void SoundMixer::Stop(SoundVoice playing) {
    Voice* const voice = Find(playing);
    if (!voice || !voice->playing) return;
    voice->playing = false;
    // A clip in its last 0.1 seconds may ring out; a loop has no end of its own and is always
    // faded.
    if (voice->ends - now_ > seam) voice->stopped = true;
}

void SoundMixer::SetVolume(SoundVoice playing, float volume) {
    if (Voice* const voice = Find(playing)) voice->volume = volume;
}

bool SoundMixer::IsPlaying(SoundVoice playing) const {
    const Voice& voice = voices_[playing.place_];
    return voice.playing && voice.number == playing.number_;
}

void SoundMixer::SetGroupVolume(std::string_view name, float decibels) {
    Group* const group = FindGroup(name);
    if (!group) return;
    group->decibels = decibels;
    // -20 gives 0.1. From -80 down the gain is exactly 0, which lets Add pass over the stream.
    group->gain = decibels <= offLevel ? 0 : std::pow(10.f, decibels / 20);
}

std::optional<float> SoundMixer::GroupVolume(std::string_view name) {
    const Group* const group = FindGroup(name);
    return group ? std::optional(group->decibels) : std::nullopt;
}

void SoundMixer::Advance(double seconds) {
    if (!paused_) now_ += seconds;
    bool over = false;
    for (Voice& voice : voices_) {
        if (!voice.clip) continue;
        const float volume = voice.volume * voice.group->gain;
        voice.wanted = volume;
        if (now_ >= voice.ends) voice.playing = false;
        // Add does not read an unheard stream, so without this a silent voice past its end would
        // never be done.
        if (!voice.playing && volume == 0) voice.stopped = true;
        const State state = voice.state;
        over |= state == State::Done;
        // The clip must stay until the voice is Free, because Prepare still uses it while the
        // state is Asked.
        if (state == State::Free && !voice.playing) voice.clip.reset();
    }
    if (over) WakeBackground();
}

SoundMixer::Group* SoundMixer::FindGroup(std::string_view name) {
    const auto group = std::ranges::find(groups_, name, &Group::name);
    if (group != groups_.end()) return &*group;
    Log::Warning("[Sound] There is no group \"{0}\"", name);
    return nullptr;
}

SoundMixer::Voice* SoundMixer::Find(SoundVoice playing) {
    Voice& voice = voices_[playing.place_];
    return voice.clip && voice.number == playing.number_ ? &voice : nullptr;
}

/*  A free voice. If too many play already, the least important of them ends, the oldest of equals.  */
SoundMixer::Voice* SoundMixer::FindPlace(float importance) {
    Voice* free = nullptr;
    Voice* least = nullptr;
    size_t count = 0;
    const auto rank = [](const Voice& voice) { return std::pair(voice.clip->Importance(), voice.number); };
    for (Voice& voice : voices_) {
        if (!voice.playing) {
            if (voice.state == State::Free) free = &voice;
            continue;
        }
        ++count;
        if (!least || rank(voice) < rank(*least)) least = &voice;
    }
    if (count < mostVoices) return free;
    // On equal importance the new clip wins. The voice it ends still needs its place to fade out,
    // so the new one gets another, or none if all are taken.
    if (importance < least->clip->Importance()) return nullptr;
    least->playing = false;
    least->stopped = true;
    return free;
}

void SoundMixer::WakeBackground() {
    if (!background_.joinable()) {
        if (quits_) return;
        background_ = std::thread([this] { RunBackground(); });
    }
    ++calls_;
    calls_.notify_one();
}

void SoundMixer::RunBackground() {
    while (!quits_) {
        // Read before the pass, so that a wake during it changes calls_ and the wait returns at
        // once.
        const int calls = calls_;
        for (Voice& voice : voices_) Prepare(voice);
        calls_.wait(calls);
    }
}

/*  Makes the stream of a voice that begins, and frees that of one that has ended.  */
void SoundMixer::Prepare(Voice& voice) {
    const State state = voice.state;
    if (state == State::Asked) {
        Guard("[Sound] " + voice.clip->Name(), [&] { voice.stream = voice.clip->Open(voice.variant, voice.loop); });
        // The stream must be in place before Ready, when the mixing side may use it. Without a
        // stream the voice is silent until its time is up.
        voice.state = voice.stream ? State::Ready : State::Free;
        voice.state.notify_all();
    } else if (state == State::Done) {
        voice.stream.reset();
        voice.state = State::Free;
    }
}

void SoundMixer::Settle() {
    for (Voice& voice : voices_) voice.state.wait(State::Asked);
}

void SoundMixer::Mix(std::span<float> stereo) {
    std::ranges::fill(stereo, 0.f);
    while (!stereo.empty()) {
        const auto slice = stereo.first(std::min(stereo.size(), 2 * sliceSize));
        MixSlice(slice);
        stereo = stereo.subspan(slice.size());
    }
}

void SoundMixer::MixSlice(std::span<float> stereo) {
    // The share of a full fade that fits in this slice: at 48000 pairs a second, 256 / 480 = 0.53,
    // so a fade takes two slices.
    const float step = static_cast<float>(stereo.size() / 2) / (fadeLength * soundRate);
    const float from = open_;
    open_ = MoveTowards(from, paused_ ? 0 : 1, step);
    // Once faded out for a pause, streams are not read and go on later from the same place.
    if (from == 0 && open_ == 0) return;
    for (Voice& voice : voices_)
        if (voice.state == State::Ready && !Add(voice, stereo, step)) voice.state = State::Done;
    for (size_t i = 0; i < stereo.size(); ++i) {
        const float share = static_cast<float>(i) / static_cast<float>(stereo.size());
        stereo[i] = LimitSample(stereo[i] * engine::Mix(from, open_, share));
    }
}

/*  False when nothing more will come of the voice. An inaudible one costs nothing.  */
bool SoundMixer::Add(Voice& voice, std::span<float> stereo, float step) {
    const bool stopped = voice.stopped;
    const float wanted = stopped ? 0 : voice.wanted.load();
    const float from = voice.reached < 0 ? wanted : voice.reached;
    voice.reached = MoveTowards(from, wanted, step);
    if (from == 0 && voice.reached == 0) {
        // Only counted here, then skipped in one go when the voice is heard again, so that it is
        // where it would have been.
        voice.unheard += stereo.size() / 2;
        return !stopped;
    }
    if (voice.unheard > 0) voice.stream->Skip(std::exchange(voice.unheard, 0));

    std::array<float, 2 * sliceSize> samples;
    const size_t count = 2 * voice.stream->Read(std::span(samples).first(stereo.size()));
    // The volume moves evenly from sample to sample, so that a change makes no audible step
    // between slices.
    const float growth = (voice.reached - from) / static_cast<float>(stereo.size());
    for (size_t i = 0; i < count; ++i) stereo[i] += samples[i] * (from + growth * static_cast<float>(i));
    return count == stereo.size();
}

}
