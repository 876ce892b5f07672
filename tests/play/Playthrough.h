/*  The whole game without a window, played as a person would: he reads what is on the screen, and taps with a real
    finger.

        Playthrough play;
        play.InApp([](Context& app) { app.Bind<IServerApi>().To<SilentServer>().Shared(); });
        play.Start();
        play.WaitToRead("StartupSyncNetworkError", 70);
        play.Tap("idRetry");
        play.WaitForGym();

    Texts go by their keys. What does not come in time throws, which fails the test with the log of the game.  */
#pragma once

#include "engine/Log.h"
#include "engine/container/Context.h"
#include "engine/files/TestFolder.h"
#include "game/app/Application.h"
#include "game/core/saves/SaveData.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/player/profile/ProfileSaveModel.h"

namespace Quillfen::Liftora {

class Playthrough {
public:
    using Change = std::function<void(Context&)>;

    Playthrough();
    ~Playthrough();

    // Before the start.
    /*  Run when everything else has been bound.  */
    void InApp(Change change);
    void InGym(Change change);
    void Add(std::shared_ptr<IAddonInstaller> addon) { addons_.push_back(std::move(addon)); }
    /*  A file of the installation, "content/…" or "look/…"; without a text it is not there.  */
    void Install(std::string_view file, std::optional<std::string_view> text);
    /*  What the device has saved.  */
    void PutSave(const Json& save);
    static Json SaveOf(const PlayerProfileData& player, DateTime at = today,
                       int version = Serialization::CurrentVersion);

    // The program. It may start again, on the same device.
    void Start();
    /*  Start, and WaitForGym.  */
    void Enter();
    /*  Until it has ended; of its own accord, or because the player closes it.  */
    void WaitForEnd();
    void Quit();
    void Pause(double seconds);

    // Waiting.
    void Wait(double seconds);
    void WaitUntil(std::string_view what, const std::function<bool()>& test, double seconds = 5);
    /*  It runs, and the loading screen has gone.  */
    void WaitForGym(double seconds = 5);
    /*  The same for the next one, which is about to be loaded.  */
    void WaitForNextGym();
    void WaitToRead(std::string_view key, double seconds = 5);

    // The screen.
    std::vector<std::string> Texts() const;
    /*  Of a text with values, the words before the first.  */
    bool Reads(std::string_view key) const;
    bool IsLoadingScreenUp() const;
    bool IsMessageUp() const;
    /*  The button with that text, or with that alias. Throws if something covers it.  */
    void Tap(std::string_view key);
    void TapAlias(std::string_view alias);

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
    std::vector<std::string> log, errors;

private:
    void TapOn(const SceneObject& object);

    std::optional<TestFolder> home_;
    Addons addons_ = ShippedAddons();
    const Log::Sink sinkBefore_;
    std::shared_ptr<SteppedTime> time_;
    std::optional<Application> application_;
};

}
