/*  Says that a new day has begun, at midnight where the player is. Days that passed while the game was closed are told
    when a component that was loaded asks for them. Each date begins once for a player, however he turns his clock.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/values/DateTime.h"
#include "game/Common.h"

#include <vector>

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

    /*  The last dates that have begun, for the save, and from it.  */
    const std::vector<DateTime>& BegunDays() const { return begunDays_; }
    void Restore(std::vector<DateTime> begunDays) { begunDays_ = std::move(begunDays); }

private:
    void OnInjected() override;
    void Update();
    void BeginToday(int daysPassed);

    Inject<Signals::NewDayStarted> newDayStarted{this};
    Inject<ICoroutineProvider> coroutineProvider{this};
    Inject<IDateTime> dateTime{this};
    DateTime yesterday_; /* the last day that was seen */
    std::vector<DateTime> begunDays_;
};

}
