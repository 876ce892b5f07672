/*  Tells the player that the game needs the internet. Its button checks again, and closes it once that has worked.  */
#pragma once

#include "engine/interface/binding/Property.h"
#include "game/core/framework/BasePresenter.h"
#include "game/ui/views/UIBaseView.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class ConnectionCheckWrapper;
class InternetChecker;

class CheckConnectionWindowView : public UIBaseView, public IDetour {
public:
    Event<bool> internetAvailabilityChanged;

    WindowType GetWindowType() const override { return WindowTypes::CheckConnectionWindow(); }
    /*  Makes itself known to the regular check, which opens it from then on.  */
    void Init();
    /*  Every way to close it leads through the check.  */
    void OnBackgroundClick() override { CloseWindow().Detach(); }
    Task<> CloseWindow();

private:
    // Both come with the add-on that checks the connection.
    InjectOptional<InternetChecker> internetChecker{this};
    InjectOptional<ConnectionCheckWrapper> connectionCheckWrapper{this};
    Property<bool> isChecking{this, "IsChecking"};
    Operation closeWindow_{this, "CloseWindow", &CheckConnectionWindowView::CloseWindow};
};

class PresentationCheckConnection : public BasePresenter {
    void OnWake() override;
};

}
