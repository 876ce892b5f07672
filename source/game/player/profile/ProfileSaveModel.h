/*  What is saved of the player himself.  */
#pragma once

#include "engine/values/Decimal.h"
#include "game/Common.h"

#include <string_view>

namespace Quillfen::Liftora {

struct PlayerProfileData {
    int level = 1;
    int experience = 0;
    Decimal experienceFract = 0; /* how much of the level has been earned; above 0 it counts instead of the total */
    int fitPoints = 0;
    bool wasConnectToFacebook = false;
    bool alreadyRateUs = false;
    bool alreadyShowAds = false; /* he has been told that videos come between his games from now on */
    static void Describe(RecordType& record);
};

struct AdvertisementsData {
    float curPeriodTimeLeft = 0;
    int videoWatchedCount = 0;
    static void Describe(RecordType& record);
};

struct ProfileSaveModel {
    static constexpr std::string_view SaveComponent = "PlayerProfile";
    PlayerProfileData data;
    AdvertisementsData adverticementsData;
    static void Describe(RecordType& record);
};

}
