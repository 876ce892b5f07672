/*
 * Runs a state machine described by a file. Run builds the states with their actions and enters
 * the first; OnUpdate keeps unfinished actions going and follows "then" when all have finished or
 * "after" when the time is up, while Send follows events at once. An action may change the state
 * from inside its own methods, so entry_ gets a new number at every entering and leaving, and
 * loops over actions compare it after each call and give up if it has changed.
 */
#include "engine/statemachine/StateMachine.h"

#include "engine/Log.h"
#include "engine/objects/Operation.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

namespace engine {

namespace {
constexpr int mostChanges = 1000;
// Get returns a reference, so a variable that is not there needs a value that outlives the call.
const Value noValue;

class SetAction : public MachineAction {
    Parameter<Value> variable{this, "Variable"};
    Parameter<Value> value{this, "Value"};

    void OnEnter() override {
        variable.Set(value());
        Finish();
    }
};

/*  Calls an operation of a component on the machine's object, then below, then above it.  */
class CallAction : public MachineAction {
    Parameter<std::string> operation{this, "Operation"};
    Parameter<Value> with{this, "With"};
    Parameter<Value> result{this, "Result"};

    void OnEnter() override {
        const std::string path = operation();
        // "Door.Open" means the operation Open of a component whose short class name is Door.
        const size_t dot = path.find('.');
        const Operation* const found = Find(path.substr(0, dot), path.substr(dot + 1));
        // If this or the operation throws, Finish is not reached, so the state does not go on by
        // "then".
        if (!found) throw std::runtime_error("no operation " + path + " here");
        std::vector<Value> values;
        for (const Json& value : with().Plain().Elements())
            values.push_back(value.Text().starts_with('$') ? Machine().Get(value.Text().substr(1)) : Value(value));
        Value answer = (*found)(values);
        if (result.IsNamed()) result.Set(std::move(answer));
        Finish();
    }

    // The first match wins. Below the object the search goes depth first, child by child; upwards
    // it looks at the parents themselves but not at their other children.
    const Operation* Find(std::string_view className, std::string_view name) const {
        const auto on = [&](const SceneObject& object) -> const Operation* {
            for (const Component* component : object.Components())
                if (component->Type().Short() == className)
                    if (const Operation* const found = Operation::Find(*component, name)) return found;
            return nullptr;
        };
        const auto below = [&](const auto& self, const SceneObject& object) -> const Operation* {
            if (const Operation* const found = on(object)) return found;
            for (const SceneObject* child : object.Children())
                if (const Operation* const found = self(self, *child)) return found;
            return nullptr;
        };
        const SceneObject& object = Machine().GetObject();
        if (const Operation* const found = below(below, object)) return found;
        for (const SceneObject* above = object.Parent(); above; above = above->Parent())
            if (const Operation* const found = on(*above)) return found;
        return nullptr;
    }
};
}

void RegisterMachineActions() {
    Register<SetAction>("Engine.Machines.Set");
    Register<CallAction>("Engine.Machines.Call");
}

// ---------------------------------------------------------------------------------------------------------- parameters

bool ParameterMember::IsSet() const { return !Get().IsNone(); }

// A named parameter is looked up at each reading, so an action sees changes made while it runs.
const Value& ParameterMember::Get() const { return IsNamed() ? machine_->Get(variable_) : constant_; }

void ParameterMember::Put(Value value) const {
    if (!IsNamed()) throw std::logic_error(std::string(name_) + " must name a variable");
    machine_->Set(variable_, std::move(value));
}

// Just makes a mark: the state goes on after the remaining actions have had their turn. A call
// that comes after the state was left does nothing.
void MachineAction::Finish() {
    if (isIn_) hasFinished_ = true;
}

// Changes the state at once if the event has a way, so the action's own OnExit may have run when
// this returns.
void MachineAction::Send(std::string_view event) {
    if (isIn_) machine_->Send(event);
}

// ------------------------------------------------------------------------------------------------------------- reading

void StateMachine::Run(std::string name, const Json& file) {
    // Must come before the states are cleared, as state_ points into them and the old actions
    // still get their OnExit.
    Stop();
    name_ = std::move(name);
    states_.Clear();
    variables_.Clear();
    on_.Clear();
    for (const auto& [variable, value] : file["variables"].Members()) variables_.Set(variable, value);
    ReadJson(file["on"], on_);
    for (const auto& [state, from] : file["states"].Members()) states_.Set(state, Build(state, from));
    begun_ = Clock::Current().GameTime();
    Enter(file["start"].Text());
}

std::unique_ptr<StateMachine::State> StateMachine::Build(const std::string& name, const Json& from) {
    auto state = std::make_unique<State>();
    state->name = name;
    state->then = from["then"].Text();
    ReadJson(from["on"], state->on);
    // With "after": [5, "Late"] the state goes to Late after 5 seconds. A limit below 0 means
    // none.
    if (from["after"].IsList()) {
        state->limit = from["after"][0].Number();
        state->late = from["after"][1].Text();
    }
    for (const Json& entry : from["do"].Elements()) {
        const ClassType* const type = Classes::Find(entry[0].Text());
        Object* const made = type && type->CanMake() ? type->Make() : nullptr;
        // An object that is no MachineAction gives null in the cast. Nobody owns it then, so it is
        // deleted below, and a plain action takes its place so that the state can still be built.
        Owned<MachineAction> action(dynamic_cast<MachineAction*>(made));
        if (!action) {
            delete made;
            Log::Error("[Machines] {0}: {1}: there is no action {2}; it is never done", name_, name, entry[0].Text());
            action = Make<MachineAction>();
        }
        action->machine_ = this;
        const Json& given = entry[1];
        // Counts the given parameters that the action has. With "Variable" and a misspelt "Valeu"
        // it is 1 of 2, which is logged; the action is used all the same.
        size_t known = 0;
        action->EachMember<ParameterMember>([&](ParameterMember& parameter) {
            parameter.machine_ = this;
            const Json* const value = given.Find(parameter.name_);
            if (!value) return;
            ++known;
            if (value->Text().starts_with('$'))
                parameter.variable_ = value->Text().substr(1);
            else
                parameter.constant_ = *value;
        });
        if (made && known < given.Size())
            Log::Error("[Machines] {0}: {1}: {2} does not know all of {3}", name_, name, entry[0].Text(),
                       given.Write());
        state->actions.push_back(std::move(action));
    }
    return state;
}

// ------------------------------------------------------------------------------------------------------------- running

void StateMachine::Enter(const std::string& name) {
    const std::unique_ptr<State>* const found = states_.Find(name);
    if (!found) {
        Log::Error("[Machines] {0}: there is no state {1}, so it stops", name_, name);
        return Stop();
    }
    // States whose actions finish at once enter each other from within Enter. Two that lead to
    // each other would never return, so the 1001st change in one such chain stops the machine.
    if (++changes_ > mostChanges) {
        Log::Error("[Machines] {0} changes its state without end (now {1}), so it stops", name_, name);
        return Stop();
    }
    // Counts how many calls of Enter are under way, whichever way they return. The changes start
    // again from 0 when the outermost one ends.
    struct Deeper {
        StateMachine& machine;
        ~Deeper() {
            if (--machine.depth_ == 0) machine.changes_ = 0;
        }
    } deeper{*this};
    ++depth_;

    state_ = found->get();
    stateName_ = state_->name;
    begun_ = Clock::Current().GameTime();
    const uint64_t entry = ++entry_;
    // entered_ moves on before OnEnter is called, so an action that leaves the state from there
    // gets its OnExit too, and those not yet entered get none.
    for (entered_ = 0; entered_ < state_->actions.size();) {
        MachineAction& action = *state_->actions[entered_++];
        action.isIn_ = true;
        action.hasFinished_ = false;
        Guard([&] { return "[Machines] " + name_ + ": " + stateName_ + ": " + ClassName(action); },
              [&] { action.OnEnter(); });
        if (entry != entry_) return; // it has left the state
    }
    GoOnIfDone();
}

void StateMachine::Leave() {
    // With state_ null, events sent during OnExit are ignored.
    State* const left = std::exchange(state_, nullptr);
    if (!left) return;
    ++entry_;
    const size_t entered = std::exchange(entered_, 0);
    // All are marked as out before the first OnExit, so none can finish or send through another's
    // exit.
    for (size_t at = 0; at < entered; ++at) left->actions[at]->isIn_ = false;
    for (size_t at = 0; at < entered; ++at) {
        MachineAction& action = *left->actions[at];
        Guard([&] { return "[Machines] " + name_ + ": leaving " + left->name + ": " + ClassName(action); },
              [&] { action.OnExit(); });
    }
}

void StateMachine::Stop() {
    Leave();
    stateName_.clear();
}

// The name is a copy, as an OnExit may change the tables it came from. Going to the current state
// leaves it and enters it afresh.
void StateMachine::GoTo(std::string next) {
    Leave();
    Enter(next);
}

void StateMachine::GoOnIfDone() {
    // Needs a current state. One without actions counts as done and goes on immediately.
    if (state_->then.empty()) return;
    if (std::all_of(state_->actions.begin(), state_->actions.end(),
                    [](const auto& action) { return action->hasFinished_; }))
        GoTo(state_->then);
}

void StateMachine::Send(std::string_view event) {
    if (!state_) return;
    // The state's own way for an event comes before the machine's general one. An event without
    // either is ignored.
    const std::string* way = state_->on.Find(event);
    if (!way) way = on_.Find(event);
    if (way) GoTo(*way);
}

void StateMachine::OnUpdate() {
    if (!state_) return;
    const uint64_t entry = entry_;
    for (size_t at = 0; at < state_->actions.size(); ++at) {
        MachineAction& action = *state_->actions[at];
        if (action.hasFinished_) continue;
        Guard([&] { return "[Machines] " + name_ + ": " + stateName_ + ": " + ClassName(action); },
              [&] { action.OnUpdate(); });
        if (entry != entry_) return;
    }
    GoOnIfDone();
    // The entry is compared first, because state_ may be null or another state by now. The small
    // addition makes up for rounding: with a limit of 3 begun at 10, a time of 12.9999995 counts
    // as 13.
    if (entry != entry_ || state_->limit < 0 || Clock::Current().GameTime() + 1e-6 < begun_ + state_->limit) return;
    GoTo(state_->late);
}

// ----------------------------------------------------------------------------------------------------------- variables

const Value& StateMachine::Get(std::string_view variable) const {
    const Value* const found = variables_.Find(variable);
    return found ? *found : noValue;
}

void StateMachine::Set(std::string_view variable, Value value) { variables_.Set(variable, std::move(value)); }

StateMachine* StateMachine::Find(const SceneObject& object, std::string_view name) {
    // An empty name takes the first machine found.
    for (StateMachine* machine : object.GetAllBelow<StateMachine>(Among::All))
        if (name.empty() || machine->name_ == name) return machine;
    return nullptr;
}

}
