/*  The service that takes problem reports. The game itself speaks to IUserReporting.  */
#pragma once

#include "engine/drawing/Image.h"
#include "engine/time/Task.h"
#include "engine/values/Codings.h"
#include "engine/values/Collections.h"
#include "platform/Common.h"

#include <functional>

namespace platform {

struct UserReport {
    struct Attachment {
        std::string name, fileName, contentType;
        Bytes data;
    };
    using Values = Map<std::string, std::string>;

    std::string projectIdentifier, summary;
    Values deviceMetadata, fields;
    Values dimensions;           /* by which reports are grouped */
    Image screenshot, thumbnail; /* empty where nothing is drawn */
    std::vector<Attachment> attachments;
};

struct ReportDelivery {
    bool succeeded = false;
    std::string folder = {}; /* where it lies, if it has stayed on the device */
};

class IReportService {
public:
    virtual ~IReportService() = default;

    virtual void Configure() {}
    virtual void Update() {}
    /*  The report has the facts of the device, and two pictures of the screen as it is now, no larger than so many
        pixels.  */
    virtual Task<UserReport> CreateReport(int screenshotSide, int thumbnailSide) = 0;
    virtual Task<ReportDelivery> Send(UserReport report, std::function<void(float)> onProgress) = 0;
};

}
