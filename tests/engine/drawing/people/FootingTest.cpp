/*
 * Moves a standing body a little each frame and checks that its feet stay planted, step when they
 * must and come to rest under it again. Move advances place, yaw and phase, samples the clip, lets
 * Footing change a copy of that pose and gives back both ankles in the world. The test compares
 * the ankles of a frame with those of the frame before, so one Move at rest has to come before the
 * counting. The state of the fixture carries over from case to case, so each case starts where the
 * last one ended.
 */
#include "engine/drawing/people/Footing.h"

#include "engine/drawing/ModelLibrary.h"
#include "engine/drawing/people/ClipLibrary.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {
constexpr float frame = 1.0f / 60;

/*  Somebody who stands in an idle pose and is moved by others.  */
class FootingTest : public testing::Test {
protected:
    struct Sole {
        Vector3 at{0};
        bool isDown = true;
    };
    /*  Both ankles in the world, after a frame in which the body has moved on.  */
    std::array<Sole, 2> Move(const Vector3& velocity, float degreesPerSecond, const char* clipName = "idle_1") {
        place += velocity * frame;
        yaw += degreesPerSecond * frame;
        const Clip& clip = clips.Find(clipName);
        // The phase counts in lengths of the clip: one of 2 seconds advances by 1/120 a frame. It
        // is not wrapped here.
        const Pose own = clip.Sample(phase += frame / clip.Length());
        Pose pose = own;
        footing.Keep(pose, {.place = place, .yaw = yaw, .clip = &clip, .own = own}, frame);
        std::array<Sole, 2> soles;
        for (size_t side = 0; side < 2; ++side) {
            const Joint foot = side ? Joint::FootL : Joint::FootR;
            const Vector3 knee = pose[ParentOf(foot)].place, ankle = pose[foot].place;
            // The leg may bend but not stretch: knee and ankle stay as far apart as the skeleton
            // has them.
            EXPECT_NEAR(glm::distance(knee, ankle), glm::length(skeleton[foot].at), 0.001f);
            // A foot counts as lifted once its ankle is 0.001 or more above where the clip alone
            // has it.
            soles[side] = {place + TurnOf({0, yaw, 0}) * ankle, ankle.y < own[foot].place.y + 0.001f};
            lag[side] = glm::distance(ankle, own[foot].place);
        }
        return soles;
    }

    ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
    const Skeleton skeleton{Json::ReadFile("look/people/skeleton.json")};
    // The comma adds the recipes before the clips are read. Members are made in the order they are
    // declared, so models and skeleton must stand above.
    const ClipLibrary clips{"look/people", skeleton, (models.AddFolder("look/world/recipes"), models)};
    Footing footing;
    Vector3 place{3, 0, 4};
    float yaw = 30, phase = 0;
    std::array<float, 2> lag{};
};
}

TEST_F(FootingTest, WhoIsPushedOrTurnedStepsAndNeverSlides) {
    const struct {
        const char* what;
        Vector3 velocity;
        float degreesPerSecond;
        int leastSteps, mostSteps;
    } cases[] = {
        {"pushed a little to and fro", {0.4f, 0, 0.2f}, 0, 0, 0},
        {"aside", {0.3f, 0, 0}, 0, 3, 8},
        {"quickly, backwards", {-0.5f, 0, -0.9f}, 0, 4, 10},
        {"turned round", {0, 0, 0}, 180, 3, 10},
    };
    for (const auto& [what, velocity, turning, leastSteps, mostSteps] : cases) {
        SCOPED_TRACE(what);
        const bool isToAndFro = mostSteps == 0;
        auto before = Move(Vector3(0), 0);
        int steps = 0;
        for (int count = 0; count < 150; ++count) {
            const bool moves = count < 60;
            // The push turns round every 4 frames, so the body strays by at most 0.447 * 4 / 60 =
            // 0.03, which must not cause a step.
            const Vector3 push = isToAndFro && count % 8 >= 4 ? -velocity : velocity;
            const auto now = Move(moves ? push : Vector3(0), moves ? turning : 0);
            for (size_t side = 0; side < 2; ++side) {
                steps += before[side].isDown && !now[side].isDown;
                if (before[side].isDown && now[side].isDown) {
                    EXPECT_LT(glm::distance(now[side].at, before[side].at), 0.002f) << "frame " << count;
                }
            }
            EXPECT_TRUE(now[0].isDown || now[1].isDown) << "frame " << count;
            before = now;
        }
        EXPECT_GE(steps, leastSteps);
        EXPECT_LE(steps, mostSteps);
        EXPECT_LT(std::max(lag[0], lag[1]), 0.04f); // he stands as he stood before
    }
}
