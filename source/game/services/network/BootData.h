/*  The boot document, which is read before anything else is asked: which versions of the game the server takes, where
    each of them finds it, and whether it is closed for maintenance.  */
#pragma once

#include "engine/values/Collections.h"
#include "game/core/util/ExtendedVersion.h"
#include "game/services/network/NetworkStatus.h"

#include <string>

namespace Quillfen::Liftora {

/*  Its status is OK, OutdatedVersion or ServerMaintenance.  */
struct BootResponse {
    GenericNetworkStatus genericStatus = GenericNetworkStatus::OK; /* of the way there and back */
    GenericNetworkStatus status = GenericNetworkStatus::OK;
    bool isNewestApi = false; /* the server asks for a newer version of the game */
    std::string maintenanceMessage = {};

    GenericNetworkStatus Outcome() const { return genericStatus == GenericNetworkStatus::OK ? status : genericStatus; }
};

struct VersionConfig {
    std::string minimal;  /* below it the server refuses */
    std::string required; /* below it an update is recommended */

    static void Describe(RecordType& record);
};

struct BootData {
    std::string forcedVersion;
    Map<std::string, VersionConfig> versions; /* by platform */
    Map<std::string, std::string> servers;    /* by version, or "default" */
    std::string maintenanceMessage;
    bool maintenance = true;

    VersionConfig GetSupportedVersion() const;
    /*  These two throw if the document does not say.  */
    BootResponse Judge(const std::string& appVersion) const;
    std::string ServerAddress(const std::string& appVersion) const;

    static void Describe(RecordType& record);
};

}
