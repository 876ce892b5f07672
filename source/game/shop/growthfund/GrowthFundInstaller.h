/*  The add-on of the growth fund.  */
#pragma once

#include "game/core/framework/IAddonInstaller.h"

namespace Quillfen::Liftora {

class GrowthFundInstaller : public IAddonInstaller {
    void InstallSharedComponents(Context& gym) override;
    void Prepare(Context& gym) override;
};

}
