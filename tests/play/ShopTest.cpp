/*  The shop window, by touch.  */
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/shop/catalog/view/ShopWindow.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowSignals.h"
#include "play/Club.h"
#include "play/Guests.h"
#include "play/Pieces.h"
#include "play/Riches.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;

// Drives the shop as a player does, from the gym's button to a shelf, a card and the purchase, and
// compares coins, gems and goods before and after. OpenShelf takes this way through the button and
// needs a shelf that is unlocked; AskForShop comes in by request, with options that name an item.
// The cards are then found by the item's id, and most of the checks look at the tag, the foot or
// the place of such a card.
void OpenShelf(Playthrough& play, std::string_view name) {
    play.Tap("Hud.Shop");
    play.Tap(name);
    play.Wait(0.2);
}

// Copies the options into a shared pointer, so the caller may pass a temporary, as the tests below
// do.
void AskForShop(Playthrough& play, const ShopWindowOptions& options) {
    play.Gym().Get<Signals::WindowWithOptionsRequest>().Dispatch(WindowTypes::XShop(),
                                                                 std::make_shared<ShopWindowOptions>(options));
    play.Wait(0.6);
}

// Looks the item up in the data tables by its id; category and id must belong together, as the
// shelf is chosen by the first and the card by the second.
ShopWindowOptions OptionsFor(ShopItemType category, int kind) {
    ShopWindowOptions options;
    options.category = category;
    options.showEstateType = DataTables::Instance().GetEstateType(kind);
    return options;
}

TEST(ShopTest, TheNewestMachineIsInViewAndIsBoughtWhereItIsPlaced) {
    constexpr int sitUpBench = 4;
    Playthrough play;
    play.EnterAt(5);
    // Announces the level he has just been entered at, so that the items of this level count as
    // new. The window of rewards that follows has to be put away before the shop can be tapped.
    play.Gym().Get<Signals::LevelUpSignal>().Dispatch(5);
    play.Tap("idCollect");
    play.Wait(3);
    SetMoney(play, Coins(1000));

    play.Tap("Hud.Shop");
    play.Wait(0.6);
    play.Picture("shelves");
    EXPECT_TRUE(play.Sees("Categories/Equipment/Tag"));
    play.Tap("shopTabEquipment");
    play.Wait(0.2);
    play.Picture("machines");
    EXPECT_TRUE(CardOf(sitUpBench).Child("Tag")->IsActive());
    // Back from the shelf to the shelves: having looked at the new machine is enough to take the
    // mark off its category.
    play.PressBack();
    EXPECT_FALSE(play.Sees("Categories/Equipment/Tag"));

    play.Tap("shopTabEquipment");
    play.Wait(0.2);
    // The explanation is there while the finger stays down, so it is read before the finger is
    // lifted.
    play.PutFinger(*CardOf(sitUpBench).Child("Effect")->Child("Power"));
    play.Wait(0.7);
    play.Picture("power");
    EXPECT_TRUE(play.Reads("Shop.PowerMeaning"));
    play.LiftFinger();

    play.Tap(FootOf(sitUpBench, "Buy"));
    play.Wait(1);
    play.Picture("placing");
    // Buying only hands him the machine to place. The coins are still whole here and go when the
    // place is confirmed.
    EXPECT_EQ(CoinsOf(play), 1000);
    play.Tap("PlacementIcon(Clone)/Confirm");
    EXPECT_EQ(PiecesOf(play).GetEquipmentsCount({.estateTypeID = sitUpBench}), 1);
    EXPECT_LT(CoinsOf(play), 1000);
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST(ShopTest, NewDecorIsInViewWhenItsMarkGoes) {
    // The item and the level belong together: the mark is expected because this item is new at
    // exactly the level that is announced.
    constexpr int musicBox = 109, level = 12;
    Playthrough play;
    play.EnterAt(level);
    play.Gym().Get<Signals::LevelUpSignal>().Dispatch(level);
    play.Tap("idCollect");
    play.Wait(3);
    OpenShelf(play, "shopTabDecor");
    EXPECT_TRUE(CardOf(musicBox).Child("Tag")->IsActive());
    play.Tap(*CardOf(musicBox).Child("Picture")); // fails for a card that is out of view
}

TEST(ShopTest, ARequestShowsItsItemOrElseTheShelves) {
    Playthrough play;
    play.EnterAt(12);
    const DataTables& tables = DataTables::Instance();
    // The last machine, one from the middle and a piece of decor, so that the shelf has to be
    // scrolled by different lengths. The ids come from the tables, and the cards are found by
    // them.
    const std::pair<ShopItemType, int> wanted[] = {{ShopItemType::Equipment, tables.shopEquip.back().id},
                                                   {ShopItemType::Equipment, tables.shopEquip[6].id},
                                                   {ShopItemType::Decor, tables.shopDecor[7].id}};
    for (const auto& [category, kind] : wanted) {
        AskForShop(play, OptionsFor(category, kind));
        play.Picture(NameOf(category));
        play.Tap(*CardOf(kind).Child("Picture")); // fails for a card that is out of view
        // The first press leads from the shelf to the shelves, the second closes the shop.
        play.PressBack();
        play.PressBack();
        EXPECT_FALSE(play.Sees("XShop"));
    }

    // An item that cannot be shown must not leave an empty window: the request ends at the
    // shelves.
    AskForShop(play, OptionsFor(ShopItemType::SportEquipment, Kinds::roadTrainer)); // locked
    EXPECT_TRUE(play.Sees("XShop/Categories"));
    play.Tap("XShop/Bucks");
    play.WaitToRead("Bank.TabTickets");
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST(ShopTest, AMachineThatAGuestMissesIsOneTapAway) {
    Playthrough play;
    // True for a guest with an objective whose machine the gym does not own. Objectives without an
    // exercise give null and are passed over, and a guest without a quest counts as missing
    // nothing.
    const auto missesMachine = [&](const Handle<PersonVisitor>& guest) {
        if (!guest->VisitorQuest()) return false;
        return std::ranges::any_of(guest->VisitorQuest()->Objectives(), [&](const auto& objective) {
            const Exercise* const wish = objective->GetExercise();
            return wish && !PiecesOf(play).FindEquipment({.estateTypeID = wish->equipment->id});
        });
    };
    std::vector<Handle<PersonVisitor>> guests;
    // The list is empty at first, and none_of is true for an empty list, so the first round always
    // runs. Each further round starts the game afresh, and the guests of the round before are
    // replaced.
    for (int tries = 0; tries < 10 && std::ranges::none_of(guests, missesMachine); ++tries) { // wishes are drawn by lot
        play.Kill();
        play.EnterAt(12);
        play.Wait(30);
        guests = GuestsOf(play);
    }
    const auto guest = std::ranges::find_if(guests, missesMachine);
    // Ten rounds without such a guest end the test here, before the end iterator is used.
    ASSERT_NE(guest, guests.end());
    ASSERT_TRUE(play.Gym().Get<IPersonManager>().SelectCharacterRequest((*guest)->Id()));
    play.Wait(1);
    play.Picture("hint");
    play.Tap(play.Get("Wanted/Hint"));
    play.Wait(0.6);
    EXPECT_TRUE(play.Reads("shopTabEquipment") && play.Sees("XShop/Back"));
}

TEST(ShopTest, TheBankLeadsBackToTheShelf) {
    Playthrough play;
    play.EnterAt(13);
    OpenShelf(play, "shopTabEquipment");
    // The card's place on the screen stands for how far the shelf is scrolled. It is noted before
    // the visit to the bank and must be the same after it.
    const float left = CardOf(Kinds::treadmill).transform.Position().x;
    play.Tap("XShop/Coins");
    play.Wait(0.6);
    EXPECT_FALSE(play.Sees("XShop"));
    play.PressBack();
    play.Wait(1);
    // The cells belong to an open shelf, so this tells it from the overview of shelves, where he
    // would have to choose again.
    ASSERT_TRUE(play.Sees("XShop/Cells"));
    EXPECT_FLOAT_EQ(CardOf(Kinds::treadmill).transform.Position().x, left);
}

TEST(ShopTest, ALockedShelfSaysWhatOpensIt) {
    Playthrough play;
    play.EnterAt(3);
    play.Tap("Hud.Shop");
    // Each shelf is paired with the level that its message must name. The number is looked for
    // inside the text, so the wording may change.
    for (const auto& [shelf, level] : {std::pair("shopTabDecor", "5"), {"shopTabProEquip", "13"}}) {
        play.Tap(shelf);
        play.Wait(0.6);
        play.Picture(shelf);
        EXPECT_THAT(play.Read("ConfirmWnd"), HasSubstr(level));
        play.Tap("idOk");
        play.Wait(0.6);
    }
    // At level 13 the level is no longer what is lacking; the message now speaks of the sport
    // club, which has not been opened.
    play.EnterAt(13);
    play.Tap("Hud.Shop");
    play.Tap("shopTabSportResources");
    play.WaitToRead("unlockSportClubHeader");
}

TEST(ShopTest, AMachineOfWhichTheClubHasAllAsksForNoLargerClub) {
    constexpr int squatRack = 8;
    Playthrough play;
    play.EnterAt(8);
    Give(play, Coins(100'000));
    // Three copies are all that the club may have of this machine. The foot of its card must then
    // say so, and not promise more room in a larger club.
    for (int copy = 0; copy < 3; ++copy) BuyPiece(play, squatRack);
    OpenShelf(play, "shopTabEquipment");
    play.Picture("all-bought");
    EXPECT_TRUE(FootOf(squatRack, "Plenty").IsActive());
    EXPECT_FALSE(FootOf(squatRack, "GymSize").IsActive());
}

TEST(ShopTest, ASupplyIsSoldOnceForEachWait) {
    Playthrough play;
    play.EnterAt(13);
    Give(play, Coins(100'000));
    Give(play, RavUrora(1000));
    ASSERT_TRUE(RoomOf(play, RoomType::SportClub).TryUnlockRequest());
    // The building time is skipped and the result checked, because the sport shelves open only
    // with a club that is finished.
    ASSERT_EQ(RoomOf(play, RoomType::SportClub).TrySkipAsync().Result(), SkipResult::Skipped);
    play.Restart();
    OpenShelf(play, "shopTabProEquip");
    play.Picture("sport-machines");
    play.Tap("XShop/Back");
    SetMoney(play, Coins(100));
    SetMoney(play, RavUrora(10));
    play.Tap("shopTabSportResources");
    play.Wait(0.2);
    const CommodityType supply = DataTables::Instance().sportResources.front().id;
    // Reads supply, coins and gems anew at each call, in this order. With 100 coins and 10 gems at
    // the start, one purchase at 45 coins gives 1, 55, 10.
    const auto holdings = [&] { return std::array{AmountOf(play, supply), CoinsOf(play), GemsOf(play)}; };

    play.Tap(FootOf(0, "Buy"));
    play.Tap(FootOf(0, "Skip")); // the second half of a double tap
    play.Wait(1);
    play.Tap(FootOf(0, "Skip")); // a second tap a second later
    play.Picture("waiting");
    EXPECT_THAT(holdings(), ElementsAre(1, 55, 10));
    play.Wait(1);
    // By now the skip is meant, and it costs one gem: 10 becomes 9. The next purchase takes 45
    // coins again, from 55 to 10, which gives 2, 10, 9.
    play.Tap(FootOf(0, "Skip"));
    play.Wait(2);
    play.Tap(FootOf(0, "Buy"));
    EXPECT_THAT(holdings(), ElementsAre(2, 10, 9));

    // The wait has run out by itself, so no skip is paid for. The price is 45 and only 10 coins
    // are left, so the missing 35 are paid in gems: the coins fall to 0 and the gems below 9.
    play.Wait(61);
    play.Tap(FootOf(0, "Buy"));
    play.Tap("ConfirmWithBucks/btnConfirm");
    play.Wait(0.6);
    EXPECT_THAT(holdings(), ElementsAre(3, 0, Lt(9)));
    EXPECT_TRUE(FootOf(0, "Skip").IsActive());

    // With neither coins nor gems the confirmation leads on to the bank. Coming back must find the
    // shelf as it was, with the supply still for sale.
    SetMoney(play, RavUrora(0));
    play.Wait(61);
    play.Tap(FootOf(0, "Buy"));
    play.Tap("ConfirmWithBucks/btnConfirm");
    play.Tap("idAdd");
    play.Wait(0.6);
    EXPECT_FALSE(play.Sees("XShop"));
    play.PressBack();
    play.Wait(0.6);
    EXPECT_TRUE(FootOf(0, "Buy").IsActive()) << "he is back from the bank";
    EXPECT_THAT(play.errors, IsEmpty());
}

}

}
