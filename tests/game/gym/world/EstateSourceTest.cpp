/*
 * Enters the game through Playthrough and then examines the estate that stands in World. Objects
 * are found by their paths, and their places, headings and components are compared with known
 * values. For the sport club, the settings of the toggles are read as well, which tells what each
 * stage would show without expanding the club.
 */
#include "engine/drawing/ModelInstance.h"
#include "engine/objects/World.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/gym/rooms/view/UnlockToggles.h"
#include "play/Playthrough.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {
using namespace testing;

class EstateSourceTest : public Test {
protected:
    EstateSourceTest() { play.Enter(); }
    /*  In which stages of the sport club an object is shown.  */
    static std::string Stages(const SceneObject& object) {
        std::string shown;
        const Json modes = FindSetting(*object.Get<LinearExpandToggle>(), "expandLevelsModes")->Write();
        for (const Json& mode : modes.Elements()) {
            UnlockToggleBase::Mode read{};
            ReadJson(mode, read);
            shown += read == UnlockToggleBase::Mode::AlwaysHide ? '-' : '+';
        }
        return shown;
    }

    Playthrough play;
};

TEST_F(EstateSourceTest, RoomsHoldTheirPiecesAndPoints) {
    const SceneObject& club = *World::Find("City/_Rooms/Club");
    const SceneObject& door = *club.Child("door"); // 4 x 1 cells from (13, 0) on, in a wall
    // A cell is half a unit wide and the position is the middle of the piece: (13 + 4 / 2) * 0.5 =
    // 7.5 and (0 + 1 / 2) * 0.5 = 0.25.
    EXPECT_EQ(door.transform.Position(), Vector3(7.5f, 0, 0.25f));
    EXPECT_EQ(door.transform.Yaw(), 180);
    EXPECT_EQ(club.Child("start_treadmill")->transform.Yaw(), 0);
    EXPECT_EQ(club.Get<RoomConductor>()->CountZones(""), 16);
    EXPECT_EQ(World::Find("City/_Rooms/SportClub")->Child("home_look")->transform.Position(), Vector3(28.4f, 0, 8.7f));
    EXPECT_EQ(World::Find("City/Places/Storage")->Get<ModelInstance>()->recipe(), "storage_house");
}

TEST_F(EstateSourceTest, TheSportClubGrowsInStages) {
    const SceneObject& club = *World::Find("City/_Rooms/SportClub");
    std::vector<std::string> parts;
    for (const SceneObject* child : club.Children())
        if (child->Name().starts_with("sport_hall"))
            parts.push_back(child->Name() + " " + Json(child->transform.LocalPosition().x).Write() + " " +
                            Stages(*child));
    // Each hall is 6 wide and takes the place of its site, so their signs are opposite. The far
    // end moves along with the last hall: at level 2 there are halls at 3 and 9, a site at 15 and
    // ends at 0 and 12. The order is that of the children.
    EXPECT_THAT(parts, ElementsAre("sport_hall_site 3.0 +---", "sport_hall 3.0 -+++", "sport_hall_site 9.0 ++--",
                                   "sport_hall 9.0 --++", "sport_hall_site 15.0 +++-", "sport_hall 15.0 ---+",
                                   "sport_hall_end 0.0 -+++", "sport_hall_end 6.0 -+--", "sport_hall_end 12.0 --+-",
                                   "sport_hall_end 18.0 ---+"));
    EXPECT_EQ(Stages(*club.Child("scoreboard")), "--++");
    EXPECT_EQ(Stages(*club.Child("skate_ramp")), "-+++");
}

}
}
