/*
 * Builds objects from small JSON templates and checks their settings, references, bindings and log
 * lines. Load puts the given files into a reader and makes a loader of it, and Get then hands out
 * the built template, which belongs to no scene. The classes, layers and tags named in the files
 * have to be known before that, which the fixture sees to. Other tests copy a template into the
 * world, feed in one mistake at a time, and finally build all the templates of the game.
 */
#include "engine/templates/TemplateLoader.h"

#include "engine/Play.h"
#include "engine/files/Resources.h"
#include "engine/interface/Alias.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/binding/Bindings.h"
#include "engine/objects/Layers.h"
#include "engine/objects/Operation.h"
#include "engine/templates/CellTemplates.h"
#include "engine/templates/UnknownComponent.h"
#include "engine/values/Color.h"

namespace engine {
namespace {

enum class Modes { None, Main = 1, Race = 2, Friend = 4 };
// The second parameter has no name, as only its type matters: it ties this description to Modes.
// Marked as flags, the setting takes a list of names and joins their bits.
void Describe(Enumeration& names, Modes) { names.MarkAsFlags(); }

class ShopWindow : public Component {
public:
    Setting<Handle<SceneObject>> panel{this, "panel"};
    Setting<std::vector<Handle<ShopWindow>>> others{this, "others"};
    Setting<Handle<SceneObject>> cell{this, "cell"};
    Setting<Modes> modes{this, "modes"};
    Setting<Color> color{this, "color"};
    void Close() {}
    Operation close{this, "Close", &ShopWindow::Close};
};

struct Colors : ColorNames {
    // Knows one name only. An empty result tells the caller that a color is not among them.
    std::optional<Color> Find(std::string_view name) const override {
        return name == "ink" ? std::optional(Color{0, 0, 1}) : std::nullopt;
    }
};

class TemplateLoaderTest : public PlayTest {
protected:
    TemplateLoaderTest() {
        Register<ShopWindow>("Game.Shop.ShopWindow");
        // A layer's number is its place in the list, so Hidden is 1.
        Layers::Read(Json::Parse(R"({"layers": ["Default", "Hidden"], "tags": ["Equipment"]})"));
    }
    TemplateLoader Load(std::initializer_list<std::pair<const char*, const char*>> files) {
        TemplateReader reader;
        for (const auto& [file, text] : files) reader.Add(file, text);
        return TemplateLoader(std::move(reader));
    }
    // References that begin with "@" are looked up inside the template: "@" alone is its root,
    // "@Panel/Inner" a path from there. "Cell" without the sign names another template, so tests
    // that load this file load the next one too.
    const std::pair<const char*, const char*> shop{"windows/Shop.json", R"({
        "layer": "Hidden", "alias": "shop",
        "components": [{"is": "Game.Shop.ShopWindow", "panel": "@Panel", "others": ["@", "@Panel/Inner"], "cell": "Cell",
                        "modes": ["Main", "Friend"], "color": "ink", "bind": {"color": "Ink"}}],
        "children": [{"name": "Panel", "size": [120, "*"], "at": ["TR", 4, 8], "turn": 30, "active": false,
                      "wire": {"press": ["", "Close", 5]}, "children": [
            {"name": "Inner", "components": [{"is": "ShopWindow"}, {"is": "Game.Badge"}], "bind": {"text": "!Title"}}]}]})"};
    const std::pair<const char*, const char*> cell{"Cell.json", R"({"tag": "Equipment"})"};
};

TEST_F(TemplateLoaderTest, ATemplateIsThereButInNoScene) {
    TemplateLoader templates = Load({shop, cell});
    Colors colors;
    // Has to be given before the first Get, so that "ink" can be found when the window is built.
    templates.lookups.Give<ColorNames>(colors);
    SceneObject& object = *templates.Get("UI/Windows/Shop");
    // The same object comes back under its long and short names and through Resources, never a
    // second copy.
    EXPECT_EQ(templates.Get("Shop"), &object);
    EXPECT_EQ(Resources::Load<SceneObject>("Windows/Shop").get(), &object);
    EXPECT_EQ(Resources::Load<SceneObject>("Windows/Bank"), nullptr);
    EXPECT_EQ(Resources::LoadAll<SceneObject>("Windows").size(), 1u);
    // Even after a frame the template must not turn up in searches of the world.
    Frames(1);
    EXPECT_EQ(World::Find("Shop"), nullptr);
    EXPECT_TRUE(World::FindAll<ShopWindow>().empty());

    const ShopWindow& window = *object.Get<ShopWindow>();
    SceneObject& panel = *object.Child("Panel");
    EXPECT_EQ(window.panel(), &panel);
    EXPECT_EQ(window.cell(), templates.Get("Cell"));
    EXPECT_EQ(window.cell()->tag, "Equipment");
    // Main and Friend are 1 and 4, which join to 5. No member has that value, hence the cast.
    EXPECT_EQ(window.modes(), static_cast<Modes>(5));
    EXPECT_EQ(window.color(), (Color{0, 0, 1}));
    EXPECT_EQ(object.Get<Alias>()->alias(), "shop");
    EXPECT_FALSE(panel.IsActive());
    EXPECT_EQ(panel.layer, 1) << "that of its parent";
    EXPECT_EQ(panel.GetRectangle()->GetPlace().width, (Extent{Extent::Kind::Fixed, 120}));
    // A turn of 30 is stored as 360 - 30.
    EXPECT_EQ(panel.transform.LocalAngles().z, 330) << "clockwise";
    EXPECT_THAT(log.lines, ElementsAre("[Templates] no class Game.Badge is known (windows/Shop.json)"));
}

TEST_F(TemplateLoaderTest, ACopyRefersToItselfAndKeepsWhatIsUnknown) {
    TemplateLoader templates = Load({shop, cell});
    SceneObject& outside = World::Create("Outside");
    SceneObject& original = *templates.Get("Shop");
    // References within the template must lead to the parts of the copy, not to those of the
    // original, while the cell, a template of its own, stays shared.
    SceneObject& copy = World::Copy(original, &outside);
    SceneObject& panel = *copy.Child("Panel");
    const ShopWindow& window = *copy.Get<ShopWindow>();
    EXPECT_EQ(window.panel(), &panel);
    EXPECT_THAT(window.others(), ElementsAre(&window, panel.Child("Inner")->Get<ShopWindow>()));
    EXPECT_EQ(window.cell(), templates.Get("Cell"));

    // The wire of Panel names its target with an empty path, which stands for the root of the
    // template, here the copy. Had copying kept the old target, a press would close the original.
    const std::vector<WiredCall>& calls = panel.Get<Bindings>()->wire();
    ASSERT_EQ(calls.size(), 1u);
    EXPECT_EQ(calls[0].target, &copy);
    EXPECT_EQ(calls[0].operation, "Close");
    EXPECT_EQ(calls[0].with, Json(5));

    const Binding& color = copy.Get<Bindings>()->bind()->front();
    // The binding holds the place of its component in the list, not a pointer, so the same number
    // must lead to the window of the copy.
    EXPECT_EQ(copy.Components()[static_cast<size_t>(color.component)], &window);
    const SceneObject& inner = *panel.Child("Inner");
    EXPECT_TRUE(inner.Get<UnknownComponent>());
    const Binding& title = inner.Get<Bindings>()->bind()->front();
    // This binding is written beside the components, not in one of them, so it belongs to the
    // object. The exclamation mark becomes a flag and is not part of the name.
    EXPECT_EQ(title.component, Binding::ofObject);
    EXPECT_TRUE(title.isNegated);
    EXPECT_THAT(title.from.at(0).names, ElementsAre("Title"));
}

TEST_F(TemplateLoaderTest, BadDataIsNamedAndTheRestStands) {
    // Each file holds one mistake. The line expected names the file, the path to the object unless
    // it is the root, and what is wrong.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"children": [{"name": "Buy", "width": "wide"}]})",
         "Test.json, Buy: width: a number, \"fit\", \"*\", \"2*\" or \"50%\" is expected, not \"wide\""},
        {R"({"recipe": "treadmill"})", "Test.json: \"recipe\" means nothing in the interface"},
        {R"({"world": true, "children": [{"name": "Sign", "row": 4}]})",
         "Test.json, Sign: \"row\" means nothing in the world"},
        {R"({"layer": "Hiden"})", "Test.json: no layer \"Hiden\""},
        {R"({"tag": "Equip"})", "Test.json: no tag \"Equip\""},
        {R"({"components": [{"is": "ShopWindow"}], "wire": {"press": ["", "Clsoe"]}})",
         "Test.json: no operation \"Clsoe\" on Test"},
        {R"({"components": [{"is": "ShopWindow", "pannel": 1}]})", "Test.json: there is no setting ShopWindow.pannel"},
        {R"({"components": [{"is": "ShopWindow", "modes": "Mian"}]})",
         "Test.json: ShopWindow.modes: a member of Modes is expected, not \"Mian\""},
        {R"({"components": [{"is": "ShopWindow", "others": ["@", "@Panel"]}], "children": [{"name": "Panel"}]})",
         "Test.json: ShopWindow.others: [1]: Test/Panel has no ShopWindow"},
    };
    for (const auto& [file, expected] : cases) {
        // The log gathers lines for the whole test, so those of the case before have to go.
        log.lines.clear();
        TemplateLoader templates = Load({{"Test.json", file}});
        // The mistake costs only its own part: the template is built all the same.
        EXPECT_TRUE(templates.Get("Test"));
        EXPECT_THAT(log.lines, ElementsAre("[Templates] " + std::string(expected))) << file;
    }
}

TEST_F(TemplateLoaderTest, CellsAreTemplatesForAllOrByClass) {
    class Shelf : public Component {
    public:
        Setting<CellTemplates> list{this, "list"};
    };
    Register<Shelf>("Game.Shelf");
    // The three ways to write cells: one template for all classes, one with additions written in
    // place, and one for each class by name.
    TemplateLoader templates = Load({{"Cell.json", R"({"name": "Plain", "text": ""})"}, {"Test.json", R"({"children": [
        {"components": [{"is": "Shelf", "list": "Cell"}]},
        {"components": [{"is": "Shelf", "list": {"use": "Cell", "children": [{"name": "Star"}]}}]},
        {"components": [{"is": "Shelf", "list": {"Coin": "Cell"}}]}]})"}});
    const std::vector<Shelf*> shelves = templates.Get("Test")->GetAllBelow<Shelf>();
    ASSERT_EQ(shelves.size(), 3u);
    EXPECT_EQ(shelves[0]->list().For("Game.Coin"), templates.Get("Cell"));
    EXPECT_TRUE(shelves[1]->list().For("Game.Coin")->Child("Star"));
    EXPECT_EQ(shelves[2]->list().For("Game.Coin"), templates.Get("Cell"));
    // With cells given by class there is nothing to fall back on for a class that is not listed.
    EXPECT_EQ(shelves[2]->list().For("Game.Gem"), nullptr);
}

// A needs B and B needs A, so the loader has to let a template be referred to while its own
// references are still open, or it would never come to an end.
TEST_F(TemplateLoaderTest, TemplatesMayReferToEachOther) {
    TemplateLoader templates = Load({{"A.json", R"({"components": [{"is": "ShopWindow", "cell": "B"}]})"},
                                     {"B.json", R"({"components": [{"is": "ShopWindow", "cell": "A"}]})"}});
    SceneObject& a = *templates.Get("A");
    EXPECT_EQ(a.Get<ShopWindow>()->cell()->Get<ShopWindow>()->cell(), &a);
}

TEST_F(TemplateLoaderTest, LoadsEveryTemplateOfTheGame) {
    // Replaces the short list of the fixture, since the game's templates use the game's own layers
    // and tags.
    Layers::Read(Json::ReadFile("look/layers.json"));
    TemplateReader reader;
    reader.AddFolder("look/interface/templates");
    // The names are taken first, because the reader is moved into the loader on the next line.
    const std::vector<std::string> names = reader.Names();
    TemplateLoader templates(std::move(reader));
    for (const std::string& name : names) EXPECT_TRUE(templates.Get(name)) << name;
    // The classes of the game are not registered here, so lines about them are expected. Any other
    // line means a mistake in a template.
    for (const std::string& line : log.lines) EXPECT_THAT(line, HasSubstr("] no class "));
}

}
}
