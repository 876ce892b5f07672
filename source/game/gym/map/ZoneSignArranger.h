/*  Label placement for the signs of the map. Each stands above its house, or where it hides the least of the houses
    around it; whole on the screen, clear of the HUD and of the other signs, with a tail that points to its house. A
    zone that is out of sight has none. It sits on the signs' parent.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/Setting.h"
#include "engine/values/Outline.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class GlobalViewData;
class ZoneSign;

class ZoneSignArranger : public MediatedView {
    struct House {
        ZoneSign* sign;
        Outline outline; /* pixels, also beyond the screen */
        Area bounds;
        Area seen;    /* the bounds of the part on the screen */
        Vector2 half; /* of the sign's size */
    };

    void OnUpdate() override;
    void FindHouses();
    /*  Whether the houses or the HUD have moved on the screen a moment ago. Until they have, the places hold.  */
    bool LookWhetherMoving();
    /*  Returns the middle of the best place.  */
    std::optional<Vector2> FindPlace(const House& house);
    std::optional<Vector2> FindBestOf(std::span<const float> columns, std::span<const float> rows, const House& house,
                                      const Vector2& wanted) const;
    /*  How much a sign there hides, as a length.  */
    float Hidden(const House& house, const Area& sign) const;
    void Move(const House& house, const std::optional<Vector2>& place) const;
    void PointTail(const House& house, const Vector2& middle) const;

    /*  Units of the canvas.  */
    Setting<float> gap{this, "gap"};             /* around each sign */
    Setting<float> tail{this, "tail"};           /* between a sign and its house */
    Setting<float> leastSeen{this, "leastSeen"}; /* a house of which less is on the screen has no sign */
    Setting<float> glide{this, "glide"};         /* per second: how soon a sign is at a new place */
    Inject<GlobalViewData> globalViewData{this};

    std::vector<House> houses_; /* in this frame */
    std::vector<Area> taken_;   /* pixels, in this frame */
    std::vector<std::optional<Vector2>> places_;
    double movedAt_ = -1; /* real time */
    bool isMoving_ = false;
    std::vector<Area> given_, givenBefore_; /* all that the places depend on */
    std::array<std::vector<float>, 2> try_; /* places to try along each axis */
};

}
