/*  Tries the texts of the remote configuration out, so that none of them can lock a player out. From the moment that a
    start takes them, until its gym has run on them for a while or the player quits, the device remembers them as
    refused. So a start that crashes, hangs or fails is the last one with these texts.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"
#include "platform/configuration/IRemoteConfiguration.h"

namespace Quillfen::Liftora {

class ConfigTrial : public Object {
public:
    using Texts = IRemoteConfiguration::Texts;

    bool HasRefused() const;
    /*  False for the texts that were refused.  */
    bool Begin(const Texts& texts);
    void Pass();
    /*  False if nothing is on trial, so that something else must be at fault.  */
    bool Fail() { return std::exchange(isUnderway_, false); }

private:
    bool isUnderway_ = false;
};

}
