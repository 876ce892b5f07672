/*  The lessons, as good and bad pupils live through them.  */
#include "play/Pupil.h"
#include "play/Regular.h"
#include "play/Riches.h"

namespace Quillfen::Liftora {
namespace {
using namespace testing;

TEST(LessonsTest, TheFirstLesson) {
    Playthrough play;
    play.AsPupil();
    play.Enter();
    Regular regular(play);
    regular.PlayToLevel(4, TimeSpan::FromMinutes(25));
    EXPECT_THAT(play.errors, IsEmpty());
    EXPECT_THAT(play.warnings, IsEmpty());
}

}
}
