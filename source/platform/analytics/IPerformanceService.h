/*  The telemetry service that collects how long loading takes.  */
#pragma once

#include "engine/objects/Event.h"
#include "platform/Common.h"

#include <optional>
#include <string>

namespace platform {

/*  What is loaded, and after what.  */
struct LoadingLabel {
    enum class State { Unknown, FirstRun, ColdStart, WarmStart, HotStart, InterLevel };
    enum class Scene { Invalid, AssetsGameScenesLoader, AssetsGameScenesCity1, AssetsGameMinigamesRunmgRunmgproto };
    enum class PreviousScene { Invalid, OwnGym, FriendsGym, RunningScene };
    enum class ReloadType { Invalid, FullStartup, FastReload, CompleteReload };

    State state = State::Unknown;
    Scene scene = Scene::Invalid;
    PreviousScene previousScene = PreviousScene::Invalid;
    ReloadType reloadType = ReloadType::Invalid;
};

class IPerformanceService {
public:
    using Recording = uint64_t;

    virtual ~IPerformanceService() = default;
    /*  Returns the name of its result code.  */
    virtual std::string Start() = 0;
    /*  None if it does not record.  */
    virtual std::optional<Recording> StartRecordingLoadingTime(const LoadingLabel& label) = 0;
    virtual void StopRecordingLoadingTime(Recording recording) = 0;

    Event<const std::string&> uploaded; /* with the name of the request */
};

}
