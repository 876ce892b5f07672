#pragma once

#include "engine/objects/Object.h"
#include "platform/Common.h"

#include <string>

namespace platform {

/*  What outside services know this installation by.  */
class ResettableDeviceId : public Object {
public:
    std::string value;
};

}
