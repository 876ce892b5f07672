/*  Walks to a goal as soon as it can, through doors too, and stays there. To try how people get about:

        {"name": "Mia", "person": "mia", "components": [{"is": "Stroller", "goal": [3, 0, -6.5]}]}  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/walking/WalkingAgent.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora::Demo {

class Stroller : public Component {
public:
    Setting<Vector3> goal{this, "goal"}; /* in the world */

    bool HasArrived() const { return hasArrived_; }
    /*  "Mia, Tom (2 of 6)"; empty where nobody strolls.  */
    static std::string ListArrived();

protected:
    void OnWake() override;
    void OnStart() override;
    void OnUpdate() override;

private:
    Handle<WalkingAgent> agent_;
    bool hasArrived_ = false;
};

}
