#include "game/gym/world/EstateSource.h"

#include "engine/Play.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/drawing/ModelLibrary.h"
#include "engine/objects/Layers.h"
#include "engine/templates/SceneLoader.h"
#include "engine/templates/TemplateLoader.h"
#include "engine/templates/UnknownComponent.h"
#include "game/gym/rooms/RoomConductor.h"

namespace Quillfen::Liftora {
namespace {

class EstateSourceTest : public PlayTest {
protected:
    EstateSourceTest() {
        Layers::Read(Json::ReadFile("look/layers.json"));
        models.AddFolder("look/world/recipes");
        TemplateReader reader;
        reader.Add("scenes/Gym.json", R"({"world": true, "children": [{"name": "Estate", "source": "Estate"}]})");
        templates.emplace(std::move(reader));
        EstateSource::AddTo(*templates, "look", models);
        World::Current().SetSceneSource(SceneLoader::From(*templates));
        World::Current().Load("Gym");
        Frames(10);
    }
    /*  In which stages of the sport club an object is shown.  */
    static std::string Stages(const SceneObject& object) {
        std::string shown;
        for (const UnknownComponent* component : object.GetAllBelow<UnknownComponent>())
            for (const Json& mode : component->Settings()["expandLevelsModes"].Elements())
                shown += mode.Text() == "AlwaysHide" ? '-' : '+';
        return shown;
    }

    ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
    std::optional<TemplateLoader> templates;
};

TEST_F(EstateSourceTest, RoomsHoldTheirPiecesAndPoints) {
    const SceneObject& club = *World::Find("Estate/_Rooms/Club");
    const SceneObject& door = *club.Child("door"); // 4 x 1 cells from (13, 0) on, in a wall
    EXPECT_EQ(door.transform.Position(), Vector3(7.5f, 0, 0.25f));
    EXPECT_EQ(door.transform.Yaw(), 180);
    EXPECT_EQ(club.Child("start_treadmill")->transform.Yaw(), 0);
    EXPECT_EQ(club.Get<RoomConductor>()->CountZones(""), 16);
    EXPECT_EQ(World::Find("SportClub")->Child("home_look")->transform.Position(), Vector3(33.4f, 0, 8.7f));
    EXPECT_EQ(World::Find("Storage")->Get<ModelInstance>()->recipe(), "storage_house");
    for (const std::string& line : log.lines) EXPECT_THAT(line, HasSubstr("is known, its data is kept"));
}

TEST_F(EstateSourceTest, TheSportClubGrowsInStages) {
    const SceneObject& club = *World::Find("SportClub");
    std::vector<std::string> parts;
    for (const SceneObject* child : club.Children())
        if (child->Name().starts_with("sport_hall"))
            parts.push_back(child->Name() + " " + Json(child->transform.LocalPosition().x).Write() + " " +
                            Stages(*child));
    EXPECT_THAT(parts, ElementsAre("sport_hall_site 3.0 +---", "sport_hall 3.0 -+++", "sport_hall_site 9.0 ++--",
                                   "sport_hall 9.0 --++", "sport_hall_site 15.0 +++-", "sport_hall 15.0 ---+",
                                   "sport_hall_end 0.0 -+++", "sport_hall_end 6.0 -+--", "sport_hall_end 12.0 --+-",
                                   "sport_hall_end 18.0 ---+"));
    EXPECT_EQ(Stages(*club.Child("scoreboard")), "--++");
    EXPECT_EQ(Stages(*club.Child("skate_ramp")), "-+++");
}

}
}
