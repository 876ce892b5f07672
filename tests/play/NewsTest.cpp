/*  The mailbox before the club, and its letters.  */
#include "game/features/news/INewsProvider.h"
#include "game/features/news/NewsEntry.h"
#include "game/services/server/Messaging.h"
#include "play/Online.h"
#include "play/Riches.h"

namespace Quillfen::Liftora {

namespace {

// Fetched anew at each call, so that after a Quit and an Enter the tests read the mailbox of the
// running game.
INewsProvider& NewsOf(Playthrough& play) { return play.Gym().Get<INewsProvider>(); }

TEST(NewsTest, EachGiftIsPaidOnceAndTheIconGoesWithTheLastLetter) {
    Playthrough play;
    play.EnterAt(3);
    const int coins = CoinsOf(play), gems = GemsOf(play);
    play.WaitToSee("MailboxIcon(Clone)");
    play.Wait(1);
    play.Picture("mailbox");
    play.Tap(play.Get("MailboxIcon(Clone)"));
    play.WaitToRead("News.TakeGift");
    play.Wait(0.6);
    play.Picture("letter");
    // The pixel is kept, so the second tap lands on the same spot even if the button is no longer
    // there. Together with the kill it shows that the 50 coins are saved at the first tap, and
    // only once.
    const Vector2 take = Spot(play.Get("Answer/Take")).Pixel();
    play.Tap(take);
    play.Tap(take);
    play.Kill(); // while the coins fly
    play.Enter();
    play.Wait(3);
    EXPECT_EQ(CoinsOf(play), coins + 50);

    play.Tap(play.Get("MailboxIcon(Clone)"));
    play.WaitToRead("idCollected");
    // The places are indices in the list's children, where ReadLetters too begins at 1; the letter
    // taken before the kill already reads as collected.
    for (const auto& [place, answer] : {std::pair(2, "News.TakeGift"), {3, "News.Read"}}) {
        play.Wait(0.6);
        play.Tap(*play.Get("Letters/List").Children()[place]);
        play.Tap(answer);
    }
    play.Picture("read");
    play.PressBack();
    play.Wait(3);
    play.Picture("empty");
    EXPECT_EQ(GemsOf(play), gems + 5);
    EXPECT_FALSE(play.Sees("MailboxIcon(Clone)"));
}

class PersonalNewsTest : public Online {};

TEST_F(PersonalNewsTest, ALetterFromTheServerOpensAtTheStartStaysAHundredMinutesAndPaysOnce) {
    Enter();
    // The letters that the game brings along are counted first, and the counts below are relative
    // to them.
    const size_t shipped = NewsOf(play).GetNews().size();
    // Unlike the next message this one has no id. It must not become a letter: the count below
    // leaves room for only one more than shipped.
    server.Post(ProfileId(),
                Json::Parse(R"({"type": "NewsMessage", "CurrenciesReward": [{"type": "Gold", "amount": 1}]})"));
    const auto deliver = [this] {
        server.Post(ProfileId(), Json::Parse(R"({"id": "sorry", "type": "NewsMessage", "ShowOnStartup": true,
        "Message": [{"Language": "Latin", "Text": "Salve"}, {"Language": "English", "Text": "Sorry {0}<color=red>"}],
        "CurrenciesReward": [{"Type": "Coins", "amount": -500}, {"type": "RavUrora", "amount": 7}]})"));
        Until("the next poll", [this] { return server.CountMessages(ProfileId()) == 1; });
    };
    deliver();
    // Of the two rewards only the 7 RavUrora are left; the entry with -500 coins must not take
    // anything from him.
    EXPECT_THAT(NewsOf(play).GetNews().front()->currenciesReward, testing::ElementsAre(RavUrora(7)));

    // The minutes add up: after 99 the letter is still there, after 101 and 102 it is gone, and
    // delivering it again must not bring it back.
    for (const auto& [minutes, isThere] : {std::pair(99, true), {2, false}, {1, false}}) {
        play.Quit();
        play.StayAway(TimeSpan::FromMinutes(minutes));
        Enter();
        if (isThere) {
            // The placeholder and the colour tag have to appear as they were written, neither
            // filled in nor obeyed.
            Until("the letter", [this] { return Shows("Sorry {0}<color=red>"); });
            play.Tap("News.TakeGift");
        } else {
            deliver(); // again, as a server does that was not told to delete it
        }
        EXPECT_EQ(NewsOf(play).GetNews().size(), shipped + isThere);
    }
}

TEST_F(PersonalNewsTest, AGiftWaitsOnTheServerWhileNothingIsSavedAndThenInTheMailbox) {
    Enter();
    const size_t shipped = NewsOf(play).GetNews().size();
    play.Gym().Get<Signals::ChangeSaveBehaviour>().Dispatch(SaveBehaviour::SaveDisabled, SaveBlockingContext::Tutorial);
    server.Post(ProfileId(), Json::Parse(R"({"id": "gift", "type": "NewsMessage", "CurrenciesReward":
        [{"type": "RavUrora", "amount": 500}]})"));
    Until("the letter", [&] { return NewsOf(play).GetNews().size() > shipped; });
    // Time for the game to delete the message on the server, if it wrongly did so without a save.
    play.Wait(2);
    for (const int days : {0, 1, 30}) {
        // The comparison is with 1 or 0: before the first restart the server still holds the gift,
        // later it does not. From then on the letter can only come from his own save, also 31 days
        // on.
        EXPECT_EQ(server.CountMessages(ProfileId()), days == 0);
        play.Quit();
        play.StayAway(TimeSpan::FromDays(days));
        Enter();
        Until("the letter", [&] { return NewsOf(play).GetNews().size() > shipped; });
        Until("the server to forget it", [this] { return server.CountMessages(ProfileId()) == 0; });
    }
    EXPECT_THAT(NewsOf(play).GetNews().front()->currenciesReward, testing::ElementsAre(RavUrora(500)));
}

}

}
