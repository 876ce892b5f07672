/*
 * Tries the texts, lists, counters, icons and buttons that windows are built from, and the choice
 * of a window's variant. The widgets come from snippets or the game's templates and are driven by
 * direct calls, taps and frames. Tests that need icons set the resource folders and clear them
 * again, as that setting is shared by the whole program.
 */
#include "game/ui/windows/WindowsPlay.h"

#include "engine/interface/widgets/Icon.h"
#include "game/core/config/IAbTester.h"
#include "game/core/localization/PrintHelper.h"
#include "game/ui/lists/ViewList.h"
#include "game/ui/widgets/AnimatedCounter.h"
#include "game/ui/widgets/TextIconsLibrary.h"
#include "game/ui/widgets/ValueWidgets.h"
#include "game/ui/windows/WindowPrefabProvider.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {
namespace {

class GameWidgetsTest : public WindowsPlayTest {};

TEST_F(GameWidgetsTest, TimesAndAmountsAreWrittenInThePlayersLanguage) {
    Speak("de");
    const auto unit = [](const char* name, int count) { return Loc::Get(std::string("timeShort") + name, count); };
    // At most two neighbouring units are written: 90,000 seconds are 86,400 + 3,600, a day and an
    // hour. The second unit stays even when it is zero, parts of a second are dropped, and less
    // than one second or a negative time gives an empty text.
    const std::pair<double, std::string> shortTimes[] = {
        {90'000, unit("Days", 1) + " " + unit("Hours", 1)},
        {7200, unit("Hours", 2) + " " + unit("Minutes", 0)},
        {59.9, unit("Seconds", 59)},
        {0.5, ""},
        {-65, ""},
    };
    for (const auto& [seconds, text] : shortTimes)
        EXPECT_EQ(PrintHelper::ToShortTimeString(TimeSpan::FromSeconds(seconds)), text);
    // Rounding has to carry over into the minutes: 59.9996 becomes 1 and "00", not 0 and "60".
    EXPECT_EQ(PrintHelper::GetTimeString(59.9996f), Loc::Get("timerMinutes", 1, "00"));
    EXPECT_EQ(PrintHelper::FormatCurrencyAmount(1'234'567), "1.234.567");
}

TEST_F(GameWidgetsTest, AListReusesItsRowsAndSelectsOne) {
    SceneObject& root = Show(R"({"column": 4, "children": [
        {"name": "Row", "active": false, "size": 60, "button": true, "components": [{"is": "UIBaseViewListItem"}]}]})");
    auto& list = CreateUiList<UIViewList<UIBaseViewListItem>>(root, Handle(root.Child("Row")));
    list.onItemSelected_Callback = {&context,
                                    [this](UIBaseViewListItem* row) { calls.push_back(row->GetObject().Name()); }};
    // Going from three rows to one and back to two must take up an old row again. Names count from
    // item_0, so an item_3 would betray a row made needlessly.
    for (const size_t count : {3, 1, 2}) list.UpdateItemsCount(count);
    EXPECT_EQ(root.GetAllBelow<UIBaseViewListItem>().size(), 2);
    EXPECT_FALSE(root.Child("item_3"));

    // Selects without calling back, so the tap on the other row leaves the only entry in `calls`.
    list.SetSelectedItem(&list[0], /*needUpdate=*/false);
    Tap(list[1].GetObject());
    EXPECT_THAT(calls, ElementsAre("item_1"));
    EXPECT_TRUE(list[1].IsSelected() && !list[0].IsSelected());
}

TEST_F(GameWidgetsTest, ACounterStepsToItsValue) {
    SceneObject& object = Show(R"({"components": [{"is": "AnimatedCounter"}],
        "children": [{"name": "ImgIcon"}, {"name": "Text", "text": ""}]})");
    AnimatedCounter& counter = *object.Get<AnimatedCounter>();
    // The listener notes the text and completes the step itself, so the whole climb runs inside
    // SetValue without a frame passing. From 100 to 110 it goes by threes, and the last step stops
    // at 110 instead of 112. Setting 110 again starts no climb.
    counter.onIncreaseStep.Add(&context, [&] {
        calls.push_back(object.GetBelow<Text>()->Shown());
        counter.AnimStepComplete();
    });
    for (const int value : {100, 110, 110}) counter.SetValue(value);
    EXPECT_THAT(calls, ElementsAre("100", "103", "106", "109"));
    EXPECT_EQ(object.GetBelow<Text>()->Shown(), "110");
}

TEST_F(GameWidgetsTest, TokensInATextBecomeIcons) {
    Resources::SetFolders({"look"});
    // A lone @ stays text, and so does the unfinished "@iconSize x". The size of 200 holds for the
    // next icon only, so arms comes out twice as large as legs. The line break starts a new child
    // of Text_Container.
    SceneObject& object = Show(R"({"width": 900, "text": "=a@b @iconSize200@@arms@@legs@\n@iconSize x",
        "components": [{"is": "TextWithImage"}]})");
    Frames(2);
    Resources::SetFolders({});
    for (const SceneObject* line : object.Child("Text_Container")->Children()) {
        for (const SceneObject* part : line->Children())
            calls.push_back(part->Get<Icon>() ? part->Get<Icon>()->icon().name : part->Get<Text>()->Shown());
        calls.emplace_back("|");
    }
    EXPECT_THAT(calls, ElementsAre("a@b ", "stats/Arms", "stats/Legs", "|", "@iconSize x", "|"));
    const std::vector<Icon*> icons = object.GetAllBelow<Icon>();
    EXPECT_EQ(icons.at(0)->GetObject().GetRectangle()->Size(), 2.0f * icons.at(1)->GetObject().GetRectangle()->Size());
}

TEST(TextIconsLibrary, HasAnIconForEveryStatAndForWhatIsNone) {
    Resources::SetFolders({"look"});
    const TextIconsLibrary library = TextIconsLibrary::Load();
    Resources::SetFolders({});
    // Numbers outside 0 to 3 fall back to Legs, whereas a text without a token at its start falls
    // back to Cardio.
    const std::pair<int, const char*> cases[] = {{0, "stats/Cardio"}, {1, "stats/Torso"}, {2, "stats/Arms"},
                                                 {3, "stats/Legs"},   {-1, "stats/Legs"}, {4, "stats/Legs"}};
    for (const auto& [stat, icon] : cases) EXPECT_EQ(library.GetStatIcon(stat), icon) << stat;
    EXPECT_EQ(library.GetSprite("my @arms@"), "stats/Cardio") << "a token counts only at the beginning";
}

TEST_F(GameWidgetsTest, ALongTextIsCutBetweenWords) {
    SceneObject& object = Show(R"({"active": false, "children": [{"text": ""}, {"text": ""}, {"text": ""}]})");
    const std::vector<Text*> labels = object.GetAllBelow<Text>(Among::All);
    LongTextView& view = object.Add<LongTextView>();
    view.texts.Set({labels.begin(), labels.end()});
    // The size counts bytes. In UTF-8 the word and its space take 11, so 819 repeats make 9,009
    // bytes but only 4,914 characters.
    std::string whole;
    while (whole.size() < 9000) whole += "слово ";
    view.SetText(whole);
    EXPECT_EQ(labels[0]->Shown() + labels[1]->Shown() + labels[2]->Shown(), whole);
    // The cut falls before a space, and the space moves on to the next label, so the joined parts
    // equal the whole text.
    EXPECT_TRUE(labels[1]->Shown().starts_with(" слово"));
    // Labels filled by the longer text have to be emptied, or its rest would show after "short".
    view.SetText("short");
    EXPECT_EQ(labels[0]->Shown() + labels[1]->Shown() + labels[2]->Shown(), "short");
}

TEST_F(GameWidgetsTest, ABusyButtonKeepsItsSizeAndTakesNoTaps) {
    SceneObject& object = Show(R"({"use": "MainButton", "caption": "=A long caption"})");
    Button& button = *object.Get<Button>();
    button.press.Add(&context, [this] { calls.emplace_back("press"); });
    Frames(1);
    const Vector2 size = object.GetRectangle()->Size();
    // The tap while busy is lost and the one afterwards counts, hence a single "press". The sign
    // must come and go without changing the size measured before.
    for (const bool busy : {true, false}) {
        button.busy.Set(busy);
        Tap(object);
        EXPECT_EQ(object.GetRectangle()->Size(), size);
        EXPECT_EQ(button.BusySign() != nullptr, busy);
    }
    EXPECT_THAT(calls, ElementsAre("press"));
}

TEST_F(GameWidgetsTest, AWindowUnderTestComesInThePlayersVariant) {
    struct Tester : Object, IAbTester {
        bool IsWindowTesting(WindowType) const override { return !key.empty(); }
        std::string GetWindowKey(WindowType) const override { return key; }
        std::string key;
    };
    TemplateReader reader;
    reader.AddFolder("look/interface/templates");
    reader.Add("variants/Sunny.json", R"({"name": "Sunny", "use": "BeachLockedWindow",
        "components": [{"is": "AbTestingVariant", "key": "sunny"}]})");
    const TemplateLoader loader(std::move(reader));
    context.Bind<Tester, IAbTester>();
    const Owned<WindowPrefabProvider> provider = context.Create<WindowPrefabProvider>();
    // An empty key means no test is running. "sunny" matches the key of the variant; "Sunny" is
    // only its template's name, so the usual window comes.
    const std::pair<const char*, const char*> cases[] = {
        {"", "BeachLockedWindow"}, {"sunny", "Sunny"}, {"Sunny", "BeachLockedWindow"}};
    for (const auto& [key, name] : cases) {
        context.Get<Tester>().key = key;
        EXPECT_EQ(provider->GetWindowById(WindowTypes::BeachLocked()).GetObject().Name(), name) << key;
    }
}

}
}
