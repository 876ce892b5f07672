/*  The add-on of the dynamic bank. "ShouldUseDynamicBank" of its table says whether it takes the place of the three
    older banks.  */
#pragma once

#include "game/core/framework/IAddonInstaller.h"

namespace Quillfen::Liftora {

class DynamicBankInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Module.DynamicBank"; }
    void InstallSharedComponents(Context& gym) override;
    void Prepare(Context& gym) override;
};

}
