/*  Tells the player what went wrong behind the loading screen, and lets him go on. He is never left before a bar that
    does not move.  */
#pragma once

#include "engine/container/Command.h"
#include "game/core/state/ApplicationSignals.h"

namespace Quillfen::Liftora {

class GymTransitions;
class IModalConfirmWindow;
class ISplash;

class LoadingTrouble : public Object {
public:
    /*  Something that the game has got over by itself; the key of its text.  */
    void Tell(std::string_view key);
    /*  A step has failed. He may quit, or have it tried again; or, where it has left a gym half made, all of the
        loading.  */
    void OfferRetry(StepError error);
    void OfferRestart(StepError error);

private:
    Task<> Offer(std::string step, std::string goOnKey, std::function<void()> goOn);

    Inject<IModalConfirmWindow> modalConfirmWindow{this};
    Inject<ISplash> splash{this};
    Inject<GymTransitions> transitions{this};
    Inject<Signals::PerformingLoadingStep> performingLoadingStep{this};
    Inject<Signals::ReloadGameCompletely> reloadGameCompletely{this};
    Inject<Signals::QuitFromApp> quitFromApp{this};
};

}
