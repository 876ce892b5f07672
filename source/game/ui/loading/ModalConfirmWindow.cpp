/*
 * Runs the message box as a queue whose front is the message to be shown. Adding a message at
 * either end draws the front again. Both buttons, a tap beside the box and TryDismiss end in
 * AnswerFirst, which removes the front, brings up the next one and then tells whoever asked.
 */
#include "game/ui/loading/ModalConfirmWindow.h"

#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

void ModalConfirmWindow::OnWake() {
    GenericView()->SetButtonCallback("btnConfirm", this, &ModalConfirmWindow::OnConfirmClick);
    GenericView()->SetButtonCallback("btnCancel", this, &ModalConfirmWindow::OnCancelClick);
    GenericView()->SetButtonCallback("beside", this, &ModalConfirmWindow::OnCancelClick);
}

void ModalConfirmWindow::Queue(ModalConfirmQueueItem message) {
    Debug::Log("[Message] {0}: {1}", message.header, message.text);
    queue_.push_back(std::move(message));
    ShowFirst();
}

void ModalConfirmWindow::Show(ModalConfirmQueueItem message) {
    queue_.push_front(std::move(message));
    ShowFirst();
}

void ModalConfirmWindow::ShowFirst() {
    // There must be a message here: callers have just added one or have checked that the queue is
    // not empty.
    const ModalConfirmQueueItem& message = queue_.front();
    UIGenericView& view = *GenericView();
    view.SetText("header", message.header);
    view.SetText("description", message.text);
    view.SetText("btnConfirmText",
                 message.okButtonText.empty() ? Words::Key("idOk") : Words::Plain(message.okButtonText));
    view.SetText("btnCancelText", message.cancelButtonText);
    view.SetActive("btnCancel", !message.cancelButtonText.empty());
    view.SetActive("beside", message.isDismissible);
    if (const auto icon = static_cast<size_t>(message.iconType); icon < icons().size() && !icons()[icon].empty())
        view.SetSprite("icon", icons()[icon]);
    ActivateWithParent();
}

bool ModalConfirmWindow::TryDismiss() {
    const bool isDismissible = IsShown() && !queue_.empty() && queue_.front().isDismissible;
    if (isDismissible) AnswerFirst(false);
    return isDismissible;
}

void ModalConfirmWindow::AnswerFirst(bool isConfirmed) {
    if (!IsShown() || queue_.empty()) return;
    // Taken out before anyone is told, so an action that queues a message of its own does not find
    // the answered one still at the front.
    ModalConfirmQueueItem message = std::move(queue_.front());
    queue_.pop_front();
    Hide();
    if (!queue_.empty()) ShowFirst();
    message.answered.Complete(isConfirmed);
    if (const Delegate<void()>& action = isConfirmed ? message.onConfirm : message.onCancel) action();
}

}
