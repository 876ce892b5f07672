/*
 * Runs the state machines from the content folder and plays a film written as JSON. The fixture
 * points the resources at the machines folder and sets them back afterwards, as the setting is
 * shared. The film test moves time in frames of a sixtieth of a second and reads where the thing
 * is.
 */
#include "engine/statemachine/MachineFiles.h"
#include "engine/Play.h"
#include "engine/files/Resources.h"
#include "engine/objects/Operation.h"
#include "engine/statemachine/Film.h"
#include "engine/statemachine/StateMachine.h"

namespace engine {
namespace {

class Director : public Component {
public:
    void SceneEnd() { ended = Clock::Current().GameTime(); }
    Operation sceneEnd{this, "SceneEnd", &Director::SceneEnd};
    double ended = 0;
};

class MachineFilesTest : public PlayTest {
protected:
    // If no content folder is found, at(0) throws and the test fails here.
    MachineFilesTest() { Resources::SetFolders({Resources::FindFolders({"content"}).at(0) / "machines"}); }
    ~MachineFilesTest() override { Resources::SetFolders({}); }
};

TEST_F(MachineFilesTest, EveryMachineOfTheGameBegins) {
    RegisterMachineActions();
    int machines = 0;
    for (const char* const folder :
         {"Scenarios/Tutorials/General", "Tutorials.Career", "Tutorials.Trainer", "Tutorials.WheelOfFortune", "Trees"})
        for (const auto& [name, file] : Resources::LoadAll<Json>(folder)) {
            const Json machine = ReadMachine(std::string(folder) + "/" + name);
            ASSERT_TRUE(machine.Has("states")) << name;
            StateMachine& running = World::Create(name).Add<StateMachine>();
            running.Run(name, machine);
            EXPECT_TRUE(running.Runs()) << name;
            ++machines;
        }
    // Without this the test would pass even if the folders were empty, since the loops would have
    // nothing to check.
    EXPECT_GT(machines, 20);
}

TEST_F(MachineFilesTest, AFileThatIsNotThereIsOneLineInTheLog) {
    EXPECT_TRUE(ReadMachine("Scenarios/Nothing").IsNull());
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("no file Scenarios/Nothing")));
}

TEST_F(MachineFilesTest, AFilmMovesItsThingsAndCallsItsEnd) {
    SceneObject& scene = World::Create("Scene");
    const Director& director = scene.Add<Director>();
    Film& film = scene.Add<Film>();
    film.Play(Json::Parse(
        R"({"things": {"Van": {"camera": 30, "path": [[0, [0, 0, 0]], [1, [10, 0, 0], [0, 90, 0], "soft"], [2, [0, 0, 5], [0, 0, 0], "cut"]]}},
                              "calls": [[2, "SceneEnd"]]})"));
    // 15 frames are a quarter of a second. The soft way gives 3 * 0.25² - 2 * 0.25³ = 0.15625 of
    // the ten units.
    Frames(15);
    EXPECT_NEAR(scene.Child("Van")->transform.LocalPosition().x, 10 * 0.15625f, 0.01f);
    // At 1.5 seconds the van still waits at 10, because a cut does not move it before its time.
    Frames(75);
    EXPECT_NEAR(scene.Child("Van")->transform.LocalPosition().x, 10, 0.01f);
    // 122 frames in all are just past two seconds, when the cut and the call of SceneEnd are due.
    Frames(32);
    EXPECT_EQ(scene.Child("Van")->transform.LocalPosition(), Vector3(0, 0, 5));
    EXPECT_NEAR(director.ended, 2, 0.02);
    film.Stop();
    EXPECT_FALSE(scene.Child("Van"));
}

}
}
