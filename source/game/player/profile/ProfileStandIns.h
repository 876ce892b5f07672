/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/core/framework/BasePresenter.h"
#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/core/util/Priority.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSaveModel.h"

namespace Quillfen::Liftora {

/* The virtual destructor lets a presenter be destroyed through this interface. */
class IPresentationPlayerProfile {
public:
    virtual ~IPresentationPlayerProfile() = default;
};

/* Holds the whole profile in one ProfileSaveModel, which is reset, saved and loaded as a unit, so
   the getters need no state of their own. */
class LogicPlayerProfileBase : public LogicComponentOf<IPresentationPlayerProfile, ILogicPlayerProfile>,
                               public ILogicPlayerProfile,
                               public IPersistentOf<ProfileSaveModel> {
public:
    int Level() const override { return profile_.data.level; }
    /* Returns a reference into the profile, so its contents change when a save is loaded. */
    const AdvertisementsData& AdverticementsData() const override { return profile_.adverticementsData; }
    bool AlreadyRateUs() const override { return profile_.data.alreadyRateUs; }
    bool AlreadyShowAds() const override { return profile_.data.alreadyShowAds; }
    void SetAlreadyShowAds() override { profile_.data.alreadyShowAds = true; }

    Priority LoadPriority() const override { return Priority::Highest; }
    /* Falls back to the defaults of the model, which means level 1 with no experience and no fit
       points. */
    void InitDefaultData() override { profile_ = {}; }
    /* Completes at once and ignores both time arguments. */
    Task<> OnPostLoad(TimeSpan, DateTime) override { co_return; }
    ProfileSaveModel Serialize() override { return profile_; }
    /* Replaces everything held before and reports success, without merging old and new. */
    bool Deserialize(ProfileSaveModel save) override {
        profile_ = save;
        return true;
    }

private:
    ProfileSaveModel profile_;
};

/* Main game and demo behave alike here, as both only inherit. */
class LogicPlayerProfileGame : public LogicPlayerProfileBase {};
class LogicPlayerProfileDemo : public LogicPlayerProfileBase {};

class PresentationPlayerProfileBase : public BasePresenterOf<IPresentationPlayerProfile, ILogicPlayerProfile>,
                                      public IPresentationPlayerProfile {};

}
