/*
 * Gathers a problem report and keeps it on disk. CreateReport fills in the device facts, the crash
 * metadata and two reduced copies of one screen capture. Send then makes the JSON, lets a
 * background task pick a new folder and write the files, and returns the folder's path or a failed
 * delivery. WordsOf is the part that ReportUpload uses too, for the body it sends.
 */
#include "platform/reports/ReportFolder.h"

#include "engine/Facts.h"
#include "engine/Log.h"
#include "engine/files/Folders.h"
#include "engine/records/Json.h"
#include "engine/time/Background.h"
#include "engine/time/Clock.h"
#include "platform/reports/CrashMetadata.h"
#include "platform/window/Display.h"

namespace platform {

namespace {
// The factor is rounded up so that the longer side fits: 1920 pixels at side 512 give (1920 + 511)
// / 512 = 4, where rounding down would give 3 and leave 640. The side divides, so it must be above
// zero.
Image NoLargerThan(const Image& image, int side) {
    const int factor = (std::max(image.width, image.height) + side - 1) / side;
    return factor > 1 ? image.Smaller(factor) : image;
}

Json DocumentOf(const UserReport::Values& values) {
    Json document = Json::Map();
    for (const auto& [name, value] : values) document.Set(name, value);
    return document;
}

/*  "2026-05-01_12-00-03", with a number behind it if there is one of that second already.  */
FilePath NewFolderIn(const FilePath& reports, DateTime time) {
    const std::string name = Format("{0:D4}-{1:D2}-{2:D2}_{3:D2}-{4:D2}-{5:D2}", time.Year(), time.Month(), time.Day(),
                                    time.Hour(), time.Minute(), time.Second());
    FilePath folder = reports / name;
    // The second report of one second ends in "_2", the third in "_3".
    for (int number = 2; exists(folder); ++number) folder = reports / Format("{0}_{1}", name, number);
    return folder;
}

// An empty screenshot gets no file, and the thumbnail is not written at all.
void WriteReport(const FilePath& folder, const UserReport& report, const std::string& document) {
    if (!report.screenshot.pixels.empty()) WriteSafely(folder / "screenshot.png", report.screenshot.Write());
    for (const UserReport::Attachment& each : report.attachments) WriteSafely(folder / each.fileName, each.data);
    WriteSafely(folder / "report.json", BytesOf(document));
}
}

Task<UserReport> ReportFolder::CreateReport(int screenshotSide, int thumbnailSide) {
    const Facts& facts = Facts::Current();
    UserReport report;
    report.projectIdentifier = "local";
    report.summary = "No summary";
    for (const auto& [name, fact] : {std::pair{"Platform", facts.platform},
                                     {"Version", facts.version},
                                     {"System", facts.system},
                                     {"DeviceModel", facts.deviceModel},
                                     {"Language", facts.language}})
        report.deviceMetadata.Set(name, fact);
    // These come after the facts, so an entry of the same name replaces the fact.
    for (const auto& [name, text] : CrashMetadata::All()) report.deviceMetadata.Set(name, text);

    // Without a display both pictures stay empty, which the writers check before they encode the
    // screenshot.
    if (Display* const display = Display::Current()) {
        const Image screen = display->Capture();
        report.screenshot = NoLargerThan(screen, screenshotSide);
        report.thumbnail = NoLargerThan(screen, thumbnailSide);
    }
    co_return report;
}

Json ReportFolder::WordsOf(const UserReport& report) {
    return Json::Map({{"Summary", report.summary},
                      {"Fields", DocumentOf(report.fields)},
                      {"Dimensions", DocumentOf(report.dimensions)},
                      {"DeviceMetadata", DocumentOf(report.deviceMetadata)}});
}

Task<ReportDelivery> ReportFolder::Send(UserReport report, std::function<void(float)> onProgress) {
    // This must come before the report is moved into the background task below, which leaves
    // nothing here to read.
    const Json document = WordsOf(report);
    try {
        const FilePath folder =
            co_await InBackground([reports = Folders::Persistent() / "reports", time = Clock::Current().Utc().Local(),
                                   report = std::move(report), text = document.Write(2)] {
                FilePath folder = NewFolderIn(reports, time);
                WriteReport(folder, report, text);
                return folder;
            });
        // Progress is told once, after the files are written; a failed write skips it. The
        // callback is called unchecked, so it must not be empty.
        onProgress(1);
        co_return ReportDelivery{/*succeeded=*/true, folder.string()};
    } catch (const std::runtime_error& error) { Log::Warning("[Reports] The report is not kept: {0}", error.what()); }
    co_return ReportDelivery();
}

}
