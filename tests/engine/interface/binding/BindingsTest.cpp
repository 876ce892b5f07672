/*
 * Shows templates bound to a HallModel, changes either the model or the control and checks that
 * the other follows. ShowPart builds a hall with a part below it; the bindings of the part find
 * the model by looking outwards through its parents. Values flow from properties into the
 * controls, some flow back, and events call operations, which HallModel writes into its list of
 * calls. Most tests also read the log, because a wrong path is reported there and not thrown.
 */
#include "engine/interface/binding/Bindings.h"

#include "engine/interface/InterfaceTest.h"
#include "engine/interface/Texts.h"
#include "engine/interface/binding/NamedEvent.h"
#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Field.h"
#include "engine/interface/widgets/Text.h"
#include "engine/interface/widgets/Toggle.h"
#include "engine/objects/Operation.h"

namespace engine {
namespace {

// The order matters: a control that chooses by number takes Calm for 0 and Angry for 1.
enum class Mood { Calm, Angry };

struct Prize {
    std::string icon;
    int amount = 0;
    // Makes the fields reachable for paths such as "Prize.Amount", though they are no properties
    // and announce no change of their own.
    static void Describe(RecordType& record) {
        record.Field("Icon", &Prize::icon);
        record.Field("Amount", &Prize::amount);
    }
};

class Guest : public Object {
public:
    // The parameter hides the property of the same name, hence this->.
    explicit Guest(std::string name = "") { this->name.Set(std::move(name)); }
    Property<std::string> name{this, "Name"};
    // A guest leads to another guest, so paths of several steps can be tested with one type.
    Property<Shared<Guest>> companion{this, "Companion"};
};

// The view model of these tests, with a property for each kind of value that a binding has to
// read. Operations add a line to calls, from which a test learns what was called, in which order
// and with which values.
class HallModel : public Component {
public:
    Property<std::string> title{this, "Title", "Hall"};
    Property<int> coins{this, "Coins", 12500};
    Property<float> ratio{this, "Ratio"};
    Property<bool> isOpen{this, "IsOpen", true};
    Property<Mood> mood{this, "Mood", Mood::Angry};
    Property<Shared<Guest>> guest{this, "Guest"};
    Property<Map<Mood, Shared<Guest>>> byMood{this, "ByMood"};
    Property<Prize> prize{this, "Prize", {"currency/Coins", 5}};
    ListProperty<Shared<Guest>> guests{this, "Guests"};
    // Is given the title as its source and is therefore announced whenever that changes. The title
    // has to be declared before it.
    Computed<std::string> greeting{this, "Greeting", &HallModel::Greeting, title};
    Property<Handle<Field>> nameField{this, "NameField"};
    Property<Handle<Guest>> chosen{this, "Chosen"};
    // Names no source, so a binding has to poll it. It goes through the chosen guest, and with
    // none chosen that ends in an error, which one test needs.
    Computed<std::string> chosenName{this, "ChosenName", &HallModel::ChosenName};
    // A plain number: changing it gives no notice, so timeLeft has to be polled as well.
    float secondsLeft = 10;
    Computed<float> timeLeft{this, "TimeLeft", &HallModel::TimeLeft};

    std::vector<std::string> calls;
    NamedEvent<int> opened{this, "Opened"};

private:
    std::string Greeting() const { return "Welcome to the " + title(); }
    std::string ChosenName() const { return chosen()->name(); }
    float TimeLeft() const { return secondsLeft; }
    // Takes typed arguments, so the binding has to turn "Angry" into a Mood; a count that is left
    // out arrives as 0.
    void Buy(Mood mood, int count) { calls.push_back("Buy " + std::string(NameOf(mood)) + std::to_string(count)); }
    // Takes a value of any kind and can so show exactly what an event has handed over.
    void Note(const Value& value) { calls.push_back("Note " + value.Text()); }
    Operation buy{this, "Buy", &HallModel::Buy};
    Operation note{this, "Note", &HallModel::Note};
};

class BindingsTest : public InterfaceTest {
protected:
    BindingsTest() { Register<HallModel>("Game.HallModel"); }
    // The source of texts is shared by all tests, so it must not outlast this one.
    ~BindingsTest() override { Texts::SetSource(nullptr); }

    /*  A hall with one part, which has these members.  */
    SceneObject& ShowPart(const std::string& members) {
        // Each call makes another hall, and model then points to the newest; halls from earlier
        // calls stay on the canvas.
        SceneObject& root =
            Show(R"({"components": [{"is": "HallModel"}], "children": [{"name": "Part", )" + members + "}]}");
        // Kept for the test, which changes the model after the bindings have been set up.
        model = root.Get<HallModel>();
        return *root.Child("Part");
    }
    HallModel* model = nullptr;
};

TEST_F(BindingsTest, TextsAreReadFromAViewModel) {
    // Puts a key in brackets, so that a looked up text can be told from one written out after a
    // "=". Only "idOf" is a pattern, with its places swapped: Coins and Title give "Hall of
    // 12,500".
    Texts::SetSource([](std::string_view key) { return key == "idOf" ? "{1} of {0}" : "<" + std::string(key) + ">"; });
    const std::pair<const char*, const char*> cases[] = {
        {R"("Title")", "Hall"},
        {R"("Coins")", "12,500"},
        {R"("IsOpen")", "True"},
        {R"("Mood")", "Angry"},
        {R"("Greeting")", "Welcome to the Hall"},
        {R"("Prize.Amount")", "5"},
        {R"("Guest.Name")", ""},
        {R"("Guests.1.Name")", "Tom"},
        {R"("Guests.7.Name")", ""},
        {R"("ByMood.Angry.Name")", "Ida"},
        {R"("={Coins} / {Title}")", "12,500 / Hall"},
        {R"({"from": ["Coins", "Title"], "format": "idOf"})", "Hall of 12,500"},
        {R"({"from": "IsOpen", "map": {"true": "idOpen", "*": "=shut"}})", "<idOpen>"},
        {R"({"from": "Mood", "map": {"Calm": "idCalm", "*": "=?!"}})", "?!"},
        {R"({"from": "Guest", "map": {"null": "=nobody"}})", "nobody"},
        {R"("Unknown")", "as written"},
    };
    for (const auto& [bound, expected] : cases) {
        // Begins inactive, so that guests can be added before the bindings read their values for
        // the first time.
        SceneObject& part =
            ShowPart(R"("active": false, "text": "=as written", "bind": {"text": )" + std::string(bound) + "}");
        model->guests.Set({MakeShared<Guest>("Ida"), MakeShared<Guest>("Tom")});
        // Needs the guests of the line above, as it takes the first of them.
        model->byMood.Set({{Mood::Angry, model->guests[0]}});
        part.SetActive(true);
        EXPECT_EQ(part.Get<Text>()->Shown(), expected) << bound;
    }
    // One line for all the cases: a guest who is not there gives an empty text without a word, and
    // only a name that no model knows is reported.
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("no view model has Unknown")));
}

TEST_F(BindingsTest, FlagsComeFromAnyValue) {
    // Null, an empty list and a path that breaks off count as false. With "is" the value is
    // compared instead, so a ratio of 0 can be true, and a list of values is met by any one of
    // them.
    const std::pair<const char*, bool> cases[] = {
        {R"("IsOpen")", true},
        {R"("!IsOpen")", false},
        {R"("Guest")", false},
        {R"("Guests")", false},
        {R"("Guest.Companion.Name")", false},
        {R"("!Guest.Companion.Name")", true},
        {R"({"from": "Ratio", "is": 0})", true},
        {R"({"from": "Coins", "is": [1, 12500]})", true},
        {R"({"from": "Mood", "is": "Calm"})", false},
        {R"({"from": "Mood", "is": "Calm", "not": true})", true},
    };
    for (const auto& [bound, expected] : cases)
        EXPECT_EQ(ShowPart(R"("bind": {"active": )" + std::string(bound) + "}").IsActive(), expected) << bound;
}

TEST_F(BindingsTest, OnlyRealChangesAreAnnouncedAndFollowersFirst) {
    class Listener : public Object {
    public:
        std::vector<std::string> heard;
        void OnTitle() { heard.push_back("Title"); }
        void OnGreeting() { heard.push_back("Greeting"); }
    };
    Listener listener;
    HallModel hall;
    hall.title.Listen(&listener, &Listener::OnTitle);
    hall.greeting.Listen(&listener, &Listener::OnGreeting);
    // The title is "Hall" already, so this announces nothing; nor does the second "Gym".
    hall.title.Set("Hall");
    hall.title.Set("Gym");
    hall.title.Set("Gym");
    // The computed greeting is announced before the title itself, so a listener of the title
    // already finds the new greeting.
    EXPECT_THAT(listener.heard, ElementsAre("Greeting", "Title"));
}

TEST_F(BindingsTest, EveryStepOfAPathIsFollowed) {
    SceneObject& part = ShowPart(R"("text": "", "bind": {"text": "Guest.Companion.Name"})");
    const std::string& shown = part.Get<Text>()->Shown();
    const auto ida = MakeShared<Guest>("Ida"), tom = MakeShared<Guest>("Tom"), zoe = MakeShared<Guest>("Zoe");
    model->guest.Set(ida);
    // The companion is still missing, so the path breaks off and the text stays empty.
    EXPECT_EQ(part.Get<Text>()->Shown(), "");
    ida->companion.Set(tom);
    EXPECT_EQ(part.Get<Text>()->Shown(), "Tom");
    // A change at the very end of the path, with the steps before it untouched.
    tom->name.Set("Tim");
    EXPECT_EQ(part.Get<Text>()->Shown(), "Tim");
    ida->companion.Set(zoe);
    // Tom is no longer on the path, so his new name must not reach the text.
    tom->name.Set("Tom");
    EXPECT_EQ(part.Get<Text>()->Shown(), "Zoe");
    model->guest.Set(nullptr);
    EXPECT_EQ(part.Get<Text>()->Shown(), "");
    EXPECT_EQ(shown, "");
}

TEST_F(BindingsTest, BindingsWorkWhileTheirObjectIsActive) {
    SceneObject& part = ShowPart(R"("text": "", "bind": {"text": "Title", "active": "IsOpen"})");
    const Text& text = *part.Get<Text>();
    // The binding of "active" switches off the very object it sits on. It has to go on listening,
    // or the part could never come back.
    model->isOpen.Set(false);
    EXPECT_FALSE(part.IsActive());
    model->title.Set("Gym");
    // The text is not kept up to date while its part is inactive; it reads the title again on the
    // way back.
    EXPECT_EQ(text.Shown(), "Hall");
    model->isOpen.Set(true);
    EXPECT_TRUE(part.IsActive());
    EXPECT_EQ(text.Shown(), "Gym");

    model->GetObject().SetActive(false);
    model->isOpen.Set(false);
    model->title.Set("Beach");
    // With the whole hall inactive even the binding of "active" rests, so the part keeps its own
    // flag although the model says otherwise.
    EXPECT_TRUE(part.IsActive());
    model->GetObject().SetActive(true);
    EXPECT_FALSE(part.IsActive());
    // When the hall returns, "active" is read first and switches the part off, so the text has no
    // occasion to read "Beach".
    EXPECT_EQ(text.Shown(), "Gym") << "it never became active";
}

TEST_F(BindingsTest, WhenEitherEndIsGoneItEndsSilently) {
    SceneObject& part = ShowPart(R"("text": "", "bind": {"text": "Guest.Name"})");
    const auto ida = MakeShared<Guest>("Ida");
    model->guest.Set(ida);
    // Ends the guest while the binding still follows her name; the change after it must neither be
    // shown nor logged.
    ida->End();
    ida->name.Set("gone");
    part.Destroy();
    // Now the part is gone and the model remains, so these changes have no one to reach.
    model->guest.Set(nullptr);
    Frames(1);
    model->guest.Set(ida);

    SceneObject& other = ShowPart(R"("text": "", "bind": {"text": "Title"})");
    model->Destroy();
    Frames(1);
    // Becoming active makes bindings read again. The model no longer exists, so the last text has
    // to stay.
    other.SetActive(false);
    other.SetActive(true);
    EXPECT_EQ(other.Get<Text>()->Shown(), "Hall");
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(BindingsTest, WhatChangesWithoutNoticeIsReadEachFrame) {
    SceneObject& part = ShowPart(R"("text": "", "bind": {"text": {"from": "TimeLeft", "poll": true}})");
    model->secondsLeft = 9;
    // Still the value read when the part was shown; the poll comes with the next frame.
    EXPECT_EQ(part.Get<Text>()->Shown(), "10");
    Frames(1);
    EXPECT_EQ(part.Get<Text>()->Shown(), "9");
}

TEST_F(BindingsTest, MarksCountOnlyInTheGamesOwnTexts) {
    // A template's own words may carry marks. A bound value may not, not even within a format,
    // unless the template asks for it with "marks".
    const std::pair<std::string, bool> cases[] = {
        {R"("text": "=<color=red>Sold</color>")", true},
        {R"("text": "", "bind": {"text": "Title"})", false},
        {R"("text": "", "bind": {"text": {"from": "Title", "format": "=Hello {0}"}})", false},
        {R"("text": "", "marks": true, "bind": {"text": "Title"})", true},
    };
    for (const auto& [part, hasMarks] : cases) {
        const Text& text = *ShowPart(part).Get<Text>();
        model->title.Set("<color=red>Bob");
        EXPECT_EQ(text.HasMarks(), hasMarks) << part;
    }
    Text& label = *ShowPart(R"("text": "idOk")").Get<Text>();
    // A text set by code is treated like a bound one: its marks are shown as they are.
    label.SetText("<color=red>Bob");
    EXPECT_FALSE(label.HasMarks());
}

TEST_F(BindingsTest, TextsFollowTheLanguage) {
    SceneObject& part = ShowPart(
        R"("text": "idOk", "children": [{"text": "", "bind": {"text": {"from": "Coins", "format": "idOf"}}}])");
    const Text &own = *part.Get<Text>(), &bound = *part.Children()[0]->Get<Text>();
    // The second mark parts the thousands, hence 12.500 below.
    Texts::SetSource([](std::string_view key) { return std::string(key) + "-de {0}"; }, {",", "."});
    Frames(1);
    // A text without values is not formatted, so its {0} stays; the bound one below puts its
    // number there.
    EXPECT_EQ(own.Shown(), "idOk-de {0}");
    EXPECT_EQ(bound.Shown(), "idOf-de 12.500");
}

TEST_F(BindingsTest, BothWaysWithoutAnEcho) {
    SceneObject& part = ShowPart(R"("toggle": false, "bind": {"toggle": "IsOpen", "change": "Note"})");
    Toggle& toggle = *part.Get<Toggle>();
    EXPECT_TRUE(toggle.IsOn());
    // The binding has set the toggle on before this, which may have called the operation already.
    // Only later calls are to be counted.
    model->calls.clear();
    toggle.Tap();
    EXPECT_FALSE(model->isOpen());
    // The tap writes to the model, and the model's answer must not set the toggle again: a single
    // call proves it.
    EXPECT_THAT(model->calls, ElementsAre("Note false"));
    model->isOpen.Set(true);
    EXPECT_TRUE(toggle.IsOn());
    // A change that comes from the model also raises the toggle's event, once.
    EXPECT_THAT(model->calls, ElementsAre("Note false", "Note true"));
}

TEST_F(BindingsTest, OfAnEnumerationTheNumberIsChosen) {
    SceneObject& part =
        ShowPart(R"("chosen": -1, "bind": {"chosen": "Mood"}, "children": [{"toggle": false}, {"toggle": false}])");
    const std::vector<Toggle*> toggles = part.GetAllBelow<Toggle>();
    // Angry is number 1, so the second toggle is on although the template says -1.
    EXPECT_TRUE(toggles[1]->IsOn());
    toggles[0]->Tap();
    EXPECT_EQ(model->mood(), Mood::Calm);
    // Now no toggle is on, which the group tells as -1. No Mood has that number, so the model
    // keeps Calm and the log gets a line.
    toggles[0]->SetOn(false);
    EXPECT_EQ(model->mood(), Mood::Calm);
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("Part, chosen: a member of Mood is expected, not -1")));
}

TEST_F(BindingsTest, ViewModelsAreFoundFromInsideOut) {
    // The bound guest becomes the nearest view model for what lies below, and a "^" goes out by
    // one. The innermost text stands below two of them, so the title of the hall takes "^.^.".
    SceneObject& part = ShowPart(R"("bind": {"model": "Guest"}, "children": [
        {"text": "", "bind": {"text": "Name"}},
        {"text": "", "bind": {"text": "^.Title"}},
        {"bind": {"model": "Companion"}, "children": [{"text": "", "bind": {"text": "={Name}, {^.Name}, {^.^.Title}"}}]}])");
    const auto ida = MakeShared<Guest>("Ida");
    ida->companion.Set(MakeShared<Guest>("Tom"));
    model->guest.Set(ida);
    std::vector<std::string> shown;
    for (const Text* text : part.GetAllBelow<Text>()) shown.push_back(text->Shown());
    EXPECT_THAT(shown, ElementsAre("Ida", "Hall", "Tom, Ida, Hall"));
}

TEST_F(BindingsTest, EventsCallOperations) {
    struct Case {
        const char* members;
        const char* expected;
    };
    // A name alone passes no argument, which Note shows as null; in a list the name is followed by
    // the arguments. An empty expectation means that no operation may be called.
    const Case cases[] = {
        {R"("bind": {"press": "Note"})", "Note null"},
        {R"("bind": {"press": ["Note", 3]})", "Note 3"},
        {R"("bind": {"press": ["Buy", "Angry"]})", "Buy Angry0"},
        {R"("wire": {"press": ["", "Note", true]})", "Note true"},
        {R"("active": false, "button": false, "bind": {"press": ["Note", 1]})", "Note 1"},
        {R"("bind": {"press": "Sell"})", ""},
        {R"("bind": {"press": "Guest.Leave"})", ""}, // there is no guest
    };
    for (const auto& [members, expected] : cases) {
        const SceneObject& part = ShowPart(R"("button": true, )" + std::string(members));
        part.Get<Button>()->Press();
        EXPECT_EQ(model->calls, expected[0] ? std::vector<std::string>{expected} : std::vector<std::string>{})
            << members;
    }
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("no view model has Sell"), HasSubstr("Guest.Leave leads nowhere")));
}

TEST_F(BindingsTest, WiredCallsComeFirstAndGoWithAllListeners) {
    const SceneObject& part = ShowPart(R"("button": true, "wire": {"press": [["", "Note", 1], ["", "Note", 2]]})");
    Button& button = *part.Get<Button>();
    // Added after the wired calls, so it comes last, and the model is named as the listener's
    // owner.
    button.press.Add(model, [this] { model->calls.push_back("code"); });
    button.Press();
    EXPECT_THAT(model->calls, ElementsAre("Note 1", "Note 2", "code"));
    // Clears the wired calls along with those added by code, so the number of calls stays at 3.
    button.press.Clear();
    button.Press();
    EXPECT_EQ(model->calls.size(), 3u);
}

TEST_F(BindingsTest, EventsOfViewModelsCanBeWired) {
    const SceneObject& window = Show(R"({"components": [{"is": "HallModel"}], "wire": {"Opened": ["", "Note"]},
        "children": [{"wire": {"Opened": ["Other", "Note"]}}, {"name": "Other", "components": [{"is": "HallModel"}]}]})");
    // Raises the event of the outer hall alone. The wire on the child without a model finds that
    // event further out, and both wires hand on its 5.
    window.Get<HallModel>()->opened(5);
    EXPECT_THAT(window.Get<HallModel>()->calls, ElementsAre("Note 5"));
    EXPECT_THAT(window.Child("Other")->Get<HallModel>()->calls, ElementsAre("Note 5"));
}

TEST_F(BindingsTest, ControlsAreHandedOver) {
    const SceneObject& part = ShowPart(R"("field": "", "bind": {"this": "NameField"})");
    // Here the control itself goes to the model, and not a value of it.
    EXPECT_EQ(model->nameField().Get(), part.Get<Field>());
}

TEST_F(BindingsTest, SettingsOfComponentsAreBound) {
    const SceneObject& window = Show(R"({"components": [{"is": "HallModel"}], "children": [
        {"name": "Inner", "components": [{"is": "HallModel", "bind": {"Title": "Title"}}]}]})");
    EXPECT_EQ(window.Child("Inner")->Get<HallModel>()->title(), "Hall");
    window.Get<HallModel>()->title.Set("Gym");
    EXPECT_EQ(window.Child("Inner")->Get<HallModel>()->title(), "Gym");
}

TEST_F(BindingsTest, AHandleWhoseObjectDiedCanBeSetToNone) {
    const Text& text = *ShowPart(R"("text": "", "bind": {"text": "Chosen.Name"})").Get<Text>();
    // Nothing owns the guest beyond this line, so she dies at its end and the handle is left
    // pointing at no one.
    model->chosen.Set(Make<Guest>("Ida").get());
    EXPECT_EQ(text.Shown(), "Ida");
    // A dead handle reads as none already. Setting it to none must still count as a change, or the
    // text would go on showing "Ida".
    model->chosen.Set(nullptr);
    EXPECT_EQ(text.Shown(), "");
}

TEST_F(BindingsTest, ABoundComponentMayBeDestroyed) {
    const char* const inner = R"("components": [{"is": "HallModel", "bind": {"Title": "Title"}}])";
    // The first case destroys the control that shows the value, the second a component with a
    // bound setting.
    const std::pair<const char*, void (*)(SceneObject&)> cases[] = {
        {R"("text": "", "bind": {"text": "Title"})", [](SceneObject& part) { part.Get<Text>()->Destroy(); }},
        {inner, [](SceneObject& part) { part.Get<HallModel>()->Destroy(); }},
    };
    for (const auto& [members, destroy] : cases) {
        SceneObject& part = ShowPart(members);
        destroy(part);
        Frames(1);
        // Reaches for the destroyed component in both ways: by a change of the source and by
        // starting the bindings of the part anew.
        model->title.Set("Gym");
        part.SetActive(false);
        part.SetActive(true);
    }
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(BindingsTest, AnErrorInAWatcherIsLoggedAndTheFramesGoOn) {
    // Throws as soon as it is told of a change, like a listener with an error in it.
    struct Broken final : PropertyWatcher {
        void OnChanged(size_t, const ListChange*) override { throw std::runtime_error("broken"); }
    } broken;
    // Three places from which an error can come: a polled value, a listener of a control, and a
    // watcher told directly by a list.
    const std::function<void()> cases[] = {
        [&] { ShowPart(R"("text": "", "bind": {"text": {"from": "ChosenName", "poll": true}})"); },
        [&] {
            Field& field = *ShowPart(R"("field": "")").Get<Field>();
            field.change.Add(model, [](const std::string&) { throw std::runtime_error("broken"); });
            // The field must be in use before the keyboard types, otherwise the letter would not
            // reach it.
            field.Edit();
            Keyboard::Current().Type("a");
        },
        [&] {
            // Ends with the function, so the broken watcher hears of this one change and of no
            // later one.
            PropertyWatch watch;
            watch.Start(model->guests, broken, 0);
            model->guests.Add(nullptr);
        },
    };
    for (const auto& fail : cases) {
        fail();
        Frames(2);
        // Takes the lines out of the log, so that the next case starts with none. A single one is
        // expected although two frames have run: the polled value must not report its error each
        // time. The difference of addresses gives the number of the case.
        EXPECT_EQ(std::exchange(log.lines, {}).size(), 1u) << &fail - cases;
    }
}

}
}
