/*  Switches that the configuration sets for parts of the program.  */
#pragma once

#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

/*  A window of which several forms are tried out.  */
struct FeatureConfig {
    std::string type;   /* "window" is the only one so far */
    std::string window; /* the name of its kind */
    std::string key;    /* the form to show */
    static void Describe(RecordType& record);
};

struct CheckConnectionConfig {
    bool shouldCheckConnection = false;
    static void Describe(RecordType& record);
};

}
