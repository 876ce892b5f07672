/*  The component that owns a context. The views below it and in its scene get their services there. It wakes before
    everything else in its scene, and its context ends when all of the scene has been told that it is destroyed.

        void GameModeRoot::OnWake() { SetContext(Make<GameModeContext>()).Start(); }  */
#pragma once

#include "engine/container/Context.h"
#include "engine/objects/Component.h"

namespace engine {

class ContextView : public Component {
public:
    Context* GetContext() const override { return context_.get(); }

protected:
    Context& SetContext(Owned<Context> context) {
        context_ = std::move(context);
        context_->view_ = this;
        return *context_;
    }
    bool WakesFirst() const override { return true; }

private:
    Owned<Context> context_;
};

}
