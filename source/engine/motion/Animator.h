/*  The animation state machine of an object, which plays an AnimationPlan. Game code sets parameters; the renderer
    reads which clip plays, at which phase, and what it is cross-faded with.

        animator.Set(HashOf("Category"), 5);  animator.Set(HashOf("tap"), true);
        const Animator::Playing& playing = animator.NowPlaying();

    It advances after the frame's tweens, and starts from its first state whenever it is enabled.  */
#pragma once

#include "engine/motion/AnimationPlan.h"
#include "engine/objects/Setting.h"

namespace engine {

class Animator;

template <> struct Converter<Shared<const AnimationPlan>> {
    static void Read(const Json& from, Shared<const AnimationPlan>& into, Reading&) {
        into = from.IsNull() ? nullptr : AnimationPlan::Read(from);
    }
    static Json Write(const Shared<const AnimationPlan>&, Writing&) { return nullptr; }
};

/*  Code attached to an animation state. The plan names the class, and each animator gets its own instance.  */
class StateBehaviour : public Object {
public:
    struct Moment {
        double loops; /* played since the state was entered: 1.5 is the middle of the second loop */
        bool repeats;
    };
    virtual void OnEnter(Animator&, Moment) {}
    virtual void OnStep(Animator&, Moment) {}
    virtual void OnExit(Animator&, Moment) {}
};

class Animator : public Component {
public:
    /*  The timing of a clip, which is all that the animator needs of it.  */
    struct ClipFacts {
        float length = 1; /* seconds of a loop */
        float speed = 0;  /* metres a second, when it walks */
    };
    using ClipSource = std::function<ClipFacts(std::string_view name)>;
    static void SetClips(ClipSource source);

    struct Playing {
        int state = -1; /* a place in the plan; -1: none yet */
        std::string clip;
        float pace = 1;
        float length = 1;
        double loops = 0;
        std::string before; /* the clip that is being faded out */
        double beforeLoops = 0;
        float beforePace = 0; /* loops a second */
        float share = 1;      /* the blend weight of the present clip */
        float blend = 0;
        bool isGait = false; /* the clip was selected by speed */
        float chosenFor = 0; /* the parameter values for which the clip was selected */
    };
    const Playing& NowPlaying() const { return playing_; }
    const std::string& StateName() const;
    bool IsBetweenStates() const { return playing_.share < 1; }
    /*  Whether parameters can be set: it has a plan and has woken.  */
    bool IsReady() const { return playing_.state >= 0; }

    void SetPlan(Shared<const AnimationPlan> plan);
    /*  Goes back to the start state, and sets all parameters to their initial values.  */
    void Rebind();
    void SetPace(float pace) { pace_ = pace; }
    float Pace() const { return pace_; }
    /*  Overrides a clip for this animator only. An empty replacement removes the override.  */
    void Replace(std::string_view clip, std::string_view by);

    void Set(ParameterId id, float value);
    float Get(ParameterId id) const;
    const std::vector<AnimationParameter>& Parameters() const;

    void Advance(float seconds);
    /*  Advances all enabled animators; the engine calls it once a frame.  */
    static void AdvanceAll();

private:
    void OnWake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    bool Holds(const AnimationWay& way) const;
    const AnimationState& State() const { return plan_()->states[static_cast<size_t>(playing_.state)]; }
    void Enter(int state, float blend);
    void Choose(Playing& playing, const AnimationChoice& choice) const;
    float Chosen(const AnimationState& state) const;
    void FollowChoice();
    void PassMarks(const AnimationState& state, double from, double to);
    void Tell(void (StateBehaviour::*hook)(Animator&, StateBehaviour::Moment));

    Setting<Shared<const AnimationPlan>> plan_{this, "plan"};
    std::vector<float> values_;
    Playing playing_;
    std::vector<std::vector<Owned<StateBehaviour>>> behaviours_; /* of each state */
    Map<std::string, std::string> replaced_;
    float pace_ = 1;
};

}
