/*
 * Shows small windows, rows and widgets from JSON snippets and plays them frame by frame with
 * touches and keys. Several tests gather events as words in `calls`, through `Note` or a lambda,
 * and compare the whole list at the end, so a missing, doubled or misplaced event fails the test.
 * Others measure scale, position or scroll after a set number of frames, which ties those numbers
 * to the lengths of the animations.
 */
#include "game/ui/views/UIBaseView.h"

#include "game/ui/windows/WindowsPlay.h"

#include "engine/interface/widgets/Group.h"
#include "engine/interface/widgets/Scroll.h"
#include "engine/pointer/Keyboard.h"
#include "game/ui/views/UIAnimator.h"
#include "game/ui/views/UIBaseViewListItem.h"
#include "game/ui/views/UIHintBehaviour.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {
namespace {

class PlainWindow : public UIBaseView {
    WindowType GetWindowType() const override { return WindowTypes::OtherWindowType(); }
};

class UIBaseViewTest : public WindowsPlayTest {
protected:
    // Templates write just "PlainWindow", as the last part of the registered name is enough, but
    // the class has to be registered before a test calls Show.
    UIBaseViewTest() { Register<PlainWindow>("Test.PlainWindow"); }
};

// Sits beside the window and answers for its curve. An empty `ease` leaves the choice to the
// window, which then takes OutBack, as the first case expects.
struct OwnEase : Component, IWindowTweenTypeProvider {
    std::optional<Ease> ease;
    std::optional<Ease> TweenType() const override { return ease; }
};

TEST_F(UIBaseViewTest, ZoomsInAsItsStyleAndEaseSay) {
    SceneObject& object = Show(R"({"components": [{"is": "PlainWindow"}]})");
    auto& window = *object.Get<UIBaseView>();
    using enum WindowOpenStyleType;
    const struct {
        WindowOpenStyleType style;
        std::optional<Ease> ease;
        float atFirst, aThirdIn;
    } cases[] = {{ZoomOut, {}, 0, Eased(Ease::OutBack, 1 / 3.0f)},
                 {ZoomOut, Ease::Linear, 0, 1 / 3.0f},
                 {ZoomOut, Ease::None, 1, 1},
                 {FullScreenImmediate, {}, 1, 1}};
    // The same window is shown again in each round without being hidden, and its zoom has to start
    // over. With ZoomOut and Linear the scale is 0 right after Show and 1/3 seven frames later;
    // with Ease::None or FullScreenImmediate it is 1 from the start.
    for (const auto& [style, ease, atFirst, aThirdIn] : cases) {
        window.windowOpenStyleType.Set(style);
        object.GetOrAdd<OwnEase>().ease = ease;
        window.Show(true);
        EXPECT_EQ(object.transform.LocalScale().x, atFirst);
        Frames(7);
        EXPECT_NEAR(object.transform.LocalScale().x, aThirdIn, 0.001);
    }
}

TEST_F(UIBaseViewTest, HidesOnlyThroughItsManagerAndTellsItsOwnerOnce) {
    SceneObject& object = Show(R"({"view": "", "active": false, "row": 9, "components": [{"is": "PlainWindow"}],
        "children": [{"name": "BtnClose", "size": 80, "button": true},
                     {"name": "Cross", "alias": "btnClose", "size": 80, "button": true}]})");
    auto& window = *object.Get<UIBaseView>();
    // The window starts inactive, so Among::All is needed to reach its buttons. Both get a
    // listener of their own before the first showing, yet the expected list has "own" once for the
    // two taps.
    for (Button* const button : object.GetAllBelow<Button>(Among::All))
        button->press.Add(&context, [this] { calls.emplace_back("own"); });
    window.OnUpdateContentOnShow_Callback = Note("fill");
    window.OnShow_Callback = Note("shown");
    window.OnClosedByUserClick_Callback = Note("click");
    window.OnHide_Callback = Note("hidden");
    window.ShowHideInternal(true);
    // Showing an open window again must add neither "fill" nor "shown".
    window.ShowHideInternal(true);
    // No manager is set yet, so the tap tells of the click and the window stays open, which leaves
    // Cross there for the next tap.
    Tap(*object.Child("BtnClose"));
    // The window asks its manager to hide it, and "hidden" is heard only because this delegate
    // calls back with ShowHideInternal(false).
    window.OnHide_WndManager = {&window, [&window] { window.ShowHideInternal(false); }};
    Tap(*object.Child("Cross"));
    EXPECT_THAT(calls, ElementsAre("fill", "shown", "own", "click", "click", "hidden"));
}

TEST_F(UIBaseViewTest, TheBackKeyHasOneTaker) {
    context.Bind<Signals::CancelButtonPressed>();
    context.Get<Signals::CancelButtonPressed>().AddListener(&context, [this] { calls.emplace_back("game"); });
    SceneObject& object =
        Show(R"({"components": [{"is": "PlainWindow"}, {"is": "ButtonInputHandler", "buttonNames": ["Cancel"]}]})");
    object.Get<UIBaseView>()->OnHide_WndManager = Note("window");
    // The delegate only notes its name and hides nothing, so the same window is still open in the
    // second round. While the flag is on, the window takes the key and the signal stays silent;
    // with it off, the key goes on to the game.
    for (const bool closes : {true, false}) {
        object.Get<UIBaseView>()->enableProcessButtonHandles = closes;
        Keyboard::Current().Press(Key::Escape);
        Frames(3);
        Keyboard::Current().Release(Key::Escape);
        Frames(3);
    }
    EXPECT_THAT(calls, ElementsAre("window", "game"));
}

TEST_F(UIBaseViewTest, MakesRowsAndScrollsToThem) {
    SceneObject& object = Show(R"({"view": "", "size": 200, "scroll": "y", "components": [{"is": "PlainWindow"}],
        "children": [{"alias": "items", "at": "T", "column": 0, "children": [{"alias": "row", "size": 100}]}]})");
    auto& window = *object.Get<UIBaseView>();
    SceneObject& items = *window.DefaultItemsRoot();
    // The pattern stays the first child because copies are put after it: row, b, c, d and e, 100
    // high each, make 500 in a view of 200.
    for (const char* const name : {"b", "c", "d", "e"})
        UIBaseView::InstantiatePrefab<Component>(items.Children().front(), items, name);
    EXPECT_THROW(UIBaseView::InstantiatePrefab<Component>(nullptr, items, "f"), GoneError);
    // The rows were added after the view had gathered its aliases, so it gathers them again before
    // they are looked up.
    window.GenericView()->Init();
    object.transform.SetLocalScale(0); // it is just coming in
    // Scrolled runs from 1 at the top to 0 at the bottom, over 500 - 200 = 300. The middle of c
    // lies at 250, so the view starts at 250 - 100 = 150, which is 0.5; b gives 50, or 5/6. For e
    // the 350 is held at 300, and for row the -50 at 0.
    for (const auto& [alias, part] : {std::pair("c", 0.5f), {"e", 0}, {"b", 5 / 6.0f}, {"row", 1}}) {
        window.CenterScrollToItem(window.GenericView()->GetGameObject(alias));
        Frames(1);
        EXPECT_NEAR(object.Get<Scroll>()->Scrolled().y, part, 0.001) << alias;
    }
}

TEST_F(UIBaseViewTest, AWidgetSlidesOutByItsOwnSizeAndComesBackFromAnywhere) {
    // How far from home each type leaves the widget once hidden: its width of 80 to the left or
    // its height of 40 upwards. HideAutoDetect goes up here, as the widget hangs from the top.
    const std::pair<const char*, Vector3> ways[] = {
        {"HideLeft", {-80, 0, 0}}, {"HideTop", {0, 40, 0}}, {"HideAlpha", {0, 0, 0}}, {"HideAutoDetect", {0, 40, 0}}};
    for (const auto& [type, way] : ways) {
        SCOPED_TRACE(type);
        SceneObject& widget = Show(Format(R"({{"at": ["T", 30, 0], "size": [80, 40], "opacity": 1,
            "components": [{{"is": "UIAnimator", "type": "{0}"}}]}})",
                                          type));
        auto& animator = *widget.Get<UIAnimator>();
        Frames(1);
        const Vector3 home = widget.transform.LocalPosition();
        // After 32 frames the hiding is over and the widget inactive; after 20 it is still on its
        // way and active. Either way it takes no touches meanwhile, and showing it must lead back
        // to exactly the same home, not to one shifted by the broken-off slide.
        for (const int frames : {32, 20}) {
            animator.Show(false);
            Frames(frames);
            EXPECT_FALSE(Group::IsInteractive(widget));
            EXPECT_EQ(widget.IsActive(), frames < 30);
            if (!widget.IsActive()) EXPECT_EQ(widget.transform.LocalPosition(), home + way);
            animator.Show(true);
            Frames(32);
            EXPECT_TRUE(widget.IsActive() && Group::IsInteractive(widget));
            EXPECT_EQ(widget.transform.LocalPosition(), home);
        }
    }
}

TEST_F(UIBaseViewTest, ARowTellsOfItsButtonAndOfAFingerThatRests) {
    SceneObject& row = Show(R"({"row": 9, "components": [{"is": "UIBaseHintableListItem"}], "children": [
        {"name": "Picture", "size": 80, "icon": "control/lock"}, {"name": "Buy", "size": 80, "button": true}]})");
    auto& item = *row.Get<UIBaseHintableListItem>();
    item.OnClickCallback = {&context, [this](UIBaseViewListItem&) { calls.emplace_back("click"); }};
    item.startHint.Add(&context, [this](UIBaseHintableListItem&) { calls.emplace_back("start"); });
    item.endHint.Add(&context, [this](UIBaseHintableListItem&) { calls.emplace_back("end"); });
    // A finger lifted after two frames leaves no trace, while one that rests for ten gives "start"
    // and, once lifted, "end". Neither counts as a click, which comes from the button alone.
    for (const int frames : {2, 10}) {
        PutFingerOn(*row.Child("Picture"));
        Frames(frames);
        LiftFinger();
        Frames(10);
    }
    Tap(*row.Child("Buy"));
    EXPECT_THAT(calls, ElementsAre("start", "end", "click"));
}

// Writes down title, place and hiding in one string, so their order can be checked too.
struct HeardTooltip : Object, ITooltipView {
    std::string heard;
    void SetTitle(std::string title) override { heard += title; }
    void SetDescription(std::string) override {}
    void SetDelay(float) override {}
    void Show(SceneObject& beside, bool) override { heard += " at " + beside.Name(); }
    void Hide() override { heard += "."; }
};

TEST_F(UIBaseViewTest, AHintButtonShowsTheTooltipWhenItHasSomethingToSay) {
    SceneObject& button = Show(R"({"name": "Nut", "size": 80, "components": [{"is": "UIHintBehaviour"}]})");
    HeardTooltip tooltip;
    TooltipHolder::tooltip = &tooltip;
    // Without a title the tap yields only the "." of Hide; with one it adds "Nuts", " at Nut" and
    // another ".".
    Tap(button);
    button.Get<UIHintBehaviour>()->title.Set("Nuts");
    Tap(button);
    EXPECT_EQ(tooltip.heard, ".Nuts at Nut.");
}

}
}
