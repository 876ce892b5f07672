/*  What happens to the people in the gym.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class Exercise;
class Person;

}

namespace Quillfen::Liftora::Signals {

/*  Sends whether the person is selected now, and, when it is not, whether the player wanted that.  */
class SelectPersonSignal : public Signal<Handle<Person>, bool, bool> {};
class ExerciseSkipRequested : public Signal<Handle<Person>> {};
class UsesExerciseSignal : public Signal<Handle<const Exercise>> {};

}
