/*  What the window for letters to support is opened with.  */
#pragma once

#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

struct UserReportWindowOptions : IWindowOptions {
    bool IncludeProfileId = true;
    std::string AdditionalInformation;
};

}
