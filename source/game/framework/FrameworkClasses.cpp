/*
 * Makes PresenterSpawner known to the engine under its full dotted name.
 */
#include "game/framework/FrameworkClasses.h"

#include "game/framework/PresenterSpawner.h"

namespace Quillfen::Liftora {

void RegisterFrameworkClasses() { Register<PresenterSpawner>("Quillfen.Liftora.BridgeBinder.PresenterSpawner"); }

}
