/*  A movement as the tokens of the interface describe it.  */
#pragma once

#include "engine/motion/Ease.h"
#include "engine/records/RecordType.h"

namespace engine {

/*  The name of an ease, which files write as "out-back".  */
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
    bool loops = false;      /* there and back, without end */
    Json scale;              /* [from, to]; a number is where it goes when it loops, else the strength of a punch */
    float up = 0, down = 0;  /* units */
    float spin = 0;          /* degrees clockwise, again and again */
    bool isEntrance = false; /* it plays whenever its object becomes active */
    std::optional<float> appearsAfter; /* seconds for which the object is not seen before it fades in */
    int pieces = 0;                    /* of confetti, which falls so far, in this size and these colours */
    float fall = 0;
    Vector2 size{0};
    std::vector<std::string> colors;

    bool StartsItself() const { return loops || isEntrance || appearsAfter || pieces > 0; }

    static void Describe(RecordType& record);
};

}
