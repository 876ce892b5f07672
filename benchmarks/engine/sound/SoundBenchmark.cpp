/*
 * Measures the making of sound effects and the mixing of one second of sound. Effects and music
 * take the same way: MixOneSecond starts the given clips in a new mixer, and then mixes into the
 * same buffer again and again.
 */
#include "engine/sound/SoundEffect.h"
#include "engine/sound/SoundMixer.h"
#include "engine/sound/SoundTrack.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

std::vector<Shared<SoundEffect>> ReadEffects() {
    return ReadSoundEffects(Json::ReadFile("content/Sounds/effects.json"), "effects.json");
}

void MakeAllEffects(benchmark::State& state) {
    const auto effects = ReadEffects();
    size_t variants = 0;
    for (auto _ : state) {
        for (const auto& effect : effects)
            for (size_t i = 0; i < effect->Recipe().variants.size(); ++i, ++variants)
                benchmark::DoNotOptimize(effect->Render(i));
    }
    // The variants of all rounds are added up, so the rate shown is in variants a second.
    state.SetItemsProcessed(static_cast<int64_t>(variants));
}
BENCHMARK(MakeAllEffects)->Unit(benchmark::kMillisecond);

void MixOneSecond(benchmark::State& state, const std::vector<Shared<SoundClip>>& clips) {
    SoundMixer mixer;
    mixer.Listen();
    for (const auto& clip : clips) mixer.Play(clip, "Sound", 1, true);
    mixer.Settle();
    // Two values for each step of soundRate, one for each ear.
    std::vector<float> second(2 * soundRate);
    for (auto _ : state) mixer.Mix(second);
}

void MixASecondOf16Effects(benchmark::State& state) {
    const auto effects = ReadEffects();
    // The file must have at least 16 effects, or the range would run past the end.
    MixOneSecond(state, {effects.begin(), effects.begin() + 16});
}
BENCHMARK(MixASecondOf16Effects)->Unit(benchmark::kMillisecond);

void MixASecondOfMusic(benchmark::State& state) {
    MixOneSecond(state, {MakeShared<SoundTrack>("race-3", 64, "content/Sounds/music/race-3.mid")});
}
BENCHMARK(MixASecondOfMusic)->Unit(benchmark::kMillisecond);

}
}
