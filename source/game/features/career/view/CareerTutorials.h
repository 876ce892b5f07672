/*  When the career's four lessons are needed, and the steps that only they use. Their files are in
    content/machines/Tutorials.Career.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

void RegisterCareerTutorials();

}
