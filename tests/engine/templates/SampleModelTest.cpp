/*
 * Shows interface templates with sample data in place of the game's view models and compares the
 * texts that come out. Say adds the template, shows it on the canvas with the sample and collects
 * its texts in order.
 */
#include "engine/templates/SampleModel.h"

#include "engine/interface/InterfaceTest.h"
#include "engine/interface/Texts.h"
#include "engine/interface/widgets/Text.h"

namespace engine {
namespace {

class SampleModelTest : public InterfaceTest {
protected:
    SampleModelTest() {
        // The brackets tell a text that was looked up by its key from one that is taken as
        // written.
        Texts::SetSource([](std::string_view key) { return "<" + std::string(key) + ">"; });
        // The caret reaches from the row to the data around it: Name comes from each item, Sign
        // from the top of the sample.
        others.Add("Row.json", R"({"text": "", "bind": {"text": "={Name} {^.Sign}"}})");
    }
    ~SampleModelTest() override { Texts::SetSource({}); }

    /*  What all texts say, in their order.  */
    std::vector<std::string> Say(std::string_view content, const char* sample) {
        others.Add("Shown.json", content);
        templates.push_back(std::make_unique<TemplateLoader>(others));
        SceneObject& shown = *SampleModel(*templates.back(), Json::Parse(sample)).Show("Shown", canvas);
        std::vector<std::string> texts;
        for (const Text* text : shown.GetAllBelow<Text>()) texts.push_back(text->Shown());
        return texts;
    }
};

TEST_F(SampleModelTest, TakesThePlaceOfViewModels) {
    // The third text is missing from the result because IsNew is true and its binding negates it.
    // Kind 2 picks "idTwo" from the map, and "@last" sets the knobs of the part with that alias.
    EXPECT_THAT(Say(R"({"components": [{"is": "Game.Running"}], "children": [
                    {"text": "", "bind": {"text": "Title"}},
                    {"text": "", "bind": {"model": "Inner", "text": "Price"}},
                    {"text": "=No", "bind": {"active": "!Inner.IsNew"}},
                    {"text": "idOk", "bind": {"text": {"from": "Inner.Kind", "map": {"2": "idTwo", "*": "idOther"}}}},
                    {"list": "Row", "bind": {"items": "Rows"}},
                    {"alias": "last", "text": "=before", "knobs": {"caption": ":text"}}]})",
                    R"({"Title": "#idTitle", "Inner": {"Price": 12, "IsNew": true, "Kind": 2}, "Sign": "!",
                        "Rows": [{"Name": "Ida"}, {"Name": "#idZida"}], "@last": {"caption": "=after"}})"),
                ElementsAre("<idTitle>", "12", "<idTwo>", "Ida !", "<idZida> !", "after"));
    EXPECT_THAT(log.lines, IsEmpty()) << "nothing of the game is made";
}

TEST_F(SampleModelTest, SaysWhatItLacks) {
    // Where the sample has no value the written text stays, without the equals sign that marks it
    // as literal.
    EXPECT_THAT(Say(R"({"text": "=as written", "bind": {"text": "A.B"}})", R"({"A": {}})"), ElementsAre("as written"));
    EXPECT_THAT(log.lines, ElementsAre("[Templates] Shown.json: the sample has no A.B"));
}

}
}
