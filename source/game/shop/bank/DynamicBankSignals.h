/*  The dynamic bank.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/shop/bank/DynamicBankConfig.h"

namespace Quillfen::Liftora::Signals {

/*  These ask for a check of the day's two gifts.  */
class IsFreeItemAvailable : public Signal<> {};
class IsAdItemAvailable : public Signal<> {};
/*  Today's free item can be taken.  */
class FreeItemAvailable : public Signal<const DynamicBankConfig::FreeDailyItem&> {};
/*  Sent after each check, with the item of the player's level if there is one, whether it can be taken or not.  */
class AdItemAvailable : public Signal<const std::optional<DynamicBankConfig::AdItem>&> {};
class DisableBankBadge : public Signal<> {};

class TryToBuyDynamicBankItem : public Signal<DynamicBankInAppItem> {};

}
