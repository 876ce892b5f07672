/*  A bubble beside a button of the HUD that bobs while it has something to point out.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Operation.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class SmartHintButton : public MediatedView {
public:
    Setting<Handle<SceneObject>> hintObject{this, "hintObject"};

    bool IsActive() const { return isActive_; }
    /*  One that is up already gives a little jump.  */
    void TryShow();
    void TryHide();

protected:
    /*  Listens to whatever shows and hides it.  */
    virtual void Subscribe() = 0;
    /*  Fills the bubble, each time it is shown.  */
    virtual void Init() = 0;
    virtual void OnClick() = 0;

private:
    void OnWake() override { Subscribe(); }

    Operation onClick_{this, "OnClick", &SmartHintButton::OnClick};
    Tween scaleTween_, moveTween_;
    bool isActive_ = false;
};

}
