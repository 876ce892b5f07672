/*  The saves that lie on the game server: the player's own copy, and those of his friends.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/core/saves/SaveData.h"
#include "game/core/saves/storage/ISaveIoWorker.h"
#include "game/services/server/IServerApi.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class Game;
class IModalConfirmWindow;
class SavePipeline;
class Session;
namespace Signals {
class ChangeSaveBehaviour;
class ReloadGameCompletely;
}

/*  The cloud save. Writing only notes the newest save, which goes up with the next round of uploads.

    A game that was started without a look at the server's copy, because that did not arrive or arrived damaged, must
    not replace it. So the first upload of each session looks once more. If it finds a game that the start has not seen,
    and that is better than ours or has a purchase that ours lacks, that is a conflict: nothing goes up until the player
    has restarted and chosen.  */
class ReplyingServerSaveWorker : public Object, public ISaveIoWorker {
public:
    /*  Asks early in the start; the next Read takes that answer.  */
    void StartProfilePreload() { preloaded_ = serverApi->GetProfileAsync(); }
    Task<std::optional<Bytes>> Read(std::string) override;
    /*  The last Read could not find out whether the server has a copy.  */
    bool HasReadFailed() const { return hasReadFailed_; }
    /*  What was read last has taken part in the choice of the game, and may be replaced.  */
    void MarkAsCompared() { comparedCopy_ = lastRead_; }

    Task<bool> Write(std::string, Bytes data) override;
    /*  What was written last does not wait for the next round.  */
    void UploadAtOnce() { isUrgent_ = true; }

private:
    using ProfileAnswer = ApiResponse<GetProfileDataStatus, GetProfileResponseData>;
    enum class Uploads { Unchecked, Allowed, Stopped };

    void OnInjected() override;
    Task<> StartUploading();
    Task<> CheckServerCopy();
    Task<bool> IsBetterThanPending(std::string serverCopy);
    Task<> Upload();
    void NotifyAboutServerConflict();
    Task<> Restart();
    void OnLoggedOut();

    Inject<IServerApi> serverApi{this};
    Inject<Session> session{this};
    Inject<Game> game{this};
    Inject<SavePipeline> savePipeline{this};
    Inject<IAnalytics> analytics{this};
    Inject<IModalConfirmWindow> modalConfirmWindow{this};
    Inject<Signals::ChangeSaveBehaviour> changeSaveBehaviour{this};
    Inject<Signals::ReloadGameCompletely> reloadGameCompletely{this};

    std::optional<Task<ProfileAnswer>> preloaded_;
    std::string pendingRequest_, lastRead_, comparedCopy_; /* packed saves in Base64; empty for none */
    Uploads uploads_ = Uploads::Unchecked;
    bool hasReadFailed_ = false;
    bool isUrgent_ = false;
    int logouts_ = 0; /* an answer from before the last one is about another game */
};

/*  Zida's gym ships with the game; all others come from the server.  */
class FriendSaveIoWorker : public Object, public ISaveIoWorker {
public:
    Task<std::optional<Bytes>> Read(std::string profileId) override;
    Task<bool> Write(std::string, Bytes) override {
        throw std::logic_error("Saving your friends savefile is forbidden");
    }

private:
    Inject<IServerApi> serverApi{this};
};

}
