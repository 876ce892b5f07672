/*  Rewarded videos as presenters see them:

        if (const auto ads = Neighbour<IAdsInteractionProvider>()) ads->ShowRewardedVideo(onEnd, placement);  */
#pragma once

#include "engine/objects/Event.h"
#include "game/Common.h"

#include <functional>
#include <string>

namespace Quillfen::Liftora {

struct Cost;

class IAdsInteractionProvider {
public:
    virtual ~IAdsInteractionProvider() = default;

    virtual bool IsRewardedVideoAvailable(const std::string& placement) const = 0;
    /*  See LogicAdvertisements.  */
    virtual bool ShowRewardedVideo(std::function<void(bool)> callback, const std::string& placement) = 0;
    /*  Tells the player of a fixed reward, and pays it however he closes that message.  */
    virtual void ConfirmAdReward(const Cost& reward) = 0;

    /*  A video has been loaded or watched, the quota has changed or a cooldown has ended: ask again.  */
    Event<> onRewardedVideosChanged;
};

}
