/*
 * Checks that signals bound implicitly by namespace exist in a context without a binding of their
 * own, and that two contexts do not share one signal object.
 */
#include "engine/container/Context.h"
#include "game/app/wiring/Features.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {
namespace {

TEST(ImplicitSignalsTest, EachContextHasItsOwn) {
    Features::RegisterClasses();
    Context program, gym;
    program.BindImplicit({""});
    gym.BindImplicit({"Quillfen.Liftora.Signals"});
    EXPECT_TRUE(program.IsBound<Signals::WindowClosed>());
    EXPECT_NE(program.Find<Signals::WindowRequestSignal>(), gym.Find<Signals::WindowRequestSignal>());
}

}
}
