/*  The program's own message box. It needs no gym, so it works during the start and over every window. Messages are
    shown one at a time, in the order in which they came; their texts are in the player's language already.

        confirm->QueueModalConfirmMessage(header, text, {this, &InitNetworkCommand::Retry}, Loc::Get("idRetry"));
        if (co_await confirm->QueueModalConfirmMessageAsync(header, text, true, yes, no)) …

    Without a text the first button says "OK". There is a second one only when it has both an action and a text.  */
#pragma once

#include "engine/objects/Delegate.h"
#include "engine/time/Task.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

class IModalConfirmWindow {
public:
    enum class IconType { Default, NetworkConnection };

    virtual ~IModalConfirmWindow() = default;

    virtual void QueueModalConfirmMessage(std::string header, std::string text, Delegate<void()> onConfirm = {},
                                          std::string okButtonText = {}, Delegate<void()> onCancel = {},
                                          std::string cancelButtonText = {}, IconType iconType = IconType::Default) = 0;
    /*  True for the first button.  */
    virtual Task<bool> QueueModalConfirmMessageAsync(std::string header, std::string text, bool showCancel = false,
                                                     std::string okButtonText = {}, std::string cancelButtonText = {},
                                                     IconType iconType = IconType::Default) = 0;
    /*  A question that the player may also put away: the back key and a tap beside it mean its second button. Every
        other message waits for its buttons.  */
    virtual void QueueDismissibleQuestion(std::string header, std::string text, Delegate<void()> onConfirm,
                                          std::string okButtonText, std::string cancelButtonText) = 0;
    /*  Puts away the message on the screen. False if there is none, or if it waits for its buttons.  */
    [[nodiscard]] virtual bool TryDismiss() = 0;
    virtual bool IsShown() const = 0;
    /*  The message on the screen counts until it is answered.  */
    virtual bool IsQueueEmpty() const = 0;
};

}
