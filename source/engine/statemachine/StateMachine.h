/*  Tutorials, cut scenes, fruit trees and the race: states that do their actions, then another one follows. The graphs are
    files under content/machines (format.md there is the whole rule); code supplies the actions.

        class ShowHintStep : public MachineAction {
            Parameter<std::string> message{this, "MessageLocId"};       // a constant, or "$Name": a variable, read when used
            Parameter<Handle<SceneObject>> target{this, "obj"};
            void OnEnter() override { … Finish(); }                     // or Send("Opened")
            void OnExit() override { … }                                // for everything that was entered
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
    /*  Whether the file gives it, and a variable that it names holds something.  */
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

/*  One that is not set is the empty value of its kind.  */
template <class T> class Parameter : public ParameterMember {
public:
    Parameter(Object* owner, std::string_view name)
        : ParameterMember(owner, name) {}
    T operator()() const { return Get().template To<T>(); }
    /*  Into the variable that the file names.  */
    void Set(const T& value) const { Put(value); }
};

class MachineAction : public Object {
public:
    StateMachine& Machine() const { return *machine_; }

protected:
    virtual void OnEnter() {}
    /*  Every frame until it has finished.  */
    virtual void OnUpdate() {}
    virtual void OnExit() {}

    void Finish();
    /*  Leaves the state at once if there is a way for the event. What comes after the state has been left counts for nothing.  */
    void Send(std::string_view event);

private:
    friend class StateMachine;
    StateMachine* machine_ = nullptr;
    bool isIn_ = false;
    bool hasFinished_ = false;
};

class StateMachine : public Component {
public:
    /*  Takes over a machine that has been read, and begins with its start. Actions that do not exist are named in the log. */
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
    uint64_t entry_ = 0; /* which entering this is */
};

/*  The two actions of the machine's own: Set and Call.  */
void RegisterMachineActions();

}
