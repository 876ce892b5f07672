/*  The base of a window's view model: the properties and operations to which its template binds. It has its services
    before the window gets its options, closes the window, and knows whether the network is there.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/interface/binding/Property.h"
#include "engine/objects/Operation.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class INetworkStatusChecker;
enum class GenericNetworkStatus;
namespace Signals {
class NetworkStatusChanged;
}

class WindowViewModel : public MediatedView {
public:
    Property<bool> internetUnavailable{this, "InternetUnavailable"};
    Property<bool> isClosed{this, "IsClosed"};
    Event<> close, hide; /* its window listens */

    /*  Closes the window as the player would. The view model has ended when this returns, unless the window is one of
        those that close alone.  */
    void ReadyToClose();
    /*  The same, but the window's owner is not told that the player has closed it.  */
    void ReadyToHide() { hide(); }
    void CheckNetwork();

protected:
    virtual void OnNetworkDisabled() {}
    virtual void OnNetworkEnabled() {}
    void BeforeOnInjected() override;

private:
    void OnNetworkStatus(GenericNetworkStatus status);

    Inject<INetworkStatusChecker> networkStatusChecker{this};
    InjectOptional<Signals::NetworkStatusChanged> networkStatusChanged{this};
    Operation readyToClose_{this, "ReadyToClose", &WindowViewModel::ReadyToClose};
    Operation readyToHide_{this, "ReadyToHide", &WindowViewModel::ReadyToHide};
};

/*  Serves windows that have no state. Nothing shipped uses it yet.  */
class EmptyWinowViewModel : public WindowViewModel {};

}
