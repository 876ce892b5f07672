/*  The tutorial manager: it picks the needed tutorial of the highest priority, runs it, and remembers which
    are finished. It chooses when the gym is ready, after each new level, and a frame after each completion.
    While a tutorial runs it may hide most of the HUD and stop saving, so a player who leaves in the middle
    has it again from its beginning.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/features/tutorials/IPresentationTutorial.h"
#include "game/features/tutorials/TutorialSaveModel.h"

namespace Quillfen::Liftora {

class Game;
class IScenarioRunner;
class ITutorialsProvider;
class PlayerActivity;
class Scenario;
class TutorialSequence;
class TutorialStateProvider;
namespace Signals {
class ChangeSaveBehaviour;
class ForceTutorialStart;
class OnTutorialFinished;
class OnTutorialStarted;
class ReloadGym;
}

class LogicTutorial : public LogicComponentOf<IPresentationTutorial, LogicTutorial>,
                      public ILogicTutorial,
                      public IPersistentOf<TutorialSaveModel> {
public:
    static bool TutorialsEnabled();

    void OnGameStarted(const GameStartedData&) override;
    void StartNeededSequences() override;
    /*  Starts it whether it is needed or not. Throws for an id that cannot run in this gym.  */
    void StartTutorial(std::string id);
    /*  The template of a running copy. Throws if there is none.  */
    TutorialSequence& GetOriginalOf(const Scenario& scenario) const;
    void CompleteCurrentTutorial(TutorialSequence& tutorial);
    /*  Ends one that the player has not followed. It rests until the next gym, and meanwhile holds back neither another
        one nor a break; or it begins anew as soon as he is free.  */
    void PostponeCurrentTutorial(TutorialSequence& tutorial, bool isUntilFree);
    /*  Books a gift of a running tutorial, named by its file. False if it has given that before it was interrupted.  */
    [[nodiscard]] bool TryBookGift(std::string_view tutorial, std::string_view gift);
    /*  Stops all that run without finishing them: the next gym offers them again.  */
    void CleanAllTutorials();

    bool IsAnyBlockingTutorialRunning() const override;
    bool IsAnyTutorialNeeded() override;
    bool IsAnyBlockingTutorialNeeded() override;
    bool IsAnyRunning(Filter filter) const override;
    bool AreAllFinished(Filter filter) const override;
    bool IsRunningOrFinished(std::string_view sequence) const override;

    Priority LoadPriority() const override { return Priority(static_cast<int>(Priority::High) + 1); }
    TutorialSaveModel Serialize() override { return savedData_; }
    bool Deserialize(TutorialSaveModel save) override;
    void InitDefaultData() override {}
    Task<> OnPostLoad(TimeSpan, DateTime) override { co_return; }

private:
    using Tutorials = std::vector<Handle<TutorialSequence>>;

    void Start() override;
    void CleanUp() override;
    void CollectCandidates();
    Task<> StartOnceFree();
    bool IsFinished(const TutorialSequence& tutorial) const;
    bool IsRunning(const TutorialSequence& tutorial) const;
    bool IsWaiting(const TutorialSequence& tutorial) const;
    TutorialSequence& Find(std::string_view id) const;
    void Stop(TutorialSequence& tutorial);
    /*  Stops it and lets the next one have its turn.  */
    void End(TutorialSequence& tutorial);
    void ReportRunning() const;

    Inject<Game> game{this};
    Inject<PlayerActivity> playerActivity{this};
    Inject<ITutorialsProvider> tutorialsProvider{this};
    Inject<IScenarioRunner> scenarioRunner{this};
    Inject<TutorialStateProvider> tutorialStateProvider{this};
    Inject<Signals::ChangeSaveBehaviour> changeSaveBehaviour{this};
    Inject<Signals::ForceTutorialStart> forceTutorialStart{this};
    Inject<Signals::OnTutorialStarted> onTutorialStarted{this};
    Inject<Signals::OnTutorialFinished> onTutorialFinished{this};
    Inject<Signals::ReloadGym> reloadGym{this};

    TutorialSaveModel savedData_;
    Tutorials tutSequences_;     /* the templates that may still run in this gym */
    Tutorials currentTutorials_; /* those of them that run, the oldest first */
    bool hasCollected_ = false, waitsForPlayer_ = false;
};

}
