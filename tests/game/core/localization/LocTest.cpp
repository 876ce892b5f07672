/*
 * Checks how Loc picks a language, looks up and formats its texts, and passes a change of language
 * on to the labels on screen. Most tests hand it the small tables below, which they may edit
 * before Init() or SetLanguage() reads them; one goes through the shipped tables. Init() works out
 * the language from the stored choice and the device, while SetLanguage() is told which one to
 * use. Loc, Texts, Preferences and Facts are shared by the whole process, so the fixture puts them
 * back after each test.
 */
#include "game/core/localization/Loc.h"

#include "engine/Facts.h"
#include "engine/files/Preferences.h"
#include "engine/interface/InterfaceLook.h"
#include "engine/interface/InterfaceTest.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Texts.h"
#include "engine/interface/widgets/Text.h"
#include "game/core/config/Configured.h"
#include "game/core/localization/LocalizationDataProviders.h"
#include "game/player/economy/CommodityType.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Quillfen::Liftora {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// The languageId is matched with the device's language, and the localizationId names the column of
// the texts. Some German cells are empty to test the fallback to English, and Tip2 stands before
// Tip1 to test the order.
struct Tables : ILocalizationDataProvider {
    std::string languages = "localizedName,iconId,languageId,localizationId,decimal point,between thousands\n"
                            "English,,English,English,.,\",\"\n"
                            "Deutsch,,German,de,\",\",.\n";
    std::string texts = "id,English,de\n"
                        "idOk,OK,Gut\n"
                        "idNew,New,\n"
                        "prize,{0:N0} coins,{0:N0} Münzen\n"
                        "two,{0} and {1},{0} und {1}\n"
                        "Tip2,Apples,Äpfel\n"
                        "Tip1,Bananas,Bananen\n"
                        "timerDays,{0} d {1} h,{0} T {1} Std\n"
                        "timerHours,{0} h {1} min,\n"
                        "timerMinutes,{0} min {1} s,\n"
                        "timerSeconds,{0} s,\n";

    std::string LanguagesData() const override { return languages; }
    std::string LocalizationData() const override { return texts; }
};

struct LocTest : InterfaceTest {
    LocTest() {
        Facts::Current().language = "German";
        Preferences::Shared().Remove("LocalizationLanguage"); // of an earlier test
    }
    ~LocTest() override {
        Texts::SetSource(nullptr);
        Loc::Instance() = Loc();
        Preferences::Shared().Remove("LocalizationLanguage");
        Facts::Current().language = language;
    }

    Tables tables;
    // Set before the constructor's body puts "German" in its place, so the destructor can restore
    // the true value.
    const std::string language = Facts::Current().language;
};

}

TEST_F(LocTest, WordsAreInThePlayersLanguage) {
    Loc::Instance().Init(tables);
    EXPECT_EQ(Loc::Get("idOk"), "Gut");
    EXPECT_EQ(Loc::Get("idNew"), "New") << "English stands in for what is not translated";
    // N0 takes the separators from the language's row: German has a point between thousands.
    EXPECT_EQ(Loc::Get("prize", 12500), "12.500 Münzen");
    EXPECT_EQ(Loc::Instance().GetEnglishLocalization("idOk"), "OK");
    EXPECT_EQ(Loc::CountWithPrefix("Tip"), 2);
    // Tip1 comes first although the table has it second, so the index follows the sorted ids. With
    // two tips, index 2 is past the end and gives empty brackets.
    EXPECT_EQ(Loc::GetWithPrefix("Tip", 0), "Bananen");
    EXPECT_EQ(Loc::GetWithPrefix("Tip", 2), "[]");
}

TEST_F(LocTest, WhatIsMissingShowsItsKey) {
    Loc::Instance().Init(tables);
    // Drops what Init() may have logged, so that the three lines below belong to the three
    // lookups.
    log.lines.clear();
    EXPECT_EQ(Loc::Get("idGone"), "[idGone]");
    EXPECT_EQ(Loc::Get("idGone", 5), "[idGone]");
    // The text has two places but gets one value; the mark names the key instead of throwing.
    EXPECT_EQ(Loc::Get("two", 1), "[FormatError:two]");
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("idGone"), HasSubstr("idGone"), HasSubstr("two")));
}

TEST_F(LocTest, TimesHaveTwoUnits) {
    Loc::Instance().SetLanguage("English", tables);
    // The largest unit that fits picks the pattern, and what is below the second unit is dropped:
    // 86399 s are 23 h 59 min, without the 59 s. The second unit has two digits. 59.9996 s count
    // as 60 and so move up to minutes.
    const std::pair<double, std::string_view> cases[] = {
        {86400, "1 d 00 h"}, {86399, "23 h 59 min"}, {61, "1 min 01 s"}, {59.9996, "1 min 00 s"},
        {0, "0 s"},          {-65, "-5 s"},
    };
    for (const auto& [seconds, text] : cases) EXPECT_EQ(Loc::Get(TimeSpan::FromSeconds(seconds)), text) << seconds;
}

TEST_F(LocTest, TheLanguageIsThePlayersThenTheDevicesThenEnglish) {
    struct Case {
        std::string stored, device, expected;
    };
    const Case cases[] = {{"English", "German", "English"}, // the player's own choice
                          {"", "German", "de"},
                          {"fr", "German", "de"}, // a language that is no longer there
                          {"", "Finnish", "English"}};
    // "fr" is in no row, so the device's "German" decides and leads to "de". Finnish has no row
    // either, which leaves English.
    for (const auto& [stored, device, expected] : cases) {
        Preferences::Shared().Set("LocalizationLanguage", stored);
        Facts::Current().language = device;
        Loc::Instance().Init(tables);
        EXPECT_EQ(Loc::Instance().CurrentLanguageInfo().localizationId, expected) << stored << ", " << device;
        // The outcome is stored, so a choice that no longer exists is overwritten.
        EXPECT_EQ(Preferences::Shared().Text("LocalizationLanguage"), expected);
    }
}

TEST_F(LocTest, WhatIsShownFollowsTheLanguage) {
    Loc::Instance().Init(tables);
    EXPECT_EQ(Texts::Get("idOk") + Texts::Number(12500), "Gut12.500");
    const uint32_t before = Texts::Version();
    Loc::Instance().SetLanguage("English", tables);
    EXPECT_EQ(Texts::Get("idOk") + Texts::Number(12500), "OK12,500");
    // A changed version tells whoever kept the old number that the words have changed.
    EXPECT_NE(Texts::Version(), before);
}

TEST_F(LocTest, LabelsTakeTheWordsAndTheDirectionOfTheLanguage) {
    tables.languages += "العربية,,Arabic,ar,.,\",\"\n";
    tables.texts = "id,English,ar\nidOk,OK,حسنا جدا\n";
    Loc::Instance().SetLanguage("English", tables);
    const InterfaceLook look(Json::ReadFile("look/interface/tokens.json"));
    // A bare text is a key to look up, while "=" keeps what follows as it is. The plain label
    // therefore shows "idOk" in both languages and serves as a fixed neighbour to compare
    // positions with.
    const SceneObject& row =
        Show(R"({"row": 0, "children": [{"text": "idOk"}, {"text": "=idOk"}, {"text": "idOk", "active": false}]})");
    Text &label = *row.Children()[0]->Get<Text>(), &plain = *row.Children()[1]->Get<Text>();
    // Tells the direction of the row: the first child is on the left in English and on the right
    // in Arabic.
    const auto leadsLeft = [&] { return label.GetTransform().Position().x < plain.GetTransform().Position().x; };
    const auto width = [&] { return label.GetObject().GetRectangle()->Size().x; };
    Frames(1);
    EXPECT_EQ(label.Shown(), "OK");
    EXPECT_TRUE(leadsLeft());
    const float englishWidth = width();

    Loc::Instance().SetLanguage("ar", tables);
    Frames(1);
    EXPECT_EQ(label.Shown(), "حسنا جدا");
    EXPECT_EQ(row.Children()[2]->Get<Text>()->Shown(), "حسنا جدا") << "what is hidden follows too";
    EXPECT_EQ(plain.Shown(), "idOk");
    EXPECT_FALSE(leadsLeft());
    EXPECT_GT(width(), englishWidth);

    Loc::Instance().SetLanguage("English", tables);
    Frames(1);
    EXPECT_TRUE(leadsLeft());
    // Exactly the old width: the label is measured anew and keeps nothing of the wider Arabic
    // text.
    EXPECT_EQ(width(), englishWidth);
    // Shown without another frame, so a label looks up a new key as soon as it is set.
    label.text.Set(Words::Key("idGone"));
    EXPECT_EQ(label.Shown(), "[idGone]");
}

TEST_F(LocTest, ShippedTextsAreReadWithoutAWarningInEveryLanguage) {
    const Configured shipped;
    const DataTablesLocalizationDataProvider provider;
    // Loads the shipped tables first, since the loop below takes its languages from them.
    Loc::Instance().SetLanguage("English", provider);
    std::vector<std::string_view> scripts;
    for (const auto& each : Loc::Instance().AllSupportedLanguages()) {
        Loc::Instance().SetLanguage(each.localizationId, provider);
        scripts.push_back(Texts::ScriptOf(Texts::Code()));
        // Steps through the numbers of the kinds from the first to the last named, so a new kind
        // between these two is covered as well.
        for (int kind = CommodityType::Wrench; kind <= CommodityType::HormoneHelper; ++kind) {
            const CommodityType resource(static_cast<CommodityType::Kind>(kind));
            EXPECT_NE(resource.Name(), resource.Description());
        }
    }
    // A text that cannot be found or formatted leaves a log line, so an empty log speaks for the
    // lookups in every language.
    EXPECT_THAT(log.lines, IsEmpty());
    // Other scripts may come along; these three must be among them.
    EXPECT_THAT(scripts, testing::IsSupersetOf({"latin", "cyrillic", "arabic"}));
}

TEST_F(LocTest, AnotherLanguageKeepsTextsThatItsTableLacks) {
    Loc::Instance().Init(tables);
    tables.texts = "id,English,de\nidOk,Fine,Gut\n";
    Loc::Instance().SetLanguage("English", tables);
    EXPECT_EQ(Loc::Get("idOk"), "Fine");
    // The new table has no "two", so the German words loaded earlier stay. A table is laid over
    // the known texts and does not clear them first.
    EXPECT_EQ(Loc::Get("two", 1, 2), "1 und 2");
}

TEST_F(LocTest, BrokenTablesLeaveWhatCanBeRead) {
    // Neither the needed columns nor a closed quote: Loc goes on with English alone, so the
    // device's German is logged as well.
    tables.languages = "localizedName,iconId\n\"open";
    tables.texts = "id,English\nidOk,OK\nidNew,New,Neu\n";
    Loc::Instance().Init(tables);
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("only English"), HasSubstr("German"), HasSubstr("line 3")));
    EXPECT_EQ(Loc::Get("idOk"), "OK");

    log.lines.clear();
    // German is not logged this time, because the first Init() stored English as the choice and
    // the device is no longer asked.
    tables.texts = "id,de\nidOk,Gut\n";
    Loc::Instance().Init(tables);
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("only English"), HasSubstr("no column 'English'")));
}

}
