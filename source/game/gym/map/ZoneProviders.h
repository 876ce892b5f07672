/*  What the signs of the estate's zones say. Features that come as a whole bring their own.  */
#pragma once

#include "game/gym/map/ZoneInfoProvider.h"
#include "game/ui/dialogs/FeatureLockedWindow.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class IEquipmentManager;
class INewsProvider;
class IPersonManager;
class IPlayerProfileManager;
class IRankAchievements;
class IStorage;

class GymZoneInfoProvider : public ZoneInfoProvider {
    const char* ZoneNameKey() const override { return "NotificationDailyQuestTitle"; }
    std::vector<std::string> GetStatusIcons() const override;

    Inject<IPersonManager> personManager{this};
    Inject<IEquipmentManager> equipmentManager{this};
};

/*  The sign of a building, which opens the building's window at once.  */
class BuildingZoneInfoProvider : public ZoneInfoProvider {
    bool NeedShortSign() const override { return true; }
    bool ShouldMoveCameraManually() const override { return false; }
};

class HqZoneInfoProvider : public BuildingZoneInfoProvider {
    const char* ZoneNameKey() const override { return "idHq"; }
    void Refresh() override;
    void OnSignClicked() override;

    Inject<IRankAchievements> achievements{this};
};

class MailBoxZoneInfoProvider : public BuildingZoneInfoProvider {
    const char* ZoneNameKey() const override { return "NewsWindowTitle"; }
    void Refresh() override;
    void OnSignClicked() override;

    Inject<INewsProvider> newsProvider{this};
};

class StorageZoneInfoProvider : public BuildingZoneInfoProvider {
    const char* ZoneNameKey() const override { return "storageHeader"; }
    void Refresh() override;
    void OnSignClicked() override;

    Inject<IStorage> storage{this};
    Inject<IPlayerProfileManager> playerProfile{this};
};

/*  The sign of a place that is always locked; its window says that it is coming soon.  */
template <class LockedWindow> class ComingSoonZoneInfoProvider : public UnblockableZoneInfoProvider {
    CanUseFeatureResult FeatureAvailable() const override { return {}; }
    void OnSignClicked() override {
        windowWithOptionsRequest->Dispatch(LockedWindow(), FeatureLockedWindowOptions::ComingSoon(Picture()));
    }
    /*  The picture that takes the place of the window's own; empty for none.  */
    virtual std::string Picture() const { return {}; }

    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
};

class FootballStadiumZoneInfoProvider : public ComingSoonZoneInfoProvider<WindowTypes::StadiumLocked> {
    const char* ZoneNameKey() const override { return "idFootballStadium"; }
};
class TennisStadiumZoneInfoProvider : public ComingSoonZoneInfoProvider<WindowTypes::StadiumLocked> {
    const char* ZoneNameKey() const override { return "idTennisStadium"; }
    std::string Picture() const override { return "model:stadium_tennis"; }
};
class BeachVolleyballZoneInfoProvider : public ComingSoonZoneInfoProvider<WindowTypes::BeachLocked> {
    const char* ZoneNameKey() const override { return "idBeachVolleyball"; }
};

}
