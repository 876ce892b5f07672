/*  Money, things and rewards in a running gym.  */
#include "game/core/config/DataTables.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/rewards/Lootbox.h"
#include "game/player/skip/ISkipStrategy.h"
#include "game/player/skip/SkipSettings.h"
#include "game/services/ads/LogicAdvertisements.h"
#include "play/Riches.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {

// Checks the balances that payments, storage, rewards, levels, lootboxes and skipped waits leave
// behind in a gym run by a Playthrough. A test prepares saves, files or bindings first, then calls
// Enter(), and only after that asks the gym for services. Profile() and GetRewarder() look their
// service up again on each call, so they can still be used after KillAndEnter() has started the
// game anew. Expected sums build on the 200 coins of a new player, unless the test puts a save of
// its own or sets the money.
class EconomyTest : public testing::Test {
protected:
    ILogicPlayerProfile& Profile() { return play.Gym().Get<ILogicPlayerProfile>(); }
    IRewarder& GetRewarder() { return play.Gym().Get<IRewarder>(); }
    void KillAndEnter() {
        // What a test expects to find after Enter() has to come from the save, and these two
        // frames are the time it gets to arrive there before the kill.
        play.Frames(2);
        play.Kill();
        play.Enter();
    }

    Playthrough play;
};

TEST_F(EconomyTest, APriceIsPaidWholeOrNotAtAll) {
    play.Enter();
    // Both prices come from the exchange itself, so the cases hold whatever the rates are. Forty
    // is what he lacks when 100 coins are asked and he has 60.
    const int brick = CurrencyExchange::PriceInRavurora(CommodityType::Brick);
    const int forty = Coins(40).ToRavUrora();
    // In "gems stand in" he lacks 40 coins and one of two bricks, so exactly forty + brick gems
    // cover the gap and nothing is left. With one gem fewer the payment is refused, and coins,
    // gems and brick stay as they were. In the last case the coins suffice, but the price itself
    // asks for 50 gems and he has 30.
    const struct {
        const char* what;
        int gems; /* he also has 60 coins and a brick */
        std::vector<Currency> money;
        int bricks;
        bool mayConvert, isPaid;
        std::array<int, 3> left;
    } cases[] = {
        {"all is there", 5, {Coins(60), RavUrora(5)}, 1, false, true, {0, 0, 0}},
        {"coins are missing", 99, {Coins(100)}, 1, false, false, {60, 99, 1}},
        {"gems stand in", forty + brick, {Coins(100)}, 2, true, true, {0, 0, 0}},
        {"one gem too few", forty + brick - 1, {Coins(100)}, 2, true, false, {60, forty + brick - 1, 1}},
        {"the price's own gems count", 30, {Coins(10), RavUrora(50)}, 1, true, false, {60, 30, 1}},
    };
    for (const auto& each : cases) {
        SetMoney(play, Coins(60));
        SetMoney(play, RavUrora(each.gems));
        // Give() adds, while SetMoney() sets, so the difference to one brick is given: 1 after a
        // case that used the brick up, 0 after a refused one.
        Give(play, CommodityType::Brick, 1 - AmountOf(play, CommodityType::Brick));
        ItemPrice price;
        price.currencies = each.money;
        price.resources = {{CommodityType::Brick, each.bricks}};
        int converted = 0;
        EXPECT_EQ(Profile().SpendMoney(price, {}, converted, each.mayConvert, false), each.isPaid) << each.what;
        // The out parameter reports the gems that stood in for something else. Gems that the price
        // itself names do not count, so the first case expects 0 although it spends 5.
        EXPECT_EQ(converted, each.mayConvert && each.isPaid ? each.gems : 0) << each.what;
        EXPECT_EQ((std::array{CoinsOf(play), GemsOf(play), AmountOf(play, CommodityType::Brick)}), each.left)
            << each.what;
    }
    // The last case was refused and left 60 coins, so this sum would overflow an int. The balance
    // must stop at the maximum instead of turning negative.
    Give(play, Coins(std::numeric_limits<int>::max()));
    EXPECT_EQ(CoinsOf(play), std::numeric_limits<int>::max());
}

TEST_F(EconomyTest, AFullStorageTakesOnlyWhatIsForcedIn) {
    play.Enter();
    IStorage& storage = play.Gym().Get<IStorage>();
    Give(play, CommodityType::Brick, storage.Capacity() - 5);
    EXPECT_FALSE(storage.CanAcceptCommoditiesCompletely({{CommodityType::Ink, 6}}));
    // Five places are free and ten pieces come: a storage that still has room takes the whole lot
    // and is overfilled by five. Only the next unforced piece is refused.
    EXPECT_TRUE(storage.AddCommodities(CommodityType::Ink, 10, /*force=*/false, {}));
    EXPECT_FALSE(storage.AddCommodities(CommodityType::Ink, 1, /*force=*/false, {}));
    EXPECT_FALSE(storage.CanAcceptCommoditiesCompletely({{CommodityType::Ink, 1}}));
    EXPECT_TRUE(storage.AddCommodities(CommodityType::Ink, 1, /*force=*/true, {}));
    // There are 10 + 1 = 11 pieces of ink, so spending 12 fails and must take none. The total
    // below proves it: capacity - 5 bricks + 11 ink = capacity + 6.
    EXPECT_FALSE(storage.SpendCommodities(CommodityType::Ink, {}, 12));
    EXPECT_EQ(storage.CountTotal(), storage.Capacity() + 6);
}

TEST_F(EconomyTest, WhatWasPromisedIsPaidOnceAfterACrash) {
    play.Enter();
    GetRewarder().SaveDelayReward(*MakeShared<CurrencyReward>(Coins(70)));
    GetRewarder().SaveDelayReward(*MakeShared<CommodityReward>(CommodityType::Saw, 2));
    // The table counts from 0, so entry 1 is the experience at which level 2 begins.
    GetRewarder().SaveDelayReward(*MakeShared<ExpReward>(DataTables::Instance().experienceLevels[1]));
    KillAndEnter();
    EXPECT_EQ(std::tuple(CoinsOf(play), AmountOf(play, CommodityType::Saw), play.Level()), std::tuple(270, 2, 2));

    const int forTheLevel = Profile().LevelUpReward()->value; // it has not been collected
    // The first start pays the uncollected reward of level 2. The second must find neither that
    // reward nor the three promises still open, so the sum stays the same.
    for (int again = 0; again < 2; ++again) {
        KillAndEnter();
        EXPECT_EQ(CoinsOf(play), 270 + forTheLevel);
    }
    EXPECT_THAT(play.errors, testing::IsEmpty());
}

TEST_F(EconomyTest, APromiseThatCannotBePaidStaysInTheSaveAndCostsNothing) {
    const Json unpayable = Json::Parse(R"({
        "unknown": {"$type": "Quillfen.Liftora.Rewards.Data.Types.ResourcesRewardData, Liftora", "Amount": 2, "TypeId": "New_01"},
        "negative": {"$type": "Quillfen.Liftora.Rewards.Data.Types.CurrencyRewardData, Liftora",
                     "Currency": {"$type": "Quillfen.Liftora.Currencies.Coins, Liftora.Currencies", "Amount": -500}}})");
    // The payable promise is added to the copy only; the other two remain as the expected content
    // of the save.
    Json promises = unpayable;
    promises.Set("good", Json::Parse(R"({"$type": "Quillfen.Liftora.Rewards.Data.Types.CurrencyRewardData, Liftora",
        "Currency": {"$type": "Quillfen.Liftora.Currencies.Coins, Liftora.Currencies", "Amount": 70}})"));
    Json save = Playthrough::SaveOf({});
    save.Set("Rewarder", Json::Map({{"DelayRewards", promises}}));
    // A negative balance has to count as 0, or the final sum would be 65 instead of 70.
    save.Set("Wallet", Json::Parse(R"({"accounts": [{"currency": "Coins", "amount": -5}]})"));
    play.PutSave(save);
    play.Enter();
    // The second start would pay the good promise again, giving 140, if the first had not removed
    // it from the save.
    play.Restart();
    EXPECT_EQ(CoinsOf(play), 70);
    EXPECT_EQ(play.DeviceSave()["Rewarder"]["DelayRewards"], unpayable);
}

TEST_F(EconomyTest, ALevelsRewardIsPaidPlainOrMultipliedButNeverBoth) {
    play.Enter();
    const DataTables& tables = DataTables::Instance();
    // Entry 1 belongs to level 2, whose reward is counted plain, and entry 2 to level 3, whose
    // reward is counted multiplied.
    const int wanted =
        200 + tables.playerLevels[1].reward +
        tables.playerLevels[2].reward * tables.rewardedAdsConfig.placementSettings.levelUpReward.multiplierCurrency;
    for (const int level : {2, 3}) Profile().AddExperience(tables.experienceLevels[level - 1] - Profile().Experience());
    // The multiplied payment settles level 3, so the plain request after it, and the new start,
    // must add nothing.
    Profile().GiveMultiplierLevelUpReward();
    Profile().GiveLevelUpReward();
    KillAndEnter();
    EXPECT_EQ(CoinsOf(play), wanted);
}

TEST_F(EconomyTest, ARewardThatCannotFlyIsPaidAtOnceAndSoAreThoseAfterIt) {
    play.Install("look/interface/templates/hud/RewardFlying.json",
                 R"({"components": [{"is": "Quillfen.Liftora.View.Rewards.FlyingRewardItem"}]})"); // it has no icon
    play.Enter();
    const int coins = CoinsOf(play), gems = GemsOf(play);
    // No frame passes between this call and the checks, so both rewards must be paid within it.
    // The two log entries show that the second was tried, too, after the first had failed.
    GetRewarder().GiveRewards({MakeShared<CurrencyReward>(Coins(70)), MakeShared<CurrencyReward>(RavUrora(3))});
    EXPECT_EQ(CoinsOf(play), coins + 70);
    EXPECT_EQ(GemsOf(play), gems + 3);
    EXPECT_EQ(play.Logged("[Rewards] showing a reward failed"), 2);
}

TEST_F(EconomyTest, ALootboxIsOpenedOnce) {
    play.Enter();
    const Shared<Lootbox> box = play.Gym().Get<ILootboxGenerator>().Create(LootboxType::Big, /*withMaxPrize=*/true);
    box->ApplyModifier(LootboxCoinsMultiplier(3));
    // One claim brings 150 coins, tripled by the modifier, on top of the first 200. A second
    // payment would show after the wait as more than 350.
    for (int tap = 0; tap < 2; ++tap) box->Claim(GetRewarder());
    play.Wait(3);
    EXPECT_EQ(CoinsOf(play), 350);
}

TEST_F(EconomyTest, AWaitIsSkippedForNothingForAVideoOrForGems) {
    // The placement decides how the video ends: "watched" reports success, any other name reports
    // that it was broken off. The answer comes within the call, so the result of a skip can be
    // read without a frame in between.
    struct Videos : LogicAdvertisements {
        bool IsRewardedVideoAvailable(const std::string&, bool) const override { return true; }
        bool ShowRewardedVideo(std::function<void(bool)> callback, const std::string& placement) override {
            callback(placement == "watched");
            return true;
        }
    };
    play.InGym([](Context& gym) { gym.Bind<LogicAdvertisements>().To<Videos>(); });
    play.Enter();
    // At 60 gems a minute a second costs one gem, and up to 3 seconds are free. With a ratio of
    // 0.5, 5 and 7 seconds come to 2.5 and 3.5 gems and are paid as 2 and 4, halves going to the
    // even number; the wait is then only reduced. A maximum of 2 caps 8 gems at 2, while 0 and 1
    // do not cap.
    const auto priced = [](float ratio, int most) {
        return std::make_shared<BalanceDataSkipSettings>(SkipSettingsBalance{
            .skipCostPerMinute = 60, .freeSkipThreshold = 3, .skipRatio = ratio, .maxSkipCost = most});
    };
    // Up to 240 seconds a video can replace the payment. At 241 seconds, or with forBucksOnly,
    // gems are taken although a video is available. A video that was broken off fails without
    // falling back to gems.
    const auto withVideo = [](const char* placement, bool forBucksOnly) {
        const auto settings = std::make_shared<CustomSkipSettings>();
        settings->allowSkipForAdvertisement = true;
        settings->advertisementSkipThreshold = 240;
        settings->advertisementPlacement = placement;
        settings->skipCostPerMinute = 1;
        settings->forBucksOnly = forBucksOnly;
        return settings;
    };
    using enum SkipResult;
    const struct {
        SharedSkipSettings settings;
        float left;
        SkipResult result;
        int paid;
    } cases[] = {
        {priced(0.5f, 0), 3, Skipped, 0},
        {priced(0.5f, 0), 5, TimeReduced, 2},
        {priced(0.5f, 0), 7, TimeReduced, 4},
        {priced(1, 1), 8, Skipped, 8},
        {priced(1, 2), 8, Skipped, 2},
        {priced(1, 0), 60, Failed, 0},
        {DisabledSkipSettings::Instance(), 9, Failed, 0},
        {FreeSkipSettings::Instance(), 9e6f, Skipped, 0},
        {withVideo("watched", false), 240, Skipped, 0},
        {withVideo("closed", false), 240, Failed, 0},
        {withVideo("watched", false), 241, Skipped, 2},
        {withVideo("watched", true), 240, Skipped, 2},
    };
    for (const auto& each : cases) {
        // Ten gems again for each case, so what is missing afterwards is what was paid, and the
        // price of 60 cannot be met.
        SetMoney(play, RavUrora(10));
        EXPECT_EQ(play.Gym().Get<ISkipStrategy>().TrySkipAsync(each.settings, each.left, "Test").Result(), each.result);
        EXPECT_EQ(10 - GemsOf(play), each.paid) << "case " << &each - cases;
    }
}

}
}
