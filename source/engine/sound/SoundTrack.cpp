/*
 * Plays files of notes with the FluidSynth library, which is looked up at run time, so that a
 * machine without it just has no music. ReadSoundTracks makes the tracks of a list; later Open
 * finds the sound font, reads the notes and hands out a stream with a synthesiser and a player of
 * its own. A stream may be read or skipped only if it reports Plays, and Open gives away no other.
 * Whatever is lacking is logged and answered with null.
 */
#include "engine/sound/SoundTrack.h"

#include "engine/Log.h"
#include "engine/files/SharedLibrary.h"
#include "engine/sound/Synthesis.h"

#include <fluidsynth.h>

#include <array>
#include <cmath>
#include <limits>

namespace engine {

namespace {

// The objects below bear the names of the library's functions and hide these in this namespace, so
// calls read as usual but go through the library that was looked up. HasSynthesizer must have said
// yes before they are used.
const SharedLibrary synthesizer("libfluidsynth.so.3");
const LateFunction<::delete_fluid_player> delete_fluid_player{synthesizer, "delete_fluid_player"};
const LateFunction<::delete_fluid_settings> delete_fluid_settings{synthesizer, "delete_fluid_settings"};
const LateFunction<::delete_fluid_synth> delete_fluid_synth{synthesizer, "delete_fluid_synth"};
const LateFunction<::fluid_player_add_mem> fluid_player_add_mem{synthesizer, "fluid_player_add_mem"};
const LateFunction<::fluid_player_get_current_tick> fluid_player_get_current_tick{synthesizer,
                                                                                  "fluid_player_get_current_tick"};
const LateFunction<::fluid_player_get_status> fluid_player_get_status{synthesizer, "fluid_player_get_status"};
const LateFunction<::fluid_player_get_total_ticks> fluid_player_get_total_ticks{synthesizer,
                                                                                "fluid_player_get_total_ticks"};
const LateFunction<::fluid_player_play> fluid_player_play{synthesizer, "fluid_player_play"};
const LateFunction<::fluid_player_seek> fluid_player_seek{synthesizer, "fluid_player_seek"};
const LateFunction<::fluid_player_set_loop> fluid_player_set_loop{synthesizer, "fluid_player_set_loop"};
const LateFunction<::fluid_settings_setint> fluid_settings_setint{synthesizer, "fluid_settings_setint"};
const LateFunction<::fluid_settings_setnum> fluid_settings_setnum{synthesizer, "fluid_settings_setnum"};
const LateFunction<::fluid_settings_setstr> fluid_settings_setstr{synthesizer, "fluid_settings_setstr"};
const LateFunction<::fluid_synth_sfload> fluid_synth_sfload{synthesizer, "fluid_synth_sfload"};
const LateFunction<::fluid_synth_write_float> fluid_synth_write_float{synthesizer, "fluid_synth_write_float"};
const LateFunction<::new_fluid_player> new_fluid_player{synthesizer, "new_fluid_player"};
const LateFunction<::new_fluid_settings> new_fluid_settings{synthesizer, "new_fluid_settings"};
const LateFunction<::new_fluid_synth> new_fluid_synth{synthesizer, "new_fluid_synth"};

constexpr double musicGain = 0.56; /* keeps the music under the effects */

// The search runs once, at the first call, and the first path that is a file wins. The answer is
// kept, null included: the warning comes once, and a font installed meanwhile is not noticed.
const char* FindSoundFont() {
    static const char* const found = [] {
        // With an error code the check answers false instead of throwing, so a folder that cannot
        // be read just leads to the next path.
        for (const char* path : {"/usr/share/sounds/sf2/TimGM6mb.sf2", "/usr/share/soundfonts/TimGM6mb.sf2",
                                 "/usr/share/sounds/sf2/default-GM.sf2", "/usr/share/soundfonts/default.sf2"})
            if (std::error_code error; std::filesystem::is_regular_file(path, error)) return path;
        Log::Warning("[Sound] There is no sound font, so there is no music: install timgm6mb-soundfont");
        return static_cast<const char*>(nullptr);
    }();
    return found;
}

bool HasSynthesizer() {
    static const bool isThere = [] {
        if (synthesizer.IsThere()) return true;
        Log::Warning("[Sound] There is no synthesiser, so there is no music: install libfluidsynth3");
        return false;
    }();
    return isThere;
}

// Lets unique_ptr delete through one of the late functions. These are objects, so the template
// takes a reference to one.
template <auto& Delete> struct FluidDeleter {
    void operator()(auto* thing) const { Delete(thing); }
};
using FluidSettings = std::unique_ptr<fluid_settings_t, FluidDeleter<delete_fluid_settings>>;
using FluidSynth = std::unique_ptr<fluid_synth_t, FluidDeleter<delete_fluid_synth>>;
using FluidPlayer = std::unique_ptr<fluid_player_t, FluidDeleter<delete_fluid_player>>;

class TrackStream : public SoundStream {
public:
    TrackStream(const char* font, const std::string& notes, double length, bool loop)
        : length_(length)
        , loop_(loop)
        , settings_(new_fluid_settings()) {
        fluid_settings_setnum(settings_.get(), "synth.gain", musicGain);
        fluid_settings_setnum(settings_.get(), "synth.sample-rate", soundRate);
        // The player moves on with the samples that are rendered and not with the system's clock,
        // so the music advances exactly as far as Read is called.
        fluid_settings_setstr(settings_.get(), "player.timing-source", "sample");
        fluid_settings_setint(settings_.get(), "player.reset-synth", 0); /* the last notes ring into a repetition */
        synth_.reset(new_fluid_synth(settings_.get()));
        // Leaving here keeps plays_ false and player_ null, a state in which Read and Skip must
        // not be called.
        if (!synth_ || fluid_synth_sfload(synth_.get(), font, 1) == FLUID_FAILED) return;
        player_.reset(new_fluid_player(synth_.get()));
        if (loop) fluid_player_set_loop(player_.get(), -1);
        plays_ = fluid_player_add_mem(player_.get(), notes.data(), notes.size()) == FLUID_OK &&
                 fluid_player_play(player_.get()) == FLUID_OK;
    }

    bool Plays() const { return plays_; }

    size_t Read(std::span<float> stereo) override {
        if (fluid_player_get_status(player_.get()) == FLUID_PLAYER_DONE) return 0; /* has rung out, too */
        const size_t count = stereo.size() / 2;
        // Both channels go into the same buffer: left from index 0, right from index 1, both in
        // steps of 2. A span of 512 floats takes 256 pairs.
        fluid_synth_write_float(synth_.get(), static_cast<int>(count), stereo.data(), 0, 2, stereo.data(), 1, 2);
        return count;
    }

    void Skip(size_t pairs) override {
        std::array<float, 2> first; /* only a player that has begun knows its notes */
        Read(first);
        const int all = fluid_player_get_total_ticks(player_.get());
        if (all <= 0) return;
        // Takes the ticks as spread evenly over the length. With 4800 ticks in 60 seconds, 441000
        // pairs are 10 seconds and so 800 ticks. From tick 4400 a loop lands on 5200 - 4800 = 400,
        // a single playing on 4800, its end.
        const double step = all * static_cast<double>(pairs) / (length_ * soundRate);
        const double tick = fluid_player_get_current_tick(player_.get()) + step;
        fluid_player_seek(player_.get(), static_cast<int>(loop_ ? std::fmod(tick, all) : std::min<double>(tick, all)));
    }

private:
    double length_;
    bool loop_;
    // The order matters: members are destroyed from the last to the first, so the player goes
    // before the synthesiser it plays on, and that before its settings.
    FluidSettings settings_;
    FluidSynth synth_;
    FluidPlayer player_;
    bool plays_ = false;
};

}

SoundTrack::SoundTrack(std::string name, double length, FilePath notes)
    : SoundClip(std::move(name), length)
    , notes_(std::move(notes)) {}

// Infinite, so that among sounds of finite importance music is never the least.
float SoundTrack::Importance() const { return std::numeric_limits<float>::infinity(); }

// The variant makes no difference to a track. Notes that cannot be read and notes that the player
// rejects end in the same warning; a lacking font or library has been logged by its own function.
std::unique_ptr<SoundStream> SoundTrack::Open(size_t, bool loop) {
    const char* const font = FindSoundFont();
    if (!font || !HasSynthesizer()) return nullptr;
    const auto notes = ReadText(notes_);
    auto stream = notes ? std::make_unique<TrackStream>(font, *notes, Length(), loop) : nullptr;
    if (stream && stream->Plays()) return stream;
    Log::Warning("[Sound] {0} cannot be played", notes_.string());
    return nullptr;
}

std::vector<Shared<SoundTrack>> ReadSoundTracks(const Json& list, const FilePath& file) {
    std::vector<Shared<SoundTrack>> tracks;
    for (const Json& track : list["tracks"].Elements()) {
        const FilePath notes = track["file"].Text();
        const double length = track["seconds"].Number();
        // A bare name equals its own filename: "theme.mid" passes, "music/theme.mid" does not. The
        // length must be above 0 because Skip divides by it. A bad entry is logged and left out,
        // and the rest keep their order.
        const bool isBeside = !notes.empty() && notes == notes.filename();
        if (isBeside && length > 0)
            tracks.push_back(MakeShared<SoundTrack>(notes.stem().string(), length, file.parent_path() / notes));
        else
            Log::Error("[Sound] {0}: the track \"{1}\" has no file beside it or no length", file.string(),
                       notes.string());
    }
    return tracks;
}

}
