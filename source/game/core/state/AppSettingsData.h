/*  What a build of the game is set to: SettingsOf<AppSettingsData>().  */
#pragma once

#include "engine/records/RecordType.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

struct AppSettingsData {
    std::string supportEmail, website;
    std::string facebookId, instagramId;
    std::string facebookPrefix, instagramPrefix; /* the web addresses that the ids follow */
    std::string leaderboardId;                   /* of the fit points, at the platform's games service */
    std::string mainSceneName = "City1";
    /*  Milliseconds of each frame for what is loaded in the background.  */
    int asyncUploadTimeSliceStartup = 33;
    int asyncUploadTimeSliceInGame = 4;
    bool useRemoteConfig = false; /* else the tables that ship with the game */

    static void Describe(RecordType& record) {
        record.Field("SupportEmail", &AppSettingsData::supportEmail);
        record.Field("Website", &AppSettingsData::website);
        record.Field("FacebookId", &AppSettingsData::facebookId);
        record.Field("InstagramId", &AppSettingsData::instagramId);
        record.Field("FacebookPrefix", &AppSettingsData::facebookPrefix);
        record.Field("InstagramPrefix", &AppSettingsData::instagramPrefix);
        record.Field("LeaderboardId", &AppSettingsData::leaderboardId);
        record.Field("MainSceneName", &AppSettingsData::mainSceneName);
        record.Field("AsyncUploadTimeSliceStartup", &AppSettingsData::asyncUploadTimeSliceStartup);
        record.Field("AsyncUploadTimeSliceInGame", &AppSettingsData::asyncUploadTimeSliceInGame);
        record.Field("UseRemoteConfig", &AppSettingsData::useRemoteConfig);
    }
};

}
