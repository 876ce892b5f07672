/*
 * Checks that quick punches settle at the requested scale, and that a sprite set read from
 * settings turns numbers into picture names.
 */
#include "engine/Play.h"

#include "engine/files/Resources.h"
#include "engine/objects/Setting.h"
#include "game/tools/Punch.h"
#include "game/tools/SpritesList.h"

namespace Quillfen::Liftora {
namespace {

using ViewToolsTest = PlayTest;

TEST_F(ViewToolsTest, PunchesInARowEndAtTheScaleThatIsGiven) {
    SceneObject& marker = World::Create("Marker");
    for (int punch = 0; punch < 3; ++punch) {
        Punch(marker, 2, 0.2f, 0.5f);
        Frames(6);
        // The next punch starts while the last one still runs. The scale stays within 2 and 2 +
        // 0.2, so the swings do not add up.
        EXPECT_GT(marker.transform.LocalScale().x, 2);
        EXPECT_LE(marker.transform.LocalScale().x, 2.2f);
    }
    Frames(30);
    EXPECT_EQ(marker.transform.LocalScale(), Vector3(2));
}

TEST_F(ViewToolsTest, PicturesAreFoundByTheirNumbers) {
    Resources::SetFolders(Resources::FindFolders({"look"}));
    const struct {
        const char* set;
        int index;
        const char* icon;
    } table[] = {
        {"stats", 0, "stats/Cardio"},
        {"exercise state", 12, "exercise state/Cardio"},
        {"exercise state", 1, ""},
        {"stats", -1, ""},
        {"", 0, ""},
        {"misspelt", 0, ""},
    };
    for (const auto& [set, index, icon] : table) {
        Object view;
        Setting<SpritesList> list{&view, "icons"};
        list.Read(Json(set));
        // A number without a picture and an empty set both give an empty name quietly; only the
        // unknown set is logged.
        EXPECT_EQ(list()[index], icon) << set << " " << index;
    }
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("misspelt")));
    // The folders are static state and would otherwise stay set for later tests.
    Resources::SetFolders({});
}

}
}
