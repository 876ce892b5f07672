/*  A player is killed again and again while he collects: from the server, the store's ledger, the preferences and the
    save. Each gift is his exactly once all the same.  */
#include "engine/files/Preferences.h"
#include "game/features/news/INewsProvider.h"
#include "game/features/news/NewsEntry.h"
#include "game/shop/iap/InAppPurchasesProcessor.h"
#include "game/shop/iap/OfferWallRewarder.h"
#include "play/Online.h"
#include "play/Purchases.h"
#include "play/Talents.h"

#include <chrono>
#include <iostream>
#include <sys/wait.h>
#include <unistd.h>

namespace Quillfen::Liftora {
namespace {

class GiftsTest : public Online {
protected:
    /*  Fills each place from which he has taken everything. The game must not run.  */
    void HandOut() {
        server.Post(profile, Json::Parse(Format(R"({{"id": "{0}", "type": "NewsMessage",
            "CurrenciesReward": [{{"type": "RavUrora", "amount": 1000}}]}})",
                                                ++letters)));
        if (LedgerSize() == 0) {
            const std::string purchase = Format(R"({{"dyn_bucks_1": "transaction {0}"}})", ++purchases);
            WriteSafely(LocalStore::LedgerPath(), BytesOf(purchase));
        }
        Preferences& preferences = ReadPreferencesAnew();
        if (!preferences.Has(profile + ".mvo"))
            preferences.Set(profile + ".mvo",
                            Format(R"({{"place": 2, "xp": 2, "names": ["a", "b", "c"], "EventId": "ParkRun",
                                        "RaceId": "race {0}"}})",
                                   ++races));
        if (!preferences.Has(OfferWallRewarder::preferenceKey)) {
            preferences.Set(OfferWallRewarder::preferenceKey, R"({"wall": 1000})");
            ++payments;
        }
        preferences.Write();
    }

    /*  Other processes have written them.  */
    static Preferences& ReadPreferencesAnew() {
        const FilePath folder = Folders::Persistent();
        Folders::Forget();
        Preferences::Shared();
        Folders::Use(folder);
        return Preferences::Shared();
    }

    /*  Takes the next thing that he is offered. False if there is nothing for the moment.  */
    bool TakeNext() {
        for (const char* const button : {"Done/Collect", "Answer/Take", "Answer/Read"})
            if (TapIfInReach(play, play.Find(button))) return true;
        if (GUIRoot::Windows().TopWindow()) {
            play.PressBack();
            play.Wait(0.6);
            return true;
        }
        const auto& news = play.Gym().Get<INewsProvider>();
        if (!news.HasUnreadMessages()) return false;
        Open(WindowTypes::NewsWindowType());
        const auto letters = news.GetNews();
        const auto unread = std::ranges::find(letters, false, [](const auto& letter) { return letter->isAcquired; });
        const auto place = static_cast<size_t>(unread - letters.begin()) + 1;
        const SceneObject* const list = play.Find("Letters/List"); // another window may have come first
        if (list && place < list->Children().size()) TapIfInReach(play, list->Children()[place]);
        return true;
    }

    void TakeAll() {
        for (const DateTime end = play.Now() + TimeSpan::FromSeconds(40); play.Now() < end;)
            if (!TakeNext()) play.Wait(5);
    }

    /*  Collects in a process of its own, which is killed at that moment.  */
    void CollectUntil(const std::function<bool()>& isMoment) {
        const pid_t child = fork();
        if (child == 0) {
            Guard("collecting", [this] {
                play.Start();
                play.WaitForGym(patience);
                TakeAll();
                std::raise(SIGKILL);
            });
            for (const std::string& line : play.log) std::cerr << line << "\n";
            _exit(1);
        }
        int status = 0;
        for (; waitpid(child, &status, WNOHANG) == 0; usleep(200))
            if (isMoment()) kill(child, SIGKILL);
        ASSERT_TRUE(WIFSIGNALED(status));
    }

    static bool IsInPreferences(std::string_view words) {
        return ReadText(Folders::Persistent() / "preferences.json").value_or("").find(words) != std::string::npos;
    }

    /*  Some keeper still has something for him.  */
    bool IsOwedAnything() {
        const Preferences& preferences = Preferences::Shared();
        return play.Gym().Get<INewsProvider>().HasUnreadMessages() || server.CountMessages(profile) > 0 ||
               LedgerSize() > 0 || preferences.Has(profile + ".mvo") ||
               preferences.Has(OfferWallRewarder::preferenceKey) || preferences.Has(OfferWallRewarder::paymentKey);
    }

    std::string profile;
    int letters = 0, purchases = 0, races = 0, payments = 0;
};

TEST_F(GiftsTest, WhoIsKilledAtAnyMomentOwnsEachOnce) {
    play.PutSave(Playthrough::SaveOf({.level = 18}));
    Enter();
    AddTalent(play); // at the end of his table he would learn no more
    profile = ProfileId();
    play.Quit();

    Random random(static_cast<uint64_t>(testing::UnitTest::GetInstance()->random_seed()));
    std::chrono::steady_clock::time_point end;
    // Any moment; and those in which a keeper has just forgotten its gift, and must have been right to do so.
    const std::function<bool()> moments[] = {[&] { return std::chrono::steady_clock::now() >= end; },
                                             [&] { return server.CountMessages(profile) == 0; },
                                             [] { return LedgerSize() == 0; }, [] { return !IsInPreferences(".mvo"); },
                                             [] { return !IsInPreferences("OfferWall"); }};
    for (int rounds = std::getenv("LONG_TESTS") ? 500 : 5; rounds > 0; --rounds) {
        play.StayAway(TimeSpan::FromHours(2));
        server.SetTime(play.Now());
        HandOut();
        end = std::chrono::steady_clock::now() + std::chrono::milliseconds(random.Whole(200, 1500));
        CollectUntil(moments[static_cast<size_t>(rounds) % std::size(moments)]);
    }
    ReadPreferencesAnew();
    int visits = 0;
    do { // the letters that he has read make room for others
        ASSERT_LT(++visits, 200);
        play.StayAway(TimeSpan::FromHours(2));
        Enter();
        TakeAll();
    } while (IsOwedAnything());
    play.Restart(); // and what he was promised is paid
    play.Wait(2);

    EXPECT_EQ(GemsOf(play), 5 + 12 * (purchases + 1) + 1000 * letters) << "the first purchase counts double";
    EXPECT_EQ(CoinsOf(play), 50 + 240 * races + 1000 * payments);
    EXPECT_EQ(TalentOf(play).Exp().Experience(), 2 * races);
    EXPECT_EQ(play.Gym().Get<InAppPurchasesProcessor>().PurchaseCount(), purchases);
}

}
}
