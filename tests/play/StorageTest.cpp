/*  The storage's window, and the dialogs that sell the player what he lacks.  */
#include "engine/objects/World.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/player/economy/view/BuyMissingResourcesWindow.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/storage/StorageEvents.h"
#include "game/ui/dialogs/IModalDialog.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Riches.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {

class StorageTest : public testing::Test {
protected:
    // Every test of this fixture thus begins in a running gym.
    StorageTest() { play.Enter(); }
    // Runs after the test's body but before play is destroyed, so no test has to check for errors
    // itself.
    ~StorageTest() override { EXPECT_THAT(play.errors, testing::IsEmpty()); }

    // The house can only be tapped where the camera shows it, so the camera is moved first and
    // given time to arrive; the last wait is for the window.
    void Open() {
        const SceneObject& house = *Handle(World::Find("City/Places/Storage"));
        IGameCamera::Instance()->CenterCameraOn(house.transform.Position());
        play.Wait(1.2);
        play.Tap(house);
        play.Wait(0.5);
    }
    // The pixel is found once, before the first tap. The second tap therefore lands on the same
    // spot even if the button has moved or gone, as a player's would.
    void DoubleTap(std::string_view path) {
        play.Wait(0.5);
        const Vector2 pixel = Spot(play.Get(path)).Reach();
        for (int tap = 0; tap < 2; ++tap) play.Tap(pixel);
        play.Wait(1.5);
    }
    // Asked for anew at each call, so that it is the current gym's storage after a restart.
    IStorage& GetStorage() { return play.Gym().Get<IStorage>(); }

    Playthrough play;
};

TEST_F(StorageTest, ThingsAreSoldOneByOne) {
    for (const CommodityType kind : {CommodityType::Brick, CommodityType::Saw, CommodityType::Apple})
        Give(play, kind, 4);
    Give(play, CommodityType::Wrench, 1);
    Open();
    play.PutFinger(play.Get("Things/Icon"));
    play.WaitToRead("resource_Equip_01_description");
    play.Wait(0.5);
    play.Picture("shelves");
    play.LiftFinger();
    play.Tap("Storage.Sell");
    play.Wait(0.5);
    play.Picture("selling");
    const int price = std::stoi(play.Read("Things/Sell"));
    DoubleTap("Things/Sell");
    // 3 * 4 + 1 = 13 things were given, and the double tap sells one. The first cell held the only
    // wrench, so its kind vanishes and three cells remain; a second sale would leave 11.
    EXPECT_EQ(std::pair(CoinsOf(play), GetStorage().CountTotal()), std::pair(200 + price, 12));
    EXPECT_GT(price, 0);
    EXPECT_EQ(play.Get("StorageWt/Things").Children().size(), 3u);
}

TEST_F(StorageTest, AHastyHandThatSellsTheLastOfAKindSellsNoneOfTheNext) {
    for (const CommodityType kind : {CommodityType::Saw, CommodityType::Brick}) Give(play, kind, 2);
    Open();
    play.Tap("Storage.Sell");
    play.Wait(0.5);
    const Vector2 firstCell = Spot(*play.Get("StorageWt/Things").Children().front()->DeepChild("Sell")).Reach();
    // Two taps sell out the first kind, and the next kind moves into its cell. The other four taps
    // come too soon after that and must sell nothing: 4 - 2 = 2. After a pause the same spot sells
    // again.
    for (int tap = 0; tap < 6; ++tap) {
        play.Tap(firstCell);
        play.Wait(0.15);
    }
    EXPECT_EQ(GetStorage().CountTotal(), 2);
    play.Wait(0.5);
    play.Tap(firstCell);
    EXPECT_EQ(GetStorage().CountTotal(), 1);
}

TEST_F(StorageTest, ItIsEnlargedWithMissingPartsBoughtForGems) {
    ItemPrice price = GetStorage().GetNextExpansionPrice().first;
    const int larger = GetStorage().CapacityNext();
    // Gives the first part in full and strikes it from this copy of the price, so that the gems
    // below are those for the missing parts alone.
    Give(play, price.resources[0].type, std::exchange(price.resources[0].amount, 0));
    const int gems = price.ToRavUrora();
    // One gem short, to see the refusal first.
    SetMoney(play, RavUrora(gems - 1));
    Open();
    play.Tap("idUpgrade");
    play.Wait(0.5);
    play.Picture("offer");
    EXPECT_EQ(play.Read("BuyWithResourcesView/btnBuyPriceText"), std::to_string(gems));
    play.Tap("BuyWithResourcesView/btnBuy");
    play.WaitToRead("confirmNotEnoughBucks");
    play.Tap("idCancel");

    Give(play, RavUrora(1000));
    play.Tap("idUpgrade");
    DoubleTap("BuyWithResourcesView/btnBuy");
    play.Picture("enlarged");
    EXPECT_TRUE(play.Reads("storageUpgradedHeader"));
    // Killed, not quit: the purchase must be stored already. The gems come to (gems - 1) + 1000 -
    // gems = 999, and the storage is empty because the given part was used up.
    play.Kill();
    play.Enter();
    EXPECT_EQ(std::tuple(GetStorage().Capacity(), GetStorage().CountTotal(), GemsOf(play)), std::tuple(larger, 0, 999));
}

TEST_F(StorageTest, TheLargestThatIsFullLeadsToSelling) {
    while (GetStorage().CanUpgrade()) GetStorage().BuyNextUpgrade(1);
    StorageIsFull::Send(/*showWarningFirst=*/true);
    play.WaitToRead("confirmStorageFullmsg");
    // The button is the one for upgrading, but with no upgrade left it opens the storage.
    play.Tap("idUpgrade");
    play.WaitToRead("storageHeader");
}

TEST_F(StorageTest, MissingCoinsAreBoughtForGemsOrTheCallerHearsNo) {
    std::string heard;
    // The callbacks refer to a local that play outlives, so each offer has to be answered before
    // the test ends.
    const auto offer = [&](int coins) {
        play.Gym().Get<IPlayerProfileManager>().BuyCurrenciesForBucks(
            {Coins(coins)}, {}, [&] { heard += "yes;"; }, [&] { heard += "no;"; });
        play.Wait(0.5);
    };
    offer(100);
    play.Picture("coins-for-gems");
    DoubleTap("ConfirmWithBucks/btnConfirm");
    offer(100);
    play.PressBack();
    offer(100);
    // Another window pushes the offer aside, which must count as a no, like the back button before
    // it.
    GUIRoot::Instance()->ShowWindow(WindowTypes::StorageWt());
    play.Wait(0.5);
    offer(1000000);
    play.Tap("ConfirmWithBucks/btnConfirm");
    play.WaitToRead("confirmNotEnoughBucks");
    // The double tap gives a single yes. Only that offer is paid for: 200 + 100 = 300 coins.
    EXPECT_EQ(heard, "yes;no;no;no;");
    EXPECT_EQ(std::pair(CoinsOf(play), GemsOf(play)), std::pair(300, 10 - Coins(100).ToRavUrora()));

    play.Tap("idCancel");
    const Task<bool> agreed = play.Gym().Get<IModalDialog>().ProposeToBuyWithBucks({Coins(1250)}, 7);
    play.Wait(1.5);
    play.Picture("proposal");
    DoubleTap("BuyWithBucksWindow/Confirm");
    EXPECT_TRUE(agreed.Result());
}

TEST_F(StorageTest, AllThatAPriceLacksIsBoughtOnce) {
    // Shared with the window, so the answer can still be read after the window has closed.
    const auto question = std::make_shared<BuyMissingResourcesWindowOptions>();
    question->itemPrice = ItemPrice(Coins(1500));
    question->itemPrice.resources = {{CommodityType::Brick, 5}, {CommodityType::Ink, 1}};
    question->showHavingItems = question->useFormatter = true;
    // Fills the storage to the brim, so ink is not lacking and the five bricks bought must fit in
    // beyond the capacity.
    Give(play, CommodityType::Ink, GetStorage().Capacity());
    SetMoney(play, RavUrora(1000));
    GUIRoot::Instance()->ShowWindowWithOptions(WindowTypes::BuyMissingResources(), question);
    play.Wait(0.5);
    play.Picture("missing");
    const int total = std::stoi(play.Read("BuyMissingResourcesWindow/Confirm"));
    DoubleTap("BuyMissingResourcesWindow/Confirm");
    EXPECT_TRUE(question->Answered().Result());
    // A purchase made twice would show as 3000 coins and 10 bricks.
    EXPECT_EQ(std::tuple(CoinsOf(play), AmountOf(play, CommodityType::Brick), GemsOf(play)),
              std::tuple(1500, 5, 1000 - total));
}

}
}
