/*
 * Measures navigation in a gym with 48 machines: one step for a crowd of walkers, and the renewal
 * of the mesh after a machine changes. Gym sets up ground, obstacles and agents. The benchmarks
 * then call Navigation directly, so that the rest of a frame is not in the time.
 */
#include "engine/Engine.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMeshSources.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

/*  A full gym: its machines stand in rows, and everybody walks from one end to the other, again and again.  */
struct Gym {
    explicit Gym(int people) {
        AddGround({10, 0, 10}, Vector2(20));
        // Six rows of eight: piece 20 is in column 4 of row 2, at x = 2.5 + 8.4 = 10.9 and z = 3 +
        // 5.2 = 8.2.
        for (int piece = 0; piece < 48; ++piece)
            machines.push_back(&AddObstacle(
                {2.5f + 2.1f * static_cast<float>(piece % 8), 0, 3 + 2.6f * static_cast<float>(piece / 8)}, {1, 1.5f}));
        for (int person = 0; person < people; ++person) {
            SceneObject& object = World::Create("Person");
            object.transform.SetPosition(Somewhere());
            agents.push_back(&object.Add<NavAgent>());
        }
    }
    Vector3 Somewhere() {
        // The seed is fixed at the start and wraps at 32 bits, so each run gives the same places.
        // Two groups of ten bits make x and z, each from 1 to 1 + 1023 / 57, just under 19.
        seed = seed * 1664525 + 1013904223;
        return {1 + static_cast<float>(seed >> 8 & 1023) / 57, 0, 1 + static_cast<float>(seed >> 18 & 1023) / 57};
    }
    // Whoever has no path, or is within half a unit of his goal, gets a new one, so that the crowd
    // keeps walking.
    void GoOn() {
        for (NavAgent* mover : agents)
            if (!mover->HasPath() || glm::distance(mover->GetTransform().Position(), mover->Destination()) < 0.5f)
                mover->SetDestination(Somewhere());
    }

    Engine engine{{.time = std::make_shared<SteppedTime>()}};
    uint32_t seed = 1;
    std::vector<Obstacle*> machines;
    std::vector<NavAgent*> agents;
};

void WalkAFrame(benchmark::State& state) {
    Gym gym(static_cast<int>(state.range(0)));
    for (auto _ : state) {
        state.PauseTiming();
        gym.GoOn();
        state.ResumeTiming();
        Navigation::Current().Advance(1.0f / 60);
    }
}
BENCHMARK(WalkAFrame)->Arg(40)->Unit(benchmark::kMicrosecond);

void MoveAMachine(benchmark::State& state) {
    Gym gym(0);
    gym.engine.RunFrame();
    for (auto _ : state) {
        // The machine goes and comes back in turn, so there is a change to take in each round.
        gym.machines[20]->SetEnabled(!gym.machines[20]->IsEnabled());
        for (int frame = 0; frame < 4; ++frame) Navigation::Current().GetMesh().Renew();
    }
}
BENCHMARK(MoveAMachine)->Unit(benchmark::kMicrosecond);

}
}
