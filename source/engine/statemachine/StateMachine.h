/*  Data-driven finite state machines, for tutorials, cut scenes, fruit trees and the race. A state runs its actions and
    is left when they have finished or an event arrives. The graphs are files under content/machines (see format.md
    there); code supplies the actions.

        class ShowHintStep : public MachineAction {
            Parameter<std::string> message{this, "MessageLocId"};       // a constant, or "$Name": a variable, read when used
            Parameter<Handle<SceneObject>> target{this, "obj"};
            void OnEnter() override { … Finish(); }                     // or Send("Opened")
            void OnExit() override { … }                                // always follows an OnEnter
        };  */
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Value.h"
#include "engine/values/Collections.h"

namespace engine {

class StateMachine;

class ParameterMember : public Member {
public:
    static constexpr Kind kind = Kind::Parameter;

    std::string_view Name() const { return name_; }
    /*  Whether the file gives a constant, or names a variable that has a value.  */
    bool IsSet() const;
    /*  Whether it names a variable.  */
    bool IsNamed() const { return !variable_.empty(); }

protected:
    ParameterMember(Object* owner, std::string_view name)
        : Member(owner, kind)
        , name_(name) {}
    const Value& Get() const;
    void Put(Value value) const;

private:
    friend class StateMachine;
    std::string_view name_;
    StateMachine* machine_ = nullptr;
    Value constant_;
    std::string variable_;
};

/*  A parameter of an action. One that is not set reads as T's default value.  */
template <class T> class Parameter : public ParameterMember {
public:
    Parameter(Object* owner, std::string_view name)
        : ParameterMember(owner, name) {}
    T operator()() const { return Get().template To<T>(); }
    /*  Writes to the variable that the file names.  */
    void Set(const T& value) const { Put(value); }
};

class MachineAction : public Object {
public:
    StateMachine& Machine() const { return *machine_; }

protected:
    virtual void OnEnter() {}
    /*  Called every frame until the action has finished.  */
    virtual void OnUpdate() {}
    virtual void OnExit() {}

    void Finish();
    /*  Takes the event's transition at once, if there is one. Ignored once the action's state has been left.  */
    void Send(std::string_view event);

private:
    friend class StateMachine;
    StateMachine* machine_ = nullptr;
    bool isIn_ = false;
    bool hasFinished_ = false;
};

class StateMachine : public Component {
public:
    /*  Builds the machine from its file and enters the start state. Unknown actions are logged.  */
    void Run(std::string name, const Json& file);

    const std::string& Name() const { return name_; }
    const std::string& StateName() const { return stateName_; }
    bool Runs() const { return state_ != nullptr; }
    void Stop();
    void Send(std::string_view event);

    const Value& Get(std::string_view variable) const;
    void Set(std::string_view variable, Value value);
    const Map<std::string, Value>& Variables() const { return variables_; }

    /*  The first machine on or below an object, of any name or of the given one.  */
    static StateMachine* Find(const SceneObject& object, std::string_view name = {});

private:
    friend class MachineAction;
    struct State {
        std::string name;
        std::vector<Owned<MachineAction>> actions;
        std::string then;
        Map<std::string, std::string> on;
        double limit = -1;
        std::string late;
    };

    void OnUpdate() override;
    void OnDestroyed() override { Stop(); }
    std::unique_ptr<State> Build(const std::string& name, const Json& from);
    void Enter(const std::string& name);
    void Leave();
    void GoTo(std::string next);
    void GoOnIfDone();

    std::string name_;
    std::string stateName_;
    Map<std::string, Value> variables_;
    Map<std::string, std::unique_ptr<State>> states_;
    Map<std::string, std::string> on_;
    State* state_ = nullptr;
    size_t entered_ = 0;
    double begun_ = 0;
    int changes_ = 0; /* of state, within one call */
    int depth_ = 0;
    uint64_t entry_ = 0; /* counts state entries, to notice a transition inside a callback */
};

/*  Registers the two built-in actions, Set and Call.  */
void RegisterMachineActions();

}
