/*  The race keeps the balance that tools/content/machines/race_model.py prints, at any frame rate.  */
#include "game/features/career/race/RaceRules.h"

#include "engine/files/Resources.h"
#include "engine/values/Random.h"

#include <gtest/gtest.h>

namespace Quillfen::Liftora {

namespace {

struct Thumb {
    const char* name;
    float beat, wobble, sprint;
    float placeInPark, placeInHarbour; /* the model's means: half trained, and untrained over hurdles */
};

// Plays one heat, tapping at the thumb's pace, and returns the place reached. The first tap comes
// after 0.3 seconds.
int RunOnce(const RaceRules& rules, float form, const Thumb& thumb, float frame) {
    RaceHeat heat(rules, form);
    for (float untilTap = 0.3f; !heat.Talent().finishSeconds; untilTap -= frame) {
        if (untilTap <= 0) {
            heat.Tap();
            // The last 40 metres are tapped faster: 0.42 / 1.3 is about 0.32 seconds for the
            // musician.
            const float beat = thumb.beat / (rules.distance - heat.Talent().metres < 40 ? thumb.sprint : 1);
            // Added to what is left and not assigned, so the part of a frame by which a tap came
            // late is taken off the next wait. Otherwise slow frame rates would tap less often.
            untilTap += std::max(0.09f, DrawAround(beat, beat * thumb.wobble));
        }
        heat.Advance(frame);
    }
    return heat.PlaceOf(heat.Talent());
}

TEST(RaceRulesTest, EachThumbTakesItsMeanPlaceAtAnyFrameRate) {
    constexpr Thumb thumbs[] = {{"hammers away", 0.17f, 0.3f, 1, 3.69f, 3.99f},
                                {"first time", 0.55f, 0.18f, 1, 2.57f, 3.51f},
                                {"plays by itself", 0.47f, 0.1f, 1, 1.35f, 2.42f},
                                {"attentive", 0.44f, 0.08f, 1.1f, 1.15f, 2.23f},
                                {"musician", 0.42f, 0.045f, 1.3f, 1.08f, 2.14f}};
    constexpr int races = 40;
    const Json file = Json::ReadFile(Resources::FindFolders({"content"}).at(0) / "machines/Race/rules.json");
    const RaceRules park(file, "park_run"), harbour(file, "harbour_dash");
    // One source serves all the heats, so a change in the order or number of races changes the
    // later draws too.
    Random known(7);
    const UseRandom use(known);
    for (const float framesASecond : {30.0f, 60.0f, 144.0f})
        for (const Thumb& thumb : thumbs) {
            float places = 0;
            for (int race = 0; race < races; ++race)
                places += RunOnce(park, 0.5f, thumb, 1 / framesASecond) + RunOnce(harbour, 0, thumb, 1 / framesASecond);
            // The mean over both races is compared with the mean of both model values: for "first
            // time" (2.57 + 3.51) / 2 = 3.04, give or take 0.25.
            EXPECT_NEAR(places / races / 2, (thumb.placeInPark + thumb.placeInHarbour) / 2, 0.25f)
                << thumb.name << " at " << framesASecond;
        }
}

}

}
