/*  Loading telemetry: records how long each loading takes, one at a time. Starting a recording ends the one before.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "game/Common.h"
#include "platform/analytics/IPerformanceService.h"

namespace Quillfen::Liftora {

class AndroidPerformanceTunerWrapper : public Object {
public:
    /*  Starts the service at the end of the frame.  */
    void Start(Delegate<void()> onStarted) { StartAtFrameEnd(std::move(onStarted)).Detach(); }

    void StartLoadingFromAppStart();
    void StartLoadingFromBackground();
    void StartCompleteReload();
    void StartLoadingFriend();
    void StartLoadingLiftoraAfterFriend();
    void StartLoadingRunningScene();
    void StartUnloadingRunningScene();
    void StopCurrentLoadingOp();

private:
    Task<> StartAtFrameEnd(Delegate<void()> onStarted);
    void StartRecording(const LoadingLabel& label);

    Inject<IPerformanceService> tuner{this};
    std::optional<IPerformanceService::Recording> currentResult_;
};

}
