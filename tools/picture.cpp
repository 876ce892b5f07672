/*  Draws a picture without a window, to look at what one changes:

        build/release/picture tests/engine/drawing/scenes/gym-large.json gym.png 1920x1080
        build/release/picture treadmill treadmill.png 512x512                 a recipe, as the interface shows it  */
#include "engine/drawing/SceneFile.h"
#include "engine/drawing/Thumbnails.h"

#include <chrono>
#include <cstdio>
#include <string>

using namespace engine;

namespace {
bool DrawPicture(const std::string& what, const std::string& file, int width, int height) {
    const auto device = GraphicsDevice::OffScreen();
    if (!device) return false;
    WorldPainter painter;
    ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
    models.AddFolder("look/world/recipes");
    const Json lights = Json::ReadFile("look/world/light.json");
    if (!what.ends_with(".json"))
        return Thumbnails(painter, Daylight::Read(lights, "noon")).Draw(*models.Get(what), height).Write(file);

    People people("look/people", models);
    const SceneFile scene(Json::ReadFile(what), models, people, lights);
    DrawnPicture picture(width, height);
    const auto start = std::chrono::steady_clock::now();
    painter.Draw(scene.list, scene.view, scene.light, picture.Target());
    picture.Finish();
    const Image image = picture.Read();
    const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
    const WorldPainter::Cost& cost = painter.LastCost();
    std::printf("%d pieces, %d triangles in %d calls, %.0f ms\n", cost.pieces, cost.triangles, cost.draws,
                time.count());
    return image.Write(file);
}
}

int main(int count, char** words) {
    int width = 1280, height = 720;
    if (count < 3 || (count > 3 && std::sscanf(words[3], "%dx%d", &width, &height) != 2) || width < 1 || height < 1) {
        std::fputs("picture SCENE.json|RECIPE FILE.png [WIDTHxHEIGHT]\n", stderr);
        return 2;
    }
    try {
        return DrawPicture(words[1], words[2], width, height) ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
