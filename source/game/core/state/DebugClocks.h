/*  Clocks that a developer or a test binds as IDateTime in place of the real one.  */
#pragma once

#include "game/core/state/IDateTime.h"

namespace Quillfen::Liftora {

/*  Stands at the moment that it was given. Nothing shipped uses it yet.  */
class DebugDateTime : public Object, public IDateTime {
public:
    /*  The time as it is read in a zone that is so far ahead of UTC.  */
    void Init(DateTime time, TimeSpan aheadOfUtc) { utcNow = DateTime((time - aheadOfUtc).Ticks()); }
    DateTime UtcNow() const override { return utcNow; }

    DateTime utcNow = DateTime::least;
};

struct SettableDateOptions {
    bool useRealDate = true;
    int day = 0, month = 0, year = 0, hours = 0, minutes = 0; /* UTC */

    /*  The device's time in a release build, with useRealDate, and if the numbers are no date.  */
    DateTime Now() const;
};

/*  Tells the date that its options name. Nothing shipped uses it yet.  */
class SettableDateTime : public Object, public IDateTime {
public:
    DateTime UtcNow() const override { return options.Now(); }

    SettableDateOptions options;
};

}
