/*  How the game speaks to its server: SettingsOf<NetworkCoreSettings>(). Times are seconds.  */
#pragma once

#include "engine/records/RecordType.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

struct NetworkCoreSettings {
    float timeout = 60;
    float startupLoginConnectionTimeout = 20;
    float startupLoginTimeout = 60;
    std::string zidaProfileId; /* of the friend whose gym ships with the game */

    static void Describe(RecordType& record) {
        record.Field("timeout", &NetworkCoreSettings::timeout);
        record.Field("startupLoginConnectionTimeout", &NetworkCoreSettings::startupLoginConnectionTimeout);
        record.Field("startupLoginTimeout", &NetworkCoreSettings::startupLoginTimeout);
        record.Field("ZidaProfileId", &NetworkCoreSettings::zidaProfileId);
    }
};

}
