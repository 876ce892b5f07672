/*  The add-on that checks the connection while a gym runs.  */
#pragma once

#include "game/core/framework/IAddonInstaller.h"
#include "game/services/network/ConnectionCheck.h"

namespace Quillfen::Liftora {

class ConnectionCheckInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Shared.Utils.ConnectionChecker"; }
    Priority GetPriority() const override { return Priority::Low; }
    void InstallSharedComponents(Context& gym) override { InstallConnectionCheck(gym); }
};

}
