/*
 * Plays effects by name and turns the player's two switches into volumes of the mixer's music and
 * sound groups. Waking offers the object to the quests, restores both switches from the
 * preferences and subscribes to the pointer system, whose presses then end in Play. Each change of
 * a switch or of the mute goes through ApplySwitches, which works both volumes out anew.
 */
#include "game/core/audio/Sound.h"

#include "engine/files/Preferences.h"
#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Toggle.h"
#include "engine/objects/World.h"
#include "engine/pointer/PointerSystem.h"
#include "engine/sound/SoundBank.h"
#include "engine/sound/SoundMixer.h"
#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

namespace {
constexpr std::string_view musicSettingsProperty = "MusicEnabled", soundSettingsProperty = "SoundEnabled";
constexpr std::string_view mixerGroupSound = "Sound", mixerGroupMusic = "Music";

void EnableMixerGroup(std::string_view group, bool enabled) {
    // Decibels are logarithmic: 0 leaves the group as it is, while -80 scales its amplitude by
    // 0.0001.
    constexpr float silentDecibels = -80;
    SoundMixer::Current().SetGroupVolume(group, enabled ? 0 : silentDecibels);
}

void StoreSwitch(std::string_view preference, bool on) {
    Preferences::Shared().Set(preference, on ? 1 : 0);
    Preferences::Shared().Write();
}
}

Found<Sound> Sound::Instance() { return World::FindFirst<Sound>(); }

void Sound::OnWake() {
    binder->Bind<IQuestSounds>().To(*this);
    // A missing preference reads as 1, so both switches start on.
    SetMusicOn(Preferences::Shared().Whole(musicSettingsProperty, 1) != 0);
    SetSoundOn(Preferences::Shared().Whole(soundSettingsProperty, 1) != 0);
    AnswerControls();
}

void Sound::AnswerControls() {
    PointerSystem& pointers = PointerSystem::Current();
    pointers.controlRefused.Add(this, [](const Control&) { Play("notPossible"); });
    pointers.controlPressed.Add(this, [](const Control& control) {
        const auto* const toggle = dynamic_cast<const Toggle*>(&control);
        const auto* const button = dynamic_cast<const Button*>(&control);
        if (button && !button->sound().empty()) Play(button->sound());
        if (!toggle) return;
        // A toggle in a group acts as a tab, and pressing the one that is already on stays silent.
        if (!toggle->GetGroup())
            Play(toggle->IsOn() ? "toggleOff" : "toggleOn"); // it is about to turn
        else if (!toggle->IsOn())
            Play("tab");
    });
}

void Sound::Play(std::string_view effect, float volumeScale) {
    const Sound* const sound = Instance();
    // Only the player's switch is asked here. During a mute the clip still starts, in a group that
    // is silenced.
    if (!sound || !sound->isSoundEnabled_) return;
    const Shared<SoundClip> clip = LoadSound(Format("Sounds/effects/{0}", effect));
    if (!clip) return Debug::LogWarning("Trying to play NULL clip");
    SoundMixer::Current().Play(clip, mixerGroupSound, volumeScale);
}

void Sound::SetMusicOn(bool on) {
    isMusicEnabled_ = on;
    ApplySwitches();
    StoreSwitch(musicSettingsProperty, on);
}

void Sound::SetSoundOn(bool on) {
    isSoundEnabled_ = on;
    ApplySwitches();
    StoreSwitch(soundSettingsProperty, on);
}

// The mute is a flag and no count, so one UnMute ends any number of them. It is not stored.
void Sound::Mute() {
    temporaryMuted_ = true;
    ApplySwitches();
}

void Sound::UnMute() {
    temporaryMuted_ = false;
    ApplySwitches();
}

// With music switched on during a mute, the group stays at -80 until UnMute brings it to 0.
void Sound::ApplySwitches() const {
    EnableMixerGroup(mixerGroupMusic, isMusicEnabled_ && !temporaryMuted_);
    EnableMixerGroup(mixerGroupSound, isSoundEnabled_ && !temporaryMuted_);
}

}
