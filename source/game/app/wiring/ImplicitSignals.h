#pragma once

namespace Quillfen::Liftora {

/*  Signals that each context has for itself, without a row in its table: see Context::BindImplicit. Those of the gym
    and those of the whole program never meet. Harmless twice.  */
void RegisterImplicitSignals();

}
