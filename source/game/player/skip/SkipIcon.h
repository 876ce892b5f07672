/*  The content of the skip panel: the countdown, its bar, and the buttons, whose faces follow the wait's skip mode.  */
#pragma once

#include "game/player/skip/ISkippable.h"
#include "game/player/skip/TimerIcon.h"
#include "game/ui/input/DoubleTapGuard.h"

namespace Quillfen::Liftora {

class IWallet;
namespace Signals {
class AccountValueChanged;
}

class SkipIcon : public TimerIcon {
public:
    /*  `onOver` is called when the wait has ended or been skipped, or a skip has failed.  */
    void SetData(ISkippable& skippable, Delegate<void()> onOver, std::function<bool()> onEnableButtonCheckCallback);
    void SetCaption(std::string caption) const { ShowText("ActivityName", std::move(caption)); }

private:
    void OnWake() override;
    void PerformUpdate(const ITimedProcess& process) override;
    void OnTimeout();
    void ShowButtons() const;
    SceneObject& Part(std::string_view name) const { return *GetObject().DeepChild(name); }
    Task<> Skip(bool forBucksOnly);

    Handle<ISkippable> skippable_;
    Delegate<void()> onOver_;
    std::function<bool()> onEnableButtonCheckCallback_;
    std::optional<Task<SkipResult>> skip_; /* while it runs, the buttons are hidden */
    unsigned showings_ = 0;                /* how often it has been given a wait */
    DoubleTapGuard guard_;                 /* a wait that ends by itself makes room for the next one */
};

/*  The face of a button that takes a skip ticket while the player has one, and else shows a video.  */
class SkipItsCounter : public MediatedView {
    void OnWake() override;
    void OnEnabled() override { Refresh(); }
    void Refresh();

    Inject<IWallet> wallet{this};
    Inject<Signals::AccountValueChanged> accountValueChanged{this};
    Setting<Handle<SceneObject>> amount{this, "amount"}, skipIts{this, "skipIts"}, adVideo{this, "adVideo"};
};

}
