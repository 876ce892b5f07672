/*  Tries the texts of the remote configuration out, so that none of them can lock a player out. They are refused when a
    start has failed with them, or when two starts in a row have ended before the gym had run on them for a while and
    without the player quitting: those have crashed or hung. A single one may have been swiped away.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"
#include "platform/configuration/IRemoteConfiguration.h"

namespace Quillfen::Liftora {

class ConfigTrial : public Object {
public:
    using Texts = IRemoteConfiguration::Texts;

    /*  A start has failed or ended early with the texts that it took last.  */
    bool HasFailed() const;
    /*  False for the texts that were refused.  */
    bool Begin(const Texts& texts);
    void Pass();
    /*  False if nothing is on trial, so that something else must be at fault.  */
    bool Fail();

private:
    bool isUnderway_ = false;
};

}
