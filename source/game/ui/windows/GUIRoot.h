/*  The root of the gym's interface, on the object "_GUIRoot". It answers the signals that ask for windows, so nobody
    needs to know it to open one, and tells with WindowOpened and WindowClosed what has become of them.

    No feature has brought its window yet: whatever is asked for shows "coming soon", under the kind that was asked
    for.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/Setting.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class UnbuiltWindow;

/*  A kind was asked for that has no window.  */
class NoSuchWindowFoundException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class GUIRoot : public MediatedView {
public:
    Setting<Handle<SceneObject>> windowsParent{this, "windowsParent"};
    Setting<Handle<SceneObject>> popupsParent{this, "popupsParent"};
    Setting<Handle<SceneObject>> uiCamera{this,
                                          "UICamera"}; /* none while the interface is drawn straight on the screen */
    Setting<Handle<SceneObject>> unbuiltWindow{this, "unbuiltWindow"};
    Setting<Handle<SceneObject>> modalBackground{this, "modalBackground"};

    /*  The one that is awake; none outside the gym.  */
    static Handle<GUIRoot> Instance();

    void ShowWindow(WindowType type);
    void ShowWindowWithOptions(WindowType type, std::shared_ptr<const IWindowOptions> options);
    /*  Closes whatever is open.  */
    static void HideWindows();
    /*  NoWindow while none is open.  */
    WindowType GetCurrentType() const { return curType_; }

private:
    void OnWake() override;
    void OnStart() override;
    UnbuiltWindow& Window() const;
    void OnShowDefault() { MakeCurrent(WindowTypes::NoWindow()); }
    void MakeCurrent(WindowType type);

    InjectOptional<Signals::WindowRequestSignal> windowRequest{this};
    InjectOptional<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
    InjectOptional<Signals::WindowHideRequest> windowHideRequest{this};
    Inject<Signals::WindowOpened> windowOpened{this};
    Inject<Signals::WindowClosed> windowClosed{this};
    WindowType curType_ = WindowTypes::NoWindow();
};

}
