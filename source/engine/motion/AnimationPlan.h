/*  An animation controller, shared by many animators: states with clips, transitions ("ways") between them, and
    parameters that select both. In a file, only the states must be there:

        {"parameters": {"Category": 2, "Selector": 0, "Pace": 1.0, "isOpen": false, "tap": "trigger"},
         "start": "idle",
         "states": {"idle": {"clip": "idle_1"},
                    "open": {"clip": "open", "length": 0.8, "loops": false, "pace": "Pace", "marks": [[0.5, "ShowGlow"]],
                             "behaviours": [{"is": "Quillfen.Liftora.…"}]}},
         "ways": [{"from": "idle", "to": "open", "when": {"isOpen": true}, "blend": 0.2},
                  {"from": "open", "to": "idle", "after": 1}]}

    A way without "from" leads from any state. "after" is its exit time, 0 to 1. "marks" are animation events.
    A clip is a name, [name, pace],
    {"choose": [clips]}, {"by": parameter, "clips": {"3": clip}, "any": clip} or
    {"by_speed": [names], "of": parameter, "standing": clip}.  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/records/Json.h"
#include "engine/values/Collections.h"

#include <functional>
#include <string>
#include <vector>

namespace engine {

/*  The hash of a parameter's name; 0 means no parameter.  */
using ParameterId = uint32_t;
constexpr ParameterId HashOf(std::string_view name) {
    uint32_t hash = name.empty() ? 0 : 2166136261u;
    for (const char letter : name) hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619u;
    return hash;
}

struct AnimationParameter {
    enum class Kind : uint8_t { Number, Whole, Flag, Trigger };
    std::string name;
    ParameterId id = 0;
    Kind kind = Kind::Number;
    float value = 0; /* the initial value */
};

/*  What a state plays: a clip, or one that is chosen when the state is entered and when a parameter changes.  */
struct AnimationChoice {
    enum class By : uint8_t { Name, Chance, Number, Speed };
    By by = By::Name;
    std::string clip; /* empty: the clip from before goes on */
    float pace = 1;
    ParameterId parameter = 0; /* whose value chooses */
    std::vector<AnimationChoice> among;
    std::vector<int> numbers;               /* the parameter's values for these */
    std::vector<AnimationChoice> otherwise; /* one or none: for another number, or while standing */
};

struct AnimationState {
    struct Mark {
        float at;
        std::string operation;
    };
    std::string name;
    AnimationChoice clip;
    float length = 0; /* seconds; 0 takes the clip's length */
    bool loops = true;
    ParameterId pace = 0;
    std::vector<ParameterId> choosers; /* parameters that decide which clip it is */
    std::vector<Mark> marks;
    Json behaviours;
};

struct AnimationWay {
    struct Condition {
        ParameterId parameter;
        char sign; /* = < > */
        float value;
    };
    int from = -1; /* -1: from any state */
    int to = 0;
    float blend = 0;
    float after = -1; /* the exit time as a share of the clip; negative: none */
    std::vector<Condition> when;
};

struct AnimationPlan {
    std::vector<AnimationParameter> parameters;
    std::vector<AnimationState> states; /* at least one */
    std::vector<AnimationWay> ways;
    int start = 0;

    /*  Throws JsonError.  */
    static Shared<const AnimationPlan> Read(const Json& file);
    /*  Builds the plan for humanoids: one state for each category of movement, whose
        clip a number parameter selects.  */
    static Shared<const AnimationPlan> OfCategories(const Json& categories);
};

}
