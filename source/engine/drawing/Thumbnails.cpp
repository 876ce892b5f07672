#include "engine/drawing/Thumbnails.h"

#include "engine/drawing/people/HumanoidFigure.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
constexpr int largestFine = 160; /* pixels of one for a simple screen; a larger one would hold the game up */
constexpr float fieldOfView = 22;
constexpr float sunAbove = 24, sunAside = 26; /* degrees from the camera: what faces it is bright */
constexpr float marginShare = 1.06f;

/*  The device's colours are multiplied by their opacity, those of pictures in memory are not.  */
uint32_t Straight(uint32_t pixel) {
    const uint32_t opacity = pixel >> 24;
    if (opacity == 0) return 0;
    uint32_t straight = opacity << 24;
    for (const int shift : {0, 8, 16})
        straight |= std::min(255u, ((pixel >> shift & 0xFF) * 255 + opacity / 2) / opacity) << shift;
    return straight;
}
}

View Thumbnails::CameraFor(const Model& model) {
    const float yaw = model.seenFrom.x, pitch = model.seenFrom.y;
    const Turn turn = TurnOf({pitch, yaw, 0});
    const uint32_t hidden = model.HiddenWhen(false);
    std::vector<Vector3> seen;
    for (const Vertex& vertex : model.fine.vertices)
        if (!(hidden >> vertex.part & 1)) seen.push_back(glm::conjugate(turn) * vertex.place);

    /*  What is nearer looks larger, so the middle and the distance are found in steps.  */
    Vector2 middle(0);
    float distance = 50;
    for (int step = 0; step < 30 && !seen.empty(); ++step) {
        Vector2 least(1e9f), most(-1e9f);
        for (const Vector3& point : seen) {
            const Vector2 aside = (Vector2(point) - middle) / std::max(point.z + distance, 0.01f);
            least = glm::min(least, aside);
            most = glm::max(most, aside);
        }
        middle += (least + most) * 0.5f * distance;
        const Vector2 size = most - least;
        distance *= std::max(size.x, size.y) / 2 * marginShare / std::tan(fieldOfView * degree / 2);
    }
    View view = View::Towards(turn * Vector3(middle, 0), yaw, pitch, distance, fieldOfView);
    view.backdrop = View::Backdrop::Color;
    if (pitch > 0) view.groundShadow = 0.22f; // from its own height one sees no ground
    return view;
}

Image Thumbnails::Draw(const Model& model, int side, std::span<const Vector4> colors) {
    DrawList list;
    list.things.push_back({.model = &model, .colors = colors, .hidden = model.HiddenWhen(false)});
    list.things[0].look.darkensFloor = false;
    const View view = CameraFor(model);
    Daylight light = light_;
    light.toSun = TurnOf({model.seenFrom.y + sunAbove, model.seenFrom.x + sunAside, 0}) * Vector3(0, 0, -1);
    light.softness = std::min(light.softness, view.focus / 60); // a small thing has a small shadow
    return Draw(list, view, light, side);
}

Image Thumbnails::Draw(const HumanoidFigure& figure, int side, Portrait::Frame frame) {
    DrawList list;
    figure.AddTo(list, Portrait::Place(), {.darkensFloor = false});
    return Draw(list, Portrait::Camera(frame), Portrait::Light(light_), side);
}

/*  A picture that is drawn larger and made smaller has smoother edges than the device draws.  */
Image Thumbnails::Draw(const DrawList& list, const View& view, const Daylight& light, int side) {
    const int finer = side > largestFine && painter_.screen.isSimple ? 1 : 2;
    if (!picture_ || picture_->Target().width != side * finer)
        picture_ = std::make_unique<DrawnPicture>(side * finer, side * finer);
    painter_.Draw(list, view, light, picture_->Target());
    picture_->Finish();
    Image image = picture_->Read().Smaller(finer);
    std::ranges::transform(image.pixels, image.pixels.begin(), Straight);
    return image;
}

}
