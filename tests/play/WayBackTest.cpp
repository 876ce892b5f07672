/*  Where the player is after a detour: he starts somewhere, goes through some windows, and closes what is left.  */
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/features/tutorials/TutorialSignals.h"
#include "game/gym/rooms/view/RoomsPresenter.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/shop/catalog/view/ShopWindow.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Club.h"
#include "play/Pieces.h"
#include "play/Purchases.h"
#include "play/Riches.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {

using namespace WindowTypes;
using Step = std::function<void(Playthrough&)>;

// Strings small steps together into detours through the windows and checks what is left at the end
// of each. A step is a function that gets the running playthrough; Open and Tap make one from an
// argument, the others are named in the table as they are. The test below walks the steps of a
// row, then closes the expected windows with the back key until the bare gym is left. All rows
// share one playthrough, so money and unfinished lessons pass from row to row, and a step that
// depends on money sets it first.
Step Open(WindowType type) {
    return [type](Playthrough&) { GUIRoot::Instance()->ShowWindow(type); };
}
// The closure keeps the view, not the characters. The literals in the table outlive it; a view of
// a temporary string would not.
Step Tap(std::string_view what) {
    return [what](Playthrough& play) { play.Tap(what); };
}
void Back(Playthrough& play) { play.PressBack(); }
void Bank(Playthrough&) { GUIRoot::Instance()->ShowBank(CurrencyType::Coins, "HUD"); }
// The question is put directly, with no purchase behind it. The step after it in the row gives the
// answer, idCancel or idAdd.
void LackGems(Playthrough&) {
    GUIRoot::Instance()->NeedMoneyMsg(ItemPrice(RavUrora(5)), /*spendBucksIfNecessary=*/false);
}
// Only the signal is sent, with the level he already has; the step itself does not raise it.
void NewLevel(Playthrough& play) { play.Gym().Get<Signals::LevelUpSignal>().Dispatch(play.Level()); }
// One step and not two, because the test waits a second after each step, and the bank would have
// had that time to close before the level came.
void BackAtANewLevel(Playthrough& play) {
    play.PressBack();
    NewLevel(play);
}
// The ban is lifted again here, or the back key of this row and of the later ones would meet it
// too. A bank that was merely postponed would be noticed: the one Back of the row would close it
// and leave the shop up, where the row expects nothing.
void BankThatIsHeldBack(Playthrough& play) {
    GUIRoot::Windows().PreventWindowClose(true);
    Bank(play);
    play.Wait(0.5);
    GUIRoot::Windows().PreventWindowClose(false);
}
void PickTreadmill(Playthrough& play) { PickInShop(play, Kinds::treadmill); }
// Both currencies are emptied before he picks the piece, so that neither can pay when he confirms
// it.
void PlaceWhatIsTooDear(Playthrough& play) {
    SetMoney(play, Coins(0));
    SetMoney(play, RavUrora(0));
    PickTreadmill(play);
    play.Tap("PlacementIcon(Clone)/Confirm");
}
// Only the coins are taken; RavUrora stay as the rows before have left them. The offer is made
// through the presenter, without a tap on the building, and needs the second to show its button.
void BuildWhatIsTooDear(Playthrough& play) {
    SetMoney(play, Coins(0));
    Handle(World::FindFirst<RoomsPresenterGame>())->OfferNextStage(RoomType::SportClub);
    play.Wait(1);
    play.Tap("UnlockWindow/Unlock");
}
// Needs a treadmill in the gym, since what FindEquipment returns is dereferenced at once.
void UpgradeWhatIsTooDear(Playthrough& play) {
    SetMoney(play, Coins(0));
    SetMoney(play, RavUrora(0));
    play.Tap(ActorOf(play, *PiecesOf(play).FindEquipment({.estateTypeID = Kinds::treadmill})).GetObject());
    play.Tap("idUpgrade");
    play.Wait(0.6);
    play.TapAlias("UpgradeButtonAvailable");
}
void HideAll(Playthrough&) { GUIRoot::HideWindows(); }
void LessonBegins(Playthrough& play) { play.Gym().Get<Signals::ForceTutorialStart>().Dispatch("TutorBuyDecorQuest"); }
// A blocking lesson that outlived its row would get in the way of the next one, so its end is
// awaited, for at most 60 seconds.
void LessonIsGivenUp(Playthrough& play) {
    const auto& lessons = play.Gym().Get<ILogicTutorial>();
    play.WaitUntil("its end", [&] { return !lessons.IsAnyBlockingTutorialRunning(); }, 60);
}
// Rows further up have emptied the wallet, so the money for the purchase is put back here.
void BuyBlock(Playthrough& play) {
    SetMoney(play, Coins(5000));
    SetMoney(play, RavUrora(500));
    ClubView(play).StartExpand();
    play.Wait(1);
    play.Tap("BuyWithResourcesView/btnBuy");
}
void HireTrainer(Playthrough& play) {
    SetMoney(play, Coins(5000));
    play.Tap("item_0/btnHire");
}

// The last column lists windows from the top down: after the refused purchase, Back closes the
// shop's question, then the bank must be in front, and the shop behind it. An empty list means
// that the way itself must end in the bare gym. A window that came back twice would fail the row,
// either as a wrong name or as one still up at the end.
TEST(WayBackTest, WhatADetourHasPutAwayComesBackOnce) {
    const struct {
        std::string_view name;
        std::vector<Step> way;
        std::vector<WindowType> then; /* each is closed by the back key */
    } rows[] = {
        {"from the gym", {Bank, Back}, {}},
        {"from the shop", {Open(XShop()), Bank, Back}, {XShop()}},
        {"a refused purchase", {Open(XShop()), Bank, Tap("Big/Buy"), Back}, {DynamicBankWindow(), XShop()}},
        {"a purchase", {Open(XShop()), Bank, Tap("Big/Buy"), Tap("TestStore.Buy"), CollectPurchase}, {XShop()}},
        {"no to a question in the bank",
         {Open(XShop()), Bank, LackGems, Tap("idCancel")},
         {DynamicBankWindow(), XShop()}},
        {"yes to a question in the bank",
         {Open(XShop()), Bank, LackGems, Tap("idAdd")},
         {DynamicBankWindow(), XShop()}},
        {"a question that leads to the bank", {Open(StorageWt()), LackGems, Tap("idAdd"), Back}, {StorageWt()}},
        {"a new level in the bank", {Open(XShop()), Bank, NewLevel, Tap("idCollect")}, {}},
        {"a new level as the bank closes", {Open(XShop()), Bank, BackAtANewLevel, Tap("idCollect")}, {}},
        {"a lesson that opens the shop over the bank", {Bank, Open(XShop()), Bank, Back}, {XShop()}},
        {"a lesson that opens the shop again", {Open(XShop()), Bank, Open(XShop())}, {XShop()}},
        {"a bank that may not open", {Open(XShop()), BankThatIsHeldBack, Back}, {}},
        {"a piece that was too dear, and no money for it",
         {PlaceWhatIsTooDear, Back},
         {XShop(), XShop()}}, // from its shelf to the list of shelves
        {"a piece that was too dear, by way of the bank",
         {PlaceWhatIsTooDear, Tap("ConfirmWithBucks/btnConfirm"), Tap("idAdd"), Back},
         {XShop(), XShop()}},
        {"a piece in his hand, and the bank", {PickTreadmill, Tap("Hud/Coins/Bank"), Back}, {XShop(), XShop()}},
        {"a building that was too dear", {BuildWhatIsTooDear, Tap("idAdd"), Back}, {Unlock()}},
        {"an upgrade that was too dear", {UpgradeWhatIsTooDear, Back}, {UpgradeEquipment()}},
        {"the connection is lost, and found again",
         {Open(XShop()), Open(CheckConnectionWindow()), Tap("CheckConnectionWindowView/Retry")},
         {XShop()}},
        {"everything is closed", {Open(XShop()), Bank, HideAll}, {}},
        {"from the headquarters, by way of a bank", {Open(HQ()), Tap("HQ.Staff"), Bank, Back}, {Trainers(), HQ()}},
        {"a new rank", {Open(HQ()), Tap("HQ/Achievements"), Open(RankLvlUp()), Back}, {RankAchievements(), HQ()}},
        {"from the guests by way of their wish for style to the decor",
         {Open(VisitorQuests()), Open(Style()), Tap("Decor/Buy"), Back},
         {XShop(), Style(), VisitorQuests()}},
        {"a report", {Open(Settings()), Tap("Contact/Write"), Back}, {Settings()}},
        {"a new level at the trainers", {Open(HQ()), Tap("HQ.Staff"), NewLevel, Tap("idCollect")}, {}},
        {"a lesson that begins at the trainers",
         {Open(HQ()), Tap("HQ.Staff"), LessonBegins, Tap("Trainers/BtnClose"), LessonIsGivenUp},
         {}},
        {"a block that is bought beside the guests' list", {Open(VisitorQuests()), BuyBlock}, {}},
        {"painting", {Open(DailyQuests()), Open(XShop()), Tap("Shop.Customize"), Back}, {}},
        {"a trainer who has been hired", {Open(HQ()), Tap("HQ.Staff"), HireTrainer}, {}},
    };
    Playthrough play;
    play.LeaveOpen("Decor");
    play.EnterAt(15);
    for (const auto& [name, way, then] : rows) {
        SCOPED_TRACE(name);
        for (const Step& step : way) {
            step(play);
            // Windows need time to open and close before the next tap can find its target.
            play.Wait(1);
        }
        for (const WindowType& window : then) {
            // A wrong window does not stop the row: the back key is still pressed, so the rest of
            // the order is reported as well.
            EXPECT_EQ(GUIRoot::Windows().GetCurrentType().Name(), window.Name());
            play.PressBack();
            play.Wait(1);
        }
        // This one ends the whole test, because a window left up would spoil the start of all
        // later rows.
        ASSERT_FALSE(GUIRoot::Windows().IsAnyUp());
    }
    EXPECT_THAT(play.errors, testing::IsEmpty());
}

}
}
