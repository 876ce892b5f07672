/*
 * Checks how PointerInput and Keyboard deal out queued events to frames. Each test feeds presses,
 * moves and releases to an object of its own and calls NextFrame, after which the queries describe
 * that one frame. A press and a release that arrive together are shown in successive frames, so
 * that whoever asks once a frame misses neither.
 */
#include "engine/Play.h"
#include "engine/pointer/Keyboard.h"
#include "engine/pointer/PointerInput.h"

namespace engine {
namespace {

TEST(PointerInput, ShowsEveryPressAndReleaseInAFrameOfItsOwn) {
    PointerInput input;
    input.MoveMouse({10, 10});
    for (int click = 0; click < 2; ++click) {
        input.PressMouse();
        input.MoveMouse({20, 10});
        input.ReleaseMouse();
    }
    std::string frames;
    for (int frame = 0; frame < 5; ++frame) {
        input.NextFrame(0.1f);
        // Each frame adds a letter and the count of touches. Two clicks queued at once give
        // "d1u0d1u0", and the fifth frame, "-0", shows that nothing is left over.
        frames += input.WentDown() ? 'd' : input.WentUp() ? 'u' : '-';
        frames += static_cast<char>('0' + input.TouchCount());
        EXPECT_EQ(input.IsHeld(MouseButton::Left), input.WentDown());
    }
    EXPECT_EQ(frames, "d1u0d1u0-0");
    EXPECT_EQ(input.Position(), Vector2(20, 10));

    input.Touch(70, {1, 1});
    input.Touch(80, {2, 2});
    input.NextFrame(0.1f);
    EXPECT_EQ(input.TouchCount(), 2);
    // Moves within a frame add up: from (2, 2) by way of (4, 5) to (5, 6) is a movement of (3, 4).
    input.MoveTouch(80, {4, 5});
    input.MoveTouch(80, {5, 6});
    input.LiftTouch(70);
    input.NextFrame(0.1f);
    EXPECT_TRUE(input.WentUp());
    // The lifted finger keeps its entry for the frame that shows its release, so the other is
    // still second in the list.
    EXPECT_EQ(input.Fingers()[1].index, 1);
    EXPECT_EQ(input.Fingers()[1].phase, Finger::Phase::Moved);
    EXPECT_EQ(input.Fingers()[1].movement, Vector2(3, 4));
    input.Touch(90, {3, 3});
    input.NextFrame(0.1f);
    EXPECT_EQ(input.Fingers()[1].index, 0) << "the first place is free again";
}

TEST(Keyboard, ShowsEachOfTwoQuickPresses) {
    Keyboard keyboard;
    for (int press = 0; press < 2; ++press) {
        keyboard.Press(Key::Backspace);
        keyboard.Release(Key::Backspace);
    }
    std::string frames;
    for (int frame = 0; frame < 5; ++frame) {
        keyboard.NextFrame();
        frames += keyboard.WentDown(Key::Backspace) ? 'd' : keyboard.WentUp(Key::Backspace) ? 'u' : '-';
    }
    EXPECT_EQ(frames, "dudu-");
}

TEST(Keyboard, APressBelongsToWhoeverClaimsIt) {
    Keyboard keyboard;
    keyboard.Press(Key::Escape);
    // This release waits for the next frame, while the other key and the typed text are not held
    // up by it.
    keyboard.Release(Key::Escape);
    keyboard.Press(static_cast<Key>('o'));
    keyboard.Type("o");
    keyboard.NextFrame();
    EXPECT_TRUE(keyboard.WentDown("Cancel") && keyboard.IsHeld("Cancel") && !keyboard.WentUp("Cancel"));
    EXPECT_TRUE(keyboard.WentDown(static_cast<Key>('o')));
    EXPECT_EQ(keyboard.Typed(), "o");
    EXPECT_FALSE(keyboard.WentDown("Jump"));
    // A claim hides the press from whoever asks later, and its release in the next frame as well.
    keyboard.Claim("Cancel");
    EXPECT_FALSE(keyboard.WentDown("Cancel"));
    keyboard.NextFrame();
    EXPECT_FALSE(keyboard.WentUp("Cancel")) << "it is still that press";
    EXPECT_TRUE(keyboard.IsHeld(static_cast<Key>('o')));
    EXPECT_EQ(keyboard.Typed(), "");
    // Escape was let go, so this is a new press that the old claim does not cover. The other key
    // was never released, so its second press is a repeat.
    keyboard.Press(Key::Escape);
    keyboard.Press(static_cast<Key>('o'));
    keyboard.NextFrame();
    EXPECT_TRUE(keyboard.WentDown("Cancel"));
    EXPECT_TRUE(keyboard.WentDown(static_cast<Key>('o'))) << "a key that is held repeats itself";
}

}
}
