#include "game/core/framework/Feature.h"
#include "game/ui/dialogs/DialogsStandIns.h"

namespace Quillfen::Liftora {

namespace {
void BindGym(Context& gym, GameMode) { gym.Bind<IModalDialog>().To<ModalDialog>(); }
}

extern const Feature dialogsFeature{.bindGym = BindGym};

}
