/*
 * Gives the rest of the game two services that hold no state but a handle to their panel. On
 * injection each finds its panel through the OverlayUi in the world, and from then on it forwards
 * calls. The confirm service also turns its three kinds of request into one kind of queue item,
 * which differs in who is told: delegates, or a task that waits for the answer.
 */
#include "game/ui/loading/OverlayUi.h"

#include "engine/objects/World.h"
#include "game/ui/loading/ModalConfirmWindow.h"
#include "game/ui/loading/SaveConflictView.h"

namespace Quillfen::Liftora {

namespace {
// Both services use the result unchecked, so an OverlayUi has to be in the world before they are
// injected.
Handle<OverlayUi> FindOverlay() { return World::FindFirst<OverlayUi>(); }
}

void OverlayConfirmWindow::OnInjected() {
    confirmView_ = FindOverlay()->modalConfirmWindow()->Get<ModalConfirmWindow>();
}

void OverlayConfirmWindow::QueueModalConfirmMessage(std::string header, std::string text, Delegate<void()> onConfirm,
                                                    std::string okButtonText, Delegate<void()> onCancel,
                                                    std::string cancelButtonText, IconType iconType) {
    // The panel decides by the text alone whether to show the second button, so a text without an
    // action has to be emptied here.
    if (!onCancel) cancelButtonText.clear();
    confirmView_->Queue({header, text, okButtonText, cancelButtonText, iconType, onConfirm, onCancel, {}});
}

Task<bool> OverlayConfirmWindow::QueueModalConfirmMessageAsync(std::string header, std::string text, bool showCancel,
                                                               std::string okButtonText, std::string cancelButtonText,
                                                               IconType iconType) {
    if (!showCancel) cancelButtonText.clear();
    // The item carries a copy of this completion and no delegates. AnswerFirst completes that
    // copy, and the task returned here gets true for the first button and false for the second.
    const Completion<bool> answered;
    confirmView_->Queue({header, text, okButtonText, cancelButtonText, iconType, {}, {}, answered});
    return answered.GetTask();
}

void OverlayConfirmWindow::QueueDismissibleQuestion(std::string header, std::string text, Delegate<void()> onConfirm,
                                                    std::string okButtonText, std::string cancelButtonText) {
    // No onCancel is set, so putting the question away just closes it and runs nothing.
    confirmView_->Queue({.header = std::move(header),
                         .text = std::move(text),
                         .okButtonText = std::move(okButtonText),
                         .cancelButtonText = std::move(cancelButtonText),
                         .onConfirm = std::move(onConfirm),
                         .isDismissible = true});
}

bool OverlayConfirmWindow::TryDismiss() { return confirmView_->TryDismiss(); }
bool OverlayConfirmWindow::IsShown() const { return confirmView_->IsShown(); }
bool OverlayConfirmWindow::IsQueueEmpty() const { return confirmView_->IsQueueEmpty(); }

void OverlayConflictView::OnInjected() { conflictView_ = FindOverlay()->saveConflict()->Get<SaveConflictView>(); }

void OverlayConflictView::ShowSocialConflict(const ConflictViewData& data, Delegate<void()> onUseCloud,
                                             Delegate<void()> onUseDevice) {
    conflictView_->ShowSocialConflict(data, std::move(onUseCloud), std::move(onUseDevice));
}

void OverlayConflictView::Show(const ConflictViewData& data, Delegate<void()> onUseCloud,
                               Delegate<void()> onUseDevice) {
    conflictView_->Show(data, std::move(onUseCloud), std::move(onUseDevice));
}

}
