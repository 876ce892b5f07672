/*  A place where saves lie, as bytes. The three workers are bound under the names of SaveOrigin.  */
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

class ISaveIoReader {
public:
    virtual ~ISaveIoReader() = default;
    /*  The key is the device's client id, or the profile id of a friend. Returns nothing if there is no save.  */
    virtual Task<std::optional<Bytes>> Read(std::string key) = 0;
};

class ISaveIoWriter {
public:
    virtual ~ISaveIoWriter() = default;
    /*  True if the save is stored.  */
    [[nodiscard]] virtual Task<bool> Write(std::string key, Bytes data) = 0;
};

class ISaveIoWorker : public ISaveIoReader, public ISaveIoWriter {};

/*  A place that also keeps the save before the latest one.  */
class ISaveBackup {
public:
    enum class Damaged { Nothing, Latest, LatestAndBackup };

    virtual ~ISaveBackup() = default;
    virtual std::optional<Bytes> ReadBackup() = 0;
    /*  What is marked as damaged is never written over: the next write first gives it another name.  */
    virtual void MarkDamaged(Damaged damaged) = 0;
};

}
