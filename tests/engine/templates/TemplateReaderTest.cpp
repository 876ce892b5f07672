/*
 * Checks the template reader from JSON text to the laid-out tree. Small template files are handed
 * to a reader, a template is read for one device, and the tree is written back as one line of JSON
 * to compare with the expected text. Faulty files go the same way, but there the log is compared.
 * Log lines are caught from before the files are added, so faults found while adding count too.
 * The last test runs the game's own template folder through the reader and sets each member it
 * finds on a place.
 */
#include "engine/templates/TemplateReader.h"

#include "engine/Play.h"
#include "engine/interface/Place.h"

namespace engine {
namespace {

struct Files : TemplateReader {
    // Files are added in the order given, which matters when two of them carry the same template
    // name: the first one keeps it.
    Files(std::initializer_list<std::pair<const char*, const char*>> files) {
        for (const auto& [file, text] : files) Add(file, text);
    }
};

/*  {"name": …, members, "children": …} on one line; without children that are not there.  */
std::string Text(const TemplateTree& tree) {
    // A lambda cannot name itself, so it is handed to itself as "self" to walk down the tree.
    const auto write = [](const auto& self, const TemplateTree& object) -> Json {
        Json written = Json::Map({{"name", object.name}});
        for (const auto& [member, value] : object.members.Members())
            if (member != "knobs") written.Set(member, value);
        // The list is made with the first child, so an object without children gets no "children"
        // key, and the expected texts leave it out too.
        for (const TemplateTree& child : object.children) {
            if (!written.Has("children")) written.Set("children", Json::List());
            written.Find("children")->Add(self(self, child));
        }
        return written;
    };
    return write(write, tree).Write();
}

struct Case {
    const char* what;
    std::string file;
    std::string expected;
};

// A knob gives a name to members further in: "caption" sets the text of the child Caption. "both"
// turns two members at once, the ink of Caption and, with nothing before the colon, the color of
// the Button itself.
constexpr std::pair<const char*, const char*> kit[] = {
    {"kit/Button.json",
     R"({"knobs": {"caption": "Caption:text", "both": ["Caption:ink", ":color"]}, "row": {"gap": 4, "pad": 2},
         "button": true, "children": [{"name": "Caption", "text": ""}]})"},
    {"kit/Frame.json",
     R"({"knobs": {"children": "Panel/Content", "title": "Panel/Title:caption"}, "children": [{"name": "Panel", "children": [
         {"name": "Content"}, {"name": "Title", "use": "Button"}]}],
         "components": [{"is": "Window", "content": "@Panel/Content", "depth": 1}]})"},
};

TEST(TemplateReaderTest, LaysTogetherWhatIsUsedAndChanged) {
    // References are expected as paths of child indices, counted from the object that holds them.
    // Panel is child 0 of Test and Content is child 0 of Panel, so "@Panel/Content" becomes
    // "@./0/0", and Mine inside it "@./0/0/0". The empty name in the wire of Mine means the
    // template's root, three levels up: "@../../..".
    const Case cases[] = {
        {"maps are merged by key, null takes away",
         R"({"use": "Button", "row": {"gap": 8, "pad": null}, "button": null})",
         R"({"name":"Test","row":{"gap":8},"children":[{"name":"Caption","text":""}]})"},
        {"a child is named like what it uses", R"({"children": [{"use": "Button"}, {"size": [5, "*"]}]})",
         R"({"name":"Test","children":[{"name":"Button","row":{"gap":4,"pad":2},"button":true,)"
         R"("children":[{"name":"Caption","text":""}]},{"name":"Object","width":5,"height":"*"}]})"},
        {"knobs turn members and bindings",
         R"({"use": "Button", "caption": "idOk", "both": "go", "bind": {"caption": "!A"}})",
         R"({"name":"Test","row":{"gap":4,"pad":2},"button":true,"color":"go","children":[{"name":"Caption","text":"idOk",)"
         R"("ink":"go","bind":{"text":{"from":["A"],"way":"one","not":true}}}]})"},
        {"children go where the template wants them, knobs reach through, references hold",
         R"({"use": "Frame", "title": "idNew", "children": [{"name": "Mine", "wire": {"press": ["", "Close"]}}],
             "components": [{"is": "Window", "depth": null, "first": "@Panel/Content/Mine"}],
             "set": {"Panel/Title": {"row": null, "button": null}}})",
         R"({"name":"Test","components":[{"is":"Window","content":"@./0/0","first":"@./0/0/0"}],"children":[)"
         R"({"name":"Panel","children":[{"name":"Content","children":[{"name":"Mine","wire":{"press":[["@../../..","Close"]]}}]},)"
         R"({"name":"Title","children":[{"name":"Caption","text":"idNew"}]}]}]})"},
        {"only this device's members", R"({"width": 1, "phone": {"width": 2, "height": 3}, "tablet": {"width": 4}})",
         R"({"name":"Test","width":2,"height":3})"},
        {"long forms of bindings",
         R"({"bind": {"text": "={Have} / {Need}", "toggle": "On", "press": ["Show", 3], "active": {"from": "A", "is": "B"}}})",
         R"({"name":"Test","bind":{"text":{"from":["Have","Need"],"way":"one","format":"={0} / {1}"},)"
         R"("toggle":{"from":["On"],"way":"two"},"press":{"call":"Show","with":3},)"
         R"("active":{"from":["A"],"is":"B","way":"one"}}})"},
    };
    // One log spans all the cases, so a warning from a sound template fails the test even when its
    // tree comes out right.
    const LogLines log;
    for (const Case& each : cases) {
        Files files{kit[0], kit[1], {"Test.json", each.file.c_str()}};
        EXPECT_EQ(Text(*files.Read("Test", Device::Phone)), each.expected) << each.what;
    }
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST(TemplateReaderTest, SaysOnceWhatIsWrongAndGoesOn) {
    // Each message starts with the file and, for a fault inside a child, the child's name. Columns
    // count from one: in the last text the closing brace, standing where a value should be, is the
    // 11th character.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"children": [{"name": "Buy", "widht": 5, "width": 6}]})",
         "windows/Test.json, Buy: unknown member \"widht\""},
        {R"({"use": "Frame", "set": {"Panel/Foot": {"width": 6}}})",
         "windows/Test.json: no object \"Panel/Foot\" in Test"},
        {R"({"use": "Frame", "set": {"Panel": {"bind": {"margin": "A"}}}})",
         "windows/Test.json, Panel: \"margin\" cannot be bound"},
        {R"({"components": [{"is": "Shop", "list": ["@Cells"]}]})", "windows/Test.json: no object \"Cells\" in Test"},
        {R"({"components": [{"list": 5}]})", "windows/Test.json: a component without \"is\""},
        {R"({"children": [{"use": "Test"}]})", "windows/Test.json, Test: Test uses itself"},
        {R"({"children": [{"use": "Bottun"}]})", "windows/Test.json, Bottun: no template \"Bottun\""},
        {R"({"children": ["Button"]})", "windows/Test.json, Object: an object is expected, not \"Button\""},
        {R"({"width": })", "windows/Test.json cannot be read: line 1, column 11: a value is expected"},
    };
    for (const auto& [file, expected] : cases) {
        const LogLines log;
        Files files{kit[0], kit[1], {"windows/Test.json", file}};
        // Both devices read the same faulty file, yet the log must hold exactly one line. A file
        // that cannot be parsed leaves no template to read, hence the question before reading. The
        // others must still give a tree in spite of their fault.
        for (const Device device : {Device::Desktop, Device::Phone})
            if (files.Has("Test")) EXPECT_TRUE(files.Read("Test", device));
        EXPECT_THAT(log.lines, ElementsAre("[Templates] " + std::string(expected))) << file;
    }
    const LogLines log;
    // Folders do not tell templates apart. Both files are called Shop, so the second is refused
    // with a log line, and the tree that is read has no width.
    Files twice{{"hud/Shop.json", "{}"}, {"windows/Shop.json", R"({"width": 1})"}};
    EXPECT_EQ(Text(*twice.Read("Shop", Device::Desktop)), R"({"name":"Shop"})");
    EXPECT_FALSE(twice.Read("Bank", Device::Desktop));
    EXPECT_THAT(log.lines,
                ElementsAre("[Templates] windows/Shop.json: there is a template Shop already, in hud/Shop.json",
                            "[Templates] no template \"Bank\""));
}

TEST(TemplateReaderTest, TheGamesTemplatesHaveNoFaults) {
    const LogLines log;
    TemplateReader reader;
    reader.AddFolder("look/interface/templates");
    // Without this lower bound an empty or wrong folder would pass, as the loops below would have
    // nothing to check.
    EXPECT_GT(reader.Names().size(), 300u);
    // Setting a member on a fresh place throws if the place cannot take it, so this finds bad
    // values that the reader itself lets through.
    const auto place = [](const auto& self, const TemplateTree& object) -> void {
        for (const auto& [member, value] : object.members.Members()) Place().Set(member, value);
        for (const TemplateTree& child : object.children) self(self, child);
    };
    for (const std::string& name : reader.Names())
        for (const Device device : {Device::Desktop, Device::Tablet, Device::Phone})
            EXPECT_NO_THROW(place(place, *reader.Read(name, device))) << name;
    EXPECT_THAT(log.lines, IsEmpty());
}

}
}
