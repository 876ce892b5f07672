/*  The templates of the gym's interface name the windows, panels and buttons of all features, also of those that are not
    built yet. This source of the template loader leaves such parts out for as long as their class is not registered, so
    a feature takes its place by registering its class. look/interface/unbuilt.json lists them.  */
#pragma once

#include "game/Common.h"

namespace engine {
class TemplateLoader;
}

namespace Quillfen::Liftora {

/*  For the object that says "source": "BuiltParts".  */
void AddBuiltPartsSource(TemplateLoader& templates);

}
