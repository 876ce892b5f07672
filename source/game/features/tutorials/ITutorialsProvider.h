/*  Knows the folders in which tutorials are found.  */
#pragma once

#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

class ITutorialsProvider {
public:
    virtual ~ITutorialsProvider() = default;
    virtual void RegisterFolderToSearchForTutorials(std::string folder) = 0;
};

}
