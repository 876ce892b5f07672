/*
 * Lets the full scene run until its containers have grown, then demands twenty frames without an
 * allocation, and that a person still walks, since a scene at rest would prove little.
 */
#include "engine/FullScene.h"
#include "Allocations.h"
#include "engine/Play.h"

namespace engine {
namespace {

class FullSceneTest : public PlayTest {};

TEST_F(FullSceneTest, AFrameAsksForNoMemory) {
    FullScene scene;
    scene.SendPeople();
    Frames(200); // whatever grows has grown
    const size_t before = CountAllocations();
    Frames(20);
    EXPECT_EQ(CountAllocations() - before, 0u);
    EXPECT_NE(scene.people[0]->Velocity(), Vector3(0));
}

}
}
