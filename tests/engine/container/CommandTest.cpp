/*
 * Tests how commands that a signal starts follow one another, fail, and live or end with their
 * context. The commands write notes when they run and when they are freed, and each Take returns
 * those since the last one, so where Take and Frames stand decides what a check sees. The context
 * makes the commands itself; a test therefore puts what they should do into static fields such as
 * Step::work before it dispatches.
 */
#include "engine/Notes.h"

#include "engine/container/Command.h"
#include "engine/container/Context.h"
#include "engine/container/Signal.h"

namespace engine {
namespace {

void Note(const std::string& what) { notes.push_back(what); }

// A command's payloads are filled by type: the string goes to the name of a Step, the int to the
// number of a Next.
class Story : public Signal<std::string, int> {};
class Shot : public Signal<> {};

/*  What a command of the tests does, step by step; "~" tells when it is freed.  */
class Step : public Command {
public:
    // The payload is a member and still lives while this body runs, so the name can be read.
    ~Step() override { Note("~" + name()); }
    Payload<std::string> name{this};
    static inline std::function<void(Step&)> work;
    static inline Handle<Step> last;
    using Command::Fail, Command::Release, Command::Retain;

private:
    void Execute() override {
        // Set before the work begins, so a test can reach the step later, to release or fail it.
        // The handle doesn't keep the step alive.
        last = this;
        Note(name());
        if (work) work(*this);
    }
};
class Next : public Command {
    Payload<int> number{this};
    void Execute() override { Note("next " + std::to_string(number())); }
};

class CommandTest : public NotingTest {
protected:
    // The work is static and may hold references to locals of the test that has just ended.
    ~CommandTest() override { Step::work = {}; }
    Owned<Context> app = Make<Context>();
};

// Retain holds up the sequence, and the first Release lets it go on; more of them change nothing.
// Fail or an exception stops it for good, even if a Release follows. Where a step is retained and
// released twice later, the first Take has "step" alone and the second "next 5" once.
TEST_F(CommandTest, TheNextBeginsOnceOrNever) {
    const struct {
        std::function<void(Step&)> inside, later;
        bool goesOnAtOnce, goesOnLater;
    } cases[] = {
        {[](Step&) {}, {}, true, true},
        {[](Step& step) { step.Release(); }, {}, true, true},
        {[](Step& step) { step.Retain(), step.Release(), step.Release(); }, {}, true, true},
        {[](Step& step) { step.Retain(); }, [](Step& step) { step.Release(), step.Release(); }, false, true},
        {[](Step& step) { step.Retain(); }, [](Step& step) { step.Fail(), step.Release(); }, false, false},
        {[](Step& step) { step.Fail(), step.Release(); }, {}, false, false},
        {[](Step&) { throw std::runtime_error("oh no"); }, {}, false, false},
    };
    app->Map<Story>().InSequence<Step, Next>();
    for (const auto& each : cases) {
        Step::work = each.inside;
        app->Get<Story>().Dispatch("step", 5);
        EXPECT_EQ(Take().size(), each.goesOnAtOnce ? 2u : 1u);
        if (each.later) each.later(*Step::last);
        EXPECT_EQ(Take().size(), each.goesOnLater && !each.goesOnAtOnce ? 1u : 0u);
        // The step is freed in the next frame, not when it ends, so the handle used above still
        // works. That holds for stopped sequences, too.
        Frames(1);
        EXPECT_THAT(Take(), ElementsAre("~step"));
    }
    // The exception is logged, while the calls of Fail leave no line.
    EXPECT_THAT(log.lines, ElementsAre(AllOf(HasSubstr("Step, started by"), HasSubstr("Story, failed: oh no"))));
}

// The step is held and never released, yet Next runs within the dispatch. The second mapping adds
// to the first, hence "next 1" twice.
TEST_F(CommandTest, TogetherNobodyWaitsForAnother) {
    Step::work = [](Step& step) { step.Retain(); };
    app->Map<Story>().To<Step, Next>();
    app->Map<Story>().To<Next>();
    app->Get<Story>().Dispatch("step", 1);
    EXPECT_THAT(Take(), ElementsAre("step", "next 1", "next 1"));
}

class Walk : public AsyncCommand {
public:
    static inline std::function<Task<>(Walk&)> way;
    using Command::Release;

private:
    Task<> ExecuteAsync() override { return way(*this); }
};

TEST_F(CommandTest, ASequenceWaitsForTheEndOfABodyAndNeverHangsOnIt) {
    app->Map<Story>().InSequence<Walk, Next>();
    const auto run = [this](std::function<Task<>(Walk&)> way) {
        Walk::way = std::move(way);
        app->Get<Story>().Dispatch("", 1);
        // The mark tells what ran within Dispatch from what ran in the frames after it.
        Note("|");
        Frames(2);
        return Take();
    };
    EXPECT_THAT(run([](Walk&) -> Task<> { co_return; }), ElementsAre("next 1", "|"));
    EXPECT_THAT(run([](Walk&) -> Task<> { co_await NextFrame(); }), ElementsAre("|", "next 1"));
    EXPECT_THAT(run([](Walk& walk) -> Task<> {
                    // The sequence goes on at once, while the body still runs to its own end a
                    // frame later.
                    walk.Release();
                    co_await NextFrame();
                    Note("on");
                }),
                ElementsAre("next 1", "|", "on"));
    // The three ways so far must log nothing, so the two lines below belong to the two that
    // follow.
    EXPECT_THAT(log.lines, IsEmpty());
    EXPECT_THAT(run([](Walk&) -> Task<> {
                    co_await NextFrame();
                    throw std::runtime_error("oh no");
                }),
                ElementsAre("|"));
    EXPECT_THAT(run([](Walk&) -> Task<> {
                    struct Box : Object {
                        Task<> Never() { co_await GameSeconds(1e9); }
                    };
                    Owned<Box> box = Make<Box>();
                    const Task<> never = box->Never();
                    // With its box gone, the task that is awaited can't finish any more. The walk
                    // must then stop with a line in the log instead of waiting forever.
                    box = nullptr;
                    co_await never;
                }),
                ElementsAre("|"));
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("Walk failed: oh no"), HasSubstr("its sequence stops")));
}

TEST_F(CommandTest, ACommandLivesWhileItIsBusyButNotLongerThanItsContext) {
    Owned<Context> gym = Make<Context>();
    app->Bind<Shot>().Shared();
    gym->Map<Story>().To<Step>();
    // Listening to a signal counts as being busy, so the step stays alive after Execute has
    // returned, until it has heard the signal once.
    Step::work = [&](Step& step) { app->Get<Shot>().AddOnce(&step, [&step] { Note("heard by " + step.name()); }); };
    gym->Get<Story>().Dispatch("first", 1);
    gym->Get<Story>().Dispatch("second", 1);
    // A step that nothing kept alive would be freed here, and "~first" would come before "heard by
    // first".
    Frames(1);
    app->Get<Shot>().Dispatch();
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("first", "second", "heard by first", "heard by second", "~first", "~second"));

    gym->Get<Story>().Dispatch("third", 1);
    // The signal belongs to the other context and lives on. The step is freed with its own context
    // though it still listens, so the dispatch below reaches nobody.
    gym = nullptr;
    app->Get<Shot>().Dispatch();
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("third", "~third"));
}

class Splash : public Object {
public:
    void Hide() { Note("splash"); }
};
class GymService : public Object {
public:
    ~GymService() override { Note("~service"); }
};
// Ends its own context in the middle of the sequence. The injected service reads as empty right
// after that, although the service itself is freed a little later: "no service" is noted before
// "~service".
class LeaveGym : public AsyncCommand {
    Inject<GymService> service{this};
    Task<> ExecuteAsync() override {
        leave();
        Note(service ? "service" : "no service");
        // The two waits put the rest of the sequence into the second frame, apart from the notes
        // of the first.
        co_await NextFrame();
        co_await NextFrame();
    }

public:
    static inline std::function<void()> leave;
};
class HideSplash : public Command {
    Inject<Splash> splash{this};
    // Optional, because the sequence also runs this command after the gym and its service are
    // gone. The splash comes from the outer context, which stays.
    InjectOptional<GymService> service{this};
    void Execute() override {
        splash->Hide();
        if (service) Note("a service of the old gym");
    }
};

TEST_F(CommandTest, ASequenceOutlivesItsContext) {
    app->Bind<Splash>().Shared();
    app->Bind<Shot>().Shared();
    Owned<Context> gym;
    LeaveGym::leave = [&] { gym = nullptr; };
    // The second visit would bring more notes if the first gym's mapping still answered the
    // signal.
    for (int visit = 0; visit < 2; ++visit) {
        gym = Make<Context>();
        gym->Bind<GymService>();
        gym->Map<Shot>().InSequence<HideSplash, LeaveGym, HideSplash, HideSplash>();
        app->Get<Shot>().Dispatch();
        Frames(1);
        EXPECT_THAT(Take(), ElementsAre("splash", "a service of the old gym", "no service", "~service"));
        Frames(1);
        EXPECT_THAT(Take(), ElementsAre("splash", "splash"));
    }
    app->Get<Shot>().Dispatch();
    EXPECT_THAT(Take(), IsEmpty());
}

// The optional step fails without stopping the sequence or being reported, so the single error is
// that of Walk. A retry runs Walk again and goes on from there: Step isn't repeated, and the note
// is "next 1" alone.
TEST_F(CommandTest, AnErrorIsToldAndItsStepCanBeTriedAgain) {
    std::vector<StepError> errors;
    app->Map<Story>()
        .OnError({app.get(), [&errors](StepError error) { errors.push_back(std::move(error)); }})
        .InSequence<Optional<Step>, Walk, Next>();
    Step::work = [](Step&) { throw std::runtime_error("of no weight"); };
    // One fails before its first wait, while the signal is still being dispatched, the other after
    // it, in a frame.
    const std::function<Task<>(Walk&)> ways[] = {
        [](Walk&) -> Task<> { throw std::runtime_error("at once"); },
        [](Walk&) -> Task<> {
            co_await NextFrame();
            throw std::runtime_error("later");
        },
    };
    for (const auto& way : ways) {
        Walk::way = way;
        app->Get<Story>().Dispatch("step", 1);
        Frames(1);
        EXPECT_THAT(Take(), ElementsAre("step", "~step"));
        ASSERT_THAT(errors, ElementsAre(testing::Field(&StepError::command, HasSubstr("Walk"))));
        // Replaced before the retry, which would otherwise fail in the same way.
        Walk::way = [](Walk&) -> Task<> { co_return; };
        std::exchange(errors, {}).front().retry();
        EXPECT_THAT(Take(), ElementsAre("next 1"));
    }
}

TEST_F(CommandTest, HeldCommandsCanEndWithTheirContext) {
    for (const bool inSequence : {true, false}) {
        Owned<Context> gym = Make<Context>();
        // Without EndsWithContext a held sequence lives on when its context ends, as a later test
        // shows.
        Context::Mapping mapping = gym->Map<Story>().EndsWithContext();
        inSequence ? mapping.InSequence<Step, Next>() : mapping.To<Step>();
        Step::work = [](Step& step) { step.Retain(); };
        gym->Get<Story>().Dispatch("step", 1);
        gym = nullptr;
        Frames(1);
        EXPECT_THAT(Take(), ElementsAre("step", "~step"));
    }
}

// Nothing is made or dispatched here; the bindings and mappings alone are searched. HideSplash
// stands in the sequence twice but is reported once, and its optional service isn't reported.
TEST_F(CommandTest, MissingServicesAreFoundBeforeAnybodyNeedsThem) {
    class Needy : public Object {
        Inject<Splash> splash{this, "Big"};
        Inject<Shot> shot{this};
    };
    app->Bind<Needy>();
    app->Map<Shot>().InSequence<HideSplash, HideSplash>();
    EXPECT_THAT(app->FindMissing(), ElementsAre(AllOf(HasSubstr("Needy needs"), HasSubstr("Splash \"Big\"")),
                                                AllOf(HasSubstr("HideSplash needs"), HasSubstr("Splash"))));
}

TEST_F(CommandTest, NothingIsLeftOfAHundredGyms) {
    app->Bind<Shot>().Shared();
    const size_t before = Waits::CountCoroutines();
    Walk::way = [](Walk&) -> Task<> { co_await GameSeconds(1e9); };
    for (int gym = 0; gym < 100; ++gym) {
        // Each gym ends with its turn of the loop, after one signal.
        const Owned<Context> context = Make<Context>();
        context->Bind<GymService>();
        context->Map<Shot>().InSequence<HideSplash, Walk>();
        context->Get<GymService>();
        app->Get<Shot>().Dispatch();
    }
    Frames(1);
    // One note for each gym, from its service being freed.
    EXPECT_EQ(Take().size(), 100u);
    // The outer context has to go, too, before the coroutines are compared with their number at
    // the start.
    app = nullptr;
    EXPECT_EQ(Waits::CountCoroutines(), before);
}

TEST_F(CommandTest, WhatAServiceOwnsEndsWithItThoughASequenceGoesOn) {
    struct Keeper : Object {
        Owned<Splash> part = Make<Splash>();
    };
    Owned<Context> gym = Make<Context>();
    gym->Bind<Keeper>();
    gym->Map<Story>().InSequence<Step>();
    Step::work = [](Step& step) { step.Retain(); };
    gym->Get<Story>().Dispatch("held", 1);
    // A handle doesn't keep the part alive but becomes empty when it is freed, which is what the
    // test looks for.
    const Handle<Splash> part = gym->Get<Keeper>().part.get();
    gym = nullptr;
    Frames(1);
    // The held step is still there, so the part didn't end because the sequence did.
    EXPECT_TRUE(Step::last);
    EXPECT_FALSE(part);
}

TEST_F(CommandTest, ALaterCommandGetsACopyOfWhatWasSentByReference) {
    struct Named : Signal<const std::string&> {};
    app->Map<Named>().InSequence<Step, Step>();
    Step::work = [](Step& step) { step.Retain(); };
    // The string is gone when this statement ends, before the second step runs. With 40 characters
    // it is too long for the buffer inside a usual std::string, so a reference that was merely
    // kept would point to freed memory.
    app->Get<Named>().Dispatch(std::string(40, 'x'));
    // Starts the second step, which reads the name from the copy.
    Step::last->Release();
    EXPECT_EQ(Take(), std::vector(2, std::string(40, 'x')));
}

}
}
