#pragma once

#include "engine/container/Command.h"
#include "game/gym/persons/Person.h"

namespace Quillfen::Liftora {

/*  A skipped exercise does not stop dead: it is played fast for a moment, and then ends as usual.  */
class SkipExerciseCommand : public Command {
    static constexpr float fastFinishSeconds = 2;

    Payload<Handle<Person>> person{this};
    void Execute() override { person()->SpeedUpExercise(fastFinishSeconds); }
};

}
