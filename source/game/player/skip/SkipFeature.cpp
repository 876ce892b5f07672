/*
 * Registers the components of the skip panel and the overhead icons under their string names, and
 * binds ISkipStrategy in the gym's context, from which each SkippableWait injects it.
 */
#include "game/core/framework/Feature.h"
#include "game/player/skip/DefaultSkipStrategy.h"
#include "game/player/skip/RewardedOverheadIcon.h"
#include "game/player/skip/SkipIcon.h"
#include "game/player/skip/SkipPanel.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<TimerIcon>("Quillfen.Liftora.View.UI.HUD.TimerIcon");
    Register<GenericOverheadIcon>("Quillfen.Liftora.View.UI.HUD.GenericOverheadIcon");
    Register<RewardedOverheadIcon>("UI.OverheadUI.Components.RewardedOverheadIcon");
    Register<SkipPanel>("Quillfen.Liftora.View.UI.HUD.Skip.SkipPanel");
    Register<SkipIcon>("Quillfen.Liftora.View.UI.HUD.Skip.SkipIcon");
    Register<SkipItsCounter>("Quillfen.Liftora.View.UI.HUD.Skip.SkipItsCounter");
}

// The mode goes unused, so waits are priced and paid through DefaultSkipStrategy in every gym that
// this is called for.
void BindGym(Context& gym, GameMode) { gym.Bind<ISkipStrategy>().To<DefaultSkipStrategy>(); }
}

extern const Feature skipFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
