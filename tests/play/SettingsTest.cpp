/*  The settings window and what it leads to: legal texts, consent, problem reports; and the question for a rating.  */
#include "engine/interface/widgets/Text.h"
#include "game/core/audio/Sound.h"
#include "game/core/localization/Loc.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/services/legal/IUserLegal.h"
#include "game/services/legal/LegalCommands.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"
#include "platform/reports/IUserReporting.h"
#include "platform/system/Platform.h"
#include "play/Playthrough.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {

namespace {

using namespace testing;

// Plays the settings window, the legal questions, the problem report and the rating through taps
// on a running game, then checks the result in texts, services and written files. GoogleTest
// builds a new fixture for each test, so each has its own Playthrough, and what must last is
// checked after play.Restart(). The helpers fetch their services from the gym of the moment, so
// they need a gym that has been entered. Waits stand between taps because windows take time to
// come and go.
class SettingsTest : public Test {
protected:
    void Open() {
        play.Tap("TopRight/Settings");
        play.Wait(0.6);
    }
    // Sends the request straight to the gym's signal, for windows that the settings button does
    // not lead to.
    void Open(WindowType window) {
        play.Gym().Get<Signals::WindowRequestSignal>().Dispatch(window);
        play.Wait(0.6);
    }
    // Finds the language by the name shown in the list, so it must be spelt as the list spells it.
    // An ASSERT that fails in here ends this helper but not the test that called it.
    void Choose(std::string_view language) {
        Open();
        play.Tap("Tabs/Language");
        play.Wait(0.3);
        play.Picture("languages");
        const std::vector<Text*> names = play.Get("Languages").GetAllBelow<Text>();
        const auto name = std::ranges::find(names, language, &Text::Shown);
        ASSERT_NE(name, names.end());
        // Read before the tap, while the old language is still the current one. Another gym is
        // awaited only if the language really changes; tapping the current one would leave that
        // wait with nothing to wait for.
        const bool isNew = Loc::Instance().CurrentLanguageInfo().localizedName != language;
        play.Tap(**name);
        if (isNew) play.WaitForNextGym();
    }
    // Fetched at each call rather than kept, because the tests use it on both sides of a restart.
    IUserLegal& Legal() { return play.Gym().Get<IUserLegal>(); }

    Playthrough play;
};

TEST_F(SettingsTest, ChoicesOutlastARestart) {
    play.Enter();
    Open();
    play.Picture("general");
    for (const char* const absent : {"Small/Restore", "Contact/Online", "Accounts/People"})
        EXPECT_FALSE(play.Sees(absent)) << absent;
    // Music alone is switched. The sound, which must still be on after the restart, shows that the
    // two are saved apart.
    play.Tap("Music/Toggle");
    play.Tap("Settings/BtnClose");
    Choose("العربية");

    play.Restart();
    EXPECT_FALSE(Sound::Instance()->MusicOn());
    EXPECT_TRUE(Sound::Instance()->SoundOn());
    EXPECT_EQ(Loc::Instance().CurrentLanguageInfo().Code(), "ar");
    // This is a real change from Arabic, so Choose waits for the next gym before the header is
    // read in English.
    Choose("English");
    EXPECT_EQ(Loc::Get("Settings.Header"), "Settings");
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(SettingsTest, HeReadsTheFinePrintAndIsShownALinkThatDoesNotOpen) {
    // Installed before the game is entered, so that the address is known and can be looked for in
    // the failure message below.
    play.Install("content/Settings/AppSettingsData.json", R"({"Website": "https://gym.example"})");
    play.Enter();
    Open();
    play.Tap("Tabs/Privacy");
    play.Wait(0.3);
    play.Picture("privacy");
    // Fails if either is seen. No consent has been given in this test, so there is nothing to
    // revoke.
    EXPECT_FALSE(play.Sees("Links/Ads") || play.Sees("Privacy/Revoke"));
    play.Tap("Links/Policy");
    play.Wait(0.5);
    play.Picture("policy");
    EXPECT_EQ(play.Read("LegalText/Card"), Loc::Get("PrivacyPolicyText")) << "without the line of its version";

    play.PressBack(); // puts the text away, not the window
    play.Wait(0.5);
    // This tap also proves the step before it: the link can be reached only if the settings window
    // is still open behind the text.
    play.Tap("Links/Terms");
    play.Wait(0.5);
    EXPECT_EQ(play.Read("LegalText/Card"), Loc::Get("TermsOfUseText"));
    play.Tap("LegalText/Ok");
    play.Wait(0.5);
    play.Tap("Tabs/Credits");
    play.Wait(0.3);
    play.Picture("credits");
    play.Tap("Settings.Website");
    play.WaitToRead("Links.FailedMessage");
    // Only the end is compared, since the message puts its own words before the address.
    EXPECT_THAT(play.Texts(), Contains(EndsWith("https://gym.example")));
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(SettingsTest, AReportThatFailsCanBeSentAgainAndHeIsToldWhereItLies) {
    const FilePath reports = play.folder / "reports";
    // A plain file under the name of the reports folder keeps the folder from being made, so the
    // first sending must fail.
    WriteSafely(reports, BytesOf("in the way"));
    play.Enter();
    play.Picture("gym");
    Open();
    play.Tap("Settings.Help");
    play.Tap("Words/Summary");
    // The blanks at both ends must go, while the dots and the slash stay in the summary as text.
    // The report must still land directly in the reports folder, where it is looked for below.
    play.Type(" ../Stuck ");
    play.Tap("Words/Description");
    play.Type("The door jams");
    play.Tap("Words/Category");
    play.Wait(0.3);
    play.Picture("categories");
    play.Tap("UserReport.CategoryIdea");
    play.Tap("Save/Switch");
    play.Wait(0.3);
    play.Picture("report");
    play.Tap("idSubmit");
    play.WaitToRead("idUserReportError");
    play.Picture("failed");

    // The path has to be free before the second tap. The test then waits until the form offers its
    // button again, and types nothing anew: the later checks read the words of the first attempt.
    remove(reports);
    play.WaitToRead("idSubmit", 11);
    play.Tap("idSubmit");
    play.WaitToRead("UserReport.KeptMessage");
    play.Wait(0.5);
    play.Picture("kept");
    // The first entry is the report itself: until just now a file stood at this path, so no older
    // report can lie here.
    const FilePath folder = std::filesystem::directory_iterator(reports)->path();
    EXPECT_THAT(play.Texts(), Contains(EndsWith(folder.string())));
    EXPECT_FALSE(play.Reads("idTitleReport"));

    const Json report = Json::ReadFile(folder / "report.json");
    EXPECT_EQ(report["Summary"].Text(), "../Stuck");
    EXPECT_EQ(report["Fields"]["Category"].Text(), Loc::Get("UserReport.CategoryIdea"));
    // The game adds its own lines in a bracket after the player's words. Only their beginning is
    // compared, as the rest differs from run to run.
    EXPECT_THAT(report["Fields"]["Description"].Text(), StartsWith("The door jams[\nProfileId: "));
    EXPECT_THAT(ReadText(folder / "Save.txt").value(), HasSubstr("PlayerProfile"));
    // The client id must not leave with a report, neither in its fields nor inside the copy of the
    // save.
    for (const char* const file : {"report.json", "Save.txt"})
        EXPECT_THAT(ReadText(folder / file).value(), Not(HasSubstr(play.App().Get<LocallySavedData>().ClientId())));

    play.Tap("idOk");
    // Empties the place, so that the first entry found below is the second report. This one is
    // sent without touching the switch for the save.
    remove_all(reports);
    Open(WindowTypes::UserReportWindowType());
    play.Tap("idSubmit");
    play.WaitToRead("UserReport.KeptMessage");
    EXPECT_FALSE(exists(std::filesystem::directory_iterator(reports)->path() / "Save.txt")) << "only when he ticks it";
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(SettingsTest, ASilentReportTakesTheSaveAndShowsNothingWhetherItFailsOrNot) {
    const FilePath reports = play.folder / "reports";
    WriteSafely(reports, BytesOf("in the way"));
    play.Enter();
    auto& reporting = play.App().Get<IUserReporting>();
    // The blocked round comes first and the free one second, on the same running game, so a
    // failure must also leave the service fit for the next report.
    for (const bool fails : {true, false}) {
        if (!fails) remove(reports);
        reporting.Create(/*silent=*/true);
        // A round that fails leaves nothing to wait for, so its condition holds at once. In the
        // other round the folder appears once the report is being written, and the second after it
        // leaves time for the rest.
        play.WaitUntil("the report", [&] { return fails || exists(reports); });
        play.Wait(1);
        EXPECT_EQ(reporting.State(), UserReportingState::Idle) << fails;
        EXPECT_THAT(play.TextsOverGym(), IsEmpty()) << fails;
    }
    EXPECT_TRUE(exists(std::filesystem::directory_iterator(reports)->path() / "Save.txt"));
}

TEST_F(SettingsTest, TheLegalCheckHoldsItsSequenceUntilHeHasAnswered) {
    struct Check : Signal<> {};
    struct GoOn : Command {
        void Execute() override { Log::Info("gone on"); }
    };
    play.Enter();
    play.Gym().Bind<Check>();
    // GoOn runs when the check before it has ended, so its line in the log tells whether the
    // sequence is still held.
    play.Gym().Map<Check>().InSequence<CheckLegalIssuesCommand, GoOn>();
    play.Gym().Get<Check>().Dispatch();
    play.Tap("TermsOfUseWindow.Accept");
    play.Wait(1);
    play.Picture("consent");
    // The terms are accepted by now, but the question of consent is still open, so nothing may
    // have gone on.
    EXPECT_EQ(play.Logged("gone on"), 0);
    play.Tap("Answers/Refuse");
    play.Wait(0.2);
    EXPECT_EQ(play.Logged("gone on"), 1) << "a refusal does not stop the game";
}

TEST_F(SettingsTest, ConsentIsAskedUntilItIsGivenAndStaysWithdrawn) {
    play.Enter();
    // The task is kept while the test taps its way through the windows. Its result is read after
    // the last answer, since those taps are what completes it.
    const Task<bool> first = Legal().PerformStartupCheck();
    play.Wait(0.5);
    play.PressBack(); // there is no way round it
    play.Wait(0.5);
    play.Picture("terms");
    play.Tap("TermsOfUseWindow.Accept");
    play.Tap("Age/Switch");
    play.Wait(0.3);
    play.Picture("too-young");
    // The age switch takes the button for consent away, which leaves refusal as the only answer.
    EXPECT_FALSE(play.Reads("Consent.Accept"));
    play.Tap("Answers/Refuse");
    EXPECT_FALSE(first.Result());

    play.Restart();
    EXPECT_TRUE(Legal().IsAgeRestricted());
    EXPECT_TRUE(Legal().PerformStartupCheck().Result()) << "the terms are asked once";
    // The startup check has just passed without a question although consent was refused, so
    // consent is asked for directly here. The age switch is tapped once more to undo the first
    // answer.
    const Task<bool> second = Legal().TryGetConsentToProcessPersonalDataAsync();
    play.Tap("Age/Switch");
    play.Tap("Consent.Accept");
    EXPECT_TRUE(second.Result());

    play.Restart();
    EXPECT_TRUE(Legal().TryGetConsentToProcessPersonalDataAsync().Result());
    Open();
    play.Tap("Tabs/Privacy");
    play.Tap("Settings.Revoke");
    play.Wait(0.6);
    play.Picture("revoke");
    play.Tap("ModalDialogWindow/Confirm");
    // Withdrawing consent ends the running game, so the end is awaited before the next start.
    play.WaitForEnd();
    play.Restart();
    // Both must be false. After the mere refusal the startup check answered true; after a
    // withdrawal it answers false, again without a tap.
    EXPECT_FALSE(Legal().HasGivenConsentToProcessPersonalData() || Legal().PerformStartupCheck().Result());
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(SettingsTest, TheNoticeOfBreaksClosesByItsButton) {
    play.Enter();
    Open(WindowTypes::AdsStartPopUp());
    play.Picture("notice");
    play.Tap("idOk");
    EXPECT_FALSE(play.Reads("AdsStartPopUp.Header"));
}

TEST_F(SettingsTest, ARatingCountsOnlyWhenTheStoreHasOpened) {
    // Stands in for the platform's store, and the flag decides whether it opens. It is bound as
    // shared, so the object that the test fetches is the one that the game asks.
    struct Store : DesktopPlatform {
        std::string StoreUrl() const override { return "https://store.example"; }
        bool OpenStore() override { return opens; }
        bool opens = false;
    };
    play.InApp([](Context& app) { app.Bind<Store, IStoreOpener>().Shared(); });
    play.Enter();
    Open(WindowTypes::RateUs());
    play.Tap("RateUs.Write");
    play.WaitToRead("idTitleReport"); // there is no address to write to
    play.Wait(0.6);
    play.PressBack();
    play.Wait(0.6);
    // The failing round must come first: once a rating is saved, the profile would say so in the
    // later round too. The store is fetched anew in each round because a restart lies between
    // them, and the profile is read after it to see what was saved.
    for (const bool opens : {false, true}) {
        play.App().Get<Store>().opens = opens;
        Open(WindowTypes::RateUs());
        play.Picture("rate");
        play.Tap("RateUs.Rate");
        play.Wait(0.5);
        EXPECT_EQ(play.Reads("Links.FailedMessage"), !opens);
        play.Restart();
        EXPECT_EQ(play.Gym().Get<ILogicPlayerProfile>().AlreadyRateUs(), opens);
    }
}

}

}
