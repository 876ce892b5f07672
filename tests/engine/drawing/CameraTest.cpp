/*
 * Checks which camera is the main one, how points go between world and screen, and which layers a
 * camera draws. The fixture reads the layers first, since the tests name them.
 */
#include "engine/drawing/Camera.h"

#include "engine/Play.h"
#include "engine/drawing/DrawList.h"

namespace engine {
namespace {

class CameraTest : public PlayTest {
protected:
    CameraTest() { Layers::Read(Json::ReadFile("look/layers.json")); }
    static Camera& Add(const char* name, std::string tag = "Untagged") {
        SceneObject& object = World::Create(name);
        object.tag = std::move(tag);
        return object.Add<Camera>();
    }
};

TEST_F(CameraTest, TheTagMovesTheMainCameraToAnother) {
    EXPECT_FALSE(Camera::Main());
    Camera &gym = Add("Gym", "MainCamera"), &scene = Add("CutScene"), &icons = Add("Icons");
    EXPECT_EQ(Camera::Main(), &gym);
    scene.GetObject().tag = "MainCamera";
    gym.GetObject().tag = "Untagged";
    EXPECT_EQ(Camera::Main(), &scene);
    scene.SetEnabled(false);
    EXPECT_FALSE(Camera::Main());

    gym.order.Set(2);
    // scene is disabled and drops out; order 2 puts gym behind icons, though it was added earlier.
    EXPECT_THAT(Camera::All(), ElementsAre(&icons, &gym));
}

TEST_F(CameraTest, PointsOfTheWorldAreFoundOnTheScreenAndBack) {
    Screen::Current().Set({.width = 400, .height = 200});
    Camera& camera = Add("Camera");
    camera.GetTransform().SetPosition({0, 10, 0});
    camera.GetTransform().SetAngles({90, 0, 0}); // straight down
    camera.fieldOfView.Set(90);
    // The point lies 5 below the camera. At 90 degrees the view there reaches 5 up and, on a
    // screen twice as wide as high, 10 sideways. So -5 is a quarter of the width, 100 of 400, and
    // 2.5 is three quarters of the height, 150 of 200.
    const Vector3 point(-5, 5, 2.5f);
    EXPECT_LT(glm::distance(camera.ToScreen(point), {100, 150, 5}), 0.001f);
    EXPECT_LT(glm::distance(camera.ToShares(point), {0.25f, 0.75f, 5}), 0.001f);
    EXPECT_LT(glm::distance(camera.FromShares({0.25f, 0.75f, 5}), point), 0.001f);
    float distance = 0;
    const Ray ray = camera.RayThrough({100, 150});
    ASSERT_TRUE(Plane().Hit(ray, distance));
    // The ground is twice as far away as the point, so its offsets double.
    EXPECT_LT(glm::distance(ray.At(distance), {-10, 0, 5}), 0.001f);
}

TEST_F(CameraTest, DrawsTheLayersThatItNamesButNeverHiddenOnes) {
    Camera& camera = Add("Camera");
    EXPECT_EQ(camera.GetView().layers, ~Layers::Mask({"Hidden"}));
    camera.layers.Read(Json::Parse(R"(["WorldFloor", "Hidden"])"));
    EXPECT_EQ(camera.GetView().layers, Layers::Mask({"WorldFloor"}));
    camera.layers.Set({0});
    EXPECT_EQ(camera.GetView().layers, 0u);
    EXPECT_THROW(camera.layers.Read(Json::Parse(R"(["Wall"])")), JsonError);
}

}
}
