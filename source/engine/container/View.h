/*  Components with services.

    The members of a View are filled right before its own wake. It gets them from the context of its nearest ancestor that
    has one, else of its scene, else from the newest; or from the one that was named when it was made:

        const ViewScope scope(gymContext);
        World::Copy(windowTemplate, &globalRoot);

    Where that context has not started yet, as in the first scene, the members are filled before the view's start.

    A ContextView owns a context: all views below it and in its scene use it. It wakes before everything else in its
    scene, and the context ends when everything in the scene has been told that it is destroyed.

        void GymRoot::OnWake() { SetContext(Make<GymContext>()).Start(); }  */
#pragma once

#include "engine/container/Context.h"
#include "engine/objects/Component.h"

namespace engine {

class View : public Component {
public:
    View();
    Context* GetContext() const override;

protected:
    void BeforeWake() override;
    void BeforeStart() override;

private:
    void GetServices();

    Handle<Context> context_;
    bool hasServices_ = false;
};

class ContextView : public Component {
public:
    Context* GetContext() const override { return context_.get(); }

protected:
    Context& SetContext(Owned<Context> context);
    bool WakesFirst() const override { return true; }

private:
    Owned<Context> context_;
};

/*  While it lives, the views that are made belong to a certain context.  */
class ViewScope {
public:
    explicit ViewScope(Context& context);
    ~ViewScope();

private:
    Handle<Context> outer_;
};

}
