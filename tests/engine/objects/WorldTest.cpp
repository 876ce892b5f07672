/*
 * Checks the life of scene objects and their components: when notices come, what lookups, walks
 * and handles see after a change, and how copies, scenes and parents behave. Recorders write their
 * notices to the shared notes, stamped with the frame. A test changes the world, moves it on with
 * Frames and compares what Take hands out; Take also empties the notes, so the order of Frames and
 * Take decides which notices a check sees. The numbers in the expected strings count frames from
 * the start of the test.
 */
#include "engine/Notes.h"

#include "engine/interface/Rectangle.h"
#include "engine/objects/Setting.h"

namespace engine {
namespace {

/*  Notes every notice that it gets, with the frame.  */
class Recorder : public Component {
public:
    Setting<std::string> name{this, "name"};
    // Runs inside the notice, so a test can change the world or throw at exactly that moment.
    std::function<void(const std::string&)> also;

private:
    // The note is written before the extra step runs, so it stands even if that step throws. With
    // the name "good " in frame 2, an update is noted as "good update2", while the extra step gets
    // the bare "update".
    void Note(const std::string& notice) {
        notes.push_back(name() + notice + std::to_string(Clock::Current().Frame()));
        if (also) also(notice);
    }
    void OnWake() override { Note("wake"); }
    void OnEnabled() override { Note("enabled"); }
    void OnStart() override { Note("start"); }
    void OnUpdate() override { Note("update"); }
    void OnLateUpdate() override { Note("late"); }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override { Note("destroyed"); }
};

using WorldTest = NotingTest;

// Waking and enabling happen within Add, still in frame 0, while the start waits for the next
// frame and comes just before the first update. Switching off and on again brings no second start.
TEST_F(WorldTest, NoticesComeInTheirOrder) {
    SceneObject& object = World::Create("Lamp");
    Recorder& recorder = object.Add<Recorder>();
    EXPECT_THAT(Take(), ElementsAre("wake0", "enabled0"));
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("start1", "update1", "late1"));
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_THAT(Take(), ElementsAre("disabled1", "enabled1"));
    recorder.SetEnabled(false);
    // This is frame 2, and the component is off, so neither an update nor a late update may show
    // up below.
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("disabled1"));
    recorder.SetEnabled(true);
    object.Destroy();
    // Destroying twice must count once. The notices of the end wait for frame 3, where they
    // replace the update, and frame 4 adds nothing.
    object.Destroy();
    EXPECT_THAT(Take(), ElementsAre("enabled2"));
    Frames(2);
    EXPECT_THAT(Take(), ElementsAre("disabled3", "destroyed3"));
}

// The newcomer wakes inside Add, so its notes precede "made". It gets its start and late update
// still in frame 2, but the running round of updates passes it over, so its first update is in
// frame 3.
TEST_F(WorldTest, WhatIsMadeWhileOthersUpdateStartsInTheSameFrameAndJoinsInTheNext) {
    class Maker : public Component {
        void OnUpdate() override {
            // Lets just one of the three frames make an object; otherwise the notes of several
            // newcomers would mix.
            if (Clock::Current().Frame() != 2) return;
            World::Create("New").Add<Recorder>();
            notes.push_back("made");
        }
    };
    World::Create("Maker").Add<Maker>();
    Frames(3);
    EXPECT_THAT(Take(), ElementsAre("wake2", "enabled2", "made", "start2", "late2", "update3", "late3"));
}

// A component under an inactive parent is not even woken. The wake comes with the first switching
// on and is not repeated, while the start waits until a frame finds the object active.
TEST_F(WorldTest, AnInactiveObjectSleepsUntilItIsSwitchedOn) {
    SceneObject& parent = World::Create("Window");
    parent.SetActive(false);
    World::Create("Panel", &parent).Add<Recorder>();
    Frames(1);
    EXPECT_THAT(Take(), IsEmpty());
    parent.SetActive(true);
    // Switched off before any frame has passed, so the start is still owed. Frame 2 goes by
    // asleep, and the start comes in frame 3.
    parent.SetActive(false);
    EXPECT_THAT(Take(), ElementsAre("wake1", "enabled1", "disabled1"));
    Frames(1);
    parent.SetActive(true);
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("enabled2", "start3", "update3", "late3"));
}

// After Destroy an object lives on until the next frame, but lookups from outside must already
// pass it over. During its own last notice its handles and children work once more.
TEST_F(WorldTest, TheDestroyedIsGoneForOthersAndWholeForItself) {
    SceneObject& room = World::Create("Room");
    SceneObject& old = World::Create("Sign", &room);
    World::Create("Screw", &old);
    Recorder& recorder = old.Add<Recorder>();
    const Handle<SceneObject> kept = &old;
    const Handle<Recorder> keptRecorder = &recorder;
    recorder.also = [&](const std::string& notice) {
        // Both handles were taken before the end and read as empty right after Destroy, yet here
        // they must lead to the object again. "whole" follows "destroyed1" because the recorder
        // notes first and then calls this.
        if (notice == "destroyed") notes.push_back(kept->Child("Screw") && keptRecorder ? "whole" : "broken");
    };
    old.Destroy();
    // Takes the same name and parent while the old sign still awaits its end, so a lookup that
    // counted the old one would return the wrong object or two children.
    SceneObject& fresh = World::Create("Sign", &room);
    EXPECT_EQ(room.Child("Sign"), &fresh);
    EXPECT_EQ(World::Find("Sign"), &fresh);
    EXPECT_EQ(room.Children().size(), 1u);
    EXPECT_FALSE(kept);
    EXPECT_THROW(kept->Name(), GoneError);
    // Drops the notes of waking and enabling from frame 0.
    Take();
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("disabled1", "destroyed1", "whole"));
}

TEST_F(WorldTest, UsingWhatIsNotFoundIsAnErrorThatNamesItsPlace) {
    SceneObject& room = World::Create("Room");
    SceneObject& sign = World::Create("Sign", &room);
    // Each use goes through a lookup that finds nothing. The text beside it is the part of the
    // message that tells what was sought and where, with the path from the root; a search of the
    // whole world has no place to name.
    const std::pair<std::function<void()>, std::string_view> cases[] = {
        {[&] { sign.Get<Recorder>()->SetEnabled(false); }, "Recorder of Room/Sign"},
        {[&] { room.GetBelow<Recorder>()->SetEnabled(false); }, "Recorder of Room"},
        {[&] { sign.GetRectangle()->LayOutNow(); }, "Rectangle of Room/Sign"},
        {[&] { room.Child("Sign/Screw")->Destroy(); }, "the child of Room"},
        {[] { World::FindFirst<Recorder>()->SetEnabled(false); }, "Recorder"},
    };
    for (const auto& [use, missing] : cases) {
        // Stays empty if nothing is thrown, and then the check below fails too.
        std::string said;
        try {
            use();
        } catch (const GoneError& error) { said = error.what(); }
        EXPECT_THAT(said, HasSubstr(missing));
    }
}

// Destructors run while a whole tree is being freed, so a search from inside one must not return
// parts that are already gone.
TEST_F(WorldTest, ADestructorThatLooksAroundFindsNothingThatIsFreed) {
    class Curious : public Component {
    public:
        ~Curious() override {
            const SceneObject& object = GetObject();
            notes.push_back(Format("{0}: {1} children, {2}", object.Name(), object.Children().size(),
                                   object.GetBelow<Recorder>(Among::All) ? "a recorder" : "no recorder"));
        }
    };
    SceneObject& room = World::Create("Room");
    for (const char* name : {"Sign", "Door"}) World::Create(name, &room).Add<Recorder>();
    room.Add<Recorder>();
    room.Add<Curious>();
    // Index 1 is the door, as children keep the order in which they were made.
    room.Children()[1]->Add<Curious>();
    room.Destroy();
    Take();
    Frames(1);
    // The recorders' own notices are among the notes as well, and the order of the two lines is
    // left open, so only their presence is checked.
    EXPECT_THAT(Take(), testing::IsSupersetOf({"Door: 0 children, no recorder", "Room: 0 children, no recorder"}));
}

// A walk over the children must meet each of the first four at most once, skip those that have
// left and not go on to newcomers.
TEST_F(WorldTest, ChildrenCanBeChangedWhileTheyAreWalked) {
    SceneObject& elsewhere = World::Create("Elsewhere");
    // Each case holds the change made at every step, the names met and the number of children
    // left. When each step removes the last child, a removes d and b removes c, so "ab" is met and
    // 2 are left. When each adds one, the four new ones are not met, but 8 are left.
    const struct {
        std::function<void(SceneObject& child)> change;
        std::string_view met;
        size_t left;
    } cases[] = {
        {[](SceneObject& child) { child.Destroy(); }, "abcd", 0},
        {[&](SceneObject& child) { child.SetParent(&elsewhere); }, "abcd", 0},
        {[](SceneObject& child) { child.MoveLast(); }, "abcd", 4},
        {[](SceneObject& child) { World::Create("new", child.Parent()); }, "abcd", 8},
        {[](SceneObject& child) { child.Parent()->Children().back()->Destroy(); }, "ab", 2},
        {[&](SceneObject& child) { child.Parent()->Children().back()->SetParent(&elsewhere); }, "ab", 2},
    };
    for (const auto& [change, expected, left] : cases) {
        SceneObject& parent = World::Create("Parent");
        for (const char* name : {"a", "b", "c", "d"}) World::Create(name, &parent);
        std::string met;
        for (SceneObject* child : parent.Children()) {
            met += child->Name();
            change(*child);
        }
        EXPECT_EQ(met, expected);
        EXPECT_EQ(parent.Children().size(), left);
    }
}

// Unlike the walk over children, this one does reach newcomers: four components that each add one
// give "abcd++++".
TEST_F(WorldTest, ComponentsCanBeChangedWhileTheyAreWalked) {
    const std::pair<std::function<void(Recorder&)>, std::string_view> cases[] = {
        {[](Recorder& each) { each.Destroy(); }, "abcd"},
        {[](Recorder& each) { each.GetObject().Components().Last()->Destroy(); }, "ab"},
        {[](Recorder& each) {
             // Newcomers are walked too, so without this check each would add another and the walk
             // would not end.
             if (each.name() != "+") each.GetObject().Add<Recorder>().name.Set("+");
         },
         "abcd++++"},
    };
    for (const auto& [change, expected] : cases) {
        SceneObject& lamp = World::Create("Lamp");
        for (const char* name : {"a", "b", "c", "d"}) lamp.Add<Recorder>().name.Set(name);
        std::string met;
        lamp.Each<Recorder>([&](Recorder& each) {
            met += each.name();
            change(each);
        });
        EXPECT_EQ(met, expected);
    }
}

// Makes or fetches an object during the last notice of a dying one. Whatever hangs under the dying
// object or lies in its scene has ended from the start, and a component added to it must vanish
// along with it.
TEST_F(WorldTest, ANewcomerEndsWithItsParentOrScene) {
    struct Empty : SceneBuilder {
        float Build(Scene&) override { return 1; }
    };
    World& world = World::Current();
    // Gives an empty scene for whatever name is asked, so the objects in it are those the test
    // makes.
    world.SetSceneSource([](std::string_view) { return std::make_unique<Empty>(); });
    const std::function<SceneObject&(SceneObject & dying)> cases[] = {
        [](SceneObject& dying) -> SceneObject& { return World::Create("Child", &dying); },
        [](SceneObject& dying) -> SceneObject& { return World::Copy(*World::Find("Lamp"), &dying); },
        [](SceneObject&) -> SceneObject& { return World::Create("In the ending scene"); },
        [](SceneObject& dying) -> SceneObject& {
            SceneObject& lamp = *World::Find("Lamp");
            lamp.SetParent(&dying);
            return lamp;
        },
        [](SceneObject&) -> SceneObject& { return *World::Find("Lamp"); },
    };
    for (const auto& make : cases) {
        const size_t before = World::CountObjects();
        world.Load("Gym");
        world.Load("Street");
        Frames(1);
        // Dying is made in the active scene and so ends with Gym. The lamp is put in Street by
        // name and outlives Gym unless a case moves it.
        world.SetActiveScene(*world.FindScene("Gym"));
        World::CreateIn(*world.FindScene("Street"), "Lamp").Add<Recorder>();
        SceneObject& dying = World::Create("Dying");
        Handle<Recorder> newcomer;
        // Holds references to variables of this pass, so it has to run before the pass is over;
        // the frames after the unloading see to that.
        dying.Add<Recorder>().also = [&](const std::string& notice) {
            if (notice != "destroyed") return;
            SceneObject& made = make(dying);
            // The loop variable refers into the array, so its address tells the cases apart. Only
            // the last returns the lamp untouched in Street, which has not ended yet.
            EXPECT_EQ(made.HasEnded(), &make != &cases[4]);
            newcomer = &made.Add<Recorder>();
            world.Unload("Street");
        };
        world.Unload("Gym");
        Frames(2);
        EXPECT_FALSE(newcomer);
        // Equal counts show that neither the newcomers nor the lamp were left behind.
        EXPECT_EQ(World::CountObjects(), before);
        EXPECT_THAT(world.LoadedScenes(), IsEmpty());
    }
    EXPECT_THAT(log.lines, IsEmpty());
}

// The room at x 10 and the local x of 1 give 11, so the parent's place must still count during the
// last notice.
TEST_F(WorldTest, TheDestroyedKeepsItsPlaceInTheWorld) {
    SceneObject& room = World::Create("Room");
    SceneObject& coin = World::Create("Coin", &room);
    room.transform.SetPosition({10, 0, 0});
    coin.transform.SetLocalPosition({1, 0, 0});
    Vector3 lastPlace(0);
    coin.Add<Recorder>().also = [&](const std::string& notice) {
        if (notice == "destroyed") lastPlace = coin.transform.Position();
    };
    coin.Destroy();
    Frames(1);
    EXPECT_EQ(lastPlace, Vector3(11, 0, 0));
}

// The lamp is switched on again from within its own switching off. Both its component and the one
// on its child must end up on, not just the part that had already been told.
TEST_F(WorldTest, AnObjectThatSwitchesItselfOnAgainIsWhollyOn) {
    SceneObject& lamp = World::Create("Lamp");
    Recorder &first = lamp.Add<Recorder>(), &second = World::Create("Bulb", &lamp).Add<Recorder>();
    first.also = [&lamp](const std::string& notice) {
        if (notice == "disabled") lamp.SetActive(true);
    };
    lamp.SetActive(false);
    EXPECT_TRUE(first.Acts());
    EXPECT_TRUE(second.Acts());
}

// Has one setting for each kind of value a copy must handle: a handle, a list of handles and a
// plain number. The default length of 2 differs from the 5 set later, so a copy that lost the
// value would show.
class Link : public Component {
public:
    Setting<Handle<SceneObject>> inner{this, "inner"};
    Setting<std::vector<Handle<Link>>> others{this, "others"};
    Setting<float> length{this, "length", 2};
};

// Handles that point into the copied tree must lead to the matching parts of the copy, while
// handles to things outside stay as they are.
TEST_F(WorldTest, CopiesReferToThemselves) {
    SceneObject& outside = World::Create("Outside");
    const std::unique_ptr<SceneObject> tree = World::CreateTemplate("Tree");
    SceneObject& branch = *new SceneObject("Branch");
    branch.SetParent(tree.get(), KeepPlace::Local);
    Link& root = tree->Add<Link>();
    Link& end = branch.Add<Link>();
    root.inner.Set(&branch);
    // One target lies inside the tree and one outside, so both rules are tested within a single
    // list.
    root.others.Set({&end, &outside.Add<Link>()});
    end.length.Set(5);
    tree->transform.SetLocalPosition({1, 2, 3});
    EXPECT_EQ(World::Find("Tree"), nullptr);
    // Only the link on the outside object counts, since a template is not part of the world.
    EXPECT_EQ(World::FindAll<Link>().size(), 1u);

    SceneObject& copy = World::Copy(*tree);
    const Link& copied = *copy.Get<Link>();
    EXPECT_EQ(copy.Name(), "Tree(Clone)");
    EXPECT_EQ(copy.transform.Position(), Vector3(1, 2, 3));
    EXPECT_EQ(copied.inner().Get(), copy.Child("Branch"));
    EXPECT_EQ(copied.others()[0].Get(), copy.Child("Branch")->Get<Link>());
    EXPECT_EQ(copied.others()[0]->length(), 5);
    EXPECT_EQ(copied.others()[1].Get(), outside.Get<Link>());
    EXPECT_THAT(World::FindAll<Link>(), ElementsAre(outside.Get<Link>(), copy.Get<Link>(), copied.others()[0].Get()));
}

// Builds the owner second but lets it wake first, so the order of the notices cannot come from the
// order of making. The names are set after Add and still appear in the wake notes, so waking has
// to wait until the building is over.
class TwoObjects : public SceneBuilder {
    float Build(Scene& scene) override {
        World::CreateIn(scene, "First").Add<Recorder>().name.Set("first ");
        class Owner : public Recorder {
            bool WakesFirst() const override { return true; }
        };
        World::CreateIn(scene, "Owner").Add<Owner>().name.Set("owner ");
        return 1;
    }
};

TEST_F(WorldTest, AScenesOwnerComesFirstAndGoesLast) {
    World::Current().SetSceneSource(
        [](std::string_view name) { return name == "Gym" ? std::make_unique<TwoObjects>() : nullptr; });
    // With false the load is held back: ten frames pass without a notice until it is allowed, and
    // then everything from wake to late update falls in frame 11.
    const Shared<SceneWork> load = World::Current().Load("Gym", false);
    Frames(10);
    EXPECT_FALSE(load->IsDone());
    EXPECT_THAT(Take(), IsEmpty());
    load->SetAllowed(true);
    Frames(1);
    EXPECT_TRUE(load->IsDone());
    EXPECT_THAT(Take(),
                ElementsAre("owner wake11", "owner enabled11", "first wake11", "first enabled11", "owner start11",
                            "first start11", "owner update11", "first update11", "owner late11", "first late11"));
    const Shared<SceneWork> unload = World::Current().Unload("Gym");
    Frames(1);
    Take();
    // After one frame the objects can no longer be found, but the work is done only after the
    // second.
    EXPECT_FALSE(unload->IsDone());
    EXPECT_EQ(World::Find("First"), nullptr);
    Frames(1);
    EXPECT_TRUE(unload->IsDone());
    // The source returns null for this name. The work must then count as done at once, with a line
    // in the log, so that nobody waits for it forever.
    EXPECT_TRUE(World::Current().Load("Nowhere")->IsDone());
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("no scene Nowhere")));
}

// When a tree wakes, the first component to be told must already find the others, even though
// their own turn is still to come.
TEST_F(WorldTest, WhatWakesTogetherIsFoundByTheFirstOfThem) {
    SceneObject& room = World::Create("Room");
    room.SetActive(false);
    Recorder& first = room.Add<Recorder>();
    Link& later = World::Create("Later", &room).Add<Link>();
    Link& doomed = World::Create("Doomed", &room).Add<Link>();
    first.also = [&](const std::string& notice) {
        if (notice != "wake") return;
        EXPECT_THAT(World::FindAll<Link>(), ElementsAre(&later, &doomed));
        // Ends an object in the middle of the waking it belongs to. Switching the room off and on
        // afterwards must not bring it back.
        doomed.GetObject().Destroy();
    };
    room.SetActive(true);
    room.SetActive(false);
    room.SetActive(true);
    Frames(1);
    EXPECT_THAT(World::FindAll<Link>(), ElementsAre(&later));
}

// Bad throws in both frames, after its note is written. It still gets its late update, and Good
// misses nothing.
TEST_F(WorldTest, AnErrorInOneNoticeLeavesTheOthersRunning) {
    World::Create("Bad").Add<Recorder>().also = [](const std::string& notice) {
        if (notice == "update") throw std::runtime_error("oh no");
    };
    World::Create("Good").Add<Recorder>().name.Set("good ");
    Frames(1);
    Take();
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("update2", "good update2", "late2", "good late2"));
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("Recorder.OnUpdate on Bad failed: oh no"), HasSubstr("oh no")));
}

// By default a new parent leaves the place in the world alone; with KeepPlace::Local the local
// numbers stay and the place in the world follows.
TEST_F(WorldTest, ChangingTheParentKeepsThePlaceInTheWorldOrInTheParent) {
    SceneObject& turned = World::Create("Turned");
    turned.transform.SetPosition({10, 0, 0});
    turned.transform.SetYaw(90);
    SceneObject& child = World::Create("Child");
    child.transform.SetPosition({1, 0, 0});
    child.SetParent(&turned);
    EXPECT_NEAR(child.transform.Position().x, 1, 1e-5);
    EXPECT_NEAR(child.transform.Angles().y, 0, 1e-3);
    child.transform.SetLocalPosition({0, 0, 2});
    EXPECT_NEAR(child.transform.Position().x, 12, 1e-5); // a yaw of 90° turns +z to +x
    child.SetParent(nullptr, KeepPlace::Local);
    // The local place is taken over unchanged, so it can be compared exactly, unlike the values
    // above that went through the parent's turn.
    EXPECT_EQ(child.transform.Position(), Vector3(0, 0, 2));
    EXPECT_EQ(turned.transform.Yaw(), 90);
    EXPECT_THROW(turned.SetParent(&turned), std::logic_error);
}

}
}
