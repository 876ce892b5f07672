/*  The audio output device, if there is one. While it lives, its mixer is heard; without one the game goes on in
    silence. It must end before the mixer.  */
#pragma once

#include <cstdint>

namespace engine {

class SoundMixer;

class SoundDevice {
public:
    explicit SoundDevice(SoundMixer& mixer);
    SoundDevice(const SoundDevice&) = delete;
    ~SoundDevice();

    bool IsOpen() const { return device_ != 0; }

private:
    uint32_t device_ = 0;
};

}
