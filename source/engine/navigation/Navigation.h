/*  The crowd simulation. All agents move together once a frame, in the order in which they were enabled, so the
    same frame times give the same paths.  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavNeighbours.h"

#include <vector>

namespace engine {

class NavAgent;
class NavMover;

class Navigation : public EnginePart<Navigation> {
public:
    NavMesh& GetMesh() { return mesh_; }
    void Advance(float seconds);
    /*  Where agents are or are going to stand, within so many metres; as x and z. None in a crowd, where people
        stand shoulder to shoulder.  */
    std::vector<Vector2> TakenPlaces(const Vector3& around, float reach, const NavAgent* except = nullptr) const;

private:
    friend class NavAgent;
    static constexpr float longestStep = 0.05f;
    static constexpr int pathsInAFrame = 8;

    void Step(float seconds);
    /*  Pushes those apart who stand in each other.  */
    void Separate(float seconds);

    NavMesh mesh_;
    std::vector<NavMover*> movers_;
    NavNeighbours neighbours_, urgent_;
    size_t turn_ = 0; /* of looking round */
};

}
