/*  The loading screen as it is seen; SplashWithTips tells it what to show. It is up from the first frame, before the
    player's language has been read, and stays without words until then.  */
#pragma once

#include "engine/objects/Operation.h"
#include "game/ui/views/UIGenericBehaviour.h"

namespace Quillfen::Liftora {

class SplashScreenView : public UIGenericBehaviour {
public:
    enum class State { Hidden, Showing, Hiding, Shown };

    Setting<float> splashScreenTipDelay{this, "splashScreenTipDelay", 1};
    Setting<Handle<SceneObject>> userReportButton{this, "UserReportButton"};
    Delegate<void()> TryToShowSendUserReport;
    Event<> hidden; /* before those hear of it who asked for it */

    /*  Each onComplete runs once, see ISplash.  */
    void Show(Delegate<void()> onComplete, bool forceImmediate = false);
    void Hide(Delegate<void()> onComplete, bool forceImmediate = false);

    /*  Given no words, it says that it is loading.  */
    void SetProgressText(Words words);
    void SetProgressValue(float value) { GenericView()->SetSliderValue("sliderProgress", value); }
    void SetProgressOn(bool on) { GenericView()->SetActive("sliderProgress", on); }
    /*  Switching it off also calls off the tip that is about to come.  */
    void SetTipOn(bool on);

private:
    void OnWake() override;
    void OnEnabled() override;
    void OnUpdate() override;

    void Fade(State way, Delegate<void()> onComplete, bool forceImmediate);
    Tween PlayFade() const;
    void Arrive();
    void FollowLanguage();
    void StartTip();
    Routine ShowTipSoon();
    void TryToShowUserReport();

    Operation tryToShowUserReport_{this, "TryToShowUserReport", &SplashScreenView::TryToShowUserReport};
    State state_ = State::Hidden;
    Tween fade_;
    std::vector<Delegate<void()>> waiting_; /* for the end of the fade */
    Routine tip_;
    Words defaultTip_, versionFormat_; /* as the template has them */
    uint32_t language_ = 0;
};

}
