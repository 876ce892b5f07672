/*  Sends problem reports to the ReportsUrl of the ServiceSettings, each as one JSON document with its picture and
    attachments in Base64.  */
#pragma once

#include "engine/container/Inject.h"
#include "platform/reports/ReportFolder.h"

namespace platform {

class HttpClient;

class ReportUpload : public ReportFolder {
public:
    Task<ReportDelivery> Send(UserReport report, std::function<void(float)> onProgress) override;

private:
    Inject<HttpClient> http{this};
};

}
