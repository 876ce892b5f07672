/*
 * Fills a view's injected members once, from the context that Context::For finds, after the
 * constructor has noted the one named by a ViewScope.
 */
#include "engine/container/MediatedView.h"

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

MediatedView::MediatedView()
    : context_(NamedContext()) {}

void MediatedView::GetServices() {
    if (hasServices_) return;
    Context* const context = Context::For(*this);
    // hasServices_ stays false here, so BeforeStart tries again.
    if (!context || !context->HasStarted()) return;
    hasServices_ = true;
    context_ = context;
    context->Inject(*this);
}

}
