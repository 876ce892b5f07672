/*
 * Checks in which order interaction events reach chains and handlers, and how changes of the
 * selection are announced. Personas, listeners and conditions append short marks to one shared
 * string, and a test compares that string with the expected order. Heard sends an event through
 * the hub and empties the string, so marks left by a selection made earlier have to be cleared
 * first.
 */
#include "engine/container/Context.h"
#include "game/ui/input/InteractionHub.h"
#include "game/ui/input/Selector.h"

namespace Quillfen::Liftora {
namespace {

std::string notes;

struct PersonaKind {};
class Persona : public Object, public ISelectable {
public:
    explicit Persona(char name)
        : name(name) {}
    TypeKey SelectionType() const override { return KeyOf<PersonaKind>(); }
    // Told directly, a persona writes its name, the sign and a blank, as in "A+ ". The signal's
    // marks stand in brackets, so the two can be told apart.
    void OnChangeSelection(bool isSelectedNow) override { notes += {name, isSelectedNow ? '+' : '-', ' '}; }
    const char name;
};

class Tap : public IInteractionEvent {};
class DoubleTap : public Tap {};
class Swipe : public IInteractionEvent {};

class Listener : public Object {
public:
    explicit Listener(char name, bool passesOn = true)
        : name_(name)
        , passesOn_(passesOn) {}
    bool OnTap(const Tap&) {
        notes += name_;
        // Emptied before it is called, so the action runs once even if it causes another tap.
        if (also) std::exchange(also, {})();
        return passesOn_;
    }
    bool OnSwipe(const Swipe&) {
        notes += '~';
        return false;
    }
    std::function<void()> also; /* once */

private:
    char name_;
    bool passesOn_;
};

class InteractionTest : public testing::Test {
protected:
    Context gym;
    // The comma expression makes the bindings before the first Get. The members are initialised in
    // the order they are declared, so gym must stay above hub, and hub above selector.
    InteractionHub& hub =
        (gym.BindEach<Signals::SelectableSelectionChanged, Selector, InteractionHub>(), gym.Get<InteractionHub>());
    Selector& selector = gym.Get<Selector>();
    Persona ann{'A'}, bob{'B'};

    InteractionTest() { notes.clear(); }
    std::string Heard(const IInteractionEvent& event = Tap()) {
        hub.ReceiveEvent(event);
        return std::exchange(notes, "");
    }
};

TEST_F(InteractionTest, AChainRunsFirstAndConditionsGateHandlers) {
    InteractionChainFor<Persona> chain;
    for (const char name : {'1', '2', '3'})
        chain.AddToTop({&chain, [name](const ClickInteractionEvent<Persona>&) { return notes += name, name != '2'; }});
    hub.AddInteractionChain(&chain);
    // The last handler added to the top runs first. 3 passes the event on, 2 returns false and
    // ends it, and 1 is not reached.
    EXPECT_EQ(Heard(ClickInteractionEvent<Persona>(&ann)), "32");

    Listener listener('a');
    bool isOpen = false;
    hub.AddHandler(&listener, &Listener::OnTap, {.when = {[&] { return notes += '?', isOpen; }}});
    // The condition is not even asked for an event of another type, or a question mark would show.
    EXPECT_EQ(Heard(Swipe()), "");
    EXPECT_EQ(Heard(), "?");
    isOpen = true;
    EXPECT_EQ(Heard(), "?a");
}

TEST_F(InteractionTest, TheFirstOneThatDealsWithATapEndsIt) {
    Listener a('a'), b('b'), c('c'), last('z', false), never('!');
    hub.AddHandler(&a, &Listener::OnTap);
    hub.AddHandler(&b, &Listener::OnTap);
    hub.AddHandler(&c, &Listener::OnTap, {.priority = 20});
    hub.AddHandler(&c, &Listener::OnSwipe, {.priority = 50});
    // It returns false and so ends the tap before priority 4. The handlers of a and b, added
    // without a priority, run between 20 and 5 in the order they were added.
    hub.AddHandler(&last, &Listener::OnTap, {.priority = 5});
    hub.AddHandler(&never, &Listener::OnTap, {.priority = 4});
    EXPECT_EQ(Heard(), "cabz");
    // A derived event reaches the handlers of its base type.
    EXPECT_EQ(Heard(DoubleTap()), "cabz");
    EXPECT_EQ(Heard(Swipe()), "~");

    // Changes made during a tap count for that same tap: a is heard once at its new priority, and
    // b, which has ended, not at all.
    c.also = [&] {
        hub.RemoveHandler(&a, &Listener::OnTap);
        hub.AddHandler(&a, &Listener::OnTap, {.priority = 7});
        b.End();
    };
    EXPECT_EQ(Heard(), "caz");
    EXPECT_EQ(Heard(), "caz");
    hub.RemoveHandler(&a, &Listener::OnTap);
    EXPECT_EQ(Heard(), "cz");
}

TEST_F(InteractionTest, SomeDealOnlyWithTapsWhileSomethingIsSelected) {
    Listener a('a');
    hub.AddHandler(&a, &Listener::OnTap, {.whenSelected = &ann});
    EXPECT_EQ(Heard(), "");
    selector.Select(ann);
    // Selecting ann has written her own mark, which would mix with the answer to the tap.
    notes.clear();
    EXPECT_EQ(Heard(), "a");
    ann.End();
    EXPECT_EQ(Heard(), "");
}

TEST_F(InteractionTest, ChangesOfTheSelectionAreToldInOrder) {
    gym.Get<Signals::SelectableSelectionChanged>().AddListener(
        &ann, [](Handle<ISelectable> selectable, bool isSelected) {
            const auto* const persona = dynamic_cast<Persona*>(selectable.Get());
            notes += {'(', persona ? persona->name : '0', isSelected ? '+' : '-', ')'};
        });
    const auto after = [](auto&& change) {
        change();
        return std::exchange(notes, "");
    };
    // The empty selection is announced like any other: null is deselected, then ann selected, and
    // after that ann herself is told.
    EXPECT_EQ(after([&] { selector.Select(ann); }), "(0-)(A+)A+ ");
    EXPECT_EQ(after([&] { selector.Select(ann); }), "");
    EXPECT_EQ(after([&] { selector.Select(bob); }), "(A-)A- (B+)B+ ");
    // Deselecting one that is not selected leaves the present selection alone.
    EXPECT_EQ(after([&] { selector.Deselect(ann); }), "");
    EXPECT_EQ(selector.GetSelected<Persona>(), &bob);
    EXPECT_EQ(after([&] { selector.Deselect<PersonaKind>(); }), "(B-)B- (0+)");
    EXPECT_FALSE(selector.HasAnythingSelected());

    selector.Select(ann);
    notes.clear();
    // Forbidding also drops the present selection, and Select does nothing until selection is
    // allowed again.
    EXPECT_EQ(after([&] { selector.ForbidSelection(); }), "(A-)A- (0+)");
    EXPECT_EQ(after([&] { selector.Select(bob); }), "");
    selector.AllowSelection();
    EXPECT_EQ(after([&] { selector.Select(bob); }), "(0-)(B+)B+ ");
}

}
}
