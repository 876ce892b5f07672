/*  What the signs of the sport club and of the agency say on the map.  */
#pragma once

#include "game/gym/map/ZoneInfoProvider.h"

namespace Quillfen::Liftora {

class IRoomManager;
class LogicSportAgency;
class LogicSportsmen;
class SportLaneQuestLogic;

/* Joins three sources for one sign: the bench, the lane quests and the room. The overrides are
   private, so callers reach them through the base class. */
class SportClubZoneInfoProvider : public UnblockableZoneInfoProvider {
    const char* ZoneNameKey() const override { return "unlockSportClubHeader"; }
    CanUseFeatureResult FeatureAvailable() const override;
    /* May be null, which GetStatusIcons checks before it asks for the time left. */
    const ITimedProcess* TimedProcess() const override;
    std::vector<std::string> GetStatusIcons() const override;
    void OnSignClicked() override;

    Inject<LogicSportsmen> sportsmen{this};
    InjectOptional<SportLaneQuestLogic> quests{this}; /* not in a friend's gym */
    Inject<IRoomManager> roomManager{this};
};

/* Unlike the club's provider it does not override TimedProcess, and takes both its availability
   and its icons from the agency's logic alone. */
class SportAgencyZoneInfoProvider : public UnblockableZoneInfoProvider {
    const char* ZoneNameKey() const override { return "sportAgencyHeader"; }
    bool NeedShortSign() const override { return true; }
    bool ShouldMoveCameraManually() const override { return false; }
    CanUseFeatureResult FeatureAvailable() const override;
    std::vector<std::string> GetStatusIcons() const override;
    void OnSignClicked() override;

    Inject<LogicSportAgency> sportAgency{this};
};

}
