/*  The base of every action in the state machines of tutorials and cut scenes (content/machines/actions.csv). Its
    services and the presenter are there whenever it is entered:

        class BlockAnyInputStep : public InstantStep {
            Parameter<bool> fillWithGreyColor{this, "FillWithGreyColor"};
            void Act() override { presenter->ShowBlockRect(fillWithGreyColor()); }
            void Exit() override { presenter->HideRect(); }
        };

    A step that looks for something does so in OnUpdate, until it has found it. What a step shows in Enter it takes back
    in Exit. Once the gym is being taken apart, none of them is called.  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "game/core/framework/InjectableFsmStateAction.h"
#include "game/features/tutorials/RegisterIn.h"

namespace Quillfen::Liftora {

class PresentationTutorial;

class TutorialStep : public InjectableFsmStateAction {
protected:
    using ObjectParameter = Parameter<Handle<SceneObject>>;

    virtual void Subscribe() {}
    virtual void Enter() {}
    virtual void Unsubscribe() {}
    virtual void Exit() {}

    Handle<PresentationTutorial> presenter;

private:
    void OnEnter() final;
    void OnExit() final;
};

/*  A step that is done as soon as it has acted.  */
class InstantStep : public TutorialStep {
    virtual void Act() = 0;
    void Enter() final {
        Act();
        Finish();
    }
};

/*  Listens to a signal with these values while its state is active.  */
template <class TSignal, class... Values> class WaitForSignalStep : public TutorialStep {
protected:
    virtual void OnSignal(Values... values) = 0;

    Parameter<std::string> finishEvent{this, "FinishEvent"};

private:
    void Subscribe() override { signal->AddListener(this, &WaitForSignalStep::OnSignal); }
    void Unsubscribe() override { signal->RemoveListener(this, &WaitForSignalStep::OnSignal); }

    Inject<TSignal> signal{this};
};

/*  The same for a static event.  */
template <class TEvent, class... Values> class WaitForEventStep : public TutorialStep {
protected:
    virtual void OnEvent(Values... values) = 0;

private:
    void Subscribe() override { TEvent::Event.Add(this, &WaitForEventStep::OnEvent); }
    void Unsubscribe() override { TEvent::Event.Remove(this, &WaitForEventStep::OnEvent); }
};

template <class... Steps> void RegisterSteps(std::string_view space = "Quillfen.Liftora.Scenarios.Tutorial.Actions") {
    RegisterIn<Steps...>(space);
}

// The families, one file each.
void RegisterScenarioSteps();
void RegisterGameActionSteps();
void RegisterWindowSteps();
void RegisterWaitSteps();
void RegisterFetchSteps();
void RegisterPointerSteps();
void RegisterCameraSteps();
void RegisterAnalyticsAndAddonSteps();

}
