/*  The add-on of personas. It comes before the career, which is built on it.  */
#pragma once

#include "game/core/framework/IAddonInstaller.h"

namespace Quillfen::Liftora {

class PersonsInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Liftora.Core.Persons"; }
    void InstallApplication(Context& app) override;
    void InstallSharedComponents(Context& gym) override;
    void Prepare(Context& gym) override;
};

}
