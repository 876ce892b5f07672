/*  The player has signed in with an account that belongs to another gym. Either this device goes over to that gym, or
    the account comes to this one. He sees both and chooses, unless he has only just begun and would lose nothing.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "game/core/saves/SaveData.h"
#include "game/core/saves/storage/ISaveIoWorker.h"

namespace platform {
class IStoreOpener;
}

namespace Quillfen::Liftora {

class Game;
class IConflictView;
class IDateTime;
class IModalConfirmWindow;
class IServerApi;
class SaveHolder;
class SavePipeline;
class Session;
enum class SocialNetworkType;
namespace Signals {
class ChangeSaveBehaviour;
class QuitFromApp;
class RestoreLiftora;
}

class ISocialConflictSolver {
public:
    virtual ~ISocialConflictSolver() = default;
    /*  The save is that gym's, in Base64. False if nothing has changed.  */
    virtual Task<bool> SolveSocialConflict(SocialNetworkType network, std::string conflictedSave,
                                           std::string idInNetwork) = 0;
};

class ManualSocialConflictSolver : public Object, public ISocialConflictSolver {
public:
    Task<bool> SolveSocialConflict(SocialNetworkType network, std::string conflictedSave,
                                   std::string idInNetwork) override;

private:
    Task<bool> WantsCloud(SaveModel cloud);
    Task<> OfferUpdate();
    Task<> Play(SaveParsingResult cloud, Bytes written);

    Inject<SavePipeline> savePipeline{this};
    Inject<Session> session{this};
    Inject<SaveHolder> saveHolder{this};
    Inject<ISaveIoWorker> localSaver{this, SaveOrigin::Local};
    Inject<IServerApi> serverApi{this};
    Inject<IConflictView> conflictView{this};
    Inject<IStoreOpener> storeOpener{this};
    Inject<IModalConfirmWindow> modalConfirmWindow{this};
    Inject<Game> game{this};
    Inject<IDateTime> dateTime{this};
    Inject<Signals::ChangeSaveBehaviour> changeSaveBehaviour{this};
    Inject<Signals::RestoreLiftora> restoreLiftora{this};
    Inject<Signals::QuitFromApp> quitFromApp{this};
    Completion<bool> usesCloud_;
};

}
