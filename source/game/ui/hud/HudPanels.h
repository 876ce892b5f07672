/*  The bases of the panels that features show at the bottom of the HUD. They stand active in the template, so that they
    wake with the gym, and hide themselves before their first frame. While one is shown, the elements of the HUD that
    would be in its way are hidden.  */
#pragma once

#include "engine/interface/binding/NamedEvent.h"
#include "game/ui/views/UIGenericBehaviour.h"

namespace Quillfen::Liftora {

/*  A panel that is shown and hidden as a whole.  */
class HudPanel : public MediatedView {
public:
    void Show() { SetShown(true); }
    void Hide() { SetShown(false); }

protected:
    void BeforeStart() override;

private:
    void SetShown(bool value);
};

class HudPanelViewModel : public MediatedView {
public:
    Handle<HudPanel> panel;
};

/*  A panel with a view model, which is a component of the same object.  */
template <std::derived_from<HudPanelViewModel> T> class HudPanelOf : public HudPanel {
public:
    T& ViewModel() const { return *GetObject().template Get<T>(); }

protected:
    void BeforeWake() override {
        HudPanel::BeforeWake();
        ViewModel().panel = this;
    }
};

/*  Stands on a window at the left that leaves the gym in view. What the HUD has there, a rail of buttons and the card
    of who is selected, is away while it is open, and the panels beside the card keep clear of it.  */
class WindowBesideGym : public Component {
    void OnEnabled() override { ShowLeftOfHud(/*shown=*/false); }
    void OnDisabled() override { ShowLeftOfHud(/*shown=*/true); }
    static void ShowLeftOfHud(bool shown);
};

/*  One of several panels under one parent, of which one is shown at a time. Whoever hides it asks the HUD for a
    refresh.  */
class SlidingPanel : public UIGenericBehaviourView {
public:
    NamedEvent<> onShow{this, "onShow"};
    NamedEvent<> onHide{this, "onHide"};
    /*  Set where onHide starts an animation, at whose end the panel's object is switched off.  */
    Setting<bool> hidesItself{this, "hidesItself"};

    bool IsShown() const { return GetObject().IsActiveInScene() && IsEnabled(); }
    virtual void Show();
    virtual void Hide();

protected:
    void BeforeStart() override;
};

}
