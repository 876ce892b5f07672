/*  Takes problem reports in a build that has no address for them. Each becomes a folder below "reports" in the data
    folder, named by the time, with "report.json", "screenshot.png" and its attachments.  */
#pragma once

#include "engine/records/Json.h"
#include "platform/reports/IReportService.h"

namespace platform {

class ReportFolder : public Object, public IReportService {
public:
    Task<UserReport> CreateReport(int screenshotSide, int thumbnailSide) override;
    Task<ReportDelivery> Send(UserReport report, std::function<void(float)> onProgress) override;

    /*  All of a report but its pictures and attachments.  */
    static Json WordsOf(const UserReport& report);
};

}
