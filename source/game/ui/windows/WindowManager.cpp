/*
 * Opens, closes and tracks windows of two sorts: built-in views that stay in the scene, and
 * template windows that are copied for a request and destroyed afterwards. Views report back
 * through their show and hide callbacks, which lead to MakeCurrent; there the other windows are
 * put away, the backdrop is set and the events go out. Answers owed to those who asked gather in
 * endedRequests_ until no change is under way. The back stack hears of a new window before the old
 * one goes, and is asked for the way back when none is left.
 */
#include "game/ui/windows/WindowManager.h"

#include "engine/container/Context.h"
#include "engine/objects/World.h"
#include "game/core/audio/Sound.h"
#include "game/core/framework/Debug.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/overhead/OverheadUIManager.h"
#include "game/ui/windows/BackStack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowPrefabProvider.h"
#include "game/ui/windows/WindowTypes.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
/*  In this time a new window's components start, so they are ready for its options.  */
constexpr double openingDelay = 0.05;
// CloseAlone waits this long before it removes a window, which until then still counts as shown.
constexpr double closingDelay = 0.02;

template <class... Kinds> bool IsAmong(WindowType type) { return ((type == Kinds()) || ...); }

// A missing view and a view with an empty type both become NoWindow, so callers can compare kinds
// without testing for null.
WindowType KindOf(const UIBaseView* view) {
    const WindowType type = view ? view->GetWindowType() : WindowType();
    return type ? type : WindowTypes::NoWindow();
}

/*  Raised for as long as it lives, however its scope is left.  */
class RaisedFlag {
public:
    // The end sets the flag to false, not to its former value, so two of these must not be nested
    // on one flag. MakeCurrent keeps to that, because MayBecomeCurrent refuses while the flag is
    // up.
    explicit RaisedFlag(bool& flag)
        : flag_(flag) {
        flag_ = true;
    }
    // A copy would lower the flag at its own end, while the first one is still meant to hold it.
    RaisedFlag(const RaisedFlag&) = delete;
    ~RaisedFlag() { flag_ = false; }

private:
    bool& flag_;
};
}

WindowManager::WindowManager(HUD& hud, SceneObject& windowsParent, SceneObject& popupsParent)
    : hud_(&hud)
    , windowsParent_(&windowsParent)
    , popupsParent_(&popupsParent)
    , curType_(WindowTypes::NoWindow()) {}

void WindowManager::OnInjected() { backStack_ = injectionBinder->Create<BackStack>(*this); }

// ---------------------------------------------------------------------------------------------------- built-in windows

void WindowManager::AddWindow(WindowType id, UIBaseView& view) {
    view.GetObject().SetActive(!view.GetObject().Get<Window>()); // plain views wake now, for their presenters to fill
    view.OnShow_WndManager = {this, [this, &view] { MakeCurrent(&view); }};
    view.OnHide_WndManager = {this, &WindowManager::OnWindowHide};
    // A second view of a type gets its callbacks but no entry in the list, so requests by type
    // keep going to the first.
    if (const UIBaseView* const first = FindBuiltIn(id))
        return Debug::LogError("Cannot have two windows with same type {0}. The first one is {1}, second: {2}",
                               id.Name(), first->GetObject().Name(), view.GetObject().Name());
    builtIn_.emplace_back(id, &view);
}

UIBaseView* WindowManager::FindBuiltIn(WindowType id) const {
    for (const auto& [type, view] : builtIn_)
        if (type == id) return view.Get();
    return nullptr;
}

void WindowManager::SetIgnoreButtonHandlingMode(bool enabled) {
    // Reaches built-in views only. CancelButtonHandler reads this flag and does not pass the press
    // on to a window where it is off.
    for (const auto& [type, view] : builtIn_) view->enableProcessButtonHandles = !enabled;
}

// ------------------------------------------------------------------------------------------------------------- opening

void WindowManager::ShowWindowById(WindowType id, Options options) {
    // A current window that supports updates takes the new options in place: nothing is copied and
    // MakeCurrent is not called from here. A plain view fails the cast and goes the usual way.
    auto* const current = dynamic_cast<Window*>(CurrentWindow());
    if (current && current->GetWindowType() == id && current->SupportsUpdate())
        return current->UpdateWithOptions(options);

    Debug::Log("Showing {0}", id.Name());
    UIBaseView* const builtIn = FindBuiltIn(id);
    if (!builtIn) return Instantiate(id, std::move(options));
    // A built-in Window is handed the options; a plain view is just shown and they are not used.
    if (auto* const window = dynamic_cast<Window*>(builtIn)) return window->ShowWithOptions(options);
    builtIn->Show(true);
}

SceneObject& WindowManager::ParentFor(const Window& prefab) const {
    // Asked first, so it outweighs IsPopUp. The parent matters beyond the drawing order:
    // CancelButtonHandler treats what lies below popupsParent as covering the panels.
    if (prefab.ShowOnGlobalUi()) return *World::Find("Global UI/Windows");
    return prefab.IsPopUp() ? *popupsParent_ : *windowsParent_;
}

void WindowManager::Instantiate(WindowType id, Options options) {
    const Window& prefab = windowPrefabProvider->GetWindowById(id);
    const auto isOfKind = [id](const TemplateWindow& each) { return KindOf(each.window.Get()) == id; };
    // Also counts one that is still waiting to appear or to be removed. The refused request is
    // answered at once, since no entry will exist to answer it later.
    if (prefab.IsUniqueWindow() && std::ranges::any_of(templateWindows_, isOfKind)) {
        Debug::Log("Window of type {0} already exists in parent.", id.Name());
        if (options) options->OnWindowGone();
        return;
    }

    const ViewScope scope(*injectionBinder); // also under the global interface, it gets the gym's services
    SceneObject& object = World::Copy(prefab.GetObject(), &ParentFor(prefab), [&](SceneObject& copy) {
        copy.SetName(prefab.GetObject().Name());
        // Keeps the copy out of sight during the opening delay.
        copy.transform.SetLocalScale(0);
    });
    Window& window = *object.Get<Window>();
    window.OnShow_WndManager = {this, [this, &window] { OnTemplateWindowShow(window); }};
    // Some windows take the others along when they hide; the rest leave alone and uncover what
    // lies behind them.
    if (window.CloseAllOnHide())
        window.OnHide_WndManager = {this, &WindowManager::OnWindowHide};
    else
        window.OnHide_WndManager = {this, [this, &window] { CloseAlone(window).Detach(); }};
    // The entry has to exist before the window shows itself, because OnTemplateWindowShow finds it
    // there to mark it. It keeps its own share of the options for OnWindowGone, and until it is
    // marked IsOpening is true.
    templateWindows_.push_back({&window, options});
    ShowSoon(window, std::move(options)).Detach();
}

// After the delay ShowWithOptions normally calls Show, whose callback marks the entry and makes
// the window current. If a WindowOf cannot take its options it returns before Show, the entry
// stays unmarked, and the window is removed again below.
Task<> WindowManager::ShowSoon(Window& window, Options options) {
    co_await RealSeconds(openingDelay);
    Guard("[Windows] opening a window", [&] { window.ShowWithOptions(options); });
    // One that has not taken its options would stay, unseen, in the way of the next request.
    CloseTemplateWindows([&](const TemplateWindow& each) { return each.window == &window && !each.isShown; });
    EndRequests();
    if (!IsAnyUp()) backStack_->ComeBack().Detach(); // it has failed to open
}

void WindowManager::OnTemplateWindowShow(Window& window) {
    // Marked before MakeCurrent, because the searches for the window in front pass over entries
    // that are not shown.
    for (TemplateWindow& each : templateWindows_)
        if (each.window == &window) each.isShown = true;
    MakeCurrent(&window);
}

// ------------------------------------------------------------------------------------------------------------- closing

void WindowManager::OnShowDefault() {
    // Must come first: OnWindowHide ends in ComeBack, which could otherwise reopen a window that
    // is on the stack.
    backStack_->Clear();
    // Removes the waiting windows, which OnWindowHide would spare.
    CloseTemplateWindows([](const TemplateWindow& each) { return !each.isShown; });
    OnWindowHide();
}

/*  Windows that are about to appear are spared, so a window may ask for the next one and then close itself.  */
void WindowManager::OnWindowHide() {
    CloseTemplateWindows(&TemplateWindow::isShown);
    MakeCurrent(nullptr);
    // MakeCurrent does this too, but not when it refuses the change and returns early.
    EndRequests();
    hud_->RequestUpdateHUD();
}

Task<> WindowManager::CloseAlone(Window& window) {
    co_await RealSeconds(closingDelay);
    CloseTemplateWindows([&](const TemplateWindow& each) { return each.window == &window; });
    // If a dialog closes over a shop that is itself a template window, curType_ still names the
    // dialog, and CurrentWindow falls back to the shop, which gets its backdrop again. With
    // nothing left to uncover, the full hide runs and sets NoWindow.
    if (const UIBaseView* const uncovered = CurrentWindow())
        SetBackdrop(uncovered);
    else if (curType_.IsNot<WindowTypes::NoWindow>())
        OnWindowHide();
    EndRequests();
}

void WindowManager::CloseTemplateWindows(const Filter& closes) {
    std::vector<TemplateWindow> closing;
    // Entries leave the list before BeforeClose or Destroy runs, so a call back into the manager
    // cannot disturb the loop and no longer finds them. Those whose window has already gone are
    // swept out whatever the filter says.
    std::erase_if(templateWindows_, [&](const TemplateWindow& each) {
        const bool goes = !each.window || closes(each);
        if (goes) closing.push_back(each);
        return goes;
    });
    for (const TemplateWindow& each : closing) {
        // Only queued here; whoever calls this has to see to it that EndRequests follows.
        if (each.options) endedRequests_.push_back(each.options);
        if (each.window && each.isShown) Guard("[Windows] closing a window", [&] { each.window->BeforeClose(); });
        if (each.window) each.window->GetObject().Destroy();
    }
}

void WindowManager::EndRequests() {
    if (recursionShowGuard_) return; // who gets an answer may want to open a window
    // The list is emptied before the first answer, so requests that end during an answer land in a
    // fresh list and nobody is told twice.
    for (const Options& options : std::exchange(endedRequests_, {})) options->OnWindowGone();
}

void WindowManager::Dismiss() {
    for (TemplateWindow& each : templateWindows_)
        each.isShown = false; // nothing is left for BeforeClose to put in order
    // Includes the windows that are still waiting. MakeCurrent is not involved, so this sends no
    // close event and starts no way back.
    CloseTemplateWindows([](const TemplateWindow&) { return true; });
    EndRequests();
}

void WindowManager::OnBackgroundClick() {
    // While closing is prevented, a tap beside the window is ignored.
    if (UIBaseView* const current = preventWindowClose_ ? nullptr : CurrentWindow()) current->OnTapBeside();
}

// -------------------------------------------------------------------------------------------------- the current window

UIBaseView* WindowManager::TopTemplateWindow() const {
    // Searched from the end, so the latest shown one wins; those still waiting are passed over.
    for (auto each = templateWindows_.rbegin(); each != templateWindows_.rend(); ++each)
        if (each->isShown && each->window) return each->window.Get();
    return nullptr;
}

UIBaseView* WindowManager::CurrentWindow() const {
    if (curType_ == WindowTypes::NoWindow()) return nullptr;
    UIBaseView* const builtIn = FindBuiltIn(curType_);
    // The fallback does not compare kinds: when curType_ names no built-in view, the topmost shown
    // template window is taken.
    return builtIn ? builtIn : TopTemplateWindow();
}

// Turns the order of CurrentWindow round: a shown template window comes before a built-in view,
// even when curType_ names the view.
UIBaseView* WindowManager::TopWindow() const {
    UIBaseView* const top = TopTemplateWindow();
    return top ? top : CurrentWindow();
}

bool WindowManager::IsOpening() const {
    // A window on its way back counts as well; CancelButtonHandler ignores presses in the
    // meantime.
    return backStack_->IsComingBack() || std::ranges::any_of(templateWindows_, [](const TemplateWindow& each) {
               return each.window && !each.isShown;
           });
}

// Null stands for no window at all. For a change from A to B the order is: back stack, others put
// away, backdrop, opening of B announced, curType_ set, closing of A announced, answers given. A
// refused change leaves curType_ as it was.
void WindowManager::MakeCurrent(UIBaseView* view) {
    const WindowType type = KindOf(view);
    Debug::Log("on show {0}", ShortName(type.Name()));
    if (!MayBecomeCurrent(type)) return;
    // Has to precede the rest, because WindowBehind reads curType_ and the template windows that
    // PutOthersAway may remove.
    if (view) backStack_->OnWindowChange(WindowBehind(*view), *view);

    const WindowType previous = std::exchange(curType_, WindowTypes::NoWindow());
    {
        // Views that are put away may report their hiding through OnWindowHide. The flag makes
        // that nested call a refused one; otherwise it would clear the window that is just coming
        // up.
        const RaisedFlag guard(recursionShowGuard_);
        hud_->wndMode = view != nullptr;
        PutOthersAway(view, type);
        SetBackdrop(view);
        if (view) Announce(*view);
        // Set after Announce, so during the opening event curType_ is still NoWindow.
        curType_ = type;
    }
    // Sent after the flag is down, so a listener can open the next window from here. It is also
    // sent when one window merely replaces another.
    if (previous.IsNot<WindowTypes::NoWindow>()) onWindowCloseEvent(previous);
    EndRequests();
    if (!view) backStack_->ComeBack().Detach();
}

bool WindowManager::MayBecomeCurrent(WindowType type) const {
    if (preventWindowClose_) return false;
    // In edit mode only a PopUp or the hiding of windows gets through.
    if (!recursionShowGuard_) return !states.inEditMode || IsAmong<WindowTypes::PopUp, WindowTypes::NoWindow>(type);
    if (type == WindowTypes::NoWindow())
        Debug::Log("Show/Hide recursion, request to hide windows is ignored!");
    else
        Debug::LogWarning("[Windows] {0} is not shown while windows change; ask for it on WindowClosed", type.Name());
    return false;
}

void WindowManager::PutOthersAway(const UIBaseView* view, WindowType type) {
    for (const auto& [kind, builtIn] : builtIn_)
        if (kind.IsNot<WindowTypes::TutorialMsg>()) builtIn->ShowHideInternal(kind == type);
    // Spares template windows only; the built-in views have already been switched above. Without a
    // view the sweep goes on, with NoWindow as the type.
    if (view && !view->CloseAllOnShow()) return;
    CloseTemplateWindows(
        [type](const TemplateWindow& each) { return each.isShown && KindOf(each.window.Get()) != type; });
}

/*  The shade over the gym, the icons over its things and the camera follow the window in front.  */
void WindowManager::SetBackdrop(const UIBaseView* view) {
    using namespace WindowTypes;
    const WindowType type = KindOf(view);
    if (type.IsNot<ModalDialogWt>()) { // that one brings its own shade, and lies over whatever hides the icons
        // These two have shades of their own, so the ordinary one stays off for them: a modal
        // PopUp gives SetModalMode(false) and SetModalModeConfirm(true).
        const bool isConfirm = IsAmong<PopUp, BuyWithResources>(type), isTutorial = type == TutorialMsg();
        hud_->SetModalMode(view && view->isModal() && !isConfirm && !isTutorial);
        hud_->SetModalModeConfirm(isConfirm);
        // Other windows leave the tutorial shade as it is, just as PutOthersAway leaves the
        // message; it is lowered only when no view is in front.
        if (isTutorial || !view) hud_->SetModalModeTutorial(isTutorial);
        SetOverheadUIOn(!view || !view->hideOverhead());
    }
    if (const Handle camera = IGameCamera::Instance()) {
        // For the camera the kinds listed here do not count as an open window; a null view is
        // NoWindow and so belongs to them.
        camera->states.windowOpened =
            !IsAmong<NoWindow, VisitorQuests, BuyWithResources, GymCustomize, SportsmansList>(type);
        if (!view) camera->UnstashIfStashed();
    }
}

void WindowManager::SetOverheadUIOn(bool on) {
    OverheadUIManager* const icons = OverheadUIManager::Instance();
    if (!icons) return Debug::LogWarning("OverheadUI not connected to WindowManager");
    icons->SetCanvasOn(on);
}

void WindowManager::Announce(UIBaseView& view) {
    const WindowType type = view.GetWindowType();
    onWindowOpened_Callback(view.isModal(), view.hideOverhead());
    // GUIRoot listens to this and sends the WindowOpened signal on.
    onWindowOpenedEvent(type, view);
    Sound::WindowOpen();
    analytics->DetailedGameEvent("Window Open", {{"Window Name", ShortName(type.Name())}});
}

// -------------------------------------------------------------------------------------------------------- the way back

/*  The one that the next window is about to put away; not a dialog that lies over it.  */
const UIBaseView* WindowManager::WindowBehind(const UIBaseView& next) const {
    if (curType_ == WindowTypes::NoWindow()) return nullptr;
    if (const UIBaseView* const builtIn = FindBuiltIn(curType_)) return builtIn;
    // The next window is itself marked as shown by now, so it has to be left out. A dialog that
    // did not close the others is passed over, and the search goes on to the window beneath it.
    for (auto each = templateWindows_.rbegin(); each != templateWindows_.rend(); ++each)
        if (each->isShown && each->window && each->window.Get() != &next && each->window->CloseAllOnShow())
            return each->window.Get();
    return nullptr;
}

void WindowManager::ForgetSeller() { backStack_->ForgetSeller(); }

void WindowManager::OpenAfterwards(WindowType type, Options options, std::function<bool()> isWanted) {
    backStack_->Push(type, std::move(options), std::move(isWanted));
    // With something still open the entry waits on the stack until MakeCurrent is called without a
    // view; otherwise the way back starts right away.
    if (!IsAnyUp()) backStack_->ComeBack().Detach();
}

}
