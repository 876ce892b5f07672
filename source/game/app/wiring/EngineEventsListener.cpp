/*
 * Subscribes to the engine's pause, focus and quit events on waking, and passes the first two on
 * as signals while a quit becomes an analytics event. User reporting is configured at the start
 * and updated each frame. A pause also leaves a line in the log about the running tutorials.
 */
#include "game/app/wiring/EngineEventsListener.h"

#include "engine/Engine.h"
#include "game/core/framework/Debug.h"
#include "platform/analytics/IAnalytics.h"
#include "platform/reports/IUserReporting.h"

namespace Quillfen::Liftora {

namespace {
/*  A player who leaves in the middle of a tutorial may have been stuck in it.  */
void LogRunningTutorials() {
    // Tutorials are found by the name of their parent object in the scene, so renaming it there
    // ends this log. With children A, B and C of which B is inactive, the line reads "A, C"; with
    // none active the list is empty.
    const auto scenarios = World::Find("Active Scenarios");
    if (!scenarios) return Debug::Log("No active scenarios parent object found");
    std::string names;
    for (const SceneObject* sequence : scenarios->Children())
        if (sequence->IsActive()) names += (names.empty() ? "" : ", ") + sequence->Name();
    Debug::Log("Active sequences contain: {0}", names);
}
}

void EngineEventsListener::OnWake() {
    Engine::Current().pauseChanged.Add(this, &EngineEventsListener::OnApplicationPause);
    Engine::Current().focusChanged.Add(this, &EngineEventsListener::OnApplicationFocus);
    Engine::Current().quitting.Add(this, &EngineEventsListener::OnApplicationQuit);
}

void EngineEventsListener::OnStart() {
    if (userReporting) userReporting->Configure();
}

void EngineEventsListener::OnUpdate() {
    if (userReporting) userReporting->Update();
}

void EngineEventsListener::OnApplicationPause(bool pause) {
    Debug::Log("[Application] EngineEventsListener: pause {0}", pause);
    // Runs on both edges, when the pause begins and when it ends, as the flag is not checked.
    LogRunningTutorials();
    if (applicationPaused) applicationPaused->Dispatch(pause);
}

void EngineEventsListener::OnApplicationFocus(bool hasFocus) {
    if (applicationFocus) applicationFocus->Dispatch(hasFocus);
}

void EngineEventsListener::OnApplicationQuit() {
    // Time is the engine's real time at the moment of quitting, narrowed from double to float for
    // the event.
    if (analytics)
        analytics->GameEvent("Application Quit", {{"Time", static_cast<float>(Clock::Current().RealTime())}});
}

}
