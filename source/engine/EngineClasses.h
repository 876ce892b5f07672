/*  The components of the engine that files name.  */
#pragma once

namespace engine {

/*  Registers the engine's own classes. A second call does no harm.  */
void RegisterEngineClasses();

}
