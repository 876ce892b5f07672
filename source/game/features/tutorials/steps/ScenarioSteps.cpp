/*  The steps that end a scenario, and those that hand over to a cut scene or a chain until that is done.  */
#include "engine/container/Context.h"
#include "game/features/tutorials/CutScene.h"
#include "game/features/tutorials/LogicTutorial.h"
#include "game/features/tutorials/TutorSequenceBase.h"
#include "game/features/tutorials/steps/TutorialStep.h"
#include "game/gym/equipment/IEquipmentManager.h"

namespace Quillfen::Liftora {

namespace {
class FinishScenario : public InstantStep {
    void Act() override { Machine().GetObject().Get<Scenario>()->Finish(); }
};

class CompleteTutorialStep : public TutorialStep {
    void Enter() override {
        equipmentManager->canEditEquip = true;
        logicTutorial->CompleteCurrentTutorial(logicTutorial->GetOriginalOf(*Machine().GetObject().Get<Scenario>()));
    }

    Inject<LogicTutorial> logicTutorial{this};
    Inject<IEquipmentManager> equipmentManager{this};
};

/*  The player has not done what the tutorial has shown him.  */
class PostponeTutorialStep : public TutorialStep {
    void Enter() override {
        equipmentManager->canEditEquip = true;
        TutorialSequence& tutorial = logicTutorial->GetOriginalOf(*Machine().GetObject().Get<Scenario>());
        logicTutorial->PostponeCurrentTutorial(tutorial, isUntilFree());
    }

    Parameter<bool> isUntilFree{this, "IsUntilFree"};
    Inject<LogicTutorial> logicTutorial{this};
    Inject<IEquipmentManager> equipmentManager{this};
};

/*  Done when its cut scene pauses or ends.  */
class CutSceneStep : public TutorialStep {
protected:
    Parameter<std::string> sceneId{this, "SceneId"};

private:
    virtual CutScene& Start() = 0;

    void Enter() override {
        cutScene_ = &Start();
        cutScene_->cutSceneStopped.Add(this, &CutSceneStep::Finish);
    }
    void Exit() override {
        if (cutScene_) cutScene_->cutSceneStopped.Remove(this, &CutSceneStep::Finish);
    }

    Handle<CutScene> cutScene_;
};

class PlayCutSceneStep : public CutSceneStep {
    CutScene& Start() override { return cutScenesDirector->Run(sceneId()); }

    Inject<ICutScenesDirector> cutScenesDirector{this};
};

class ContinueCutSceneStep : public CutSceneStep {
    CutScene& Start() override {
        for (CutScene* cutScene : World::FindAll<CutScene>()) {
            if (cutScene->Id() != sceneId()) continue;
            cutScene->ContinueScene();
            return *cutScene;
        }
        throw std::invalid_argument("no cut scene " + sceneId() + " is playing");
    }
};

class PerformLegacySequenceStep : public TutorialStep {
    /*  A chain that cannot start is passed over, because the files that call one have no time limit.  */
    void Enter() override {
        Guard("[Tutorial] starting " + sequenceId(), [this] { StartChain(); });
        if (!sequence_ || !sequence_->IsRunning()) Finish();
    }
    void Exit() override {
        if (sequence_) sequence_->Cancel();
    }
    void OnEnd() override { sequence_.reset(); }

    void StartChain() {
        const ClassType* const type = TutorSequenceBase::Find(sequenceId());
        if (!type) throw std::invalid_argument("no chain with that ID is registered");
        sequence_.reset(static_cast<TutorSequenceBase*>(type->Make()));
        binder->Inject(*sequence_);
        sequence_->Init();
        sequence_->onSequenceFinished = {this, &PerformLegacySequenceStep::OnSequenceFinished};
        sequence_->Start();
    }
    void OnSequenceFinished() {
        sequence_->OnDestroy();
        if (!sequence_->WasGivenUp() || givenUpEvent().empty()) Finish();
    }
    /*  The event ends the chain's own object too, so it waits until the chain has returned.  */
    void OnUpdate() override {
        if (sequence_ && sequence_->WasGivenUp()) Send(givenUpEvent());
    }

    Parameter<std::string> sequenceId{this, "SequenceId"}, givenUpEvent{this, "GivenUpEvent"};
    Inject<Context> binder{this};
    Owned<TutorSequenceBase> sequence_;
};
}

void RegisterScenarioSteps() {
    RegisterSteps<FinishScenario>("Quillfen.Liftora.Scenarios");
    RegisterSteps<CompleteTutorialStep, PostponeTutorialStep, PlayCutSceneStep, ContinueCutSceneStep,
                  PerformLegacySequenceStep>();
}

}
