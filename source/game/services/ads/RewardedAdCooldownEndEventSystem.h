/*  Calls back those who wait for the video of a placement to become available. A placement is armed by a subscription
    and by RefreshEvent, and fires once. Subscriptions end with their objects.  */
#pragma once

#include "engine/objects/Event.h"
#include "game/Common.h"

#include <functional>
#include <list>
#include <string>

namespace Quillfen::Liftora {

class RewardedAdCooldownEndEventSystem {
public:
    void Subscribe(const std::string& placement, Delegate<void()> callback);
    void Unsubscribe(const std::string& placement, const Delegate<void()>& callback);
    void RefreshEvent();
    void TryTriggerEvent(const std::function<bool(const std::string& placement)>& isAvailable);

private:
    struct Placement {
        std::string name;
        ListenerList<void()> callbacks = {};
        bool isArmed = false;
    };

    std::list<Placement> placements_; /* callbacks may add to it while it is walked */
};

}
