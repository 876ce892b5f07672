/*  The sounds of one file. Each has a path of its own below it: "Sounds/effects/claim" is the effect "claim" of
    content/Sounds/effects.json, "Sounds/music/tracks/full-house" a piece of music. Settings name their clips so too:

        Setting<Shared<SoundClip>> greeting{this, "greeting"};  */
#pragma once

#include "engine/records/Convert.h"
#include "engine/sound/SoundClip.h"

namespace engine {

/*  Tells the resources how to read sounds, and templates what a SoundSource is. Once, when the program starts.  */
void RegisterSounds();

/*  None, without a word, when there is no such sound. Everybody gets the same clip.  */
Shared<SoundClip> LoadSound(std::string_view path);

template <> struct Converter<Shared<SoundClip>> {
    static void Read(const Json& from, Shared<SoundClip>& into, Reading&);
    static Json Write(const Shared<SoundClip>&, Writing&) { return nullptr; }
};

}
