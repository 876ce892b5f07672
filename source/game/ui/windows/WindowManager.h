/*  Keeps one current window. Built-in windows stand in the scene and are switched on and off; template windows are made
    for each request and destroyed when they close. A window that becomes current puts the others away, shades the gym
    and tells whoever listens. Dialogs whose CloseAllOnShow and CloseAllOnHide are false stack over template windows and
    close alone. What a detour has put away comes back afterwards, see WayBack.h.

    Most code asks for windows by WindowRequestSignal and never meets this class; GUIRoot::Windows() leads to it.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Task.h"
#include "engine/values/Collections.h"
#include "game/ui/windows/WindowType.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class BackStack;
class HUD;
class IWindowPrefabProvider;
class UIBaseView;
class Window;

class WindowManager : public Object {
public:
    using Options = std::shared_ptr<const IWindowOptions>;

    struct TStates {
        bool inEditMode = false; /* only the confirm pop-up can become current */
        void Reset() { inEditMode = false; }
    };

    WindowManager(HUD& hud, SceneObject& windowsParent, SceneObject& popupsParent);

    TStates states;
    /*  A window has become current. Built-in windows cannot be opened from these two.  */
    Event<bool /*isModal*/, bool /*hideOverhead*/> onWindowOpened_Callback;
    Event<WindowType, UIBaseView&> onWindowOpenedEvent;
    /*  A kind is no longer current. The next window may be opened from here.  */
    Event<WindowType> onWindowCloseEvent;

    // Built-in windows.
    void AddWindow(WindowType id, UIBaseView& view);
    /*  Hides them again, once all are added.  */
    void InitialShow() { MakeCurrent(nullptr); }

    // Opening and closing.
    /*  A template window appears a moment later. Throws NoSuchWindowFoundException for a kind without a window.  */
    void ShowWindowById(WindowType id, Options options = nullptr);
    /*  Closes everything, even windows that are about to appear or to come back.  */
    void OnShowDefault();
    /*  A tap on the shade behind the current window.  */
    void OnBackgroundClick();
    /*  Answers every open request; for the end of the gym.  */
    void Dismiss();
    /*  The player has bought: the bank or the offer that was put away last does not come back.  */
    void ForgetSeller();
    /*  For what a player does without a window, and what a question has ended: this one opens as soon as nothing is open
        any more, unless `isWanted` denies it then.  */
    void OpenAfterwards(WindowType type, Options options, std::function<bool()> isWanted = {});

    // What is open.
    /*  After a stacked dialog has closed, its kind stays current for as long as the window under it is open.  */
    WindowType GetCurrentType() const { return curType_; }
    /*  None while no window is current.  */
    UIBaseView* CurrentWindow() const;
    /*  The same, but also a template window that was opened in edit mode, and so is not current.  */
    UIBaseView* TopWindow() const;
    /*  A template window has been asked for, or one comes back, and is about to appear.  */
    bool IsOpening() const;
    bool IsAnyUp() const { return TopWindow() || IsOpening(); }

    // For tutorials and the editor.
    /*  While set, the current window stays current.  */
    void PreventWindowClose(bool val) { preventWindowClose_ = val; }
    bool IsClosingPrevented() const { return preventWindowClose_; }
    /*  While set, built-in windows do not close by the back key.  */
    void SetIgnoreButtonHandlingMode(bool enabled);
    void SetOverheadUIOn(bool on);

private:
    struct TemplateWindow {
        Handle<Window> window;
        Options options;
        bool isShown = false;
    };
    using Filter = std::function<bool(const TemplateWindow&)>;

    void OnInjected() override;
    UIBaseView* FindBuiltIn(WindowType id) const;
    UIBaseView* TopTemplateWindow() const;
    SceneObject& ParentFor(const Window& prefab) const;
    void Instantiate(WindowType id, Options options);
    Task<> ShowSoon(Window& window, Options options);
    void OnTemplateWindowShow(Window& window);
    void OnWindowHide();
    Task<> CloseAlone(Window& window);
    void CloseTemplateWindows(const Filter& closes);
    void EndRequests();

    void MakeCurrent(UIBaseView* view);
    bool MayBecomeCurrent(WindowType type) const;
    void PutOthersAway(const UIBaseView* view, WindowType type);
    void SetBackdrop(const UIBaseView* view);
    void Announce(UIBaseView& view);

    const UIBaseView* WindowBehind(const UIBaseView& next) const;

    Inject<IAnalytics> analytics{this};
    Inject<IWindowPrefabProvider> windowPrefabProvider{this};
    Inject<Context> injectionBinder{this};

    const Handle<HUD> hud_;
    const Handle<SceneObject> windowsParent_, popupsParent_;
    std::vector<std::pair<WindowType, Handle<UIBaseView>>> builtIn_;
    std::vector<TemplateWindow> templateWindows_; /* the oldest first */
    std::vector<Options> endedRequests_;          /* told once the change of windows is over */
    WindowType curType_;
    Owned<BackStack> backStack_;
    bool recursionShowGuard_ = false;
    bool preventWindowClose_ = false;
};

}
