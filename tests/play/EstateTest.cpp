/*  The buildings around the gym, and their signs on the map.  */
#include "engine/drawing/Camera.h"
#include "engine/interface/Screen.h"
#include "engine/objects/World.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/camera/GlobalViewData.h"
#include "game/gym/map/ZoneSign.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/overhead/OverheadUIIcon.h"
#include "game/ui/overhead/OverheadUIManager.h"
#include "game/ui/views/ScreenBox.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowTypes.h"
#include "play/Riches.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {

// Plays the game through a Playthrough: taps on buildings and signs go in, and the windows, texts
// and screen areas that follow are checked. EstateTest enters a new gym in its constructor, and
// its helpers move the camera, wait for it to arrive and only then let a test tap. MapSignsTest
// makes a Playthrough of its own instead, because the screen and the save must be chosen before
// entering. It then measures in screen space how the signs lie to one another, to the HUD and to
// the club.
class EstateTest : public testing::Test {
protected:
    EstateTest() { play.Enter(); }
    // A test whose own expectations hold still fails here if the game has reported an error. The
    // body runs before the member play is destroyed, so the list can still be read.
    ~EstateTest() override { EXPECT_THAT(play.errors, testing::IsEmpty()); }

    SceneObject& LookAt(const std::string& place) {
        SceneObject& building = *Handle(World::Find("City/Places/" + place));
        CameraController::Instance()->Animate({.position = building.transform.Position(), .zoom = 0.5f});
        play.Wait(1.5);
        return building;
    }
    void ZoomOut() {
        // Five pinches are the limit, so a map that does not come fails a later expectation
        // instead of hanging the test.
        for (int pinch = 0; pinch < 5 && !IsMapShown(); ++pinch) play.Pinch(0.3f);
        play.Wait(1.5);
    }
    void TapSign(const char* zone) {
        const SceneObject& sign =
            *Handle(OverheadUIManager::Instance()->GetObject().Child(Format("Global View [{0}]", zone)));
        // The factor drops the height: a sign at (3, 4, 5) centres the camera on (3, 0, 5), the
        // ground beneath it.
        CameraController::Instance()->CenterCameraOn(sign.Get<OverheadUIIcon>()->WorldPosition() * Vector3(1, 0, 1));
        play.Wait(1.2);
        play.Tap(sign);
    }
    bool IsMapShown() { return play.Gym().Get<GlobalViewData>().IsGlobalViewEnabled(); }
    /*  Returns which window has opened, and closes it.  */
    WindowType OpenedWindow() {
        // The window needs time to open before its type is read. The wait after hiding it keeps
        // the closing window out of the way of the next tap.
        play.Wait(0.6);
        const WindowType opened = GUIRoot::Instance()->GetCurrentType();
        GUIRoot::HideWindows();
        play.Wait(0.3);
        return opened;
    }

    Playthrough play;
};

TEST_F(EstateTest, BuildingsOpenTheirWindows) {
    using namespace WindowTypes;
    const std::pair<const char*, WindowType> buildings[] = {
        {"Storage", StorageWt()}, {"Hq", HQ()}, {"MailBox", NewsWindowType()}, {"BeachVolleyball", BeachLocked()}};
    for (const auto& [place, window] : buildings) {
        play.Tap(LookAt(place));
        EXPECT_EQ(OpenedWindow(), window) << place;
    }
    // The same tap on the storage must now open nothing. This comes last, as the flag is not taken
    // back.
    play.GetGame().isInMiniGame = true;
    play.Tap(LookAt("Storage"));
    EXPECT_EQ(OpenedWindow(), NoWindow());
}

TEST_F(EstateTest, PalletsPileUpAsTheStorageFills) {
    const SceneObject& house = LookAt("Storage");
    const int half = play.Gym().Get<IStorage>().Capacity() / 2;
    for (const int pallets : {0, 2, 4}) {
        const auto isShownPallet = [](const SceneObject* child) {
            return child->Name().starts_with("Pallet") && child->IsActive();
        };
        // The count comes before the gift, so the rounds see an empty, a half full and a full
        // storage. With 50 places, half is 25 bricks: 0 show no pallet, 25 show two and 50 show
        // four.
        EXPECT_EQ(std::ranges::count_if(house.Children(), isShownPallet), pallets);
        Give(play, CommodityType::Brick, half);
    }
    play.Picture("full");
}

TEST_F(EstateTest, SignsStandOnTheMapAndLeadToTheirZones) {
    Give(play, CommodityType::Brick, 12);
    ZoomOut();
    play.Picture("map");
    EXPECT_EQ(play.Read("Global View [Storage]/Count"), "12/50");
    Give(play, CommodityType::Brick, 1);
    play.Wait(1.1);
    EXPECT_EQ(play.Read("Global View [Storage]/Count"), "13/50");

    const std::pair<const char*, WindowType> signs[] = {{"Storage", WindowTypes::StorageWt()},
                                                        {"ProSportClub", WindowTypes::SportClubLocked()},
                                                        {"TennisStadium", WindowTypes::StadiumLocked()}};
    for (const auto& [zone, window] : signs) {
        TapSign(zone);
        EXPECT_EQ(OpenedWindow(), window) << zone;
    }
    // The gym's sign opens no window but leads back from the map, so it has to be the last one
    // tapped.
    TapSign("Gym");
    play.Wait(2);
    EXPECT_FALSE(IsMapShown() || play.Sees("Global View [Storage]"));
}

// Level 1 stands for a new game without a save; a higher one names the file to load. The cameras
// are visited in turn within one playthrough.
struct MapView {
    int level;
    ScreenFacts screen;
    std::vector<CameraMovement> cameras;
};

class MapSignsTest : public testing::TestWithParam<MapView> {};

/*  The share of the club's building, which grows with the player, that a sign covers.  */
float HiddenOfGym(const Area& sign) {
    const std::vector<RoomConductor*> rooms = World::FindAll<RoomConductor>();
    const auto isClub = [](const RoomConductor* room) { return room->roomSetupData().roomType == RoomType::Club; };
    // Needs a club among the rooms. The iterator points to a pointer, hence the two stars.
    const RoomConductor& club = **std::ranges::find_if(rooms, isClub);
    const Box floor = club.Floor();
    float hidden = 0, all = 0;
    // Samples the middle of squares one unit wide: a floor from 0 to 3 is tested at 0.5, 1.5 and
    // 2.5. Squares outside the room's zone count neither as hidden nor as floor.
    for (float x = floor.least.x + 0.5f; x < floor.most.x; x += 1)
        for (float z = floor.least.z + 0.5f; z < floor.most.z; z += 1) {
            if (!club.IsInZone(RoomZone::wholeRoom, {x, 0, z})) continue;
            ++all;
            if (sign.Contains(Vector2(Camera::Main()->ToScreen({x, 2.5f, z})))) ++hidden;
        }
    return hidden / all;
}

TEST_P(MapSignsTest, EachHouseInSightHasOneThatIsWholeAndCoversNeitherItNorOtherSignsNorTheHud) {
    Playthrough play;
    play.SetScreen(GetParam().screen);
    if (GetParam().level > 1) play.TakeSave(Format("tests/saves/level-{0}.save", GetParam().level));
    play.Enter();
    const Area screen = Screen::Current().SafeArea();
    for (const CameraMovement& camera : GetParam().cameras) {
        CameraController::Instance()->Animate(camera);
        play.Wait(2);
        play.Picture("signs");
        // Begins with the visible HUD and takes in each placed sign after its check, so a pair of
        // signs is compared once. It starts afresh for the next camera.
        std::vector<Area> taken;
        for (const HudElement* element : GUIRoot::Hud().GetAll<HudElement>())
            if (element->GetObject().IsActiveInScene()) taken.push_back(ScreenBoxOf(element->GetObject()));
        for (const ZoneSign* sign : World::FindAll<ZoneSign>()) {
            SCOPED_TRACE(Format("{0} at zoom {1}", sign->GetObject().Name(), *camera.zoom));
            const OverheadUIIcon& icon = *sign->GetObject().Get<OverheadUIIcon>();
            const Vector2 house(Camera::Main()->ToScreen(icon.WorldPosition() * Vector3(1, 0, 1)));
            // A sign may be left out only if the ground point of its house is outside the safe
            // area.
            if (!icon.IsPlaced()) {
                EXPECT_FALSE(screen.Contains(house));
                continue;
            }
            const Area box = ScreenBoxOf(sign->GetObject());
            EXPECT_TRUE(screen.Contains(box.least) && screen.Contains(box.most));
            EXPECT_TRUE(std::ranges::none_of(taken, [&](const Area& other) { return other.Overlaps(box); }));
            // These two rules hold only for the far view that isn't turned; elsewhere a sign may
            // lie over its house or the gym.
            if (camera.zoom == 0.f && !camera.rotation) {
                EXPECT_FALSE(box.Contains(house));
                // Of 100 sampled squares two may be hidden, but not three.
                EXPECT_LT(HiddenOfGym(box), 0.03f);
            }
            taken.push_back(box);
        }
    }
}

const std::vector<CameraMovement> fromFarAndNear{{.position = Vector3(5.4f, 0, 5.4f), .zoom = 0},
                                                 {.position = Vector3(5.4f, 0, 5.4f), .zoom = 0.3f}};
INSTANTIATE_TEST_SUITE_P(
    Views, MapSignsTest,
    testing::Values(MapView{1, Playthrough::phone, fromFarAndNear}, MapView{40, Playthrough::tablet, fromFarAndNear},
                    MapView{60,
                            Playthrough::desktop,
                            {{.position = Vector3(5.4f, 0, 5.4f), .zoom = 0},
                             {.position = Vector3(-10, 0, 20), .rotation = 130, .zoom = 0.15f},
                             {.position = Vector3(21, 0, 30), .rotation = 225, .zoom = 0}, // signs stand around the gym
                             {.position = Vector3(25, 0, -20), .rotation = 135, .zoom = 0}}}));

}
}
