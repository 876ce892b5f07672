/*
 * Draws the game's own scenes without a window and compares the pictures, either with stored ones
 * or with others drawn in the same test. GamePictures shows a scene, or one more on top of it, and
 * Draw returns the image, which is made smaller before most comparisons so that fine differences
 * at edges weigh less. The last tests look at what the renderer gathers and what it costs, not at
 * the image.
 */
#include "engine/Play.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Golden.h"
#include "engine/drawing/GraphicsCalls.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/drawing/people/Humanoid.h"
#include "engine/interface/Canvas.h"
#include "game/gym/world/GamePictures.h"

namespace Quillfen::Liftora {
namespace {

class ScenesTest : public PlayTest {
protected:
    // The device comes before the pictures, whose renderer needs it from its making to its end.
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
    // The splash screen was shown last, so it is the last child of the canvas.
    SceneObject& splash = *World::FindFirst<Canvas>()->GetObject().Children().back();
    Camera& camera = *Camera::Main();
    // For five frames the camera is off, as behind a loading screen. Then just one picture is
    // drawn and compared, because a second one would hide that something came a frame late.
    camera.SetEnabled(false);
    for (int frame = 0; frame < 5; ++frame) draw();
    camera.SetEnabled(true);
    splash.SetActive(false);
    EXPECT_LT(OthersInAThousand(gym, draw()), 5);
}

/*  Sleep takes what was drawn into textures. What the game has sent there stays.  */
TEST_F(ScenesTest, WhatWasLostWhileTheMachineSleptIsDrawnAnew) {
    // Paints over the textures by attaching them to a framebuffer one after another and clearing
    // it to magenta. One that cannot be drawn into leaves the framebuffer incomplete, and the
    // clear does not touch it.
    const auto ruinTextures = [] {
        uint32_t frame = 0;
        gl.GenFramebuffers(1, &frame);
        gl.BindFramebuffer(GL_FRAMEBUFFER, frame);
        gl.ClearColor(1, 0, 1, 1);
        for (uint32_t texture = 1; texture < 1000; ++texture) {
            if (!glIsTexture(texture)) continue;
            gl.FramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
            gl.Clear(GL_COLOR_BUFFER_BIT);
            gl.BindTexture(GL_TEXTURE_2D, texture);
            // The clear reaches level 0 alone. Without new mipmaps, surfaces seen from afar would
            // still show the old picture.
            gl.GenerateMipmap(GL_TEXTURE_2D);
        }
        gl.DeleteFramebuffers(1, &frame);
    };
    for (const char* const shown : {"SmallGym", "ConfirmWnd"}) { // floors; a gym as a picture
        ASSERT_TRUE(pictures.Show(shown));
        const Image before = pictures.Draw();
        ruinTextures();
        // Proves that the damage reaches the screen. Otherwise the comparison after DrawAnew would
        // pass without anything having been restored.
        EXPECT_GT(OthersInAThousand(before, pictures.Draw()), 30) << shown;
        pictures.GetRenderer().DrawAnew();
        EXPECT_LT(OthersInAThousand(before, pictures.Draw()), 1) << shown;
    }
}

TEST_F(ScenesTest, AfterAWeekInOneSittingEverybodyMovesAsSmoothly) {
    ASSERT_TRUE(pictures.Show("SmallGym"));
    DrawList list;
    // Counts how often a person's last joint or a part of a model has changed its place from one
    // frame to the next. Places are compared by index, so the scene must keep the same people and
    // things in the same order for that second.
    const auto movesInASecond = [&] {
        std::vector<Vector3> before;
        int moves = 0;
        for (int frame = 0; frame < 60; ++frame) {
            Frames(1);
            pictures.GetRenderer().Gather(Humanoid::Shown(), ModelInstance::Shown(), list);
            std::vector<Vector3> now;
            for (const DrawnHumanoid& person : list.people) now.push_back(person.joints.back().place);
            for (const DrawnModel& thing : list.things)
                for (const Matrix& part : thing.parts) now.push_back(Vector3(part * Vector4(1)));
            for (size_t at = 0; at < before.size(); ++at) moves += now[at] != before[at];
            before = std::move(now);
        }
        return moves;
    };
    const int fresh = movesInASecond();
    EXPECT_GT(fresh, 60);
    // A frame of 1/60 second becomes 604,800 seconds, a whole week. A float that holds so many
    // seconds moves in steps of 1/16 second, and animations timed by it would stand still in most
    // frames.
    Clock::Current().SetScale(7 * 24 * 3600 * 60.0f);
    Frames(1);
    Clock::Current().SetScale(1);
    EXPECT_GT(movesInASecond(), fresh * 9 / 10);
}

TEST_F(ScenesTest, AFullGymTakesFewCallsOfTheDevice) {
    ASSERT_TRUE(pictures.Show("LargeGym"));
    // The size of the picture does not matter where calls are counted, so a tiny one will do.
    const DrawnPicture picture(16, 9);
    pictures.GetRenderer().Draw(picture.Target());
    // Without a crowd in the gym the limit on draws would say little.
    EXPECT_GE(Humanoid::Shown().size(), 44u);
    EXPECT_LT(pictures.GetRenderer().world.LastCost().draws, 300);
}

}
}
