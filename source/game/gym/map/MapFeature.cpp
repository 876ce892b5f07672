/*
 * Ties the map's signs into the game: their classes are registered by name, and a gym's context
 * gets a provider for each of seven zones. ZoneSignAnchor later finds a provider by its zone and
 * shows no sign if there is none.
 */
#include "game/core/framework/Feature.h"
#include "game/gym/map/GameZone.h"
#include "game/gym/map/ZoneProviders.h"
#include "game/gym/map/ZoneSign.h"
#include "game/gym/map/ZoneSignArranger.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<ZoneSign>("Quillfen.Liftora.View.UI.GlobalView.ZoneSign");
    Register<ZoneSignAnchor>("Quillfen.Liftora.View.UI.GlobalView.ZoneSignAnchor");
    Register<ZoneSignArranger>("Quillfen.Liftora.View.UI.GlobalView.ZoneSignArranger");
    Register<ZoneSignViewModel>("Quillfen.Liftora.View.UI.GlobalView.ZoneSignViewModel");
}

// The mode is left unnamed, as the bindings are the same in each.
void BindGym(Context& gym, GameMode) {
    gym.Bind<ZoneInfoProvider>(GameZone::Gym).To<GymZoneInfoProvider>();
    gym.Bind<ZoneInfoProvider>(GameZone::Storage).To<StorageZoneInfoProvider>();
    gym.Bind<ZoneInfoProvider>(GameZone::Hq).To<HqZoneInfoProvider>();
    gym.Bind<ZoneInfoProvider>(GameZone::FootballStadium).To<FootballStadiumZoneInfoProvider>();
    gym.Bind<ZoneInfoProvider>(GameZone::TennisStadium).To<TennisStadiumZoneInfoProvider>();
    gym.Bind<ZoneInfoProvider>(GameZone::BeachVolleyball).To<BeachVolleyballZoneInfoProvider>();
    gym.Bind<ZoneInfoProvider>(GameZone::MailBox).To<MailBoxZoneInfoProvider>();
}
}

// Without extern, a const at this level would be visible to this file alone.
extern const Feature mapFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
