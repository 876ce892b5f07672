/*  What happens to the gym's pieces.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class IEquipmentActor;

}

namespace Quillfen::Liftora::Signals {

class EquipmentSelected : public Signal<Handle<IEquipmentActor>> {};
class EquipmentDeselected : public Signal<Handle<IEquipmentActor>> {};
class RepairStepSignal : public Signal<int> {};
/*  Of a broken piece, by its id.  */
class FixHelpRequested : public Signal<int> {};
class FixHelpProvided : public Signal<int> {};
class FixHelpRequestShared : public Signal<> {};

}
