/*  Pays out what an in-app item gives, whatever its kind and however it was paid for. The goods are promised to the
    player at once, so the next save holds them, and fly to the HUD when nobody holds their Payout any more:
        const Shared<Payout> payout = purchasePayout->Promise(item);     // the window of thanks holds it while it is open
    No window has to open or to close for them to arrive. If the game stops before, the next start pays the promise.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "engine/values/Maths.h"
#include "game/player/economy/ItemPrice.h"

#include <optional>

namespace Quillfen::Liftora {

class Game;
class InAppItem;
class IRewarder;
class PurchasePayout;

class Payout : public Object {
public:
    Payout(PurchasePayout& logic, InAppItem& item, ItemPrice goods);

    /*  The goods are those of the time when it was bought.  */
    const ItemPrice goods;
    const std::string icon, thanks;
    const bool isRealMoney;

    bool IsTakenBack() const { return isTakenBack_; }

    bool hasWindow = false;
    bool flies = true;                 /* what does not fly arrives without effects */
    std::optional<Vector2> startsFrom; /* its flight, in pixels; none: from the finger */

private:
    friend class PurchasePayout;
    void OnEnd() override;

    const Handle<PurchasePayout> logic_;
    const Handle<InAppItem> item_;
    std::vector<std::string> rewardIds_;
    bool isTakenBack_ = false;
};

/*  The item's currencies and resources.  */
ItemPrice GoodsOf(const InAppItem& item);

class PurchasePayout : public Object {
public:
    /*  Stores the goods as delayed rewards, and grants the item.  */
    Shared<Payout> Promise(InAppItem& item) { return Promise(item, GoodsOf(item)); }
    Shared<Payout> Promise(InAppItem& item, ItemPrice goods);
    /*  Undoes that. Nothing has reached the wallet while the payout is held, so nothing can have been spent.  */
    void TakeBack(Payout& payout);
    /*  Some payout is still held.  */
    bool IsBusy() const { return openCount_ > 0; }

private:
    friend class Payout;
    std::vector<std::string> SaveRewards(const ItemPrice& goods);
    Task<> Release(std::vector<std::string> rewardIds, bool flies, std::optional<Vector2> from);

    Inject<IRewarder> rewarder{this};
    Inject<Game> game{this};
    int openCount_ = 0;
};

}
