/*
 * Checks that a PresenterSpawner puts the prefab of the current game mode under its own object,
 * and takes it away again when it is destroyed. Each round switches the mode first, then adds a
 * spawner, gives it both prefabs and runs a frame, which must also send GameSceneLoaded.
 */
#include "game/GamePlay.h"

#include "game/core/framework/PresenterSpawner.h"

namespace Quillfen::Liftora {
namespace {

using SpawnerTest = GamePlayTest;

TEST_F(SpawnerTest, BringsThePresentersOfTheShownGym) {
    const auto own = World::CreateTemplate("Own"), friends = World::CreateTemplate("Friend's");
    context.BindEach<Signals::GameSceneLoaded>();
    context.Get<Signals::GameSceneLoaded>().AddListener(&root, [] { World::Create("Loaded"); });

    for (const GameMode mode : {GameMode::MainGame, GameMode::DemoLevel}) {
        game.SwitchGameMode(mode);
        SceneObject& place = World::Create("Presentation", &root);
        auto& spawner = place.Add<PresenterSpawner>();
        const auto set = [&](std::string_view name, SceneObject& prefab) {
            // The cast is unchecked: the name must belong to a setting that exists and holds a
            // scene object.
            static_cast<Setting<Handle<SceneObject>>&>(*FindSetting(spawner, name)).Set(&prefab);
        };
        set("mainGamePrefab", *own);
        set("demoLevelPrefab", *friends);
        Frames(1);
        SceneObject* const loaded = World::Find("Loaded");
        ASSERT_TRUE(loaded);
        // Removed so that the next round cannot find this one.
        loaded->Destroy();

        spawner.AddPresenters();
        ASSERT_EQ(place.Children().size(), 1u);
        EXPECT_EQ(place.Children()[0]->Name(), mode == GameMode::MainGame ? "Own(Clone)" : "Friend's(Clone)");
        // Only the spawner goes here; its place stays, to show that the copy leaves with the
        // spawner.
        spawner.Destroy();
        Frames(2);
        EXPECT_TRUE(place.Children().empty());
        place.Destroy();
    }
}

}
}
