/*  The loading screen as a service, see ISplash. It tells the player which step of the loading is under way, and the
    log how long each took to come.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/ui/loading/ISplash.h"

#include <optional>

namespace Quillfen::Liftora {

class SplashScreenView;

class SplashWithTips : public Object, public ISplash {
public:
    void Show(Delegate<void()> onComplete) override;
    void Hide(Delegate<void()> onComplete) override;
    void UpdateProgress(float value) override;
    void UpdateProgressText(std::string text) override;
    void ShowProgress(bool value) override;
    void ShowTip(bool value) override;

private:
    void OnInjected() override;
    void OnLoadingStep(LoadingStep step);
    void LogStep(LoadingStep step);
    void ShowUserReport();

    Inject<Signals::PerformingLoadingStep> performingLoadingStep{this};
    Handle<SplashScreenView> view_;
    std::optional<double> connectingAt_, launchingAt_; /* real seconds, of the last loading */
};

}
