/*  Files that the system refuses to read, as after a start as another user. They may be whole, so the player is asked
    before anybody takes them for missing, and until a gym runs nothing is written in their place.  */
#pragma once

#include "engine/container/Command.h"
#include "game/core/localization/LocalizationDataProviders.h"

namespace Quillfen::Liftora {

class ILocalDataSaver;
class IModalConfirmWindow;

class RefusedFiles : public Object {
public:
    /*  Ends once all that the device keeps can be read, or the player goes on without the rest.  */
    Task<> LetPlayerDecide();
    /*  True if he has mended it and wants another try. Once he goes on without them, he is not asked again before a gym
        has run.  */
    Task<bool> AskToTryAgain();
    /*  A gym runs without them, so they make way for its own.  */
    void GiveUp();

private:
    bool AreThere() const;

    Inject<ILocalDataSaver> localDataSaver{this};
    Inject<ILocalizationDataProvider> texts{this, InitialLocalizationDataProvider::Name};
    Inject<IModalConfirmWindow> modalConfirmWindow{this};
    bool goesOnWithout_ = false;
};

class AskAboutRefusedFiles : public AsyncCommand {
    Inject<RefusedFiles> refusedFiles{this};
    Task<> ExecuteAsync() override { return refusedFiles->LetPlayerDecide(); }
};

}
