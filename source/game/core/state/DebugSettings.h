/*  Switches for developers. Players always have them off.  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/values/Collections.h"
#include "game/Common.h"

#include <string>
#include <utility>

namespace Quillfen::Liftora {

enum class StoreInitDebugState { AsIs, SimulateIndefiniteInitTime, SimulateInitFailure, SimulateNotLoggedIn };

struct DebugSettingsData {
    std::string clientId;  /* plays this client's account, read-only */
    std::string profileId; /* the same by the profile, if there is no clientId */
    std::string adminKey;  /* lets the server look a profile's client up */
    bool useLocalSave = false;
    bool simulateSaveParsingError = false;
    StoreInitDebugState storeInitialization = StoreInitDebugState::AsIs;
};

/*  No file fills it, so that nothing on a player's device can; a developer or a test binds another one.  */
class DebugSettings : public Object {
public:
    explicit DebugSettings(DebugSettingsData data = {})
        : data_(std::move(data)) {}
    const DebugSettingsData& Data() const { return data_; }

private:
    DebugSettingsData data_;
};

/*  These two are changed by the debug panel, and last until the program ends.  */
struct LocalDebugData {
    static inline bool NoSaveMode = false;
    static inline bool NoPromoMode = false;
    static inline bool NoTutorialsMode = false;
    static inline bool ShortSportsmenExercisesMode = false; /* exercises of talents, too, take half a minute */
};
struct DebugHacks {
    static inline bool visitorCanUseAnyEquipment = false;
    static inline bool questsBooster = false; /* each step of a daily quest counts a hundred times */
    static inline bool fastEquipmentBreakage = false;
    static inline bool disableTrainers = false;
    /*  Notifications with these names come so many times sooner than what they are about. The others come in time.  */
    static inline Map<std::string, float> notificationDenominators;
};

}
