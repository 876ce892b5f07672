/*
 * Registers the unlock window, its view model and the scene component that names pictures, and
 * binds the image provider in the gym, which that component fills and the view model reads.
 */
#include "game/core/framework/Feature.h"
#include "game/gym/rooms/view/UnlockWindow.h"

namespace Quillfen::Liftora {

extern const Feature unlockWindowFeature{
    .registerClasses =
        [] {
            Register<LazyImageContrainerHolder>("Quillfen.Liftora.View.UI.LazyImageContrainerHolder");
            Register<UnlockWindow>("Quillfen.Liftora.View.UI.UnlockWindow.UnlockWindow");
            Register<UnlockWindowViewModel>("Quillfen.Liftora.View.UI.UnlockWindow.UnlockWindowViewModel");
        },
    .bindGym = [](Context& gym, GameMode) { gym.Bind<UnlockImageProvider>(); },
};

}
