/*  The panel of the program's message box, see IModalConfirmWindow, and its queue.  */
#pragma once

#include "game/ui/loading/IModalConfirmWindow.h"
#include "game/ui/views/UIGenericBehaviour.h"

#include <deque>

namespace Quillfen::Liftora {

class ModalConfirmWindow : public UIGenericBehaviour {
public:
    using IconType = IModalConfirmWindow::IconType;

    struct ModalConfirmQueueItem {
        std::string header, text;
        std::string okButtonText;
        std::string cancelButtonText; /* empty: there is no such button */
        IconType iconType = IconType::Default;
        Delegate<void()> onConfirm, onCancel;
        Completion<bool> answered;
        bool isDismissible = false; /* the back key and a tap beside it mean the second button */
    };

    Setting<std::vector<std::string>> icons{this, "icons"}; /* by IconType */

    void Queue(ModalConfirmQueueItem message);
    /*  Shows it before all that wait; the one that it has covered comes back afterwards.  */
    void Show(ModalConfirmQueueItem message);
    /*  A message that is not answered comes back with the next one.  */
    void Hide() { GetObject().SetActive(false); }
    [[nodiscard]] bool TryDismiss();
    bool IsShown() const { return GetObject().IsActive(); }
    bool IsQueueEmpty() const { return queue_.empty(); }

private:
    void OnWake() override;
    void ShowFirst();
    void OnConfirmClick() { AnswerFirst(true); }
    void OnCancelClick() { AnswerFirst(false); }
    void AnswerFirst(bool isConfirmed);

    std::deque<ModalConfirmQueueItem> queue_;
};

}
