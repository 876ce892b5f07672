/*
 * Checks how a view finds its parts by alias and acts on them, using one tree that the fixture
 * builds anew for each test. The tree holds an alias used twice, a part nested in a plain object
 * and views within the view, so that the limits of the search show. Failures are read from `log`,
 * since the calls report there instead of throwing.
 */
#include "game/ui/views/UIGenericView.h"

#include "game/ui/windows/WindowsPlay.h"

#include "engine/time/Task.h"

namespace Quillfen::Liftora {
namespace {

class UIGenericViewTest : public WindowsPlayTest {
protected:
    SceneObject& root = Show(R"({"view": "", "alias": "self", "row": 10, "children": [
        {"name": "Box", "children": [{"name": "First", "alias": "slot1", "text": "=a"}]},
        {"name": "Second", "alias": "slot1", "text": "=b"},
        {"name": "Buy", "alias": "buy", "size": 80, "button": true},
        {"name": "Music", "alias": "music", "size": 80, "toggle": false},
        {"name": "A", "view": "a", "children": [{"name": "Inner", "alias": "inner", "text": ""}]},
        {"name": "B", "view": "b"},
        {"name": "Nameless", "view": ""}
    ]})");
    // Made from `root`, so it has to be declared after it.
    UIGenericView& view = *UIGenericView::Of(root);
};

TEST_F(UIGenericViewTest, FindsTheFirstOfAnAliasAndLeavesViewsInsideTheirOwn) {
    // The names are built by counting from 1: "slot1" is found twice and the one in Box comes
    // first, while "slot2" gives null and the only line in the log. The search for "inner" fails
    // without a line, because of its second argument.
    EXPECT_THAT(view.GetGameObjects("slot", 2), ElementsAre(root.Child("Box/First"), nullptr));
    EXPECT_EQ(view.GetGameObject("self"), &root);
    EXPECT_EQ(view.GetGameObject("a"), root.Child("A"));
    EXPECT_EQ(view.GetGameObject("inner", true), nullptr);
    EXPECT_EQ(view.GetSubView("a")->GetGameObject("inner"), root.Child("A/Inner"));
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("Wrong alias: 'slot2'.")));
    EXPECT_FALSE(UIGenericView::Of(*root.Child("Box")));
}

TEST_F(UIGenericViewTest, WhatCannotBeDoneIsLogged) {
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[&] { view.SetText("a", "x"); }, "Wrong alias: 'a'."},
        {[&] { view.GetSubView("buy"); }, "Wrong alias: 'buy'."},
        {[&] { view.ResetButtonCallback("slot1"); }, "No button available: slot1, Box/First"},
        {[&] { view.SetSliderValue("buy", 1); }, "No slider available: buy, Buy"},
        {[&] { view.DestroyChildren("none"); }, "DestroyChildren Wrong alias none"},
        {[&] {
             // The copy brings its alias "b" along, and the clash is reported when Init gathers
             // the aliases again.
             World::Copy(*root.Child("B"), root.Child("Box")).SetName("Twin");
             view.Init();
         },
         "duplicate alias b \n B \n Box/Twin"},
    };
    for (const auto& [attempt, line] : cases) {
        log.lines.clear();
        attempt();
        EXPECT_THAT(log.lines, ElementsAre(HasSubstr(line)));
    }
}

TEST_F(UIGenericViewTest, SwitchesAndEmptiesItsParts) {
    EXPECT_EQ(&view.IsolateSubView("b")->GetObject(), root.Child("B"));
    EXPECT_TRUE(view.GetActive("b") && !view.GetActive("a") && !root.Child("Nameless")->IsActive());
    view.HideItems();
    EXPECT_FALSE(root.Child("Second")->IsActive());
    view.DestroyChildren();
    // An alias whose object was destroyed is passed over without a word, unlike one that was never
    // there.
    view.SetText("slot1", "gone");
    EXPECT_EQ(view.GetGameObject("slot1"), nullptr);
    EXPECT_THAT(log.lines, IsEmpty());
}

struct Buyer : Object {
    std::string heard;
    void Look() { heard += "look "; }
    void Hear(bool isOn) { heard += isOn ? "on " : "off "; }
    Task<> Buy() {
        // The callback goes on a frame later, so `buyer` has to outlive the frames played by Tap.
        co_await NextFrame();
        heard += "bought ";
    }
};

TEST_F(UIGenericViewTest, ACallbackTakesThePlaceOfTheLastAndMayWait) {
    Buyer buyer;
    view.SetButtonCallback("buy", &buyer, &Buyer::Look);
    // Replaces Look, which is why "look " is never heard. After the reset the second tap adds
    // nothing.
    view.SetButtonCallback("buy", &buyer, &Buyer::Buy);
    view.SetToggleCallback("music", &buyer, &Buyer::Hear);
    Tap(*root.Child("Buy"));
    view.ResetButtonCallback("buy");
    Tap(*root.Child("Buy"));
    view.SetToggelOn("music", true);
    EXPECT_EQ(buyer.heard, "bought on ");
}

}
}
