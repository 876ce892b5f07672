/*  The player whose gym is shown: as all features see him, and with what only his own logic and windows may change.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

struct AdvertisementsData;

class IPlayerProfileManager {
public:
    virtual ~IPlayerProfileManager() = default;

    virtual int Level() const = 0;
    virtual const AdvertisementsData& AdverticementsData() const = 0;
};

class ILogicPlayerProfile : public IPlayerProfileManager {
public:
    virtual bool AlreadyRateUs() const = 0;
    virtual bool AlreadyShowAds() const = 0;
    virtual void SetAlreadyShowAds() = 0;
};

}
