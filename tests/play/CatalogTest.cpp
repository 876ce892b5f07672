/*  What the shop asks for its items, what it locks and marks, and the cashier.  */
#include "game/player/profile/ExpLevel.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/catalog/CatalogItems.h"
#include "game/shop/catalog/ICashier.h"
#include "play/Pieces.h"
#include "play/Riches.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;

// Plays whole sessions against the default shop and checks what its items cost, what locks them,
// which are marked new and how a purchase ends. ItemOf looks an item up by type and id in the game
// now running, and throws for an unknown id, as a reference cannot stand for nothing. Prices and
// locks are read before a purchase, balances after it. Where a result must outlast the session,
// the test restarts and looks the item up again.
template <class Item> Item& ItemOf(Playthrough& play, int id) {
    for (Item* item : play.Gym().Get<ShoppingProvider>().GetDefaultShop().GetItems<Item>())
        if (item->Id() == id) return *item;
    throw std::out_of_range(Format("the shop has no item {0}", id));
}

TEST(CatalogTest, EachCopyCostsMoreAndNeedsALargerClub) {
    Playthrough play;
    play.EnterAt(2);
    EXPECT_EQ(ItemOf<EquipShopItem>(play, Kinds::legExtension).GetLock(), LevelLock(3));

    const auto& treadmill = ItemOf<EquipShopItem>(play, Kinds::treadmill);
    const struct {
        int price;
        Lock lock;
        // A quarter of what that copy cost: 80 gives 20, 120 gives 30 and 180 gives 45.
        int sellsFor;
    } copies[] = {{80, NoLock(), 20}, {120, GymSizeLock(500), 30}, {180, GymSizeLock(700), 45}, {180, NoLock(), 45}};
    for (const auto& copy : copies) {
        EXPECT_EQ(treadmill.Price()->AmountOf(CurrencyType::Coins), copy.price);
        EXPECT_EQ(treadmill.GetLock(), copy.lock);
        // Exactly the price, so that the 0 checked below proves the whole of it was taken and no
        // more.
        SetMoney(play, Coins(copy.price));
        PickInShop(play, Kinds::treadmill);
        play.Wait(1);
        play.Tap("PlacementIcon(Clone)/Confirm");
        EXPECT_EQ(CoinsOf(play), 0);
        // Relies on the copy just confirmed still being the selected piece.
        EXPECT_EQ(PiecesOf(play).GetSellPrice(PiecesOf(play).SelectedEquipmentId()), Coins(copy.sellsFor));
    }
}

TEST(CatalogTest, WhatLevelsBringIsMarkedUntilItIsSeen) {
    Playthrough play;
    play.EnterAt(3);
    auto& profile = play.Gym().Get<ILogicPlayerProfile>();
    // Adds just what is missing to the threshold of level 5, so level 4 is passed on the way and
    // its items must be marked too.
    profile.AddExperience(profile.ExpLevels().ExpByLvl(5) - profile.Experience()); // two levels at once
    play.Restart();
    auto& shops = play.Gym().Get<ShoppingProvider>();
    constexpr NewItemType known{ShopItemType::Equipment, 3}, bike{ShopItemType::Equipment, 2},
        sitUpBench{ShopItemType::Equipment, 4};
    EXPECT_THAT(shops.GetNew(), AllOf(Not(Contains(known)), Contains(bike), Contains(sitUpBench)));
    shops.MarkNewItemsAsSeen(ShopItemType::Equipment);
    // With a list, the listed ids alone are marked as seen: floor 2 is named here, so floor 1 must
    // still be new.
    shops.MarkNewItemsAsSeen(ShopItemType::Floor, {2});
    EXPECT_THAT(shops.GetNew(), Not(Contains(sitUpBench)));
    EXPECT_TRUE(ItemOf<FloorShopItem>(play, 1).IsNew());
}

TEST(CatalogTest, APaintIsPaidOnceAndMissingCoinsInGems) {
    // The paint costs 90 coins. With 89, one coin is missing, and topping it up takes one gem: 5
    // become 4.
    const struct {
        int coins, gems;
        bool mayTopUp;
        // Null where no window is expected, so nothing is tapped.
        const char* answer;
        bool isBought;
        int coinsLeft, gemsLeft;
    } cases[] = {
        {90, 0, true, nullptr, true, 0, 0},
        {89, 5, false, nullptr, false, 89, 5},
        {89, 5, true, "BuyWithBucksWindow/BtnClose", false, 89, 5},
        {89, 5, true, "BuyWithBucksWindow/Confirm", true, 0, 4},
        {89, 0, true, "BuyWithBucksWindow/Confirm", false, 89, 0},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        Playthrough play;
        play.Enter();
        SetMoney(play, Coins(each.coins));
        SetMoney(play, RavUrora(each.gems));
        // Looks up cashier and item at each call, since it is called again after the restart.
        const auto buy = [&] {
            return play.Gym().Get<ICashier>().TryToBuy(&ItemOf<FloorShopItem>(play, 1), each.mayTopUp);
        };
        const Task<bool> bought = buy();
        if (each.answer) play.Wait(0.3), play.Tap(each.answer);
        play.Wait(0.2);
        EXPECT_EQ(bought.Result(), each.isBought);
        play.Restart();
        EXPECT_TRUE(ItemOf<FloorShopItem>(play, 0).AlreadyBought());
        EXPECT_EQ(ItemOf<FloorShopItem>(play, 1).AlreadyBought(), each.isBought);
        // Buying it a second time is refused, and the balances below show that nothing was charged
        // for the try.
        if (each.isBought) EXPECT_FALSE(buy().Result());
        EXPECT_EQ(CoinsOf(play), each.coinsLeft);
        EXPECT_EQ(GemsOf(play), each.gemsLeft);
    }
}

}

}
