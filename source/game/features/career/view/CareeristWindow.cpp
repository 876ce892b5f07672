/*
 * Runs the window of one careerist and follows the program he is at. InitWith picks whom to show
 * and may resume an unfinished program. The editor panel is copied into the window when needed,
 * and its two events lead back to the view model: one previews the effects and stores the draft,
 * the other pays for it and starts it. The draft goes out again through OptionsNow, so a reopened
 * window can pass it to a new editor.
 */
#include "game/features/career/view/CareeristWindow.h"

#include "engine/interface/Fades.h"
#include "engine/interface/Rectangle.h"
#include "game/core/audio/Sound.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/career/personas/IPersonaManager.h"
#include "game/features/career/view/CustomTrainingView.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

void CareeristWindowViewModel::InitWith(const CareeristWindowOptions& options) {
    Handle<Careerist> shown = options.careerist;
    if (const auto all = personaManager->GetAll<Careerist>(); !shown && !all.empty()) shown = all.front();
    if (!shown) return ReadyToClose();
    careerist()->UpdateViewWith(*shown, *personaManager);
    canCreateTrainingPrograms.Set(shown->Level() >= trainingProgramsMinLevel());
    statsChanged->AddListener(this, [this](Handle<Careerist> who) {
        if (who == careerist()->model()) careerist()->Refresh(); // which ends the preview of an edited program
    });
    // Stored before the switch, since EditedProgram reads it once editing is on. If the switch is
    // refused, the draft stays here, but EditedProgram still returns null.
    program_ = options.program;
    if (program_) SwitchToProgramEditing();
}

void CareeristWindowViewModel::SwitchToProgramEditing() {
    if (canCreateTrainingPrograms() && careerist()->canStartTraining()) trainingProgramEditing.Set(true);
}

void CareeristWindowViewModel::SwitchToInfo() {
    program_ = nullptr;
    trainingProgramEditing.Set(false);
    careerist()->Refresh();
}

void CareeristWindowViewModel::SwitchToMap() { windowRequest->Dispatch(WindowTypes::EventMapWindowType()); }

void CareeristWindowViewModel::RecalculateTrainingEffect(Shared<TrainingSequence> sequence) {
    careerist()->SetTrainingEffects(sequence->Effects());
    // Moved only after the effects are read, because sequence is null from here on.
    program_ = std::move(sequence);
}

Task<> CareeristWindowViewModel::PayAndStart(Shared<TrainingSequence> sequence) {
    // The careerist is fixed before the wait, so the one who pays is also the one who starts.
    const Handle<Careerist> who = careerist()->model();
    // The check holds a handle to the window rather than relying on this, so it answers false once
    // the window is gone.
    const auto canStart = [window = Handle(this), who, sequence] {
        return window && who->IsAvailable() && !sequence->IsEmpty();
    };
    const Delegate<void(bool)> stepAside(this, [this](bool isAsking) { windowHidden.Set(isAsking); });
    if (!co_await who->TrySpendEnergy({sequence->EnergyCost(), "Program", canStart, stepAside})) co_return;
    Sound::Play("begin");
    who->StartTrainingSequence(sequence);
    ReadyToClose();
}

std::shared_ptr<const IWindowOptions> CareeristWindow::OptionsNow() const {
    const auto options = std::make_shared<CareeristWindowOptions>();
    options->careerist = viewModel->careerist()->model();
    options->program = viewModel->EditedProgram();
    return options;
}

void CareeristWindow::OnCancelPressed() {
    if (viewModel->trainingProgramEditing())
        viewModel->SwitchToInfo();
    else
        OnBackgroundClick();
}

void CareeristWindow::SetChoosingTrainingProgram(bool isChoosing) {
    // The panel handle doubles as the state. Without this return, a repeated true would copy a
    // second editor and a repeated false would destroy a null one.
    if (isChoosing == bool(customTrainingPanel_)) return;
    MoveAside(isChoosing ? editingOffset() : 0);
    if (!isChoosing) return customTrainingPanel_->Destroy();

    customTrainingPanel_ = &World::Copy(*customTraining(), customTrainingParent().Get());
    FadeIn(*customTrainingPanel_, slideSeconds());
    CustomTrainingView& editor = *customTrainingPanel_->Get<CustomTrainingView>();
    // The editor's OnStart makes a new program unless it has one by then, and announces a resumed
    // one at once. So the draft and both listeners are set right after the copy.
    editor.GoOnWith(viewModel->EditedProgram());
    editor.sequenceUpdated.Add(viewModel.Get(), &CareeristWindowViewModel::RecalculateTrainingEffect);
    editor.sequenceReady.Add(viewModel.Get(), &CareeristWindowViewModel::TryStartSequence);
}

void CareeristWindow::MoveAside(float offset) {
    sliding_.Stop();
    sliding_ = Follow<float>(this, offset_, offset, slideSeconds(), [this](float now) {
        Rectangle& panel = *customTrainingParent()->Parent()->GetRectangle();
        // Adds only the difference since the last step: going from -100 to -120 moves the panel by
        // -20. A slide that is stopped halfway can thus turn back from where it is.
        panel.SetPosition(panel.Position() + Vector2(now - std::exchange(offset_, now), 0));
    });
}

void TrainingSequenceStateViewModel::SetCareerist(Handle<Careerist> shown) {
    program_ = shown ? shown->GetTrainingSequence().get() : nullptr;
    if (!program_) return;
    program_->complete.Add(this, &TrainingSequenceStateViewModel::Refresh);
    program_->partSwitched.Add(this, &TrainingSequenceStateViewModel::Refresh);
    // The two events tell only of later changes, so the first state is shown here.
    Refresh();
}

void TrainingSequenceStateViewModel::Refresh() {
    if (!program_) return;
    for (TrainingSlotView* slot : GetObject().GetAllBelow<TrainingSlotView>(Among::All)) slot->Refresh(*program_);
    isCompleted.Set(program_->IsCompleted());
}

std::string TrainingSequenceStateViewModel::TimeLeft() const {
    return program_ ? PrintHelper::ToShortTimeString(program_->TimeLeft()) : "";
}

void TrainingSequenceStateViewModel::CompleteSequence() { careerist()->FinishCurrentTraining(); }

}
