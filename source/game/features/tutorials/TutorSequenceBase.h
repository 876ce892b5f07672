/*  The base of a tutorial that is built in code: a chain of TutorStepLogic that run one after the other.
    It lies with the feature that it teaches, which registers its class; a state machine runs it by its ID
    with PerformLegacySequenceStep.

        class TutorSequenceJuiceBar : public TutorSequenceBase {
            std::string ID() const override { return "TutorSequenceJuiceBar"; }
            void Start() override {
                AddStep().ShowBlockRect(Shade::Invisible).Wait(1);
                TutorSequenceBase::Start();
            }
            void CompleteSequence() override { …; TutorSequenceBase::CompleteSequence(); }   // however it ends
            Inject<LogicJuiceBar> juiceBar{this};
        };  */
#pragma once

#include "engine/container/Inject.h"
#include "game/features/tutorials/TutorStepLogic.h"

namespace Quillfen::Liftora {

class TutorSequenceBase : public Object {
public:
    /*  The registered class with that ID; null if this build has none.  */
    static const ClassType* Find(std::string_view id);

    virtual std::string ID() const = 0;
    virtual bool IsRepeatable() const { return false; }
    // These only describe the chain: the file that runs it decides when it does, and what is blocked.
    virtual bool IsNeeded() const { return false; }
    virtual bool NeedBlockGameSave() const { return false; }
    virtual bool NeedBlockHUD() const { return true; }             /* Nothing shipped uses it yet. */
    virtual bool TryToSaveAfterCompletion() const { return true; } /* Nothing shipped uses it yet. */

    virtual bool Init();
    virtual void Start();
    /*  Ends a running chain at the step at which it stands.  */
    void Cancel();
    virtual void OnDestroy();

    /*  Null while none runs.  */
    TutorStepLogic* CurrentStep() const;
    bool IsRunning() const { return CurrentStep(); }
    bool WasStarted() const { return wasStarted_; }
    /*  The player has not done in time what one of its steps has shown him.  */
    bool WasGivenUp() const;

    Delegate<void()> onSequenceFinished;

protected:
    using Side = TutorStepLogic::Side;
    using Shade = TutorStepLogic::Shade;
    using Lock = TutorStepLogic::Lock;

    TutorStepLogic& AddStep();
    virtual void CompleteSequence();
    static PresentationTutorial& Presenter();
    void OnEnd() override { steps_.clear(); }

private:
    void RunNextStep(bool cancelAllSteps);

    std::vector<Owned<TutorStepLogic>> steps_;
    std::optional<size_t> currentStepIdx_;
    bool wasStarted_ = false;
};

}
