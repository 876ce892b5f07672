/*  The add-on that gives the gym the notifications of the system.  */
#pragma once

#include "game/core/framework/IAddonInstaller.h"
#include "platform/notifications/UnifiedNotificationsService.h"

namespace Quillfen::Liftora {

class NotificationsWrapperInstaller : public IAddonInstaller {
    void InstallSharedComponents(Context& gym) override { gym.Bind<UnifiedNotificationsService>(); }
};

}
