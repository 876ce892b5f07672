/*  Render targets for pictures in the interface that are too large or too lively for its atlas: portraits of living
    people, and small scenes with a camera of their own, which are simple where the screen is. Each icon has its own
    while it shows it.  */
#pragma once

#include "engine/drawing/DrawList.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/interface/widgets/Icon.h"

namespace engine {

class Humanoid;
class Renderer;

class LivePictures {
public:
    explicit LivePictures(Renderer& renderer)
        : renderer_(renderer) {}

    /*  The texture that shows a set, a StillPicture, or a person by any part of their object. 0 for anything else.  */
    uint32_t TextureOf(const Icon& icon, Object& shown, int width, int height);
    /*  Forgets what is no longer shown, and lets portraits move on. Call it before the interface is drawn.  */
    void Refresh();
    /*  The textures are gone, so the interface has to be painted anew.  */
    void Forget() { pictures_.clear(); }

private:
    struct Picture {
        Handle<Icon> icon;
        IconChoice choice; /* for which it was made */
        Handle<Humanoid> person;
        std::unique_ptr<DrawnPicture> drawn;
    };
    uint32_t TextureOf(const Icon& icon, const Image& image, int width, int height);
    void DrawPortrait(Picture& picture);
    void DrawSet(const SceneObject& set, DrawnPicture& into);

    Renderer& renderer_;
    std::vector<Picture> pictures_;
    size_t next_ = 0; /* whose turn it is to move */
    DrawList list_;
};

}
