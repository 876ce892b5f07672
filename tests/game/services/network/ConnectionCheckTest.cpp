/*
 * Runs the connection check in simulated time against a checker whose answer the test picks, and
 * counts the window requests that arrive through WindowRequestSignal. The fixture turns the
 * configuration flag on and binds the signal first; Install then puts a checker into the world
 * before it installs the check. Requests are expected only once the window has been registered
 * with the wrapper, and the log shows which answers came in.
 */
#include "game/GamePlay.h"

#include "game/core/config/DataTables.h"
#include "game/services/network/ConnectionCheck.h"
#include "game/services/network/ConnectionCheckWrapper.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"
#include "platform/network/ReachabilityChecker.h"

namespace Quillfen::Liftora {
namespace {

class SetReachability : public ReachabilityChecker {
public:
    ReachabilityStatus status = ReachabilityStatus::Offline;
    int checks = 0;

    Task<ReachabilityStatus> Verify() override {
        // Counted before the wait, so a check that is cut off before its answer still counts as
        // begun.
        ++checks;
        co_await RealSeconds(1);
        co_return status;
    }
};

class ConnectionWindow : public Component {
public:
    int requests = 0;

    void Open(WindowType type) {
        EXPECT_EQ(type, WindowTypes::CheckConnectionWindow());
        ++requests;
        GetObject().SetActive(true);
    }
};

class ConnectionCheckTest : public GamePlayTest {
protected:
    // A reference into the shared tables, so a write here outlives the test; the destructor
    // therefore sets it back to false.
    bool& isWanted = DataTables::Instance().checkConnectionConfig.shouldCheckConnection;
    ConnectionWindow& window = World::Create("Window").Add<ConnectionWindow>();

    ConnectionCheckTest() {
        isWanted = true;
        window.GetObject().SetActive(false);
        context.Bind<Signals::WindowRequestSignal>();
        context.Get<Signals::WindowRequestSignal>().AddListener(&window, &ConnectionWindow::Open);
    }
    ~ConnectionCheckTest() override { isWanted = false; }

    template <class Checker> Checker& Install() {
        Checker& checker = World::Create("Checker").Add<Checker>();
        checker.defaultCheckPeriod.Set(2);
        InstallConnectionCheck(context);
        return checker;
    }
    void RegisterWindow() { context.Get<ConnectionCheckWrapper>().RegisterCheckConnectionWindowView(window); }
};

TEST_F(ConnectionCheckTest, TheWindowIsAskedForWhenACheckFails) {
    using enum ReachabilityStatus;
    SetReachability& checker = Install<SetReachability>();
    engine.RunFor(2);
    EXPECT_EQ(window.requests, 0) << "it has not made itself known";
    RegisterWindow();

    // A failed check asks for the window unless it is open already: Offline gives one request
    // while it is closed and none while it is open.
    const struct {
        ReachabilityStatus status;
        bool isOpen;
        int requests;
    } rounds[] = {
        {NetVerified, false, 0}, {Offline, false, 1}, {Offline, true, 0}, {Error, false, 1}, {Mismatch, false, 1}};
    for (const auto& [status, isOpen, requests] : rounds) {
        checker.status = status;
        window.GetObject().SetActive(isOpen);
        log.lines.clear();
        // Three seconds hold the period of 2 and the 1 second that Verify waits, so one answer is
        // logged in a round.
        engine.RunFor(3);
        EXPECT_EQ(std::exchange(window.requests, 0), requests) << NameOf(status);
        EXPECT_THAT(log.lines, ElementsAre(HasSubstr(std::string(NameOf(status)))));
    }
}

TEST_F(ConnectionCheckTest, ItFollowsTheConfigurationAndEndsWithTheGym) {
    isWanted = false;
    SetReachability& checker = Install<SetReachability>();
    engine.RunFor(5);
    EXPECT_EQ(checker.checks, 0);
    isWanted = true;
    engine.RunFor(1.5);
    EXPECT_EQ(checker.checks, 1);
    // The check begun within the 1.5 seconds is still waiting, so its answer must be dropped
    // without a log line.
    root.Destroy(); // while the answer is on its way
    engine.RunFor(10);
    EXPECT_EQ(checker.checks, 1);
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(ConnectionCheckTest, AGameWithoutServersIsNeverHeldUp) {
    Install<LocalReachabilityChecker>();
    RegisterWindow();
    engine.RunFor(1);
    EXPECT_EQ(window.requests, 0);
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("NetVerified")));
}

TEST_F(ConnectionCheckTest, ASceneWithoutACheckerIsSaidOnce) {
    InstallConnectionCheck(context);
    engine.RunFor(1);
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("needs a ReachabilityChecker")));
}

}
}
