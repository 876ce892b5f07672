/*
 * Runs a state machine whose only step sends a signal that it gets by injection. The first run
 * finds no object named "Game Context" and leaves one log line. The second run comes after such an
 * object with a context has been created, so the signal reaches its listener and the machine goes
 * on to state B.
 */
#include "engine/Play.h"

#include "engine/container/ContextView.h"
#include "engine/container/Signal.h"
#include "game/core/framework/InjectableFsmStateAction.h"

namespace Quillfen::Liftora {
namespace {

class Claimed : public Signal<> {};

class ClaimStep : public InjectableFsmStateAction {
    Inject<Claimed> claimed{this};
    void OnEnter() override {
        // The base comes first, before the injected signal is used.
        InjectableFsmStateAction::OnEnter();
        claimed->Dispatch();
        // Ends the step; state A has no other, so its "then" leads to B.
        Finish();
    }
};
class ActionRoot : public ContextView {
    void OnWake() override { SetContext(Make<Context>()).BindEach<Claimed>(); }
};

using InjectableStepTest = PlayTest;

TEST_F(InjectableStepTest, StepsGetTheServicesOfTheGym) {
    Register<ClaimStep>("Quillfen.Liftora.ClaimStep");
    StateMachine& machine = World::Create("Tutorial").Add<StateMachine>();
    const Json file =
        Json::Parse(R"({"start": "A", "states": {"A": {"do": [["ClaimStep", {}]], "then": "B"}, "B": {}}})");
    machine.Run("Tutorial", file);
    EXPECT_THAT(log.lines, testing::ElementsAre(testing::HasSubstr("Can not find Game Context")));

    struct Hearer : Object {
        int heard = 0;
        void Hear() { ++heard; }
    } hearer;
    Context& gym = *World::Create("Game Context").Add<ActionRoot>().GetContext();
    gym.Get<Claimed>().AddListener(&hearer, &Hearer::Hear);
    machine.Run("Tutorial", file);
    EXPECT_EQ(hearer.heard, 1);
    EXPECT_EQ(machine.StateName(), "B");
}

}
}
