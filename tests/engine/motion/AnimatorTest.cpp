#include "engine/Notes.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Operation.h"

namespace engine {
namespace {

/*  Tells the end of every loop, and of a single run once.  */
class Ends : public StateBehaviour {
    int told = 0;
    void OnEnter(Animator&, Moment) override { notes.push_back("enter"), told = 0; }
    void OnStep(Animator&, Moment moment) override {
        if ((moment.repeats || told == 0) && moment.loops >= static_cast<float>(told + 1) - 1e-5f)
            notes.push_back(std::to_string(++told));
    }
    void OnExit(Animator&, Moment) override { notes.push_back("exit"); }
};

class Backpack : public Component {
public:
    void ShowGlow() { notes.push_back("glow"); }
    Operation showGlow{this, "ShowGlow", &Backpack::ShowGlow};
};

class AnimatorTest : public NotingTest {
protected:
    AnimatorTest() {
        Register<Ends>("Test.Ends");
        Animator::SetClips([](std::string_view name) {
            return Animator::ClipFacts{1, name == "walk" ? 1.0f : name == "run" ? 3.0f : 0.0f};
        });
    }
    ~AnimatorTest() override { Animator::SetClips(nullptr); }
    Animator& Make(const char* plan) {
        SceneObject& object = World::Create("Bag");
        object.Add<Backpack>();
        Animator& animator = object.Add<Animator>();
        animator.SetPlan(AnimationPlan::Read(Json::Parse(plan)));
        return animator;
    }
};

TEST_F(AnimatorTest, LoopsAndSingleRunsTellTheirEnds) {
    Animator& animator = Make(R"({"parameters": {"open": false, "tap": "trigger"}, "start": "idle", "states": {
        "idle": {"clip": "sway", "length": 0.5, "behaviours": [{"is": "Test.Ends"}]},
        "open": {"clip": "open", "length": 0.5, "loops": false, "marks": [[0.5, "ShowGlow"]], "behaviours": [{"is": "Test.Ends"}]}},
        "ways": [{"from": "idle", "to": "open", "when": {"open": true}, "blend": 0.1}, {"from": "open", "to": "idle", "when": {"tap": true}}]})");
    Frames(92);
    EXPECT_THAT(Take(), ElementsAre("enter", "1", "2", "3"));
    animator.Set(HashOf("open"), 1);
    Frames(1);
    EXPECT_TRUE(animator.IsBetweenStates());
    Frames(60);
    EXPECT_FALSE(animator.IsBetweenStates());
    animator.Set(HashOf("open"), 1); // unchanged: restarts nothing
    Frames(60);
    EXPECT_THAT(Take(), ElementsAre("exit", "enter", "glow", "1"));
    animator.Set(HashOf("open"), 0);
    animator.Set(HashOf("tap"), 1);
    Frames(1);
    EXPECT_EQ(animator.StateName(), "idle");
    EXPECT_EQ(animator.Get(HashOf("tap")), 0);
    animator.Set(0, 5); // no parameter
    animator.Rebind();
    EXPECT_EQ(animator.StateName(), "idle");
}

TEST_F(AnimatorTest, PeopleMoveByCategoryAndNumber) {
    SceneObject& object = World::Create("Mia");
    Animator& animator = object.Add<Animator>();
    animator.SetPlan(AnimationPlan::OfCategories(Json::Parse(R"({
        "Idle": {"value": 2, "any": "stand", "blend": 0.3}, "Walking": {"value": 1, "by_speed": ["walk", "run"], "clips": {"3": "run"}},
        "Equipment": {"value": 5, "any": "stand", "clips": {"1": "treadmill", "2": ["run", 1.5]}}})")));
    struct {
        float category, selector, velocity;
        const char* clip;
        float pace;
    } cases[] = {{2, -1, 0, "stand", 1}, {1, 0, 1.2f, "walk", 1.2f}, {1, 0, 2.7f, "run", 0.9f},
                 {1, 3, 0.5f, "run", 1}, {5, 1, 0, "treadmill", 1},  {5, 2, 0, "run", 1.5f},
                 {5, 99, 0, "stand", 1}};
    for (const auto& each : cases) {
        animator.Set(HashOf("Category"), each.category);
        animator.Set(HashOf("Selector"), each.selector);
        animator.Set(HashOf("Velocity"), each.velocity);
        Frames(2);
        EXPECT_EQ(animator.NowPlaying().clip, each.clip);
        EXPECT_NEAR(animator.NowPlaying().pace, each.pace, 1e-5f) << each.clip;
    }
    animator.Replace("treadmill", "treadmill_fast");
    animator.Set(HashOf("Selector"), 1);
    Frames(1);
    EXPECT_EQ(animator.NowPlaying().clip, "treadmill_fast");
}

}
}
