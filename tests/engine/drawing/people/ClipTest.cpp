/*
 * Checks how people move: clips read from their files, poses at given moments, walking at several
 * speeds, blends of two poses, and the errors for faulty files. A clip is sampled by a phase, its
 * time divided by its length, so tests that think in seconds convert first. The skeleton is read
 * once and shared, while the fixture reads models and clips anew for each test and keeps what is
 * logged meanwhile.
 */
#include "engine/LogLines.h"
#include "engine/drawing/ModelLibrary.h"
#include "engine/drawing/people/ClipLibrary.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {
const Skeleton& TheSkeleton() {
    static const Skeleton skeleton(Json::ReadFile("look/people/skeleton.json"));
    return skeleton;
}

ModelLibrary ReadModels() {
    ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
    models.AddFolder("look/world/recipes");
    return models;
}

// Returns a result instead of a bool, so a failed check prints both places.
testing::AssertionResult Near(const Vector3& place, const Vector3& wanted, float within = 0.001f) {
    if (glm::distance(place, wanted) <= within) return testing::AssertionSuccess();
    return testing::AssertionFailure() << place.x << " " << place.y << " " << place.z << " is not " << wanted.x << " "
                                       << wanted.y << " " << wanted.z;
}

class Clips : public testing::Test {
protected:
    // Stands first, so that it listens before the models and clips are read and catches their
    // complaints.
    LogLines log;
    ModelLibrary models = ReadModels();
    const ClipLibrary clips{"look/people", TheSkeleton(), models};
};
}

TEST_F(Clips, AllMovementsOfTheGameAreSound) {
    // The message is put together only when the check fails, and then there is a first line to
    // read.
    EXPECT_TRUE(log.lines.empty()) << log.lines.front();
    size_t seen = 0;
    for (const auto& file : std::filesystem::directory_iterator("look/people/clips")) {
        const Clip& clip = clips.Find(file.path().stem().string());
        // Takes some 20 moments of each clip; their count shows at the end that the folder was not
        // nearly empty.
        for (float phase = 0; phase < 1; phase += 0.05f, ++seen)
            for (const Bone& bone : clip.Sample(phase).joints) {
                ASSERT_LT(glm::length(bone.place), 3.5f) << clip.Name() << " at " << phase;
                ASSERT_NEAR(glm::length(bone.turn), 1, 0.001f) << clip.Name() << " at " << phase;
            }
    }
    EXPECT_GT(seen, 1000u);
}

TEST_F(Clips, JointsAndThingsAreWhereTheyBelong) {
    const auto at = [&](const char* name, float time) {
        const Clip& clip = clips.Find(name);
        return clip.Sample(time / clip.Length());
    };
    const Pose walk = at("walk", 0.2f);
    EXPECT_TRUE(Near(walk[Joint::Head].place, {0.018f, 1.213f, 0.026f}));
    EXPECT_TRUE(Near(walk[Joint::HandL].place, {-0.205f, 0.698f, 0.238f}));
    EXPECT_TRUE(Near(walk[Joint::FootR].place, {0.070f, 0.080f, 0.067f}));
    const Pose squat = at("squat", 1.3f);
    EXPECT_TRUE(Near(squat[Joint::Head].place, {0, 0.870f, 0.099f}));
    EXPECT_TRUE(Near(squat[Joint::HandL].place, {-0.321f, 0.848f, -0.075f}));
    const Pose drink = at("drink", 2);
    EXPECT_TRUE(Near(drink[Joint::HandL].place, {-0.158f, 1.047f, 0.242f}));
    EXPECT_TRUE(Near(drink.things[0].bone.place, {0.055f, 1.352f, 0.226f}));
    EXPECT_TRUE(drink.things[0].model && !drink.things[1].model);
}

TEST_F(Clips, FeetOnTheFloorDoNotSlideAtAnySpeed) {
    for (const float speed : {0.5f, 0.98f, 1.3f, 1.9f, 2.42f, 3.0f}) {
        const Gait gait = clips.Walk(speed);
        const auto foot = [&](float seconds) { return gait.Sample(seconds * gait.loopsPerSecond)[Joint::FootL].place; };
        constexpr float step = 0.004f;
        float slid = 0, stood = 0;
        for (float time = 0; time < 1 / gait.loopsPerSecond; time += step) {
            const Vector3 from = foot(time), to = foot(time + step);
            // Leaves out steps in which the foot is in the air at either end.
            if (std::max(from.y, to.y) > 0.083f) continue;
            // The clip walks on the spot, so a standing foot has to go back as fast as the walker
            // goes forward, and the sum stays near zero. At 1.3 metres a second that is 5.2
            // millimetres a step.
            slid += to.z - from.z + speed * step;
            stood += step;
        }
        // The share of the loop spent standing. Without this the next check could pass on a
        // handful of steps.
        EXPECT_GT(stood * gait.loopsPerSecond, 0.05f) << speed;
        EXPECT_LT(std::abs(slid) / stood, 0.12f * speed) << speed;
    }
}

TEST_F(Clips, BlendingKeepsTheBonesWhole) {
    const Pose from = clips.Find("rowing").Sample(0.4f), to = clips.Find("drink").Sample(0.1f);
    const Pose half = Blend(from, to, 0.5f), end = Blend(from, to, 1);
    for (size_t i = 0; i < jointCount; ++i) {
        EXPECT_TRUE(Near(end.joints[i].place, to.joints[i].place)) << NameOf(Joint(i));
        // Mixing places along straight lines would shorten bones between two turns, so their
        // lengths are compared with the skeleton's. Joint 0 is passed over, as it is not measured
        // against a parent.
        if (i == 0) continue;
        const Vector3 bone = half.joints[i].place - half[jointParents[i]].place;
        EXPECT_NEAR(glm::length(bone), glm::length(TheSkeleton().parts[i].at), 0.001f) << NameOf(Joint(i));
    }
    // Halfway through the blend, the thing must already be as far from the right hand as in the
    // second pose.
    const float held = glm::distance(half.things[0].bone.place, half[Joint::HandR].place);
    EXPECT_NEAR(held, glm::distance(to.things[0].bone.place, to[Joint::HandR].place), 0.001f);
}

TEST_F(Clips, WhoPlaysWhatIsMissingStandsAndIsLoggedOnce) {
    const Clip& none = clips.Find("moonwalk");
    // The same address shows that the second search gives the same clip; the two searches together
    // may leave one line in the log.
    EXPECT_EQ(&clips.Find("moonwalk"), &none);
    EXPECT_TRUE(Near(none.Sample(0.7f)[Joint::FootR].place, TheSkeleton()[Joint::FootR].rest));
    EXPECT_EQ(log.lines.size(), 1u);
}

TEST(Clip, FaultsOfAFileNameTheirPlace) {
    const std::pair<const char*, const char*> faults[] = {
        {R"({"tracks": {}})", "length"},
        {R"({"length": 1, "tracks": {"hips": [[0, 1, 2]]}})", "hips"},
        {R"({"length": 1, "tracks": {"tail": [[0, 1, 2, 3]]}})", "tail"},
        {R"({"length": 1, "tracks": {"head": [[0.5, 1, 2, 3], [0, 1, 2, 3]]}})", "head"},
        {R"({"length": 1, "tracks": {"head": []}})", "head"},
        {R"({"length": 1, "in": {"handR": "bag"}, "tracks": {}})", "bag"},
        {R"({"length": 1, "things": {"rope": {}}, "tracks": {}})", "rope"},
    };
    ModelLibrary models{Palette()};
    for (const auto& [text, named] : faults) {
        // A text that is accepted fails the test, and so does a message that does not name the
        // faulty part, such as head for times that go back from 0.5 to 0.
        try {
            const Clip clip("faulty", Json::Parse(text), TheSkeleton(), models);
            ADD_FAILURE() << text;
        } catch (const JsonError& error) {
            EXPECT_NE(std::string_view(error.what()).find(named), std::string_view::npos) << error.what();
        }
    }
}
