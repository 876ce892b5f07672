/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

#include <functional>
#include <string>

namespace Quillfen::Liftora {

class LogicAdvertisements : public Object {
public:
    virtual bool IsRewardedVideoAvailable(const std::string& /*placement*/, bool /*noLimits*/) const { return false; }
    /*  False if it could not start. Else the callback says whether it was watched to its end.  */
    virtual bool ShowRewardedVideo(std::function<void(bool)> /*callback*/, const std::string& /*placement*/) {
        return false;
    }
};

}
