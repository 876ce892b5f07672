/*
 * Registers the presenter spawner under the text name that scenes use.
 */
#include "game/core/framework/FrameworkClasses.h"

#include "game/core/framework/PresenterSpawner.h"

namespace Quillfen::Liftora {

void RegisterFrameworkClasses() { Register<PresenterSpawner>("Quillfen.Liftora.BridgeBinder.PresenterSpawner"); }

}
