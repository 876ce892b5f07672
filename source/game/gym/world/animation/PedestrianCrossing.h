/*  A zebra crossing. While somebody is about to cross and a car has come up to it, all traffic waits: so the cars keep
    their distances, and still never meet at the junction.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/container/MediatedView.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class IPersonManager;
class WaypointsWalker;

class PedestrianCrossing : public MediatedView {
    void OnStart() override;
    void OnUpdate() override;
    bool IsSomebodyCrossing() const;
    bool IsAtStopLine(const WaypointsWalker& car) const;

    /*  Both are metres from its middle: along and across the street within which people count, and before it where cars
        stop.  */
    Setting<Vector2> reach{this, "reach"};
    Setting<float> stopFrom{this, "stopFrom"}, stopUntil{this, "stopUntil"};
    Setting<float> brakingTime{this, "brakingTime", 1};
    Inject<IPersonManager> personManager{this};

    std::vector<Handle<WaypointsWalker>> cars_;
    float pace_ = 1;
};

}
