/*  The bases of every window that asks the player yes or no. Whoever asks gets exactly one answer: the first that is
    given, and no if the window goes without one, for whatever reason.

        const auto question = std::make_shared<BuyWithBucksWindowOptions>();
        windowWithOptionsRequest->Dispatch(WindowTypes::BuyWithBucks(), question);
        if (co_await question->Answered()) …

    The window hands its options to its view model: viewModel->Ask(Options()).  */
#pragma once

#include "engine/time/Task.h"
#include "game/ui/windows/WindowType.h"
#include "game/ui/windows/WindowViewModel.h"

namespace Quillfen::Liftora {

class QuestionOptions : public IWindowOptions {
public:
    Task<bool> Answered() const { return answer_.GetTask(); }
    /*  The asker goes on inside this call. Only the first answer counts.  */
    void Answer(bool yes) const { answer_.TryComplete(yes); }
    void OnWindowGone() const override { Answer(false); }

private:
    mutable Completion<bool> answer_;
};

class QuestionViewModel : public WindowViewModel {
public:
    Property<bool> actionChosen{this, "ActionChosen"};

    void Ask(std::shared_ptr<const QuestionOptions> question) { question_ = std::move(question); }
    /*  These answer at once, and close the window in the next frame.  */
    void Confirm() { Choose(true).Detach(); }
    void Cancel() { Choose(false).Detach(); }

private:
    Task<> Choose(bool yes) {
        if (actionChosen()) co_return;
        actionChosen.Set(true);
        if (const auto question = question_) question->Answer(yes);
        co_await NextFrame();
        ReadyToClose();
    }

    Operation confirm_{this, "Confirm", &QuestionViewModel::Confirm};
    Operation cancel_{this, "Cancel", &QuestionViewModel::Cancel};
    std::shared_ptr<const QuestionOptions> question_;
};

}
