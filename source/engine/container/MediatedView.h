/*  A component with services: presenters, windows, icons and everything else in a scene that talks to the game's logic.

        class StorageHudButton : public MediatedView {
            Inject<IStorage> storage{this};
            void OnWake() override { … }            // the members are there

    They are filled right before its wake, from the context of the nearest ancestor that has one, else of its scene,
    else from the newest. Who makes a copy elsewhere can name the context:

        const ViewScope scope(gymContext);
        World::Copy(windowTemplate, &globalRoot);

    Where the context has not started yet, as in the first scene, the members are filled before the view's start.  */
#pragma once

#include "engine/container/Context.h"
#include "engine/objects/Component.h"

namespace engine {

class MediatedView : public Component {
public:
    MediatedView();
    Context* GetContext() const override { return context_.Get(); }

protected:
    void BeforeWake() override { GetServices(); }
    void BeforeStart() override { GetServices(); }

private:
    void GetServices();

    Handle<Context> context_;
    bool hasServices_ = false;
};

/*  While it lives, the views that are made belong to a certain context.  */
class ViewScope {
public:
    explicit ViewScope(Context& context);
    ~ViewScope();
    ViewScope(const ViewScope&) = delete;

private:
    Handle<Context> outer_;
};

}
