/*
 * Registers the classes that drive animators and move things along waypoints, and offers the
 * registration as animationFeature. Components and state behaviours go through the same Register
 * call, with no difference made between them here.
 */
#include "game/core/framework/Feature.h"
#include "game/gym/world/animation/AnimationCompleteRouter.h"
#include "game/gym/world/animation/AnimatorParameters.h"
#include "game/gym/world/animation/PedestrianCrossing.h"
#include "game/gym/world/animation/WaypointsWalker.h"

namespace Quillfen::Liftora {

namespace {
// A class of this folder that scenes are to use by name needs a line here as well as its
// definition.
void RegisterClasses() {
    Register<AnimationCompleteRouter>("Quillfen.Liftora.View.AnimatorHelpers.AnimationCompleteRouter");
    Register<AnimationCompleteStateBehaviour>("Quillfen.Liftora.View.AnimatorHelpers.AnimationCompleteStateBehaviour");
    // AnimatorParameterComponent, the shared base, is left out: it is there to be derived from,
    // and its derived classes are registered one by one.
    Register<AnimatorParameterProxy>("Quillfen.Liftora.View.AnimatorHelpers.AnimatorParameterProxy");
    Register<ParameterRandomizerStateBehaviour>(
        "Quillfen.Liftora.View.AnimatorHelpers.ParameterRandomizerStateBehaviour");
    Register<SetAnimatorParameter>("Quillfen.Liftora.View.AnimatorHelpers.SetAnimatorParameter");
    Register<SetParameterStateBehaviour>("Quillfen.Liftora.View.AnimatorHelpers.SetParameterStateBehaviour");
    Register<TriggerSetAnimatorParameter>("Quillfen.Liftora.View.AnimatorHelpers.TriggerSetAnimatorParameter");
    Register<WaypointsRouteDefinition>("Quillfen.Liftora.View.WaypointsWalker.WaypointsRouteDefinition");
    Register<PedestrianCrossing>("Quillfen.Liftora.View.WaypointsWalker.PedestrianCrossing");
    // The walker and its state behaviour work as a pair, one on the object and one on a state of
    // its animator, so both need their names.
    Register<WaypointsWalker>("Quillfen.Liftora.View.WaypointsWalker.WaypointsWalker");
    Register<WaypointsWalkerStateBehaviour>("Quillfen.Liftora.View.WaypointsWalker.WaypointsWalkerStateBehaviour");
}
}

extern const Feature animationFeature{.registerClasses = RegisterClasses};

}
