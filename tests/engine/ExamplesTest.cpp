/*
 * Keeps the examples of the documentation compiling and shows that they do what they promise. The
 * classes come first, then tests that run them in a scene, a context or through JSON, and at last
 * the comparison with the page. That one looks for each piece of the page as one unbroken text, so
 * a changed word, a blank line or a comment within an example has to be made on the page as well.
 */
#include "engine/container/Command.h"
#include "engine/container/Context.h"
#include "engine/container/Signal.h"
#include "engine/files/Resources.h"
#include "engine/interface/InterfaceTest.h"
#include "engine/interface/binding/Property.h"
#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Text.h"
#include "engine/objects/Operation.h"

#include <fstream>
#include <sstream>

// What docs/engine.md shows. A test below compares the two.
namespace engine {
namespace {

// Blink never ends by itself; it hands control back at each wait. The light is switched before the
// first wait, not after it.
class Lamp : public Component {
    Setting<float> pause{this, "pause", 0.5f};
    Setting<Handle<SceneObject>> light{this, "light"};

    void OnStart() override { StartRoutine(Blink()); }
    Routine Blink() {
        for (;;) {
            light()->SetActive(!light()->IsActive());
            co_await GameSeconds(pause());
        }
    }
};

class IDoor {
public:
    virtual ~IDoor() = default;
    virtual bool IsOpen() const = 0;
};
class GuestArrived : public Signal<std::string> {};

// Welcome looks at the door after its second has passed, so what counts is whether it is open
// then. A closed door gives false, and no guest is announced.
class Guests : public Object {
public:
    Task<bool> Welcome(std::string name) {
        co_await RealSeconds(1);
        if (!door->IsOpen()) co_return false;
        arrived->Dispatch(name);
        co_return true;
    }

private:
    Inject<IDoor> door{this};
    Inject<GuestArrived> arrived{this};
};

// Ends a frame after its greeting, and the command that follows in the sequence waits for that.
class GreetCommand : public AsyncCommand {
    Payload<std::string> name{this};
    Task<> ExecuteAsync() override {
        Log::Info("[Guests] Hello, {0}", name());
        co_await NextFrame();
    }
};
class CountCommand : public Command {
    void Execute() override { Log::Info("[Guests] One more"); }
};

class Door : public Object, public IDoor {
public:
    bool IsOpen() const override { return true; }
};
class GymContext : public Context {
    void MapBindings() override {
        Bind<IDoor>().To<Door>();
        Bind<Guests>();
        Map<GuestArrived>().InSequence<GreetCommand, CountCommand>();
    }
};

struct Price {
    int amount = 0;
    std::optional<DateTime> until;
    static void Describe(RecordType& record) {
        record.Field("amount", &Price::amount).OmitWhen(0);
        record.Field("until", &Price::until);
    }
};

// The names "Title" and "Buy" are what the JSON of a window binds to.
class OfferViewModel : public Component {
public:
    Property<std::string> title{this, "Title"};
    void Buy() { title.Set("Thank you"); }
    Operation buy{this, "Buy", &OfferViewModel::Buy};
};

class ExamplesTest : public InterfaceTest {};

TEST_F(ExamplesTest, ALampBlinks) {
    // The JSON finds the class by this name, so both must be spelled alike.
    Register<Lamp>("Game.Lamp");
    const SceneObject& lamp =
        Show(R"({"components": [{"is": "Game.Lamp", "light": "@Bulb"}], "children": [{"name": "Bulb"}]})");
    Frames(1);
    EXPECT_FALSE(lamp.Child("Bulb")->IsActive());
    // These frames have to last longer than one pause of 0.5 seconds but less than two, or the
    // bulb would be off again.
    Frames(30);
    EXPECT_TRUE(lamp.Child("Bulb")->IsActive());
}

TEST_F(ExamplesTest, AGuestIsWelcomed) {
    GymContext gym;
    gym.Start();
    const Task<bool> welcome = gym.Get<Guests>().Welcome("Mia");
    // Enough frames for the real second in Welcome and for the one that GreetCommand waits before
    // CountCommand may log.
    Frames(62);
    EXPECT_TRUE(welcome.Result());
    EXPECT_THAT(log.lines, ElementsAre("[Guests] Hello, Mia", "[Guests] One more"));
}

TEST_F(ExamplesTest, ARecordAndATemplate) {
    Price price;
    ReadJson(Json::Parse(R"({"amount": 5, "until": "2026-06-01T00:00:00Z"})"), price);
    // The time was read without fractions of a second and is written with seven digits of them.
    EXPECT_EQ(WriteJson(price).Write(), R"({"amount":5,"until":"2026-06-01T00:00:00.0000000Z"})");

    Register<OfferViewModel>("Game.OfferViewModel");
    SceneObject& window = Show(R"({
        "components": [{"is": "Game.OfferViewModel"}],
        "column": 12,
        "children": [
            {"name": "Title", "text": "", "bind": {"text": "Title"}},
            {"name": "Buy", "button": true, "bind": {"press": "Buy"}}
        ]
    })");
    Frames(1);
    // The press runs Buy by its binding, Buy sets the property, and the property's binding changes
    // the text, with no further frame in between.
    window.Child("Buy")->Get<Button>()->Press();
    EXPECT_EQ(window.Child("Title")->Get<Text>()->Shown(), "Thank you");
}

/*  Every piece of code on the page stands in this file or in the other place that the page names.  */
TEST(DocumentationTest, ShowsCodeThatCompiles) {
    const std::filesystem::path project = Resources::FindFolders({"content"}).at(0).parent_path();
    const auto read = [&project](const char* file) {
        std::ifstream in(project / file);
        std::string text, line;
        while (std::getline(in, line)) text += line.substr(std::min(line.find_first_not_of(' '), line.size())) + "\n";
        return text;
    };
    const std::string page = read("docs/engine.md"), code = read("tests/engine/ExamplesTest.cpp");
    int pieces = 0;
    // Finds the fence that opens a piece, skips the rest of its line, where the language may
    // stand, and takes the text up to the closing fence. Going on behind that one keeps it from
    // being taken for the next opening.
    for (size_t from = 0; (from = page.find("\n```", from)) != std::string::npos; ++pieces) {
        from = page.find('\n', from + 1) + 1;
        const size_t to = page.find("```", from);
        EXPECT_NE(code.find(page.substr(from, to - from)), std::string::npos) << page.substr(from, to - from);
        from = to + 3;
    }
    // A page that can't be read gives an empty text without pieces, which would pass if they
    // weren't counted.
    EXPECT_GE(pieces, 6);
}

}
}
