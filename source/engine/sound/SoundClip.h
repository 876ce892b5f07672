/*  Something that can be heard: an effect or a piece of music. Its length is known at once. Its samples are made in the
    background when it is first played to somebody, so a clip costs nothing where nobody listens.  */
#pragma once

#include "engine/objects/Object.h"

#include <memory>
#include <optional>
#include <span>
#include <string>

namespace engine {

/*  The samples of a clip that plays, on their way to the mixer.  */
class SoundStream {
public:
    virtual ~SoundStream() = default;
    /*  Fills in the next pairs of left and right, and says how many; fewer than there is room for at the end.  */
    virtual size_t Read(std::span<float> stereo) = 0;
    /*  Goes on, unheard, by so many pairs.  */
    virtual void Skip(size_t pairs) = 0;
};

class SoundClip : public Object {
public:
    const std::string& Name() const { return name_; }
    /*  How many seconds pass until the next one may follow. Its last notes may ring on.  */
    float Length() const { return static_cast<float>(length_); }

    /*  Where too many sound at once, the lowest number goes first.  */
    virtual float Importance() const { return 0; }
    /*  The variant to play now, when so many of this clip sound already; none when this would be one too many.  */
    virtual std::optional<size_t> NextVariant([[maybe_unused]] double now, [[maybe_unused]] size_t sounding) {
        return 0;
    }
    /*  Called in the background, where it may take its time. None is silence.  */
    virtual std::unique_ptr<SoundStream> Open(size_t variant, bool loop) = 0;

protected:
    SoundClip(std::string name, double length)
        : name_(std::move(name))
        , length_(length) {}

private:
    std::string name_;
    double length_;
};

}
