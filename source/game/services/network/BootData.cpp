/*
 * Reads the boot document and judges from it whether this version of the game may go on, and at
 * which address. Judge compares the game's own version with the limits from GetSupportedVersion,
 * while ServerAddress looks the version up as plain text. A version or a server that is missing
 * ends in an exception, so callers must be ready for one.
 */
#include "game/services/network/BootData.h"

#include "engine/records/RecordType.h"
#include "engine/values/Texts.h"

namespace Quillfen::Liftora {

namespace {
ExtendedVersion VersionIn(const std::string& text) {
    const std::optional<ExtendedVersion> version = ExtendedVersion::Parse(text);
    if (!version) throw std::runtime_error("the boot document names no version that can be read");
    return *version;
}
}

void VersionConfig::Describe(RecordType& record) {
    record.Field("minimal", &VersionConfig::minimal);
    record.Field("required", &VersionConfig::required);
}

void BootData::Describe(RecordType& record) {
    record.Field("force_update_to", &BootData::forcedVersion);
    record.Field("versions", &BootData::versions);
    record.Field("servers", &BootData::servers);
    record.Field("message", &BootData::maintenanceMessage);
    record.Field("maintenance", &BootData::maintenance);
}

VersionConfig BootData::GetSupportedVersion() const {
    const VersionConfig* const ours = versions.Find("android"); // the server knows all platforms by this name
    // Without an entry of ours both limits are the forced version. Judge then finds a version
    // either outdated or new enough, and does not set isNewestApi.
    return ours ? *ours : VersionConfig{forcedVersion, forcedVersion};
}

BootResponse BootData::Judge(const std::string& appVersion) const {
    constexpr size_t longestMessage = 300;
    const VersionConfig supported = GetSupportedVersion();
    const ExtendedVersion own = VersionIn(appVersion);
    // The lower limit has to be tried first, since what is below it is usually below the other
    // too. With minimal 2 and required 4, version 1 is outdated, 3 gets isNewestApi, and 4 goes on
    // to the question of maintenance.
    if (own < VersionIn(supported.minimal)) return {.status = GenericNetworkStatus::OutdatedVersion};
    if (own < VersionIn(supported.required)) return {.isNewestApi = true};
    if (!maintenance) return {};
    return {.status = GenericNetworkStatus::ServerMaintenance,
            .maintenanceMessage = std::string(FirstCharacters(maintenanceMessage, longestMessage))};
}

std::string BootData::ServerAddress(const std::string& appVersion) const {
    // The text must match exactly; a version without its own entry gets the usual server.
    if (const std::string* const own = servers.Find(appVersion)) return *own;
    if (const std::string* const usual = servers.Find("default")) return *usual;
    throw std::runtime_error("the boot document names no server");
}

}
