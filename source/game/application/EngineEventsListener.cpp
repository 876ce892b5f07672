/*
 * Passes the engine's pause and focus events on as signals of the game. It subscribes on waking,
 * so earlier events do not get through.
 */
#include "game/application/EngineEventsListener.h"

#include "engine/Engine.h"
#include "engine/Log.h"

namespace Quillfen::Liftora {

void EngineEventsListener::OnWake() {
    Engine::Current().pauseChanged.Add(this, &EngineEventsListener::OnApplicationPause);
    Engine::Current().focusChanged.Add(this, &EngineEventsListener::OnApplicationFocus);
}

void EngineEventsListener::OnApplicationPause(bool pause) {
    Log::Info("[Application] EngineEventsListener: pause {0}", pause);
    // Without the signal, the event ends with the log line.
    if (applicationPaused) applicationPaused->Dispatch(pause);
}

void EngineEventsListener::OnApplicationFocus(bool hasFocus) {
    if (applicationFocus) applicationFocus->Dispatch(hasFocus);
}

}
