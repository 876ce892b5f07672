/*  Turns what the system says into signals of the game. It stands in the first scene, where it wakes before anything is
    bound: whatever it needs may be missing.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "game/core/state/ApplicationSignals.h"

namespace platform {
class IAnalytics;
class IUserReporting;
}

namespace Quillfen::Liftora {

class EngineEventsListener : public MediatedView {
    InjectOptional<Signals::ApplicationPausedSignal> applicationPaused{this};
    InjectOptional<Signals::ApplicationFocusSignal> applicationFocus{this};
    InjectLate<IAnalytics> analytics{this};
    InjectOptional<IUserReporting> userReporting{this};

    void OnWake() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnApplicationPause(bool pause);
    void OnApplicationFocus(bool hasFocus);
    void OnApplicationQuit();
};

}
