/*  The components of the engine that files name.  */
#pragma once

namespace engine {

/*  Harmless twice.  */
void RegisterEngineClasses();

}
