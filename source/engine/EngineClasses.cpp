/*
 * Ties the engine's component classes to the text names by which files refer to them. One function
 * does it all, with a call of Register for each class, and the headers above bring in the classes
 * it names. A name is written by hand beside its class and need not repeat the class name, so
 * either can change without the other.
 */
#include "engine/EngineClasses.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/drawing/ParticleEmitter.h"
#include "engine/drawing/people/Humanoid.h"
#include "engine/interface/Alias.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Motions.h"
#include "engine/interface/binding/Bindings.h"
#include "engine/interface/binding/Cell.h"
#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/CellList.h"
#include "engine/interface/widgets/Choices.h"
#include "engine/interface/widgets/Field.h"
#include "engine/interface/widgets/Gauge.h"
#include "engine/interface/widgets/Group.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Scroll.h"
#include "engine/interface/widgets/Text.h"
#include "engine/interface/widgets/Toggle.h"
#include "engine/interface/widgets/ToggleGroup.h"
#include "engine/interface/widgets/WidgetSurface.h"
#include "engine/motion/Animator.h"
#include "engine/navigation/Ground.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavLink.h"
#include "engine/navigation/Obstacle.h"
#include "engine/pointer/Collider.h"
#include "engine/pointer/PointerTrigger.h"
#include "engine/pointer/Raycaster.h"
#include "engine/sound/SoundSource.h"

namespace engine {

// A new component needs its header above and a line here; without the line its name leads to no
// class.
void RegisterEngineClasses() {
    Register<Alias>("engine.Alias");
    Register<Canvas>("engine.Canvas");
    Register<Motions>("engine.Motions");

    // The string is what files hold. WidgetSurface can be renamed in code while this stays
    // engine.Surface, but another string would cut off the files that say engine.Surface.
    Register<WidgetSurface>("engine.Surface");
    Register<Text>("engine.Text");
    Register<Icon>("engine.Icon");
    Register<Button>("engine.Button");
    Register<Toggle>("engine.Toggle");
    Register<ToggleGroup>("engine.ToggleGroup");
    // Bar and Slider have no header of their own name above, nor have BoundActive and BoundModel;
    // their declarations come in through other headers.
    Register<Bar>("engine.Bar");
    Register<Slider>("engine.Slider");
    Register<Field>("engine.Field");
    Register<Choices>("engine.Choices");
    // Differs from its class as well: files say engine.List for CellList.
    Register<CellList>("engine.List");
    Register<Scroll>("engine.Scroll");
    Register<Group>("engine.Group");

    Register<Bindings>("engine.Bindings");
    Register<BoundActive>("engine.BoundActive");
    Register<BoundModel>("engine.BoundModel");
    Register<Cell>("engine.Cell");

    Register<Animator>("engine.Animator");
    Register<Collider>("engine.Collider");
    Register<Camera>("engine.Camera");
    Register<Ground>("engine.Ground");
    Register<Obstacle>("engine.Obstacle");
    Register<NavLink>("engine.NavLink");
    Register<Humanoid>("engine.Humanoid");
    Register<PointerTrigger>("engine.PointerTrigger");
    Register<Raycaster>("engine.Raycaster");
    Register<SoundSource>("engine.SoundSource");
    Register<ModelInstance>("engine.ModelInstance");
    Register<NavAgent>("engine.NavAgent");
    Register<ParticleEmitter>("engine.ParticleEmitter");
}

}
