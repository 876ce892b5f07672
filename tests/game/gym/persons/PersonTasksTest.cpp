/*  The behaviour tree and the walk, with a person who has no gym around him.  */
#include "engine/Play.h"
#include "game/gym/navigation/Destination.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/Person.h"
#include "game/gym/persons/tasks/TaskDelegate.h"
#include "game/gym/persons/tasks/TaskGoto.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;

class PersonTasksTest : public PlayTest {
protected:
    // Fills in what Person leaves abstract, with empty data and no zones, so that nothing but the
    // tasks acts on him.
    struct Loner : Person {
        Loner()
            : Person(std::make_shared<PersonData>()) {}
        std::string_view KindName() const override { return "Loner"; }
        PersonZones Zones() const override { return {}; }
        void OnLoaded() override {}
    };

    // The root keeps running by itself, so what the tests see happen comes from the children they
    // add.
    PersonTasksTest() {
        person.SetTask(Noting("root", [] { return CharacterTask::UpdateResult::Running; }));
    }

    // Makes a task that writes its name when it starts and the name with "aborted" when it is
    // aborted. Without an update function it completes at its first update. With follows set to
    // false it declines to start after the sibling before it.
    Owned<CharacterTask> Noting(std::string name, std::function<CharacterTask::UpdateResult()> update = {},
                                bool follows = true) {
        return Make<TaskDelegate>(TaskDelegate::Settings{
            .onActivated = [=, this](TaskDelegate&) { notes.push_back(name); },
            .onUpdate = [=](TaskDelegate&, float) { return update ? update() : CharacterTask::UpdateResult::Complete; },
            .onAborted = [=, this](TaskDelegate&) { notes.push_back(name + " aborted"); },
            .onPreviousSiblingFinished = [=](TaskDelegate&, bool, CharacterTask&) { return follows; }});
    }
    void Update(int times) {
        while (times-- > 0) person.UpdateTask(0.5f);
    }

    // Declared before person, so it is there when the root is set and still there when the person
    // and the tasks that write to it go.
    std::vector<std::string> notes;
    Loner person;
};

TEST_F(PersonTasksTest, ChildrenRunInTurnAndThenTheParentStartsAgain) {
    person.AddTask(Noting("first"));
    person.AddTask(Noting("unwilling", {}, /*follows=*/false));
    person.AddTask(Noting("last"));
    // "unwilling" declines its turn and is passed over without a note, and "last" follows "first"
    // all the same. Once the children are through, the root is activated a second time.
    Update(3);
    EXPECT_THAT(notes, ElementsAre("root", "first", "last", "root"));
}

TEST_F(PersonTasksTest, OnlyTheRunningChildHearsOfAnAbort) {
    person.AddTask(Noting("running"));
    person.AddTask(Noting("waiting"));
    person.ResetTasks();
    Update(2);
    // The child is aborted before its parent. "waiting" had not started, so it has nothing to
    // abort, and after the reset the root begins afresh without its children.
    EXPECT_THAT(notes, ElementsAre("root", "running", "running aborted", "root aborted", "root"));
}

TEST_F(PersonTasksTest, ATaskThatReplacesItselfDoesNotTakeItsSuccessorAlong) {
    // "old" returns Complete when it has already been replaced and aborted. That late result must
    // not count as the end of "new". The root stays in place during both replacements, as it notes
    // no abort.
    person.SetTask(Noting("old", [this] {
        person.SetTask(Noting("new"));
        return CharacterTask::UpdateResult::Complete;
    }));
    Update(1);
    EXPECT_THAT(notes, ElementsAre("root", "old", "old aborted", "new"));
}

TEST_F(PersonTasksTest, AWalkIsTriedAgainOnlyWhereThatMayHelp) {
    const struct {
        MovementResult result;
        int numRetries, walks;
        // The number of retries does not include the first walk: Stuck with 2 retries makes 3
        // walks. With -1 there is no limit, and the task is still there after 5 walks.
        // UpdatedDestination neither ends the task nor starts another walk.
        bool ends;
    } cases[] = {
        {MovementResult::Complete, 2, 1, true},         {MovementResult::Stopped, 2, 1, true},
        {MovementResult::WrongDestination, 2, 1, true}, {MovementResult::Stuck, 2, 3, true},
        {MovementResult::Failed, -1, 5, false},         {MovementResult::UpdatedDestination, 2, 1, false},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(NameOf(each.result));
        // The event outlives the round, but the handler writes to this round's counter. It
        // therefore hangs on a presenter that ends with the round.
        Object presenter;
        int walks = 0;
        MoveCharacterEvent::Event.Add(
            &presenter, [&](Person&, Shared<const Destination>, const MovementSettings&, MovementCallback report) {
                ++walks;
                // The result is reported while the walk is still being requested, so the task has
                // to cope with an answer before its own call returns.
                report(0, each.result);
            });
        person.SetTask(Make<TaskGoto>(Person::ZoneOf("there"), MovementSettings{.numRetries = each.numRetries},
                                      Interruption::Allowed));
        Update(12);
        EXPECT_EQ(walks, each.walks);
        EXPECT_EQ(person.FindTask<TaskGoto>() == nullptr, each.ends);
    }
}

}

}
