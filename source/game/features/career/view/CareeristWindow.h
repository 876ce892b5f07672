/*  A talent's own page: his level, energy and stats, the program that he is at or the editor for a new
    one, and the way to the events.  */
#pragma once

#include "game/features/career/view/CareeristViewModel.h"
#include "game/ui/widgets/BoundSetting.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

namespace Signals {
/* Declares a window that shows one careerist, either his info or the editor for a new program, and
   that can be reopened with the same careerist and draft. The window passes its options to the
   view model, which keeps the state, while the window itself handles just the editor panel and its
   slide. A separate component shows a program that is already running and takes its careerist from
   a bound setting. */
class WindowRequestSignal;
}

struct CareeristWindowOptions : IWindowOptions {
    Handle<Careerist> careerist;      /* without one, the first of the gym */
    Shared<TrainingSequence> program; /* that the player is putting together */
};

class CareeristWindowViewModel : public WindowViewModel {
public:
    Property<Shared<CareeristViewModel>> careerist{this, "Careerist", MakeShared<CareeristViewModel>()};
    Property<bool> trainingProgramEditing{this, "TrainingProgramEditing"};
    Property<bool> windowHidden{this, "WindowHidden"}; /* for the dialog that sells energy */
    /* InitWith compares the level with this property, and a level equal to it is enough. */
    Property<int> trainingProgramsMinLevel{this, "TrainingProgramsMinLevel", Careerist::programsFromLevel};
    Property<bool> canCreateTrainingPrograms{this, "CanCreateTrainingPrograms"};

    void InitWith(const CareeristWindowOptions& options);
    /*  Null while none is put together.  */
    Shared<TrainingSequence> EditedProgram() const { return trainingProgramEditing() ? program_ : nullptr; }
    void RecalculateTrainingEffect(Shared<TrainingSequence> sequence);
    /* Paying may wait for the player's answer, and an event handler cannot be awaited, so the task
       is detached and goes on by itself. */
    void TryStartSequence(Shared<TrainingSequence> sequence) { PayAndStart(std::move(sequence)).Detach(); }
    void SwitchToInfo();

private:
    void OnUpdate() override { careerist()->RefreshEnergy(); }
    /* Does nothing unless the level is high enough and the careerist can start training now, so
       even a draft from the options may not open the editor. */
    void SwitchToProgramEditing();
    void SwitchToMap();
    Task<> PayAndStart(Shared<TrainingSequence> sequence);

    /* The draft, replaced on each update from the editor and dropped by SwitchToInfo. Read it
       through EditedProgram, which also checks that editing is on. */
    Shared<TrainingSequence> program_;
    Operation switchToProgramEditing_{this, "SwitchToProgramEditing",
                                      &CareeristWindowViewModel::SwitchToProgramEditing};
    Operation switchToInfo_{this, "SwitchToInfo", &CareeristWindowViewModel::SwitchToInfo};
    Operation switchToMap_{this, "SwitchToMap", &CareeristWindowViewModel::SwitchToMap};
    Inject<IPersonaManager> personaManager{this};
    Inject<Signals::CareeristStatsChanged> statsChanged{this};
    Inject<Signals::WindowRequestSignal> windowRequest{this};
};

class CareeristWindow : public WindowOf<CareeristWindowViewModel, CareeristWindowOptions>, public IReopenable {
    WindowType GetWindowType() const override { return WindowTypes::CareeristWindowType(); }
    std::shared_ptr<const IWindowOptions> OptionsNow() const override;
    bool LeadsTo(WindowType next) const override { return next == WindowTypes::EventMapWindowType(); }
    void ParseOptions(const CareeristWindowOptions& options) override { viewModel->InitWith(options); }
    /* Leaves the editor first if it is open; only from the info does it act like a click on the
       background. */
    void OnCancelPressed() override;
    void SetChoosingTrainingProgram(bool isChoosing);
    void MoveAside(float offset);

    Setting<Handle<SceneObject>> customTrainingParent{this, "customTrainingParent"};
    Setting<Handle<SceneObject>> customTraining{this, "customTraining"};
    /* The offset shifts the panel along x, so a negative one moves it left. The seconds serve both
       this slide and the fade of the editor. */
    Setting<float> editingOffset{this, "editingOffset", -170}, slideSeconds{this, "slideSeconds", 0.15f};
    BoundSetting<bool> choosingTrainingProgram_{this, "ChoosingTrainingProgram",
                                                &CareeristWindow::SetChoosingTrainingProgram};
    Handle<SceneObject> customTrainingPanel_;
    /* The shift already applied to the panel, which in mid-slide lies between 0 and editingOffset. */
    float offset_ = 0;
    /* Kept so that MoveAside can stop a running slide before it starts the next; two at once would
       both write offset_. */
    Tween sliding_;
};

/*  The program that a talent is at: its places, the time left, and the way to collect it.  */
class TrainingSequenceStateViewModel : public Component {
    void SetCareerist(Handle<Careerist> shown);
    void Refresh();
    std::string TimeLeft() const;
    void CompleteSequence();

    BoundSetting<Handle<Careerist>> careerist{this, "Careerist", &TrainingSequenceStateViewModel::SetCareerist};
    Computed<std::string> timeLeft{this, "TimeLeft", &TrainingSequenceStateViewModel::TimeLeft};
    Property<bool> isCompleted{this, "IsCompleted"};
    Operation completeSequence_{this, "CompleteSequence", &TrainingSequenceStateViewModel::CompleteSequence};
    /* Null while the careerist has no program; Refresh then does nothing and TimeLeft gives an
       empty text. */
    Handle<TrainingSequence> program_;
};

}
