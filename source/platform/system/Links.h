#pragma once

#include "platform/Common.h"

#include <string>

namespace platform {

/*  Hands a web or mail address, or a social network's own, to the program that the player has for it. False when that
    was not possible; without a window nothing is opened but the log says what would be.  */
bool OpenLink(const std::string& address);
/*  Opens a new message in the player's mail program. Without a recipient there is none.  */
bool OpenMail(const std::string& recipient, const std::string& subject, const std::string& body);

}
