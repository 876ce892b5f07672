/*
 * Checks the geometry of rectangles: how anchors, pivot, position and size give a local position,
 * how that goes back into a position when the transform is moved, and how points pass between
 * screen and rectangle. Most of it holds at once, without a frame; canvases are given one to take
 * their size from the screen. A rectangle made here has its pivot in the middle unless a test
 * moves it, so local positions count from the parent's centre.
 */
#include "engine/interface/Rectangle.h"

#include "engine/Play.h"
#include "engine/drawing/Viewer.h"
#include "engine/interface/Canvas.h"
#include "engine/objects/Layers.h"

namespace engine {
namespace {

// A viewer whose view the test sets itself, so that the projection does not hang on a real camera.
class TestCamera : public Component, public Viewer {
public:
    View view;
    View GetView() const override { return view; }
};

class RectangleTest : public PlayTest {
protected:
    // Without a parent the object stands at the top of the world.
    SceneObject& Add(std::string name, SceneObject* parent, Vector2 size) {
        SceneObject& object = World::Create(std::move(name), parent);
        object.MakeRectangle().SetSize(size);
        return object;
    }
    // Rounds to hundredths, as turning and scaling leave small errors that an exact comparison
    // would not forgive.
    static Vector3 Rounded(const Vector3& point) { return glm::round(point * 100.0f) / 100.0f; }
};

TEST_F(RectangleTest, FollowsItsParentByItsAnchors) {
    SceneObject& parent = Add("Panel", nullptr, {400, 200});
    struct Case {
        Vector2 min, max, pivot, position;
        Vector2 sizeAfter, placeAfter; /* when the parent has grown to 600 x 300 */
    };
    // The second case hangs from the upper left corner: -300 + 8 = -292 and 150 - 8 = 142. The
    // third spans the whole parent and grows by all of its 200 x 100. The fourth spans the left
    // half, so of the 200 it gets 100, and its height stays 50.
    const Case cases[] = {
        {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {10, 20}, {100, 50}, {10, 20}},
        {{0, 1}, {0, 1}, {0, 1}, {8, -8}, {100, 50}, {-292, 142}},
        {{0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 0}, {300, 150}, {0, 0}},
        {{0, 0.5f}, {0.5f, 0.5f}, {0, 0.5f}, {4, 0}, {200, 50}, {-296, 0}},
    };
    for (const Case& each : cases) {
        // Back to the size before growth, since the case before has left the parent at 600 x 300.
        parent.GetRectangle()->SetSize({400, 200});
        Rectangle& rectangle = *Add("Part", &parent, {0, 0}).GetRectangle();
        rectangle.SetPivot(each.pivot);
        rectangle.SetAnchors(each.min, each.max);
        rectangle.SetPosition(each.position);
        rectangle.SetSize({100, 50});
        parent.GetRectangle()->SetSize({600, 300});
        EXPECT_EQ(rectangle.Size(), each.sizeAfter);
        EXPECT_EQ(rectangle.Position(), each.position);
        EXPECT_EQ(Vector2(rectangle.GetObject().transform.LocalPosition()), each.placeAfter);
    }
}

TEST_F(RectangleTest, GoesWithItsTransform) {
    SceneObject& parent = Add("Panel", nullptr, {400, 200});
    SceneObject& part = Add("Part", &parent, {100, 50});
    Rectangle& rectangle = *part.GetRectangle();
    rectangle.SetAnchors({0, 0}, {0, 0});
    rectangle.SetPivot({0, 0});
    // Moves the transform and not the rectangle. The anchor lies at the lower left corner, (-200,
    // -100), so the position must become (10, 20).
    part.transform.SetLocalPosition({-190, -80, 3});
    EXPECT_EQ(rectangle.Position(), Vector2(10, 20));
    rectangle.SetPosition({30, 20});
    // The other way round, -200 + 30 = -170; the depth of 3 is no matter of the rectangle and
    // stays.
    EXPECT_EQ(part.transform.LocalPosition(), Vector3(-170, -80, 3));

    part.transform.SetLocalScale(2);
    part.transform.SetLocalAngles({0, 0, 90});
    // The pivot is the first corner, so that one stays in place. The opposite one, (100, 50),
    // doubles to (200, 100), turns to (-100, 200) and lands at (-270, 120).
    const auto corners = rectangle.Corners();
    EXPECT_EQ(Rounded(corners[0]), Vector3(-170, -80, 3));
    EXPECT_EQ(Rounded(corners[2]), Vector3(-270, 120, 3));

    parent.GetRectangle()->SetPivot({0, 0});
    EXPECT_EQ(part.transform.LocalPosition(), Vector3(30, 20, 3)) << "the parent's space begins at its pivot";
    SceneObject& other = Add("Other", nullptr, {1000, 1000});
    // The position from the anchor is kept and the local one follows from it: -500 + 30 and -500 +
    // 20.
    part.SetParent(&other, KeepPlace::Local);
    EXPECT_EQ(rectangle.Position(), Vector2(30, 20));
    EXPECT_EQ(part.transform.LocalPosition(), Vector3(-470, -480, 3));
}

TEST_F(RectangleTest, MovesIntoAWindowThatIsStillScaledToNothing) {
    SceneObject& window = Add("Window", nullptr, {400, 200});
    SceneObject& part = Add("Part", nullptr, {100, 50});
    part.transform.SetPosition({7, 8, 0});
    window.transform.SetLocalScale(0);
    // Keeping the place in the world would mean dividing by the window's scale of 0. The part must
    // come out with usable numbers all the same: once the scale is 1, its lower left corner lies
    // at (7 - 50, 8 - 25).
    part.SetParent(&window);
    window.transform.SetLocalScale(1);
    Frames(1);
    EXPECT_EQ(part.GetRectangle()->Corners()[0], Vector3(-43, -17, 0));
}

TEST_F(RectangleTest, ANegativeSizeHoldsNoPoint) {
    Rectangle& rectangle = *Add("Part", nullptr, {100, 50}).GetRectangle();
    // The lower and left edges belong to the rectangle, the right one does not, so neighbours that
    // touch do not both hold a point.
    EXPECT_TRUE(rectangle.Contains({-50, -25}));
    EXPECT_FALSE(rectangle.Contains({50, 0}));
    rectangle.SetWidth(-100);
    EXPECT_TRUE(rectangle.IsEmpty());
    EXPECT_FALSE(rectangle.Contains({0, 0}));
}

TEST_F(RectangleTest, CanvasesFitTheScreen) {
    // The rules are those of the game's own look, so the sizes below change with that file.
    Screen::Current().ReadRules(Json::ReadFile("look/interface/tokens.json")["canvas"]);
    Canvas& canvas = World::Create("Canvas").Add<Canvas>();
    const Rectangle& area = *canvas.GetObject().GetRectangle();
    const struct {
        ScreenFacts facts;
        Vector2 size;
    } cases[] = {
        {{1920, 1080}, {1280, 720}},
        {{2340, 1080, 400, true, {91.125f, 0, 91.125f, 20.25f}}, {1386.67f, 640}},
        {{2048, 1536, 264, true}, {1120, 840}},
        {{800, 800}, {1220, 1220}},
        {{1920, 1080, 400, true, {78.07f, 0, 78.07f, 0}}, {1328, 747}},
    };
    for (const auto& [facts, size] : cases) {
        Screen::Current().Set(facts);
        Frames(1);
        EXPECT_NEAR(area.Size().x, size.x, 0.01f);
        EXPECT_NEAR(area.Size().y, size.y, 0.01f);
        // Whatever size the canvas has in its own units, its scale must make it cover the screen
        // pixel for pixel: 1280 x 720 is scaled by 1.5 on a screen of 1920 x 1080.
        EXPECT_EQ(Rounded(area.Corners()[2]), Vector3(facts.width, facts.height, 0));
        // The unsafe edge is given in pixels and comes back in units of the canvas: on the screen
        // 2340 wide the scale is 1080 / 640 = 1.6875, and 91.125 / 1.6875 = 54.
        EXPECT_NEAR(canvas.Unsafe().left, facts.unsafe.left ? 54 : 0, 0.01f);
    }
}

TEST_F(RectangleTest, PointsGoThroughTheCameraAndBack) {
    SceneObject& eye = World::Create("Camera");
    TestCamera& camera = eye.Add<TestCamera>();
    camera.view = View::Towards({3, 0, 2}, 30, 40, 20, 28);

    SceneObject& before = World::Create("Before");
    // Inactive until camera and distance are set, so the canvas becomes active with both in place.
    before.SetActive(false);
    Canvas& canvas = before.Add<Canvas>();
    canvas.camera.Set(&eye);
    canvas.distance.Set(110);
    before.SetActive(true);
    SceneObject& sign = World::Create("Sign");
    sign.transform.SetPosition({3, 0, 2});
    // 400 x 300 units become 4 x 3 in the world, at the point the camera looks at.
    sign.transform.SetLocalScale(0.01f);
    sign.Add<Canvas>().canvas.Set(Vector2(400, 300));
    SceneObject& onScreen = World::Create("Screen");
    onScreen.Add<Canvas>();
    Frames(1);

    const Vector2 pixel{300, 500};
    // The three kinds of canvas: before a camera, standing in the world, and flat on the screen,
    // which needs no viewer.
    const std::pair<SceneObject*, const Viewer*> cases[] = {{&before, &camera}, {&sign, &camera}, {&onScreen, nullptr}};
    for (const auto& [object, viewer] : cases) {
        const Rectangle& rectangle = *object->GetRectangle();
        const auto point = rectangle.PointUnder(pixel, viewer);
        ASSERT_TRUE(point) << object->Name();
        // There and back again: the point found under the pixel must be shown at that pixel.
        EXPECT_NEAR(glm::distance(Vector2(rectangle.ToScreen(*point, viewer)), pixel), 0, 0.1f) << object->Name();
        object->transform.SetLocalScale(0);
        EXPECT_FALSE(rectangle.PointUnder(pixel, viewer)) << object->Name() << " is scaled to nothing";
    }
    // The third number is the depth, here the distance at which the canvas was put before the
    // camera. The loop has scaled it to 0, which does not move its centre.
    EXPECT_NEAR(before.GetRectangle()->ToScreen({0, 0}, &camera).z, 110, 0.01f);
    onScreen.transform.SetAngles({0, 90, 0});
    EXPECT_FALSE(onScreen.GetRectangle()->PointUnder(pixel, nullptr)) << "it is seen from the side";
}

TEST_F(RectangleTest, PartsOfACanvasMayHaveTheirOwnOrder) {
    Layers::Read(Json::Parse(R"({"sorting": ["Hud", "Windows", "PopUps"]})"));
    SceneObject& window = World::Create("Window");
    Canvas& canvas = window.Add<Canvas>();
    canvas.sorting.Read("Windows");
    canvas.order.Set(4);
    SceneObject& part = World::Create("List", &window);
    part.MakeRectangle();
    Canvas& list = part.Add<Canvas>();
    // A canvas within another takes over its order until it is given its own.
    EXPECT_EQ(list.DrawingOrder(), canvas.DrawingOrder());
    // "PopUps" stands after "Windows" in the list above, and this goes before the order of 4
    // within "Windows".
    list.sorting.Read("PopUps");
    EXPECT_GT(list.DrawingOrder(), canvas.DrawingOrder());
    // Although the part has a canvas itself, the one around it is found.
    EXPECT_EQ(Canvas::Of(part), &canvas);
    EXPECT_THROW(list.sorting.Read("PopDowns"), JsonError);
}

}
}
