#pragma once

#include "engine/objects/ClassType.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  Registers many classes under their own names, by which the files of state machines know them.  */
template <class... Types> void RegisterIn(std::string_view space) {
    (Register<Types>(std::string(space) + "." + std::string(ClassType::Of<Types>().Short())), ...);
}

}
