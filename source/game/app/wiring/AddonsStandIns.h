/*  Stand-ins for add-ons, see docs/stand-ins.md. They have their names, tables and tutorials, and no logic. Each moves
    to its feature when that comes.  */
#pragma once

#include "game/core/framework/IAddonInstaller.h"
#include "game/features/career/CareerConfig.h"
#include "game/shop/offers/OfferTables.h"

namespace Quillfen::Liftora {

/* Gives each add-on an installer that answers with fixed texts and at most registers one config.
   AppContext::InstallAddons hands the app context to the add-ons after the features are bound. The
   names are views of string literals, which live as long as the program, so nobody has to own
   them. */
class PersonsInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Liftora.Core.Persons"; }
};

class WheelOfFortuneInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Liftora.WheelOfFortune"; }
    std::string_view TutorialsFolder() const override { return "Tutorials.WheelOfFortune"; }
    /* The config is registered while the app context is being set up, before AppStarted is
       dispatched and with it the commands that fetch and apply configs. */
    void InstallApplication(Context& app) override { RegisterObjectToConfigure<WheelOfFortuneConfig>(app); }
};

class CareerInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Module.Career"; }
    std::string_view TutorialsFolder() const override { return "Tutorials.Career"; }
    void InstallApplication(Context& app) override { RegisterObjectToConfigure<CareerConfig>(app); }
};

/* Has tutorials but registers no config, unlike the wheel and the career. */
class TrainerInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Liftora.Trainer"; }
    std::string_view TutorialsFolder() const override { return "Tutorials.Trainer"; }
};

/* This installer and the next override nothing, so they answer with whatever IAddonInstaller
   provides. */
class GrowthFundInstaller : public IAddonInstaller {};
class NotificationsWrapperInstaller : public IAddonInstaller {};

class ProteinBankOfferInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Module.ProteinBankOffer"; }
};

class InteractableOfferInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Module.InteractableOffer"; }
};

class DynamicBankInstaller : public IAddonInstaller {
    std::string_view Name() const override { return "Module.DynamicBank"; }
};

}
