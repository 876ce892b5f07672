/*
 * Checks how touches, mouse and wheel become notices to scene objects: what is hit, who hears of
 * it, when a drag takes the place of a click and which taps are refused for coming too soon. The
 * fixture puts a camera with a raycaster above the floor and offers helpers that queue input and
 * run the frames it needs. In many tests components write what they hear into one shared list,
 * which the test takes and compares; others watch buttons, lists, a slider and a field. Refusing a
 * tap depends on the taps and frames before it, so the pauses between taps matter.
 */
#include "engine/pointer/PointerSystem.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/files/Resources.h"
#include "engine/interface/InterfaceTest.h"
#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Field.h"
#include "engine/interface/widgets/Gauge.h"
#include "engine/interface/widgets/Scroll.h"
#include "engine/pointer/PointerTrigger.h"
#include "engine/pointer/Raycaster.h"

namespace engine {
namespace {

/*  Notes what it hears: "Wall click".  */
class Ear : public Component,
            public IPointerDown,
            public IPointerUp,
            public IPointerClick,
            public IPointerExit,
            public IDragMayBegin,
            public IDragBegin,
            public IDrag,
            public IDragEnd,
            public IDrop,
            public ICancel {
public:
    // One list for all ears keeps the order between different objects. Being static it outlives a
    // test, so the fixture's constructor empties it.
    static inline std::vector<std::string> heard;
    // The class implements every interface it lists, so this set alone decides, through Hears,
    // which notices the object takes and which pass it by.
    std::set<PointerNotice> ears;
    // Handed on when a drag may begin. With false the drag starts at the first movement, even of
    // one pixel.
    bool waitsForThreshold = true;

    bool Hears(PointerNotice notice) const override { return ears.contains(notice); }
    void Note(const char* what) const { heard.push_back(GetObject().Name() + " " + what); }
    void OnPointerDown(PointerData&) override { Note("down"); }
    void OnPointerUp(PointerData&) override { Note("up"); }
    void OnPointerClick(PointerData&) override { Note("click"); }
    void OnPointerExit(PointerData&) override { Note("exit"); }
    void OnDragMayBegin(PointerData& data) override {
        Note("may");
        data.useDragThreshold = waitsForThreshold;
    }
    void OnDragBegin(PointerData&) override { Note("begin"); }
    void OnDrag(PointerData&) override { Note("drag"); }
    void OnDragEnd(PointerData&) override { Note("end"); }
    void OnDrop(PointerData&) override { Note("drop"); }
    void OnCancel() override { Note("cancel"); }
};

using enum PointerNotice;
const std::set<PointerNotice> ofClicks{Down, Up, Click}, ofDrags{DragMayBegin, DragBegin, Drag, DragEnd};

/*  The camera looks straight down, so that a metre of the floor is 10 pixels, and (0, 0) is in the middle at (200,
    100).  */
class PointerSystemTest : public InterfaceTest {
protected:
    PointerSystemTest() {
        canvas.Get<Canvas>()->canvas.Set(std::nullopt); // it is that of the screen
        Register<Ear>("Test.Ear");
        Screen::Current().Set({.width = 400, .height = 200});
        SceneObject& object = World::Create("Camera");
        object.tag = "MainCamera";
        object.transform.SetPosition({0, 10, 0});
        object.transform.SetAngles({90, 0, 0});
        // Twenty metres of height on 200 pixels make the ten pixels to a metre that the tests
        // reckon with.
        object.Add<Camera>().height.Set(20);
        caster = &object.Add<Raycaster>();
        Ear::heard.clear();
    }

    // An edge of two metres is 20 pixels on the screen, so a box at the origin is hit around (200,
    // 100).
    static SceneObject& AddBox(const char* name, const Vector3& at, SceneObject* parent = nullptr) {
        SceneObject& object = World::Create(name, parent);
        object.transform.SetPosition(at);
        object.Add<Collider>().body.Set({.kind = ColliderShape::Kind::Box, .size = Vector3(2)});
        return object;
    }
    static Ear& AddEar(SceneObject& object, std::set<PointerNotice> ears) {
        Ear& ear = object.Add<Ear>();
        ear.ears = std::move(ears);
        return ear;
    }
    // Taking the list also empties it, so each expectation covers only what was heard since the
    // one before.
    static std::vector<std::string> Heard() { return std::exchange(Ear::heard, {}); }

    // The frame has run when this returns, so the notices of the press can be checked at once.
    // Move and Lift do the same.
    void Press(const Vector2& at) {
        input.Touch(7, at);
        Frames(1);
    }
    void Move(const Vector2& to) {
        input.MoveTouch(7, to);
        Frames(1);
    }
    void Lift() {
        input.LiftTouch(7);
        Frames(1);
    }
    // Press and release are queued together but shown in a frame each, hence two frames.
    void Tap(const Vector2& at) {
        input.Touch(7, at);
        input.LiftTouch(7);
        Frames(2);
    }

    PointerInput& input = PointerInput::Current();
    PointerSystem& pointers = PointerSystem::Current();
    Raycaster* caster;
};

TEST_F(PointerSystemTest, AfterACameraPanNothingIsClicked) {
    AddEar(AddBox("Visitor", {0, 0, 0}), ofClicks);
    Object pan; // as the game's camera does it
    // The first drag gesture switches the pointers off in the middle of the press, so the visitor
    // hears neither up nor click. The touchUp below switches them on again for the next tap.
    Gestures::Current().drag.Add(&pan, [this](const Gesture&) { pointers.SetEnabled(false); });
    Gestures::Current().touchUp.Add(&pan, [this](const Gesture&) { pointers.SetEnabled(true); });

    Press({200, 100});
    // Seven pixels are not yet a drag gesture, so the click comes through. The nine further down
    // are one, and going back to three does not undo it.
    Move({207, 100});
    Lift();
    EXPECT_THAT(Heard(), ElementsAre("Visitor down", "Visitor up", "Visitor click"));
    Press({200, 100});
    Move({209, 100});
    Move({203, 100});
    Lift();
    EXPECT_THAT(Heard(), ElementsAre("Visitor down"));
    Tap({200, 100});
    EXPECT_THAT(Heard(), ElementsAre("Visitor down", "Visitor up", "Visitor click"));
}

/*  A piece that is held for long follows the finger from then on.  */
class Piece : public Component, public IPointerDown, public IDrag {
public:
    // The wait starts with each press. Until it is over, OnDrag is called but moves nothing.
    void OnPointerDown(PointerData& data) override { StartRoutine(Wait(&data)); }
    void OnDrag(PointerData& data) override {
        if (!isHeld) return;
        // Taking off the grip keeps the piece from jumping to the finger, and adding a half before
        // floor rounds to the nearest cell. With a grip of 0.5, a finger at 3.2 gives floor(3.2) =
        // 3.
        const Vector3 cell = glm::floor(data.present.point - grip + 0.5f);
        GetTransform().SetPosition({cell.x, 0, cell.z});
    }

    bool isHeld = false;
    Vector3 grip{0};

private:
    // The handle keeps hold of the data of this press across the frames of the wait, so that the
    // routine can still read and change it afterwards.
    Routine Wait(Handle<PointerData> data) {
        co_await GameSeconds(1.6);
        isHeld = true;
        grip = data->press.point - GetTransform().Position();
        // The piece itself lies under the finger. With only layer 1 left the ray goes past it, and
        // the points OnDrag gets lie on the floor.
        data->press.caster->layers.Set({1u << 1}); // only the floor from now on
    }
};

TEST_F(PointerSystemTest, ALongPressHandsItsDataToADrag) {
    SceneObject& floor = AddBox("Floor", {0, -1, 0});
    floor.Get<Collider>()->body.Set({.kind = ColliderShape::Kind::Box, .size = {30, 1, 30}});
    floor.layer = 1;
    SceneObject& object = AddBox("Piece", {2, 0, 0});
    const Piece& piece = object.Add<Piece>();
    Press({225, 100});
    // At 60 frames a second 1.6 seconds are 96 frames, so the piece is still loose after 95 and
    // held two frames later.
    Frames(95);
    EXPECT_FALSE(piece.isHeld);
    Frames(2);
    ASSERT_TRUE(piece.isHeld);
    EXPECT_NEAR(piece.grip.x, 0.5f, 0.01f);
    std::set<float> places;
    // The finger goes from 2.5 to 5.5 metres in steps of 0.2. The piece may stand only on whole
    // cells, so the set ends up with 2, 3, 4 and 5 and no fraction.
    for (float x = 225; x <= 256; x += 2) {
        Move({x, 100});
        places.insert(object.transform.Position().x);
    }
    EXPECT_THAT(places, ElementsAre(2, 3, 4, 5));
}

TEST_F(PointerSystemTest, TheTopmostThatTakesSuchANoticeHearsIt) {
    // The group has no collider of its own: it can hear a click only when its child is hit and
    // does not take it.
    SceneObject& group = World::Create("Group");
    AddEar(group, {Click});
    SceneObject& box = AddBox("Box", {0, 0, 0}, &group);
    AddEar(box, {Down});
    SceneObject& high = AddBox("High", {0, 3, 0});
    AddEar(high, {Click});
    // The panel has two children over its whole area, a picture and a glass that lets touches
    // through, so these taps also show that neither keeps a click from the panel.
    const SceneObject& screen = Show(R"({"width": "*", "height": "*", "children": [
        {"name": "Panel", "at": "C", "width": 100, "height": 100, "touch": true, "components": [{"is": "Ear"}],
         "children": [{"name": "Picture", "width": "*", "height": "*"},
                      {"name": "Glass", "width": "*", "height": "*", "touch": "through", "surface": {"fill": "#fff"}}]}]})");
    SceneObject& panel = *screen.Child("Panel");
    panel.Get<Ear>()->ears = {Click};
    Frames(1);

    const auto tap = [this] {
        Tap({200, 100});
        return Heard();
    };
    panel.Get<Ear>()->ears = {};
    EXPECT_THAT(tap(), IsEmpty()) << "the interface lies over the world, clear as it is, and keeps what nobody takes";
    panel.Get<Ear>()->ears = {Click};
    EXPECT_THAT(tap(), ElementsAre("Panel click"));
    panel.SetActive(false);
    EXPECT_THAT(tap(), IsEmpty()) << "the second half of a double tap was meant for the panel";
    EXPECT_FALSE(pointers.WasLastPressIdle());
    // Waiting for a little over half a second ends the suspicion of a double tap, and the world
    // below hears taps again.
    Frames(32);
    EXPECT_THAT(tap(), ElementsAre("High click"));
    // With High out of the way the box is hit. Each notice looks for its own taker: the box takes
    // the down, and the click climbs to its parent.
    high.Get<Collider>()->SetEnabled(false);
    EXPECT_THAT(tap(), ElementsAre("Box down", "Group click"));
    // The mask leaves out layer 3, so the ray finds nothing. This press counts as idle, unlike the
    // refused tap above, which did not.
    box.layer = 3;
    caster->layers.Set({~(1u << 3)});
    EXPECT_THAT(tap(), IsEmpty());
    EXPECT_TRUE(pointers.WasLastPressIdle());
}

TEST_F(PointerSystemTest, SomebodyIsTappedThroughTheGapsOfAThing) {
    Model rack; // a metre wide, and open beyond its board
    // The bounds reach from x 0 to 4 but the triangles only to 1. The gap between the two is what
    // this test is about.
    rack.bounds = {{0, 0, -1}, {4, 2, 1}};
    rack.fine.vertices = {{.place = {0, 2, -1}}, {.place = {0, 2, 1}}, {.place = {1, 2, -1}}, {.place = {1, 2, 1}}};
    rack.fine.triangles = {0, 1, 2, 2, 1, 3};
    // The loader refers to the local rack, so the library is reset at the end of the test, before
    // the rack is gone.
    Resources::SetLibrary<Model>({[&rack](std::string_view) { return std::make_shared<Model>(rack); }, {}});
    SceneObject& thing = World::Create("Rack");
    thing.Add<ModelInstance>().recipe.Set("rack");
    thing.Add<Collider>();
    AddEar(thing, {Click});
    SceneObject& person = World::Create("Mia");
    person.transform.SetPosition({1, 0, 0});
    person.Add<Collider>().body.Set({.kind = ColliderShape::Kind::Capsule, .size = {0.8f, 1.7f, 0}});
    AddEar(person, {Click});
    // At 0.5 the board is hit. At 1.5 the finger is in the gap and Mia, who is seen there, goes
    // first. At 3 nobody is behind, so the bounds are enough for the rack.
    for (const float x : {0.5f, 1.5f, 3.0f}) Tap({200 + 10 * x, 100});
    EXPECT_THAT(Heard(), ElementsAre("Rack click", "Mia click", "Rack click"));

    // The press was on the board and the release, at x 1.4, is over the gap. The click stays with
    // the one that was pressed.
    Press({205, 100});
    Move({214, 100});
    Lift();
    EXPECT_THAT(Heard(), ElementsAre("Rack click")) << "the finger trembled to where Mia is seen";
    // A solid collider takes hits in its gaps too: the place where Mia was clicked before now
    // belongs to the rack.
    thing.Get<Collider>()->isSolid = true;
    Tap({215, 100});
    EXPECT_THAT(Heard(), ElementsAre("Rack click"));
    Resources::SetLibrary<Model>({});
}

TEST_F(PointerSystemTest, WhatIsScrolledOutOfSightIsNotHit) {
    const SceneObject& list = Show(R"({"width": "20%", "height": "20%", "scroll": "y", "children": [
        {"name": "Row", "size": 2000, "touch": true, "components": [{"is": "Ear"}]}]})");
    list.Child("Row")->Get<Ear>()->ears = {Click};
    Frames(1);
    // The list shows 80 by 40 pixels around the middle, and its row is far larger. As it scrolls
    // in y it cuts the row off above and below, so y 75 misses, but not at the sides, so x 245
    // hits.
    for (const auto& [pixel, clicks] : {std::pair(Vector2(200, 100), 1u), {{200, 75}, 0u}, {{245, 100}, 1u}}) {
        Tap(pixel);
        EXPECT_EQ(Heard().size(), clicks) << pixel.x << ", " << pixel.y;
    }
}

TEST_F(PointerSystemTest, TheWheelScrollsTheListUnderTheMouseUpToItsEnds) {
    // Each axis comes with the edge to read: what is hidden at the top for y, at the left for x.
    for (const auto& [axis, hidden] : {std::pair("y", &Edges::top), {"x", &Edges::left}}) {
        SceneObject& object = Show(Format(R"({{"width": "20%", "height": "20%", "scroll": "{0}", "children": [
            {{"at": "TL", "size": 2000, "touch": true}}]}})",
                                          axis));
        const Scroll& list = *object.Get<Scroll>();
        // The wheel must act on what was under the mouse when it turned, though the mouse has left
        // by the end of the frame. Sixty frames let the glide run out before the result is read.
        const auto turn = [&](Vector2 pixel, float notches) {
            PointerInput::Current().MoveMouse(pixel);
            PointerInput::Current().TurnWheel(notches);
            PointerInput::Current().MoveMouse(pixel + Vector2(200, 0)); // in the same frame
            Frames(60);
            return list.Hidden().*hidden;
        };
        Frames(1);
        // The mouse is beside the list here, so nothing scrolls. Over it, two notches hide 180,
        // and five the other way ask for more than there is and stop at 0.
        EXPECT_NEAR(turn({10, 10}, -1), 0, 1) << axis;
        EXPECT_NEAR(turn({200, 100}, -2), 180, 1) << axis;
        EXPECT_NEAR(turn({200, 100}, 5), 0, 1) << axis;
        object.Destroy();
    }
}

TEST_F(PointerSystemTest, WhoTakesADragTakesTheClick) {
    // The list has no collider and is reached only through its item, so the two share one press:
    // the list wants the drag and the item the click.
    SceneObject &list = World::Create("List"), &item = AddBox("Item", {0, 0, 0}, &list);
    AddEar(list, ofDrags);
    AddEar(item, {Up, Click, Exit});
    AddEar(AddBox("Goal", {5, 0, 0}), {Drop, Click});
    Press({200, 100});
    Move({205, 100});
    EXPECT_THAT(Heard(), ElementsAre("List may"));
    // Fifty pixels are a drag. The item hears its up at once, before the list begins, and no click
    // comes at the lift.
    Move({250, 100});
    EXPECT_THAT(Heard(), ElementsAre("Item exit", "Item up", "List begin", "List drag"));
    // The finger is over Goal, whose x of 5 is pixel 250. The drop is told before the end of the
    // drag, and Goal gets no click because it was not pressed.
    Lift();
    EXPECT_THAT(Heard(), ElementsAre("Goal drop", "List end"));

    list.Get<Ear>()->waitsForThreshold = false;
    Press({200, 100});
    // One pixel is enough without the threshold. The finger is still on the item, so it hears up
    // but no exit yet.
    Move({201, 100});
    EXPECT_THAT(Heard(), ElementsAre("List may", "Item up", "List begin", "List drag"));
    // Switching off ends the press on the spot, without a frame. That is why the later lift finds
    // nobody to tell.
    pointers.SetEnabled(false);
    EXPECT_THAT(Heard(), ElementsAre("Item exit", "List end")) << "nobody is left with a finger";
    pointers.SetEnabled(true);
    Lift();
    EXPECT_THAT(Heard(), IsEmpty());

    // What is dragged by itself is still clicked, and thresholds can be set.
    item.Get<Ear>()->ears = {Click, Drag};
    // Four pixels now make a drag, while five did not with the threshold in force before.
    pointers.SetDragThreshold(3);
    Press({200, 100});
    Move({204, 100});
    Lift();
    EXPECT_THAT(Heard(), ElementsAre("Item drag", "Item click"));
}

TEST_F(PointerSystemTest, NoticesAreRedirectedAndTakenByCode) {
    SceneObject &person = AddBox("Person", {0, 0, 0}), &bench = World::Create("Bench");
    Object code;
    bool isTaken = false;
    PointerTrigger& trigger = person.Add<PointerTrigger>();
    // Run passes the notice on to another object and returns whether somebody there took it. It is
    // false as long as the bench has no ear.
    trigger.click.Add(&code, [&](PointerData& data) { isTaken = PointerSystem::Run<IPointerClick>(bench, data); });
    Tap({200, 100});
    EXPECT_FALSE(isTaken);
    AddEar(bench, {Click});
    Tap({200, 100});
    EXPECT_TRUE(isTaken);
    EXPECT_THAT(Heard(), ElementsAre("Bench click"));
    // Without this the trigger would still pass clicks on to the bench.
    trigger.Clear();
    AddEar(person, {Cancel});
    // Cancel goes to the selected object, with no finger involved. The key press is then used up:
    // nobody sees it go down any more in that frame.
    pointers.Select(&person);
    Keyboard::Current().Press(Key::Escape);
    Frames(1);
    EXPECT_THAT(Heard(), ElementsAre("Person cancel"));
    EXPECT_FALSE(Keyboard::Current().WentDown("Cancel"));
}

TEST_F(PointerSystemTest, OneFaultyHandlerStopsNoOther) {
    SceneObject& box = AddBox("Box", {0, 0, 0});
    Object code;
    // The trigger is added before the ear, and its exception must not keep the ear from its click.
    // It ends in the log with the names of the component and the object.
    box.Add<PointerTrigger>().click.Add(&code, [](PointerData&) { throw std::runtime_error("broken"); });
    AddEar(box, {Click});
    Tap({200, 100});
    EXPECT_THAT(Heard(), ElementsAre("Box click"));
    EXPECT_THAT(log.lines, ElementsAre("[Pointer] engine.PointerTrigger on Box failed: broken"));
}

TEST_F(PointerSystemTest, ADoubleTapPressesNoButtonThatHasComeUpUnderIt) {
    // Both buttons lie on the same place. What a quick second tap would press is the menu, which
    // shows once Close has gone or the house has been clicked.
    const SceneObject& screen = Show(R"({"width": "*", "height": "*", "children": [
        {"name": "Menu", "at": "C", "width": 100, "height": 100, "button": true},
        {"name": "Close", "at": "C", "width": 100, "height": 100, "button": true}]})");
    SceneObject &menu = *screen.Child("Menu"), &close = *screen.Child("Close");
    int pressed = 0;
    Object code;
    AddBox("House", {0, 0, 0}).Add<PointerTrigger>().click.Add(&code, [&menu](auto&) { menu.SetActive(true); });
    close.Get<Button>()->press.Add(&code, [&close] { close.SetActive(false); });
    menu.Get<Button>()->press.Add(&code, [&pressed] { ++pressed; });
    // In the first round the first tap closes the panel above the menu, in the second it clicks
    // the house, which brings the menu up. The rest must go alike.
    for (const bool isPanelUp : {true, false}) {
        menu.SetActive(isPanelUp);
        close.SetActive(isPanelUp);
        Frames(60);
        pressed = 0;
        // Each pair is the pause after a tap and the presses counted by then. A refused tap starts
        // the waiting anew: the fourth comes over 50 frames after the first and is still refused.
        // Only after a pause of 35 frames does the fifth count, and from then on the sixth, soon
        // after, does too.
        for (const auto& [pause, pressedThen] : {std::pair(10, 0), {20, 0}, {20, 0}, {35, 0}, {5, 1}, {5, 2}}) {
            Tap({200, 100});
            Frames(pause);
            EXPECT_EQ(pressed, pressedThen) << isPanelUp;
        }
    }

    menu.SetActive(false);
    Frames(60);
    pressed = 0;
    // A slower tap on the house, held for 15 frames, brings the menu up as well. The jump of the
    // clock after it must not pass for a pause between the taps.
    Press({200, 100});
    Frames(15);
    Lift();
    time->Move(1); // what it opens takes long to come up
    Tap({200, 100});
    EXPECT_EQ(pressed, 0);
}

TEST_F(PointerSystemTest, AHastyTapBuysNothingThatHasComeUpInItsPlace) {
    const SceneObject& screen = Show(R"({"width": "*", "height": "*", "children": [
        {"name": "Buy", "at": "C", "width": 300, "height": 100, "button": true},
        {"name": "Skip", "at": "C", "width": 300, "height": 100, "button": true, "spends": true},
        {"name": "Far", "at": "TL", "width": 40, "height": 40, "button": true}]})");
    int bought = 0;
    Object code;
    SceneObject& skip = *screen.Child("Skip");
    skip.Get<Button>()->press.Add(&code, [&bought] { ++bought; });
    // The second place is ten pixels to the side and four up, since a finger does not come down on
    // the same pixel twice. The third lies on the button in the corner.
    const Vector2 here(200, 100), besideIt(210, 104), far(5, 195);
    // Each row gives the place of the tap before Skip appears, the pauses before the further taps,
    // and how many of these may buy. Seven taps 20 frames apart buy nothing although over 120
    // frames go by. With pauses of 60 the first is refused and the second buys, and after 95
    // frames one tap is enough.
    const struct {
        const char* name;
        Vector2 first;
        std::vector<int> pauses; /* frames before each further tap */
        int bought;
    } rows[] = {{"the second half of a double tap", here, {10}, 0},
                {"a second tap a second later", here, {60}, 0},
                {"once he has seen it", here, {95}, 1},
                {"who goes on tapping has not looked", here, {20, 20, 20, 20, 20, 20}, 0},
                {"one who taps each second gets on", here, {60, 60}, 1},
                {"after a tap elsewhere", far, {10}, 1},
                {"after one on another end of the same button", {300, 100}, {10}, 1}};
    for (const auto& row : rows) {
        SCOPED_TRACE(row.name);
        bought = 0;
        skip.SetActive(false);
        // Long enough for the taps of the row before to have no say in this one.
        Frames(120);
        Tap(row.first);
        // Shown only after the first tap, which has therefore met what lies under it.
        skip.SetActive(true);
        for (const int pause : row.pauses) {
            Frames(pause);
            Tap(besideIt);
        }
        EXPECT_EQ(bought, row.bought);
    }

    bought = 0;
    skip.SetActive(false);
    Tap(here);
    skip.SetActive(true);
    time->Move(3); // the program has hung, and takes what was tapped in the meantime
    Tap(besideIt);
    EXPECT_EQ(bought, 0);
}

TEST_F(PointerSystemTest, FingersUseTheWidgets) {
    Screen::Current().Set({.width = 1120, .height = 720}); // a unit is a pixel
    const SceneObject& screen = Show(R"({"width": "*", "height": "*", "children": [
        {"name": "List", "scroll": "y", "at": "TL", "width": 200, "height": 100, "children": [{"name": "Viewport",
            "width": "*", "height": "*", "children": [{"name": "Content", "at": "TL", "width": 200, "height": 400,
            "children": [{"name": "Buy", "at": "TL", "width": 200, "height": 50, "button": true}]}]}]},
        {"name": "Volume", "slider": 0, "at": "BL", "width": 200, "height": 20},
        {"name": "Name", "field": "Ana", "at": "BR", "width": 200, "height": 20}]})");
    const SceneObject& list = *screen.Child("List");
    int presses = 0;
    Object code;
    list.GetBelow<Button>()->press.Add(&code, [&presses] { ++presses; });
    Frames(2);

    // The y axis points up, so the list at the top covers 620 to 720, and its button the upper 50
    // of these.
    Tap({100, 700});
    EXPECT_EQ(presses, 1);
    Press({100, 700});
    EXPECT_TRUE(list.GetBelow<Button>()->IsHeld());
    // Thirty pixels turn the press into a scroll. The button lets go without being pressed, so the
    // count stays at one after the lift.
    Move({100, 730});
    EXPECT_FALSE(list.GetBelow<Button>()->IsHeld());
    Move({100, 790});
    Lift();
    EXPECT_EQ(presses, 1);
    // Content of 400 in a view of 100 leaves 300 to scroll. The finger went up by 90, so 210 of
    // 300 remain, which is 0.7, with 1 for the top.
    EXPECT_NEAR(list.Get<Scroll>()->Scrolled().y, 0.7f, 0.05f);

    // The slider is 200 wide, so pixel 50 is a quarter of it.
    Press({50, 10});
    EXPECT_NEAR(screen.Child("Volume")->Get<Slider>()->GetValue(), 0.25f, 0.01f);
    Move({53, 10});
    // The finger is now well above the slider, but the drag still belongs to it and only the x of
    // 150 counts.
    Move({150, 60});
    EXPECT_NEAR(screen.Child("Volume")->Get<Slider>()->GetValue(), 0.75f, 0.01f);
    Lift();

    Field& field = *screen.Child("Name")->Get<Field>();
    Tap({1000, 10});
    Keyboard& keyboard = Keyboard::Current();
    keyboard.Press(Key::Backspace);
    keyboard.Type("é");
    Frames(1);
    EXPECT_EQ(field.GetText(), "Ana");
    // A tap on an empty place takes the field out of editing.
    Tap({500, 300});
    EXPECT_FALSE(field.IsEdited());
}

}
}
