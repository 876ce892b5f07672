/*  The simulation behind a NavAgent: its place on the mesh, its steering and its neighbours. Navigation steps all
    movers together: first each plans its velocity, then all move.  */
#pragma once

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavNeighbours.h"

namespace engine {

class NavMover {
public:
    NavMover(NavAgent& agent, NavMesh& mesh);

    bool RequestPath(const Vector3& goal);
    void Drop();
    bool Jump(const Vector3& point);
    void FinishLink();
    void TraverseLink() { isHeld_ = false; }

    // A frame.
    /*  Takes over what others have done to the object and to the mesh.  */
    void ReadObject();
    /*  Finds a way that does not lead past those who stand where it is narrow, if there are any to mind.  */
    void FindPath(const NavNeighbours* others);
    void WriteObject(float seconds);

    // A step of it.
    /*  If it doesn't look ahead, it goes on to the corner that it knows.  */
    void Plan(float seconds, bool looksAhead);
    /*  Takes the seconds since it last avoided them.  */
    void AvoidOthers(const NavNeighbours& others, float seconds);
    /*  Keeps out of the others' way as it did the last time.  */
    void KeepAvoiding();
    void Move(float seconds);
    /*  Pushes two apart who overlap; false if they do not. Where there are many, people stand shoulder to shoulder.  */
    static bool PushApart(const NavNeighbours::Neighbour& one, const NavNeighbours::Neighbour& other, bool isCrowd);
    /*  Two who stand side by side take small steps until both have room for their arms.  */
    static void TakeElbowRoom(const NavNeighbours::Neighbour& one, const NavNeighbours::Neighbour& other,
                              float seconds);
    void TakePush(float seconds);
    /*  Where there are many, nobody insists on his way for long: all would be pushed to and fro.  */
    void KeepToGround(float seconds, bool isCrowd);

    const NavAgent& Agent() const { return agent_; }
    bool IsOnMesh() const { return isOnMesh_; }
    bool IsOnGround() const { return isOnMesh_ && !linkEnd_; }
    bool IsWalking() const { return isWalking_; }
    const Vector3& Place() const { return meshPosition_; }
    /*  What the others see of it, but for its place among them.  */
    NavNeighbours::Neighbour AsNeighbour();
    bool HasPath() const { return path_.HasPath() || isSqueezing_; }
    bool IsPathPending() const { return isPathPending_; }
    PathStatus Status() const { return status_; }
    Vector3 Goal() const { return HasPath() || isPathPending_ ? goal_.at : readPosition_; }
    Vector3 NextCorner() const { return HasPath() ? next_ : Goal(); }
    const Vector3& Velocity() const { return observedVelocity_; }
    bool IsSqueezing() const { return isSqueezing_; }
    bool IsHeld() const { return linkEnd_ && isHeld_; }
    const Vector3& LinkEnd() const { return *linkEnd_; }

private:
    /*  Where the object stands, without its height above the ground.  */
    Vector3 PlaceOfObject() const;
    void SettleAt(const Vector3& place);

    /*  The velocity that would lead it on if it were alone.  */
    Vector3 FollowPath(float seconds, bool looksAhead);
    float SpeedBeforeEnd(float distance, float seconds);
    void Evade();
    void Enter(const NavPath::Crossing& link);
    void LeaveLink();

    /*  The place itself when passable obstacles are all round it.  */
    std::optional<MeshPoint> GroundNear(const Vector3& place, float reach) const;
    void FindTightWay();
    void Squeeze();
    /*  The velocity to the next place; none at the end.  */
    Vector3 SqueezeOn();
    Vector3 OnTightWay(const Vector3& place) const;
    bool IsAmongPieces() const { return isSqueezing_ || !path_.IsOnMesh(); }
    Vector3 KeepAmongPieces() const;
    void Turn(float seconds);

    NavAgent& agent_;
    Transform& transform_;
    NavMesh& mesh_;
    NavPath path_;
    uint32_t meshVersion_ = 0;

    MeshPoint goal_;
    Vector3 next_{0};
    Vector3 lookedFrom_{0}; /* for the next corner */
    PathStatus status_ = PathStatus::Invalid;
    bool isOnMesh_ = false, isPathPending_ = false, isWalking_ = false, knowsCorner_ = false;

    Vector3 meshPosition_{0};
    Vector3 offsetFromMesh_{0}; /* from there to where the object stands */
    Vector3 writtenPosition_{0};
    Vector3 readPosition_{0};
    Vector3 lastFramePosition_{0};
    Vector3 observedVelocity_{0}; /* velocity since the frame before */
    Vector3 velocity_{0}, planned_{0}, push_{0};
    Vector3 evasion_{0}; /* by which others have changed the plan */
    Vector3 stepStart_{0};
    float blockedSeconds_ = 0;
    float radius_; /* which follows the agent's slowly */

    std::optional<Vector3> linkEnd_; /* its other end, while it is in one */
    Vector3 linkStart_{0};
    bool isHeld_ = false;

    std::vector<Vector3> tightWay_; /* that begins where the path ends, see NavMesh */
    Vector3 squeezedFrom_{0};       /* to its first place */
    bool isSqueezing_ = false;
};

}
