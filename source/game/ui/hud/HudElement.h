/*  A part of the HUD that one rule shows and hides: its template says in which gyms and modes it belongs, and its class
    may add a level and a condition of its own.

        class DailyBonusHudButton : public HudWindowOpener {
            bool CanBeEnabled() override { return dailyBonus->IsAvailable(); }

    An element may be hidden before its first frame, so it subscribes to what it needs in OnWake, not in OnStart.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/Setting.h"
#include "game/core/state/Game.h"
#include "game/ui/hud/HUDMode.h"

namespace Quillfen::Liftora {

class HUD;

class HudElement : public MediatedView {
public:
    Setting<GameMode> gameModes{this, "gameModes"};
    Setting<HUDMode> hudModes{this, "hudModes"};
    Setting<bool> hideWhenSlidingPanelActive{this, "hideWhenSlidingPanelActive"};
    Setting<bool> suspendOnTutorial{this, "suspendOnTutorial"}; /* tutorials suspend and release only these */
    Setting<int> unlockLvl{this, "UnlockLvl"};

    /*  Shows it if `value` and the rule agree, and hides it otherwise.  */
    void TryShow(bool value);
    /*  Shows or hides it against the rule, until the next refresh.  */
    void ForceShow(bool value);

    /*  What its template says about it holds now, and nobody has suspended it.  */
    bool IsWanted() const;
    bool IsSuspended() const { return isSuspended_; } /* Nothing shipped uses it yet. */
    /*  Suspending hides it at once; once released, it comes back with the next refresh.  */
    void SetSuspended(bool value);

    /*  The player's level from which on it shows; 0 for any.  */
    virtual int UnlockLvl() const { return unlockLvl(); }

protected:
    /*  The element's own condition, asked only when all others hold.  */
    virtual bool CanBeEnabled() { return true; }
    /*  Called after every refresh, also one that has changed nothing.  */
    virtual void OnElementShown(bool /*shown*/) {}
    HUD& Hud() const;

private:
    bool isSuspended_ = false;
};

}
