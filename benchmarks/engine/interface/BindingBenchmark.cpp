/*
 * Measures how fast a model's values reach the widgets bound to them: a list of 200 rows, and a
 * single number. FriendsTemplates registers the model and describes window and row, ShowFriends
 * puts a copy of the window into the world, and from there on the benchmarks write to the model
 * alone.
 */
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/LogLines.h"
#include "engine/interface/binding/Property.h"
#include "engine/interface/widgets/CellList.h"
#include "engine/interface/widgets/Text.h"
#include "engine/templates/TemplateLoader.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

// The quoted names are the ones that templates bind to, and must match them letter for letter. The
// plain row uses Name, Level and NeedHelp.
class Friend : public Object {
public:
    Property<std::string> name{this, "Name", "Ida"};
    Property<int> level{this, "Level", 5};
    Property<bool> needsHelp{this, "NeedHelp"};
    Property<std::string> avatar{this, "Avatar", "portrait:ida"};
    Property<bool> hasAvatar{this, "HasAvatar", true};
    Property<bool> canBeUnfollowed{this, "CanBeUnfollowed", true};
};

class FriendsModel : public Component {
public:
    ListProperty<Shared<Friend>> friends{this, "Friends"};
    Property<int> coins{this, "Coins"};
};

SceneObject& ShowFriends(TemplateLoader& templates) { return World::Copy(*templates.Get("Friends")); }

TemplateReader FriendsTemplates(const std::string& row = "Row") {
    // The window asks for this component by name, so it is registered before any template is
    // built.
    Register<FriendsModel>("Game.FriendsModel");
    TemplateReader reader;
    reader.Add("Row.json", R"({"surface": "card", "row": 4, "children": [
        {"name": "Name", "text": "", "bind": {"text": "Name"}},
        {"name": "Level", "icon": "medal:level", "number": "", "bind": {"number": "Level"}},
        {"name": "Help", "icon": "hud/help", "bind": {"active": "NeedHelp"}}]})");
    // The text is cut in two so that the name of the row can be put in: with FriendRow it reads
    // "list": "FriendRow".
    reader.Add("Friends.json", R"({"components": [{"is": "FriendsModel"}], "children": [
        {"name": "Coins", "text": "", "bind": {"text": "Coins"}},
        {"name": "List", "list": ")" +
                                   row + R"(", "bind": {"items": "Friends"}}]})");
    // FriendRow is not described here, so the game's own templates are added as well.
    reader.AddFolder("look/interface/templates");
    return reader;
}

/*  A plain row has four objects and four bindings, one of the game's 30 and 15.  */
void FillList(benchmark::State& state, const char* row) {
    LogLines quiet;
    Engine engine;
    TemplateLoader templates(FriendsTemplates(row));
    auto& model = *ShowFriends(templates).Get<FriendsModel>();
    std::vector<Shared<Friend>> friends;
    for (int at = 0; at < 200; ++at) friends.push_back(MakeShared<Friend>());
    for (auto _ : state) {
        model.friends.Set(friends);
        state.PauseTiming();
        // The list is emptied and a frame is run off the clock, so each round fills an empty list
        // and not one that still has its rows.
        model.friends.Clear();
        engine.RunFrame();
        state.ResumeTiming();
    }
}
BENCHMARK_CAPTURE(FillList, plain, "Row")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FillList, FriendRow, "FriendRow")->Unit(benchmark::kMicrosecond);

void SetBoundNumber(benchmark::State& state) {
    Engine engine;
    TemplateLoader templates(FriendsTemplates());
    SceneObject& window = ShowFriends(templates);
    auto& model = *window.Get<FriendsModel>();
    const Text& text = *window.Child("Coins")->Get<Text>();
    int coins = 0;
    // The number grows each time, so no round sets a value that is already there.
    for (auto _ : state) model.coins.Set(++coins);
    benchmark::DoNotOptimize(text.Shown());
}
BENCHMARK(SetBoundNumber)->Unit(benchmark::kNanosecond);

}
}
