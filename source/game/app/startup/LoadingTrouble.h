/*  Tells the player what went wrong behind the loading screen, and lets him go on. He is never left before a bar that
    does not move.  */
#pragma once

#include "engine/container/Command.h"
#include "game/core/state/ApplicationSignals.h"

namespace Quillfen::Liftora {

class ConfigFetcher;
class GymTransitions;
class IModalConfirmWindow;
class ISplash;

class LoadingTrouble : public Object {
public:
    /*  Something that the game has got over by itself; the key of its text.  */
    void Tell(std::string_view key);
    /*  Once a wait has taken a few seconds, the loading screen says what it is for, and counts them. The key's text takes
        their number.  */
    Task<> NameWait(std::string key, std::function<bool()> isOver);
    /*  A step has failed. He may quit, or have it tried again; or, where it has left a gym half made, all of the
        loading. If remote tables may be to blame, nobody is asked: the game starts anew with the shipped ones.  */
    void OfferRetry(StepError error);
    void OfferRestart(StepError error);

private:
    bool RestartWithShippedTables();
    void Restart();
    Task<> Offer(std::string step, std::string goOnKey, std::function<void()> goOn);

    InjectLate<ConfigFetcher> configFetcher{this}; /* this object is there before the services are bound */
    Inject<IModalConfirmWindow> modalConfirmWindow{this};
    Inject<ISplash> splash{this};
    Inject<GymTransitions> transitions{this};
    Inject<Signals::PerformingLoadingStep> performingLoadingStep{this};
    Inject<Signals::ReloadGameCompletely> reloadGameCompletely{this};
    Inject<Signals::QuitFromApp> quitFromApp{this};
};

}
