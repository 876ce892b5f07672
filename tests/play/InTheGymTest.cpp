/*  The sequences and couplings of a running gym.  */
#include "engine/Facts.h"
#include "game/core/config/DataTables.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/Transaction.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/features/tutorials/LogicTutorial.h"
#include "game/gym/persons/LogicPersonManagerGame.h"
#include "game/gym/persons/Selections.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/shop/iap/IapSignals.h"
#include "game/shop/offers/OfferSignals.h"
#include "game/shop/offers/SpecialOffersProvider.h"
#include "game/ui/input/Selector.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowTypes.h"
#include "play/Services.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;
using namespace Signals;
using Names = std::vector<std::string>;

// Stands in for the shop's offers: a test fills pending, and the gym finds one batch of offers
// there.
struct Offers : SpecialOffersProvider {
    bool AnyAvailable() const override { return !pending.empty(); }
    // The exchange hands the list over and leaves it empty, so a second fetch gets nothing until a
    // test fills pending again.
    std::vector<OfferType> FetchPendingOffers() override { return std::exchange(pending, {}); }
    // Whatever types are asked for, the answer is one offer of one coin. Only a handle goes out,
    // so the member has to own the offer, and it is mutable because this method is const.
    std::vector<Handle<SpecialOffer>> GetAvailableOffersByType(const std::vector<OfferType>&) const override {
        SpecialOfferSaveData row;
        row.offerInfo.inAppIds = {"coins_1"};
        row.offerInfo.contents.emplace_back().coins = 1;
        offer = binder->Create<SpecialOffer>(row);
        return {offer.get()};
    }
    std::vector<OfferType> pending;
    mutable Owned<SpecialOffer> offer;
};
struct Tutorials : LogicTutorial {
    // Starts nothing and only counts, which is how ClickThrough learns that the tutorials have had
    // their turn.
    void StartNeededSequences() override { ++starts; }
    bool IsAnyBlockingTutorialRunning() const override { return isBlocking; }
    int starts = 0;
    bool isBlocking = false;
};

void BindOffersAndTutorials(Context& gym) {
    // Bound under its own type too, so that a test can reach pending through Get<Offers>().
    gym.Bind<Offers, SpecialOffersProvider, IOffersProvider>();
    gym.Bind<Tutorials, ILogicTutorial>();
}

/*  Closes window after window until the tutorials have had their turn, and tells which they were.  */
Names ClickThrough(Playthrough& play) {
    Names seen;
    // The reference belongs to the gym of this moment. After a reload the counter has to be
    // fetched anew, as each call does here.
    int& starts = play.Gym().Get<Tutorials>().starts;
    // Waits before every look, so that a window has time to follow the last one. The limit of ten
    // ends the loop when windows keep coming; the test then fails on the names instead of running
    // on.
    for (play.Wait(0.1); starts == 0 && seen.size() < 10; play.Wait(0.1)) {
        const WindowType open = GUIRoot::Instance()->GetCurrentType();
        seen.emplace_back(ShortName(open.Name()));
        if (open == WindowTypes::LevelUp())
            play.Tap("idCollect");
        else if (open == WindowTypes::SpecialOffersWt())
            play.Tap("Switcher/Close");
        else if (open == WindowTypes::InApp())
            play.Gym().Get<InAppTransactionFailed>().Dispatch(nullptr);
        else
            play.Tap(open == WindowTypes::RateUs() ? "RateUs/BtnClose" : "idOk");
    }
    // Set back for the next call, which would otherwise end at once and see no windows.
    starts = 0;
    return seen;
}

TEST(InTheGymTest, OffersAndTheWordAboutVideosComeBeforeTheTutorials) {
    constexpr int videosBegin = 14;
    // At level 13 nothing is said, at 14 the offers come before the word about videos, at 16 that
    // word still comes, and at 14 with an earlier purchase it does not.
    const struct {
        int level;
        bool hasOffers;
        Names windows;
        bool hasPaid = false;
    } cases[] = {{videosBegin - 1, false, {}},
                 {videosBegin, true, {"SpecialOffersWt", "AdsStartPopUp"}},
                 {videosBegin + 2, false, {"AdsStartPopUp"}}, // he has come past it in one sitting
                 {videosBegin, false, {}, true}};
    for (const auto& each : cases) {
        Playthrough play;
        Json save = Playthrough::SaveOf({each.level});
        // Marks the word about videos as not yet told; without this the rows that expect
        // AdsStartPopUp would depend on what SaveOf writes.
        save.Find("PlayerProfile")->Find("data")->Set("alreadyShowAds", false);
        if (each.hasPaid) save.Set("InAppPurchases", Json::Parse(R"({"purchaseHistory": [{"inAppId": "gems"}]})"));
        play.PutSave(save);
        play.InGym([&](Context& gym) {
            BindOffersAndTutorials(gym);
            // Only the first gym gets offers. The reloaded one must have none, as the second pass
            // expects no window at all.
            if (each.hasOffers && play.GetGame().GameStateGameCount() == 0)
                gym.Get<Offers>().pending = {OfferType::Promo};
        });
        play.Enter();
        // The rows are built around 14, so a changed table fails here with a clear reason and not
        // in the window lists.
        ASSERT_EQ(DataTables::Instance().interstitialAdsConfig.globalSettings.startLevel, videosBegin);
        EXPECT_EQ(ClickThrough(play), each.windows);
        play.Gym().Get<ReloadGym>().Dispatch();
        play.WaitForNextGym();
        EXPECT_THAT(ClickThrough(play), IsEmpty()) << "he is told once";
    }
}

TEST(InTheGymTest, ANewLevelBringsItsWindowsOneAfterTheOther) {
    // RateUs needs all of it at once: level 19, a store address, no blocking tutorial and no
    // earlier rating. The third row has everything and shows the full order; the others each lack
    // one thing.
    const struct {
        PlayerProfileData player;
        bool inTutorial, hasOffers;
        Names windows;
        bool isInAStore = true;
    } cases[] = {
        {{.level = 18}, false, false, {"LevelUp"}},
        {{.level = 19}, false, false, {"LevelUp"}, false},
        {{.level = 19}, false, true, {"LevelUp", "RateUs", "SpecialOffersWt"}},
        {{.level = 19}, true, false, {"LevelUp"}},
        {{.level = 19, .alreadyRateUs = true}, false, true, {"LevelUp", "SpecialOffersWt"}},
    };
    for (const auto& each : cases) {
        Playthrough play;
        play.PutSave(Playthrough::SaveOf(each.player));
        play.InGym(BindOffersAndTutorials);
        if (each.isInAStore)
            play.Install("content/Settings/ServiceSettings.json", R"({"StoreUrl": "https://store.example"})");
        play.Enter();
        ASSERT_EQ(DataTables::Instance().balanceData.startLevels.showRateUs, 19);
        // Clears the windows of entering and sets the counter back, so that the next pass sees
        // just what the new level brings. The offers are filled in after it, or this pass would
        // use them up.
        ClickThrough(play);
        play.Gym().Get<Tutorials>().isBlocking = each.inTutorial;
        if (each.hasOffers) play.Gym().Get<Offers>().pending = {OfferType::Promo};
        play.Gym().Get<WindowRequestSignal>().Dispatch(WindowTypes::XShop()); // makes room
        play.Gym().Get<LevelUpSignal>().Dispatch(each.player.level);
        EXPECT_EQ(ClickThrough(play), each.windows);
    }
}

TEST(InTheGymTest, ANewLevelInterruptsNeitherPlacingNorARaceNorALessonsWindow) {
    Playthrough play;
    play.InGym(BindOffersAndTutorials);
    play.Enter();
    ClickThrough(play);
    // Each way takes a bool, so one function both begins and ends the busy state.
    const std::function<void(bool)> ways[] = {
        [](bool isBusy) { GUIRoot::Windows().states.inEditMode = isBusy; },
        [&](bool isBusy) { play.GetGame().isInMiniGame = isBusy; },
        [](bool isBusy) { GUIRoot::Windows().PreventWindowClose(isBusy); },
    };
    for (const auto& setBusy : ways) {
        setBusy(true);
        // Dispatched once, while he is busy. The LevelUp window expected after setBusy(false) must
        // come from this same signal, so it has to be kept and not dropped.
        play.Gym().Get<LevelUpSignal>().Dispatch(1);
        play.Wait(1);
        EXPECT_FALSE(GUIRoot::Windows().TopWindow());
        setBusy(false);
        EXPECT_THAT(ClickThrough(play), ElementsAre("LevelUp"));
    }
}

TEST(InTheGymTest, AWindowThatFailsToOpenDoesNotHoldTheTutorialsBack) {
    Playthrough play;
    play.InGym(BindOffersAndTutorials);
    play.Enter();
    ClickThrough(play);
    play.Gym().Get<LevelUpSignal>().Dispatch(1);
    // Hiding has to hit the moment when the window is on its way but not yet open; earlier or
    // later it would test something else.
    play.WaitUntil("the window", [] { return GUIRoot::Windows().IsOpening(); });
    GUIRoot::HideWindows();
    EXPECT_THAT(ClickThrough(play), IsEmpty());
}

TEST(InTheGymTest, APurchaseHoldsTheTutorialsBack) {
    Playthrough play;
    play.InGym(BindOffersAndTutorials);
    play.Enter();
    ClickThrough(play);
    play.Gym().Get<LevelUpSignal>().Dispatch(2);
    play.Frames(2);
    play.Gym().Get<WindowRequestSignal>().Dispatch(WindowTypes::InApp());
    // Had the tutorials started beside the open purchase window, the first look would have ended
    // the loop with an empty list.
    EXPECT_THAT(ClickThrough(play), ElementsAre("InApp"));
}

TEST(InTheGymTest, EverySaveThatIsWaitedForGetsItsAnswer) {
    struct BrokenPacker : SavePacker {
        Bytes Pack(const Json&) const override { throw std::runtime_error("oh no"); }
    };
    Playthrough play;
    Json old = Playthrough::SaveOf({});
    // A key that this game doesn't know. It must still be in the device's save after entering.
    old.Set("OfAnotherBuild", 7);
    play.InApp(UsePlace(SaveOrigin::Local, old));
    play.InApp(UsePlace(SaveOrigin::Remote, {}));
    play.Enter();
    SavePlace &device = play.App().Get<SavePlace>(SaveOrigin::Local),
              &server = play.App().Get<SavePlace>(SaveOrigin::Remote);
    EXPECT_EQ(UnpackSave(*device.bytes)["OfAnotherBuild"], Json(7));

    const auto block = [&](SaveBehaviour how) {
        play.App().Get<ChangeSaveBehaviour>().Dispatch(how, SaveBlockingContext::Tutorial);
    };
    const auto ask = [&](SaveType type) { play.Gym().Get<SaveRequested>().Dispatch(type); };
    using enum SaveBehaviour;
    // The steps share one game and build on each other: a full device and a broken packer stay so
    // for the steps after them.
    const struct {
        std::function<void()> before;
        bool succeeds;
        int writes, uploads;
    } steps[] = {
        {[] {}, true, 1, 1},
        {[&] { ask(SaveType::Soon), ask(SaveType::OnThisFrame), ask(SaveType::Immediate); }, true, 3, 3},
        {[&] { block(SaveDisabled), block(SaveDisabled), block(SaveEnabled); }, true, 0, 0},
        {[&] { block(SaveEnabled); }, true, 2, 2}, // with the one that was owed
        {[&] { device.isFull = true; }, false, 1, 1},
        {[&] { play.App().Bind<ISavePacker>().To<BrokenPacker>().Shared(); }, false, 0, 0},
        {[&] { play.GetGame().SwitchToReadOnly(); }, true, 0, 0},
    };
    for (const auto& step : steps) {
        SCOPED_TRACE(&step - steps);
        // Zeroed before step.before(), since the requests made there count too.
        device.writes = server.writes = 0;
        step.before();
        const auto transaction = std::make_shared<Transaction>();
        play.Gym().Get<TransactionalSaveRequested>().Dispatch(transaction);
        // The answer is awaited first; the short wait after it lets the remaining writes finish
        // before they are counted.
        EXPECT_EQ(transaction->Wait().Result(), step.succeeds);
        play.Wait(0.1);
        EXPECT_EQ(device.writes, step.writes);
        EXPECT_EQ(server.writes, step.uploads);
    }
}

TEST(InTheGymTest, AGuestOrAPersonaIsSelectedNeverBoth) {
    struct Persons : LogicPersonManagerGame {
        // Notes the id and agrees; the comma makes both fit in one return.
        bool SelectCharacterRequest(int id) override { return requests.push_back(id), true; }
        std::vector<int> requests;
    };
    struct Persona : Object, ISelectable {
        TypeKey SelectionType() const override { return KeyOf<PersonaSelectionType>(); }
        void OnChangeSelection(bool) override {}
    };
    Playthrough play;
    play.InGym([](Context& gym) { gym.Bind<Persons, ILogicPersonManager>(); });
    play.Enter();
    Persona talent;
    Persons& persons = play.Gym().Get<Persons>();
    Selector& selector = play.Gym().Get<Selector>();
    selector.Select(talent);
    // Selecting a persona asks the person manager for id -1, which no guest in this test has.
    EXPECT_THAT(persons.requests, ElementsAre(-1));
    // The two events differ only in their second argument: with false the persona stays selected,
    // with true it is let go.
    persons.characterSelectionEvent(5, false, false);
    EXPECT_TRUE(selector.IsSelected(talent));
    persons.characterSelectionEvent(5, true, false);
    EXPECT_FALSE(selector.IsSelected(talent));
}

TEST(InTheGymTest, WhatLeavesTheGameSaysWhatItShould) {
    Playthrough play;
    play.Install("content/Settings/AppSettingsData.json", R"({"SupportEmail": "help@gym.example"})");
    play.Enter();
    play.App().Get<LocallySavedData>().SetProfileId("p7");
    bool wasHandedOver = false;
    play.Gym().Get<ContactSupportRequest>().Dispatch({"Two stars", "a & b", true, true, [&] { wasHandedOver = true; }});
    // The ampersand has to arrive as %26, or it would end the body and begin another field of the
    // link.
    EXPECT_EQ(play.Logged("?subject=Two%20stars%3B%20Profile%20ID%3A%20p7%3B%20v." + Facts::Current().version +
                          "&body=a%20%26%20b"),
              1);
    play.WaitToRead("Links.FailedMessage"); // there is no mail program here
    play.Tap("idOk");
    // The callback is due even though no mail program took the message.
    EXPECT_TRUE(wasHandedOver);

    play.Gym().Get<SendLevelUpAnalytics>().Dispatch(2);
    EXPECT_EQ(
        play.Logged(
            "Coin balance = 200, Bucks balance = 10, Visitors available = 1, Juice bar = false, Sport club = false, "
            "Storage Exp level = 0, Gym Exp Level = 5, Sport Club Exp Level = 0"),
        1);
}

}

}
