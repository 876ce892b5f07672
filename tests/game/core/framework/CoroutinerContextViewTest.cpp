/*
 * Checks in which order a CoroutinerContextView runs its per-frame actions, late actions and
 * delayed calls, and what happens when an action changes the lists during a run. Workers write
 * their letters into one shared string, and Frame() runs a frame and takes that string away. The
 * expected strings are thus the order of the calls.
 */
#include "engine/Play.h"

#include "game/core/framework/CoroutinerContextView.h"

namespace Quillfen::Liftora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

/*  Notes each call; does something else, too, when it is told.  */
class Worker : public Object {
public:
    explicit Worker(char name)
        : name_(name) {}
    void Work() {
        notes += name_;
        // Emptied before the call, so the extra runs once even if the same worker is called again
        // in that frame.
        if (also) std::exchange(also, {})();
    }
    ICoroutineProvider::Action Action() { return {this, &Worker::Work}; }
    std::function<void()> also; /* once */
    static inline std::string notes;

private:
    char name_;
};

class CoroutinerTest : public PlayTest {
protected:
    Worker a{'a'}, b{'b'}, c{'c'}, d{'d'};
    ICoroutineProvider& host = World::Create("Root").Add<CoroutinerContextView>();
    std::string Frame() {
        Frames(1);
        return std::exchange(Worker::notes, "");
    }
};

TEST_F(CoroutinerTest, ActionsRunBackwardsAndMayChangeTheList) {
    for (Worker* each : {&a, &b, &c}) host.PerformOnUpdate(each->Action());
    EXPECT_EQ(Frame(), "cba");
    // The list a, b, c becomes a, b, d while c runs; d has to wait for the next frame.
    c.also = [&] {
        host.StopAction(c.Action());
        host.PerformOnUpdate(d.Action());
    };
    EXPECT_EQ(Frame(), "cba");
    EXPECT_EQ(Frame(), "dba");
    d.also = [&] { host.StopAction(b.Action()); };
    EXPECT_EQ(Frame(), "da");
    host.PerformOnUpdate(a.Action());
    d.also = [] { throw std::runtime_error("oh no"); };
    EXPECT_EQ(Frame(), "ada");
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("Worker failed: oh no")));
    // Of a, d, a the oldest a goes; d, a run backwards gives "ad".
    host.StopAction(a.Action());
    EXPECT_EQ(Frame(), "ad");
}

TEST_F(CoroutinerTest, ChangesOfTheLateListWaitForTheEndOfItsRun) {
    for (Worker* each : {&a, &b, &a, &c}) host.PerformOnLateUpdate(each->Action());
    a.also = [&] {
        host.StopAction(a.Action());
        host.StopAction(c.Action());
        host.PerformOnLateUpdate(d.Action());
    };
    EXPECT_EQ(Frame(), "abac");
    EXPECT_EQ(Frame(), "bad");
}

TEST_F(CoroutinerTest, DelaysFollowGameTime) {
    Clock::Current().SetScale(0.5f);
    host.DelayedInvoke(a.Action(), 0);
    host.DelayedInvoke(b.Action(), 0.1f);
    host.DelayedInvoke({}, 0);
    // The worker is a parameter, not a capture: the lambda is gone after this statement, while the
    // routine still needs the reference.
    const Routine delayed = host.StartDelayedCoroutine(
        [](Worker& worker) -> Routine {
            worker.Work();
            co_return;
        }(c),
        0.045f);
    EXPECT_EQ(Worker::notes, "");
    EXPECT_EQ(Frame(), "a");
    host.StartCoroutine(delayed);
    // Notes pile up over these six frames, so a second "c" from starting the routine again would
    // show.
    Frames(5);
    EXPECT_EQ(Frame(), "c");
    Frames(4);
    EXPECT_EQ(Frame(), "b");
    EXPECT_THAT(log.lines, IsEmpty());
}

}
}
