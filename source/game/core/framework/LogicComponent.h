/*  The state and the rules of a feature. A component stands alone and is prepared by the start of the gym, or it has a
    presenter, which shows it and prepares it when it starts. The two see each other only through their interfaces:

        class Wallet : public LogicComponent, public IWallet {
            void Start() override { … }

        class LogicRoomManager : public LogicComponentOf<IClubPresentation, IRoomManager>, public IRoomManager {
            void Subscribe(IClubPresentation& presentation) override { presentation.floorTapped.Add(this, …); }

    Its life, in this order:

        PreStart        its services are there
        Subscribe       to its presenter; then the presenter subscribes to it
        Start
        OnGameStarted   everything is loaded
        Update          every frame from Start on, then LateUpdate; only with a presenter
        Unsubscribe     its presenter ends; then the presenter unsubscribes, too
        CleanUp  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/values/DateTime.h"
#include "game/Common.h"
#include "game/core/framework/ICoroutineProvider.h"

#include <functional>
#include <optional>

namespace engine {
class Context;
}

namespace Quillfen::Liftora {

namespace Signals {
class GameModeContextRemoved;
class LogicComponentStartedSignal;
class SaveRequested;
}

struct GameStartedData {
    bool isInitialSave = false; /* of a new player */
    std::optional<DateTime> lastSaveDate;
};

enum class ScheduledSaveType { SaveOnThisFrame, SaveSoon };

class LogicComponent : public Object {
public:
    virtual void Prepare();
    virtual void OnGameStarted(const GameStartedData&) {}
    /*  Calls it in the next frame.  */
    void DelayedInvoke(ICoroutineProvider::Action action) { coroutiner->DelayedInvoke(std::move(action), 0); }

protected:
    Inject<ICoroutineProvider> coroutiner{this};
    Inject<Context> binder{this};

    virtual void PreStart() {}
    virtual void Start() {}
    virtual void CleanUp() {}
    /*  Called when the gym ends.  */
    virtual void Deconstruct() { CleanUp(); }
    void ScheduleSave(ScheduledSaveType type);

    void SayStarted();

private:
    void BeforeOnInjected() final;

    Inject<Signals::GameModeContextRemoved> gameModeContextRemoved{this};
    Inject<Signals::LogicComponentStartedSignal> logicComponentStarted{this};
    Inject<Signals::SaveRequested> saveRequested{this};
};

/*  The two halves of a pair as each knows the other while they meet and part.  */
template <class TPresenter> class ILogic {
public:
    virtual ~ILogic() = default;
    virtual void Prepare(TPresenter& presenter) = 0;
    virtual void OnPresenterDestroyed(TPresenter& presenter) = 0;
};
template <class TLogic> class IPresenter {
public:
    virtual ~IPresenter() = default;
    virtual void Subscribe(TLogic& logic) = 0;
    virtual void Unsubscribe(TLogic& logic) = 0;
};

template <class TPresenter, class TLogic> class LogicComponentOf : public LogicComponent, public ILogic<TPresenter> {
public:
    void Prepare(TPresenter& by) override {
        presenter = &by;
        PreStart();
        Subscribe(by);
        PresenterOf(by).Subscribe(Self());
        Start();
        SayStarted();
        coroutiner->PerformOnUpdate({this, &LogicComponentOf::Update});
        coroutiner->PerformOnLateUpdate({this, &LogicComponentOf::LateUpdate});
    }
    void OnPresenterDestroyed(TPresenter& by) override {
        coroutiner->StopAction({this, &LogicComponentOf::Update});
        coroutiner->StopAction({this, &LogicComponentOf::LateUpdate});
        Unsubscribe(by);
        PresenterOf(by).Unsubscribe(Self());
        CleanUp();
    }

protected:
    Handle<TPresenter> presenter;

    virtual void Subscribe(TPresenter&) {}
    virtual void Unsubscribe(TPresenter&) {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    /*  It has cleaned up with its presenter.  */
    void Deconstruct() override {}

private:
    using LogicComponent::Prepare;
    static IPresenter<TLogic>& PresenterOf(TPresenter& by) { return dynamic_cast<IPresenter<TLogic>&>(by); }
    TLogic& Self() { return dynamic_cast<TLogic&>(*this); }
};

/*  A part of a component's logic with a life of its own, such as one kind of quests. The component makes it and calls
    both.  */
class BaseLogicNested : public Object {
public:
    virtual void Start() = 0;
    virtual void OnDestroy() = 0;
};

}
