/*  The body of a NavAgent: where it stands, how it moves, whom it minds. Navigation takes all walkers through a step
    together: each plans with what it sees of the others, then all move.  */
#pragma once

#include "engine/navigation/NavAgent.h"

namespace engine {

class NavMover {
public:
    NavMover(NavAgent& agent, NavMesh& mesh);

    bool Ask(const Vector3& goal);
    void Drop();
    bool Jump(const Vector3& point);
    void FinishLink();
    void TraverseLink() { isHeld_ = false; }

    // A frame.
    /*  What others have done to the object and to the mesh.  */
    void Look();
    void FindPath();
    void Show(float seconds);

    // A step of it.
    void Plan(std::span<NavMover* const> others, float seconds);
    void Move(float seconds);
    /*  Where they stand in each other; false when they do not.  */
    static bool PushApart(NavMover& one, NavMover& other);
    void TakePush();
    void KeepToGround(float seconds);

    bool IsOnMesh() const { return isOnMesh_; }
    bool HasPath() const { return path_.HasWay(); }
    bool IsPathPending() const { return isAsked_; }
    PathStatus Status() const { return status_; }
    Vector3 Goal() const { return HasPath() || isAsked_ ? goal_.at : place_; }
    Vector3 NextCorner() const { return HasPath() ? next_ : Goal(); }
    const Vector3& Velocity() const { return seen_; }
    bool IsHeld() const { return passage_ && isHeld_; }
    const Vector3& NavLinkEnd() const { return *passage_; }

private:
    /*  Without the height above the ground.  */
    Vector3 PlaceOfObject() const;
    void SettleAt(const Vector3& place);
    bool IsOnGround() const { return isOnMesh_ && !passage_; }

    /*  The velocity that would lead it on if it were alone.  */
    Vector3 FollowPath(float seconds);
    float SpeedBeforeEnd(float distance, float seconds);
    void Enter(const NavPath::Crossing& passage);
    void LeaveLink();
    void Turn(float seconds);

    void MindOthers(std::span<NavMover* const> others);
    bool HasToMind(const NavMover& other) const;
    /*  Takes no notice of the other, who steps aside.  */
    bool GoesBefore(const NavMover& other) const;

    NavAgent& agent_;
    NavMesh& mesh_;
    NavPath path_;
    uint32_t meshVersion_ = 0;

    MeshPoint goal_;
    Vector3 next_{0};
    PathStatus status_ = PathStatus::Invalid;
    bool isOnMesh_ = false, isAsked_ = false, isWalking_ = false;

    Vector3 at_{0};     /* on the mesh */
    Vector3 beside_{0}; /* from there to where the object stands */
    Vector3 put_{0};    /* where the object was put */
    Vector3 place_{0};  /* and where it was found */
    Vector3 shown_{0};  /* and was at the end of the last frame */
    Vector3 seen_{0};   /* velocity since the frame before */
    Vector3 velocity_{0}, planned_{0}, push_{0};
    Vector3 before_{0};
    float heldUp_ = 0; /* for how long */

    std::optional<Vector3> passage_; /* its other end, while it is in one */
    Vector3 passageStart_{0};
    bool isHeld_ = false;
};

}
