/*  Draws pictures without a window, to look at what one changes:

        picture look/interface/scenes/large.json gym.png                 a scene
        picture treadmill treadmill.png --size 512x512                   a recipe, as the interface shows it
        picture UnlockWindow.waiting unlock.png HUD hud.png --lang ar    parts of the interface with their samples

    Options hold for all pictures: --size 1920x1080, --lang en, --device desktop|tablet|phone.  */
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
    std::map<std::string, std::string> options{{"size", "1920x1080"}, {"lang", "en"}, {"device", "desktop"}};
    int width = 0, height = 0;

    bool Read(int count, char** words) {
        for (int at = 1; at + 1 < count; at += 2) {
            const std::string word = words[at], value = words[at + 1];
            if (word.starts_with("--"))
                options[word.substr(2)] = value;
            else
                pictures.emplace_back(word, value);
        }
        const bool hasSize = std::sscanf(options["size"].c_str(), "%dx%d", &width, &height) == 2;
        return count % 2 == 1 && !pictures.empty() && hasSize && width > 0 && height > 0;
    }

    ScreenFacts Screen() const {
        const std::string& device = options.at("device");
        if (device == "tablet") return {width, height, 264, true};
        if (device == "phone") return {width, height, 400, true, {91, 0, 91, 20}};
        return {width, height};
    }
};

ModelLibrary ReadModels() {
    ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
    models.AddFolder("look/world/recipes");
    return models;
}

Image DrawScene(const std::string& file, ModelLibrary& models, WorldPainter& painter, const Order& order) {
    People people("look/people", models);
    const SceneFile scene(Json::ReadFile(file), models, people, Json::ReadFile("look/world/light.json"));
    DrawnPicture picture(order.width, order.height);
    const auto start = std::chrono::steady_clock::now();
    painter.Draw(scene.list, scene.view, scene.light, picture.Target());
    picture.Finish();
    Image image = picture.Read();
    const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
    const WorldPainter::Cost& cost = painter.LastCost();
    std::printf("%d pieces, %d triangles in %d calls, %.0f ms\n", cost.pieces, cost.triangles, cost.draws,
                time.count());
    return image;
}

bool DrawAll(const Order& order) {
    Engine engine({.time = std::make_shared<SteppedTime>()});
    WorldPainter painter;
    ModelLibrary models = ReadModels();
    Thumbnails thumbnails(painter, Daylight::Read(Json::ReadFile("look/world/light.json"), "noon"));
    std::unique_ptr<WindowPictures> windows;
    for (const auto& [what, file] : order.pictures) {
        Image image;
        if (what.ends_with(".json")) {
            image = DrawScene(what, models, painter, order);
        } else if (models.Has(what)) {
            image = thumbnails.Draw(*models.Get(what), order.height);
        } else {
            if (!windows) windows = std::make_unique<WindowPictures>("", order.Screen(), order.options.at("lang"));
            if (!windows->Show(what)) return false;
            image = windows->Draw();
            const InterfacePainter::Cost& cost = windows->Painter().LastCost();
            std::printf("%s: %d quads in %d calls\n", what.c_str(), cost.quads, cost.draws);
        }
        if (!image.Write(file)) return false;
    }
    return true;
}
}

int main(int count, char** words) {
    Order order;
    if (!order.Read(count, words)) {
        std::fputs("picture SCENE.json|RECIPE|TEMPLATE FILE.png … [--size WIDTHxHEIGHT] [--lang de] "
                   "[--device desktop|tablet|phone]\n",
                   stderr);
        return 2;
    }
    const auto device = GraphicsDevice::OffScreen();
    if (!device) return 1;
    try {
        return DrawAll(order) ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
