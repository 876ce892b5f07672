/*
 * Checks the mixer mostly by playing clips of one constant level, so that volumes, fades and
 * endings can be read off the samples as plain numbers. Where a test has called Listen, time
 * passes through Hear, which mixes a stretch of samples and then moves the clock on by the same
 * stretch. The first test never listens and moves the clock alone. The last one hands the mixer to
 * an SDL device, which takes samples while the test goes on playing, stopping and muting. Tests
 * with a MIDI track measure energy instead, since notes have no fixed level.
 */
#include "engine/sound/SoundMixer.h"

#include "engine/Play.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/SoundTrack.h"
#include "engine/sound/Synthesis.h"

#include <SDL.h>

namespace engine {
namespace {

/*  Stays at one level for its whole length, so that what the mixer does to it can be read from the samples.  */
class LevelClip : public SoundClip {
public:
    LevelClip(float level, double length, float importance = 0)
        : SoundClip("level", length)
        , level_(level)
        , importance_(importance) {}

    float Importance() const override { return importance_; }
    // Both arguments are ignored: the stream starts with the clip's whole length and ends after
    // it, whatever the caller asks for.
    std::unique_ptr<SoundStream> Open(size_t, bool) override {
        struct Stream : SoundStream {
            float level = 0;
            size_t left = 0;
            size_t Read(std::span<float> stereo) override {
                // A span of 2n floats holds n pairs of left and right. With 100 pairs left and
                // room for 256, 200 floats are written, 100 is returned and the rest of the span
                // stays untouched.
                const size_t count = std::min(left, stereo.size() / 2);
                std::ranges::fill(stereo.first(2 * count), level);
                left -= count;
                return count;
            }
            // Takes off no more than is left, because the unsigned count would otherwise wrap
            // round to a huge number.
            void Skip(size_t pairs) override { left -= std::min(left, pairs); }
        };
        auto stream = std::make_unique<Stream>();
        stream->level = level_;
        stream->left = static_cast<size_t>(Length() * soundRate);
        return stream;
    }

private:
    float level_;
    float importance_;
};

Shared<SoundClip> Level(float level, double length, float importance = 0) {
    return MakeShared<LevelClip>(level, length, importance);
}

class SoundMixerTest : public testing::Test {
protected:
    /*  Time passes, and is listened to.  */
    std::vector<float> Hear(double seconds) {
        // No time passes here. What the test has just changed has to reach the samples mixed
        // below.
        mixer.Advance(0);
        mixer.Settle();
        // The cast cuts to whole pairs before doubling, so the buffer never ends in half a pair.
        std::vector<float> stereo(2 * static_cast<size_t>(seconds * soundRate));
        mixer.Mix(stereo);
        mixer.Advance(seconds);
        return stereo;
    }
    // Compares samples two places apart, which belong to the same channel. A hard cut from 0.5 to
    // 0 would give 0.5, a fade only a small step.
    static float LargestStep(const std::vector<float>& stereo) {
        float most = 0;
        for (size_t i = 2; i < stereo.size(); ++i) most = std::max(most, std::abs(stereo[i] - stereo[i - 2]));
        return most;
    }

    SoundMixer mixer;
};

TEST_F(SoundMixerTest, WithoutAListenerClipsLastAsLongAsTheyAre) {
    const SoundVoice once = mixer.Play(Level(1, 2), "Sound");
    const SoundVoice loops = mixer.Play(Level(1, 2), "Music", 1, true);
    // The ten paused seconds must not count: 1.9 and 0.2 make 2.1, just past the two seconds of
    // the clip.
    mixer.Advance(1.9);
    EXPECT_TRUE(mixer.IsPlaying(once));
    mixer.SetPaused(true);
    mixer.Advance(10);
    EXPECT_TRUE(mixer.IsPlaying(once));
    mixer.SetPaused(false);
    mixer.Advance(0.2);
    EXPECT_FALSE(mixer.IsPlaying(once));
    EXPECT_TRUE(mixer.IsPlaying(loops));
    mixer.Stop(loops);
    EXPECT_FALSE(mixer.IsPlaying(loops));
    EXPECT_FALSE(mixer.IsPlaying(SoundVoice()));
    EXPECT_FALSE(mixer.IsPlaying(mixer.Play(nullptr, "Sound")));
}

TEST_F(SoundMixerTest, AddsUpWhatOverlapsAtTheVolumesOfItsGroups) {
    mixer.Listen();
    mixer.Play(Level(0.4f, 9), "Music");
    mixer.Play(Level(0.2f, 9), "Sound", 0.5f);
    mixer.Play(Level(0.1f, 0.1), "Sound");
    // 0.4 + 0.2 * 0.5 + 0.1 = 0.6. By the next reading, at 0.15 seconds, the short clip has ended
    // and 0.5 remains.
    EXPECT_FLOAT_EQ(Hear(0.05).back(), 0.6f);
    EXPECT_FLOAT_EQ(Hear(0.1).back(), 0.5f);

    // Has to mean full silence: a ten-thousandth of 0.4 left over would already fail the
    // comparison with 0.1.
    mixer.SetGroupVolume("Music", -80);
    EXPECT_FLOAT_EQ(Hear(0.1).back(), 0.1f);
    EXPECT_EQ(mixer.GroupVolume("Music"), -80);
    EXPECT_EQ(mixer.GroupVolume("Sound"), 0);
    // This many decibels halve the level, so 0.4 becomes 0.2 and the sum 0.3.
    mixer.SetGroupVolume("Music", -6.0206f);
    EXPECT_NEAR(Hear(0.1).back(), 0.3f, 1e-4);
    mixer.SetGroupVolume("Music", -80);
    // Brings the time heard to 8.95 seconds. The last sample of the next 0.1 lies past the nine
    // seconds of the clip, so it is 0 although the volume is back.
    Hear(8.6);
    mixer.SetGroupVolume("Music", 0);
    EXPECT_EQ(Hear(0.1).back(), 0) << "goes on while it is not heard";
}

TEST_F(SoundMixerTest, NeitherStopNorPauseNorMuteClicks) {
    mixer.Listen();
    const SoundVoice voice = mixer.Play(Level(0.5f, 9), "Music");
    Hear(0.1);
    // Each change flips the level between 0.5 and 0, which the loop relies on. Stop has to be
    // last, as nothing brings its voice back.
    const std::function<void()> changes[] = {
        [&] { mixer.SetPaused(true); },
        [&] { mixer.SetPaused(false); },
        [&] { mixer.SetGroupVolume("Music", -80); },
        [&] { mixer.SetGroupVolume("Music", 0); },
        [&] { mixer.SetVolume(voice, 0); },
        [&] { mixer.SetVolume(voice, 1); },
        [&] { mixer.Stop(voice); },
    };
    float level = 0.5f;
    for (const auto& change : changes) {
        change();
        const std::vector<float> sound = Hear(0.1);
        level = 0.5f - level;
        // Steps below 0.005 mean that a change of 0.5 is spread over more than 100 pairs, yet it
        // must be complete within 0.1 seconds.
        EXPECT_LT(LargestStep(sound), 0.005f);
        EXPECT_FLOAT_EQ(sound.back(), level);
    }
}

TEST_F(SoundMixerTest, ManySoundsStayBelowFullScaleAndTheLeastImportantGoes) {
    mixer.Listen();
    const SoundVoice music = mixer.Play(Level(0.5f, 9, 9), "Music");
    const SoundVoice tick = mixer.Play(Level(0.5f, 9, -1), "Sound");
    // With the music and the tick this asks for one voice more than the limit, so the last tap has
    // to push one out.
    std::vector<SoundVoice> taps;
    while (taps.size() < SoundMixer::mostVoices - 1) taps.push_back(mixer.Play(Level(0.5f, 9, 0), "Sound"));
    EXPECT_FALSE(mixer.IsPlaying(tick));
    EXPECT_TRUE(mixer.IsPlaying(taps[0]));
    // A sound less important than all that play gets no place. One of equal importance does, and
    // the oldest among its equals goes.
    EXPECT_FALSE(mixer.IsPlaying(mixer.Play(Level(0.5f, 9, -1), "Sound")));
    EXPECT_TRUE(mixer.IsPlaying(mixer.Play(Level(0.5f, 9, 0), "Sound")));
    EXPECT_FALSE(mixer.IsPlaying(taps[0]));
    EXPECT_TRUE(mixer.IsPlaying(taps[1]));
    EXPECT_TRUE(mixer.IsPlaying(music));
    EXPECT_LT(Hear(0.1).back(), 1);
}

TEST_F(SoundMixerTest, ClipsAreLetGoWhenTheyHaveEnded) {
    mixer.Listen();
    // A weak pointer does not keep the clip alive, so once the block has ended only the mixer can.
    std::weak_ptr<SoundClip> left;
    {
        const auto clip = Level(0.5f, 0.1);
        left = clip;
        mixer.Play(clip, "Sound");
    }
    Hear(0.2);
    // The clip need not go at once: up to 1000 rounds are allowed, and the loop ends as soon as it
    // is gone.
    for (int i = 0; i < 1000 && !left.expired(); ++i) {
        mixer.Advance(0);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(left.expired());
}

// The mean of the squares: a steady 0.5 gives 0.25 and silence exactly 0, whatever the length. The
// span must not be empty, or it divides by zero.
float Energy(std::span<const float> sound) {
    float energy = 0;
    for (const float sample : sound) energy += sample * sample;
    return energy / static_cast<float>(sound.size());
}

TEST_F(SoundMixerTest, MusicPlaysRingsOutAndRepeats) {
    mixer.Listen();
    const auto track = MakeShared<SoundTrack>("four-seconds", 4, "tests/engine/sound/four-seconds.mid");
    const SoundVoice voice = mixer.Play(track, "Music");
    EXPECT_GT(Energy(Hear(3.95)), 1e-4f);
    mixer.Stop(voice);
    EXPECT_FALSE(mixer.IsPlaying(voice));
    EXPECT_GT(Energy(Hear(0.1)), 0) << "the last notes ring on";
    Hear(5);
    EXPECT_EQ(Energy(Hear(0.1)), 0);

    mixer.Play(track, "Music", 1, true);
    // Goes past the four seconds of the track, so what is heard next comes from its repetition.
    Hear(4.1);
    EXPECT_GT(Energy(Hear(3)), 1e-4f);
}

TEST_F(SoundMixerTest, MusicGoesOnWhileItIsOff) {
    mixer.Listen();
    const auto track = MakeShared<SoundTrack>("four-seconds", 4, "tests/engine/sound/four-seconds.mid");
    mixer.SetGroupVolume("Music", -80);
    mixer.Play(track, "Music");
    Hear(1);
    mixer.SetGroupVolume("Music", 0);
    EXPECT_GT(Energy(Hear(1)), 1e-4f);
    Hear(5);
    EXPECT_EQ(Energy(Hear(0.1)), 0) << "has not begun anew";
}

TEST_F(SoundMixerTest, WhatIsMissingIsSilenceAndALine) {
    const LogLines log;
    mixer.Listen();
    // The clip still lasts its two seconds by the clock, though its file cannot be read.
    const SoundVoice voice = mixer.Play(MakeShared<SoundTrack>("lost", 2, "nowhere/lost.mid"), "Music");
    EXPECT_EQ(Energy(Hear(1)), 0);
    EXPECT_TRUE(mixer.IsPlaying(voice));
    Hear(1);
    EXPECT_FALSE(mixer.IsPlaying(voice));
    EXPECT_FALSE(mixer.IsPlaying(mixer.Play(Level(1, 1), "Speech")));
    EXPECT_EQ(mixer.GroupVolume("Speech"), std::nullopt);
    // The group is named twice, once for Play and once for GroupVolume.
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("nowhere/lost.mid"), HasSubstr("Speech"), HasSubstr("Speech")));
}

TEST_F(SoundMixerTest, ADeviceTakesItsSamplesWhileTheGamePlays) {
    // Must be set before the device opens. With the dummy driver no sound hardware is needed.
    SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    const SoundDevice device(mixer);
    ASSERT_TRUE(device.IsOpen());
    SoundVoice last;
    for (int frame = 0; frame < 60; ++frame) {
        last = mixer.Play(Level(0.1f, 0.05), "Sound");
        if (frame % 3 == 0) mixer.Stop(last);
        mixer.SetGroupVolume("Sound", frame % 2 ? 0 : -80);
        mixer.Advance(0.005);
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    // The last frame, 59, is no multiple of three, so its voice was not stopped and has to end by
    // the clock: 0.105 seconds have passed for a clip of 0.05.
    mixer.Advance(0.1);
    EXPECT_FALSE(mixer.IsPlaying(last));
}

}
}
