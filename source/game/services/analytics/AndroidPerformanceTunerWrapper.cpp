/*
 * Turns each kind of loading into a label and has the performance service time it. The methods
 * that begin a loading all lead to StartRecording, which keeps the service's recording in
 * currentResult_; StopCurrentLoadingOp gives it back and empties the field. StartAtFrameEnd starts
 * the service itself and then runs a callback, from which the first recording can begin.
 */
#include "game/services/analytics/AndroidPerformanceTunerWrapper.h"

#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

namespace {
using enum LoadingLabel::State;
using PreviousScene = LoadingLabel::PreviousScene;
using ReloadType = LoadingLabel::ReloadType;
constexpr auto gymScene = LoadingLabel::Scene::AssetsGameScenesCity1;
constexpr auto raceScene = LoadingLabel::Scene::AssetsGameMinigamesRunmgRunmgproto;
}

Task<> AndroidPerformanceTunerWrapper::StartAtFrameEnd(Delegate<void()> onStarted) {
    co_await EndOfFrame();
    // The service is started inside the argument of this log call, so the line cannot be dropped
    // as mere logging. The code is only logged: onStarted runs whatever it is.
    Debug::Log("[APT] Started with code: {0}", tuner->Start());
    if (onStarted) onStarted();
    tuner->uploaded.Add(this, [](const std::string& request) {
        Debug::Log("[APT] Telemetry uploaded with request name: {0}", request);
    });
}

void AndroidPerformanceTunerWrapper::StartLoadingFromAppStart() { StartRecording({ColdStart, gymScene}); }

void AndroidPerformanceTunerWrapper::StartLoadingFromBackground() {
    StartRecording({.state = WarmStart, .scene = gymScene, .reloadType = ReloadType::FastReload});
}

void AndroidPerformanceTunerWrapper::StartCompleteReload() {
    StartRecording({.state = WarmStart, .scene = gymScene, .reloadType = ReloadType::CompleteReload});
}

void AndroidPerformanceTunerWrapper::StartLoadingFriend() {
    StartRecording({InterLevel, gymScene, PreviousScene::OwnGym});
}

void AndroidPerformanceTunerWrapper::StartLoadingLiftoraAfterFriend() {
    StartRecording({InterLevel, gymScene, PreviousScene::FriendsGym});
}

void AndroidPerformanceTunerWrapper::StartLoadingRunningScene() {
    StartRecording({InterLevel, raceScene, PreviousScene::OwnGym});
}

void AndroidPerformanceTunerWrapper::StartUnloadingRunningScene() {
    // No scene is named here, only the one being left, so scene keeps the label's default.
    StartRecording({.state = InterLevel, .previousScene = PreviousScene::RunningScene});
}

void AndroidPerformanceTunerWrapper::StartRecording(const LoadingLabel& label) {
    // Must come before the assignment, which would otherwise overwrite the running recording and
    // leave nothing to stop it with.
    if (currentResult_) StopCurrentLoadingOp();
    currentResult_ = tuner->StartRecordingLoadingTime(label);
    Debug::Log("[APT] Start recording '{0}'", currentResult_ ? std::to_string(*currentResult_) : "");
}

void AndroidPerformanceTunerWrapper::StopCurrentLoadingOp() {
    if (!currentResult_)
        return Debug::LogWarning("[APT] Trying to stop loading op, but it seems there's no loading op");
    Debug::Log("[APT] Stop recording '{0}'", *currentResult_);
    // The exchange empties the field as it hands over the recording, so a second stop in a row
    // ends in the warning above and does not reach the service.
    tuner->StopRecordingLoadingTime(*std::exchange(currentResult_, std::nullopt));
}

}
