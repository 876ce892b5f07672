/*  A short sound that answers something: a tap, a coin, a new level. Written as notes and noises, often in several
    variants that sound in turn. Does without a call that comes too soon after the last
    one or while enough of it sounds.  */
#pragma once

#include "engine/records/Json.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/Synthesis.h"

#include <limits>

namespace engine {

struct SoundEffectRecipe {
    std::string name;
    std::vector<std::vector<SoundTone>> variants; /* at least one */
    double room = 0.25;
    double gain = 1;
    double loudness = 0; /* of the group to which it belongs, in LUFS */
    double run = 0;      /* calls within so many seconds climb from variant to variant; 0: variants take turns */
    double apart = 0;    /* a call sooner than this after the last one is left out */
    size_t most = 1;     /* a call while so many of them sound is left out */
};

class SoundEffect : public SoundClip {
public:
    explicit SoundEffect(SoundEffectRecipe recipe);

    const SoundEffectRecipe& Recipe() const { return recipe_; }
    std::vector<float> Render(size_t variant) const;

    float Importance() const override { return static_cast<float>(recipe_.loudness); }
    std::optional<size_t> NextVariant(double now, size_t sounding) override;
    std::unique_ptr<SoundStream> Open(size_t variant, bool loop) override;

private:
    using Samples = std::vector<int16_t>;

    SoundEffectRecipe recipe_;
    std::vector<std::shared_ptr<const Samples>> made_; /* only the background touches it */
    double lastHeard_ = -std::numeric_limits<double>::infinity();
    size_t turn_ = 0;
};

/*  The effects of a file, in its order. One that cannot be read is named in the log and left out.  */
std::vector<Shared<SoundEffect>> ReadSoundEffects(const Json& file, std::string_view fileName);

}
