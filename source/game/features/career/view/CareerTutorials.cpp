/*
 * Each sequence answers IsNeeded afresh from the player's level or from the talents, machines and
 * events of the moment. The instant steps do their work in Act, while the waiting ones stay until
 * an update, a change in the editor or a signal calls Finish or Send. Object parameters hand a
 * talent's view into and out of steps, so one step can find the talent and another can select it.
 * RegisterCareerTutorials makes the sequences and steps known by name, and tells the windows
 * helper which windows the scenario types mean.
 */
#include "game/features/career/view/CareerTutorials.h"

#include "game/features/career/CareerCenter.h"
#include "game/features/career/personas/IPersonaManager.h"
#include "game/features/career/personas/PersonView.h"
#include "game/features/career/personas/PersonaSpawner.h"
#include "game/features/career/race/MiniGameView.h"
#include "game/features/career/view/CareeristWindow.h"
#include "game/features/career/view/CustomTrainingView.h"
#include "game/features/career/view/EventMapWindow.h"
#include "game/features/tutorials/MachineTutorial.h"
#include "game/features/tutorials/ScenarioWindowsHelper.h"
#include "game/features/tutorials/TutorialSequence.h"
#include "game/features/tutorials/steps/TutorialStep.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {

class NewCareeristTutorialSequence : public TutorialSequence {
    std::string Id() const override { return "CareeristFirstComeTutorial"; }
    // Holds at exactly one level below the start of the career: with levelToStart 8, at level 7
    // and at no other.
    bool IsNeeded() const override { return Level() + 1 == careerConfig->general.levelToStart; }
    Priority GetPriority() const override { return Priority::Low; }

    Inject<CareerConfig> careerConfig{this};
};

// Shares one condition with the lessons that need an open career. They call this IsNeeded from
// their own, because overriding it would otherwise drop the check.
class OpenCareerTutorialSequence : public TutorialSequence {
protected:
    bool IsNeeded() const override { return careerCenter->IsCareerAvailable(); }

private:
    Inject<ICareerCenter> careerCenter{this};
};

class CareeristTrainingSequence : public MachineTutorial<OpenCareerTutorialSequence> {
    std::string Id() const override { return "CareerTrainingTutorial"; }
    int MachineKind() const override { return treadmill; }
    bool IsNeeded() const override {
        // The machine must be free and no talent may be busy. With no talents at all, all_of is
        // true, so an empty gym does not hold the lesson back.
        return OpenCareerTutorialSequence::IsNeeded() && HasFreeMachine() &&
               std::ranges::all_of(personaManager->GetAll<Careerist>(), &Careerist::IsAvailable);
    }

    static constexpr int treadmill = 1; /* as in its file */
    Inject<IPersonaManager> personaManager{this};
};

class CareeristRunTutorialSequence : public OpenCareerTutorialSequence {
    std::string Id() const override { return "CareerMiniGameTutorial"; }
    /*  The lesson waits until a talent can enter an event.  */
    bool IsNeeded() const override {
        // One talent and one available event that accepts him are enough. The inner any_of tries
        // the events for a single talent, the outer one goes through the talents.
        const auto canRace = [this](const Careerist* talent) {
            return std::ranges::any_of(eventProvider->AvailableEvents(), [talent](const auto& event) {
                return event->CanTakeParticipant(*talent) == ParticipateResult::CanParticipate;
            });
        };
        return OpenCareerTutorialSequence::IsNeeded() &&
               std::ranges::any_of(personaManager->GetAll<Careerist>(), canRace);
    }

    Inject<ICareerEventProvider> eventProvider{this};
    Inject<IPersonaManager> personaManager{this};
};

class TrainingProgramTutorialSequence : public TutorialSequence {
    std::string Id() const override { return "CustomTrainingTutorial"; }
    bool IsNeeded() const override {
        // All three conditions must hold for the same talent: he is free, has reached the level
        // for programs, and has no level-up waiting to be taken.
        return std::ranges::any_of(personaManager->GetAll<Careerist>(), [](Careerist* each) {
            return each->IsAvailable() && each->Level() >= Careerist::programsFromLevel && !each->Exp().CanLevelUp();
        });
    }

    Inject<IPersonaManager> personaManager{this};
};

class CareeristStep : public InstantStep {
protected:
    /*  Null while there is none.  */
    SceneObject* FirstCareerist() const {
        // Takes whoever the manager lists first and returns the object of his view, not the talent
        // himself. The list is checked for being empty before front() is used.
        const std::vector<Careerist*> all = personaManager->GetAll<Careerist>();
        return all.empty() ? nullptr : &personaManager->GetView(*all.front())->GetObject();
    }

    Inject<IPersonaManager> personaManager{this};
};

class TrySpawnFirstCareeristStep : public CareeristStep {
    void Act() override {
        // A talent who is already there is reused, and the return skips the spawning. With the
        // parameter set, a new one comes in any case, and the result is then his view and not that
        // of the first in the list.
        if (FirstCareerist() && !spawnEvenIfThereIsAlreadyOne()) return careeristView.Set(FirstCareerist());
        const Careerist& come = personaSpawner->SpawnPersonaOfType<Careerist>(ZoneSpawnOptions(spawnZoneName()));
        careeristView.Set(&personaManager->GetView(come)->GetObject());
    }

    ObjectParameter careeristView{this, "CareeristView"};
    Parameter<bool> spawnEvenIfThereIsAlreadyOne{this, "SpawnEvenIfThereIsAlreadyOne"};
    Parameter<std::string> spawnZoneName{this, "SpawnZoneName"};
    Inject<PersonaSpawner> personaSpawner{this};
};

class FetchCareeristStep : public CareeristStep {
    void Act() override { result.Set(FirstCareerist()); }

    ObjectParameter result{this, "Result"};
};

class SelectCareeristStep : public CareeristStep {
    void Act() override {
        // A person given by the scenario goes before the first talent. If neither exists, nothing
        // is selected and the selection stays as it was.
        if (const SceneObject* const figure = person() ? person().Get() : FirstCareerist())
            selector->Select(figure->Get<PersonView>()->Person());
    }

    ObjectParameter person{this, "Person"};
    Inject<Selector> selector{this};
};

/*  A map that opens on an event always chooses the first talent.  */
class SportEventStep : public InstantStep {
protected:
    // Builds new options on each call, with the event's name read from the parameter at that
    // moment. The two steps below differ in what they do with them: one opens the map at once, the
    // other leaves them for the button in the HUD.
    std::shared_ptr<const IWindowOptions> MapOptions() const {
        const auto options = std::make_shared<EventMapWindowOptions>();
        options->eventToOpen = eventToOpen();
        return options;
    }

private:
    Parameter<std::string> eventToOpen{this, "EventToOpen"};
    Parameter<bool> selectFirstSportsman{this, "SelectFirstSportsman"};
};

class OpenSportEventsMapStep : public SportEventStep {
    void Act() override { windowRequest->Dispatch(ScenarioWindowsHelper::ToRealType(typeToOpen()), MapOptions()); }

    Parameter<ScenarioWindowType> typeToOpen{this, "TypeToOpen"};
    Inject<Signals::WindowWithOptionsRequest> windowRequest{this};
};

class ForceSportEventToOpenStep : public SportEventStep {
    static HudWindowOpener& Opener() { return GUIRoot::Hud().GetWindowOpener(WindowTypes::EventMapWindowType()); }
    // The options stay on the HUD's opener from Act until Exit. Exit must clear them, or the
    // button would go on opening the map on this event after the step is over.
    void Act() override { Opener().options = MapOptions(); }
    void Exit() override { Opener().options = nullptr; }
};

class WaitForCustomTrainingViewOpen : public TutorialStep {
    void OnUpdate() override {
        // Looks the window up anew in each update, so the step may begin before the window is
        // open. It goes on waiting while the window is missing or its program is not being edited.
        const auto page = World::FindFirst<CareeristWindowViewModel>();
        if (page && page->trainingProgramEditing()) Finish();
    }
};

// The editor is looked up once, in Subscribe, and kept so that Unsubscribe removes the listener
// from the same object that got it.
class WaitForTrainingProgramChangedStep : public TutorialStep {
    void Subscribe() override {
        editor_ = World::FindFirst<CustomTrainingView>();
        if (editor_) editor_->sequenceUpdated.Add(this, &WaitForTrainingProgramChangedStep::OnChanged);
    }
    void Unsubscribe() override {
        if (editor_) editor_->sequenceUpdated.Remove(this, &WaitForTrainingProgramChangedStep::OnChanged);
    }
    void OnUpdate() override {
        // Without an editor no change could ever be reported, so the step ends here and does not
        // hold up the lesson.
        if (!editor_) Finish();
    }
    void OnChanged(Shared<TrainingSequence>) { Finish(); }

    Handle<CustomTrainingView> editor_;
};

class WaitForTrainingProgramStartStep
    : public WaitForSignalStep<Signals::TrainingSequenceStarted, Handle<TrainingSequence>, Handle<Careerist>> {
    void OnSignal(Handle<TrainingSequence>, Handle<Careerist>) override { Finish(); }
};

class WaitForSingleExerciseStart
    : public WaitForSignalStep<Signals::SingleExerciseStarted, Handle<Careerist>, Handle<const Exercise>> {
    // Sends the event that the scenario names instead of calling Finish, so the scenario decides
    // what follows.
    void OnSignal(Handle<Careerist>, Handle<const Exercise>) override { Send(finishEvent()); }
};

class WaitForMiniGameStart : public WaitForSignalStep<Signals::MiniGameStarted> {
    void OnSignal() override { Finish(); }
};

class WaitForMiniGameEndWithoutRewards : public WaitForSignalStep<Signals::MiniGameCompleteWithoutRewards> {
    void OnSignal() override { Send(finishEvent()); }
};

class CheckMiniGameStep : public InstantStep {
    // Asks once, without waiting: the event sent depends on whether a race view exists at the
    // moment the step runs.
    void Act() override { Send(World::FindFirst<MiniGameView>() ? miniGameActive() : miniGameInactive()); }

    Parameter<std::string> miniGameActive{this, "MiniGameActive"}, miniGameInactive{this, "MiniGameInactive"};
};

}

// The window types come from here because OpenSportEventsMapStep turns its TypeToOpen into a real
// window through ScenarioWindowsHelper. A new sequence or step has to be added to the lists below
// to be registered with the others.
void RegisterCareerTutorials() {
    ScenarioWindowsHelper::Register(ScenarioWindowType::EventMap, WindowTypes::EventMapWindowType());
    ScenarioWindowsHelper::Register(ScenarioWindowType::CareeristWindow, WindowTypes::CareeristWindowType());
    RegisterIn<NewCareeristTutorialSequence, CareeristTrainingSequence, CareeristRunTutorialSequence,
               TrainingProgramTutorialSequence>("Quillfen.Liftora.Modules.Career.Tutorials");
    RegisterSteps<TrySpawnFirstCareeristStep, FetchCareeristStep, SelectCareeristStep, OpenSportEventsMapStep,
                  ForceSportEventToOpenStep, WaitForCustomTrainingViewOpen, WaitForTrainingProgramChangedStep,
                  WaitForTrainingProgramStartStep, WaitForSingleExerciseStart, WaitForMiniGameStart,
                  WaitForMiniGameEndWithoutRewards, CheckMiniGameStep>(
        "Quillfen.Liftora.Modules.Career.Tutorials.Steps");
}

}
