#pragma once

#include "platform/Common.h"

#include <string>

namespace platform {

/*  Hands a web or mail address to the program that the player has for it. False when that was not possible; without a
    window nothing is opened but the log says what would be.  */
bool OpenLink(const std::string& address);

}
