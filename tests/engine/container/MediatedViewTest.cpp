/*
 * Checks from which context a view in a scene gets its services, and how long these go on
 * answering. The scene source builds each scene from an icon and an object that bears the scene's
 * name and may carry a context. Views and roots write notes, and the place in each context bears
 * the name of its scene, so a note tells both when something happened and whose service was used.
 */
#include "engine/Notes.h"

#include "engine/container/ContextView.h"
#include "engine/container/MediatedView.h"

namespace engine {
namespace {

class Place : public Object {
public:
    std::string name;
};

class PlaceContext : public Context {
public:
    explicit PlaceContext(std::string name)
        : name_(std::move(name)) {}

private:
    void MapBindings() override {
        Bind<Place>();
        Get<Place>().name = name_;
    }
    std::string name_;
};

class Root : public ContextView {
public:
    InjectOptional<Place> place{this};

private:
    void OnWake() override { SetContext(engine::Make<PlaceContext>(GetObject().Name())).Start(); }
    void OnDestroyed() override { notes.push_back("root with " + place->name); }
};
/*  As the program's own root does, it binds only when everything has woken.  */
class SlowRoot : public ContextView {
    void OnWake() override { SetContext(engine::Make<PlaceContext>(GetObject().Name())); }
    void OnStart() override { GetContext()->Start(); }
};

class Icon : public MediatedView {
public:
    // Only objects named Last write here, so the exact lists of notes in the other tests stay free
    // of this line.
    ~Icon() override {
        if (GetObject().Name() == "Last") notes.push_back("freed " + place->name);
    }

private:
    Inject<Place> place{this};
    std::string Where() const { return place ? place->name : "nowhere"; }
    void OnWake() override { notes.push_back("wake " + Where()); }
    void OnStart() override { notes.push_back("start " + Where()); }
    void OnDestroyed() override { notes.push_back("destroyed " + Where()); }
};

template <class Owner> class PlaceScene : public SceneBuilder {
public:
    explicit PlaceScene(std::string_view name)
        : name_(name) {}

private:
    float Build(Scene& scene) override {
        // The icon is created before the object with the context that it needs. In the gym it must
        // still wake with its service, so the order within the scene must not matter.
        World::CreateIn(scene, "Icon").Add<Icon>();
        World::CreateIn(scene, name_).Add<Owner>();
        return 1;
    }
    std::string name_;
};

class MediatedViewTest : public NotingTest {
protected:
    MediatedViewTest() {
        // Boot starts its context late, Race gets a plain component and so no context, and other
        // names get a context that starts on waking.
        World::Current().SetSceneSource([](std::string_view name) -> std::unique_ptr<SceneBuilder> {
            if (name == "Boot") return std::make_unique<PlaceScene<SlowRoot>>(name);
            if (name == "Race") return std::make_unique<PlaceScene<Component>>(name);
            return std::make_unique<PlaceScene<Root>>(name);
        });
    }
    void Load(std::string_view name) {
        World::Current().Load(name);
        Frames(1);
    }
    void AddIcon(SceneObject& to) { World::Create("Row", &to).Add<Icon>(); }
};

TEST_F(MediatedViewTest, ServicesComeFromTheNearestContext) {
    Load("Boot");
    EXPECT_THAT(Take(), ElementsAre("wake nowhere", "start Boot")); // its context started between the two
    Load("Gym");
    EXPECT_THAT(Take(), ElementsAre("wake Gym", "start Gym"));
    Load("Race");
    EXPECT_THAT(Take(), ElementsAre("wake Gym", "start Gym")); // it has none, and the gym's is the newest

    SceneObject& boot = *World::Find("Boot");
    AddIcon(boot);
    SceneObject& window = World::Create("Window", &boot);
    {
        // While the scope stands, what is added to the window takes the newest context, the gym's,
        // though the window lies under boot. The window keeps it afterwards, so the later row
        // wakes with Gym, too.
        const ViewScope scope(*Context::Newest());
        AddIcon(window);
        window.Add<Icon>();
    }
    AddIcon(window); // a row that the window makes later
    EXPECT_THAT(Take(), ElementsAre("wake Boot", "wake Gym", "wake Gym", "wake Gym"));
}

TEST_F(MediatedViewTest, ServicesAnswerUntilEverythingInTheSceneIsGone) {
    Load("Gym");
    Take();
    World::Current().Unload("Gym");
    Frames(1);
    // The icon goes before the root, and both still reach the place, so the context must outlast
    // their last calls.
    EXPECT_THAT(Take(), ElementsAre("destroyed Gym", "root with Gym"));
    EXPECT_EQ(Context::Newest(), nullptr);
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(MediatedViewTest, ADestructorMayUseServicesThatHaveEnded) {
    Load("Gym");
    SceneObject& gym = *World::Find("Gym");
    World::Create("Last", &gym).Add<Icon>();
    // One icon lies under the object with the context and this one beside it, so both ways to the
    // service are tried; hence two notes below.
    World::CreateIn(*gym.GetScene(), "Last").Add<Icon>();
    Take();
    World::Current().Unload("Gym");
    Frames(1);
    EXPECT_EQ(std::ranges::count(Take(), "freed Gym"), 2);
}

}
}
