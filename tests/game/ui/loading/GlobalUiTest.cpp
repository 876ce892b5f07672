/*
 * Runs the global interface, which is the loading screen, the message box, the choice between
 * saves and the window without internet, against real views. GlobalUiTest places the interface and
 * binds the services; each derived fixture then gets its service from the context and the view
 * that goes with it. Tests call the service or tap a button, let frames pass, and compare texts,
 * active flags and the order of the notes in calls.
 */
#include "game/ui/windows/WindowsPlay.h"

#include "engine/Facts.h"
#include "engine/drawing/Camera.h"
#include "engine/files/Resources.h"
#include "engine/interface/widgets/Gauge.h"
#include "engine/interface/widgets/Group.h"
#include "engine/interface/widgets/Icon.h"
#include "game/ui/loading/ModalConfirmWindow.h"
#include "game/ui/loading/OverlayUi.h"
#include "game/ui/loading/SplashWithTips.h"
#include "platform/time/ITrustedTime.h"

namespace Quillfen::Liftora {
namespace {

using testing::StartsWith;

class GlobalUiTest : public WindowsPlayTest {
protected:
    GlobalUiTest() {
        context.Bind<Signals::PerformingLoadingStep>();
        context.Bind<ISplash>().To<SplashWithTips>();
        context.Bind<IModalConfirmWindow>().To<OverlayConfirmWindow>();
        context.Bind<IConflictView>().To<OverlayConflictView>();
    }
    UIGenericView& ViewAt(std::string_view path) const { return *UIGenericView::Of(*global.Child(path)); }

    // Member initialisers run before the constructor's body, so the interface is placed before the
    // services are bound.
    SceneObject& global = Place(R"({"use": "GlobalUI"})");
};

// ------------------------------------------------------------------------------------------------------ loading screen

class SplashTest : public GlobalUiTest {
protected:
    void Step(LoadingStep step) { context.Get<Signals::PerformingLoadingStep>().Dispatch(step); }

    // Can be asked for here because the base constructor, which binds it, has finished by now.
    ISplash& splash = context.Get<ISplash>();
    UIGenericView& view = ViewAt("Splash");
};

TEST_F(SplashTest, ShowsNoKeysWhileTheLanguageIsNotRead) {
    Frames(90);
    // The three labels together read just two dashes; a text key shown in place of its translation
    // would appear here.
    EXPECT_EQ(Read(view, "txtProgress") + Read(view, "txtTip") + Read(view, "txtVersion"), "--");
    EXPECT_THAT(log.lines, IsEmpty());

    Speak("es");
    Frames(2);
    EXPECT_EQ(Read(view, "txtProgress"), "Cargando…");
    EXPECT_THAT(Read(view, "txtTip"), StartsWith("Consejo: "));
    EXPECT_EQ(Read(view, "txtVersion"), "Versión " + Facts::Current().version);
}

TEST_F(SplashTest, TellsTheStepsAndLogsTheirTimes) {
    Speak("English");
    const struct {
        LoadingStep step;
        // The times count in milliseconds from Connecting, and 6 frames make 100. Launching ends
        // the count, so Loading still logs 300 although 6 more frames have passed, and the next
        // Connecting starts at 0 again.
        const char *key, *logged;
    } steps[] = {
        {LoadingStep::Downloading, "SplashScreenMessageSyncDownload", "'Downloading':  "},
        {LoadingStep::Connecting, "SplashScreenMessageConnecting", "'Connecting': 0 "},
        {LoadingStep::Connected, "SplashScreenMessageConnecting", "'Connected': 100 "},
        {LoadingStep::DownloadingFriend, "SplashScreenMessageSwitchingToFriendSaveGame", "'DownloadingFriend': 200 "},
        {LoadingStep::Launching, nullptr, "'Launching': 300 "},
        {LoadingStep::Loading, "idLoadingBar", "'Loading': 300 "},
        {LoadingStep::Connecting, "SplashScreenMessageConnecting", "'Connecting': 0 "},
    };
    for (const auto& [step, key, logged] : steps) {
        Frames(6);
        Step(step);
        // The added blank lets a number at the end of the line match as a whole, so that 100 is
        // not found in 1000.
        EXPECT_THAT(log.lines.back() + " ", HasSubstr(logged));
        // A null key means that the text is not compared for this step.
        if (key) EXPECT_EQ(Read(view, "txtProgress"), Loc::Get(key));
    }
}

TEST_F(SplashTest, AnErrorTakesBarAndTipAwayForGood) {
    Speak("English");
    splash.ShowTip(true);
    splash.UpdateProgress(0.4f);
    EXPECT_EQ(Read(view, "txtTip"), Loc::Get("SplashDefaultTip"));
    EXPECT_EQ(view.GetComponent<Bar>("sliderProgress")->GetValue(), 0.4f);
    Step(LoadingStep::Error);
    // Long enough for a tip or bar that comes back later to be noticed.
    Frames(90);
    EXPECT_FALSE(view.GetActive("txtTip") || view.GetActive("sliderProgress"));
}

TEST_F(SplashTest, EveryRequestIsAnsweredOnceAndTheLastOneHolds) {
    SceneObject& eye = World::Create("Camera");
    // The camera with this tag is switched on and off along with the loading screen.
    eye.tag = "LoadingCamera";
    const Camera& camera = eye.Add<Camera>();
    // Show, Hide, a few frames, and all tweens stopped; each case begins where the one before has ended.
    for (const std::string_view moves : {"S", "H", "H", "S", "HH", "S.S", "H.S", "HS.H", "S.x", "H.x"}) {
        SCOPED_TRACE(moves);
        calls.clear();
        std::vector<std::string> asked;
        for (const char move : moves) {
            if (move == 'S') splash.Show(Note("S"));
            if (move == 'H') splash.Hide(Note("H"));
            // Each request must be answered once and in the order of asking, even if a later one
            // overtakes it: "HS.H" expects H, S, H and ends hidden.
            if (move == 'S' || move == 'H') asked.emplace_back(1, move);
            if (move == '.') Frames(4);
            // A stopped tween must not leave the screen half faded or its request without an
            // answer.
            if (move == 'x') Tweens::StopAll();
        }
        Frames(15);
        const bool isShown = asked.back() == "S";
        EXPECT_EQ(calls, asked);
        EXPECT_EQ(view.GetActive("splashBG"), isShown);
        // Exactly 1 or 0, so the fade has run to its end and not merely been cut short.
        EXPECT_EQ(Group::OpacityOf(view.GetObject()), isShown ? 1 : 0);
        EXPECT_EQ(camera.IsEnabled(), isShown);
    }
}

TEST_F(SplashTest, ReportsOnlyWhenItCoversAll) {
    // Hidden first, so that Show has a whole fade to run.
    splash.Hide();
    Frames(15);
    splash.Show(Note("shown"));
    Frames(6);
    // After 6 frames the fade is still on its way, and the callback has to wait for its end.
    EXPECT_THAT(calls, IsEmpty());
    EXPECT_THAT(Group::OpacityOf(view.GetObject()), testing::AllOf(testing::Gt(0), testing::Lt(1)));
}

// --------------------------------------------------------------------------------------------------------- message box

class ConfirmQueueTest : public GlobalUiTest {
protected:
    void Press(std::string_view alias) { Tap(*view.GetGameObject(alias)); }

    IModalConfirmWindow& confirm = context.Get<IModalConfirmWindow>();
    UIGenericView& view = ViewAt("Overlay/Message");
};

TEST_F(ConfirmQueueTest, ShowsMessagesInTurnEachBeforeTheLastOnesAction) {
    // Runs when First is confirmed. It notes the header it finds, which is already Second, and
    // puts Third at the end of the queue.
    const Delegate<void()> askMore(&context, [this] {
        calls.push_back(Read(view, "header"));
        confirm.QueueModalConfirmMessage("Third", "");
    });
    confirm.QueueModalConfirmMessage("First", "Text", askMore, "Go", {}, {},
                                     IModalConfirmWindow::IconType::NetworkConnection);
    confirm.QueueModalConfirmMessage("Second", "", Note("yes"), "Yes", Note("no"), "No");
    EXPECT_EQ(Read(view, "header") + Read(view, "description") + Read(view, "btnConfirmText"), "FirstTextGo");
    EXPECT_EQ(view.GetComponent<Icon>("icon")->icon().name, "confirm queue/NetworkConnection");

    Press("btnConfirm");
    // Answers Second, since the box has moved on by itself after the first press.
    Press("btnCancel");
    EXPECT_THAT(calls, ElementsAre("Second", "no"));
    EXPECT_EQ(Read(view, "header"), "Third");
    // The message on display still counts as part of the queue; it leaves when it is answered.
    EXPECT_TRUE(confirm.IsShown() && !confirm.IsQueueEmpty());
    Press("btnConfirm");
    EXPECT_TRUE(!confirm.IsShown() && confirm.IsQueueEmpty());
}

TEST_F(ConfirmQueueTest, TheSecondButtonNeedsAnActionAndAText) {
    for (const bool hasAction : {false, true})
        for (const std::string text : {"", "No"}) {
            const bool isOffered = hasAction && !text.empty();
            confirm.QueueModalConfirmMessage("", "", {}, "Yes", hasAction ? Note("no") : Delegate<void()>(), text);
            // The same question in its awaitable form, queued behind the one with callbacks, so
            // both forms are checked for the same button.
            const Task<bool> answer = confirm.QueueModalConfirmMessageAsync("", "", hasAction, "Yes", text);
            for (int message = 0; message < 2; ++message) {
                EXPECT_EQ(view.GetActive("btnCancel"), isOffered);
                // Still open at both messages, since the first press answers the one with
                // callbacks and only the second press answers this one.
                EXPECT_FALSE(answer.IsDone());
                Press(isOffered ? "btnCancel" : "btnConfirm");
            }
            // Confirming gives true and the second button gives false.
            EXPECT_EQ(answer.Result(), !isOffered);
        }
}

TEST_F(ConfirmQueueTest, AMessageThatWasCoveredComesBackAndOutlivesWhoAsked) {
    Speak("ar");
    Owned<Object> asker = Make<Object>();
    // The action belongs to asker and must not run once asker is gone, though the message itself
    // is still shown and can be confirmed.
    confirm.QueueModalConfirmMessage("Waiting", "", {asker.get(), [] { FAIL(); }});
    // Goes to the window directly and not through the queue, so it covers the waiting message,
    // which comes back after the press.
    view.GetObject().Get<ModalConfirmWindow>()->Show({.header = "Urgent", .onConfirm = Note("urgent")});
    asker.reset();
    Press("btnConfirm");
    EXPECT_THAT(calls, ElementsAre("urgent"));
    EXPECT_EQ(Read(view, "header"), "Waiting");
    // No button text was given, so the default one is used.
    EXPECT_EQ(Read(view, "btnConfirmText"), Loc::Get("idOk"));
    Press("btnConfirm");
    EXPECT_TRUE(confirm.IsQueueEmpty());
}

// ----------------------------------------------------------------------------------------------------- choice of saves

class SaveConflictTest : public GlobalUiTest {
protected:
    SaveConflictTest() { Speak("English"); }

    IConflictView& conflict = context.Get<IConflictView>();
    UIGenericView& view = ViewAt("Overlay/SaveConflict");
};

TEST_F(SaveConflictTest, ShowsBothSavesAndMarksTheHigherLevel) {
    const struct {
        int cloud, device;
        // The higher of the two levels is coloured; at 12 and 12 neither is.
        const char* levels;
    } cases[] = {{23, 19, "Level <color=#14749FFF>23</color>|Level 19"},
                 {7, 8, "Level 7|Level <color=#14749FFF>8</color>"},
                 {12, 12, "Level 12|Level 12"}};
    for (const auto& [cloud, device, levels] : cases) {
        conflict.Show({cloud, "1/2", 0.5f, TimeSpan(2 * TimeSpan::perHour), device, "1/4", 0.25f,
                       TimeSpan(-5 * TimeSpan::perSecond)},
                      {}, {});
        EXPECT_EQ(Read(view, "txtCloudLevel") + "|" + Read(view, "txtDeviceLevel"), levels);
    }
    EXPECT_EQ(Read(view, "txtHeader"), Loc::Get("SaveConflictViewHeader"));
    EXPECT_THAT(Read(view, "txtCloudSaveTime"), StartsWith("Saved 2"));
    // The device's time is five seconds below zero and must read as 0, not as a negative number.
    EXPECT_THAT(Read(view, "txtDeviceSaveTime"), StartsWith("Saved 0"));
    EXPECT_EQ(Read(view, "txtDeviceExperience"), "1/4");
    EXPECT_EQ(view.GetComponent<Bar>("progressCloud")->GetValue(), 0.5f);
}

TEST_F(SaveConflictTest, TakesOneChoiceASecondAfterTheLastFigures) {
    for (const char* const button : {"btnUseCloud", "btnUseDevice"}) {
        conflict.Show({}, Note("stale"), Note("stale"));
        // Less than the second after which the buttons work. The new figures start that second
        // again: the tap 40 frames later does nothing, and the one at 60 is taken.
        Frames(40);
        conflict.ShowSocialConflict({}, Note("cloud"), Note("device"));
        Frames(40);
        Tap(*view.GetGameObject(button));
        EXPECT_TRUE(view.GetObject().IsActive());
        Frames(20);
        Tap(*view.GetGameObject(button));
        EXPECT_FALSE(view.GetObject().IsActive());
    }
    // The callbacks of the first Show were replaced, so no "stale" is heard, and each round gives
    // one choice.
    EXPECT_THAT(calls, ElementsAre("cloud", "device"));
}

// --------------------------------------------------------------------------------------------------------- no internet

struct AskedTime : Object, ITrustedTime {
    int asked = 0;
    void InitTrustedUtcTime() override { ++asked; }
    DateTime GetTrustedUtcTime() const override { return {}; }
    TrustedTimeResult Result() const override { return TrustedTimeResult::Error; }
};

TEST_F(GlobalUiTest, TheWindowWithoutInternetAsksForTheTimeAgainOverTheLoadingScreen) {
    AskedTime trusted;
    context.Bind<ITrustedTime>().To(trusted);
    // The handle turns empty when the window is destroyed, which shows below that the tap has
    // closed it.
    const Handle<SceneObject> window = &World::Copy(*Resources::Load<SceneObject>("NoInternetStartupWindow"), &global);
    Tap(*window->DeepChild("Retry"));
    EXPECT_EQ(global.Name(), "Global UI");
    EXPECT_EQ(trusted.asked, 1);
    EXPECT_FALSE(window);
}

}
}
