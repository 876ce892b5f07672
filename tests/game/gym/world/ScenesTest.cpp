#include "engine/Play.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Golden.h"
#include "engine/drawing/people/Humanoid.h"
#include "engine/interface/Canvas.h"
#include "game/gym/world/GamePictures.h"

namespace Quillfen::Liftora {
namespace {

class ScenesTest : public PlayTest {
protected:
    std::unique_ptr<GraphicsDevice> device = GraphicsDevice::OffScreen();
    GamePictures pictures{960, 540};
};

TEST_F(ScenesTest, LookAsTheyShould) {
    const struct {
        std::string scene, light;
        double most; /* of a thousand pixels that may differ */
    } cases[] = {{"SmallGym", "noon", 5},
                 {"SmallGym", "night", 5},
                 {"LargeGym", "noon", 12},
                 {"Estate", "noon", 5},
                 {"PeopleSheet", "noon", 5}};
    for (const auto& [scene, light, most] : cases) {
        ASSERT_TRUE(pictures.Show(scene));
        Camera::Main()->light.Set(light);
        ExpectPicture(pictures.Draw().Smaller(5), "tests/game/gym/world/scenes/" + scene + "-" + light + ".png", most);
    }
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(ScenesTest, TheSimplePictureShowsTheSame) {
    ASSERT_TRUE(pictures.Show("SmallGym") && pictures.ShowToo("HUD"));
    const Image full = pictures.Draw().Smaller(10), simple = pictures.Draw(/*isSimple=*/true).Smaller(10);
    EXPECT_LT(OthersInAThousand(full, simple), 30);
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(ScenesTest, WhatComesOutFromBehindTheLoadingScreenIsDrawnAtOnce) {
    const auto draw = [this] { return pictures.Draw(/*isSimple=*/true).Smaller(10); };
    ASSERT_TRUE(pictures.Show("SmallGym") && pictures.ShowToo("ConfirmWnd"));
    const Image gym = draw();
    ASSERT_TRUE(pictures.ShowToo("SplashScreenView"));
    SceneObject& splash = *World::FindFirst<Canvas>()->GetObject().Children().back();
    Camera& camera = *Camera::Main();
    camera.SetEnabled(false);
    for (int frame = 0; frame < 5; ++frame) draw();
    camera.SetEnabled(true);
    splash.SetActive(false);
    EXPECT_LT(OthersInAThousand(gym, draw()), 5);
}

TEST_F(ScenesTest, AFullGymTakesFewCallsOfTheDevice) {
    ASSERT_TRUE(pictures.Show("LargeGym"));
    const DrawnPicture picture(16, 9);
    pictures.GetRenderer().Draw(picture.Target());
    EXPECT_GE(Humanoid::Shown().size(), 44u);
    EXPECT_LT(pictures.GetRenderer().world.LastCost().draws, 300);
}

}
}
