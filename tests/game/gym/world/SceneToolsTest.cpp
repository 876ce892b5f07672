/*
 * Tries out three components that work on other objects: one carries a follower along, one starts
 * and stops particles, one reports the chosen toggle. The tests change the objects, let frames
 * pass so that the components can react, and then look at the result.
 */
#include "engine/Play.h"

#include "engine/drawing/ParticleEmitter.h"
#include "engine/interface/widgets/Toggle.h"
#include "engine/objects/World.h"
#include "game/gym/world/ObjectAttachment.h"
#include "game/gym/world/TutorialParticlesStarter.h"
#include "game/ui/widgets/ToggleGroupWithEvents.h"

namespace Quillfen::Liftora {
namespace {

using SceneToolsTest = PlayTest;

TEST_F(SceneToolsTest, AFollowerTurnsWithItsOwnerAndKeepsANewPlace) {
    SceneObject &owner = World::Create("Owner"), &follower = World::Create("Follower");
    follower.transform.SetPosition({0, 0, 2});
    follower.transform.SetYaw(10);
    auto& attachment = owner.Add<ObjectAttachment>();
    attachment.AttachObject(follower);

    owner.transform.SetPosition({1, 0, 0});
    owner.transform.SetYaw(90);
    Frames(1);
    // The follower keeps its distance of (0, 0, 2) unturned, while the owner's turn is added to
    // its heading: 10 + 90 = 100.
    EXPECT_EQ(follower.transform.Position(), Vector3(1, 0, 2));
    EXPECT_NEAR(follower.transform.Yaw(), 100, 0.01);

    follower.transform.SetPosition({5, 0, 0});
    // This frame lets the attachment take over the new distance, (5, 0, 0) - (1, 0, 0) = (4, 0,
    // 0), before the owner moves on to x = 2 and so brings the follower to 6.
    Frames(1);
    owner.transform.SetPosition({2, 0, 0});
    Frames(1);
    EXPECT_EQ(follower.transform.Position(), Vector3(6, 0, 0));

    follower.Destroy();
    Frames(1);
    EXPECT_FALSE(attachment.IsEnabled());
}

TEST_F(SceneToolsTest, ParticlesKeepTheirLimitAndOutliveTheEmission) {
    const Handle sparks = &World::Create("Sparks");
    sparks->SetActive(false);
    auto& emitter = sparks->Add<ParticleEmitter>();
    emitter.rate.Set(60);
    emitter.maxParticles.Set(20);
    emitter.destroyWhenDone.Set(true);
    auto& starter = World::Create("Starter").Add<TutorialParticlesStarter>();
    starter.particleSystems.Set({&emitter});
    // Half a second at 60 a second would make 30 particles, so the limit of 20 is reached before
    // the emission stops.
    starter.autoStopTime.Set(0.5f);

    starter.PlayEffect();
    Frames(45);
    EXPECT_EQ(emitter.Count(), 20u);
    Frames(45);
    // The handle turns false once the emitter has destroyed its object, after the last particle is
    // gone.
    EXPECT_FALSE(sparks);
}

TEST_F(SceneToolsTest, AToggleGroupTellsOfEachNewIndexOnce) {
    SceneObject& tabs = World::Create("Tabs");
    tabs.Add<ToggleGroup>();
    std::vector<Toggle*> toggles;
    for (const char* name : {"A", "B", "C"}) toggles.push_back(&World::Create(name, &tabs).Add<Toggle>());
    auto& group = tabs.Add<ToggleGroupWithEvents>();
    group.invertOrder.Set(true);
    std::vector<int> told;
    group.onToggledItemIndexChanged.Add(&group, [&] { told.push_back(group.CurrentIndex()); });
    Frames(1);

    toggles[0]->SetOn(true);
    for (const int index : {2, 7, 0}) group.SetCurrentIndex(index);
    // Inverted, the first of three toggles has index 2. Setting 2 again changes nothing, 7 is out
    // of range and ignored, and 0 chooses the last toggle.
    EXPECT_EQ(told, std::vector({2, 0}));
    EXPECT_TRUE(toggles[2]->IsOn());
}

}
}
