/*
 * Turns the camera once around the gym in four legs of three seconds and feeds the unscaled time
 * of each frame into a report. The report keeps samples of about half a second beside running
 * totals, and becomes text after the last leg. Publishing is detached from the routine: the text
 * goes to the log first, then to the paste service if this is a debug build with both paste
 * settings filled.
 */
#include "game/app/debug/FpsBenchmark.h"

#include "engine/Facts.h"
#include "engine/files/Settings.h"
#include "engine/time/Clock.h"
#include "engine/time/Waits.h"
#include "game/core/framework/Debug.h"
#include "game/gym/camera/IGameCamera.h"
#include "platform/ServiceSettings.h"
#include "platform/network/HttpClient.h"

namespace Quillfen::Liftora {

namespace {
constexpr double sampleSeconds = 0.5;
constexpr int legs = 4;
constexpr float legSeconds = 3;
}

void FpsReport::AddFrame(float seconds) {
    ++frames_;
    ++framesOfSample_;
    seconds_ += seconds;
    secondsOfSample_ += seconds;
    // The comparison is strict, so a sample closes on the first frame that takes it past half a
    // second. With frames of 0.125 s, four make exactly 0.5 and do not close it; the fifth does,
    // and 5 / 0.625 gives 8 fps.
    if (secondsOfSample_ <= sampleSeconds) return;
    samples_.push_back(static_cast<float>(framesOfSample_ / secondsOfSample_));
    framesOfSample_ = 0;
    secondsOfSample_ = 0;
}

std::string FpsReport::Text() const {
    std::string text = "Seconds from start, avg fps\r\n";
    for (size_t at = 0; at < samples_.size(); ++at)
        text += Format("{0:F1}, {1:F1}\r\n", sampleSeconds * static_cast<double>(at + 1), samples_[at]);
    // Total frames over total time, not the mean of the rows, so long frames weigh by their
    // length. Frames after the last closed sample have no row but still count here.
    return text + Format("Average benchmark FPS: {0:F1}", frames_ / seconds_);
}

/*  The camera zooms out and in again while it turns, so that it sees the whole gym from afar and near.  */
Routine FpsBenchmark::Run() {
    FpsReport report;
    const float start = IGameCamera::Instance()->RotationAngle();
    for (int leg = 1; leg <= legs; ++leg) {
        const Handle camera = IGameCamera::Instance();
        if (!camera) co_return; // the gym has ended
        // Targets are absolute, a quarter turn apart: from a start of 30 they are 120, 210, 300
        // and 390, the last being the start angle after a full turn. Odd legs go to zoom 0, even
        // ones to 1.
        camera->Animate({.rotation = start + 360.0f / legs * static_cast<float>(leg),
                         .zoom = leg % 2 == 0 ? 1.0f : 0.0f,
                         .duration = legSeconds},
                        /*forceInterrupt=*/true);
        // The same frame time feeds the report and the countdown, so a leg is measured for about
        // as long as its animation lasts.
        for (float left = legSeconds; left > 0; left -= Clock::Current().UnscaledFrameTime()) {
            co_await NextFrame();
            report.AddFrame(Clock::Current().UnscaledFrameTime());
        }
    }
    // The text is passed by value, because the detached task may outlive this routine and its
    // report.
    Publish(report.Text()).Detach();
}

Task<> FpsBenchmark::Publish(std::string report) {
    const Facts& facts = Facts::Current();
    const std::string where = Format("{0}. {1}. {2}", facts.deviceModel, facts.system, Clock::Current().Utc().Text());
    report = Format("Fps benchmark report.\r\n{0}\r\n\r\n{1}", where, report);
    Debug::Log("[Debug] {0}", report);

    const ServiceSettings& settings = SettingsOf<ServiceSettings>();
    if (!facts.isDebugBuild || settings.pasteUrl.empty() || settings.pasteKey.empty()) co_return;
    // Each value is percent-encoded, as an ampersand or line break in the report would otherwise
    // break up the form.
    const std::string form =
        Format("api_dev_key={0}&api_paste_code={1}&api_paste_private=1&api_option=paste&api_paste_name={2}",
               ToPercent(settings.pasteKey), ToPercent(report), ToPercent("Report for " + where));
    const HttpAnswer answer = co_await http->Send({.method = HttpMethod::Post,
                                                   .address = settings.pasteUrl + "/api/api_post.php",
                                                   .body = form,
                                                   .contentType = ContentType::Form});
    Debug::Log("[Debug] The paste service answers: {0}", answer.IsSuccess() ? answer.body : answer.Outcome());
}

}
