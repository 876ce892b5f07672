/*  Draws pictures without a window, to look at what one changes:

        picture look/interface/scenes/large.json gym.png       a scene
        picture treadmill treadmill.png --size 512x512                   a recipe, as the interface shows it
        picture UnlockWindow.waiting unlock.png HUD hud.png --lang ar    parts of the interface with their samples

    Options hold for all pictures: --size 1920x1080, --lang en, --device desktop|tablet|phone|sheet, --ground gym|plain.  */
#include "engine/Engine.h"
#include "engine/drawing/SceneFile.h"
#include "engine/drawing/Thumbnails.h"
#include "engine/drawing/interface/WindowPictures.h"

#include <chrono>
#include <cstdio>
#include <map>
#include <string>

using namespace engine;

namespace {
struct Order {
    std::vector<std::pair<std::string, std::string>> pictures; /* what, and into which file */
    std::map<std::string, std::string> options;
    int width = 1920, height = 1080;

    bool Read(int count, char** words) {
        for (int at = 1; at + 1 < count; at += 2) {
            const std::string word = words[at], value = words[at + 1];
            if (word.starts_with("--"))
                options[word.substr(2)] = value;
            else
                pictures.emplace_back(word, value);
        }
        const bool hasSize =
            !options.contains("size") || std::sscanf(options["size"].c_str(), "%dx%d", &width, &height) == 2;
        return count % 2 == 1 && !pictures.empty() && hasSize && width > 0 && height > 0;
    }
};

/*  Whatever the pictures need, each made when it is needed first.  */
class Studio {
public:
    explicit Studio(Order order)
        : order_(std::move(order)) {}

    Image Draw(const std::string& what) {
        if (what.ends_with(".json")) return DrawScene(what);
        if (!models_.Has(what)) return DrawWindow(what);
        return Thumbnails(painter_, Daylight::Read(lights_, "noon")).Draw(*models_.Get(what), order_.height);
    }

private:
    Image DrawScene(const std::string& file) {
        const SceneFile scene(Json::ReadFile(file), models_, people_, lights_);
        DrawnPicture picture(order_.width, order_.height);
        const auto start = std::chrono::steady_clock::now();
        painter_.Draw(scene.list, scene.view, scene.light, picture.Target());
        picture.Finish();
        Image image = picture.Read();
        const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
        const WorldPainter::Cost& cost = painter_.LastCost();
        std::printf("%d pieces, %d triangles in %d calls, %.0f ms\n", cost.pieces, cost.triangles, cost.draws,
                    time.count());
        return image;
    }

    Image DrawWindow(const std::string& sample) {
        if (!windows_) {
            ScreenFacts screen{.width = order_.width, .height = order_.height};
            const std::string &device = order_.options["device"], &language = order_.options["lang"];
            screen.isTouched = device == "phone" || device == "tablet";
            screen.dotsPerInch = device == "phone" ? 400 : 0;
            if (device == "tablet") screen.dotsPerInch = 264;
            if (device == "phone") screen.unsafe = {91.125f, 0, 91.125f, 20.25f};
            windows_ = std::make_unique<WindowPictures>(screen, language.empty() ? "en" : language);
            if (device == "sheet") // a pixel for a unit
                Screen::Current().ReadRules(
                    Json::Map({{"min_width", order_.width}, {"min_height", Json::Map({{"desktop", order_.height}})}}));
        }
        const bool isPlain = order_.options["ground"] == "plain";
        if (!windows_->Show(sample, !isPlain)) return {};
        const SceneFile gym(Json::ReadFile("tests/engine/drawing/scenes/gym-small.json"), models_, people_, lights_);
        Image image = windows_->Draw([&](const DrawTarget& target) {
            if (!isPlain) painter_.Draw(gym.list, gym.view, gym.light, target);
        });
        const InterfacePainter::Cost& cost = windows_->Painter().LastCost();
        std::printf("%s: %d quads in %d calls\n", sample.c_str(), cost.quads, cost.draws);
        return image;
    }

    Order order_;
    Engine engine_{{.time = std::make_shared<SteppedTime>()}};
    WorldPainter painter_;
    ModelLibrary models_ = [] {
        ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
        models.AddFolder("look/world/recipes");
        return models;
    }();
    People people_{"look/people", models_};
    const Json lights_ = Json::ReadFile("look/world/light.json");
    std::unique_ptr<WindowPictures> windows_;
};
}

int main(int count, char** words) {
    Order order;
    if (!order.Read(count, words)) {
        std::fputs("picture SCENE.json|RECIPE|TEMPLATE FILE.png … [--size WIDTHxHEIGHT] [--lang de] "
                   "[--device desktop|tablet|phone|sheet] [--ground gym|plain]\n",
                   stderr);
        return 2;
    }
    const auto device = GraphicsDevice::OffScreen();
    if (!device) return 1;
    try {
        const auto pictures = order.pictures;
        Studio studio(std::move(order));
        for (const auto& [what, file] : pictures)
            if (!studio.Draw(what).Write(file)) return 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    return 0;
}
