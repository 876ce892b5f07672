/*  The root of the gym's interface, on the object "_GUIRoot". It answers the signals that ask for windows, so nobody
    needs to know it to open one, and tells with WindowOpened and WindowClosed what has become of them. Whoever fills a
    built-in window or a panel of the HUD finds it here by its class:

        ConfirmWnd& confirm = GUIRoot::View<ConfirmWnd>();
        GUIRoot::Hud().RequestUpdateHUD();
        GUIRoot::Windows().states.inEditMode = true;

    Outside a gym these throw GoneError. See docs/windows.md.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/Setting.h"
#include "game/ui/windows/WindowManager.h"
#include "game/ui/windows/WindowSignals.h"

#include <unordered_map>

namespace Quillfen::Liftora {

enum class CurrencyType;
struct ItemPrice;

class GUIRoot : public MediatedView {
public:
    /*  Every view among the children of these two is a built-in window.  */
    Setting<Handle<SceneObject>> windowsParent{this, "windowsParent"};
    Setting<Handle<SceneObject>> popupsParent{this, "popupsParent"};
    /*  None while the interface is drawn straight on the screen.  */
    Setting<Handle<SceneObject>> uiCamera{this, "UICamera"};

    /*  The one that is awake; none outside the gym.  */
    static Handle<GUIRoot> Instance();
    static WindowManager& Windows() { return *Instance()->windows_; }
    static HUD& Hud();
    /*  The one component of a class below the root, active or not. Logs an error and throws if there is none.  */
    template <class T> static T& View() {
        GUIRoot& root = *Instance();
        Handle<Component>& view = root.views_[KeyOf<T>()];
        if (!view) {
            const std::vector<T*> found = root.GetObject().GetAllBelow<T>(Among::All);
            view = TheOnlyOne({found.begin(), found.end()}, TypeName<T>());
        }
        return static_cast<T&>(*view);
    }

    void ShowWindow(WindowType type) { windows_->ShowWindowById(type); }
    void ShowWindowWithOptions(WindowType type, std::shared_ptr<const IWindowOptions> options);
    void ShowDynamicBankWindow(CurrencyType currency);
    /*  The bank of a currency while the dynamic one is not in use. Throws for one that is not sold.  */
    static WindowType BankOf(CurrencyType currency);
    /*  Opens whichever bank sells that currency, and reports from where the player came.  */
    void ShowBank(CurrencyType currency, std::string_view from);
    /*  Tells the player that he lacks money, and offers the way to the bank.  */
    void NeedMoneyMsg(const ItemPrice& price, bool spendBucksIfNecessary);
    /*  Closes whatever is open.  */
    static void HideWindows();
    void ToggleOverheadUI(bool enable) { windows_->SetOverheadUIOn(enable); }
    /*  NoWindow while none is open.  */
    WindowType GetCurrentType() const { return windows_->GetCurrentType(); }

private:
    static Component* TheOnlyOne(const std::vector<Component*>& found, std::string_view className);
    void OnWake() override;
    void OnStart() override;
    void OnDestroyed() override;
    void AddBuiltInWindows(const SceneObject& parent);

    Inject<Signals::WindowRequestSignal> windowRequest{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
    Inject<Signals::WindowHideRequest> windowHideRequest{this};
    Inject<Signals::WindowOpened> windowOpened{this};
    Inject<Signals::WindowClosed> windowClosed{this};
    Inject<IAnalytics> analytics{this};
    Inject<Context> binder{this};
    Owned<WindowManager> windows_;
    std::unordered_map<TypeKey, Handle<Component>> views_;
};

}
