/*  The steps that decide, at each start and each new level, whether the piggy bank goes on, a new one comes, or none is
    shown. ProteinBankFeature.cpp puts them in order.  */
#pragma once

#include "engine/container/Command.h"
#include "game/shop/proteinbank/ProteinBankOffer.h"

namespace Quillfen::Liftora {

namespace Signals {
class InjectShufflableSignal;
}

class ProteinBankCommand : public Command {
protected:
    static const ProteinBankOfferConfig& Config();
    static std::vector<int> UnlockLevels();
    int Level() const;
    DateTime Now() const;
    /*  Takes the offer off the screen, and stops the sequence.  */
    void Disable();

    Inject<LogicProteinBankOffer> logic{this};
    Inject<ProteinBankOffer> offer{this};
    Inject<Signals::OnOfferFailedToInitialize> onOfferFailedToInitialize{this};

private:
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IDateTime> dateTime{this};
};

/*  It also removes those of templates that the player has outgrown.  */
class RemoveCooldownFinishedOffers : public ProteinBankCommand {
    void Execute() override;
};

class SetActualOfferState : public ProteinBankCommand {
    void Execute() override;
    bool MayNewOfferCome();

    Inject<Signals::OnEventFinished> onEventFinished{this};
};

class CanOfferBeEnabledOnStartUpCommand : public ProteinBankCommand {
    void Execute() override;

    Inject<Signals::OnOfferSuccessfullyInitialized> onOfferSuccessfullyInitialized{this};
};

/*  A new level replaces or ends every offer but one that runs, is being paid for, or waits for its last chance with a
    reward in it.  */
class CanOfferBeEnabledOnLvlUp : public ProteinBankCommand {
    void Execute() override;

    Inject<Signals::OnOfferSuccessfullyInitialized> onOfferSuccessfullyInitialized{this};
};

class GetCurrentOfferTemplate : public ProteinBankCommand {
    void Execute() override;
    void StartNewOffer();
};

/*  Sets the offer's end.  */
class ConfigureVariables : public ProteinBankCommand {
    void Execute() override;
};

class EnableOffer : public ProteinBankCommand {
    void Execute() override { forceEnableOffer->Dispatch(); }

    Inject<Signals::ForceEnableOffer> forceEnableOffer{this};
};

class AddOfferToShufflableList : public ProteinBankCommand {
    void Execute() override;

    Inject<Signals::InjectShufflableSignal> injectShufflable{this};
    Inject<Signals::RemoveShufflableSignal> removeShufflable{this};
};

class DisableOffer : public Command {
    void Execute() override;

    Inject<Signals::ForceDisableOffer> forceDisableOffer{this};
    Inject<Signals::RemoveShufflableSignal> removeShufflable{this};
};

}
