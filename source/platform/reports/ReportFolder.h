/*  Takes problem reports in a build that has no address for them. Each becomes a folder below "reports" in the data
    folder, named by the time, with "report.json", "screenshot.png" and its attachments.  */
#pragma once

#include "platform/reports/IReportService.h"

namespace platform {

class ReportFolder : public Object, public IReportService {
public:
    Task<UserReport> CreateReport(int screenshotSide, int thumbnailSide) override;
    Task<ReportDelivery> Send(UserReport report, std::function<void(float)> onProgress) override;
};

}
