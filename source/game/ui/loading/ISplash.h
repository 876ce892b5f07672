/*  The loading screen, which covers the game while it starts, reloads or goes to a friend's gym. Its status line
    follows the signal PerformingLoadingStep.

        splash->Show({this, &ShowSplashCommand::OnShown});

    Each onComplete runs exactly once: when the screen has got there, or when the opposite request cuts its way
    short.  */
#pragma once

#include "engine/objects/Delegate.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

class ISplash {
public:
    virtual ~ISplash() = default;

    virtual void Show(Delegate<void()> onComplete = {}) = 0;
    virtual void Hide(Delegate<void()> onComplete = {}) = 0;
    /*  The value goes from 0 to 1.  */
    virtual void UpdateProgress(float value) = 0;
    virtual void UpdateProgressText(std::string text) = 0; /* until the next step */
    virtual void ShowProgress(bool value) = 0;
    virtual void ShowTip(bool value) = 0;
};

}
