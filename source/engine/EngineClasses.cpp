#include "engine/EngineClasses.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Thing.h"
#include "engine/drawing/people/Person.h"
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
#include "engine/pointer/Body.h"
#include "engine/pointer/PointerTrigger.h"
#include "engine/pointer/Raycaster.h"
#include "engine/sound/SoundSource.h"
#include "engine/walking/Ground.h"
#include "engine/walking/Obstacle.h"
#include "engine/walking/Passage.h"
#include "engine/walking/WalkingAgent.h"

namespace engine {

void RegisterEngineClasses() {
    Register<Alias>("engine.Alias");
    Register<Canvas>("engine.Canvas");
    Register<Motions>("engine.Motions");

    Register<WidgetSurface>("engine.Surface");
    Register<Text>("engine.Text");
    Register<Icon>("engine.Icon");
    Register<Button>("engine.Button");
    Register<Toggle>("engine.Toggle");
    Register<ToggleGroup>("engine.ToggleGroup");
    Register<Bar>("engine.Bar");
    Register<Slider>("engine.Slider");
    Register<Field>("engine.Field");
    Register<Choices>("engine.Choices");
    Register<CellList>("engine.List");
    Register<Scroll>("engine.Scroll");
    Register<Group>("engine.Group");

    Register<Bindings>("engine.Bindings");
    Register<BoundActive>("engine.BoundActive");
    Register<BoundModel>("engine.BoundModel");
    Register<Cell>("engine.Cell");

    Register<Body>("engine.Body");
    Register<Camera>("engine.Camera");
    Register<Ground>("engine.Ground");
    Register<Obstacle>("engine.Obstacle");
    Register<Passage>("engine.Passage");
    Register<Person>("engine.Person");
    Register<PointerTrigger>("engine.PointerTrigger");
    Register<Raycaster>("engine.Raycaster");
    Register<SoundSource>("engine.SoundSource");
    Register<Thing>("engine.Thing");
    Register<WalkingAgent>("engine.WalkingAgent");
}

}
