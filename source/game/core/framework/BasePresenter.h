/*  Shows a feature in the gym: it owns the feature's views, follows its logic and turns what the player does into calls
    of the logic. It starts its logic when it starts, and stops it when it ends:

        class RoomsPresenter : public BasePresenterOf<IClubPresentation, IRoomManager>, public IClubPresentation {
            void Subscribe(IRoomManager& logic) override { logic.roomUnlocked.Add(this, &RoomsPresenter::Build); }

    All presenters of a gym stand on one object, where they find each other by their interfaces:

        if (const auto ads = Neighbour<IAdsInteractionProvider>()) …  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/SceneObject.h"
#include "game/core/framework/LogicComponent.h"

namespace Quillfen::Liftora {

class IPresenterView;
namespace Signals {
class WindowRequestSignal;
class WindowWithOptionsRequest;
}

class BasePresenter : public MediatedView {
public:
    /*  Calls it after so many seconds of game time, at the earliest in the next frame.  */
    void DelayedInvoke(ICoroutineProvider::Action action, float delay);
    /*  Shows the window of GetView again in the next frame.  */
    void GoBackToMyView();
    /*  Does that once, when the window next hides.  */
    void GoBackToMyViewWhenHidden(); /* Nothing shipped uses it yet. */

protected:
    Inject<Signals::WindowRequestSignal> windowRequest{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
    Inject<Context> binder{this};

    template <class T> Found<T> Neighbour() const { return GetObject().Get<T>(); }

    /*  The window to which GoBackToMyView returns.  */
    virtual IPresenterView* GetView() { return nullptr; }
};

template <class TPresenter, class TLogic> class BasePresenterOf : public BasePresenter, public IPresenter<TLogic> {
public:
    void Subscribe(TLogic&) override {}
    void Unsubscribe(TLogic&) override {}

protected:
    Inject<TLogic> logic{this};

    void OnStart() override { Half().Prepare(Self()); }
    void OnDestroyed() override {
        if (logic) Half().OnPresenterDestroyed(Self());
    }

private:
    ILogic<TPresenter>& Half() { return dynamic_cast<ILogic<TPresenter>&>(*logic); }
    TPresenter& Self() { return dynamic_cast<TPresenter&>(*this); }
};

/*  Shows a part of the logic, on behalf of a presenter. Nothing shipped uses it yet.  */
template <class TLogicNested, class TParent> class BasePresentationNested : public Object {
protected:
    BasePresentationNested(TLogicNested& logic, TParent& parent)
        : logic(&logic)
        , parent(&parent) {}

    Handle<TLogicNested> logic;
    Handle<TParent> parent;
};

}
