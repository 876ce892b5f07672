/*
 * Loads a whole scene from resource files and lets its six strollers walk until they have all
 * arrived. Models are published and templates read before the world gets its scene source, and the
 * component is registered under the name given here before the scene is loaded.
 */
#include "game/demo/Stroller.h"

#include "engine/Play.h"
#include "engine/drawing/ModelLibrary.h"
#include "engine/files/Resources.h"
#include "engine/templates/SceneLoader.h"
#include "engine/templates/TemplateLoader.h"

namespace Quillfen::Liftora::Demo {
namespace {

class StrollerTest : public PlayTest {};

TEST_F(StrollerTest, EverybodyFindsTheWayThroughTheDoor) {
    Register<Stroller>("Quillfen.Liftora.Demo.Stroller");
    Resources::SetFolders({"look"});
    ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
    models.AddFolder("look/world/recipes");
    models.Publish();
    TemplateReader reader;
    reader.AddFolder("look/scenes");
    TemplateLoader templates(std::move(reader));
    Resources::SetFolders({});
    World::Current().SetSceneSource(SceneLoader::From(templates));
    EXPECT_EQ(Stroller::ListArrived(), "");
    World::Current().Load("Walk");
    Frames(60);
    // One second's worth of frames at most is too short for the walk, so the scene is there but
    // nobody has arrived.
    EXPECT_EQ(Stroller::ListArrived(), "nobody (0 of 6)");
    engine.RunFor(25);
    EXPECT_EQ(Stroller::ListArrived(), "Mia, Leo, Ava, Tom, Ida, Zida (6 of 6)");
    // A logged line fails the test even if all six arrive.
    EXPECT_THAT(log.lines, testing::IsEmpty());
}

}
}
