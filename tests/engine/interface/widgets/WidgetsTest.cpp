#include "engine/interface/InterfaceTest.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Texts.h"
#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Choices.h"
#include "engine/interface/widgets/Field.h"
#include "engine/interface/widgets/Gauge.h"
#include "engine/interface/widgets/Group.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Scroll.h"
#include "engine/interface/widgets/Text.h"
#include "engine/interface/widgets/Toggle.h"
#include "engine/interface/widgets/ToggleGroup.h"

namespace engine {
namespace {

class WidgetsTest : public InterfaceTest {
protected:
    /*  Notes what an event tells.  */
    template <class... Values> void Hear(NamedEvent<Values...>& event, std::string name) {
        names.push_back(std::move(name));
        event.Add(&listener, [this, at = names.size() - 1](Values... values) {
            std::string line = names[at];
            ((line += " " + Value(values).Text()), ...);
            heard.push_back(line);
        });
    }
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }

    std::vector<std::string> names, heard;
    Object listener;
};

TEST_F(WidgetsTest, WhoCanPressWhat) {
    struct Case {
        const char* members;
        bool byFinger, byCode;
    };
    const Case cases[] = {
        {R"("button": true)", true, true},
        {R"("button": false)", false, true},
        {R"("button": true, "active": false)", true, true},
        {R"("button": true, "touch": false)", false, true},
        {R"("button": true, "touch": "through")", false, true},
    };
    for (const auto& [members, byFinger, byCode] : cases) {
        Button& button = *Show("{" + std::string(members) + "}").Get<Button>();
        Hear(button.press, "press");
        button.Tap();
        EXPECT_EQ(Heard().size(), byFinger) << members;
        button.Press();
        EXPECT_EQ(Heard().size(), byCode) << members;
    }
}

TEST_F(WidgetsTest, AnUpFollowsEveryDown) {
    Button& button = *Show(R"({"button": true})").Get<Button>();
    Hear(button.down, "down");
    Hear(button.up, "up");
    Hear(button.hold, "hold");
    button.FingerDown();
    Frames(20);
    button.button.Set(false);
    button.FingerUp();
    button.FingerUp();
    button.FingerDown();
    button.button.Set(true);
    button.FingerDown();
    Frames(40);
    button.GetObject().SetActive(false);
    EXPECT_THAT(Heard(), ElementsAre("down", "up", "down", "hold", "up"));
}

TEST_F(WidgetsTest, OfAGroupOneIsOn) {
    const SceneObject& tabs = Show(R"({"chosen": 1, "children": [{"toggle": false}, {"name": "Line"},
        {"toggle": false, "children": [{"name": "On"}, {"name": "Off"}]}, {"toggle": false, "active": false}]})");
    ToggleGroup& group = *tabs.Get<ToggleGroup>();
    const std::vector<Toggle*> toggles = group.Toggles();
    Hear(group.change, "group");
    for (size_t at = 0; at < toggles.size(); ++at) Hear(toggles[at]->change, std::to_string(at));
    EXPECT_TRUE(toggles[1]->GetObject().Child("On")->IsActive());
    EXPECT_FALSE(toggles[1]->GetObject().Child("Off")->IsActive());

    const std::pair<std::function<void()>, std::vector<std::string>> steps[] = {
        {[&] { toggles[1]->Tap(); }, {}},
        {[&] { toggles[0]->Tap(); }, {"1 false", "group 0", "0 true"}},
        {[&] { group.chosen.Set(0); }, {}},
        {[&] { group.chosen.Set(2); }, {"2 true", "0 false", "group 2"}},
        {[&] { toggles[2]->SetOn(false); }, {"group -1", "2 false"}},
        {[&] { toggles[1]->SetOn(true); }, {"group 1", "1 true"}},
        {[&] { group.chosen.Set(-1); }, {"1 false", "group -1"}},
    };
    int step = 0;
    for (const auto& [act, expected] : steps) {
        act();
        EXPECT_EQ(Heard(), expected) << "step " << step++;
    }
}

TEST_F(WidgetsTest, GaugesTellOnlyChanges) {
    struct Case {
        const char* members;
        std::vector<float> set;
        std::vector<std::string> expected;
    };
    const Case cases[] = {
        {R"("slider": 0.5)", {0.5f, 0.25f, 0.25f}, {"change 0.25"}},
        {R"("slider": 0, "range": [2, 5], "step": 1)", {3.4f, 2.6f, 9}, {"change 3.0", "change 5.0"}},
        {R"("bar": 0, "range": [0, 500])", {500, 600, -1}, {"change 500.0", "change 0.0"}},
    };
    for (const auto& [members, values, expected] : cases) {
        Gauge& gauge = *Show("{" + std::string(members) + "}").Get<Gauge>();
        Hear(gauge.change, "change");
        for (const float value : values) gauge.SetValue(value);
        EXPECT_EQ(Heard(), expected) << members;
    }
}

TEST_F(WidgetsTest, WhatFillsAGaugeShowsItsShare) {
    const SceneObject& object = Show(R"({"size": [200, 20], "slider": 0, "children": [
        {"name": "Fill", "at": "L", "size": "*", "surface": {"radius": 10}}, {"name": "Knob", "at": "L", "size": 40}]})");
    const Rectangle &fill = *object.Child("Fill")->GetRectangle(), &knob = *object.Child("Knob")->GetRectangle();
    const std::array<float, 3> cases[] = {{0, 0, -80}, {0.05f, 20, -72}, {0.5f, 100, 0}, {1, 200, 80}};
    for (const auto& [value, width, place] : cases) {
        object.Get<Slider>()->SetValue(value);
        Frames(1);
        EXPECT_FLOAT_EQ(fill.Size().x, width) << value;
        EXPECT_FLOAT_EQ(knob.GetObject().transform.LocalPosition().x + knob.Bounds().Middle().x, place) << value;
    }
    object.Get<Slider>()->DragTo({0, 0});
    EXPECT_FLOAT_EQ(object.Get<Slider>()->GetValue(), 0.5f);
}

TEST_F(WidgetsTest, AFieldIsTypedInto) {
    const SceneObject& object = Show(R"({"field": "Zo", "letters": 5, "children": [
        {"name": "Hint", "text": "idHint"}, {"name": "Text", "text": "", "lines": 1}]})");
    Field& field = *object.Get<Field>();
    Hear(field.change, "change");
    Hear(field.end, "end");
    EXPECT_EQ(object.Child("Text")->Get<Text>()->Shown(), "Zo");
    EXPECT_FALSE(object.Child("Hint")->IsActive());
    EXPECT_EQ(Field::Edited(), nullptr);
    field.Tap();
    ASSERT_EQ(Field::Edited(), &field);
    field.Type("éüñ!");
    field.Backspace();
    field.Return();
    EXPECT_THAT(Heard(), ElementsAre("change Zoéüñ", "change Zoéü", "end Zoéü"));
    field.SetText("");
    EXPECT_TRUE(object.Child("Hint")->IsActive());
}

TEST_F(WidgetsTest, WhatIsTypedReplacesASelectedText) {
    struct Case {
        const char* text;
        std::function<void(Field&)> act;
    };
    const Case cases[] = {
        {"ليلى", [](Field& field) { field.Type("ليلى"); }},
        {"", &Field::Backspace},
        {"", &Field::Delete},
        {"Zoe!", [](Field& field) { field.Tap(), field.Type("!"); }},
        {"Zoe", [](Field& field) { field.EndEditing(), field.Tap(), field.Delete(); }},
    };
    for (const auto& [text, act] : cases) {
        Field& field = *Show(R"({"field": "Zoe", "letters": 5})").Get<Field>();
        field.Tap();
        field.SelectAll();
        act(field);
        EXPECT_EQ(field.GetText(), text);
        EXPECT_FALSE(field.IsSelected());
    }
}

TEST_F(WidgetsTest, ChoicesOpenAListAboveEverything) {
    others.AddFolder("look/interface/templates/kit");
    for (const bool isLow : {false, true}) {
        const SceneObject& object =
            Show(R"({"use": "DropDown", "size": [200, 50], "at": ")" + std::string(isLow ? "BL" : "TL") + R"(",
            "chosen": 1, "items": [{"Text": "=Bug", "Icon": "report/bug"}, {"Text": "=Idea", "Icon": "report/idea"}]})");
        Choices& choices = *object.Get<Choices>();
        const auto caption = [&object] { return object.Child("Caption")->Get<Text>()->Shown(); };
        Hear(choices.change, "change");
        Frames(1);
        EXPECT_EQ(caption(), "Idea");
        EXPECT_EQ(object.Child("Icon")->Get<Icon>()->icon().name, "report/idea");

        choices.Tap();
        Frames(1);
        ASSERT_TRUE(choices.List());
        EXPECT_EQ(choices.List()->SiblingPlace() + 1, canvas.Children().size());
        const auto rows = choices.List()->GetAllBelow<Toggle>();
        ASSERT_EQ(rows.size(), 2u);
        EXPECT_TRUE(rows[1]->IsOn());
        const Rectangle& list = *choices.List()->Child("List")->GetRectangle();
        EXPECT_EQ(list.Size(), Vector2(200, 116));
        EXPECT_FLOAT_EQ(canvas.transform.PointToLocal(list.Corners()[1]).y, isLow ? -250 + 50 + 4 + 116 : 250 - 50 - 4);

        rows[0]->Tap();
        EXPECT_FALSE(choices.List());
        EXPECT_EQ(caption(), "Bug");
        EXPECT_THAT(Heard(), ElementsAre("change 0"));
        choices.Open();
        choices.List()->Child("Beside")->Get<Button>()->Tap();
        EXPECT_FALSE(choices.List());
    }
}

class ScrollTest : public WidgetsTest {
protected:
    ScrollTest() {
        object.GetRectangle()->SetSize({100, 100});
        content.GetRectangle()->SetSize({100, 500});
        Frames(1);
    }
    float Top() const { return content.transform.LocalPosition().y + content.GetRectangle()->Bounds().most.y - 50; }

    SceneObject& object = Show(R"({"scroll": "y", "children": [{"at": "T"}]})");
    SceneObject& content = *object.Children()[0];
    Scroll& scroll = *object.Get<Scroll>();
};

TEST_F(ScrollTest, CodeSetsWhichPartIsSeen) {
    Hear(scroll.change, "change");
    for (const float part : {0.5f, 0.0f, 1.0f}) {
        scroll.SetScrolled({0, part});
        Frames(1);
        EXPECT_FLOAT_EQ(Top(), 400 * (1 - part));
    }
    EXPECT_THAT(Heard(), ElementsAre("change [0.0,0.5]", "change [0.0,0.0]", "change [0.0,1.0]"));
}

TEST_F(ScrollTest, FlungItGoesOnAndStopsAtTheEnd) {
    const auto fling = [this](float way) {
        scroll.Grab();
        for (int frame = 0; frame < 5; ++frame) {
            scroll.DragBy({0, way / 5});
            Frames(1);
        }
        scroll.LetGo();
        Frames(300);
    };
    fling(50);
    EXPECT_GT(Top(), 60);
    EXPECT_LT(Top(), 400);
    const float before = Top();
    const uint64_t looks = canvas.GetRectangle()->Looks();
    Frames(10);
    EXPECT_EQ(Top(), before);
    EXPECT_EQ(canvas.GetRectangle()->Looks(), looks);
    fling(500);
    EXPECT_NEAR(Top(), 400, 0.1f);
    fling(-2000);
    EXPECT_NEAR(Top(), 0, 0.1f);

    content.GetRectangle()->SetSize({100, 40});
    Frames(1);
    fling(-60);
    EXPECT_NEAR(Top(), 0, 0.1f) << "all of it is seen already";
}

TEST_F(ScrollTest, SwitchedOffInMidGestureItLetsGo) {
    scroll.Grab();
    scroll.DragBy({0, 30});
    scroll.SetFree(false);
    scroll.DragBy({0, 30});
    Frames(10);
    EXPECT_FLOAT_EQ(Top(), 30);
}

TEST_F(WidgetsTest, InArabicASidewaysListBeginsAtTheRight) {
    Texts::SetSource({}, {}, "ar");
    SceneObject& object = Show(R"({"scroll": "x", "size": [100, 20], "children": [{"at": "TL", "row": 0, "children": [
        {"name": "First", "size": [80, 20]}, {"name": "Last", "size": [80, 20]}]}]})");
    const SceneObject& row = *object.Children()[0];
    const auto right = [&row](const char* card) {
        const SceneObject& at = *row.Child(card);
        return row.transform.LocalPosition().x + at.transform.LocalPosition().x + at.GetRectangle()->Bounds().most.x;
    };
    Frames(1);
    EXPECT_FLOAT_EQ(right("First"), 50);
    Scroll& scroll = *object.Get<Scroll>();
    scroll.Grab();
    scroll.DragBy({30, 0});
    EXPECT_FLOAT_EQ(scroll.Scrolled().x, 0.5f);
    EXPECT_FLOAT_EQ(right("First"), 80);
    EXPECT_EQ(scroll.Hidden(), (Edges{.left = 30, .right = 30}));
    scroll.SetScrolled({1, 1});
    Frames(1);
    EXPECT_FLOAT_EQ(right("Last"), 30);
    const SceneObject& copy = World::Copy(object, object.Parent());
    EXPECT_EQ(copy.Children()[0]->GetRectangle()->GetPlace().anchor, row.GetRectangle()->GetPlace().anchor);
    Texts::SetSource({});
}

TEST_F(WidgetsTest, OnlyWhatLooksDifferentIsDrawnAnew) {
    Text& text = *Show(R"({"text": ""})").Get<Text>();
    text.SetText("Hi");
    const uint64_t looks = canvas.GetRectangle()->Looks();
    text.SetText("Hi");
    EXPECT_EQ(canvas.GetRectangle()->Looks(), looks);
    text.ink.Set("go");
    EXPECT_NE(canvas.GetRectangle()->Looks(), looks);
}

}
}
