/*  Says that a new day has begun, at midnight where the player is. Days that passed while the game was closed are told
    when a component that was loaded asks for them.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/values/DateTime.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class ICoroutineProvider;
class IDateTime;
namespace Signals {
class NewDayStarted;
}

class NextDayDetector : public Object {
public:
    DateTime Today() const;
    TimeSpan TimeToNextDay() const;
    void OnPostLoad(TimeSpan timePassedSinceSave);

private:
    void OnInjected() override;
    void Update();

    Inject<Signals::NewDayStarted> newDayStarted{this};
    Inject<ICoroutineProvider> coroutineProvider{this};
    Inject<IDateTime> dateTime{this};
    DateTime yesterday_; /* the last day that was seen */
    bool isErrorSaid_ = false;
};

}
