/*  The add-on of the piggy bank.  */
#pragma once

#include "game/core/framework/IAddonInstaller.h"

namespace Quillfen::Liftora {

/* Its overrides are private, so callers reach them through an IAddonInstaller and not through this
   type. */
class ProteinBankOfferInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Module.ProteinBankOffer"; }
    void InstallSharedComponents(Context& gym) override;
    void Prepare(Context& gym) override;
};

}
