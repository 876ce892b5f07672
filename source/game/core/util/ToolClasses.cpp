/*
 * Gives four component classes the type names that data refers to them by. The strings do not
 * follow the C++ namespaces, so moving a class leaves its name as it is.
 */
#include "game/core/util/ToolClasses.h"

#include "game/gym/world/TutorialPointer.h"
#include "game/ui/effects/FollowSmooth.h"
#include "game/ui/effects/GaugeAnimator.h"
#include "game/ui/effects/WanderAround.h"

namespace Quillfen::Liftora {

void RegisterToolClasses() {
    Register<FollowSmooth>("Shared.Utils.FollowSmooth");
    Register<GaugeAnimator>("Quillfen.Liftora.Utils.GaugeAnimator");
    Register<TutorialPointer>("Quillfen.Liftora.Utils.TutorialPointer");
    Register<WanderAround>("Quillfen.Liftora.Base.Core.Graphics.WanderAround");
}

}
