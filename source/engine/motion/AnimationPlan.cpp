/*
 * Turns JSON into an AnimationPlan, either from a full controller description or from movement
 * categories, which are rewritten as states and pass through the same state reader. Parameter
 * names become hashes, and state names in ways become places in the list of states, so states must
 * be read before ways and the start. Clip choices nest and are read recursively. A plan without
 * states, an empty "choose" and an unknown state name are refused with a JsonError.
 */
#include "engine/motion/AnimationPlan.h"

#include "engine/records/Convert.h"

namespace engine {

namespace {
AnimationParameter ReadParameter(const std::string& name, const Json& value) {
    AnimationParameter parameter{name, HashOf(name)};
    using Kind = AnimationParameter::Kind;
    // The kind matters later: Animator::Set cuts the fraction off a Whole, and Advance resets a
    // Trigger to 0 once a way has used it.
    parameter.kind = value.IsText()    ? Kind::Trigger
                     : value.IsFlag()  ? Kind::Flag
                     : value.IsWhole() ? Kind::Whole
                                       : Kind::Number;
    parameter.value = value.IsFlag() ? static_cast<float>(value.Flag()) : value.Float();
    return parameter;
}

AnimationChoice ReadChoice(const Json& from) {
    using By = AnimationChoice::By;
    if (from.IsList()) return {.clip = from[0].Text(), .pace = from[1].Float(1)};
    AnimationChoice choice{.clip = from.Text()};
    const auto readOtherwise = [&](const char* member) {
        if (from.Has(member)) choice.otherwise.push_back(ReadChoice(from[member]));
    };
    if (from.Has("choose")) {
        choice.by = By::Chance;
        for (const Json& each : from["choose"].Elements()) choice.among.push_back(ReadChoice(each));
        // Animator::Choose draws an index into this list, and an empty one has none to give.
        if (choice.among.empty()) throw JsonError("there is no clip to choose");
    } else if (from.Has("by")) {
        choice.by = By::Number;
        choice.parameter = HashOf(from["by"].Text());
        for (const auto& [number, each] : from["clips"].Members()) {
            // numbers and among grow in step, because Choose uses the place found in one as the
            // index into the other.
            choice.numbers.push_back(std::stoi(number));
            choice.among.push_back(ReadChoice(each));
        }
        readOtherwise("any");
    } else if (from.Has("by_speed")) {
        choice.by = By::Speed;
        choice.parameter = HashOf(from["of"].Text());
        for (const Json& each : from["by_speed"].Elements()) choice.among.push_back(ReadChoice(each));
        readOtherwise("standing");
    }
    return choice;
}

// Walks the nested choices outside in, which fixes the order in which Animator::Chosen combines
// the values. For {"by": "Selector"} with a "by_speed" under "any", it gives Selector, then
// Velocity.
void CollectChoosers(const AnimationChoice& choice, std::vector<ParameterId>& into) {
    if (choice.parameter) into.push_back(choice.parameter);
    for (const AnimationChoice& inner : choice.among) CollectChoosers(inner, into);
    for (const AnimationChoice& inner : choice.otherwise) CollectChoosers(inner, into);
}

AnimationState ReadState(const std::string& name, const Json& from) {
    AnimationState state{.name = name,
                         .clip = ReadChoice(from["clip"]),
                         .length = from["length"].Float(),
                         .loops = from["loops"].Flag(true),
                         .pace = HashOf(from["pace"].Text()),
                         .behaviours = from["behaviours"]};
    CollectChoosers(state.clip, state.choosers);
    for (const Json& mark : from["marks"].Elements()) state.marks.push_back({mark[0].Float(), mark[1].Text()});
    return state;
}

// Null gives -1, which each caller reads differently: any state for "from", an error for "to", the
// first state for "start".
int Place(const AnimationPlan& plan, const Json& name) {
    if (name.IsNull()) return -1;
    for (size_t at = 0; at < plan.states.size(); ++at)
        if (plan.states[at].name == name.Text()) return static_cast<int>(at);
    throw JsonError("there is no state " + name.Write());
}

AnimationWay ReadWay(const AnimationPlan& plan, const Json& from) {
    AnimationWay way{.from = Place(plan, from["from"]),
                     .to = Place(plan, from["to"]),
                     .blend = from["blend"].Float(),
                     .after = from["after"].Float(-1)};
    if (way.to < 0) throw JsonError("a way needs its \"to\"");
    for (const auto& [name, value] : from["when"].Members()) {
        const bool isBound = value.IsList(); // ["<", 0.5]
        // A bare value means equality: {"isOpen": true} becomes '=' with 1, while ["<", 0.5] keeps
        // its own sign.
        way.when.push_back({HashOf(name), isBound ? value[0].Text().front() : '=',
                            isBound          ? value[1].Float()
                            : value.IsFlag() ? static_cast<float>(value.Flag())
                                             : value.Float(1)});
    }
    return way;
}
}

Shared<const AnimationPlan> AnimationPlan::Read(const Json& file) {
    auto plan = std::make_shared<AnimationPlan>();
    for (const auto& [name, value] : file["parameters"].Members())
        plan->parameters.push_back(ReadParameter(name, value));
    for (const auto& [name, state] : file["states"].Members()) plan->states.push_back(ReadState(name, state));
    if (plan->states.empty()) throw JsonError("a plan without states");
    for (const Json& way : file["ways"].Elements()) plan->ways.push_back(ReadWay(*plan, way));
    plan->start = std::max(0, Place(*plan, file["start"]));
    return plan;
}

Shared<const AnimationPlan> AnimationPlan::OfCategories(const Json& categories) {
    auto plan = std::make_shared<AnimationPlan>();
    // The check only keeps front() off an empty list; such input is refused at the end.
    plan->parameters = {ReadParameter("Category", categories.Members().empty()
                                                      ? Json(0)
                                                      : categories.Members().front().second["value"]),
                        ReadParameter("Selector", -1), ReadParameter("Velocity", 0.0)};
    for (const auto& [name, category] : categories.Members()) {
        // Selector picks a numbered clip first. Any other number falls to "any", which chooses by
        // Velocity if the category has "by_speed".
        Json clip = Json::Map({{"by", "Selector"}, {"clips", category["clips"]}});
        const Json& bySpeed = category["by_speed"];
        clip.Set("any", bySpeed.IsNull()
                            ? category["any"]
                            : Json::Map({{"by_speed", bySpeed}, {"of", "Velocity"}, {"standing", category["any"]}}));
        const int place = static_cast<int>(plan->states.size());
        Json state = category;
        state.Set("clip", std::move(clip));
        plan->states.push_back(ReadState(name, state));
        // Without this parameter, Get would return 0 for the state's pace and the state would
        // stand still.
        if (category["pace"].IsText()) plan->parameters.push_back(ReadParameter(category["pace"].Text(), 1.0));
        if (category["start"].Flag()) {
            plan->start = place;
            // Category must match the start state, or the way to another category would hold in
            // the first step.
            plan->parameters.front().value = category["value"].Float();
        }
        // "from" stays -1, so each category can be reached from any other state.
        plan->ways.push_back({.to = place,
                              .blend = category["blend"].Float(0.2f),
                              .when = {{HashOf("Category"), '=', category["value"].Float()}}});
    }
    if (plan->states.empty()) throw JsonError("no categories of movements");
    return plan;
}

}
