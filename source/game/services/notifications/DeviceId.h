/*  The token by which a phone's push service knows this device, once the system has given one.  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/values/Codings.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class DeviceId : public Object {
public:
    /*  Pairs of hexadecimal digits, blanks between them or not. The first one stays.  */
    void SetDeviceToken(std::string token);      /* Nothing shipped uses it yet. */
    std::optional<Bytes> GetDeviceToken() const; /* Nothing shipped uses it yet. */
    /*  Throws for a token that is none.  */
    static Bytes ToByteArray(std::string token);

private:
    std::string deviceToken_;
};

}
