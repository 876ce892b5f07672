/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/IAddonInstaller.h"

namespace Quillfen::Liftora {

class InteractableOfferInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Module.InteractableOffer"; }
};

}
