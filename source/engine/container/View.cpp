/*
 * Finds the context that serves a view and fills the view's members from it. The constructor notes
 * the context named by a living ViewScope. BeforeWake and BeforeStart both call GetServices, which
 * fills at the first call that finds a started context.
 */
#include "engine/container/View.h"

#include "engine/objects/SceneObject.h"

namespace engine {

namespace {
Handle<Context>& NamedContext() {
    static Handle<Context> named;
    return named;
}
}

ViewScope::ViewScope(Context& context)
    : outer_(std::exchange(NamedContext(), &context)) {}
ViewScope::~ViewScope() { NamedContext() = outer_; }

View::View()
    : context_(NamedContext()) {}

Context* View::GetContext() const { return context_.Get(); }

void View::BeforeWake() { GetServices(); }
void View::BeforeStart() { GetServices(); }

void View::GetServices() {
    if (hasServices_) return;
    Context* const context = Context::For(*this);
    if (!context || !context->HasStarted()) return;
    hasServices_ = true;
    // From here on GetContext answers with the context that filled the members.
    context_ = context;
    context->Inject(*this);
}

Context* Context::For(const Component& component) {
    // The walk begins at the component's own object, where a View reports its named context, so
    // that is met before any ancestor's.
    for (const SceneObject* object = &component.GetObject(); object; object = object->Parent())
        for (const Component* each : object->Components())
            if (Context* const context = each->GetContext()) return context;
    const std::vector<Context*>& contexts = Living();
    // Searching from the back picks the newest where a scene has several contexts.
    const auto found = std::find_if(contexts.rbegin(), contexts.rend(), [&component](const Context* context) {
        return context->view_ && context->view_->GetObject().GetScene() == component.GetObject().GetScene();
    });
    return found == contexts.rend() ? Newest() : *found;
}

Context& ContextView::SetContext(Owned<Context> context) {
    context_ = std::move(context);
    context_->view_ = this;
    return *context_;
}

}
