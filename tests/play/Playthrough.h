/*  The whole game without a window, played as a person would: he reads what is on the screen, and taps with a real
    finger.

        Playthrough play;
        play.InApp([](Context& app) { app.Bind<IServerApi>().To<SilentServer>().Shared(); });
        play.Start();
        play.WaitToRead("StartupSyncNetworkError", 70);
        play.Tap("idRetry");
        play.WaitForGym();

        play.Tap(guest);                               // a thing of the world
        play.Tap("VisitorQuests/Claim");               // an element of the interface
        play.Picture("claimed");
        play.Restart(TimeSpan::FromDays(1));

    Texts go by their keys. What does not come in time or cannot be reached throws, which fails the test with the log of
    the game.  */
#pragma once

#include "engine/Log.h"
#include "engine/container/Context.h"
#include "engine/files/TestFolder.h"
#include "engine/interface/binding/Property.h"
#include "engine/values/Random.h"
#include "game/app/Application.h"
#include "game/core/saves/SaveData.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/player/profile/ProfileSaveModel.h"
#include "play/Spot.h"

namespace platform {
class Display;
}

namespace Quillfen::Liftora {

using engine::Property,
    engine::Value; // not the matchers of these names, for headers that follow a "using namespace testing"

class GameModeRoot;

class Playthrough {
public:
    using Change = std::function<void(Context&)>;

    /*  The seed decides all that the game leaves to chance.  */
    explicit Playthrough(uint64_t seed = 1);
    ~Playthrough();

    // Before the start.
    /*  Both changes run when everything else has been bound.  */
    void InApp(Change change);
    void InGym(Change change);
    void Add(std::shared_ptr<IAddonInstaller> addon) { addons_.push_back(std::move(addon)); }
    /*  Unless one of these two is called, the player has had all his lessons.  */
    void AsPupil() { LeaveOpen(""); }
    /*  The lessons whose files' names begin so, "JuiceBar" or "Expand", come when they are needed.  */
    void LeaveOpen(std::string lesson) { openLessons_.push_back(std::move(lesson)); }
    /*  Replaces a file of the installation, "content/…" or "look/…"; without a text it is not there.  */
    void Install(std::string_view file, std::optional<std::string_view> text);
    /*  Writes the device's save file; the one that was there becomes its backup.  */
    void PutSave(const Json& save);
    /*  A save file as it was found on a device, whose clock goes on from there: "tests/saves/level-40.save" is
        that of the regular, see Visits.  */
    void TakeSave(const FilePath& file);
    /*  A player who is given a level but no experience stands at the beginning of that level.  */
    static Json SaveOf(PlayerProfileData player, DateTime at = today, int version = Serialization::CurrentVersion);

    /*  Both take the place of what "./test --size" and "--lang" say; without either, it is a desktop's window and
        English.  */
    void SetScreen(const ScreenFacts& screen) { screen_ = screen; }
    void SetLanguage(std::string_view code);
    /*  Without it no special offer comes between the player and what he is about.  */
    bool hasOffers = false;
    /*  Set for hours of play: he waits in frames of a tenth of a second.  */
    bool isInHurry = false;
    static constexpr ScreenFacts desktop{1280, 720}, phone{1560, 720, 290, /*isTouched=*/true, {60, 0, 60, 0}},
        tablet{1440, 1080, 200, /*isTouched=*/true};

    // The program. It may start again, on the same device, whose clock goes on.
    void Start();
    /*  Starts the program, and waits for the gym.  */
    void Enter();
    /*  Enters as a player who stands at the beginning of that level.  */
    void EnterAt(int level);
    /*  Waits until the program has ended; of its own accord, or because the player closes it.  */
    void WaitForEnd();
    void Quit();
    /*  Ends it between two frames, without the save that quitting makes.  */
    void Kill();
    /*  Quits if it runs, stays away for so long, and enters again. A negative time sets the device's clock back.  */
    void Restart(TimeSpan away = {});
    /*  Moves the clock of the device while the game does not run.  */
    void StayAway(TimeSpan away);
    /*  The window is hidden for so long.  */
    void Pause(double seconds);
    bool IsRunning() const { return application_ && application_->engine.IsRunning(); }
    DateTime Now() const { return time_->Utc(); }

    // Waiting.
    void Frames(int count);
    void Wait(double seconds);
    void WaitUntil(std::string_view what, const std::function<bool()>& test, double seconds = 5);
    /*  It runs, and the loading screen has gone.  */
    void WaitForGym(double seconds = 5);
    /*  The same for the next one, which is about to be loaded.  */
    void WaitForNextGym();
    /*  Does what a tap in the list of friends does. It leads away from the gym once the next one has been read.  */
    void GoToZida();
    void WaitToRead(std::string_view key, double seconds = 5);

    // The screen.
    std::vector<std::string> Texts() const;
    /*  Returns only those of windows, messages and the loading screen.  */
    std::vector<std::string> TextsOverGym() const;
    /*  Looks for the text of that key. Of one with values, only the words before the first count.  */
    bool Reads(std::string_view key) const;
    bool IsLoadingScreenUp() const;
    bool IsMessageUp() const;
    /*  The topmost object on the screen that has these names or aliases on its path, the last one its own:
        "VisitorQuests/Claim". Find gives none where there is no such object, Get throws.  */
    SceneObject* Find(std::string_view path) const;
    SceneObject& Get(std::string_view path) const;
    bool Sees(std::string_view path) const { return Find(path) != nullptr; }
    void WaitToSee(std::string_view path, double seconds = 5);
    /*  The texts at and below that object, joined by blanks.  */
    std::string Read(std::string_view path) const;
    /*  Saves it as "Suite.Test/03-name.png" where "./test --pictures" says; without that option it costs nothing.  */
    void Picture(std::string_view name);

    // The hands. Each throws if something covers what it reaches for.
    /*  Taps the button with that text or, given a slash, on that path; once it has had the time to come in.  */
    void Tap(std::string_view keyOrPath);
    double secondsToReadButton = 0.4;
    void TapAlias(std::string_view alias);
    /*  These are done at once, so two of them are a double tap.  */
    void Tap(const Spot& spot);
    void Hold(const Spot& spot, double seconds = 1);
    void Drag(const Spot& from, const Spot& to, double seconds = 0.4);
    /*  These move one finger, step by step.  */
    void PutFinger(const Spot& spot);
    void MoveFinger(const Spot& to, double seconds = 0.4);
    void LiftFinger();
    /*  Puts two fingers around the middle of the screen: their distance grows by that factor, they turn against the
        clock.  */
    void Pinch(float factor, float degrees = 0, double seconds = 0.5);
    void PressBack();
    void Type(std::string_view text);

    // Behind the screen.
    Context& App() const;
    Context& Gym() const;
    Game& GetGame() const { return App().Get<Game>(); }
    int Level() const;
    Json DeviceSave() const;
    /*  How many lines hold these words.  */
    int Logged(std::string_view words) const;

    static inline const DateTime today{2026, 5, 1, 12};
    const TestFolder folder; /* in which the game writes */
    std::vector<std::string> log, warnings, errors;
    int taps = 0; /* that he has made */

private:
    Random random_;
    const UseRandom useRandom_{random_};
    std::optional<TestFolder> home_;
    Addons addons_ = ShippedAddons();
    std::vector<std::string> openLessons_;
    Owned<Object> lessons_;
    const Log::Sink sinkBefore_;
    std::shared_ptr<SteppedTime> time_;
    ScreenFacts screen_ = desktop;
    std::optional<Application> application_;
    std::unique_ptr<Display> display_; /* from the first picture on */
    mutable Handle<GameModeRoot> gym_; /* looking for it takes long */
    int pictureCount_ = 0;
    Vector2 finger_{0};
};

}
