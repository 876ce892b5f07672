/*
 * Keeps one drawn texture for each icon that shows a person, a set with a camera, or a still
 * image. TextureOf finds the icon's entry or makes it, drawing at once, so the caller has a
 * texture in the same call. Refresh then drops entries that no longer hold and redraws some of the
 * portraits in turn; sets and still images stay as first drawn. Portraits and sets share one draw
 * list, so they are drawn one after another.
 */
#include "engine/drawing/LivePictures.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/StillPicture.h"
#include "engine/drawing/people/Humanoid.h"
#include "engine/drawing/people/Portrait.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
constexpr int portraitsInAFrame = 3; /* a long list of people moves in turns */
constexpr int finerPortraits = 2;    /* drawn larger, small faces keep their eyes */
constexpr int largestSide = 4096;

// A component stands for the object it belongs to. The result is null for what is neither a
// component nor a scene object.
SceneObject* SceneObjectOf(Object& object) {
    const auto* const component = dynamic_cast<Component*>(&object);
    return component ? &component->GetObject() : dynamic_cast<SceneObject*>(&object);
}

/*  The largest part in its middle that has the shape of a box.  */
Image Cropped(const Image& image, int width, int height) {
    // For a square box and an image of 400 by 300 the shape is 1: the width becomes 300, the
    // height is held to 300, and 50 columns are left out on each side. A box side of 0 counts as
    // 1.
    const float shape = float(std::max(width, 1)) / float(std::max(height, 1));
    Image part(std::clamp(int(std::lround(float(image.height) * shape)), 1, image.width),
               std::clamp(int(std::lround(float(image.width) / shape)), 1, image.height));
    const int left = (image.width - part.width) / 2, top = (image.height - part.height) / 2;
    for (int y = 0; y < part.height; ++y)
        std::copy_n(&image.pixels[size_t(top + y) * size_t(image.width) + size_t(left)], part.width, &part.At(0, y));
    return part;
}
}

uint32_t LivePictures::TextureOf(const Icon& icon, Object& shown, int width, int height) {
    if (const auto* const still = dynamic_cast<StillPicture*>(&shown))
        return TextureOf(icon, still->image, width, height);
    const SceneObject* const object = SceneObjectOf(shown);
    // A camera decides first: people below such an object are drawn as part of its set, not as a
    // portrait.
    const bool isSet = object && object->GetBelow<Camera>(Among::All);
    Humanoid* const person = object && !isSet ? object->GetBelow<Humanoid>(Among::All) : nullptr;
    if (!isSet && !person) return 0;

    const auto pixels = [person](int side) { return std::clamp(side * (person ? finerPortraits : 1), 1, largestSide); };
    auto picture = std::ranges::find(pictures_, &icon, [](const Picture& each) { return each.icon.Get(); });
    if (picture == pictures_.end()) picture = pictures_.emplace(picture);
    // A new entry has nothing drawn and so a width of 0, which never matches, as pixels gives at
    // least 1. The same comparison redraws an entry whose box has changed its size.
    const DrawTarget has = picture->drawn ? picture->drawn->Target() : DrawTarget();
    if (has.width == pixels(width) && has.height == pixels(height)) return picture->drawn->Texture();

    *picture = {
        const_cast<Icon*>(&icon), icon.icon(), person,
        std::make_unique<DrawnPicture>(pixels(width), pixels(height), isSet && renderer_.world.screen.isSimple)};
    if (person)
        DrawPortrait(*picture);
    else
        DrawSet(*object, *picture->drawn);
    return picture->drawn->Texture();
}

uint32_t LivePictures::TextureOf(const Icon& icon, const Image& image, int width, int height) {
    if (image.pixels.empty()) return 0;
    auto picture = std::ranges::find(pictures_, &icon, [](const Picture& each) { return each.icon.Get(); });
    if (picture != pictures_.end()) return picture->drawn->Texture();

    const Image part = Cropped(image, width, height);
    auto drawn = std::make_unique<DrawnPicture>(part.width, part.height);
    drawn->Write(part);
    return pictures_.emplace_back(const_cast<Icon*>(&icon), icon.icon(), nullptr, std::move(drawn)).drawn->Texture();
}

void LivePictures::Refresh() {
    // The order matters: an icon that is gone must not be asked anything.
    std::erase_if(pictures_, [](const Picture& picture) {
        return !picture.icon || !picture.icon->Acts() || picture.icon->icon() != picture.choice;
    });
    int moved = 0;
    for (size_t asked = 0; asked < pictures_.size() && moved < portraitsInAFrame; ++asked) {
        // next_ goes on from frame to frame: of five portraits, 0, 1 and 2 move first, then 3, 4
        // and 0. The count of those asked ends the loop after one round when there are too few
        // people.
        Picture& picture = pictures_[next_++ % pictures_.size()];
        if (!picture.person) continue;
        DrawPortrait(picture);
        ++moved;
    }
}

void LivePictures::DrawPortrait(Picture& picture) {
    list_.Clear();
    picture.person->AddPortraitTo(list_, renderer_.people,
                                  Portrait::DetailAt(picture.drawn->Target().height / finerPortraits));
    // Portraits are never made simple, so the edges are left to the device's samples and
    // SmoothEdges is not called.
    renderer_.world.Draw(list_, Portrait::Camera(), Portrait::Light(renderer_.Light()), picture.drawn->Target());
    picture.drawn->Finish();
}

void LivePictures::DrawSet(const SceneObject& set, DrawnPicture& into) {
    // The set must have a camera below it, which TextureOf has checked.
    const Camera& camera = *set.GetBelow<Camera>(Among::All);
    const std::vector<Humanoid*> people = set.GetAllBelow<Humanoid>();
    // The detail has to be set before Gather puts the people into the list.
    for (Humanoid* const person : people) person->SetDetail(People::Detail::Fine);
    renderer_.Gather(people, set.GetAllBelow<ModelInstance>(), list_);
    renderer_.world.Draw(list_, camera.GetView(), renderer_.Light(camera.light()), into.Target());
    // Does nothing if the picture has samples; otherwise it has to come before Finish.
    into.SmoothEdges();
    into.Finish();
}

}
