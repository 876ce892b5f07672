#include "engine/interface/text/GlyphAtlas.h"
#include "engine/interface/text/Typesetter.h"
#include "engine/records/Json.h"

#include <benchmark/benchmark.h>
#include <fstream>
#include <sstream>

namespace engine {
namespace {

const FontSet& BenchmarkFonts() {
    static const FontSet fonts = [] {
        std::ostringstream tokens;
        tokens << std::ifstream("look/interface/tokens.json").rdbuf();
        return FontSet(Json::Parse(tokens.str()));
    }();
    return fonts;
}

constexpr std::string_view sentence = "Real training takes its time. Tap the machine once more.";

void FitAKnownText(benchmark::State& state) {
    Typesetter texts(BenchmarkFonts());
    const TextBlock block{.text = sentence, .style = BenchmarkFonts().Style("title")};
    for (auto _ : state) benchmark::DoNotOptimize(texts.Fit(block, 200, 60));
}
BENCHMARK(FitAKnownText);

void MeasureANewText(benchmark::State& state) {
    Typesetter texts(BenchmarkFonts());
    const TextStyle style = BenchmarkFonts().Style("body");
    int count = 0;
    for (auto _ : state) {
        const std::string text = std::to_string(++count) + " visitors";
        benchmark::DoNotOptimize(texts.Measure({.text = text, .style = style}));
    }
}
BENCHMARK(MeasureANewText);

void SetAKnownText(benchmark::State& state) {
    Typesetter texts(BenchmarkFonts());
    const TextBlock block{.text = sentence, .style = BenchmarkFonts().Style("body")};
    const TextFit fit = texts.Fit(block, 200);
    TextLayout layout;
    for (auto _ : state) texts.Set(block, fit, 200, 0, layout);
}
BENCHMARK(SetAKnownText);

void FindAGlyphPicture(benchmark::State& state) {
    GlyphAtlas atlas(BenchmarkFonts());
    GlyphId glyph = 0;
    for (auto _ : state) benchmark::DoNotOptimize(atlas.Picture({.font = 0, .glyph = ++glyph %= 100, .size = 27}));
}
BENCHMARK(FindAGlyphPicture);

void PaintAGlyph(benchmark::State& state) {
    GlyphPainter painter(BenchmarkFonts());
    GlyphBitmap bitmap;
    GlyphId glyph = 0;
    const float outline = static_cast<float>(state.range(0));
    for (auto _ : state) painter.Paint({.font = 0, .glyph = ++glyph %= 100, .size = 27, .outline = outline}, bitmap);
}
BENCHMARK(PaintAGlyph)->Arg(0)->Arg(1);

void OpenTheFonts(benchmark::State& state) {
    std::ostringstream text;
    text << std::ifstream("look/interface/tokens.json").rdbuf();
    const Json tokens = Json::Parse(text.str());
    for (auto _ : state) benchmark::DoNotOptimize(FontSet(tokens).Count());
}
BENCHMARK(OpenTheFonts);

}
}
