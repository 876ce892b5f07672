/*
 * Measures the painting of the HUD together with the shop, once with nothing changed and once with
 * a new text in each round. HudWithShop sets both up and draws them before the clock runs, so the
 * first picture is left out of the time.
 */
#include "NoDevice.h"
#include "engine/Engine.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/Text.h"
#include "engine/preview/WindowPictures.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

struct HudWithShop {
    // The first member, so the device is left out before engine and pictures are made and until
    // they are gone.
    NoDevice none;
    Engine engine{{.time = std::make_shared<SteppedTime>()}};
    WindowPictures pictures{"", {.width = 1920, .height = 1080}};

    HudWithShop() {
        pictures.Show("HUD", true);
        pictures.ShowToo("XShop.machines");
        Draw();
    }
    void Draw() { pictures.Painter().Draw({0, 1920, 1080}); }
    void Count(benchmark::State& state) {
        state.counters["quads"] = pictures.Painter().LastCost().quads;
        state.counters["draws"] = pictures.Painter().LastCost().draws;
    }
};

void HudWithShopWhenNothingHasChanged(benchmark::State& state) {
    HudWithShop shown;
    for (auto _ : state) shown.Draw();
    shown.Count(state);
}
BENCHMARK(HudWithShopWhenNothingHasChanged);

/*  Budget: 0.5 ms, in every frame in which anything on the canvas moves.  */
void HudWithShopWhenOneTextChanges(benchmark::State& state) {
    HudWithShop shown;
    Text& text = *World::FindFirst<Text>();
    bool isLong = false;
    for (auto _ : state) {
        // The text alternates, so that no round sets what is already shown.
        isLong = !isLong;
        text.SetText(isLong ? "12" : "13");
        shown.Draw();
    }
    shown.Count(state);
}
BENCHMARK(HudWithShopWhenOneTextChanges)->Unit(benchmark::kMicrosecond);

}
}
