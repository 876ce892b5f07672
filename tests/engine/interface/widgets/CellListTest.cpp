/*
 * Checks that a list widget has one cell for each entry of the property it is bound to, and that
 * it follows each change. ShowMenu builds a scene with a Menu and a list below it; a test then
 * changes the menu's properties and reads the cells back through Shown or Cells, mostly without a
 * frame in between. The last tests change the entries at awkward times: while cells are being
 * made, or while the list is walked.
 */
#include "engine/interface/widgets/CellList.h"

#include "engine/interface/InterfaceTest.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/binding/Cell.h"
#include "engine/interface/binding/Property.h"
#include "engine/interface/widgets/Text.h"
#include "engine/interface/widgets/Toggle.h"

namespace engine {
namespace {

class Dish : public Object {
public:
    explicit Dish(std::string name = "") { this->name.Set(std::move(name)); }
    Property<std::string> name{this, "Name"};
};
// Adds nothing but a class of its own, by which a list can choose another cell.
class Drink : public Dish {
    using Dish::Dish;
};

// A plain record instead of an Object: bindings reach its fields by the names given in Describe.
struct Price {
    std::string icon;
    int amount = 0;
    static void Describe(RecordType& record) {
        record.Field("Icon", &Price::icon);
        record.Field("Amount", &Price::amount);
    }
};

class Menu : public Component {
public:
    ListProperty<Shared<Dish>> dishes{this, "Dishes"};
    ListProperty<Price> prices{this, "Prices"};
    // A list can be bound to this as well: it then has one cell, or none while this is null.
    Property<Shared<Dish>> best{this, "Best"};
};

class CellListTest : public InterfaceTest {
protected:
    CellListTest() { Register<Menu>("Game.Menu"); }

    // The first argument is pasted in as raw JSON, so it can describe one cell or map classes to
    // cells; the second is a plain property name. Each call points cells to the list of the new
    // scene. The child "Head" stands there before any cell does.
    Menu& ShowMenu(const std::string& list, const std::string& items) {
        SceneObject& root = Show(R"({"components": [{"is": "Menu"}], "children": [{"name": "List", "list": )" + list +
                                 R"(, "bind": {"items": ")" + items + R"("}, "children": [{"name": "Head"}]}]})");
        cells = root.Child("List")->Get<CellList>();
        return *root.Get<Menu>();
    }
    /*  What stands in the cells, in the order of the tree.  */
    std::string Shown() const {
        std::string shown;
        // Looks only below the list, so a cell moved elsewhere is left out; each text is followed
        // by a space, the last one too.
        for (const Text* text : cells->GetObject().GetAllBelow<Text>()) shown += text->Shown() + " ";
        return shown;
    }
    std::vector<Cell*> Cells() const {
        std::vector<Cell*> all;
        for (size_t at = 0; at < cells->Size(); ++at) all.push_back(cells->CellOf(at));
        return all;
    }
    // Needs a Row.json in others before ShowMenu is called; each test brings its own.
    const std::string named = R"({"use": "Row", "text": "", "bind": {"text": "Name"}})";
    CellList* cells = nullptr;
};

TEST_F(CellListTest, CellsOfUnchangedEntriesStay) {
    others.Add("Row.json", "{}");
    Menu& menu = ShowMenu(named, "Dishes");
    std::map<char, Shared<Dish>> dishes;
    for (const char name : std::string("abcdef")) dishes[name] = MakeShared<Dish>(std::string(1, name));
    const auto list = [&dishes](const std::string& names) {
        std::vector<Shared<Dish>> all;
        for (const char name : names) all.push_back(dishes[name]);
        return all;
    };
    std::map<std::string, Cell*> known;
    // Each step starts from the list the one before it left. Going from "abce" to "efca" drops b,
    // makes f and moves the others, whose cells have to survive; setting the same list again must
    // change nothing.
    const std::pair<const char*, std::function<void()>> steps[] = {
        {"a b c ", [&] { menu.dishes.Set(list("abc")); }},
        {"a d b c ", [&] { menu.dishes.Insert(1, dishes['d']); }},
        {"a d b c e ", [&] { menu.dishes.Add(dishes['e']); }},
        {"a b c e ", [&] { menu.dishes.Remove(dishes['d']); }},
        {"e f c a ", [&] { menu.dishes.Set(list("efca")); }},
        {"e f c a ", [&] { menu.dishes.Set(list("efca")); }},
        {"", [&] { menu.dishes.Clear(); }},
    };
    for (const auto& [expected, change] : steps) {
        // Hands over the cells of the last step and leaves known empty for those of this one.
        const std::map<std::string, Cell*> before = std::exchange(known, {});
        change();
        EXPECT_EQ(Shown(), expected);
        for (Cell* cell : Cells()) {
            const std::string& name = cell->GetObject().Get<Text>()->Shown();
            known[name] = cell;
            // The cell has just been added to known, so the size less one is its index; this needs
            // names that differ within a step.
            EXPECT_EQ(cell->place, known.size() - 1);
            // A name that was shown before must still have the very same cell, while a new name
            // may have any.
            EXPECT_TRUE(!before.contains(name) || before.at(name) == cell) << name << " in " << expected;
        }
    }
    EXPECT_EQ(cells->GetObject().Children().size(), 1u) << "what stood there before";
}

TEST_F(CellListTest, EntriesAreObjectsRecordsOrASingleOne) {
    others.Add("Dish.json", R"({"text": "", "bind": {"text": "={Name}!"}})");
    others.Add("Drink.json", R"({"text": "", "bind": {"text": "={Name}?"}})");
    const Shared<Dish> tea = MakeShared<Drink>("tea"), rice = MakeShared<Dish>("rice");
    // Tea is a Drink and thereby also a Dish, so the closer class has to win: "tea?" and not
    // "tea!".
    const std::string byClass = R"({"Dish": "Dish", "Drink": "Drink"})";

    ShowMenu(byClass, "Dishes").dishes.Set({rice, tea});
    EXPECT_EQ(Shown(), "rice! tea? ");
    EXPECT_EQ(ShortName(cells->CellOf(1)->ClassOfEntry()), "Drink");
    // Nowhere in the world may there be a cell beyond those of the list.
    EXPECT_EQ(World::FindAll<Cell>(), Cells());

    Menu& menu = ShowMenu(byClass, "Best");
    menu.best.Set(tea);
    EXPECT_EQ(Shown(), "tea? ");
    menu.best.Set(nullptr);
    EXPECT_EQ(Shown(), "");

    // The binding given here replaces the one in Dish.json, which asks for a Name that prices do
    // not have; the empty log below shows that nobody asked for it.
    ShowMenu(R"({"use": "Dish", "bind": {"text": "={Icon} {Amount}"}})", "Prices")
        .prices.Set({{"coin", 5}, {"gem", 1}});
    EXPECT_EQ(Shown(), "coin 5 gem 1 ");
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(CellListTest, PlacesAreFinalAFrameAfterAGridWasFilled) {
    others.Add("Row.json", "{}");
    Menu& menu = ShowMenu(R"({"use": "Row", "toggle": false, "text": "", "bind": {"text": "Name"}})", "Dishes");
    SceneObject& list = cells->GetObject();
    // It would otherwise take the first place in the grid.
    list.Child("Head")->Destroy();
    list.GetRectangle()->SetMember("grid", Json::Parse(R"({"columns": 2, "cell": [100, 40], "gap": 10})"));
    menu.dishes.Set({MakeShared<Dish>("a"), MakeShared<Dish>("b"), MakeShared<Dish>("c")});
    const auto places = [this] {
        std::vector<Vector2> all;
        for (const Cell* cell : Cells()) all.emplace_back(cell->GetTransform().LocalPosition());
        return all;
    };
    Frames(1);
    const std::vector<Vector2> first = places();
    // Two columns of 100 with a gap of 10 make 210, and three cells need two rows: 40 + 10 + 40 =
    // 90. The third cell starts the second row, 50 lower, and y grows upwards.
    EXPECT_EQ(list.GetRectangle()->Size(), Vector2(210, 90));
    EXPECT_EQ(first[1] - first[0], Vector2(110, 0));
    EXPECT_EQ(first[2] - first[0], Vector2(0, -50));

    cells->CellOf(2)->GetObject().Get<Toggle>()->SetOn(true);
    // Hiding the list must not cost its cells their places or their state, so the toggle is
    // switched on first.
    list.SetActive(false);
    Frames(3);
    list.SetActive(true);
    Frames(1);
    EXPECT_EQ(places(), first);
    EXPECT_TRUE(cells->CellOf(2)->GetObject().Get<Toggle>()->IsOn());
}

TEST_F(CellListTest, AChangeWhileCellsAreMadeIsShownAfterwards) {
    // Wakes within each new cell and puts another dish in front while there are fewer than four:
    // "0" brings "1", that brings "2", and "3" is the last.
    class Greedy : public Component {
        void OnWake() override {
            auto& dishes = GetObject().GetAbove<Menu>()->dishes;
            if (dishes.Size() < 4) dishes.Insert(0, MakeShared<Dish>(std::to_string(dishes.Size())));
        }
    };
    Register<Greedy>("Game.Greedy");
    others.Add("Row.json", R"({"components": [{"is": "Greedy"}]})");
    ShowMenu(named, "Dishes").dishes.Add(MakeShared<Dish>("0"));
    EXPECT_EQ(Shown(), "3 2 1 0 ");
}

TEST_F(CellListTest, AListMayBeClearedWhileItsCellsAreMade) {
    // The first cell to wake empties the list while it is still being filled with three entries,
    // so no cell may be left over.
    class Shy : public Component {
        void OnWake() override { GetObject().GetAbove<Menu>()->dishes.Clear(); }
    };
    Register<Shy>("Game.Shy");
    others.Add("Row.json", R"({"components": [{"is": "Shy"}]})");
    ShowMenu(named, "Dishes").dishes.Set({MakeShared<Dish>("a"), MakeShared<Dish>("b"), MakeShared<Dish>("c")});
    EXPECT_EQ(Shown(), "");
}

TEST_F(CellListTest, TheListChangesWhileItIsWalkedAndACellIsElsewhere) {
    others.Add("Row.json", "{}");
    Menu& menu = ShowMenu(named, "Dishes");
    for (const char* name : {"a", "b", "c", "d"}) menu.dishes.Add(MakeShared<Dish>(name));
    // This cell leaves the list's part of the tree but its entry stays, so d is missing in Shown
    // and yet counted in Size.
    cells->CellOf(3)->GetObject().SetParent(&canvas);
    // The dish is held by a copy, so it outlives its own removal. Removing a must not make the
    // walk skip b, and e, added on the way, is kept: c, d and e remain.
    for (Shared<Dish> dish : menu.dishes) {
        if (dish->name() == "a") menu.dishes.Add(MakeShared<Dish>("e"));
        if (dish->name() < "c") menu.dishes.Remove(dish);
    }
    EXPECT_EQ(Shown(), "c e ");
    EXPECT_EQ(menu.dishes.Size(), 3u);
}

}
}
