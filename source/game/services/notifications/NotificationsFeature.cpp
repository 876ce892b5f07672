/*
 * Ties the notifications into the game through one table of three functions. They register the
 * presenter class under its full name, bind the shared services of the app, and bind the gym's
 * logic, the last only in the main game.
 */
#include "game/core/framework/Feature.h"
#include "game/services/notifications/DeviceId.h"
#include "game/services/notifications/PresentationNotifications.h"
#include "platform/notifications/DesktopNotifications.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<PresentationNotifications>("Quillfen.Liftora.Notifications.PresentationNotifications");
}

void BindApp(Context& app) {
    app.Bind<INotificationsServiceManager>().To<DesktopNotifications>().Shared();
    app.Bind<DeviceId>().Shared();
}

void BindGym(Context& gym, GameMode mode) {
    if (mode == GameMode::MainGame) gym.Bind<LogicNotifications>();
}
}

extern const Feature notificationsFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
