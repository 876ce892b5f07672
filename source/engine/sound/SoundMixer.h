/*  The audio mixer. Clips play for their length whether or not there is a device: the game's clock decides what
    still plays, and samples are made and mixed only if somebody listens.

        const SoundVoice voice = mixer.Play(clip, "Music");
        mixer.SetGroupVolume("Music", -80);               // decibels: 0 is on, -80 off

    Everything but Mix belongs to the main thread. Mix is called by the device's own thread; neither waits for the
    other. Volumes that the main thread sets are heard from the next Advance on.  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/sound/SoundClip.h"

#include <array>
#include <atomic>
#include <thread>

namespace engine {

/*  One playing of a clip. Once it has ended, whatever is done with it does nothing.  */
class SoundVoice {
    friend class SoundMixer;
    size_t place_ = 0;
    uint64_t number_ = 0;
};

class SoundMixer : public EnginePart<SoundMixer> {
public:
    static constexpr size_t mostVoices = 24; /* with more, the least important goes */

    ~SoundMixer();

    /*  Somebody calls Mix from now on. See SoundDevice.  */
    void Listen() { heard_ = true; }

    /*  A clip may decline, because it was heard just now or sounds too often already.  */
    SoundVoice Play(const Shared<SoundClip>& clip, std::string_view group, float volume = 1, bool loop = false);
    /*  Ends a voice quickly, without a click. A clip that is at its end anyway rings out.  */
    void Stop(SoundVoice voice);
    void SetVolume(SoundVoice voice, float volume);
    bool IsPlaying(SoundVoice voice) const;

    /*  The groups are "Sound" and "Music"; nothing happens to others, which have no volume.  */
    void SetGroupVolume(std::string_view group, float decibels);
    std::optional<float> GroupVolume(std::string_view group);

    /*  Holds everything where it is.  */
    void SetPaused(bool paused) { paused_ = paused; }

    /*  Real time passes; once a frame.  */
    void Advance(double seconds);
    /*  Fills in pairs of left and right, soundRate of them a second.  */
    void Mix(std::span<float> stereo);
    /*  Waits until all that was started can be heard: for tests and recordings.  */
    void Settle();

private:
    struct Group {
        std::string_view name;
        float decibels = 0;
        float gain = 1;
    };

    /*  Who may touch the stream of a voice: the background while it is Asked or Done, the device while it is Ready.  */
    enum class State : int { Free, Asked, Ready, Done };

    struct Voice {
        /*  The main thread's.  */
        Shared<SoundClip> clip;
        const Group* group = nullptr;
        uint64_t number = 0;
        size_t variant = 0;
        double ends = 0;
        float volume = 1;
        bool loop = false;
        bool playing = false;

        std::atomic<State> state = State::Free;
        std::unique_ptr<SoundStream> stream;

        std::atomic<float> wanted = 0; /* volume, its group's included */
        std::atomic<bool> stopped = false;

        /*  The device's.  */
        float reached = 0;  /* the volume at which it is; below 0 before it begins */
        size_t unheard = 0; /* pairs of samples that were not worth making */
    };

    Group* FindGroup(std::string_view name);
    Voice* Find(SoundVoice voice);
    Voice* FindPlace(float importance);
    void WakeBackground();
    void RunBackground();
    static void Prepare(Voice& voice);
    void MixSlice(std::span<float> stereo);
    static bool Add(Voice& voice, std::span<float> stereo, float step);

    std::array<Group, 2> groups_{{{"Sound"}, {"Music"}}};
    std::array<Voice, 2 * mostVoices> voices_; /* the second half for those that fade or ring out */
    uint64_t lastNumber_ = 0;
    double now_ = 0;
    bool heard_ = false;
    std::atomic<bool> paused_ = false;
    float open_ = 1; /* the device's: 0 when it has become silent for a pause */

    std::thread background_;
    std::atomic<int> calls_ = 0; /* to the background */
    std::atomic<bool> quits_ = false;
};

}
