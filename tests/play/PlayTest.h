/*  The fixture of playthroughs in which all goes well: the game must have nothing to complain of.  */
#pragma once

#include "play/Playthrough.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {

class PlayTest : public testing::Test {
protected:
    void TearDown() override {
        EXPECT_THAT(play.errors, testing::IsEmpty());
        EXPECT_THAT(play.warnings, testing::IsEmpty());
    }

    Playthrough play;
};

}
