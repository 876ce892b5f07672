/*  What happens in the gym to its pieces and persons.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class IPersonTrainerInfo;
class Exercise;
class IEquipmentActor;
class Person;

}

namespace Quillfen::Liftora::Signals {

class StyleUpdated : public Signal<> {};
class EquipmentSelected : public Signal<Handle<IEquipmentActor>> {};
class EquipmentDeselected : public Signal<Handle<IEquipmentActor>> {};

/*  Whether the person is selected now, and, when it is not, whether another one is about to be.  */
class SelectPersonSignal : public Signal<Handle<Person>, bool, bool> {};
class ExerciseSkipRequested : public Signal<Handle<Person>> {};
class UsesExerciseSignal : public Signal<Handle<const Exercise>> {};
class TrainerChangedNameSignal : public Signal<Handle<IPersonTrainerInfo>, std::string> {};
class RepairStepSignal : public Signal<int> {};

}
