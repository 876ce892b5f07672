/*
 * Posts a report as one JSON document over HTTP. The encoding runs in the background, then the
 * request takes over the progress callback. A failed answer is logged and returned as an
 * unsuccessful delivery with no folder, since no copy is written to the device.
 */
#include "platform/reports/ReportUpload.h"

#include "engine/files/Settings.h"
#include "engine/time/Background.h"
#include "platform/ServiceSettings.h"
#include "platform/network/HttpClient.h"

namespace platform {

namespace {
// Base64 makes four characters of three bytes, so a picture of 3 MB adds 4 MB. "Screenshot" is
// left out when there is none, but "Attachments" is there even when empty.
std::string BodyOf(const UserReport& report) {
    Json document = ReportFolder::WordsOf(report);
    if (!report.screenshot.pixels.empty()) document.Set("Screenshot", ToBase64(report.screenshot.Write()));
    // A reference into the document: what is added below lands in it directly.
    Json& attachments = document.Set("Attachments", Json::List());
    for (const UserReport::Attachment& each : report.attachments)
        attachments.Add(Json::Map({{"Name", each.name},
                                   {"FileName", each.fileName},
                                   {"ContentType", each.contentType},
                                   {"Data", ToBase64(each.data)}}));
    return document.Write();
}
}

Task<ReportDelivery> ReportUpload::Send(UserReport report, std::function<void(float)> onProgress) {
    constexpr double slowLine = 120; // seconds, since the picture may have megabytes
    std::string body = co_await InBackground([report = std::move(report)] { return BodyOf(report); });
    const HttpAnswer answer = co_await http->Send({.method = HttpMethod::Post,
                                                   .address = SettingsOf<ServiceSettings>().reportsUrl,
                                                   .body = std::move(body),
                                                   .timeout = slowLine},
                                                  std::move(onProgress));
    if (!answer.IsSuccess()) Log::Warning("[Reports] The report has not arrived: {0}", answer.Outcome());
    co_return ReportDelivery{answer.IsSuccess()};
}

}
