/*  The small components that scenes and templates may put on any object. Harmless twice.  */
#pragma once

namespace Quillfen::Liftora {

void RegisterToolClasses();

}
