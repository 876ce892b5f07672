#include "game/core/framework/Feature.h"
#include "game/player/skip/DefaultSkipStrategy.h"

namespace Quillfen::Liftora {

namespace {
void BindGym(Context& gym, GameMode) { gym.Bind<ISkipStrategy>().To<DefaultSkipStrategy>(); }
}

extern const Feature skipFeature{.bindGym = BindGym};

}
