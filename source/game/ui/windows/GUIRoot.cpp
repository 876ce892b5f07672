/*
 * Ties the window signals to the WindowManager that it creates on waking. Requests come in through
 * listeners or direct calls and go on to the manager, whose open and close events go out again as
 * signals. The static accessors rest on a handle that is set in OnWake, so they work only from
 * then on. The money question leads to the banks by the same road, and the configuration decides
 * which sort of bank opens.
 */
#include "game/ui/windows/GUIRoot.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/player/economy/ItemPrice.h"
#include "game/shop/bank/DynamicBankWindowOptions.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/widgets/TooltipView.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
// Set in OnWake and not reset in OnDestroyed; HideWindows and others count on the handle testing
// false once its root is gone.
Handle<GUIRoot> awakeRoot;
}

Handle<GUIRoot> GUIRoot::Instance() { return awakeRoot; }
HUD& GUIRoot::Hud() { return View<HUD>(); }

// Several matches are logged and the first is taken. With none it returns null after logging, and
// the exception comes only when View dereferences the empty handle.
Component* GUIRoot::TheOnlyOne(const std::vector<Component*>& found, std::string_view className) {
    if (found.size() > 1) Debug::LogError("There are more than one object of type {0} in guiroot", className);
    if (found.empty()) Debug::LogError("Didn't find component for property in gui root: {0}.", className);
    return found.empty() ? nullptr : found.front();
}

void GUIRoot::OnWake() {
    Debug::Log("[GUIRoot] Awake");
    // Looked up directly, because Hud() goes through awakeRoot, which is not set yet.
    HUD& hud = *GetObject().GetBelow<HUD>(Among::All);
    windows_ = binder->Create<WindowManager>(hud, *windowsParent(), *popupsParent());
    // Set only once the manager exists, so whoever finds the root finds windows_ filled. The
    // tooltip lookup after it already needs the handle.
    awakeRoot = this;
    TooltipHolder::tooltip = &View<TooltipView>();
}

void GUIRoot::OnStart() {
    Debug::Log("[GUIRoot] Start");
    if (!windows_) return; // the gym has failed to start
    AddBuiltInWindows(*windowsParent());
    AddBuiltInWindows(*popupsParent());
    Hud().onBackgroundClick.Add(windows_.get(), &WindowManager::OnBackgroundClick);
    windows_->onWindowOpenedEvent.Add(this, [this](WindowType type, UIBaseView&) { windowOpened->Dispatch(type); });
    windows_->onWindowCloseEvent.Add(this, [this](WindowType type) { windowClosed->Dispatch(type); });
    windowRequest->AddListener(this, &GUIRoot::ShowWindow);
    windowWithOptionsRequest->AddListener(this, &GUIRoot::ShowWindowWithOptions);
    windowHideRequest->AddListener(this, [] { HideWindows(); });
    // Comes after the listeners, so what is opened from here on is passed on as a signal.
    windows_->InitialShow();
}

void GUIRoot::OnDestroyed() {
    if (!windows_) return;
    windows_->Dismiss();
    windows_->End();
}

void GUIRoot::AddBuiltInWindows(const SceneObject& parent) {
    for (SceneObject* child : parent.Children()) {
        // Only direct children are looked at. One without a view, or of OtherWindowType, is left
        // alone and cannot be requested by type.
        const auto view = child->Get<UIBaseView>();
        if (view && view->GetWindowType().IsNot<WindowTypes::OtherWindowType>())
            windows_->AddWindow(view->GetWindowType(), *view);
    }
}

void GUIRoot::ShowWindowWithOptions(WindowType type, std::shared_ptr<const IWindowOptions> options) {
    windows_->ShowWindowById(type, std::move(options));
}

void GUIRoot::HideWindows() {
    // Without a root there is nothing to hide, so the request is dropped here instead of throwing
    // in Windows().
    if (awakeRoot) Windows().OnShowDefault();
}

void GUIRoot::ShowDynamicBankWindow(CurrencyType currency) {
    windowWithOptionsRequest->Dispatch(WindowTypes::DynamicBankWindow(),
                                       std::make_shared<DynamicBankWindowOptions>(currency));
}

WindowType GUIRoot::BankOf(CurrencyType currency) {
    switch (currency) {
    case CurrencyType::Coins: return WindowTypes::CoinsBank();
    case CurrencyType::RavUrora: return WindowTypes::RavuroraBank();
    case CurrencyType::SkipIts: return WindowTypes::SkipItsBank();
    default: throw std::invalid_argument(Format("no bank sells the currency {0}", currency));
    }
}

void GUIRoot::ShowBank(CurrencyType currency, std::string_view from) {
    // Reported before a bank is chosen, so the event is sent even if BankOf then throws for the
    // currency.
    analytics->DetailedGameEvent("Bank Open", {{"From", from}});
    if (DataTables::Instance().dynamicBankConfig.shouldUseDynamicBank)
        ShowDynamicBankWindow(currency);
    else
        ShowWindow(BankOf(currency));
}

void GUIRoot::NeedMoneyMsg(const ItemPrice& price, bool spendBucksIfNecessary) {
    ConfirmWnd& confirm = View<ConfirmWnd>();
    if (spendBucksIfNecessary)
        confirm.OnBucksNeeded();
    else
        confirm.OnNeedMoney(price);
    // A player who is told that he lacks gems is not sent to the coins.
    const bool lacksCoins = price.IsCoinsOnly() && !spendBucksIfNecessary;
    // A price in coins only gives Coins while spendBucksIfNecessary is false, and so ShowBank
    // opens the coin bank or the dynamic bank for coins. With the flag true the same price gives
    // RavUrora.
    const CurrencyType lacking = lacksCoins ? CurrencyType::Coins : CurrencyType::RavUrora;
    confirm.onConfirm = {this, [this, lacking] { ShowBank(lacking, "PopUp"); }};
    // Asked first because the icons are to go only when the question is really up; otherwise they
    // would vanish with no window in front.
    if (confirm.IsVisible()) ToggleOverheadUI(false);
}

}
