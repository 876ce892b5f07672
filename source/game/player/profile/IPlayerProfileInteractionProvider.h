/*  The player as the other presenters of the gym see him: Neighbour<IPlayerProfileInteractionProvider>().  */
#pragma once

#include "engine/objects/Event.h"
#include "game/player/economy/Cost.h"

#include <optional>

namespace Quillfen::Liftora {

class IStorage;

class IPlayerProfileInteractionProvider {
public:
    virtual ~IPlayerProfileInteractionProvider() = default;

    virtual int GetCoins() const = 0;
    virtual int GetRavUrora() const = 0;
    virtual int Level() const = 0;
    virtual int Experience() const = 0;
    virtual std::optional<Cost> LevelUpReward() const = 0;
    /*  None in a friend's gym.  */
    virtual Handle<IStorage> GetStorage() const = 0;

    virtual bool CanSpend(const ItemPrice& cost) const = 0;
    virtual std::optional<ItemPrice> GetShortageCost(const ItemPrice& cost) const = 0;
    /*  Offers a larger storage, at once or after a warning.  */
    virtual void WarnStorageIsFull(bool showWarningFirst) = 0;

    Event<int> onLevelUp;
};

}
