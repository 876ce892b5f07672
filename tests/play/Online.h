/*  Playthroughs against the test server, through the real client. Players take turns, each on a device of his own.
    Every such test ends by looking for their client ids in all that they have logged, journalled and reported.  */
#pragma once

#include "engine/files/Folders.h"
#include "engine/files/Settings.h"
#include "game/core/saves/SaveFiles.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/services/server/Session.h"
#include "game/ui/windows/WindowSignals.h"
#include "play/Playthrough.h"
#include "server/TestServer.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {

class Online : public testing::Test {
protected:
    static constexpr double patience = 60; /* seconds of the game, in which real answers have to come */

    Online() { TakeDevice("ada", "ada"); }

    ~Online() override {
        play.Kill();
        preferredSettingsFolder.clear();
        std::string told;
        for (const std::string& line : play.log) told += line + "\n";
        if (HasFailure()) std::puts(told.c_str());
        for (const TestServer::Request& report : server.Requests("/reports")) told += report.body;
        for (const auto& file : std::filesystem::recursive_directory_iterator(play.folder.Path()))
            if (file.path().extension() == ".jsonl") told += *ReadText(file);
        for (const TestServer::Request& login : server.Requests("/login/"))
            EXPECT_EQ(told.find(login.target.substr(login.target.rfind('/') + 1)), std::string::npos) << "a client id";
    }

    /*  Closes the game of whoever plays. On that device, signing in makes one that user of the social network.  */
    void TakeDevice(const std::string& device, const std::string& socialUser) {
        if (play.IsRunning()) play.Quit();
        play.Kill();
        Folders::Use(play.folder / device);
        preferredSettingsFolder = play.folder / (device + "-settings");
        server.WriteSettings(preferredSettingsFolder, socialUser);
    }

    void Start() {
        server.SetTime(play.Now() + TimeSpan::FromSeconds(1)); // it tells whole seconds
        play.Start();
    }

    void Enter() {
        Start();
        WaitForSession();
    }

    void WaitForSession() {
        play.WaitForGym(patience);
        Until("the session", [this] { return play.App().Get<Session>().SessionStarted(); });
    }

    void WaitForNextGym() {
        const int gyms = play.GetGame().GameStateGameCount();
        Until("the next gym", [&] { return play.GetGame().GameStateGameCount() > gyms; });
        play.WaitForGym(patience);
    }

    void Until(std::string_view what, const std::function<bool()>& test) { play.WaitUntil(what, test, patience); }

    template <class T> T Await(Task<T> task) {
        Until("an answer", [&task] { return task.IsDone(); });
        return task.Result();
    }

    std::string ProfileId() const { return play.App().Get<LocallySavedData>().ProfileId(); }
    void Save() { play.Gym().Get<Signals::SaveRequested>().Dispatch(SaveType::Immediate); }

    /*  Waits until the server has the gym as it is now.  */
    void Upload() {
        Save();
        play.Frames(2);
        const DateTime saved = SavedAt(play.DeviceSave());
        Until("the upload", [&] { return SavedAt(server.SaveOf(ProfileId())) >= saved; });
    }

    void Open(WindowType window) {
        play.Gym().Get<Signals::WindowRequestSignal>().Dispatch(window);
        play.Wait(0.6);
    }

    bool Shows(std::string_view text) const { return std::ranges::count(play.Texts(), text) > 0; }

    TestServer server{ShippedSaveKey()};
    Playthrough play;
};

}
