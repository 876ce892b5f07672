/*  The gym's sound effects, and the player's switches for sound and music.

        Sound::Play("built");                   // an effect of content/Sounds/effects.json
        Sound::VisitorSelect();

    Without a gym these play nothing.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"
#include "game/core/audio/IQuestSounds.h"

namespace Quillfen::Liftora {

class Sound : public MediatedView, public IQuestSounds {
public:
    /*  None without a gym.  */
    static Found<Sound> Instance();

    static void Play(std::string_view effect, float volumeScale = 1);
    static void WindowOpen(float volumeScale = 1) { Play("windowOpen", volumeScale); }
    static void NewVisitor(float volumeScale = 1) { Play("newVisitor", volumeScale); }
    static void LevelUp(float volumeScale = 1) { Play("levelUp", volumeScale); }
    static void VisitorSelect(float volumeScale = 1) { Play("visitorSelection", volumeScale); }
    static void EquipmentSelect(float volumeScale = 1) { Play("equipSelection", volumeScale); }
    static void BreakPiggy(float volumeScale = 1) { Play("breakPiggyBank", volumeScale); }
    void Claim(float volumeScale = 1) override { Play("claim", volumeScale); }

    /*  The switches are kept in the preferences.  */
    bool MusicOn() const { return isMusicEnabled_; }
    bool SoundOn() const { return isSoundEnabled_; }
    void SetMusicOn(bool on);
    void SetSoundOn(bool on);
    /*  Silences the gym while a video plays. A switch that is changed meanwhile takes effect afterwards.  */
    void Mute();
    void UnMute();

private:
    void OnWake() override;
    void ApplySwitches() const;
    void AnswerControls();

    Inject<Context> binder{this};
    bool isMusicEnabled_ = true, isSoundEnabled_ = true, temporaryMuted_ = false;
};

}
