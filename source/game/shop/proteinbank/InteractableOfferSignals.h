/*  What the player does that fills the savings offer.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <any>
#include <vector>

namespace Quillfen::Liftora {

enum class InteractableOfferActionType { RewardedVideo, RavUrora, Gold, FinishedExercise, TrainedClient };

}

namespace Quillfen::Liftora::Signals {

/*  Sends the details of the action. Any payment counts as RavUrora, with the currency's name and the amount.  */
class PlayerDidSomethingForOffer : public Signal<InteractableOfferActionType, const std::vector<std::any>&> {};

}
