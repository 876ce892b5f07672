/*  The add-on that reports the player's actions to the piggy bank.  */
#pragma once

#include "game/core/framework/IAddonInstaller.h"

namespace Quillfen::Liftora {

class InteractableOfferInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Module.InteractableOffer"; }
    void InstallSharedComponents(Context& gym) override;
    void Prepare(Context& gym) override;
};

}
