/*  A saved game: its header, and what each persistent component has written under its name.  */
#pragma once

#include "engine/records/Json.h"
#include "engine/values/Decimal.h"
#include "game/Common.h"

#include <optional>

namespace Quillfen::Liftora {

struct Serialization {
    static constexpr int CurrentVersion = 28;
};

struct SerializationHeader {
    DateTime saveTimestamp;
    int version = Serialization::CurrentVersion;
    static void Describe(RecordType& record);
};

/*  What two saves are compared by.  */
struct SaveMetaInfo {
    int level = 0, exp = 0;
    Decimal expFract; /* the share of the level that has been earned */
    DateTime lastSave;
};

struct SaveModel {
    SerializationHeader header;
    Json components = Json::Map(); /* written out, so a save holds nothing of the gym that made it */

    bool CameFromNewBuild() const { return header.version > Serialization::CurrentVersion; }
    /*  None for a save without a player in it.  */
    std::optional<SaveMetaInfo> Meta() const;
};

/*  What was found in one place.  */
struct SaveParsingResult {
    std::optional<SaveModel> saveModel = {};
    bool hasErrors = false; /* there is something, but it cannot be read */
    bool isRefused = false; /* the system does not let the file be read, though it may be whole */
    bool wasSilent = false; /* the place did not answer in time */
    bool isBackup = false;  /* the latest save is damaged, and this is the one before it */

    /*  Something lies there that no build can play: it cannot be read, or it has no player in it.  */
    bool IsDamaged() const { return hasErrors || (saveModel && !saveModel->CameFromNewBuild() && !saveModel->Meta()); }
};

/*  A save, and where it comes from.  */
class SaveData {
public:
    static SaveData Local(SaveParsingResult read) { return {Origin::Local, std::move(read)}; }
    static SaveData Remote(SaveParsingResult read) { return {Origin::Remote, std::move(read)}; }
    /*  The save of a new player, with nothing in it.  */
    static SaveData Initial() { return {Origin::Initial, {}}; }

    bool IsLocalSave() const { return origin_ == Origin::Local; }
    bool IsInitial() const { return origin_ == Origin::Initial; }
    const std::optional<SaveModel>& Result() const { return read_.saveModel; }
    bool IsEmpty() const { return !Result(); }
    bool HasErrors() const { return read_.hasErrors; } /* Nothing shipped uses it yet. */
    bool IsDamaged() const { return read_.IsDamaged(); }
    bool IsBackup() const { return read_.isBackup; }
    bool SaveCameFromNewerBuild() const { return Result() && Result()->CameFromNewBuild(); }

private:
    enum class Origin { Local, Remote, Initial };
    SaveData(Origin origin, SaveParsingResult read)
        : origin_(origin)
        , read_(std::move(read)) {}

    Origin origin_;
    SaveParsingResult read_;
};

}
