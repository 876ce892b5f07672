/*
 * Binds the shared services of the start in the app context; the commands that use them are mapped
 * in AppContext.
 */
#include "game/app/startup/BootCommands.h"
#include "game/app/startup/GymTransitions.h"
#include "game/app/startup/LoadingTrouble.h"
#include "game/app/startup/MainSceneLoader.h"
#include "game/app/startup/RefusedFiles.h"
#include "game/app/startup/SaveChoiceCommands.h"
#include "game/app/startup/StartupWatch.h"
#include "game/core/framework/Feature.h"

namespace Quillfen::Liftora {

namespace {
void BindApp(Context& app) {
    app.BindEachShared<ResettableDeviceId, StartupWatch, StartupType, MainSceneLoader, GymTransitions, LoadingTrouble,
                       RefusedFiles>();
}
}

// The extern is needed: a const at namespace scope is otherwise private to its file, and
// Features.cpp could not link to it.
extern const Feature startupFeature{.bindApp = BindApp};

}
