/*  How much of each frame goes to what is loaded in the background: much while nobody plays, little while somebody
    does.  */
#pragma once

#include "engine/Engine.h"
#include "engine/files/Settings.h"
#include "game/core/state/AppSettingsData.h"

namespace Quillfen::Liftora {

struct LoadingBudget {
    static void UseStartup() { Use(SettingsOf<AppSettingsData>().asyncUploadTimeSliceStartup); }
    static void UseInGame() { Use(SettingsOf<AppSettingsData>().asyncUploadTimeSliceInGame); }

private:
    static void Use(int milliseconds) { Engine::Current().loadingBudget = milliseconds / 1000.0; }
};

}
