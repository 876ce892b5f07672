/*  The sport club, as other features see it.  */
#pragma once

#include "game/core/framework/CanUseFeatureResult.h"

namespace Quillfen::Liftora {

class ITimedProcess;
class Person;

class ISportClub {
public:
    virtual ~ISportClub() = default;

    virtual CanUseFeatureResult GetCanUseMyFeature() const = 0;
    /*  The building of its first hall; none unless that is under way.  */
    virtual const ITimedProcess* Unlocking() const = 0;

    /*  How many sportsmen its bench holds.  */
    virtual int GetSportsmenCapacity() const = 0;
    /*  So many more sportsmen find a place on it; 0 or less when it is full.  */
    virtual int FreePlaces() const = 0;
    bool AcceptsTransfers() const { return FreePlaces() > 0; }
    /*  Converts a visitor who is leaving the gym into a strong sportsman of the first grade, who runs over.  */
    virtual void TakeIn(Person& visitor) = 0;
    /*  A free sportsman of the first grade comes in from the street, even to a full bench.  */
    virtual void WelcomeBeginner() = 0;
};

}
