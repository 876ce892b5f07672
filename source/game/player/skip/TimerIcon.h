/*  Counts a wait down in its text "DurationTxt". When the time is up it tells its owner, once, and rests
    until it is given the next wait.  */
#pragma once

#include "game/ui/overhead/GenericOverheadIcon.h"

namespace Quillfen::Liftora {

class ITimedProcess;

class TimerIcon : public GenericOverheadIcon {
public:
    using Holder = OverheadIconInstanceHolder<TimerIcon>;

    void SetData(const ITimedProcess& timedProcess, Delegate<void()> onTimeout);
    void CleanUp();

protected:
    /*  Called in every frame while there is time left.  */
    virtual void PerformUpdate(const ITimedProcess&) {}
    /*  Sets the text of that name below it, if there is one, and hides it while it is empty.  */
    void ShowText(std::string_view name, std::string text) const;

private:
    void OnUpdate() override;

    Handle<const ITimedProcess> timedProcess_;
    Delegate<void()> onTimeout_;
    int shownSeconds_ = -1;
};

}
