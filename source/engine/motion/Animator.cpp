/*
 * Runs one AnimationPlan per animator: parameter values are kept beside the plan, and playing_
 * holds the current state, clip, phase and cross-fade. Once a frame, AdvanceAll steps the enabled
 * animators. A step first reacts to changed clip parameters, then moves the phase and the blend,
 * fires marks, tells the state's behaviours, and finally takes the first way that holds. States
 * are entered through Enter, which picks the clip through Choose. Rebind must have run with a plan
 * before anything plays; until then the state is -1 and Advance does nothing.
 */
#include "engine/motion/Animator.h"

#include "engine/Log.h"
#include "engine/objects/Operation.h"
#include "engine/time/Clock.h"
#include "engine/values/Random.h"

namespace engine {

namespace {
constexpr float slowestGait = 0.15f; /* metres a second */

Animator::ClipSource& Clips() {
    static Animator::ClipSource source;
    return source;
}
// Without a source or a clip name, the defaults apply: a length of one second and a speed of 0.
Animator::ClipFacts FactsOf(std::string_view clip) {
    return Clips() && !clip.empty() ? Clips()(clip) : Animator::ClipFacts();
}

std::vector<Animator*>& Acting() {
    static std::vector<Animator*> acting;
    return acting;
}
}

void Animator::SetClips(ClipSource source) { Clips() = std::move(source); }

void Animator::AdvanceAll() {
    // All that a step reads is asked for beforehand. One after the other, a crowd would mostly wait for memory.
    for (const Animator* animator : Acting()) {
        if (!animator) continue;
        __builtin_prefetch(&animator->playing_);
        __builtin_prefetch(animator->values_.data());
    }
    const float seconds = Clock::Current().FrameTime();
    // Goes by index and asks for the size each time, because marks and behaviours run in here and
    // may enable animators, which grows the list and may move it.
    for (size_t at = 0; at < Acting().size(); ++at)
        if (Animator* const animator = Acting()[at]) animator->Advance(seconds);
    std::erase(Acting(), nullptr);
}

// ------------------------------------------------------------------------------------------------------------- control

void Animator::SetPlan(Shared<const AnimationPlan> plan) {
    plan_.Set(std::move(plan));
    Rebind();
}

void Animator::OnWake() { Rebind(); }
void Animator::OnEnabled() {
    Acting().push_back(this);
    // loops is 0 just after Rebind, so a freshly bound animator is not entered twice. One that has
    // already played starts over, but keeps its parameter values.
    if (playing_.loops > 0) Enter(plan_()->start, 0);
}
// Leaves a gap instead of erasing, so that places do not shift under a running AdvanceAll, which
// removes the gaps afterwards.
void Animator::OnDisabled() { std::replace(Acting().begin(), Acting().end(), this, static_cast<Animator*>(nullptr)); }

void Animator::Rebind() {
    playing_ = {};
    behaviours_.clear();
    values_.clear();
    if (!plan_()) return;
    for (const AnimationParameter& parameter : plan_()->parameters) values_.push_back(parameter.value);
    for (const AnimationState& state : plan_()->states) {
        // Each state gets a list, even an empty one, since Tell looks it up by the state's place.
        auto& ofState = behaviours_.emplace_back();
        for (const Json& from : state.behaviours.Elements()) {
            const ClassType* const type = Classes::Find(from["is"].Text());
            Object* const made = type && type->CanMake() ? type->Make() : nullptr;
            Owned<StateBehaviour> behaviour(dynamic_cast<StateBehaviour*>(made));
            if (!behaviour) {
                // The class may exist without being a StateBehaviour. The cast then gives null,
                // and the object made is still owned here.
                delete made;
                Log::Error("[Animation] {0}: there is no state behaviour {1}", state.name, from["is"].Text());
                continue;
            }
            for (const auto& [name, value] : from.Members())
                if (SettingMember* const setting = name == "is" ? nullptr : FindSetting(*behaviour, name))
                    setting->Read(value);
            ofState.push_back(std::move(behaviour));
        }
    }
    // Comes last, because Enter already calls OnEnter on the behaviours made above.
    Enter(plan_()->start, 0);
}

const std::vector<AnimationParameter>& Animator::Parameters() const {
    static const std::vector<AnimationParameter> none;
    return plan_() ? plan_()->parameters : none;
}

void Animator::Set(ParameterId id, float value) {
    const std::vector<AnimationParameter>& parameters = Parameters();
    // Does not stop at the first match: categories that share a pace name list that parameter more
    // than once. Without a plan, values_ is empty and the call has no effect.
    for (size_t at = 0; id && at < values_.size(); ++at)
        if (parameters[at].id == id)
            values_[at] = parameters[at].kind == AnimationParameter::Kind::Whole ? std::trunc(value) : value;
}

float Animator::Get(ParameterId id) const {
    const std::vector<AnimationParameter>& parameters = Parameters();
    for (size_t at = 0; id && at < values_.size(); ++at)
        if (parameters[at].id == id) return values_[at];
    return 0;
}

// The override is looked up when a clip is next chosen; the clip now playing goes on until then.
void Animator::Replace(std::string_view clip, std::string_view by) {
    if (by.empty())
        replaced_.Remove(std::string(clip));
    else
        replaced_.Set(std::string(clip), std::string(by));
}

const std::string& Animator::StateName() const {
    static const std::string none;
    return IsReady() ? State().name : none;
}

// ------------------------------------------------------------------------------------------------------------- playing

void Animator::Choose(Playing& playing, const AnimationChoice& choice) const {
    const auto chooseOther = [&] {
        if (!choice.otherwise.empty()) Choose(playing, choice.otherwise.front());
    };
    switch (choice.by) {
    case AnimationChoice::By::Name:
        // Leaves playing.clip alone, so that in Enter the earlier clip continues.
        if (choice.clip.empty()) return;
        playing.clip = choice.clip;
        playing.pace = choice.pace;
        break;
    case AnimationChoice::By::Chance: {
        const int chosen = Random::Shared().Whole(0, static_cast<int>(choice.among.size()));
        return Choose(playing, choice.among[static_cast<size_t>(chosen)]);
    }
    case AnimationChoice::By::Number: {
        const auto number = std::ranges::find(choice.numbers, static_cast<int>(Get(choice.parameter)));
        if (number == choice.numbers.end()) return chooseOther();
        return Choose(playing, choice.among[static_cast<size_t>(number - choice.numbers.begin())]);
    }
    case AnimationChoice::By::Speed: {
        // The clip whose own speed is nearest, played as quickly as the feet need.
        const float speed = Get(choice.parameter);
        if (speed < slowestGait && !choice.otherwise.empty()) return chooseOther();
        playing.isGait = true;
        float nearest = -1;
        for (const AnimationChoice& each : choice.among) {
            const float own = FactsOf(each.clip).speed;
            // -1 marks that nothing is picked yet, and a tie keeps the earlier clip. With clips of
            // 1.4 and 4 metres a second and a speed of 2, the first wins and its pace becomes 2 /
            // 1.4, about 1.43.
            if (nearest >= 0 && std::abs(own - speed) >= std::abs(nearest - speed)) continue;
            nearest = own;
            playing.clip = each.clip;
        }
        playing.pace = nearest > 0 && speed > 0 ? speed / nearest : 1;
        break;
    }
    }
    // Comes after the choice by speed, so the pace there is worked out from the clip the plan
    // names, not from its replacement.
    if (const std::string* const other = replaced_.Find(playing.clip)) playing.clip = *other;
}

void Animator::Enter(int state, float blend) {
    const bool isHardlySeen = playing_.share < 0.5f; // then the cross-fade goes on from what was before it
    // Must run before the fields below are overwritten. If B has reached a share of only 0.3 over
    // A when C is entered, A stays the clip being faded out and B is dropped.
    if (blend > 0 && !isHardlySeen) {
        playing_.before = playing_.clip;
        playing_.beforeLoops = playing_.loops;
        // For example, a pace of 1.5 over a length of 0.75 seconds is 2 loops a second.
        playing_.beforePace = playing_.pace / playing_.length;
    }
    playing_.state = state;
    playing_.pace = 1;
    playing_.isGait = false;
    playing_.loops = 0;
    playing_.blend = blend;
    playing_.share = blend > 0 ? 0.0f : 1.0f;
    playing_.chosenFor = Chosen(State());
    Choose(playing_, State().clip);
    // The lower limit keeps the divisions by length away from zero.
    playing_.length = std::max(0.001f, State().length > 0 ? State().length : FactsOf(playing_.clip).length);
    Tell(&StateBehaviour::OnEnter);
}

// Folds the choosers into one number that is only compared for equality: Selector 3 and Velocity
// 1.5 give 3 * 1000 + 1.5 = 3001.5.
float Animator::Chosen(const AnimationState& state) const {
    float sum = 0;
    for (const ParameterId chooser : state.choosers) sum = sum * 1000 + Get(chooser);
    return sum;
}

void Animator::FollowChoice() {
    const AnimationState& state = State();
    const std::vector<AnimationWay>& ways = plan_()->ways;
    if (state.choosers.empty() || Chosen(state) == playing_.chosenFor) return;
    // Parameters that lead to another state select that state's clip, not one of this state.
    if (std::ranges::any_of(ways, [this](const AnimationWay& way) { return Holds(way); })) return;
    // A trial choice, so that a mere change of speed within the same clip adjusts the pace without
    // restarting it.
    Playing other;
    Choose(other, state.clip);
    if (other.clip == playing_.clip) {
        playing_.pace = other.pace;
        playing_.chosenFor = Chosen(state);
        return;
    }
    const auto way = std::ranges::find(ways, playing_.state, &AnimationWay::to);
    const double stride = playing_.isGait && other.isGait ? playing_.loops : 0; // the same foot stays in front
    Tell(&StateBehaviour::OnExit);
    Enter(playing_.state, way == ways.end() ? 0 : way->blend);
    // Enter has set loops to 0, so the stride is put back afterwards; OnEnter still sees 0.
    playing_.loops = stride;
}

void Animator::Tell(void (StateBehaviour::*hook)(Animator&, StateBehaviour::Moment)) {
    if (State().behaviours.IsNull()) return;
    const StateBehaviour::Moment moment{playing_.loops, State().loops};
    for (const Owned<StateBehaviour>& behaviour : behaviours_[static_cast<size_t>(playing_.state)])
        Guard([&] { return "[Animation] " + ClassName(*behaviour) + " on " + GetObject().Path(); },
              [&] { ((*behaviour).*hook)(*this, moment); });
}

bool Animator::Holds(const AnimationWay& way) const {
    // A way from any state must not lead to the current one, or it would be entered again and
    // again. loops counts whole loops too, so "after": 0.5 stays fulfilled from the middle of the
    // first loop on.
    if ((way.from >= 0 ? way.from != playing_.state : way.to == playing_.state) || playing_.loops < way.after)
        return false;
    return std::all_of(way.when.begin(), way.when.end(), [this](const AnimationWay::Condition& condition) {
        const float value = Get(condition.parameter);
        return condition.sign == '<'   ? value < condition.value
               : condition.sign == '>' ? value > condition.value
                                       : value == condition.value;
    });
}

void Animator::PassMarks(const AnimationState& state, double from, double to) {
    for (const AnimationState::Mark& mark : state.marks) {
        const double loop = std::floor(from);
        // A mark counts when from <= mark < to, so one on the border of two steps fires once.
        // Going from 0.9 to 1.2, a mark at 0.1 fires because 1.2 is past 1.1; one at 0.5 does not.
        // However long the step, each mark fires at most once.
        if ((from > loop + mark.at || to <= loop + mark.at) && to <= loop + 1 + mark.at) continue;
        if (const Operation* const operation = Operation::FindOn(GetObject(), mark.operation))
            Guard([&] { return "[Animation] " + mark.operation + " on " + GetObject().Path(); },
                  [&] { (*operation)(); });
    }
}

void Animator::Advance(float seconds) {
    if (!IsReady()) return;
    FollowChoice();
    const AnimationState& state = State();
    const double before = playing_.loops;
    playing_.loops += seconds * pace_ * playing_.pace * (state.pace ? Get(state.pace) : 1) / playing_.length;
    // Stopping at exactly 1 lets a way with "after": 1 hold, but no later exit time can be
    // reached.
    if (!state.loops) playing_.loops = std::min(playing_.loops, 1.0);
    playing_.beforeLoops += seconds * pace_ * playing_.beforePace;
    // blend is above 0 here, since Enter only starts share below 1 for such a blend. With a blend
    // of 0.2, a frame of 0.05 adds a quarter.
    if (playing_.share < 1) playing_.share = std::min(1.0f, playing_.share + seconds / playing_.blend);
    if (!state.marks.empty()) PassMarks(state, before, playing_.loops);
    Tell(&StateBehaviour::OnStep);
    const auto way = std::ranges::find_if(plan_()->ways, [this](const AnimationWay& each) { return Holds(each); });
    if (way == plan_()->ways.end()) return;
    // Only triggers named by the way taken are used up; others stay set until a way needs them.
    for (const AnimationWay::Condition& condition : way->when)
        for (size_t at = 0; at < values_.size(); ++at)
            if (plan_()->parameters[at].id == condition.parameter &&
                plan_()->parameters[at].kind == AnimationParameter::Kind::Trigger)
                values_[at] = 0;
    // Has to precede Enter, which changes the state whose behaviours are told and clears its
    // loops.
    Tell(&StateBehaviour::OnExit);
    Enter(way->to, way->blend);
}

}
