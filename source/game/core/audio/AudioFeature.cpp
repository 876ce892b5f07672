/*
 * Gives the framework a Feature whose callback registers the sounds first, then Music and Sound
 * under their full names.
 */
#include "game/core/audio/Music.h"
#include "game/core/audio/Sound.h"
#include "game/core/framework/Feature.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    RegisterSounds();
    Register<Music>("Quillfen.Liftora.View.Music");
    Register<Sound>("Quillfen.Liftora.View.Sound");
}
}

extern const Feature audioFeature{.registerClasses = RegisterClasses};

}
