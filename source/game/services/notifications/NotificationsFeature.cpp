#include "game/core/framework/Feature.h"
#include "game/services/notifications/NotificationsStandIns.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<PresentationNotifications>("Quillfen.Liftora.Notifications.PresentationNotifications");
}

void BindGym(Context& gym, GameMode mode) {
    if (mode == GameMode::MainGame) { gym.Bind<LogicNotifications>(); }
}
}

extern const Feature notificationsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
