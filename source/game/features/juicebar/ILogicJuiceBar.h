/*  The juice bar as other features see it.  */
#pragma once

#include "game/core/framework/CanUseFeatureResult.h"
#include "game/player/economy/CommodityType.h"

#include <vector>

namespace Quillfen::Liftora {

class Person;
enum class EntranceMode;

class ILogicJuiceBar {
public:
    virtual ~ILogicJuiceBar() = default;

    virtual CanUseFeatureResult GetCanUseMyFeature() const = 0;

    /*  The juices that the player's level allows, in the order of their table, and the fruits that go into them.  */
    virtual std::vector<CommodityType> GetAvailableJuices() const = 0;
    virtual std::vector<CommodityType> GetAvailableFruits() const = 0;
    /*  Whether the tree in that row of the table has been planted.  */
    virtual bool IsTreeAvailable(int idx) const = 0;

    /*  How many guests the bar has, with those who wait, and how many seats. Both are 0 while it is locked.  */
    virtual int GetCurrentClientsCount() const = 0;
    virtual int GetMaxClientsCount() const = 0;
    /*  How many guests the bar has without those who wait.  */
    virtual int GetEnteredClientsCount() const = 0;
    /*  Somebody new comes from the street.  */
    virtual void Spawn(EntranceMode entranceMode) = 0;
    /*  Converts a visitor who is leaving the club into a juicer with a quest record of his own, who walks over.  */
    virtual void TakeIn(Person& visitor, EntranceMode entranceMode) = 0;
};

}
