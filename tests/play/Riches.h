/*  What the player of a playthrough has, and ways to make him richer or poorer behind the screen.  */
#pragma once

#include "game/player/economy/IWallet.h"
#include "game/player/storage/IStorage.h"
#include "play/Playthrough.h"

namespace Quillfen::Liftora {

inline int AmountOf(Playthrough& play, CurrencyType type) { return play.Gym().Get<IWallet>().GetAmountOf(type); }
inline int AmountOf(Playthrough& play, CommodityType kind) {
    return play.Gym().Get<IStorage>().GetCommodityCount(kind);
}
inline int CoinsOf(Playthrough& play) { return AmountOf(play, CurrencyType::Coins); }
inline int GemsOf(Playthrough& play) { return AmountOf(play, CurrencyType::RavUrora); }
/*  Whether somebody who has so much can well afford it.  */
inline bool IsTrifle(int price, int money) { return 10 * price <= money; }

inline void Give(Playthrough& play, Currency money) { play.Gym().Get<IWallet>().Add(money); }
inline void Give(Playthrough& play, CommodityType kind, int count) {
    play.Gym().Get<IStorage>().AddCommodities(kind, count, /*force=*/true, {});
}
/*  Leaves him with exactly so much of a currency.  */
inline void SetMoney(Playthrough& play, Currency money) {
    play.Gym().Get<IWallet>().Spend({money.type, AmountOf(play, money.type)});
    Give(play, money);
}

}
