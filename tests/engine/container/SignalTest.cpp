/*
 * Checks what signals, static events and delegates do when their listeners change, end or throw
 * during a call. Hearers write each word into one static list, and their one-time action changes
 * the listeners or throws in the middle of a round. The expected lists therefore show both who was
 * called and in which order.
 */
#include "engine/Play.h"

#include "engine/container/Context.h"
#include "engine/container/Signal.h"
#include "engine/container/StaticEvent.h"

namespace engine {
namespace {

class Said : public Signal<std::string> {};
class Raised : public StaticEvent<Raised, std::string> {};

class Hearer : public Object {
public:
    explicit Hearer(std::string name)
        : name_(std::move(name)) {}
    void Hear(const std::string& word) {
        heard.push_back(name_ + word);
        // Emptied before it is called, so that an action which dispatches again does not start
        // itself without end.
        if (also) std::exchange(also, {})();
    }
    std::function<void()> also; /* once */
    static inline std::vector<std::string> heard;

private:
    std::string name_;
};

class SignalTest : public PlayTest {
protected:
    Hearer a{"a"}, b{"b"}, c{"c"};
    Said said;
    // Takes the words out of the static list, so each check sees only those heard since the last
    // one.
    std::vector<std::string> Heard() { return std::exchange(Hearer::heard, {}); }
};

struct Till : Object {
    void Ask(int price) {
        // The running lambda replaces the delegate that holds it and reads price afterwards. The
        // captured 500 must therefore live until the call returns.
        pay = {this, [this, price] {
                   Ask(2);
                   paid = price;
               }};
    }
    Delegate<void()> pay;
    int paid = 0;
};

TEST_F(SignalTest, WhoPutsAnotherHandlerIntoHisPlaceKeepsHisOwnValues) {
    Till till;
    till.Ask(500);
    till.pay();
    EXPECT_EQ(till.paid, 500);
}

TEST_F(SignalTest, ListenersChangeWhileItRuns) {
    said.AddOnce(&c, &Hearer::Hear);
    for (Hearer* each : {&a, &b, &a}) said.AddListener(each, &Hearer::Hear);
    a.also = [this] {
        said.RemoveListener(&b, &Hearer::Hear);
        said.AddListener(&c, &Hearer::Hear);
        said.AddOnce(&b, &Hearer::Hear);
    };
    said.Dispatch("1");
    // c was added first but only for once, and comes after the lasting listener. b was removed
    // before its turn, and its new one-time entry waits for the next round. a was added twice and
    // hears the word once.
    EXPECT_THAT(Heard(), ElementsAre("a1", "c1"));
    a.also = [this] { said.Dispatch("3"); };
    said.Dispatch("2");
    // The inner round runs while a is still being served and uses up the one-time entry of b, so
    // the outer round goes on with c alone.
    EXPECT_THAT(Heard(), ElementsAre("a2", "a3", "c3", "b3", "c2"));
}

TEST_F(SignalTest, AnErrorReachesTheSenderAndTheGoneAreForgotten) {
    Owned<Hearer> gone = Make<Hearer>("gone");
    said.AddListener(gone.get(), &Hearer::Hear);
    said.AddListener(&a, &Hearer::Hear);
    said.AddListener(&b, &Hearer::Hear);
    gone = nullptr;
    a.also = [] { throw std::runtime_error("oh no"); };
    EXPECT_THROW(said.Dispatch("1"), std::runtime_error);
    said.Dispatch("2");
    EXPECT_THAT(Heard(), ElementsAre("a1", "a2", "b2"));
}

TEST_F(SignalTest, StaticEventsHaveRulesOfTheirOwn) {
    Owned<Hearer> gone = Make<Hearer>("gone");
    for (Hearer* each : {&a, gone.get(), &a, &b}) Raised::Event.Add(each, &Hearer::Hear);
    gone = nullptr;
    a.also = [this] {
        Raised::Event.Remove(&b, &Hearer::Hear);
        Raised::Event.Add(&c, &Hearer::Hear);
    };
    Raised::Send("1");
    // Unlike a signal, a static event calls a as often as it was added, and reaches c, which was
    // added during the round.
    EXPECT_THAT(Heard(), ElementsAre("a1", "a1", "c1"));
    // One Remove takes out both entries of a; otherwise "a2" would be heard before "c2".
    Raised::Event.Remove(&a, &Hearer::Hear);
    c.also = [] { throw std::runtime_error("oh no"); };
    EXPECT_THROW(Raised::Send("2"), std::runtime_error);
    EXPECT_THAT(Heard(), ElementsAre("c2"));
}

class Closed : public Signal<> {};

TEST_F(SignalTest, EachContextHasItsOwnImplicitSignals) {
    RegisterImplicit<Said, Closed>("Gym.Signals");
    const Owned<Context> app = Make<Context>(), gym = Make<Context>(), other = Make<Context>();
    Said own;
    // Bound before the implicit signals, which must leave an existing binding alone.
    gym->Bind<Said>().To(own);
    for (Context* context : {app.get(), gym.get()}) context->BindImplicit({"Gym.Sig", "Shop"});
    other->BindImplicit({"Shop"});
    EXPECT_NE(&app->Get<Closed>(), &gym->Get<Closed>());
    EXPECT_EQ(&gym->Get<Said>(), &own);
    EXPECT_FALSE(other->IsBound<Said>());
    own.AddListener(&a, &Hearer::Hear);
    app->Get<Said>().Dispatch("1");
    EXPECT_THAT(Heard(), IsEmpty());
}

TEST(Event, SurvivesAListenerThatChangesTheListOfItsRecord) {
    using Records = std::vector<Event<>>;
    const struct {
        void (*change)(Records&);
        int laterCalls;
    } cases[] = {
        {[](Records& records) { records = Records(); }, 0},
        {[](Records& records) { records.erase(records.begin()); }, 0},
        {[](Records& records) { records.resize(100); }, 1},
    };
    for (const auto& each : cases) {
        Object listener;
        Records records(2);
        int laterCalls = 0;
        records[0].Add(&listener, [&] { each.change(records); });
        // Both records get a counter, though only the first is called. After the erase the second
        // record lies in its place, and going on with that one would wrongly count 1.
        for (Event<>& event : records) event.Add(&listener, [&] { ++laterCalls; });
        records[0]();
        EXPECT_EQ(laterCalls, each.laterCalls) << &each - cases;
    }
}

}
}
