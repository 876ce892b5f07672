/*  Outside services that answer as a test tells them: well, badly, late or never.  */
#pragma once

#include "engine/time/Waits.h"
#include "game/core/saves/SaveFiles.h"
#include "game/services/server/ServerApi.h"
#include "game/services/server/ServerSaveWorkers.h"
#include "game/services/server/Session.h"
#include "play/Playthrough.h"

#include <deque>
#include <limits>

namespace Quillfen::Liftora {

/* Replaces the server, the places where saves are kept and the session by ones that follow a
   script. `Use` and `UsePlace` give changes for a Playthrough that bind them in the application's
   context. The delays are in real seconds, and `never` makes a wait infinite. */
constexpr double never = std::numeric_limits<double>::infinity();

inline Task<> After(double seconds) {
    if (seconds > 0) co_await RealSeconds(seconds);
}

/*  The change that puts an object in the place of a service of the application.  */
template <class Key, class Service, class... Arguments> Playthrough::Change Use(Arguments... arguments) {
    /* The arguments are copied into the change, and the service is made only when the change is
       applied. */
    return [=](Context& app) { app.Bind<Key>().To(Make<Service>(arguments...)).Shared(); };
}

/*  Gives these answers, one for each request, and then good ones.  */
struct ScriptedServer : ServerApi {
    explicit ScriptedServer(std::deque<BootResponse> answers, double firstDelay = 0)
        : answers(std::move(answers))
        , delay(firstDelay) {}
    Task<BootResponse> BootAsync(float, float) override {
        /* The delay is used up before the wait, and the answer is taken after it. A request that
           comes meanwhile is thus answered first, with the front answer. */
        co_await After(std::exchange(delay, 0));
        if (answers.empty()) co_return BootResponse();
        const BootResponse answer = answers.front();
        answers.pop_front();
        co_return answer;
    }
    std::deque<BootResponse> answers;
    double delay;
};

struct SavePlace : ReplyingServerSaveWorker {
    SavePlace(std::optional<Json> save, double delay)
        : bytes(save ? std::optional(PackSave(*save)) : std::nullopt)
        , delay(delay) {}
    Task<std::optional<Bytes>> Read(std::string) override {
        co_await After(delay);
        co_return bytes;
    }
    Task<bool> Write(std::string, Bytes data) override {
        /* Counts refused writes too; a full place keeps its old bytes. */
        ++writes;
        if (!isFull) bytes = std::move(data);
        co_return !isFull;
    }
    std::optional<Bytes> bytes;
    double delay;
    bool isFull = false;
    int writes = 0;
};

/*  `origin` is one of SaveOrigin.  */
inline Playthrough::Change UsePlace(const char* origin, std::optional<Json> save, double delay = 0) {
    return [=](Context& app) {
        /* One object under three keys, so a test can reach the same place that the game uses. */
        app.Bind<SavePlace, ReplyingServerSaveWorker, ISaveIoWorker>(origin).To(Make<SavePlace>(save, delay)).Shared();
    };
}

struct ScriptedSession : Session {
    ScriptedSession(int failures, double delay)
        : failures(failures)
        , delay(delay) {}
    Task<LoginStatus> TryStartSession() override {
        ++attempts;
        co_await After(delay);
        /* With `failures` 2 the answers are failed, failed, OK, and OK from then on. */
        co_return failures-- > 0 ? LoginStatus::ConnectionFailed : LoginStatus::OK;
    }
    void Logout() override { ++logouts; }
    int failures, attempts = 0, logouts = 0;
    double delay;
};

}
