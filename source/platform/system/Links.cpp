/*
 * Opens addresses through SDL after a check of how they begin; OpenMail builds a mailto address
 * and takes the same way.
 */
#include "platform/system/Links.h"

#include "engine/Log.h"
#include "engine/values/Codings.h"

#include <SDL.h>

#include <algorithm>
#include <array>

namespace platform {

bool OpenLink(const std::string& address) {
    const bool isAllowed = std::ranges::any_of(std::array{"https://", "mailto:", "fb://", "instagram://"},
                                               [&](const char* scheme) { return address.starts_with(scheme); });
    if (!isAllowed) Log::Error("[Links] {0} is neither a web nor a mail address", address);
    if (!isAllowed) return false;
    if (!SDL_WasInit(SDL_INIT_VIDEO)) {
        Log::Info("[Links] {0}", address);
        return false;
    }
    return SDL_OpenURL(address.c_str()) == 0;
}

bool OpenMail(const std::string& recipient, const std::string& subject, const std::string& body) {
    // Subject and body are encoded, or an & in the subject would start another field.
    return !recipient.empty() &&
           OpenLink("mailto:" + recipient + "?subject=" + ToPercent(subject) + "&body=" + ToPercent(body));
}

}
