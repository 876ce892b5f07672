/*  Everybody who walks. All of them move together once a frame, in the order in which they began to act, so the same frame
    times give the same ways.  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/walking/WalkingMesh.h"

#include <vector>

namespace engine {

class Walker;

class Walking : public EnginePart<Walking> {
public:
    WalkingMesh& GetMesh() { return mesh_; }
    void Advance(float seconds);

private:
    friend class WalkingAgent;
    static constexpr float longestStep = 0.05f;
    static constexpr int pathsInAFrame = 8;

    void Step(float seconds);
    /*  Pushes those apart who stand in each other.  */
    void Separate();

    WalkingMesh mesh_;
    std::vector<Walker*> walkers_;
};

}
