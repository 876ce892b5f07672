/*
 * Follows logic components through their life: the pairing of a component with its presenter, the
 * frames they work in, the parting, and the loading and clean-up of saved ones. The classes append
 * words to one global string, and the tests compare it with the expected order of calls. Root
 * builds the context that holds the signals, the LogicGuard and the components. The guard's Init()
 * comes before components are prepared or presenters appear.
 */
#include "engine/Play.h"

#include "engine/records/Enumeration.h"

#include "game/core/framework/BasePresenter.h"
#include "game/core/framework/CoroutinerContextView.h"
#include "game/core/framework/IPresenterView.h"
#include "game/core/framework/LogicGuard.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {
namespace {

std::string notes; /* what happened, one letter or word each */

class IClub;
class IClubPresentation {
public:
    virtual ~IClubPresentation() = default;
    virtual void Show() = 0;
};
class IClub {
public:
    virtual ~IClub() = default;
    virtual void Open() = 0;
};

class Club : public LogicComponentOf<IClubPresentation, IClub>, public IClub {
    void PreStart() override { notes += "PreStart "; }
    void Subscribe(IClubPresentation&) override { notes += "logic+ "; }
    void Start() override {
        notes += "Start ";
        // Needs the presenter to be there already; the expected notes have both Subscribe calls
        // ahead of Start.
        presenter->Show();
    }
    void OnGameStarted(const GameStartedData& data) override { notes += data.isInitialSave ? "new " : "old "; }
    void Update() override { notes += "u"; }
    void LateUpdate() override { notes += "l "; }
    void Unsubscribe(IClubPresentation&) override { notes += "logic- "; }
    void CleanUp() override { notes += "CleanUp "; }
    void Open() override { notes += "open "; }
};
class ClubPresenter : public BasePresenterOf<IClubPresentation, IClub>, public IClubPresentation {
    void Subscribe(IClub& club) override {
        notes += "view+ ";
        // Calls the logic before its Start has run: "open" is noted ahead of "Start".
        club.Open();
    }
    void Unsubscribe(IClub&) override { notes += "view- "; }
    void Show() override { notes += "show "; }
};

/*  Stands alone and is saved.  */
template <int priority> class Saved : public LogicComponent, public IPersistent {
public:
    void Save() { ScheduleSave(ScheduledSaveType::SaveSoon); }

private:
    // The cast turns plain numbers into priorities, so a test can take neighbours such as 500 and
    // 501.
    Priority LoadPriority() const override { return static_cast<Priority>(priority); }
    void OnInjected() override {} // must not cost it its CleanUp
    void InitDefaultData() override {}
    Task<> OnPostLoad(TimeSpan, DateTime) override { co_return; }
    void CleanUp() override { notes += std::to_string(priority) + " cleans up "; }
};

class Root : public CoroutinerContextView {
    void OnWake() override {
        using namespace Signals;
        Context& context = SetContext(Make<Context>());
        context.BindEach<GameModeContextRemoved, LogicComponentStartedSignal, SaveRequested, WindowRequestSignal,
                         WindowWithOptionsRequest, LogicGuard, Saved<100>, Saved<500>, Saved<501>>();
        // Root is itself a CoroutinerContextView, so it serves as the coroutine provider of its
        // own context.
        context.Bind<ICoroutineProvider>().To(*this);
        context.Bind<IClub>().To<Club>();
        context.Start();
    }
};

class LogicComponentTest : public PlayTest {
protected:
    // The string is global and outlives a test. It is cleared after the members are built, so
    // nothing noted while Root wakes up is left in it.
    LogicComponentTest() { notes.clear(); }
    SceneObject& root = World::Create("Game Context");
    Context& gym = *root.Add<Root>().GetContext();
};

TEST_F(LogicComponentTest, APairMeetsWorksAndParts) {
    gym.Get<LogicGuard>().Init();
    SceneObject& presenters = World::Create("Presenters");
    presenters.Add<ClubPresenter>();
    Frames(1);
    EXPECT_EQ(std::exchange(notes, ""), "PreStart logic+ view+ open Start show ul ");
    gym.Get<LogicGuard>().OnGameStarted({.isInitialSave = true});
    Frames(1);
    EXPECT_EQ(std::exchange(notes, ""), "new ul ");
    // The pair still gets one Update and LateUpdate, then both sides unsubscribe, the logic first,
    // and CleanUp ends it.
    presenters.Destroy();
    Frames(2);
    EXPECT_EQ(std::exchange(notes, ""), "ul logic- view- CleanUp ");
    // The club has been cleaned up already, so the end of the context must not do it a second
    // time.
    gym.Get<Signals::GameModeContextRemoved>().Dispatch();
    EXPECT_EQ(notes, "");
}

TEST_F(LogicComponentTest, APresenterGoesBackToItsViewOnceAndNotInsideTheHiding) {
    struct Returning : BasePresenter, IPresenterView {
        NamedEvent<> hidden{this, "Hidden"};
        IPresenterView* GetView() override { return this; }
        NamedEvent<>& HideEvent() override { return hidden; }
        void ShowIfAnyWindowIsOpen() override { notes += "shown "; }
    };
    auto& presenter = World::Create("Presenters").Add<Returning>();
    presenter.GoBackToMyViewWhenHidden();
    // In the first round "hidden" is noted before "shown", so the view returns in a later frame
    // and not within the event. The second round adds no "shown": one request is good for one
    // return.
    for (int each = 0; each < 2; ++each) {
        presenter.hidden();
        notes += "hidden ";
        Frames(2);
    }
    EXPECT_EQ(notes, "hidden shown hidden ");
}

TEST_F(LogicComponentTest, SavedOnesLoadByPriority) {
    /*  One that is saved in two parts.  */
    struct Quests : LogicComponent, IPersistentMulti {
        Saved<500> visitors;
        Saved<50> daily;
        // Points to its own members, so the list is valid only as long as this object lives.
        std::vector<Handle<IPersistent>> Persistents() override { return {&visitors, &daily}; }
    };
    gym.BindEach<Quests>();
    auto& guard = gym.Get<LogicGuard>();
    guard.Init();
    const auto start = [&](LogicComponent& each) {
        // Set anew each time, to see that Prepare() takes it back: a newcomer still has to be
        // loaded.
        guard.arePersistentsLoaded = true;
        each.Prepare();
        EXPECT_FALSE(guard.arePersistentsLoaded);
        std::string order;
        for (const Handle<IPersistent>& persistent : guard.Persistents())
            order += std::to_string(static_cast<int>(persistent->LoadPriority())) + " ";
        return order;
    };
    EXPECT_EQ(start(gym.Get<Saved<100>>()), "100 ");
    // The two parts join behind 100 in the order Persistents() gives them. Once 501 is prepared
    // below, the whole list runs from the highest priority to the lowest.
    EXPECT_EQ(start(gym.Get<Quests>()), "100 500 50 ");
    EXPECT_EQ(start(gym.Get<Saved<501>>()), "501 500 100 50 ");

    gym.Get<Signals::SaveRequested>().AddListener(&guard, [](SaveType type) { notes += NameOf(type); });
    gym.Get<Saved<501>>().Save();
    EXPECT_EQ(std::exchange(notes, ""), "Soon");
    // Sent twice, yet each prepared component cleans up once. The parts 500 and 50 are not called
    // themselves, as only their owner was prepared.
    for (int time = 0; time < 2; ++time) gym.Get<Signals::GameModeContextRemoved>().Dispatch();
    EXPECT_EQ(notes, "100 cleans up 501 cleans up ");
}

}
}
