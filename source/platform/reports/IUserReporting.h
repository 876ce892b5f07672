/*  Reports of problems, which players write and send. One is in preparation at a time.  */
#pragma once

#include "engine/objects/Event.h"
#include "engine/values/Codings.h"
#include "platform/Common.h"

#include <functional>

namespace engine {
struct Image;
}

namespace platform {

enum class UserReportingState { Idle = 1, CreatingUserReport = 2, ShowingForm = 4, SubmittingForm = 8, Error = 16 };

class IUserReporting {
public:
    virtual ~IUserReporting() = default;

    virtual void Configure() = 0;
    /*  Call it every frame.  */
    virtual void Update() = 0;

    /*  Begins a report with a picture of the screen. A silent one is sent at once, without a form.  */
    virtual void Create(bool silent) = 0;
    virtual void Submit(std::string_view category, std::string_view summary, std::string_view description,
                        bool sendSave, bool sendLog) = 0;
    virtual void Cancel() = 0;
    virtual UserReportingState State() const = 0;

    Event<UserReportingState> changeState;
    Event<float> progress; /* of the upload, from 0 to 1 */
    Event<const Image&> thumbnailView;

    /*  They give what is attached to a report: the saved game, and the log.  */
    std::function<Bytes()> saveProvider, logProvider;
};

}
