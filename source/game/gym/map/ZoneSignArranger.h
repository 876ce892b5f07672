/*  Keeps the signs of the map readable. Each stands on its zone, or as near to it as it can while it is whole on the
    screen and clear of the HUD and of the other signs. One whose zone is out of sight, or that finds no place near it, is
    hidden; that of the gym is there whenever a part of the gym is. It sits on the signs' parent.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class GlobalViewData;
class HudElement;
class OverheadUIIcon;
class ZoneSign;

class ZoneSignArranger : public MediatedView {
    void OnUpdate() override;
    void Arrange(const ZoneSign& sign, const Area& screen);

    /*  Units of the canvas.  */
    Setting<float> gap{this, "gap"};           /* around each sign */
    Setting<float> reach{this, "reach"};       /* a zone so far beyond the edge of the screen still has its sign */
    Setting<float> farthest{this, "farthest"}; /* between a sign and its zone */
    Setting<float> glide{this, "glide"};       /* per second: how soon a sign is at a new place */
    Inject<GlobalViewData> globalViewData{this};

    std::vector<Handle<HudElement>> hud_;
    std::vector<ZoneSign*> signs_; /* in this frame */
    std::vector<Area> taken_;      /* pixels, in this frame */
};

}
