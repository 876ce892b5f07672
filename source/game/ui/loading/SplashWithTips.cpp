/*
 * Drives SplashScreenView on behalf of ISplash. Loading steps arrive by signal and become a status
 * line and a log entry with the time since connecting; the other calls pass straight to the view.
 * The loading camera is switched on before the screen is shown and off when the view reports that
 * it is hidden.
 */
#include "game/ui/loading/SplashWithTips.h"

#include "engine/drawing/Camera.h"
#include "engine/objects/World.h"
#include "engine/time/Clock.h"
#include "engine/values/Random.h"
#include "game/core/framework/Debug.h"
#include "game/services/support/UserReportWindowOptions.h"
#include "game/ui/loading/SplashScreenView.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

namespace {
constexpr std::array funStagesLocs{"loadingStepCleaningRooms", "loadingStepPlacingTrainers", "loadingStepWateringTrees",
                                   "loadingStepOpeningWindows"};

/*  None for a step that leaves the line as it is.  */
const char* StatusKeyOf(LoadingStep step) {
    switch (step) {
    case LoadingStep::Connecting: return "SplashScreenMessageConnecting";
    case LoadingStep::DownloadingFriend: return "SplashScreenMessageSwitchingToFriendSaveGame";
    case LoadingStep::Downloading: return "SplashScreenMessageSyncDownload";
    case LoadingStep::Loading: return "idLoadingBar";
    // Drawn anew for each Launching step. The upper bound has to be exclusive for the index to be
    // valid: with four entries, 0 to 3.
    case LoadingStep::Launching: return funStagesLocs[Random::Shared().Whole(0, funStagesLocs.size())];
    default: return nullptr;
    }
}

void EnableLoadingCamera(bool enabled) {
    for (const SceneObject* const object : World::FindWithTag("LoadingCamera"))
        if (const auto camera = object->Get<Camera>()) camera->SetEnabled(enabled);
}
}

void SplashWithTips::OnInjected() {
    view_ = World::FindFirst<SplashScreenView>();
    view_->TryToShowSendUserReport = {this, &SplashWithTips::ShowUserReport};
    // Tied to the view's event and not to Hide, so the camera works until the fade out is over and
    // stays on if a Show interrupts it.
    view_->hidden.Add(this, [] { EnableLoadingCamera(false); });
    performingLoadingStep->AddListener(this, &SplashWithTips::OnLoadingStep);
    ShowProgress(true);
    UpdateProgress(0);
}

void SplashWithTips::Show(Delegate<void()> onComplete) {
    EnableLoadingCamera(true);
    view_->Show(std::move(onComplete));
}

void SplashWithTips::Hide(Delegate<void()> onComplete) { view_->Hide(std::move(onComplete)); }
void SplashWithTips::UpdateProgress(float value) { view_->SetProgressValue(value); }
void SplashWithTips::UpdateProgressText(std::string text) { view_->SetProgressText(Words::Plain(std::move(text))); }
void SplashWithTips::ShowProgress(bool value) { view_->SetProgressOn(value); }
void SplashWithTips::ShowTip(bool value) { view_->SetTipOn(value); }

void SplashWithTips::OnLoadingStep(LoadingStep step) {
    // An error leaves the status line as it was and is not logged as a step. Switching the tip off
    // also stops one that is still due.
    if (step == LoadingStep::Error) {
        ShowProgress(false);
        ShowTip(false);
        return;
    }
    if (const char* const key = StatusKeyOf(step)) view_->SetProgressText(Words::Key(key));
    LogStep(step);
}

void SplashWithTips::LogStep(LoadingStep step) {
    if (step == LoadingStep::Connecting) {
        connectingAt_ = Clock::Current().RealTime();
        launchingAt_.reset();
    }
    // The time stands still from Launching until the next Connecting. With Connecting at 10.0 s,
    // Loading at 12.5 logs 2500 and Launching at 14.0 logs 4000, and any later step logs 4000 too.
    const double now = launchingAt_.value_or(Clock::Current().RealTime());
    if (step == LoadingStep::Launching && connectingAt_) launchingAt_ = now;
    // Reads connectingAt_ unchecked, so it is called only when that is set; a step before the
    // first Connecting is logged without a time.
    const auto milliseconds = [&] { return std::to_string(std::lround((now - *connectingAt_) * 1000)); };
    Debug::Log("Loading step '{0}': {1}", NameOf(step), connectingAt_ ? milliseconds() : "");
}

void SplashWithTips::ShowUserReport() {
    // These options are used only if there is a GUIRoot; without one, the request does nothing.
    auto options = std::make_shared<UserReportWindowOptions>();
    options->AdditionalInformation = "\nLoading";
    // The gym's interface does not hear the signals of the program's context.
    if (const Handle<GUIRoot> root = GUIRoot::Instance())
        root->ShowWindowWithOptions(WindowTypes::UserReportWindowType(), std::move(options));
}

}
