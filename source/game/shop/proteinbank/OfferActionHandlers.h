/*  The road of a player's action to the piggy bank: PlayerDidSomethingForOffer runs ProceedAction, which hands the
    details to the handler that is bound under the action's kind. A kind without one counts for nothing.  */
#pragma once

#include "engine/container/Command.h"
#include "game/shop/proteinbank/InteractableOfferSignals.h"

namespace Quillfen::Liftora {

class ProteinBankOffer;

class IOfferActionHandler : public Object {
public:
    virtual void Proceed(const std::vector<std::any>& parameters) = 0;

protected:
    Inject<ProteinBankOffer> proteinBankOffer{this};
};

/*  It also reports the action, for every video of the game and every ticket that is used in place of one.  */
class OnRewardedAdWatchedOfferHandler : public IOfferActionHandler {
    void OnInjected() override;
    void Proceed(const std::vector<std::any>& parameters) override;

    Inject<Signals::PlayerDidSomethingForOffer> playerDidSomethingForOffer{this};
};

class OnUserSpentRavUroraOfferHandler : public IOfferActionHandler {
    void Proceed(const std::vector<std::any>& parameters) override;
};

class VisitorFinishedExerciseOfferHandler : public IOfferActionHandler {
    void Proceed(const std::vector<std::any>& parameters) override;
};

class ProceedAction : public Command {
    void Execute() override;

    Payload<InteractableOfferActionType> actionType{this};
    Payload<std::vector<std::any>> parameters{this};
    Inject<Context> injectionBinder{this};
};

}
