#pragma once

#include "game/core/localization/Loc.h"
#include "game/ui/loading/IModalConfirmWindow.h"

namespace Quillfen::Liftora {

/*  Shows a web or mail address that could not be opened, so that the player can go there himself.  */
inline Task<bool> ShowAddress(IModalConfirmWindow& messages, const std::string& address) {
    return messages.QueueModalConfirmMessageAsync(Loc::Get("Links.FailedHeader"),
                                                  Loc::Get("Links.FailedMessage", address));
}

}
