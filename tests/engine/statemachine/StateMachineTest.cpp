/*
 * Checks the order in which a state machine enters, updates and leaves its actions, and how
 * events, time and variables lead it on. Machines are written as JSON and run on an object of the
 * world, with Note as the action that writes a line for each hook and can send, fail or stay on
 * demand. Take hands over the lines noted so far, which are then compared in order.
 */
#include "engine/Notes.h"

#include "engine/objects/Operation.h"
#include "engine/statemachine/StateMachine.h"

namespace engine {
namespace {

/*  Notes its hooks and does on entering what its parameters say.  */
class Note : public MachineAction {
    Parameter<std::string> name{this, "Name"};
    Parameter<std::string> send{this, "Send"};
    Parameter<std::string> later{this, "Later"};
    Parameter<bool> stays{this, "Stays"};
    Parameter<bool> fails{this, "Fails"};
    Parameter<int> number{this, "Number"};

    // The note is written first, so that even an action that fails leaves its line. Throwing skips
    // both Send and Finish, and an event is sent before the action finishes.
    void OnEnter() override {
        notes.push_back("+" + name() + (number.IsSet() ? std::to_string(number()) : ""));
        if (fails()) throw std::runtime_error("no");
        if (send.IsSet()) Send(send());
        if (!stays()) Finish();
    }
    void OnUpdate() override {
        notes.push_back("." + name());
        if (later.IsSet()) Send(later());
    }
    void OnExit() override {
        notes.push_back("-" + name());
        Send("again"); // counts for nothing
    }
};

class Tree : public Component {
public:
    // The product is cut to a whole number: 2 fruits and 0.4 seconds give 2 + 4 = 6.
    int Grow(int fruits, float seconds) { return fruits + static_cast<int>(seconds * 10); }
    Operation grow{this, "Grow", &Tree::Grow};
};

class StateMachineTest : public NotingTest {
protected:
    StateMachineTest() {
        // The machine below is already made when this body runs. The names need to be known only
        // once Run reads them.
        RegisterMachineActions();
        Register<Note>("Test.Note");
        Register<Tree>("Test.Tree");
    }
    void Run(const char* text) { machine.Run("Test", Json::Parse(text)); }
    StateMachine& machine = World::Create("Machine").Add<StateMachine>();
};

TEST_F(StateMachineTest, AnEventOnEnteringLeavesTheStateOnce) {
    // The event of the second note leaves A at once: the third is never entered, so it is not left
    // either, and "then" does not count. "again" leads back to A, so the events sent on leaving
    // would show if they had an effect.
    Run(R"({"start": "A", "states": {
        "A": {"do": [["Note", {"Name": "1"}], ["Note", {"Name": "2", "Send": "go"}], ["Note", {"Name": "3"}]], "on": {"go": "B", "again": "A"}, "then": "C"},
        "B": {"do": [["Note", {"Name": "b", "Stays": true}]], "then": "C"}, "C": {}}})");
    EXPECT_THAT(Take(), ElementsAre("+1", "+2", "-1", "-2", "+b"));
    EXPECT_EQ(machine.StateName(), "B");
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre(".b"));
}

TEST_F(StateMachineTest, GoesOnWhenAllIsDoneOrTimeIsUp) {
    // The failed note never finishes, so B does not go on to C but waits for its 0.1 seconds,
    // which are six frames, and goes to D.
    Run(R"({"start": "A", "on": {"home": "A"}, "states": {
        "A": {"do": [["Note", {"Name": "a"}]], "then": "B"},
        "B": {"do": [["Note", {"Name": "b", "Fails": true}]], "then": "C", "after": [0.1, "D"]},
        "C": {}, "D": {"do": [["Note", {"Name": "d", "Stays": true, "Later": "home"}], ["Missing", {"X": 1}]], "after": [1, "C"]}}})");
    EXPECT_EQ(machine.StateName(), "B");
    Frames(6);
    EXPECT_EQ(machine.StateName(), "D");
    Take();
    // One frame carries the machine far: d is updated and sends "home", which the whole machine
    // answers with A, and A is done at once and gives way to B.
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre(".d", "-d", "+a", "-a", "+b"));
    // The missing action is named first although D is entered after B, so actions are looked up
    // before the machine starts. B fails once for each of its two visits.
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("no action Missing"), HasSubstr("B: "), HasSubstr("B: ")));
}

TEST_F(StateMachineTest, VariablesAndOperations) {
    machine.GetObject().Add<Tree>();
    Run(R"({"variables": {"Fruits": 2, "Busy": true}, "start": "A", "states": {
        "A": {"do": [["Call", {"Operation": "Tree.Grow", "With": ["$Fruits", 0.4], "Result": "$Fruits"}],
                     ["Set", {"Variable": "$Busy", "Value": false}], ["Note", {"Name": "n", "Number": "$Fruits"}]]}}})");
    EXPECT_EQ(machine.Get("Fruits").To<int>(), 6);
    EXPECT_FALSE(machine.Get("Busy").To<bool>());
    EXPECT_THAT(Take(), ElementsAre("+n6"));
    machine.Set("Target", &machine.GetObject());
    EXPECT_EQ(machine.Get("Target").To<Handle<SceneObject>>(), &machine.GetObject());
    // The object does have a Tree, but a variable that holds the object is not turned into its
    // component.
    EXPECT_FALSE(machine.Get("Target").To<Handle<Tree>>());
}

TEST_F(StateMachineTest, AnEndlessCircleStopsWithALogLine) {
    // A has nothing to do and B sends x on entering, so the two would follow each other forever
    // without a frame passing.
    Run(R"({"start": "A", "states": {"A": {"then": "B"}, "B": {"do": [["Note", {"Name": "", "Send": "x"}]], "on": {"x": "A"}}}})");
    EXPECT_FALSE(machine.Runs());
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("without end")));
}

}
}
