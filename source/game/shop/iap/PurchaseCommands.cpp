/*
 * Leads a tap on an item to its payout or to the store, and handles the answers. Gifts and soft
 * prices are settled on the spot: the goods are promised, then the window opens with the payout.
 * For real money the network and the preview are checked first, then a window without a payout
 * opens and the purchase is confirmed. A silent purchase opens no window. Failures go out through
 * one signal, which ends the waiting of those who listen, while a payout that has no window yet
 * gets one when the player is free.
 */
#include "game/shop/iap/PurchaseCommands.h"

#include "engine/time/Waits.h"
#include "game/core/localization/Loc.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/services/network/INetworkStatusChecker.h"
#include "game/services/network/NetworkSignals.h"
#include "game/services/support/UserReportWindowOptions.h"
#include "game/shop/iap/IapSignals.h"
#include "game/shop/iap/InAppItem.h"
#include "game/shop/iap/InAppPurchasesProcessor.h"
#include "game/shop/iap/InAppSuccessfulWindow.h"
#include "game/shop/iap/PurchasePayout.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/loading/IModalConfirmWindow.h"
#include "game/ui/windows/GUIRoot.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {
namespace {

struct FailureTexts {
    std::string_view suffix; /* the end of the texts' keys */
    bool offersSupport = false;
};

// The suffix picks the texts in Explain. UserCancelled falls under the default, but Execute never
// explains it.
FailureTexts TextsOf(PurchaseFailureReason reason) {
    using enum PurchaseFailureReason;
    switch (reason) {
    case PurchasingUnavailable:
    case ProductUnavailable: return {"Unavailable"};
    case ExistingPurchasePending: return {"ExistingPurchasePending"};
    case PaymentDeclined: return {"PaymentDeclined"};
    case SignatureInvalid:
    case DuplicateTransaction:
    case Unknown: return {"Error", /*offersSupport=*/true};
    default: return {};
    }
}

/*  A new window would cost the player something that he is in the middle of.  */
bool IsPlayerOccupied() {
    return IsThanksWindowPresent() || GUIRoot::Windows().GetCurrentType() == WindowTypes::LevelUp();
}

}

void ShowPurchaseNotAvailable(Delegate<void()> then) {
    ConfirmWnd& confirm = GUIRoot::View<ConfirmWnd>();
    confirm.OnCustom(
        {.header = Loc::Get("inAppPurchaseNotAvailableHeader"), .text = Loc::Get("inAppPurchaseNotAvailableMessage")});
    // Both answers run the same action, so the caller goes on however the player leaves the
    // dialog.
    confirm.onConfirm = confirm.onCancel = std::move(then);
}

bool PurchaseCommand::CanReachStore() { return IsNetworkUp(*networkStatusChecker, *reportNetworkStatus); }

void PurchaseCommand::ConfirmPurchase() {
    // A refusal by the protocol is passed on as a failure, since a window may already be waiting
    // for the outcome.
    if (!protocol->ConfirmPurchase()) ReportFailure();
}

void PurchaseCommand::ReportFailure() { inAppTransactionFailed->Dispatch(item()); }

// -------------------------------------------------------------------------------------------------------------- buying

Task<> TryToBuyInAppItemCommand::ExecuteAsync() {
    if (IsThanksWindowPresent()) co_return; // the second half of a double tap
    // These two ways come before the network check, because neither asks the store.
    if (item()->IsFree()) co_return TakeGift();
    if (item()->HasSoftPrice()) co_return PaySoftPrice();

    // No window will open to take the callback along, so it is run here.
    if (!CanReachStore()) co_return RunCallback();
    if (protocol->ItemToBuy() == item()) co_return; // the same, while the store is being asked
    if (!co_await protocol->InitPreview(item(), {})) {
        // The callback waits until the dialog is answered, and the dialog is hidden before it
        // runs.
        co_return ShowPurchaseNotAvailable({this, [this] {
                                                GUIRoot::View<ConfirmWnd>().Hide();
                                                RunCallback();
                                            }});
    }
    // Requested before the confirmation, which can report a failure at once that the window should
    // hear.
    OpenWindow(nullptr);
    ConfirmPurchase();
}

void TryToBuyInAppItemCommand::TakeGift() {
    // Promise must come before OpenWindow, which takes the payout from the item.
    const Shared<Payout> payout = purchasePayout->Promise(*item());
    OpenWindow(item());
    // A gift needs at least one currency, for at(0) throws on an empty list. The first one is what
    // the signal reports.
    const Currency gift = payout->goods.currencies.at(0);
    userGainedSomething->Dispatch({std::string(NameOf(gift.type)),
                                   gift.amount,
                                   {item()->GiftSource(), item()->InAppId()},
                                   /*rewardHasDelay=*/true});
}

void TryToBuyInAppItemCommand::PaySoftPrice() {
    // The money goes first: if it cannot be spent, nothing is promised and no window opens.
    if (!playerProfile->SpendMoney(item()->Price().value(), {"InAppSoftPrice", item()->InAppId()})) return;
    const Shared<Payout> payout = purchasePayout->Promise(*item());
    OpenWindow(item());
}

void TryToBuyInAppItemCommand::OpenWindow(Handle<InAppItem> paid) {
    windowWithOptionsRequest->Dispatch(
        WindowTypes::InApp(), std::make_shared<InAppWindowOptions>(paid ? paid->CurrentPayout() : nullptr, callback()));
}

void TryToBuyInAppItemCommand::RunCallback() {
    if (callback()) callback()();
}

Task<> TryToBuyInAppItemSilentlyCommand::ExecuteAsync() {
    if (!CanReachStore()) co_return ReportFailure();
    if (protocol->ItemToBuy() == item()) co_return; // the second half of a double tap, while the store is being asked
    // Set before the store is asked, so that the command that opens the window of thanks later
    // finds it and stays away.
    item()->isSilentPurchase = true;
    // ConfirmPurchase reports its own failure; the lines below are for a preview that did not
    // succeed.
    if (co_await protocol->InitPreview(item(), {})) co_return ConfirmPurchase();
    ReportFailure();
    ShowPurchaseNotAvailable();
}

// --------------------------------------------------------------------------------------------------------- the answers

Task<> OpenIapSuccessfullWindowIfItDoesntExist::ExecuteAsync() {
    const Shared<Payout> payout = item() ? item()->CurrentPayout() : nullptr;
    if (!payout || item()->isSilentPurchase) co_return;
    // The payout was fetched before this wait and is held through it, so the goods are not
    // released meanwhile.
    co_await PlayerToBeFree();
    while (!payout->hasWindow && GUIRoot::Instance() && IsPlayerOccupied()) co_await NextFrame();
    if (!GUIRoot::Instance()) co_return; // the gym is being reloaded
    // Many frames may have passed, so everything is asked again: another window may have taken the
    // payout, the purchase may have been undone, or a tutorial may have begun.
    if (payout->hasWindow || payout->IsTakenBack() || logicTutorial->IsAnyBlockingTutorialRunning()) co_return;
    windowWithOptionsRequest->Dispatch(WindowTypes::InApp(), std::make_shared<InAppWindowOptions>(payout));
}

void PurchaseFailedCommand::Execute() {
    // There may be no item for the product. Then the failure is still logged and signalled, but
    // not explained to the player.
    const Handle<InAppItem> item = purchasesProcessor->FindShopItemByIapProductId(product().id);
    Log::Write(TextsOf(failureReason()).offersSupport ? Log::Level::Error : Log::Level::Info,
               Format("LogicShop: Purchase failed. IAP Product ID: {0}, Item: {1} ({2}), Failure reason: {3}.",
                      product().id, item ? item->Id() : -1, item ? item->Name() : "?", NameOf(failureReason())));
    if (item && failureReason() != PurchaseFailureReason::UserCancelled) {
        analytics->GameEvent("in-App purchase Failed", {{"Reason", NameOf(failureReason())},
                                                        {"Level", playerProfile->Level()},
                                                        {"Product definition id", product().id},
                                                        {"Shop item id", item->Id()}});
        Explain(*item);
    }
    // A pending purchase or an unclear error can still be followed by a success, so OnRefused is
    // not called for it. After PaymentDeclined, for one, it is.
    const bool mayStillArrive =
        TextsOf(failureReason()).offersSupport || failureReason() == PurchaseFailureReason::ExistingPurchasePending;
    if (!mayStillArrive) purchasesProcessor->OnRefused(product().id);
    inAppTransactionFailed->Dispatch(item);
    // The item the player asked for can be another object than the one found for the same product.
    // Whoever waits for that one needs the signal too, and the comparison keeps a single item from
    // getting it twice.
    const Handle<InAppItem> asked = purchasesProcessor->AskedItem();
    if (asked && asked != item && asked->InAppId() == product().id) inAppTransactionFailed->Dispatch(asked);
}

void PurchaseFailedCommand::Explain(const InAppItem& item) {
    const FailureTexts texts = TextsOf(failureReason());
    // PaymentDeclined gives the keys "InAppPurchaseFailureReasonPaymentDeclinedHeader" and the
    // same with "Message" at the end.
    const std::string key = Format("InAppPurchaseFailureReason{0}", texts.suffix);
    const std::string header = Loc::Get(key + "Header");
    const std::string text = Loc::Get("InAppPurchaseMessageFormat", item.LocalName(), Loc::Get(key + "Message"));
    if (texts.offersSupport)
        modalConfirmWindow->QueueModalConfirmMessage(header, text, {this, &PurchaseFailedCommand::WriteToSupport},
                                                     Loc::Get("idSupport"), {this, [] {}}, Loc::Get("idClose"));
    else
        modalConfirmWindow->QueueModalConfirmMessage(header, text, {}, Loc::Get("idClose"));
}

void PurchaseFailedCommand::WriteToSupport() {
    const auto options = std::make_shared<UserReportWindowOptions>();
    // The reason goes along with the report, so the player need not describe it.
    options->AdditionalInformation = Format("\n{0}", NameOf(failureReason()));
    windowWithOptionsRequest->Dispatch(WindowTypes::UserReportWindowType(), options);
}

}
