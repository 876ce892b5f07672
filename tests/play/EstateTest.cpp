/*  The buildings around the gym, and their signs on the map.  */
#include "engine/drawing/Camera.h"
#include "engine/interface/Screen.h"
#include "engine/objects/World.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/camera/GlobalViewData.h"
#include "game/gym/map/ZoneSign.h"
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

class EstateTest : public testing::Test {
protected:
    EstateTest() { play.Enter(); }
    ~EstateTest() override { EXPECT_THAT(play.errors, testing::IsEmpty()); }

    SceneObject& LookAt(const std::string& place) {
        SceneObject& building = *Handle(World::Find("City/Places/" + place));
        CameraController::Instance()->Animate({.position = building.transform.Position(), .zoom = 0.5f});
        play.Wait(1.5);
        return building;
    }
    void ZoomOut() {
        for (int pinch = 0; pinch < 5 && !IsMapShown(); ++pinch) play.Pinch(0.3f);
        play.Wait(1.5);
    }
    void TapSign(const char* zone) {
        const SceneObject& sign =
            *Handle(OverheadUIManager::Instance()->GetObject().Child(Format("Global View [{0}]", zone)));
        CameraController::Instance()->CenterCameraOn(sign.Get<OverheadUIIcon>()->WorldPosition() * Vector3(1, 0, 1));
        play.Wait(1.2);
        play.Tap(sign);
    }
    bool IsMapShown() { return play.Gym().Get<GlobalViewData>().IsGlobalViewEnabled(); }
    /*  Returns which window has opened, and closes it.  */
    WindowType OpenedWindow() {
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
    TapSign("Gym");
    play.Wait(2);
    EXPECT_FALSE(IsMapShown() || play.Sees("Global View [Storage]"));
}

TEST_F(EstateTest, SignsAreWholeAndCoveredByNothingAndThatOfTheGymIsAlwaysThere) {
    const Vector3 home = CameraController::Instance()->LookAtPoint();
    const struct {
        CameraMovement view;
        bool holdsAll;
    } cases[] = {{{.position = home, .zoom = 0}, true},
                 {{.position = home, .zoom = 0.3f}, false},
                 {{.position = Vector3(-10, 0, 20), .rotation = 130, .zoom = 0.15f}, false},
                 {{.position = Vector3(21, 0, 30), .rotation = 225, .zoom = 0}, false},   // other signs stand around it
                 {{.position = Vector3(25, 0, -20), .rotation = 135, .zoom = 0}, false}}; // a corner of the gym is seen
    for (const auto& [view, holdsAll] : cases) {
        CameraController::Instance()->Animate(view);
        play.Wait(2);
        play.Picture("signs");
        std::vector<Area> taken;
        for (const HudElement* element : GUIRoot::Hud().GetAll<HudElement>())
            if (element->GetObject().IsActiveInScene()) taken.push_back(ScreenBoxOf(element->GetObject()));
        for (const ZoneSign* sign : World::FindAll<ZoneSign>()) {
            SCOPED_TRACE(sign->GetObject().Name());
            if (!sign->GetObject().Get<OverheadUIIcon>()->IsPlaced()) {
                EXPECT_FALSE(holdsAll || sign->Zone() == GameZone::Gym);
                continue;
            }
            const Area box = ScreenBoxOf(sign->GetObject()), screen = Screen::Current().SafeArea();
            EXPECT_TRUE(screen.Contains(box.least) && screen.Contains(box.most));
            EXPECT_TRUE(std::ranges::none_of(taken, [&](const Area& other) { return other.Overlaps(box); }));
            const auto isNear = [&box](const Vector3& place) {
                const Vector2 zone(Camera::Main()->ToScreen(place));
                return glm::distance(zone, glm::clamp(zone, box.least, box.most)) < 52 * Screen::Current().Scale();
            };
            EXPECT_TRUE(std::ranges::any_of(sign->Places(), isNear));
            taken.push_back(box);
        }
    }
}

}
}
