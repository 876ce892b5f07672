/*
 * Draws small scenes off screen and compares single pixels, dark areas and thumbnail margins with
 * what they should be. The tests share one graphics device and one painter, while models and light
 * settings are read anew for each test. A draw list, a view and a daylight go to the painter,
 * which fills a picture; the picture is finished before it is read back.
 */
#include "engine/drawing/WorldPainter.h"

#include "engine/drawing/Golden.h"
#include "engine/drawing/ModelLibrary.h"
#include "engine/drawing/Thumbnails.h"

#include <glm/gtc/matrix_transform.hpp>

using namespace engine;

namespace {
class Pictures : public testing::Test {
protected:
    // The painter is made after the device and goes before it, so it never lives without one. If
    // there is no device, the assertion returns before a painter is made.
    static void SetUpTestSuite() {
        device = GraphicsDevice::OffScreen();
        ASSERT_TRUE(device);
        painter = std::make_unique<WorldPainter>();
    }
    static void TearDownTestSuite() {
        painter.reset();
        device.reset();
    }

    ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
    const Json lights = Json::ReadFile("look/world/light.json");

    static inline std::unique_ptr<GraphicsDevice> device;
    static inline std::unique_ptr<WorldPainter> painter;
};

}

/*  One white block, a metre wide, on a picture two metres wide.  */
TEST_F(Pictures, PiecesShowTheirLooks) {
    models.Add("block",
               Json::Parse(R"({"shapes": [{"box": [1, 1, 1], "color": "white", "round": 0, "in": "whole"}]})"));
    const auto block = models.Get("block");
    const std::vector<Vector4> red(1, {1, 0, 0, 0});
    // Light from sky and ground alike, and none from the sun, leaves the white block fully white,
    // so the expected colours are plain numbers.
    Daylight even;
    even.sun = Vector3(0);
    even.sky = even.ground = Vector3(1);
    // Drawn and finished before the cases, as one of them lays its texture over the block.
    DrawnPicture green(2, 2);
    painter->Draw({}, {.backdrop = View::Backdrop::Color, .color = {0, 1, 0, 1}}, even, green.Target());
    green.Finish();

    // Red is the lowest byte and alpha the highest, so 0xFFFF0000 is opaque blue.
    constexpr uint32_t nothing = 0, white = 0xFFFFFFFF, blue = 0xFFFF0000;
    struct Case {
        const char* what;
        std::function<void(DrawList&, View&)> change;
        uint32_t middle, beside; /* colours in the middle and right of the block */
    };
    // Colours come out multiplied by their alpha: white at half opacity is 0x80 in all four parts.
    const Case cases[] = {
        {"as it is", [](DrawList&, View&) {}, white, nothing},
        {"painted", [&](DrawList& list, View&) { list.things[0].colors = red; }, 0xFF0000FF, nothing},
        {"tinted", [](DrawList& list, View&) { list.things[0].look.tint = {0, 0, 1, 1}; }, blue, nothing},
        {"a ghost", [](DrawList& list, View&) { list.things[0].look.opacity = 0.5f; }, 0x80808080, nothing},
        {"hidden part", [&](DrawList& list, View&) { list.things[0].hidden = block->Hidden(1); }, nothing, nothing},
        {"layer that nobody draws", [](DrawList& list, View& view) { list.things[0].look.layer = 5, view.layers = 1; },
         nothing, nothing},
        {"outlined", [](DrawList& list, View&) { list.things[0].look.outline = {0, 0, 1, 1}; }, white, blue},
        {"behind a line",
         [](DrawList& list, View&) { list.lines.push_back({{-1, 1.1f, 0}, {1, 1.1f, 0}, 0.5f, {0, 0, 1, 1}}); }, blue,
         blue},
        {"under a picture",
         [&](DrawList& list, View&) { list.flats.push_back({green.Texture(), glm::translate(Matrix(1), {0, 1, 0})}); },
         0xFF00FF00, nothing},
        {"over another view", [](DrawList&, View& view) { view.backdrop = View::Backdrop::Nothing; }, white,
         0xFF00FFFF},
    };
    DrawnPicture picture(400, 400);
    for (const Case& one : cases) {
        DrawList list;
        list.things.push_back({.model = block.get()});
        // Seen straight from above, 400 pixels show 2 metres, so the block covers pixels 100 to
        // 299, and 300 is the first one beside it, where an outline must show.
        View view = View::Towards({0, 0, 0}, 0, 90, 5, 0);
        view.height = 2;
        view.backdrop = View::Backdrop::Color;
        one.change(list, view);
        // A view without a backdrop keeps what the picture held, so the picture is first filled
        // with yellow, which must remain beside the block.
        if (view.backdrop == View::Backdrop::Nothing)
            painter->Draw({}, {.backdrop = View::Backdrop::Color, .color = {1, 1, 0, 1}}, even, picture.Target());
        painter->Draw(list, view, even, picture.Target());
        picture.Finish();
        const Image drawn = picture.Read();
        EXPECT_LE(Difference(drawn.At(200, 200), one.middle), 2) << one.what;
        EXPECT_LE(Difference(drawn.At(300, 200), one.beside), 2) << one.what;
    }
}

/*  A kerb and a wall from high above, where the shadow map is coarse. The sun stands on the left, a metre has 16 pixels,
    and both things reach from the upper to the lower edge.  */
TEST_F(Pictures, InASimplePictureShadowsTouchTheirThingsAndKerbsHaveNone) {
    models.Add("street", Json::Parse(R"({"shapes": [
        {"box": [90, 0.1, 90], "at": [0, -0.05, 0], "color": "white", "round": 0},
        {"box": [1, 0.14, 90], "at": [-10, 0.07, 0], "color": "white", "round": 0},
        {"box": [1, 2, 90], "at": [10, 1, 0], "color": "white", "round": 0}]})"));
    View view = View::Towards({0, 0, 0}, 0, 90, 5, 0);
    // x = 0 lies at pixel 400, so at 16 pixels a metre the kerb covers 232 to 248 and the wall 552
    // to 568. The ranges checked below follow from these.
    view.height = 50;
    DrawList list;
    list.things.push_back({.model = models.Get("street").get(), .look = {.darkensFloor = false}});
    DrawnPicture picture(800, 800, /*isSimple=*/true);
    painter->Draw(list, view, Daylight::Read(lights, "noon"), picture.Target());
    picture.Finish();
    const Image drawn = picture.Read();
    const auto darkPixels = [&](int from, int to) {
        int count = 0;
        for (int y = 0; y < 800; ++y)
            for (int x = from; x < to; ++x) count += Difference(drawn.At(x, y), drawn.At(400, 400)) > 10;
        return count;
    };
    EXPECT_EQ(darkPixels(200, 300), 0) << "around the kerb";
    EXPECT_EQ(darkPixels(540, 552), 0) << "at the foot of the wall, in the sun";
    // Ten columns over the full height: not one of their pixels may be light.
    EXPECT_EQ(darkPixels(569, 579), 10 * 800) << "and in the shade";
}

TEST_F(Pictures, AThumbnailIsFilledByItsThing) {
    models.AddFolder("look/world/recipes");
    Thumbnails thumbnails(*painter, Daylight::Read(lights, "noon"));
    constexpr int side = 64;
    for (const char* name : {"treadmill", "Fruit_01", "headquarters"}) {
        const Image image = thumbnails.Draw(*models.Get(name), side);
        // The bounds start the wrong way round, so an empty image fails. They take x and y
        // together, so the longer side of the thing decides; it has to begin at pixel 1 to 3 and
        // end at 60 to 62 of 64, a margin of one to three pixels.
        int least = side, most = 0;
        for (int y = 0; y < side; ++y)
            for (int x = 0; x < side; ++x)
                if (ColorPart(image.At(x, y), 3) > 200) least = std::min({least, x, y}), most = std::max({most, x, y});
        EXPECT_TRUE(least >= 1 && least <= 3 && most >= side - 4 && most <= side - 2)
            << name << ' ' << least << ' ' << most;
    }
}
