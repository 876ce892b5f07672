/*
 * Binds the parts of the connection check in a gym's context and starts a loop that runs beside
 * the game. The signal starts the command, which looks for the scene's checker and then hands its
 * routine to the coroutine provider. Each round may check, may ask for the window, and then waits.
 */
#include "game/services/network/ConnectionCheck.h"

#include "engine/container/Command.h"
#include "engine/container/Context.h"
#include "engine/container/Signal.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/framework/ICoroutineProvider.h"
#include "game/services/network/ConnectionCheckWrapper.h"
#include "game/services/network/InternetChecker.h"

namespace Quillfen::Liftora {

namespace Signals {
class CheckConnection : public Signal<> {};
}

class ConnectionCheckerCommand : public Command {
    Inject<ICoroutineProvider> coroutineProvider{this};
    Inject<InternetChecker> internetChecker{this};
    Inject<ConnectionCheckWrapper> connectionCheckWrapper{this};

    void Execute() override {
        // Must succeed before the routine starts, because StartChecking and CheckPeriod both use
        // the checker that Init finds.
        if (internetChecker->Init())
            coroutineProvider->StartCoroutine(CheckConnectionRoutine());
        else
            Debug::LogError("[Connection] Nothing is checked: the scene needs a ReachabilityChecker");
    }

    Routine CheckConnectionRoutine() {
        co_await NextFrame(); // the scene is still waking
        for (;;) {
            // Read anew in each round, so a changed configuration counts from the next one. While
            // it is off the loop keeps waiting without checking.
            const bool shouldCheck = DataTables::Instance().checkConnectionConfig.shouldCheckConnection;
            if (shouldCheck && !co_await internetChecker->StartChecking())
                connectionCheckWrapper->OpenConnectionWindow();
            co_await GameSeconds(internetChecker->CheckPeriod());
        }
    }
};

void InstallConnectionCheck(Context& gym) {
    // The bindings have to stand before the dispatch below, which sets off a command that injects
    // them.
    gym.BindEach<Signals::CheckConnection, InternetChecker, ConnectionCheckWrapper>();
    gym.Map<Signals::CheckConnection>().To<ConnectionCheckerCommand>();
    gym.Get<Signals::CheckConnection>().Dispatch();
}

}
