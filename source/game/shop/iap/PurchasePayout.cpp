/*
 * Turns an item's goods into delayed rewards that are saved at once and handed out later. Promise
 * saves them and grants the item; the Payout holds their ids until it ends, and Release then gives
 * them. TakeBack undoes a promise whose save has failed.
 */
#include "game/shop/iap/PurchasePayout.h"

#include "engine/time/Waits.h"
#include "game/core/state/Game.h"
#include "game/player/rewards/IRewarder.h"
#include "game/shop/iap/InAppItem.h"

namespace Quillfen::Liftora {

ItemPrice GoodsOf(const InAppItem& item) {
    ItemPrice goods;
    goods.currencies = item.Currencies();
    goods.resources = item.Resources();
    return goods;
}

Payout::Payout(PurchasePayout& logic, InAppItem& item, ItemPrice goods)
    : goods(std::move(goods))
    , icon(item.Icon())
    , thanks(item.Thanks())
    , isRealMoney(!item.IsFree() && !item.HasSoftPrice())
    , logic_(&logic)
    , item_(&item) {
    // Release counts this down again, once for each payout that ends.
    ++logic.openCount_;
}

void Payout::OnEnd() {
    // The ids are moved out and the task is detached, because it runs on after this payout is
    // gone.
    if (logic_) logic_->Release(std::move(rewardIds_), flies, startsFrom).Detach();
}

Shared<Payout> PurchasePayout::Promise(InAppItem& item, ItemPrice goods) {
    const Shared<Payout> payout = MakeShared<Payout>(*this, item, std::move(goods));
    payout->rewardIds_ = SaveRewards(payout->goods);
    // The item gets its payout before Grant, so that it is in place when the item's own code runs.
    item.payout_ = payout;
    item.Grant();
    return payout;
}

std::vector<std::string> PurchasePayout::SaveRewards(const ItemPrice& goods) {
    std::vector<std::string> ids;
    for (const Currency& money : goods.currencies)
        ids.push_back(rewarder->SaveDelayReward(*MakeShared<CurrencyReward>(money)));
    for (const auto& [kind, amount] : goods.resources)
        ids.push_back(
            rewarder->SaveDelayReward(*MakeShared<CommodityReward>(kind, amount, std::nullopt, /*force=*/true)));
    return ids;
}

void PurchasePayout::TakeBack(Payout& payout) {
    payout.isTakenBack_ = true;
    // The exchange leaves the list empty, so the payout's end has nothing left to give.
    for (const std::string& id : std::exchange(payout.rewardIds_, {})) rewarder->RemoveDelayReward(id);
    if (payout.item_) payout.item_->Rollback();
}

/*  A frame later the window has gone, and the counters that the goods fly to are back.  */
Task<> PurchasePayout::Release(std::vector<std::string> rewardIds, bool flies, std::optional<Vector2> from) {
    --openCount_;
    co_await NextFrame();
    if (!game->HasStarted()) co_return; // the promises are in the save that the next gym loads
    RewardOptions options = flies ? RewardOptions() : RewardOptions::AtOnce(nullptr);
    // A starting point counts only for goods that fly; the others are given at once.
    if (flies && from) options = {nullptr, OptionalPosition::AtPosition({*from, 0}), OptionalPosition::Empty()};
    for (const std::string& id : rewardIds) rewarder->TryGiveDelayReward(id, options);
}

}
