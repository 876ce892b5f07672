/*
 * Loads a template for each binding below and reads in the log whether its path was found to lead
 * nowhere. The paths are checked against the properties, operations and fields that the registered
 * types declare, so no object has to be made from the template. That is why a path may be refused
 * although no value was ever read.
 */
#include "engine/interface/InterfaceTest.h"
#include "engine/interface/binding/Property.h"
#include "engine/objects/Operation.h"

namespace engine {
namespace {

struct Fee {
    int amount = 0;
    // Names the field for paths, so that they can go on into a plain value, as in
    // "Owner.Fee.Amount".
    static void Describe(RecordType& record) { record.Field("Amount", &Fee::amount); }
};

class Member : public Object {
public:
    Property<std::string> name{this, "Name"};
    Property<Fee> fee{this, "Fee"};
};
// Has a property that Member lacks. A path through a Member may still use it, because the object
// found there can be a Trainer.
class Trainer : public Member {
public:
    Property<int> level{this, "Level"};
};

class ClubModel : public Component {
public:
    ListProperty<Shared<Member>> members{this, "Members"};
    Property<Shared<Member>> owner{this, "Owner"};
    void Close() {}
    // Offers the method under a name, which is what "press" looks for.
    Operation close{this, "Close", &ClubModel::Close};
};

TEST(BindingCheckTest, PathsThatLeadNowhereAreNamedWhenATemplateIsLoaded) {
    Register<ClubModel>("Game.ClubModel");
    // Without this the check could not know that some members have a level.
    Register<Trainer>("Game.Trainer");
    // The second string is the path that must be reported, empty where the log must stay silent. A
    // "^" goes out by one view model, and a list may have a template of its own for a type, whose
    // paths are then checked against that type.
    const std::pair<const char*, const char*> cases[] = {
        {R"("bind": {"text": "Owner.Name"})", ""},
        {R"("bind": {"text": "Owner.Level"})", ""}, // a trainer may be the owner
        {R"("bind": {"text": "Owner.Nmae"})", "Owner.Nmae"},
        {R"("bind": {"text": "Owner.Fee.Amount"})", ""},
        {R"("bind": {"text": "Owner.Fee.Amuont"})", "Owner.Fee.Amuont"},
        {R"("bind": {"text": "Owner.Name.Length"})", "Owner.Name.Length"},
        {R"("bind": {"text": "Members.0.Name"})", ""},
        {R"("bind": {"press": "Close"})", ""},
        {R"("bind": {"press": "Owner.Close"})", "Owner.Close"},
        {R"("bind": {"model": "Owner"}, "children": [{"text": "", "bind": {"text": "Nmae", "active": "^.Owner"}}])",
         "Nmae"},
        {R"("bind": {"text": "Around"})", ""}, // whatever it will stand in may have it
        {R"("list": {"use": "Row", "bind": {"text": "Name"}}, "bind": {"items": "Members"})", ""},
        {R"("list": {"use": "Row", "bind": {"text": "Nmae"}}, "bind": {"items": "Members"})", "Nmae"},
        {R"("list": {"use": "Row", "bind": {"text": "^.Owner.Nmae"}}, "bind": {"items": "Members"})", "^.Owner.Nmae"},
        {R"("list": {"Trainer": {"use": "Row", "bind": {"text": "Lvel"}}}, "bind": {"items": "Members"})", "Lvel"},
    };
    for (const auto& [members, expected] : cases) {
        // Made anew in each turn, so that it holds the lines of this case alone.
        const LogLines log;
        TemplateReader reader;
        // The cases with a list use this template, and a missing one would be an error of another
        // kind.
        reader.Add("Row.json", "{}");
        reader.Add("Club.json", R"({"components": [{"is": "ClubModel"}], "children": [{"name": "Part", )" +
                                    std::string(members) + "}]}");
        TemplateLoader(std::move(reader)).Get("Club");
        // The first character of an empty string is its closing zero, so this asks whether a line
        // is expected.
        if (expected[0])
            EXPECT_THAT(log.lines, ElementsAre(HasSubstr(": " + std::string(expected) + " leads nowhere"))) << members;
        else
            EXPECT_THAT(log.lines, IsEmpty()) << members;
    }
}

}
}
