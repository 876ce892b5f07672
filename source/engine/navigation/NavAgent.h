/*  A navigation agent: it finds a path over the navigation mesh, moves its object along it and avoids other agents.

        agent.SetDestination(treadmill.Position());
        …                                              // in later frames
        if (agent.HasPath() && distance <= agent.stoppingDistance()) agent.DropPath();

    It stops within the stopping distance and keeps its path until somebody drops it. Where only a part of the way can
    be walked, it goes to the end of that part and drops the path itself; GetPathStatus then still says "Partial".

    At a link it goes on by itself, unless it or the link waits: then code reads where the link ends, brings the
    object there and says so with FinishLink, or simply lets it walk on.

    The object's place is the truth: whoever else moves the object moves the agent, unless that holds a place.  */
#pragma once

#include "engine/navigation/NavPath.h"
#include "engine/objects/Setting.h"

#include <memory>

namespace engine {

class NavMover;

class NavAgent : public Component {
public:
    static constexpr bool onlyOne = true;
    static constexpr float elbowRoom = 0.3f; /* metres that two who stand keep between their radii, if they can */
    NavAgent();
    ~NavAgent() override;

    Setting<float> speed{this, "speed", 1.4f};            /* metres a second */
    Setting<float> acceleration{this, "acceleration", 8}; /* metres a second, each second */
    Setting<float> turnSpeed{this, "turnSpeed", 480};     /* degrees a second */
    Setting<float> radius{this, "radius", 0.25f};         /* the room that others leave it */
    Setting<float> stoppingDistance{this, "stoppingDistance", 0.1f};
    Setting<float> heightOffset{this, "heightOffset", 0}; /* of the object above the ground */
    Setting<int> priority{this, "priority", 50};          /* who has a lower one goes first; see GoesBefore */
    Setting<bool> crossesLinks{this, "crossesLinks", true};
    Setting<bool> movesObject{this, "movesObject", true}; /* false: it stays where it is, whoever moves the object */
    Setting<bool> turnsObject{this, "turnsObject", true};
    Setting<bool> squeezes{this, "squeezes", true};   /* through passable obstacles, where there is no other way */
    Setting<uint32_t> areas{this, "areas", allAreas}; /* a mask of those that it may walk on, see Layers */

    /*  False while it is not on the mesh, or when no ground lies near the goal. The path may take a frame.  */
    bool SetDestination(const Vector3& goal);
    void DropPath();
    /*  Puts it and its object on the ground there. False, and nothing has changed, where there is none.  */
    bool JumpTo(const Vector3& point);
    /*  Others leave it that place while code brings the object there, until movesObject is set again.  */
    void HoldPlace(const Vector3& point);

    bool IsOnMesh() const;
    bool HasPath() const;
    bool IsPathPending() const;
    PathStatus GetPathStatus() const;
    Vector3 Destination() const; /* on the ground; its own place without a path */
    Vector3 NextCorner() const;
    Vector3 Velocity() const;
    bool IsSqueezing() const;

    bool IsAtLink() const;
    Vector3 LinkEnd() const;
    void FinishLink();
    void TraverseLink();

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::unique_ptr<NavMover> mover_; /* while it acts */
};

}
