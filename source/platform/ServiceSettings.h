/*  The addresses and keys of outside services: SettingsOf<ServiceSettings>(). All ship empty, and a service without its
    address is off. Keys are never logged.  */
#pragma once

#include "engine/records/RecordType.h"
#include "platform/Common.h"

#include <string>

namespace platform {

struct ServiceSettings {
    std::string timeUrl, configurationUrl, reachabilityUrl, reportsUrl;
    std::string socialUrl, socialUser; /* the test network, and who the player is there */
    std::string caFile;                /* whose certificates are trusted, in place of the system's authorities */
    std::string storeUrl;              /* the game's page in a store */
    std::string storeSignInHelpUrl;
    std::string packageId;
    std::string attributionDeveloperKey;
    std::string adsGameId, adsMediationAppKey, adsSdkKey, interstitialAdUnitId, rewardedAdUnitId;
    std::string offerWallKey;
    std::string pasteUrl, pasteKey; /* where a debug build publishes its frame benchmark */

    static void Describe(RecordType& record) {
        record.Field("TimeUrl", &ServiceSettings::timeUrl);
        record.Field("ConfigurationUrl", &ServiceSettings::configurationUrl);
        record.Field("ReachabilityUrl", &ServiceSettings::reachabilityUrl);
        record.Field("ReportsUrl", &ServiceSettings::reportsUrl);
        record.Field("SocialUrl", &ServiceSettings::socialUrl);
        record.Field("SocialUser", &ServiceSettings::socialUser);
        record.Field("CaFile", &ServiceSettings::caFile);
        record.Field("StoreUrl", &ServiceSettings::storeUrl);
        record.Field("StoreSignInHelpUrl", &ServiceSettings::storeSignInHelpUrl);
        record.Field("PackageId", &ServiceSettings::packageId);
        record.Field("AttributionDeveloperKey", &ServiceSettings::attributionDeveloperKey);
        record.Field("AdsGameId", &ServiceSettings::adsGameId);
        record.Field("AdsMediationAppKey", &ServiceSettings::adsMediationAppKey);
        record.Field("AdsSdkKey", &ServiceSettings::adsSdkKey);
        record.Field("InterstitialAdUnitId", &ServiceSettings::interstitialAdUnitId);
        record.Field("RewardedAdUnitId", &ServiceSettings::rewardedAdUnitId);
        record.Field("OfferWallKey", &ServiceSettings::offerWallKey);
        record.Field("PasteUrl", &ServiceSettings::pasteUrl);
        record.Field("PasteKey", &ServiceSettings::pasteKey);
    }
};

}
