/*
 * Ties four components to the names they are registered under, and offers that step to the
 * framework as one feature.
 */
#include "game/core/framework/Feature.h"
#include "game/ui/effects/FollowSmooth.h"
#include "game/ui/effects/GaugeAnimator.h"
#include "game/ui/effects/TweenTransform.h"
#include "game/ui/effects/WanderAround.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<FollowSmooth>("Shared.Utils.FollowSmooth");
    Register<GaugeAnimator>("Quillfen.Liftora.Utils.GaugeAnimator");
    Register<TweenTransform>("Quillfen.Liftora.View.Actions.TweenTransform");
    Register<WanderAround>("Quillfen.Liftora.Base.Core.Graphics.WanderAround");
}
}

// A const at namespace scope is private to its source file by default; extern lets other files
// link to it.
extern const Feature effectsFeature{.registerClasses = RegisterClasses};

}
