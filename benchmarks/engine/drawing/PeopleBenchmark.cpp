/*
 * Measures the work behind animated people: sampling poses into joints, making a body from its
 * look, and loading the whole folder. The three share one library through TheGym, and the first
 * two its people as well, while the last loads new people each round.
 */
#include "engine/drawing/ModelLibrary.h"
#include "engine/drawing/people/People.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {
struct Gym {
    ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
    // The comma adds the recipes before the library is passed on, so People gets a library that
    // knows them. This needs models to be declared above people.
    People people{"look/people", (models.AddFolder("look/world/recipes"), models)};
};
Gym& TheGym() {
    static Gym gym;
    return gym;
}
}

/*  Budget: well below a millisecond a frame.  */
static void PosesOfAFullGym(benchmark::State& state) {
    constexpr size_t guests = 44;
    const People& people = TheGym().people;
    const char* const clips[] = {"treadmill", "bike", "squat", "idle_1", "rowing", "punching_bag", "yoga", "talk_1"};
    const Gait gait = people.Clips().Walk(1.3f);
    std::vector<JointPose> joints(guests * jointCount);
    float phase = 0;
    for (auto _ : state) {
        phase += 0.013f;
        for (size_t i = 0; i < guests; ++i) {
            // Guests 0, 4, 8 and so on walk, 11 of the 44; the others take a clip by their number,
            // so guest 5 has the punching bag.
            const bool walks = i % 4 == 0;
            const Pose pose =
                walks ? gait.Sample(phase) : people.Clips().Find(clips[i % std::size(clips)]).Sample(phase);
            // Each guest writes to his own stretch of the array: guest 2 begins at 2 * jointCount.
            WriteJoints(pose, std::span<JointPose, jointCount>(&joints[i * jointCount], jointCount));
        }
        benchmark::DoNotOptimize(joints.data());
    }
}
BENCHMARK(PosesOfAFullGym)->Unit(benchmark::kMicrosecond);

static void BodyFromItsLook(benchmark::State& state) {
    People& people = TheGym().people;
    uint8_t number = 0;
    for (auto _ : state) {
        // There are 30 looks, which come round again: number 25 has head 5, torso 25 and legs 8.
        number = (number + 1) % 30;
        benchmark::DoNotOptimize(
            people.MeshOf({.head = uint8_t(number % 10), .torso = number, .legs = uint8_t(number % 17)}));
    }
}
BENCHMARK(BodyFromItsLook)->Unit(benchmark::kMicrosecond);

static void AllFilesOfPeople(benchmark::State& state) {
    for (auto _ : state) People people("look/people", TheGym().models);
}
BENCHMARK(AllFilesOfPeople)->Unit(benchmark::kMillisecond);
