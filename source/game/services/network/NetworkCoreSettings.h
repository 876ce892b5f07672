/*  How the game speaks to its server: SettingsOf<NetworkCoreSettings>(). Times are seconds.  */
#pragma once

#include "engine/records/RecordType.h"
#include "game/Common.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

struct NetworkCoreSettings {
    std::vector<std::string> hosts; /* the first has the boot document */
    std::string bootHostURLPath = "/data";
    bool useDebugBootDocument = false; /* heeded by debug builds only */
    float networkStatusCacheTimeout = 900;
    float timeout = 60;
    bool disableRetry = true;
    float saveGameUploadRate = 30;
    float startupLoginConnectionTimeout = 20;
    float startupLoginTimeout = 60;
    std::string zidaProfileId; /* of the friend whose gym ships with the game */

    /*  Without a server no connection is opened, and all that needs one is hidden.  */
    bool HasServer() const { return !hosts.empty(); }

    static void Describe(RecordType& record) {
        record.Field("hosts", &NetworkCoreSettings::hosts);
        record.Field("bootHostURLPath", &NetworkCoreSettings::bootHostURLPath);
        record.Field("useDebugBootDocument", &NetworkCoreSettings::useDebugBootDocument);
        record.Field("networkStatusCacheTimeout", &NetworkCoreSettings::networkStatusCacheTimeout);
        record.Field("timeout", &NetworkCoreSettings::timeout);
        record.Field("disableRetry", &NetworkCoreSettings::disableRetry);
        record.Field("saveGameUploadRate", &NetworkCoreSettings::saveGameUploadRate);
        record.Field("startupLoginConnectionTimeout", &NetworkCoreSettings::startupLoginConnectionTimeout);
        record.Field("startupLoginTimeout", &NetworkCoreSettings::startupLoginTimeout);
        record.Field("ZidaProfileId", &NetworkCoreSettings::zidaProfileId);
    }
};

}
