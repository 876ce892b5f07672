/*
 * Registers four tool types, each under a fixed string that is written out apart from the C++
 * name, so renaming a class leaves its string unchanged.
 */
#include "game/tools/ToolClasses.h"

#include "game/tools/FollowSmooth.h"
#include "game/tools/GaugeAnimator.h"
#include "game/tools/TutorialPointer.h"
#include "game/tools/WanderAround.h"

namespace Quillfen::Liftora {

void RegisterToolClasses() {
    Register<FollowSmooth>("Shared.Utils.FollowSmooth");
    Register<GaugeAnimator>("Quillfen.Liftora.Utils.GaugeAnimator");
    Register<TutorialPointer>("Quillfen.Liftora.Utils.TutorialPointer");
    Register<WanderAround>("Quillfen.Liftora.Base.Core.Graphics.WanderAround");
}

}
