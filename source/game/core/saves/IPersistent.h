/*  A component of the game's logic that is saved. The saver calls all of them at each step of a load before it goes on
    to the next step, in the order of their priorities:

        OnPreLoad           before anything is read
        (its data is read)  or InitDefaultData, when the save has none
        OnLoaded            everybody has their data
        OnPostLoad          catches up with the time that has passed; the next one waits for it

    At the first start of a new player these are only OnPreLoad, InitDefaultData and OnLoadSkipped.  */
#pragma once

#include "engine/time/Task.h"
#include "engine/values/DateTime.h"
#include "game/core/util/Priority.h"

#include <vector>

namespace Quillfen::Liftora {

class IPersistent {
public:
    virtual ~IPersistent() = default;

    virtual Priority LoadPriority() const { return Priority::Simple; }
    virtual void OnPreLoad() {}
    virtual void InitDefaultData() = 0;
    virtual void OnLoaded() {}
    virtual Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) = 0;
    virtual void OnLoadSkipped() {}
};

/*  One that is saved in several parts.  */
class IPersistentMulti {
public:
    virtual ~IPersistentMulti() = default;
    virtual std::vector<Handle<IPersistent>> Persistents() = 0;
};

/*  All that is saved, in the order in which it is loaded and written.  */
class IPersistentsProvider {
public:
    virtual ~IPersistentsProvider() = default;
    virtual const std::vector<Handle<IPersistent>>& Persistents() const = 0;
};

}
