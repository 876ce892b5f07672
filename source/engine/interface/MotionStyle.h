/*  A movement as the tokens of the interface describe it.  */
#pragma once

#include "engine/motion/Ease.h"
#include "engine/records/RecordType.h"

namespace engine {

/*  Written "out-back".  */
struct EaseName {
    Ease ease = Ease::OutQuad;
};
template <> struct Converter<EaseName> {
    static void Read(const Json& from, EaseName& into, Reading&);
    static Json Write(const EaseName& value, Writing&);
};

struct MotionStyle {
    float time = 0; /* seconds, of one way */
    EaseName ease;
    bool loops = false;     /* there and back, without end */
    Json scale;             /* [from, to]; a number is where it goes when it loops, else the strength of a punch */
    float up = 0, down = 0; /* units */

    static void Describe(RecordType& record);
};

}
