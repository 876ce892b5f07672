/*
 * Loads scenes from templates into the world and checks what stands there afterwards. Load makes
 * the templates the source of scenes, starts the work and lets frames pass until it is done,
 * keeping the progress after each. One test builds rooms, models, people and links from the files
 * in the look folder, the other a scene too large for a single frame.
 */
#include "engine/templates/SceneLoader.h"

#include "engine/Play.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/drawing/ModelLibrary.h"
#include "engine/drawing/people/Humanoid.h"
#include "engine/files/Resources.h"
#include "engine/navigation/Ground.h"
#include "engine/navigation/NavLink.h"
#include "engine/navigation/Obstacle.h"
#include "engine/pointer/Collider.h"
#include "engine/templates/TemplateLoader.h"

namespace engine {
namespace {

class Guide : public Component {
public:
    Setting<Handle<SceneObject>> goal{this, "goal"};
};

class SceneLoaderTest : public PlayTest {
protected:
    /*  Loads the scene and gives the progress after each frame.  */
    std::vector<float> Load(TemplateLoader& templates, std::string_view name) {
        World::Current().SetSceneSource(SceneLoader::From(templates));
        const Shared<SceneWork> work = World::Current().Load(name);
        std::vector<float> progress;
        // The limit of 100 frames keeps a load that never ends from hanging the test.
        while (!work->IsDone() && progress.size() < 100) {
            Frames(1);
            progress.push_back(work->Progress());
        }
        return progress;
    }
};

TEST_F(SceneLoaderTest, BuildsThingsOfTheWorld) {
    Resources::SetFolders({"look"});
    // The models have to be published before the scene is loaded, since its things name their
    // recipes.
    ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
    models.AddFolder("look/world/recipes");
    models.Publish();
    TemplateReader reader;
    reader.Add("scenes/Walk.json", R"({"world": true, "children": [
        {"name": "Room", "ground": {"size": [10, 8], "area": "Room"}, "children": [
            {"name": "Bike", "turn": 90, "recipe": "exercise_bike", "body": "recipe", "obstacle": "recipe"},
            {"name": "Bag", "recipe": "punching_bag", "obstacle": [1.2, 1.2]},
            {"name": "Door", "link": {"to": [0, 0, -1.5], "wait": true}}]},
        {"name": "Mia", "person": "mia", "components": [{"is": "Stroller"}]}]})");
    TemplateLoader templates(std::move(reader));
    Load(templates, "Walk");

    // Set back only after loading. The folders are shared with other tests.
    Resources::SetFolders({});

    EXPECT_EQ(World::FindAll<Humanoid>().size(), 1u);
    // One obstacle takes its size from the recipe, the other has it written out.
    EXPECT_EQ(World::FindAll<Obstacle>().size(), 2u);
    EXPECT_EQ(World::FindFirst<Ground>()->ground().footprint.size, Vector2(10, 8));
    const SceneObject& bike = *World::Find("Room/Bike");
    EXPECT_EQ(bike.transform.Yaw(), 90);
    EXPECT_EQ(bike.Get<ModelInstance>()->recipe(), "exercise_bike");
    EXPECT_EQ(bike.Get<Collider>()->body().kind, ColliderShape::Kind::Model);
    EXPECT_TRUE(World::FindFirst<NavLink>()->link().waits);
    // Mia is still built: a class that is not known costs one line, not the object.
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("no class Stroller")));
}

TEST_F(SceneLoaderTest, TakesAShareOfALargeSceneInEachFrame) {
    Register<Guide>("Game.Guide");
    std::string trees;
    // Together with Guide and Hut these make the 6002 roots expected below.
    for (int at = 0; at < 6000; ++at) trees += R"({"name": "Tree"},)";
    // The goal of Guide, the first thing, lies in Hut, the last. The reference can be resolved
    // only when the whole scene is there, some frames after Guide was read.
    TemplateReader reader;
    reader.Add("scenes/Wood.json", R"({"world": true, "children": [{"name": "Guide", "source": "Clearing",
        "components": [{"is": "Guide", "goal": "@Hut/Door"}]},)" +
                                       trees + R"({"name": "Hut", "children": [{"name": "Door"}]}]})");
    reader.Add("windows/Shop.json", "{}");
    TemplateLoader templates(std::move(reader));
    // The source changes the tree of Guide before it is built, so Fire becomes a child like those
    // written in the file.
    templates.AddSource("Clearing", [](TemplateTree& object) { object.children.push_back({"Fire", Json::Map(), {}}); });

    const std::vector<float> progress = Load(templates, "Wood");
    // Three frames: nothing is done after the first, more than a fifth after the second, all after
    // the third.
    EXPECT_THAT(progress, ElementsAre(0, testing::Gt(0.2f), 1));
    EXPECT_EQ(World::Current().FindScene("Wood")->Roots().size(), 6002u);
    EXPECT_EQ(World::Find("Guide")->Get<Guide>()->goal(), World::Find("Hut/Door"));
    EXPECT_TRUE(World::Find("Guide/Fire"));
    EXPECT_THAT(log.lines, IsEmpty());
    // Shop exists, but among the windows. Only templates in the scenes folder count as scenes.
    Load(templates, "Shop");
    EXPECT_THAT(log.lines, ElementsAre("[Scenes] there is no scene Shop"));
}

}
}
