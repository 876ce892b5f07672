/*  The piggy bank.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora::Signals {

// These start the sequences of ProteinBankCommands.h.
class InitializeProteinBankOffer : public Signal<> {};
class TryGetNewOffer : public Signal<> {};
class OnOfferSuccessfullyInitialized : public Signal<> {};
class OnOfferFailedToInitialize : public Signal<> {};

// For its button on the HUD.
class ForceEnableOffer : public Signal<> {};
class ForceDisableOffer : public Signal<> {};
class DisableWarningBadge : public Signal<> {};
class RewardIsReadyForCollection : public Signal<bool> {};

// For reports, which add the id and the actions of the present template.
class OnEventStarted : public Signal<> {};
/*  An action has been counted. Sends the template's value of an action, and the next milestone.  */
class OnEventProgress : public Signal<int, int> {};
/*  Sends the milestone's number, from 1.  */
class OnEventMilestoneReached : public Signal<int> {};
/*  Sends how the bank is claimed, and the result.  */
class OnEventFinished : public Signal<std::string, std::string> {};

}
