/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/StandInCommand.h"

namespace Quillfen::Liftora {

class IInAppModifierProvider {};
class InAppModifierProvider : public Object, public IInAppModifierProvider {};
/* These four add nothing to StandInCommand, but IapFeature.cpp maps signals to them by name, so a
   rename must be made there too. */
class TryToBuyInAppItemCommand : public StandInCommand {};
class TryToBuyInAppItemSilentlyCommand : public StandInCommand {};
class PurchaseFailedCommand : public StandInCommand {};
class OpenIapSuccessfullWindowIfItDoesntExist : public StandInCommand {};

}
