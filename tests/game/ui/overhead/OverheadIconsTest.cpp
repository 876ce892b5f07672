/*
 * Hangs icons over things in a running game and checks where they are drawn, which lies on top and
 * which can be tapped. Hang places a thing by shares of the screen and ties an icon to a component
 * on it; the manager then needs some frames to arrange the icons, so each test waits before it
 * looks. Whether an icon can be tapped is asked through Spot and TryReach, and the order of
 * drawing is read from the sibling places.
 */
#include "engine/drawing/Camera.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/Group.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/hud/HudCounters.h"
#include "game/ui/overhead/ActionIcon.h"
#include "game/ui/overhead/OverheadUIData.h"
#include "game/ui/overhead/OverheadUIManager.h"
#include "game/ui/overhead/SmallIcons.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Playthrough.h"

namespace Quillfen::Liftora {
namespace {

struct OverheadIconsTest : testing::Test {
    OverheadIconsTest() { play.Enter(); }

    /*  Hangs an icon over something at these shares of the screen, so far from the camera.  */
    static SingleActionIcon::Holder
    Hang(Vector3 shares, OverheadIconPrefab prefab = {"GuestIcon"},
         OverheadUIDataCharacter::State state = OverheadUIDataCharacter::State::Desire) {
        SceneObject& thing = World::Create("Thing");
        // A share of 0.5 is the middle and the third number is the distance: {0.5, 0.5, 10} lies
        // 10 in front of the camera, in the middle of the screen.
        thing.transform.SetPosition(Camera::Main()->FromShares(shares));
        // The component is the icon's owner, so destroying the thing also ends the icon and
        // empties the holder.
        SingleActionIcon::Holder holder(prefab, &thing.Add<Component>());
        OverheadUIDataCharacter{.state = state, .actionIcon = 1, .level = 2, .equipmentUpgradeRequired = 2}.ApplyData(
            *holder.instance);
        holder.SetActive(true);
        return holder;
    }
    Playthrough play;
};

TEST_F(OverheadIconsTest, TheyFollowShrinkWithDistanceAndEndWithTheirOwner) {
    // Near icons keep their full size and at 45 half of it is left. From 60 on, and behind the
    // camera at -5, the expected 0 means that the icon is not placed at all.
    const std::pair<float, float> scaleByDistance[] = {{7, 1}, {45, 0.5f}, {60, 0}, {100, 0}, {-5, 0}};
    for (const auto& [distance, scale] : scaleByDistance) {
        const auto holder = Hang({0.5f, 0.5f, distance});
        play.Wait(0.3);
        ASSERT_EQ(holder.icon->IsPlaced(), scale > 0) << distance;
        if (scale > 0) {
            EXPECT_NEAR(holder.icon->GetTransform().LocalScale().x, scale, 0.01f);
            EXPECT_LT(glm::distance(Vector2(holder.icon->GetTransform().Position()), Screen::Current().Size() / 2.0f),
                      1);
        }
        // The holder itself lives on, so the icon must end because of its owner; one frame is
        // given for that.
        holder.icon->Owner()->GetObject().Destroy();
        play.Frames(1);
        EXPECT_FALSE(holder);
    }
}

TEST_F(OverheadIconsTest, InACrowdEachFindsAPlaceAndKeepsIt) {
    std::vector<SingleActionIcon::Holder> crowd;
    // All four want the same spot in the middle and differ only in depth.
    for (const float depth : {10.0f, 12.0f, 14.0f, 16.0f}) crowd.push_back(Hang({0.5f, 0.5f, depth}));
    const auto places = [&] {
        std::vector<Vector3> all;
        for (const auto& each : crowd) all.push_back(each.icon->GetTransform().Position());
        return all;
    };
    play.Wait(1);
    play.Picture("crowd");
    for (const auto& each : crowd) EXPECT_TRUE(Spot(*each.icon).TryReach());
    const std::vector<Vector3> settled = places();
    for (int frame = 0; frame < 20; ++frame) {
        play.Frames(1);
        // Compared exactly and frame by frame, so an arrangement that trembles or swaps places
        // fails.
        ASSERT_EQ(places(), settled);
    }

    // The three nearest go, and the one left over must return from its makeshift place to the
    // middle.
    for (const auto& each : std::span(crowd).first(3)) each.icon->Owner()->GetObject().Destroy();
    play.Wait(1);
    EXPECT_LT(glm::distance(Vector2(crowd.back().icon->GetTransform().Position()), Screen::Current().Size() / 2.0f), 1);
}

TEST_F(OverheadIconsTest, TheOneThatPaysStaysOverItsGuestAndTheWishesInFrontOfItMakeRoom) {
    std::vector<SingleActionIcon::Holder> wishes;
    for (const float x : {0.49f, 0.5f, 0.51f}) wishes.push_back(Hang({x, 0.5f, 10}));
    play.Wait(1);
    // Further away than the wishes, 16 against 10, yet it keeps the middle and comes after them in
    // the sibling order.
    const auto pay = Hang({0.5f, 0.5f, 16}, {"GuestIcon"}, OverheadUIDataCharacter::State::Gold);
    play.Wait(1.5);
    play.Picture("pay");
    EXPECT_LT(glm::distance(Vector2(pay.icon->GetTransform().Position()), Screen::Current().Size() / 2.0f), 1);
    for (const auto& wish : wishes) {
        EXPECT_LT(wish.icon->GetObject().SiblingPlace(), pay.icon->GetObject().SiblingPlace());
        EXPECT_TRUE(Spot(*wish.icon).TryReach());
    }
}

TEST_F(OverheadIconsTest, WhatCannotBeReadIsNotThereForTheFingerEither) {
    const auto isSeen = [](const SingleActionIcon::Holder& icon) {
        // An icon without a group cannot be faded and counts as seen; with one, only full opacity
        // counts.
        const auto group = icon.icon->GetObject().Get<Group>();
        return !group || group->opacity() == 1;
    };
    std::vector<SingleActionIcon::Holder> crowd;
    // Thirty icons between 10 and 12.9 from the camera, far too many to find room about one spot.
    for (int guest = 0; guest < 30; ++guest) crowd.push_back(Hang({0.5f, 0.5f, 10 + 0.1f * float(guest)}));
    const auto pay = Hang({0.5f, 0.5f, 16}, {"GuestIcon"}, OverheadUIDataCharacter::State::Gold);
    // A pixel divided by the screen size gives shares again, which is the form Hang takes.
    const Vector2 bar = Spot(GUIRoot::Hud().Get<ExperienceHudElement>()).Pixel() / Screen::Current().Size();
    const auto underTheBar = Hang({bar.x, bar.y - 0.06f, 16});
    play.Wait(2);
    play.Picture("crowd");
    EXPECT_TRUE(isSeen(pay) && Spot(*pay.icon).TryReach());
    EXPECT_FALSE(isSeen(underTheBar));
    EXPECT_GT(std::ranges::count_if(crowd, isSeen), 3);
    // Holds both ways: a faded icon must not take a tap, and a visible one must not be blocked.
    for (const auto& each : crowd) EXPECT_EQ(isSeen(each), Spot(*each.icon).TryReach().has_value());
}

TEST_F(OverheadIconsTest, TheNearestOrTheSelectedOneTakesTheTap) {
    const auto near = Hang({0.5f, 0.7f, 10}, {"BuildingIcon"}), far = Hang({0.5f, 0.7f, 15}, {"BuildingIcon"});
    // The share of -2 lies far outside the screen, so it can be reached only because keepToScreen
    // holds it at the edge.
    const auto kept = Hang({-2, 0.5f, 10}, {.prefab = "GuestIcon", .keepToScreen = true});
    play.Wait(0.3);
    play.Picture("icons");
    EXPECT_TRUE(Spot(*near.icon).TryReach());
    EXPECT_TRUE(Spot(*kept.icon).TryReach());
    // Both hang at the same spot, where the nearer one is on top until this flag lifts the further
    // one.
    far.icon->frontIcon = true;
    play.Frames(1);
    EXPECT_TRUE(Spot(*far.icon).TryReach());

    OverheadUIManager::Instance()->SetDefaultDisplayMode(/*defaultToShowAll=*/false);
    play.Frames(1);
    // Without showing all by default, even the icon marked as front is no longer there to be
    // tapped.
    EXPECT_FALSE(Spot(*far.icon).TryReach());
}

TEST_F(OverheadIconsTest, NotEvenTheSelectedOneHidesWhatSomebodySays) {
    const auto selected = Hang({0.5f, 0.5f, 10});
    selected.icon->frontIcon = true;
    // Shares its owner with the selected icon, so both want the same place and the order alone
    // decides which is covered.
    const HintTextIcon::Holder words({"PhraseIcon"}, selected.icon->Owner());
    words->TxtHint().SetText("See you tomorrow");
    words.SetActive(true);
    play.Wait(0.3);
    play.Picture("words");
    EXPECT_GT(words.icon->GetObject().SiblingPlace(), selected.icon->GetObject().SiblingPlace());
}

TEST_F(OverheadIconsTest, ThreeWhoSpeakAtTheSameSpotCanAllBeRead) {
    std::vector<HintTextIcon::Holder> said;
    const auto place = [&](size_t number) {
        const Area bounds = said[number].icon->GetObject().GetRectangle()->Bounds();
        const Transform& transform = said[number].icon->GetTransform();
        const Vector2 at(transform.Position()), unit(transform.Scale());
        // The bounds are scaled before they are moved to the icon's position: with -50 at scale
        // 0.5 and position 400 the edge lies at 375.
        return Area{at + bounds.least * unit, at + bounds.most * unit};
    };
    Area first;
    for (const char* const text : {"See you tomorrow", "Good place", "I will tell my friends about this gym"}) {
        SceneObject& speaker = World::Create("Speaker");
        // The speakers stand at shares 0.5, 0.52 and 0.54, too close for their words to fit side
        // by side without being moved.
        speaker.transform.SetPosition(Camera::Main()->FromShares({0.5f + 0.02f * float(said.size()), 0.5f, 10}));
        said.emplace_back(OverheadIconPrefab{"PhraseIcon"}, &speaker.Add<Component>());
        said.back()->TxtHint().SetText(text);
        said.back().SetActive(true);
        play.Wait(0.3);
        // Taken while the first one is alone; those who speak later must make room for it and not
        // push it away.
        if (said.size() == 1) first = place(0);
    }
    play.Wait(0.5);
    play.Picture("words");
    EXPECT_EQ(place(0), first);
    // The three pairs cover each combination once, and at most a hundredth of an area may be
    // hidden.
    for (const auto& [one, other] : {std::pair(0, 1), std::pair(0, 2), std::pair(1, 2)})
        EXPECT_LT(ShareHidden(place(one), place(other)), 0.01f) << one << " and " << other;
}

}
}
