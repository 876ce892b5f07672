/*  Draws pictures without a window, to look at what one changes:

        picture LargeGym gym.png                                         a scene
        picture treadmill treadmill.png --size 512x512                   a recipe, as the interface shows it
        picture UnlockWindow.waiting unlock.png HUD hud.png --lang ar    parts of the interface with their samples

    Options hold for all pictures: --size 1920x1080, --lang en, --device desktop|tablet|phone.  */
#include "engine/Engine.h"
#include "engine/drawing/Thumbnails.h"
#include "engine/preview/WindowPictures.h"
#include "game/gym/world/EstateSource.h"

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

bool DrawAll(const Order& order) {
    Engine engine({.time = std::make_shared<SteppedTime>()});
    WindowPictures pictures("", order.Screen(), order.options.at("lang"));
    Renderer& renderer = pictures.GetRenderer();
    Quillfen::Liftora::EstateSource::AddTo(pictures.Templates(), "look", renderer.models);
    Thumbnails thumbnails(renderer.world, renderer.Light());
    for (const auto& [what, file] : order.pictures) {
        const bool isRecipe = renderer.models.Has(what);
        if (!isRecipe && !pictures.Show(what)) return false;
        if (!(isRecipe ? thumbnails.Draw(*renderer.models.Get(what), order.height) : pictures.Draw()).Write(file))
            return false;
    }
    return true;
}
}

int main(int count, char** words) {
    Order order;
    if (!order.Read(count, words)) {
        std::fputs("picture SCENE|RECIPE|TEMPLATE FILE.png … [--size WIDTHxHEIGHT] [--lang de] "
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
