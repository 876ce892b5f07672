/*  What is saved of the player himself.  */
#pragma once

#include "game/Common.h"

#include <string_view>

namespace Quillfen::Liftora {

struct PlayerProfileData {
    int level = 1;
    int experience = 0;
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
