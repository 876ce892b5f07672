/*  What the player is in the middle of, for all who would come in between. There is a question for each need:

        if (playerActivity->IsFreeForWindow()) windowRequest->Dispatch(WindowTypes::IdleTrainerWindowType());

    While a gym is being taken away he counts as busy: its logic ends a little later than its windows, and must not go
    on meanwhile.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class Game;
class ILogicTutorial;
class IScenarioRunner;

class PlayerActivity : public Object {
public:
    /*  One is open or about to appear.  */
    static bool IsAnyWindowUp();

    /*  He runs a race or has a piece in his hand, so the gym's buildings do not answer.  */
    bool HasHandsFull() const;
    /*  Another window may take the place of the open one: it neither ends a race, a purchase or the painting, nor what
        a lesson shows him.  */
    bool CanBeInterrupted() const;
    /*  Nothing is in the way of a window that comes by itself, a lesson included.  */
    bool IsFreeForWindow() const;
    /*  A lesson may begin, or move the camera. He is not free at a window such as the one to which the last lesson has
        led him.  */
    bool IsFreeForLesson() const;

private:
    Inject<Game> game{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<IScenarioRunner> scenarioRunner{this};
};

}
