/*  What the logic of the juice bar asks of those who show it.  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/player/economy/Cost.h"

#include <string>

namespace Quillfen::Liftora {

class JuiceQuestLogic;
struct JuiceRecipesTableData;

/*  A tree as it is at one moment.  */
struct FruitTreeInfo {
    std::string name;
    bool unlocked = false, canUnlock = false;
    int unlockLevel = 0;
    Cost unlockCost;
    int numFruits = 0, maxFruits = 0;
};

/*  In a friend's gym only the trees and the drinks are shown.  */
class IPresentationJuiceBar {
public:
    virtual ~IPresentationJuiceBar() = default;

    /*  The first comes once for each tree when the game has started, the second whenever one changes.  */
    virtual void InitTree(const FruitTreeInfo& tree) = 0;
    virtual void UpdateFruitTree(const FruitTreeInfo& tree) = 0;
    /*  A guest begins and ends to drink on that stool.  */
    virtual void OnJuiceConsumeStarted(int personId, int equipmentId, CommodityType juiceType) = 0;
    virtual void OnJuiceConsumeEnded(int personId, int equipmentId) = 0;

    /*  Offers the fruit that is missing for RavUrora.  */
    virtual void BuyShortageOfFruits(const JuiceRecipesTableData&) {}
    virtual void UpdateMakeJuice() {}
    virtual void ShowMakeJuiceUI() {}
    /*  A negative index deselects.  */
    virtual void SelectFruitTreeByIndex(int /*index*/) {}
    /*  A guest of the club is on his way over.  */
    virtual void OnJuicerTransfer(int /*personId*/) {}
};

class IPresentationQuestsJuicer {
public:
    virtual ~IPresentationQuestsJuicer() = default;

    virtual void UpdateOrder(const JuiceQuestLogic& quest) = 0;
    /*  Offers the juices that are missing for RavUrora.  */
    virtual void BuyShortageOfJuices(const JuiceQuestLogic& quest) = 0;
};

}
