/*  What happens to the gym's pieces.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class Equipment;
class IEquipmentActor;
class IEquipmentInfo;
enum class EquipmentState;

}

namespace Quillfen::Liftora::Signals {

/*  The preview piece, which has the kind and the place of what was bought, and the id -1.  */
class EquipDecorBought : public Signal<Handle<Equipment>> {};
/*  Sends the piece, which has its new state already, and the state before.  */
class EquipmentStateChanged : public Signal<Handle<IEquipmentInfo>, EquipmentState> {};

class EquipmentSelected : public Signal<Handle<IEquipmentActor>> {};
class EquipmentDeselected : public Signal<Handle<IEquipmentActor>> {};
class RepairStepSignal : public Signal<int> {};
/*  Sends the id of the broken piece.  */
class FixHelpRequested : public Signal<int> {};
class FixHelpProvided : public Signal<int> {};
class FixHelpRequestShared : public Signal<> {};

}
