/*  A place where saves lie, as bytes. The three are bound under the names of SaveOrigin.  */
#pragma once

#include "engine/time/Task.h"
#include "engine/values/Codings.h"
#include "game/Common.h"

#include <optional>
#include <string>

namespace Quillfen::Liftora {

struct SaveOrigin {
    static constexpr const char* Local = "Offline";
    static constexpr const char* Remote = "Online";
    static constexpr const char* Friend = "Friend";
};

class ISaveIoWorker {
public:
    virtual ~ISaveIoWorker() = default;

    /*  The key is the device's client id, or the profile id of a friend. None: there is no save.  */
    virtual Task<std::optional<Bytes>> Read(std::string key) = 0;
    virtual Task<bool> Write(std::string key, Bytes data) = 0;
};

}
