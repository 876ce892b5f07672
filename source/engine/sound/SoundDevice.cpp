/*
 * Opens the default audio output and lets SDL fetch its samples from the mixer, buffer by buffer,
 * on a thread of its own.
 */
#include "engine/sound/SoundDevice.h"

#include "engine/Log.h"
#include "engine/sound/SoundMixer.h"
#include "engine/sound/Synthesis.h"

#include <SDL.h>

namespace engine {

namespace {

void FillBuffer(void* mixer, Uint8* bytes, int size) {
    static_cast<SoundMixer*>(mixer)->Mix({reinterpret_cast<float*>(bytes), static_cast<size_t>(size) / sizeof(float)});
}

}

SoundDevice::SoundDevice(SoundMixer& mixer) {
    SDL_AudioSpec wanted{};
    wanted.freq = soundRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = FillBuffer;
    wanted.userdata = &mixer;
    // With no place given for an obtained format, SDL converts from the wanted one, so FillBuffer
    // can count on float pairs.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!IsOpen()) {
        Log::Info("[Sound] There is no sound device, so the game is silent: {0}", SDL_GetError());
        return;
    }
    // SDL opens devices paused, so no buffer is asked for before Listen.
    mixer.Listen();
    SDL_PauseAudioDevice(device_, 0);
}

SoundDevice::~SoundDevice() {
    if (IsOpen()) SDL_CloseAudioDevice(device_);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

}
