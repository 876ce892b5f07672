/*  What the profile's logic asks its presenter to show.  */
#pragma once

#include "engine/time/Task.h"
#include "game/player/economy/ItemPrice.h"

namespace Quillfen::Liftora {

class IPresentationPlayerProfile {
public:
    virtual ~IPresentationPlayerProfile() = default;

    virtual void OnPostLoadEvent() = 0;
    virtual void OnNotEnoughMoneyEvent(const ItemPrice& price, bool spendBucksIfNecessary) = 0;
    virtual void WarnStorageIsFull(bool showWarningFirst) = 0;
    /*  True if the player wants to buy what he lacks for so many RavUrora.  */
    virtual Task<bool> OfferForBucks(ItemPrice shortage, int bucks) = 0;
};

}
