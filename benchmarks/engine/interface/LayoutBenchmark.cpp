/*
 * Measures the layout of the shop window in three cases: everything anew, one text changed, and
 * nothing changed. Shop builds the window from its sample data and runs a frame, so that each
 * benchmark starts from a finished layout and can call Layout directly, without the rest of a
 * frame.
 */
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/LogLines.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/InterfaceLook.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Texts.h"
#include "engine/interface/widgets/Text.h"
#include "engine/templates/SampleModel.h"
#include "engine/templates/TemplateLoader.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

/*  The shop with a shelf of machines, the largest window.  */
struct Shop {
    Engine engine;
    InterfaceLook look{Json::ReadFile("look/interface/tokens.json")};
    SceneObject& canvas = World::Create("Canvas");
    // The loader can be made only once its reader is filled, in the constructor's body, hence the
    // pointer. As a member it lives as long as the shop.
    std::unique_ptr<TemplateLoader> templates;
    SceneObject* window;

    Shop() {
        LogLines quiet;
        canvas.Add<Canvas>();
        TemplateReader reader;
        reader.AddFolder("look/interface/templates");
        templates = std::make_unique<TemplateLoader>(std::move(reader));
        const std::string sample = "look/interface/templates/samples/XShop.machines.json";
        window = SampleModel(*templates, Json::ReadFile(sample)).Show("XShop", canvas);
        engine.RunFrame();
    }
};

/*  Every part is measured and placed, which happens after a change of language.  */
void LayOutTheWholeShop(benchmark::State& state) {
    const Shop shop;
    for (auto _ : state) {
        // Without this Run would find the layout already done, and would measure the same as
        // LayOutWhenNothingHasChanged.
        Texts::SetSource({});
        Layout::Current().Run();
    }
}
BENCHMARK(LayOutTheWholeShop)->Unit(benchmark::kMicrosecond);

void ChangeOneTextOfTheShop(benchmark::State& state) {
    Shop shop;
    // A text in the last cell of the shelf; the sample must therefore have at least one cell.
    Text& text = *shop.window->DeepChild("Cells")->Children().back()->GetBelow<Text>();
    bool isLong = false;
    for (auto _ : state) {
        isLong = !isLong;
        // The two texts differ much in length, so the size of the text really changes in each
        // round.
        text.SetText(isLong ? "Rowing machine" : "Row");
        Layout::Current().Run();
    }
}
BENCHMARK(ChangeOneTextOfTheShop)->Unit(benchmark::kMicrosecond);

void LayOutWhenNothingHasChanged(benchmark::State& state) {
    const Shop shop;
    for (auto _ : state) Layout::Current().Run();
}
BENCHMARK(LayOutWhenNothingHasChanged);

}
}
