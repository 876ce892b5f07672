/*
 * Draws the interface off screen and checks whole windows against stored pictures, live contents
 * by comparing two draws, and small templates by the colour of single pixels. The fixtures with a
 * Draw of their own let a frame run first, so that changes to the objects arrive, and then read
 * the image back. The painter keeps pictures from one draw to the next, so in tests that count new
 * ones the number and order of draws matter.
 */
#include "engine/drawing/interface/InterfacePainter.h"

#include "engine/Play.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Golden.h"
#include "engine/drawing/StillPicture.h"
#include "engine/drawing/people/Humanoid.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/WidgetSurface.h"
#include "engine/preview/WindowPictures.h"

namespace engine {
namespace {

class WindowPicturesTest : public PlayTest {
protected:
    // Made before the members of derived fixtures and ended after them, so their pictures have a
    // device as long as they live.
    std::unique_ptr<GraphicsDevice> device = GraphicsDevice::OffScreen();
};

TEST_F(WindowPicturesTest, LookAsTheyShould) {
    const std::pair<const char*, const char*> cases[] = {{"kit", "en"}, {"DailyQuests", "de"}, {"VisitorQuests", "ar"}};
    for (const auto& [sample, language] : cases) {
        WindowPictures pictures("", {1440, 810}, language);
        ASSERT_TRUE(pictures.Show(sample, true));
        ExpectPicture(pictures.Draw().Smaller(3), std::string("tests/engine/drawing/interface/") + sample + ".png", 2);
    }
}

TEST_F(WindowPicturesTest, TheHudCostsOneCallAndIsKept) {
    WindowPictures pictures("", {1920, 1080});
    ASSERT_TRUE(pictures.Show("HUD", true));
    pictures.Draw();
    // The same reference is read again after the second draw, so it has to point at the painter's
    // own record, not at a copy.
    const InterfacePainter::Cost& cost = pictures.Painter().LastCost();
    EXPECT_EQ(cost.draws, 1);
    EXPECT_GT(cost.quads, 150);
    pictures.Draw();
    EXPECT_EQ(cost.painted, 0);
}

class LivePicturesTest : public WindowPicturesTest {
protected:
    // AddIcon looks for an object named Canvas, so a window is shown before a test adds its icons.
    LivePicturesTest() { pictures.Show("Spinner", true); }
    static Icon& AddIcon(std::string name) {
        SceneObject& object = World::Create("Icon", World::Find("Canvas"));
        for (const char* const side : {"width", "height"}) object.MakeRectangle().SetMember(side, 400);
        Icon& icon = object.Add<Icon>();
        icon.SetIcon(std::move(name));
        return icon;
    }
    Image Draw() {
        Frames(1);
        return pictures.Draw();
    }
    /*  How many pixels show something else.  */
    static int Differences(const Image& a, const Image& b) {
        // Differences up to 40 are let pass. Both images need the same size, as b is read at the
        // places of a.
        int count = 0;
        for (size_t at = 0; at < a.pixels.size(); ++at) count += Difference(a.pixels[at], b.pixels[at]) > 40;
        return count;
    }

    WindowPictures pictures{"", {320, 180}};
};

TEST_F(LivePicturesTest, APortraitFollowsItsPersonAndOutlivesThem) {
    Icon& icon = AddIcon("portrait:mia");
    const Image still = Draw();
    Humanoid& person = World::Create("Mia").Add<Humanoid>();
    person.person.Set("mia");
    person.isPortrait.Set(true);
    person.clip.Set("sitting_for_portrait");
    icon.icon.Set({{}, &person});
    const Image living = Draw();
    EXPECT_LT(Differences(living, still), 100);

    person.SetLook(pictures.GetRenderer().people.Find("leo"));
    const Image changed = Draw();
    EXPECT_GT(Differences(changed, living), 1000);
    person.clip.Set("greet");
    Frames(20);
    EXPECT_GT(Differences(Draw(), changed), 100);
    // The icon still has the person as its picture here. Drawing must get over that, and the log
    // may hold lines about templates but no others.
    person.GetObject().Destroy();
    Draw();
    EXPECT_THAT(log.lines, testing::Each(HasSubstr("[Templates]")));
}

TEST_F(LivePicturesTest, AStillPictureIsCroppedAndNotSqueezed) {
    const uint32_t edge = Color(1, 0, 0).Bytes(), middle = Color(0, 1, 0).Bytes();
    for (const bool isWide : {true, false}) {
        // The long side has three parts of 100 pixels with green in the middle. A square cut from
        // the middle is all green, while a squeezed image would bring in the red ends.
        Image image(isWide ? 300 : 100, isWide ? 100 : 300);
        for (int y = 0; y < image.height; ++y)
            for (int x = 0; x < image.width; ++x) {
                const int along = isWide ? x : y;
                image.At(x, y) = along >= 100 && along < 200 ? middle : edge;
            }
        StillPicture still(image);
        Icon& icon = AddIcon("");
        icon.cover.Set(true);
        icon.icon.Set({{}, &still});
        const Image drawn = Draw();
        EXPECT_EQ(std::ranges::count(drawn.pixels, edge), 0) << isWide;
        EXPECT_GT(std::ranges::count(drawn.pixels, middle), 1000) << isWide;
        // The icon points at the still picture, which ends with this round of the loop, so the
        // icon goes first.
        icon.GetObject().Destroy();
    }
}

TEST_F(LivePicturesTest, WhatIsMissingHasAStandInAndOneLine) {
    const Image empty = Draw();
    for (const char* const name : {"scene:Nowhere", "model:nothing", "portrait:nobody", "control/none"}) {
        log.lines.clear();
        Icon& icon = AddIcon(name);
        Draw();
        // Drawn again at another size, the icon must still show something and add no second line
        // to the log.
        icon.GetObject().GetRectangle()->SetWidth(300);
        EXPECT_NE(Draw().pixels, empty.pixels) << name;
        EXPECT_THAT(log.lines, testing::SizeIs(1)) << name;
        icon.GetObject().Destroy();
    }
}

// Counts how often the painter asks for a picture and answers with an unfilled image of the asked
// size, so tests can tell a kept picture from a new one.
class ClearPictures : public PictureSource {
public:
    int drawn = 0;

private:
    std::optional<Image> Draw(IconStyle::Kind, const std::string&, int side) override {
        ++drawn;
        return Image(side, side);
    }
};

/*  A screen of 200 x 100 pixels, on which a unit has one.  */
class InterfacePainterTest : public PlayTest {
protected:
    static constexpr int width = 200, height = 100;
    InterfacePainterTest() {
        // The least width and height equal the screen's, 200 and 100, which makes a unit one
        // pixel.
        Screen::Current().ReadRules(Json::Parse(R"({"min_width": 200, "min_height": {"desktop": 100}})"));
        Screen::Current().Set({.width = width, .height = height});
        canvas.Add<Canvas>();
    }

    // Copies the content into the world under the parent. Each call has a loader of its own, so
    // the name Shown can be used again, and the loader is kept so that its template outlasts the
    // call.
    SceneObject& Show(std::string_view content, SceneObject& parent) {
        TemplateReader reader;
        reader.Add("Shown.json", content);
        templates.push_back(std::make_unique<TemplateLoader>(std::move(reader)));
        return World::Copy(*templates.back()->Get("Shown"), &parent);
    }
    Image Draw() {
        Frames(1);
        DrawnPicture picture(width, height);
        // The empty world lays down opaque black first; the interface is then drawn over it into
        // the same target.
        world.Draw({}, {.backdrop = View::Backdrop::Color, .color = {0, 0, 0, 1}}, {}, picture.Target());
        painter.Draw(picture.Target());
        picture.Finish();
        return picture.Read();
    }

    // Members are made from top to bottom and end the other way round: the device comes before
    // both painters, and the look and the pictures before the painter that is given them.
    std::unique_ptr<GraphicsDevice> device = GraphicsDevice::OffScreen();
    InterfaceLook look{Json::ReadFile("look/interface/tokens.json")};
    ClearPictures pictures;
    WorldPainter world;
    InterfacePainter painter{look, "set,key,font,code,glyph,tint,plate,font2,code2,glyph2\n", pictures};
    SceneObject& canvas = World::Create("Canvas");
    std::vector<std::unique_ptr<TemplateLoader>> templates;
};

TEST_F(InterfacePainterTest, WidgetsShowTheirLooks) {
    struct Point {
        int x, y;
        uint32_t color; /* 0xBBGGRR */
    };
    // A template and the colours it should show at chosen points. In the faint group, red and
    // white are put together first and halved after, so white gives 0x808080 over black; halved
    // one by one, red would shine through the child as 0xC0.
    struct Case {
        const char *what, *content;
        std::vector<Point> points;
    };
    // With radius 20 around (100, 50), the point (81, 31) is 26.9 away and stays black, while (87,
    // 37) is 18.4 away and red. Turned by 45 degrees, the square's corner rises to 50 - 28.3 =
    // 21.7, so row 25 is green and row 20 is black.
    constexpr uint32_t black = 0, red = 0x0000FF, green = 0x00FF00, blue = 0xFF0000, white = 0xFFFFFF;
    // A square of 40 in the middle, from 80 to 120 and 30 to 70.
    const Case cases[] = {
        {"a surface with a border and a lip",
         R"({"size": 40, "color": "alert",
             "surface": {"fill": "#00FF00", "border": [4, "#0000FF"], "lip": 6, "radius": 0}})",
         {{100, 50, green}, {82, 50, blue}, {100, 73, 0x2E2AB0}, {100, 78, black}, {78, 50, black}}},
        {"two colours from top to bottom",
         R"({"size": 40, "surface": {"fill": ["#FF0000", "#0000FF"]}})",
         {{100, 31, 0x0A00F5}, {100, 50, 0x820080}, {100, 68, 0xF5000A}}},
        {"round corners",
         R"({"size": 40, "surface": {"fill": "#FF0000", "radius": 20}})",
         {{81, 31, black}, {100, 31, red}, {87, 37, red}}},
        {"children are cut to the shape, and the border lies over them",
         R"({"size": 40, "surface": {"fill": "#FF0000", "radius": 20, "border": [4, "#0000FF"]}, "cut": true,
             "children": [{"size": 60, "surface": {"fill": "#00FF00"}}]})",
         {{100, 50, green}, {100, 32, blue}, {81, 31, black}, {75, 50, black}}},
        {"what scrolls sideways is cut at the sides",
         R"({"size": 40, "scroll": "x", "children": [{"size": 60, "surface": {"fill": "#00FF00"}}]})",
         {{100, 50, green}, {78, 50, black}, {100, 25, green}}},
        {"a turned part cuts along its own edges",
         R"({"size": 40, "turn": 45, "cut": true, "surface": {},
             "children": [{"size": 80, "surface": {"fill": "#00FF00"}}]})",
         {{100, 25, green}, {82, 33, black}, {100, 20, black}}},
        {"a faint group hides what lies below in it",
         R"({"size": 40, "opacity": 0.5, "surface": {"fill": "#FF0000"},
             "children": [{"size": 20, "surface": {"fill": "#FFFFFF"}}]})",
         {{82, 50, 0x000080}, {100, 50, 0x808080}}},
        {"a full bar is go",
         R"({"size": 40, "color": "pink", "bar": 1, "surface": {"fill": "C"}})",
         {{100, 50, 0x68C445}}},
        {"a button that cannot be pressed",
         R"({"size": 40, "color": "go", "button": false, "surface": {"fill": "C"}})",
         {{100, 50, 0xD5D9DA}}},
        {"parts with an order of their own",
         R"({"size": 40, "children": [
             {"components": [{"is": "engine.Canvas", "order": 1}], "size": 20, "surface": {"fill": "#FF0000"}},
             {"size": 40, "surface": {"fill": "#FFFFFF"}}]})",
         {{100, 50, red}, {82, 50, white}}},
    };
    for (const auto& [what, content, points] : cases) {
        SceneObject& shown = Show(content, canvas);
        const Image drawn = Draw();
        // The table leaves out alpha, which is added here as opaque.
        for (const auto& [x, y, color] : points)
            EXPECT_LE(Difference(drawn.At(x, y), color | 0xFF000000), 3)
                << what << " at " << x << ", " << y << ": " << std::hex << drawn.At(x, y);
        shown.Destroy();
    }
}

TEST_F(InterfacePainterTest, APartGetsAndLosesItsOwnOrderAtOnce) {
    constexpr uint32_t red = 0xFF0000FF, white = 0xFFFFFFFF, black = 0xFF000000;
    SceneObject& part = Show(R"({"size": [60, 40], "surface": {"fill": "#FF0000"}})", canvas);
    Show(R"({"size": 40, "surface": {"fill": "#FFFFFF"}})", canvas);
    // The white square covers 80 to 120 and the red part 70 to 130, so x = 100 shows which lies on
    // top and x = 75 whether the red one is drawn at all.
    const auto middleAndSide = [this] {
        const Image drawn = Draw();
        return std::pair(drawn.At(100, 50), drawn.At(75, 50));
    };
    EXPECT_EQ(middleAndSide(), std::pair(white, red));
    // Without an order of its own the part lies under its later sibling. Order 1 lifts it above,
    // switching the canvas off hides the part, and destroying the canvas puts it back among its
    // siblings.
    Canvas& own = part.Add<Canvas>();
    own.order.Set(1);
    EXPECT_EQ(middleAndSide(), std::pair(red, red));
    own.SetEnabled(false);
    EXPECT_EQ(middleAndSide(), std::pair(white, black)) << "it is drawn while it is switched off";
    own.Destroy();
    EXPECT_EQ(middleAndSide(), std::pair(white, red));
}

TEST_F(InterfacePainterTest, ACrowdOfFaintGroupsTakesFewLayers) {
    for (int count = 0; count < 40; ++count)
        Show(R"({"size": 40, "opacity": 0.5, "surface": {"fill": "#FF0000"},
                 "children": [{"size": 20, "surface": {"fill": "#FFFFFF"}}]})",
             canvas);
    Draw();
    // One draw for each of the 40 groups would already be too many, so they have to share.
    EXPECT_LT(painter.LastCost().draws, 10);
}

TEST_F(InterfacePainterTest, AButtonLightsUpUnderTheMouseAndGoesDownOntoItsLip) {
    Button& button =
        *Show(R"({"size": 40, "button": true, "color": "alert", "surface": {"fill": "#00FF00", "lip": 5}})", canvas)
             .Get<Button>();
    constexpr uint32_t green = 0xFF00FF00;
    EXPECT_EQ(Draw().At(100, 31), green);
    // x = 100 is on the button, which brightens by 0x0A in red and blue; x = 10 is off it, and the
    // plain colour has to come back.
    for (const auto& [x, color] : {std::pair(100, 0xFF0AFF0A), std::pair(10, green)}) {
        PointerInput::Current().MoveMouse({x, 50});
        EXPECT_EQ(Draw().At(100, 31), color) << x;
    }
    button.FingerDown();
    // Gives the press time to finish. The surface then covers the lip, which had rows 70 to 74:
    // row 73 turns green, and row 75 stays black because the lower end does not move.
    Frames(10);
    const Image pressed = Draw();
    EXPECT_NE(pressed.At(100, 31), green);
    EXPECT_EQ(pressed.At(100, 73), green);
    EXPECT_EQ(pressed.At(100, 75), 0xFF000000);
}

/*  Its edges alone would now and then be rounded to another width.  */
TEST_F(InterfacePainterTest, WhatMovesKeepsItsShape) {
    SceneObject& shown = Show(R"({"at": "BL", "size": 21.5, "children": [
        {"at": ["L", 0.3, 0], "size": 10.4, "surface": {"fill": "#FFFFFF"}}]})",
                              canvas);
    // A width of 10.4 has to come out as 11 pixels at each place. Rounding both edges would give 0
    // and 11 for 0.3 to 10.7, but 21 and 31 for 20.8 to 31.2, which is ten.
    for (const float x : {0.0f, 10.2f, 20.5f, 30.7f}) {
        shown.GetRectangle()->SetPosition({x, 40});
        const Image drawn = Draw();
        int wide = 0;
        for (int at = 0; at < width; ++at) wide += ColorPart(drawn.At(at, 50), 0) > 128;
        EXPECT_EQ(wide, 11) << x;
    }
}

TEST_F(InterfacePainterTest, WhatSpringsOpenNeedsItsPicturesOnce) {
    SceneObject& shown = Show(R"({"size": 40, "icon": "model:treadmill"})", canvas);
    // At scale 0 nothing can be seen, yet the picture has to be asked for in the first draw; the
    // other scales use it again.
    for (const float scale : {0.0f, 0.2f, 0.9f, 1.1f, 1.0f}) {
        shown.transform.SetLocalScale(scale);
        Draw();
        EXPECT_EQ(pictures.drawn, 1) << scale;
    }
}

TEST_F(InterfacePainterTest, TheWorldsCanvasesAndTheScreensShareTheTimeForNewPictures) {
    for (const char* const icon :
         {R"({"icon": "model:bench"})", R"({"icon": "model:bike"})", R"({"icon": "model:mat"})"})
        Show(icon, canvas);
    painter.secondsForPictures = 1e-9; // for one, as what is begun is finished
    // Both calls share the time of one frame, so a round finishes one picture between them: one
    // drawn and two awaited, then two and one.
    for (const int drawn : {1, 2}) {
        painter.DrawInWorld({}, DrawnPicture(width, height).Target());
        Draw();
        EXPECT_EQ(pictures.drawn, drawn);
        EXPECT_EQ(painter.AwaitedCount(), 3u - drawn);
    }
}

TEST_F(InterfacePainterTest, ManyLargePicturesDoNotTakeEachOthersRoom) {
    constexpr int count = 12;
    for (int at = 0; at < count; ++at) Show(R"({"size": 500, "icon": "model:)" + std::to_string(at) + "\"}", canvas);
    painter.secondsForPictures = 1e-9; // for one in a frame
    // At one picture a frame, twelve frames draw them all. The other twelve would raise the count
    // if a new picture had pushed out an earlier one.
    for (int frame = 0; frame < 2 * count; ++frame) Draw();
    EXPECT_EQ(pictures.drawn, count);
}

TEST_F(InterfacePainterTest, CanvasesLieInTheWorldOrBeforeACamera) {
    constexpr uint32_t green = 0xFF00FF00, white = 0xFFFFFFFF, black = 0xFF000000;
    Camera& camera = World::Create("Camera").Add<Camera>();
    camera.GetTransform().SetPosition({5, 3, -20});
    camera.GetTransform().SetAngles({0, 30, 0});
    SceneObject& before = World::Create("Icons");
    before.Add<Canvas>().camera.Set(&camera.GetObject());
    SceneObject& icon = Show(R"({"at": ["TL", 10, 10], "size": 20, "surface": {"fill": "#00FF00"}})", before);
    EXPECT_EQ(Draw().At(20, 20), green);
    // With the pivot in its middle, the icon of 20 covers 20 to 40 around x = 30. Screen points
    // count from below and image rows from above, so 40 becomes height - 40.
    icon.GetRectangle()->SetPivot({0.5f, 0.5f});
    icon.transform.SetPosition(camera.FromScreen({30, 40, 120})); // behind the canvas
    const Image behind = Draw();
    for (const int x : {21, 39}) EXPECT_EQ(behind.At(x, height - 40), green) << x;
    for (const int x : {19, 41}) EXPECT_EQ(behind.At(x, height - 40), black) << x;
    camera.GetObject().SetActive(false);
    EXPECT_EQ(Draw().At(20, 20), black);

    /*  A sign of a square metre, two metres wide in the picture, half behind a block.  */
    SceneObject& sign = World::Create("Sign");
    sign.Add<Canvas>().canvas.Set(Vector2(100, 100));
    sign.transform.SetPosition(Vector3(0));
    sign.transform.SetLocalScale(0.01f);
    Show(R"({"size": "*", "surface": {"fill": "#00FF00"}})", sign);
    Frames(1);
    ModelLibrary models{Palette()};
    models.Add("block", Json::Parse(R"({"shapes": [{"box": [1, 2, 1], "color": "white", "round": 0}]})"));
    DrawList list;
    list.things.push_back({.model = models.Get("block").get(), .place = glm::translate(Matrix(1), {0.5f, 0, -2})});
    // The view shows a metre in 100 pixels, so the sign covers 50 to 150. The block covers 100 to
    // 200 and stands nearer to the camera, at z = -2. Pixel 60 is therefore sign, 120 block and 40
    // neither.
    View view = View::Towards({0, 0, 0}, 0, 0, 10, 0);
    view.height = 1;
    view.backdrop = View::Backdrop::Color;
    view.color = {0, 0, 0, 1};
    Daylight even;
    even.sun = Vector3(0);
    even.sky = even.ground = Vector3(1);
    DrawnPicture picture(width, height);
    world.Draw(list, view, even, picture.Target());
    // Comes after the world in the same target, so that the block already there can hide the
    // sign's right half.
    painter.DrawInWorld(view, picture.Target());
    picture.Finish();
    const Image drawn = picture.Read();
    EXPECT_EQ(drawn.At(60, 50), green);
    EXPECT_LT(Difference(drawn.At(120, 50), white), 40) << "a little darker near the ground";
    EXPECT_EQ(drawn.At(40, 50), black);
}

}
}
