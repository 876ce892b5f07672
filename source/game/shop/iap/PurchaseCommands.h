/*  What follows a tap on an in-app item, and the store's answer to it.  */
#pragma once

#include "engine/container/Command.h"
#include "game/shop/catalog/IShopPurchaseProtocol.h"
#include "game/ui/windows/WindowCommand.h"
#include "platform/store/StoreProduct.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class ILogicTutorial;
class IModalConfirmWindow;
class InAppItem;
class InAppPurchasesProcessor;
class INetworkStatusChecker;
class IPlayerProfileManager;
class PurchasePayout;
namespace Signals {
class InAppTransactionFailed;
class ReportNetworkStatus;
class UserGainedSomething;
class WindowWithOptionsRequest;
}

/*  Tells the player that nothing can be bought now. The action follows when he has read it.  */
void ShowPurchaseNotAvailable(Delegate<void()> then = {});

class PurchaseCommand : public AsyncCommand {
protected:
    /*  If not, the player is told.  */
    bool CanReachStore();
    void ConfirmPurchase();
    /*  Tells those who wait for the store's answer that there will be none.  */
    void ReportFailure();

    Payload<Handle<InAppItem>> item{this};
    Inject<IShopPurchaseProtocol<InAppItem>> protocol{this};

private:
    Inject<INetworkStatusChecker> networkStatusChecker{this};
    Inject<Signals::ReportNetworkStatus> reportNetworkStatus{this};
    Inject<Signals::InAppTransactionFailed> inAppTransactionFailed{this};
};

/*  Takes a gift, pays in the game's money, or asks the store; each with the window of thanks.  */
class TryToBuyInAppItemCommand : public PurchaseCommand {
    Task<> ExecuteAsync() override;
    void TakeGift();
    void PaySoftPrice();
    /*  Shows the item if that has been paid out; without one, the window waits for the store.  */
    void OpenWindow(Handle<InAppItem> paid);
    void RunCallback();

    Payload<std::function<void()>> callback{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<PurchasePayout> purchasePayout{this};
    Inject<Signals::UserGainedSomething> userGainedSomething{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
};

class TryToBuyInAppItemSilentlyCommand : public PurchaseCommand {
    Task<> ExecuteAsync() override;
};

/*  Thanks for a purchase that no window has waited for, as soon as that disturbs nothing.  */
class OpenIapSuccessfullWindowIfItDoesntExist : public WindowCommand {
    Task<> ExecuteAsync() override;

    Payload<Handle<InAppItem>> item{this};
    Inject<ILogicTutorial> logicTutorial{this};
};

class PurchaseFailedCommand : public Command {
    void Execute() override;
    void Explain(const InAppItem& item);
    void WriteToSupport();

    Payload<StoreProduct> product{this};
    Payload<PurchaseFailureReason> failureReason{this};
    Inject<IAnalytics> analytics{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<InAppPurchasesProcessor> purchasesProcessor{this};
    Inject<IModalConfirmWindow> modalConfirmWindow{this};
    Inject<Signals::InAppTransactionFailed> inAppTransactionFailed{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
};

}
