/*
 * Fetches Unix seconds over HTTP and keeps them as the moment when the real-time counter stood at
 * 0. An answer of 1000 with the counter at 5 is kept as 995, so at 8 the time is 1003.
 */
#include "platform/time/GoogleCloudTimeProvider.h"

#include "engine/files/Settings.h"
#include "engine/time/Clock.h"
#include "engine/values/Texts.h"
#include "platform/ServiceSettings.h"
#include "platform/network/HttpClient.h"

#include <charconv>

namespace platform {

namespace {
std::optional<DateTime> FromUnixText(std::string_view text) {
    int64_t seconds = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), seconds);
    // The number must fill the whole text: from_chars stops at the x of "12x", which is therefore
    // refused.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    if (seconds < 0 || static_cast<double>(seconds) >= DateTime::most.UnixSeconds()) return std::nullopt;
    return DateTime::FromUnixSeconds(static_cast<double>(seconds));
}

TimeSpan SinceStart() { return TimeSpan::FromSeconds(Clock::Current().RealTime()); }
}

DateTime GoogleCloudTimeProvider::GetTrustedUtcTime() const {
    return trustedStartTime_ ? *trustedStartTime_ + SinceStart() : Clock::Current().Utc();
}

Task<> GoogleCloudTimeProvider::FetchTrustedTime() {
    const HttpAnswer answer = co_await http->Send({.address = SettingsOf<ServiceSettings>().timeUrl});
    const std::optional<DateTime> now = answer.IsSuccess() ? FromUnixText(Trimmed(answer.body)) : std::nullopt;
    // A later failure sets Error again but leaves trustedStartTime_, so the time goes on from the
    // last good answer.
    result_ = now ? TrustedTimeResult::Success : TrustedTimeResult::Error;
    if (now)
        trustedStartTime_ = *now - SinceStart();
    else if (answer.IsSuccess())
        Log::Error("Error parsing response: {0} bytes that are no Unix time", answer.body.size());
    else
        Log::Error("Error: {0}", answer.Outcome());
}

}
