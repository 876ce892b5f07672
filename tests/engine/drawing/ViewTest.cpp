/*
 * Checks a view's orientation with a few known points, then takes pixels to the world and back,
 * with perspective and with a fixed height in metres, to see that its conversions agree.
 */
#include "engine/drawing/View.h"

using namespace engine;

namespace {
constexpr int width = 200, height = 100;
}

TEST(Views, ShowTheWorldAsItStands) {
    View view = View::Towards({5, 0, 5}, 90, 30, 10, 60); // looks along +x and down
    const Vector3 middle = view.ToScreen({5, 0, 5}, width, height);
    // The target lies in the middle of 200 x 100 pixels, and the third number is its distance of
    // 10.
    EXPECT_LT(glm::distance(middle, {100, 50, 10}), 1e-3f);
    EXPECT_GT(view.ToScreen({5, 0, 4}, width, height).x, middle.x) << "looking along +x, -z is on the right";
    EXPECT_GT(view.ToScreen({5, 1, 5}, width, height).y, middle.y) << "pixels count from below";
    EXPECT_LT(view.ToScreen({-30, 0, 5}, width, height).z, 0) << "behind the camera";

    for (const float metres : {0.0f, 8.0f}) {
        view.height = metres;
        for (const Vector3 pixel : {Vector3(0, 0, 4), Vector3(150, 99, 12), Vector3(-20, 30, 2)}) {
            const Vector3 point = view.FromScreen(pixel, width, height);
            EXPECT_LT(glm::distance(view.ToScreen(point, width, height), pixel), 1e-2f);
            const Ray ray = view.RayThrough(Vector2(pixel), width, height);
            // The comparison counts as 0 or 1, so the slack of 0.6 goes only to points nearer than
            // the near limit.
            EXPECT_LT(glm::distance(ray.At(glm::distance(ray.from, point)), point),
                      1e-3f * pixel.z + 0.6f * (pixel.z < view.nearest));
            // 2 is the width over the height. Picture coordinates run from -1 to 1, so pixel 150
            // of 200 is 0.5.
            const Vector4 seen = view.ToPicture(2) * Vector4(point, 1);
            EXPECT_LT(glm::distance(Vector2(seen) / seen.w, Vector2(pixel) / Vector2(width, height) * 2.0f - 1.0f),
                      1e-4f);
        }
    }
}
