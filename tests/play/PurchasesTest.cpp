/*  What is paid for arrives exactly once: every kind of product on every course that a purchase can take.  */
#include "play/Purchases.h"

#include "engine/BuildKind.h"
#include "game/core/saves/SaveHolder.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/storage/LocalSaveWorker.h"
#include "game/shop/bank/BankShopItem.h"
#include "game/shop/bank/LogicDynamicBank.h"
#include "game/shop/growthfund/GrowthFund.h"
#include "game/shop/iap/IapSignals.h"
#include "game/shop/iap/InAppPurchasesProcessor.h"
#include "game/shop/offers/IOffersProvider.h"
#include "platform/store/IAPManager.h"
#include "play/Riches.h"
#include "play/Windfalls.h"

#include <csignal>
#include <cstring>
#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

namespace Quillfen::Liftora {
namespace {

// What the shared test must know of a product: how to prepare for it, how to reach it and how to
// count what it gave. A new kind needs only a new entry in productKinds.
struct ProductKind {
    const char* name;
    void (*arrange)(Playthrough&);       /* before the start */
    void (*open)(Playthrough&);          /* goes from the gym to where it is sold */
    const char* price;                   /* the button there */
    int (*timesPaid)(Playthrough&);      /* -1 for anything but whole purchases */
    // TakeOutOfTables renames these. Left empty, as for the growth fund, none of its rows are
    // taken out.
    std::vector<const char*> names = {}; /* its row and its product in the tables */
    // Null skips the check; otherwise it returns whether the notes match the given state, paid or
    // not.
    bool (*isNoted)(Playthrough&, bool isPaid) = nullptr;
    const char* thanks = "InApp.Header";     /* what tells the player; none for a kind that is bought silently */
    bool outlivesItsRow = false;             /* what is noted of it stays when its row is gone */
    void (*replace)(Playthrough&) = nullptr; /* puts its successor there; null: another pack takes over its product */
};

// GoogleTest finds this by its name and prints the kind in failures, instead of the raw bytes of
// the struct.
void PrintTo(const ProductKind& kind, std::ostream* out) { *out << kind.name; }

// 1'040'000 coins at 520'000 each give 2, and 0 gives 0. A remainder gives -1, which equals no
// expected count, so half a payment fails as surely as a double one.
int WholeTimes(int amount, int each) { return amount % each == 0 ? amount / each : -1; }

/*  The next piggy bank has the same template, and is fuller.  */
void BeginNextPiggy(Playthrough& play) {
    // The old data is copied first, because the reset works on the object itself. Template, id and
    // end time are put back, and the amount is set to the last milestone.
    LogicProteinBankOffer& piggy = play.Gym().Get<LogicProteinBankOffer>();
    const ProteinBankOfferSaveModel before = piggy.data;
    piggy.ResetSaveData();
    piggy.data.offerTemplate = before.offerTemplate;
    piggy.data.saveData.id = before.saveData.id;
    piggy.data.saveData.offerEndTime = before.saveData.offerEndTime;
    piggy.data.saveData.currentCurrencyAmount = before.offerTemplate.rewardMilestones.back();
}

// The growth fund can only tell bought from not bought, so a second payment of it would show in
// PurchaseCount alone.
const ProductKind productKinds[] = {
    {"Pack",
     [](Playthrough& play) {
         UseOlderBanks(play);
         play.PutSave(Playthrough::SaveOf({.level = 6, .experienceFract = Decimal(0.5)}));
     },
     [](Playthrough& play) { play.Tap("Hud/Coins/Bank"); },
     "Packs/Real",
     [](Playthrough& play) { return WholeTimes(CoinsOf(play), 2 * 260'000); },
     {"coins_6"}},
    {"DynamicPack",
     [](Playthrough& play) { play.PutSave(Playthrough::SaveOf({.level = 6, .experienceFract = Decimal(0.5)})); },
     [](Playthrough& play) { play.Tap("Hud/Gems/Bank"); },
     "Big/Buy",
     [](Playthrough& play) {
         // The wrenches give the count, and the gems and coins must agree with it: 10 wrenches,
         // 320 gems and 8000 coins make 2, while 10 wrenches with 160 gems make -1.
         const int times = WholeTimes(AmountOf(play, CommodityType::Wrench), 5);
         return GemsOf(play) == times * 160 && CoinsOf(play) == times * 4000 ? times : -1;
     },
     {"dyn_bucks_welcome"},
     [](Playthrough& play, bool isPaid) {
         // The flag and the list must change together. Before payment, both must still be
         // untouched.
         const DynamicBankSaveData& bank = play.Gym().Get<LogicDynamicBank>().Data();
         return bank.firstPurchaseCompleted == isPaid && bank.collectedOneTimeItems.size() == (isPaid ? 1 : 0);
     },
     "InApp.Header",
     /*outlivesItsRow=*/true},
    {"Offer",
     [](Playthrough& play) {
         play.hasOffers = true;
         play.PutSave(Playthrough::SaveOf({.level = 8, .experienceFract = Decimal(0.5)}));
     },
     [](Playthrough& play) {
         // The offer may have opened by itself; the rail is tapped only if its price is not in
         // sight yet.
         if (!play.Sees("Price/Real")) play.Tap("RightRail/Promo");
     },
     "Price/Real",
     [](Playthrough& play) {
         const int times = WholeTimes(AmountOf(play, CommodityType::Wrench), 5);
         return CoinsOf(play) == times * 3000 ? times : -1;
     },
     {"first_friends", "offer_first_friends"},
     [](Playthrough& play, bool isPaid) { return play.Gym().Get<IOffersProvider>().AnyAvailable() != isPaid; }},
    {"PiggyBank",
     [](Playthrough& play) { play.PutSave(SaveWithPiggy(32, "saver_32", 70)); },
     [](Playthrough& play) {
         if (!play.Sees("Claim/InApp")) play.Tap("RightRail/PiggyBank");
     },
     "Claim/InApp",
     [](Playthrough& play) { return WholeTimes(GemsOf(play), 80); },
     {"saver_32", "piggy_big"},
     [](Playthrough& play, bool isPaid) {
         // A paid piggy bank goes on cooldown. After BeginNextPiggy the test expects none, because
         // the payment belongs to the one before.
         return play.Gym().Get<LogicProteinBankOffer>().Cooldowns().Has("saver_32") == isPaid;
     },
     nullptr,
     /*outlivesItsRow=*/false,
     BeginNextPiggy},
    {"GrowthFund", [](Playthrough& play) { play.PutSave(Playthrough::SaveOf({.level = 6})); },
     [](Playthrough& play) { play.Tap("RightRail/GrowthFund/Button"); }, "Side/Foot/Buy",
     [](Playthrough& play) { return play.Gym().Get<GrowthFund>().PremiumIsBought() ? 1 : 0; }},
};

// The order counts. The values are the test's parameters from 0 to Count, so Count stays last. The
// three courses from KilledAfterLedger to KilledBeforeConfirmation must stay together and in this
// order, since the number of the fatal save is worked out from their distance.
enum class Course {
    Bought,
    Cancelled,
    Refused,
    AnsweredLate,
    AnswerLost,
    AnswerLostAndNoLongerSold,
    AnswerLostAndReplaced,
    AnswerLostAndBoughtAgain,
    AnswerLostAndAnotherAskedFor,
    AnsweredDuringReload,
    AnsweredAtAFriends,
    DeliveredTwice,
    KilledAfterLedger,
    KilledAfterSave,
    KilledBeforeConfirmation,
    DiskFull,
    SavingBlocked,
    KilledWhileSavingIsBlocked,
    Count,
};

// One product kind on one course. SetUp prepares store, tables and save before the app starts,
// GoToQuestion brings the player to the store's question, and the helpers below make the answer
// come, fail or stay away. ExpectPaid then compares what he has with what he should have.
class PurchasesTest : public testing::TestWithParam<std::tuple<ProductKind, int>> {
protected:
    void SetUp() override {
        UseTroubledStore(play);
        kind.arrange(play);
    }

    void GoToQuestion() {
        play.Enter();
        play.Wait(0.5);
        kind.open(play);
        play.WaitToSee(kind.price);
        // Read before the tap, so that it can be compared with the price that the store's question
        // names.
        const std::string price = play.Read(kind.price);
        play.Tap(kind.price);
        play.WaitToRead("TestStore.Header");
        play.Wait(0.5);
        EXPECT_THAT(play.Read("Panel/Message"), testing::HasSubstr(price));
        EXPECT_EQ(play.Sees("Trouble/Refuse"), isForTesters);
    }
    // Does not wait for the store's question: after a lost answer, the purchase already held is
    // expected to arrive instead.
    void TapPrice() {
        kind.open(play);
        play.Tap(kind.price);
    }
    void LeaveWaitingWindow() {
        // A kind that is bought silently has no waiting window to leave.
        if (!kind.thanks) return;
        play.WaitToRead("InApp.Slow", 7);
        play.Picture("slow");
        play.Tap("Slow/Leave");
    }
    void BuyWithoutAnswer() {
        // With 0 answers, Deliver does nothing: the purchase stays in the ledger and the app does
        // not hear of it. Back at 1, a later delivery gets through.
        Store().answers = 0;
        play.Tap("TestStore.Buy");
        LeaveWaitingWindow();
        Store().answers = 1;
    }
    // Has the held purchases delivered now, without a new start.
    void AnswerNow() { play.App().Get<IIapStore>().DeliverPendingProducts(); }
    void ExpectThanks() {
        if (!kind.thanks) {
            // There is nothing to wait for when a kind is silent, so the time in which a late
            // answer may come is simply let pass.
            play.Wait(LocalStore::lateAnswerSeconds + 2);
            if (play.Reads("InApp.Header")) CollectPurchase(play); // a later start has delivered it
            return;
        }
        play.WaitToRead(kind.thanks, LocalStore::lateAnswerSeconds);
        CollectPurchase(play);
    }
    // Messages may follow one another. They are confirmed until none is up, as the end of the test
    // allows none.
    void ExpectMessage(std::string_view key) {
        play.WaitToRead(key);
        play.Wait(0.5);
        play.Picture("message");
        while (play.IsMessageUp()) play.Tap("Message/Confirm");
    }
    // The ledger's keys are product ids. It must hold a purchase already, so this comes after
    // BuyWithoutAnswer.
    static std::string LedgerProduct() {
        return Json::Parse(ReadText(LocalStore::LedgerPath()).value()).Members().begin()->first;
    }
    /*  The pack sells the product that the store holds.  */
    Owned<BankShopItem> MakePackOfSameProduct() {
        BankItemConfig row;
        row.name = "bank_coins_1";
        row.iapProductId = LedgerProduct();
        // Seven coins fit no kind's count, so ExpectPaid fails if the held purchase is paid out as
        // this pack.
        row.coins = 7;
        Owned<BankShopItem> pack = Make<BankShopItem>(row);
        play.Gym().Inject(*pack);
        return pack;
    }
    /*  Removes the product as a remote configuration might. With a successor, that pack is then sold under its
        product.  */
    void TakeOutOfTables(std::string_view successor = "none") {
        const std::string product = LedgerProduct();
        for (const char* const file : {"Bank_", "DynamicBankConfig", "offers", "ProteinBankOfferConfig"}) {
            const std::string path = Format("content/BalanceTables/{0}.json", file);
            std::string text = ReadText(path).value();
            // The quotes are part of the search, so only whole strings match: "coins_6" leaves
            // "dyn_coins_6" alone. The replacement begins behind the opening quote.
            for (const char* const name : kind.names)
                for (size_t at = 0; (at = text.find(Format("\"{0}\"", name))) != std::string::npos;)
                    text.replace(at + 1, std::strlen(name), "gone");
            // This must come after the renaming. The successor gets the held product's id, which
            // would otherwise be renamed to "gone" along with the old row.
            const std::string sold = Format(R"("InAppId": "{0}")", successor);
            if (const size_t at = text.find(sold); at != std::string::npos)
                text.replace(at, sold.size(), Format(R"("InAppId": "{0}")", product));
            play.Install(path, text);
        }
    }
    void BlockSaving(SaveBehaviour behaviour) {
        play.Gym().Get<Signals::ChangeSaveBehaviour>().Dispatch(behaviour, SaveBlockingContext::Tutorial);
    }
    /*  Buys in a process of its own, which dies when the purchase is about to make the save with that number, or to be
        confirmed if it has made them all.  */
    void BuyAndDieBeforeSave(int number) {
        // The child works on a copy of this process's memory, so its death leaves play here as it
        // was. Only what it wrote to files remains, as after a real crash.
        if (const pid_t child = fork(); child != 0) {
            int status = 0;
            ASSERT_EQ(waitpid(child, &status, 0), child);
            ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL);
            return;
        }
        Guard("the purchase", [&] { BuyUntilSave(number); });
        // Reached only if nothing killed the child. The parent then sees an ordinary exit and
        // fails; _exit keeps the child from running the rest of the tests.
        _exit(1);
    }
    void BuyUntilSave(int number) {
        GoToQuestion();
        // If fewer saves come than the number asks for, the confirmation is fatal instead.
        Store().diesBeforeConfirming = true;
        int saves = 0;
        play.Gym().Get<Signals::SaveReady>().AddListener(&play.Gym(), [&saves, number](auto...) {
            // Saves made while the ledger is still empty do not count; they have nothing to do
            // with the purchase.
            if (LedgerSize() == 1 && ++saves == number) std::raise(SIGKILL);
        });
        play.Tap("TestStore.Buy");
        play.Wait(1);
    }

    // Compares three things: the goods, the notes and the processor's own count. Notes are left
    // out when they went with their row, and a replaced product must count as not yet bought.
    void ExpectPaid(int times) {
        EXPECT_EQ(kind.timesPaid(play), times);
        if (kind.isNoted && (isSold || kind.outlivesItsRow)) EXPECT_TRUE(kind.isNoted(play, times > 0 && !isReplaced));
        EXPECT_EQ(play.Gym().Get<InAppPurchasesProcessor>().PurchaseCount(), times);
    }
    TroubledStore& Store() { return play.App().Get<TroubledStore>(); }

    // Members are initialised in the order of their declaration: course before isForTesters, that
    // before build, and build before play. Moving one would let another read a value that is not
    // there yet.
    const ProductKind& kind = std::get<0>(GetParam());
    const Course course = static_cast<Course>(std::get<1>(GetParam()));
    const bool isForTesters = course == Course::Refused || course == Course::AnsweredLate;
    const engine::BuildKind build{isForTesters};
    bool isSold = true, isReplaced = false;
    Playthrough play;
};

TEST_P(PurchasesTest, EndsPaidOnceOrNotAtAll) {
    using enum Course;
    // The three killed courses go to the question inside the child process, so the app is not
    // started here before.
    if (course < KilledAfterLedger || course > KilledBeforeConfirmation) GoToQuestion();

    switch (course) {
    case Bought: {
        // The place is taken before the first tap, since the button goes away with it. The other
        // three taps hit whatever has come up there.
        const Vector2 buy = Spot(play.Get("Buttons/Buy")).Pixel();
        for (int tap = 0; tap < 4; ++tap) { // a hasty hand takes no thanks away
            play.Tap(buy);
            play.Wait(0.2);
        }
        ExpectThanks();
        break;
    }
    case DeliveredTwice:
        // The store reports the same purchase twice; it must still be paid once.
        Store().answers = 2;
        play.Tap("TestStore.Buy");
        ExpectThanks();
        break;
    case Cancelled: play.PressBack(); break;
    case Refused:
        play.Tap("TestStore.Refuse");
        ExpectMessage("InAppPurchaseFailureReasonPaymentDeclinedHeader");
        break;
    case AnsweredLate:
        play.Tap("TestStore.Delay");
        LeaveWaitingWindow();
        // Leaving the waiting window must neither pay nor lose the purchase: nothing has come yet,
        // and then it does.
        ExpectPaid(0);
        ExpectThanks();
        break;
    case AnswerLost:
        BuyWithoutAnswer();
        play.Restart(TimeSpan::FromDays(30)); // whatever it was has run out
        ExpectThanks();
        break;
    case AnswerLostAndNoLongerSold:
        BuyWithoutAnswer();
        // Tells ExpectPaid to skip the notes that went with the row. The tables are changed
        // between quitting and the next start, when the ledger already names the product.
        isSold = false;
        play.Quit();
        TakeOutOfTables();
        play.Enter();
        ExpectThanks();
        break;
    case AnswerLostAndReplaced:
        BuyWithoutAnswer();
        // Only a kind with a replace function counts as replaced. It works on the running gym and
        // so comes before Quit; for the others, another pack takes over the product in the tables.
        isSold = isReplaced = kind.replace;
        if (kind.replace) kind.replace(play);
        play.Quit();
        if (!kind.replace) TakeOutOfTables("dyn_coins_1");
        play.Enter();
        ExpectThanks();
        break;
    case AnswerLostAndBoughtAgain:
        BuyWithoutAnswer();
        TapPrice();
        ExpectThanks();
        break;
    case AnswerLostAndAnotherAskedFor: {
        BuyWithoutAnswer();
        const Owned<BankShopItem> another = MakePackOfSameProduct();
        // The first request brings the earlier purchase instead of a new one. The second reaches
        // the store's question, which shows that the product is free again; going back leaves the
        // count at 1.
        play.Gym().Get<Signals::TryToBuyInAppItem>().Dispatch(another.get(), {});
        ExpectMessage("InApp.EarlierArrived");
        ExpectThanks();
        ExpectPaid(1);
        play.Gym().Get<Signals::TryToBuyInAppItem>().Dispatch(another.get(), {});
        play.WaitToRead("TestStore.Header");
        play.Wait(0.5);
        play.PressBack();
        break;
    }
    case AnsweredDuringReload:
        BuyWithoutAnswer();
        play.Gym().Get<Signals::ReloadGym>().Dispatch();
        // The answer is to come in the gap, when the save has been read but the new gym does not
        // stand yet.
        play.WaitUntil("the save is read", [&] { return play.App().Get<SaveHolder>().HasSnapshot(); });
        AnswerNow();
        play.WaitForNextGym();
        ExpectThanks();
        break;
    case AnsweredAtAFriends:
        BuyWithoutAnswer();
        play.GoToZida();
        play.WaitForNextGym();
        AnswerNow();
        play.Wait(1);
        // At a friend's, the purchase must neither show itself nor bring up the player's own shop
        // buttons. It is thanked for after his return.
        EXPECT_THAT(play.TextsOverGym(), testing::IsEmpty());
        EXPECT_FALSE(play.Sees("Hud/Gems/Bank") || play.Sees("RightRail/Promo") || play.Sees("RightRail/PiggyBank") ||
                     play.Sees("GrowthFund/Button"));
        play.Gym().Get<Signals::RestoreLiftora>().Dispatch();
        play.WaitForNextGym();
        ExpectThanks();
        break;
    case KilledAfterLedger:
    case KilledAfterSave:
    case KilledBeforeConfirmation:
        // KilledAfterLedger gives 1, KilledAfterSave 2 and KilledBeforeConfirmation 3.
        BuyAndDieBeforeSave(1 + static_cast<int>(course) - static_cast<int>(KilledAfterLedger));
        ASSERT_EQ(LedgerSize(), 1u);
        play.Enter();
        // In the first course nothing was saved, so this start pays and thanks. In the other two
        // the goods are in the save already, and a message only tells of them.
        course == KilledAfterLedger ? ExpectThanks() : ExpectMessage("InApp.Arrived");
        break;
    case DiskFull: {
        const FilePath obstacle = LocalSaveWorker::SaveFullPath().string() + ".tmp";
        // A directory stands where the save's temporary file should go, so writing fails. The one
        // inside it keeps it from being removed like an empty one.
        std::filesystem::create_directories(obstacle / "full");
        play.Tap(play.Get("Buttons/Buy"));
        play.Tap("Message/Confirm"); // that nothing can be saved
        ExpectMessage("InApp.Kept");
        std::filesystem::remove_all(obstacle);
        // The obstacle is gone, yet the purchase is not paid in this run; it waits for the next
        // start.
        play.Wait(6);
        ExpectPaid(0);
        play.Kill();
        // The failed saving may leave errors. They are dropped, so that the last check judges only
        // what follows.
        play.errors.clear();
        play.Enter();
        ExpectThanks();
        break;
    }
    case SavingBlocked:
    case KilledWhileSavingIsBlocked:
        BlockSaving(SaveBehaviour::SaveDisabled);
        play.Tap("TestStore.Buy");
        ExpectThanks();
        ExpectPaid(1);
        // The goods are handed out but not saved, so the store must go on holding the purchase;
        // confirming it now could lose it.
        ASSERT_EQ(LedgerSize(), 1u);
        if (course == SavingBlocked) {
            BlockSaving(SaveBehaviour::SaveEnabled);
        } else {
            // This start reads a save without the goods, and the ledger delivers them again. He is
            // thanked twice, but the save ends with one payment.
            play.Enter();
            ExpectThanks();
        }
        break;
    case Count: break;
    }

    const int times = course == Cancelled || course == Refused ? 0 : 1;
    play.Wait(0.5);
    EXPECT_EQ(play.Sees(kind.price), times == 0); // who does not buy is back where he came from
    EXPECT_FALSE(play.Reads("InApp.Waiting") || play.Reads("InApp.Header") || play.IsMessageUp());
    ExpectPaid(times);
    // Empty either way: what was paid is confirmed, and what was cancelled or refused was not
    // entered or did not stay.
    EXPECT_EQ(LedgerSize(), 0u);
    // The new start shows what really reached the disk, and that nothing is delivered a second
    // time.
    play.Enter(); // without the save of quitting
    play.Wait(0.5);
    ExpectPaid(times);
    EXPECT_THAT(play.errors, testing::IsEmpty());
    if (course == Bought) EXPECT_THAT(play.warnings, testing::IsEmpty());
}

// 5 kinds on 18 courses make 90 tests; Range leaves out its end, Count.
INSTANTIATE_TEST_SUITE_P(EveryKind, PurchasesTest,
                         testing::Combine(testing::ValuesIn(productKinds),
                                          testing::Range(0, static_cast<int>(Course::Count))),
                         [](const auto& each) {
                             // Gives names such as "PackBought", which must differ from one
                             // another.
                             return Format("{0}{1}", std::get<0>(each.param).name,
                                           NameOf(static_cast<Course>(std::get<1>(each.param))));
                         });

// An offer and a pack share a product. He asks for the offer and leaves it, once by going back and
// once by a new start, then buys the pack and loses the answer. The next start must pay the pack
// and leave the offer for sale.
TEST(LedgerTest, ALostPurchaseIsOfWhatWasAskedForLast) {
    for (const bool isKilled : {false, true}) {
        Playthrough play;
        UseTroubledStore(play);
        UseOlderBanks(play);
        // Gives the offer the product of the coin pack, so that the product alone does not tell
        // which of the two was bought.
        ChangeTable(play, "offers.json", R"("inapps": ["offer_first_friends"])", R"("inapps": ["coins_6"])");
        play.hasOffers = true;
        play.PutSave(Playthrough::SaveOf({.level = 8, .experienceFract = Decimal(0.5)}));
        play.Enter();
        play.Wait(0.5);
        play.Tap("Price/Real");
        play.WaitToRead("TestStore.Header");
        play.Wait(0.5);
        if (isKilled)
            play.Enter();
        else
            play.PressBack();
        play.Wait(1);
        // The offer may come up again by itself and would lie over the bank's button.
        while (play.Sees("Price/Real")) {
            play.PressBack();
            play.Wait(0.5);
        }

        // Set only now, because the setting belongs to the store of the running app, and a new
        // start makes another that answers.
        play.App().Get<TroubledStore>().answers = 0;
        play.Tap("Hud/Coins/Bank");
        play.Tap("Packs/Real");
        play.WaitToRead("TestStore.Header");
        play.Tap("TestStore.Buy");
        play.WaitToRead("InApp.Slow", 7);
        play.Enter();
        CollectPurchase(play);
        // Exactly the pack's coins; the offer would have brought a different sum.
        EXPECT_EQ(CoinsOf(play), 2 * 260'000);
        EXPECT_TRUE(play.Gym().Get<IOffersProvider>().AnyAvailable());
        EXPECT_THAT(play.errors, testing::IsEmpty());
    }
}

TEST(LedgerTest, AStoreInTroubleKeepsEveryPurchaseForTheFirstStartWithoutAny) {
    using enum TroubledStore::Trouble;
    Playthrough play;
    auto trouble = None;
    // Runs at each start and takes trouble by reference, so changing the variable between two
    // starts is enough to change the store.
    play.InApp([&](Context& app) {
        app.Bind<IStoreService>().To(Make<TroubledStore>(trouble)).Shared();
        app.Bind<IIapStore>().To(Make<AndroidInAppStore>()).Shared();
    });
    play.hasOffers = true;
    play.PutSave(Playthrough::SaveOf({.level = 8, .experienceFract = Decimal(0.5)}));
    const std::string ledger = R"({"dyn_bucks_1": "a", "offer_first_friends": "b", "offer_fresh_coins": "c"})";
    // The ledger is written before the first start, as if three purchases had been left over from
    // earlier.
    WriteSafely(LocalStore::LedgerPath(), Bytes(ledger.begin(), ledger.end()));

    for (const auto each : {SignedOut, FetchFails}) {
        trouble = each;
        play.Start();
        play.WaitForGym(30);
        play.Wait(1);
        // Only the signed-out store counts as not logged in; a failed fetch is a different
        // trouble.
        EXPECT_EQ(play.App().Get<IIapStore>().NotLoggedIn(), each == SignedOut);
        EXPECT_FALSE(play.Sees("RightRail/Promo"));
        if (each == FetchFails) { // it cannot tell whether that product is paid for already
            play.Tap("Hud/Gems/Bank");
            play.Tap("Big/Buy");
            play.WaitToRead("inAppPurchaseNotAvailableHeader");
        }
        // Neither trouble may use up or drop a purchase, and the failed attempt to buy may not add
        // one.
        EXPECT_EQ(LedgerSize(), 3u);
        play.Quit();
    }
    trouble = None;
    play.Enter();
    // Each of the three purchases is thanked for in a window of its own, and they come one after
    // another.
    for (int thanks = 0; thanks < 3; ++thanks) CollectPurchase(play);
    EXPECT_EQ(play.Gym().Get<InAppPurchasesProcessor>().PurchaseCount(), 3);
    EXPECT_EQ(LedgerSize(), 0u);
    EXPECT_THAT(play.errors, testing::IsEmpty());
}

}
}
