/*  Tests use it to see what happens in which order: whoever takes part writes a note.  */
#pragma once

#include "engine/Play.h"

namespace engine {

inline std::vector<std::string> notes;

class NotingTest : public PlayTest {
protected:
    NotingTest() { notes.clear(); }

    /*  The notes since the last time.  */
    static std::vector<std::string> Take() { return std::exchange(notes, {}); }
};

}
