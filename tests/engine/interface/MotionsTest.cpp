/*
 * Shows small templates whose motions are named in a look made for these tests, lets frames run
 * and reads positions, scales and opacities. A frame lasts a sixtieth of a second, so 30 frames
 * are 0.5 seconds. Motions that loop or appear begin with their object, others wait for Play, and
 * fades are started by code.
 */
#include "engine/interface/Motions.h"

#include "engine/interface/Fades.h"
#include "engine/interface/InterfaceLook.h"
#include "engine/interface/InterfaceTest.h"
#include "engine/interface/widgets/Group.h"

namespace engine {
namespace {

class MotionsTest : public InterfaceTest {
protected:
    InterfaceLook look{Json::Parse(R"({"motion": {
        "bob": {"move_up": 10, "time": 0.5, "ease": "linear", "loop": true},
        "late": {"appear_after": 0.3, "time": 0.1}, "confetti": {"pieces": 8, "time": 1, "fall": 200, "size": [4, 8]},
        "fade": {"time": 0.2}, "open": {"scale": [0, 1], "time": 0.3, "ease": "out-back"}}})")};
};

TEST_F(MotionsTest, WhatLoopsRunsWhileItsObjectIsActive) {
    SceneObject& icon = Show(R"({"at": "TL", "size": 20, "motions": ["bob"]})");
    const auto height = [&icon] { return icon.transform.LocalPosition().y; };
    // The icon hangs from the top edge of a canvas 500 high, 250 above its middle.
    constexpr float laidOut = 250;
    // 0.5 seconds take it to the top of its way; the next 30 frames bring it back down.
    Frames(30);
    EXPECT_NEAR(height(), laidOut + 10, 0.5f);
    Frames(30);
    EXPECT_NEAR(height(), laidOut, 0.5f);
    // Stops in the middle of the way, so that the height below shows that an inactive object is
    // put back where it was laid out.
    Frames(10);
    icon.SetActive(false);
    EXPECT_EQ(height(), laidOut);
}

TEST_F(MotionsTest, WhatAppearsLateDoesSoEachTime) {
    SceneObject& dots = Show(R"({"motions": ["late", {"motion": "bob", "after": 0.5}]})");
    // The second turn shows that the delays begin anew when the object becomes active again.
    for (int time = 0; time < 2; ++time) {
        // After 15 frames, 0.25 seconds, it is still hidden. After 27, 0.45 seconds, it has fully
        // appeared (0.3 + 0.1), while the other motion waits until 0.5.
        Frames(15);
        const float height = dots.transform.LocalPosition().y;
        EXPECT_EQ(Group::OpacityOf(dots), 0);
        Frames(12);
        EXPECT_EQ(Group::OpacityOf(dots), 1);
        EXPECT_EQ(dots.transform.LocalPosition().y, height);
        dots.SetActive(false);
        dots.SetActive(true);
    }
}

TEST_F(MotionsTest, ConfettiFallsOnceAndLeavesNothing) {
    SceneObject& party = Show(R"({"size": "*", "motions": ["confetti"]})");
    Frames(30);
    const SceneObject& piece = *party.Child("Confetti/Piece");
    const float height = piece.transform.Position().y;
    Frames(10);
    EXPECT_LT(piece.transform.Position().y, height);
    EXPECT_FALSE(Group::CatchesTouch(piece));
    // Starts over while pieces still fall: the old ones must go, so that there is one child and
    // not two.
    party.SetActive(false);
    party.SetActive(true);
    Frames(2);
    EXPECT_EQ(party.Children().size(), 1u);
    Frames(60);
    EXPECT_THAT(party.Children(), IsEmpty());
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(MotionsTest, CodeStartsTheOthers) {
    SceneObject& part = Show(R"({"motions": [{"motion": "fade", "to": 0.5}, "open"]})");
    Motions& motions = *part.Get<Motions>();
    Frames(30);
    // Nothing has played by itself, or the scale would have begun at 0.
    EXPECT_EQ(part.transform.LocalScale().x, 1);
    motions.Play(0);
    motions.Play(1);
    // Play applies the first value at once, without waiting for a frame.
    EXPECT_EQ(part.transform.LocalScale().x, 0);
    Frames(30);
    EXPECT_EQ(part.transform.LocalScale().x, 1);
    EXPECT_EQ(Group::OpacityOf(part), 0.5f);
    // There are only motions 0 and 1; another number gives a motion that has already ended.
    EXPECT_TRUE(motions.Play(7).HasEnded());
}

TEST_F(MotionsTest, TheLatestFadeCounts) {
    SceneObject& panel = Show(R"({"size": 20})");
    FadeOut(panel, 0.3f);
    Frames(30);
    EXPECT_FALSE(panel.IsActive());

    FadeIn(panel, 0.3f);
    EXPECT_TRUE(panel.IsActive());
    EXPECT_EQ(Group::OpacityOf(panel), 0);
    Frames(5);
    // Turns the fade round twice before one is finished. If the fade out went on, it would make
    // the panel inactive at its end.
    FadeOut(panel, 0.3f);
    Frames(5);
    FadeIn(panel, 0.3f);
    Frames(30);
    EXPECT_TRUE(panel.IsActive());
    EXPECT_EQ(Group::OpacityOf(panel), 1);
}

}
}
