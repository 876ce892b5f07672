/*
 * Measures the steps from a string to its glyphs: fitting, measuring and setting a text, finding a
 * glyph in the atlas, painting one, and opening the fonts. Where a text is known, typesetter and
 * block stay the same through all rounds; where it is new, the string differs each time.
 */
#include "engine/interface/text/GlyphAtlas.h"
#include "engine/interface/text/TestFonts.h"
#include "engine/interface/text/Typesetter.h"
#include "engine/records/Json.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

constexpr std::string_view sentence = "Real training takes its time. Tap the machine once more.";

void FitAKnownText(benchmark::State& state) {
    Typesetter texts(TestFonts());
    const TextBlock block{.text = sentence, .style = TestFonts().Style("title")};
    for (auto _ : state) benchmark::DoNotOptimize(texts.Fit(block, 200, 60));
}
BENCHMARK(FitAKnownText);

void MeasureANewText(benchmark::State& state) {
    Typesetter texts(TestFonts());
    const TextStyle style = TestFonts().Style("body");
    int count = 0;
    for (auto _ : state) {
        // The count makes each text a new one, "1 visitors", then "2 visitors", so an earlier
        // result never fits. Building the string is part of the time.
        const std::string text = std::to_string(++count) + " visitors";
        benchmark::DoNotOptimize(texts.Measure({.text = text, .style = style}));
    }
}
BENCHMARK(MeasureANewText);

void SetAKnownText(benchmark::State& state) {
    Typesetter texts(TestFonts());
    const TextBlock block{.text = sentence, .style = TestFonts().Style("body")};
    // Set needs the result of Fit, which is worked out beforehand to keep it out of the time.
    const TextFit fit = texts.Fit(block, 200);
    TextLayout layout;
    for (auto _ : state) texts.Set(block, fit, 200, 0, layout);
}
BENCHMARK(SetAKnownText);

void FindAGlyphPicture(benchmark::State& state) {
    GlyphAtlas atlas(TestFonts());
    GlyphId glyph = 0;
    // The glyph goes up by one and is then taken modulo 100: 1, 2, up to 99, then 0. After 100
    // rounds each of them has been asked for before.
    for (auto _ : state) benchmark::DoNotOptimize(atlas.Picture({.font = 0, .glyph = ++glyph %= 100, .size = 27}));
}
BENCHMARK(FindAGlyphPicture);

void PaintAGlyph(benchmark::State& state) {
    GlyphPainter painter(TestFonts());
    GlyphBitmap bitmap;
    GlyphId glyph = 0;
    const float outline = static_cast<float>(state.range(0));
    for (auto _ : state) painter.Paint({.font = 0, .glyph = ++glyph %= 100, .size = 27, .outline = outline}, bitmap);
}
// Run once with outline 0 and once with outline 1, which shows what the outline costs.
BENCHMARK(PaintAGlyph)->Arg(0)->Arg(1);

void OpenTheFonts(benchmark::State& state) {
    const Json tokens = Json::ReadFile("look/interface/tokens.json");
    for (auto _ : state) benchmark::DoNotOptimize(FontSet(tokens).Count());
}
BENCHMARK(OpenTheFonts);

}
}
