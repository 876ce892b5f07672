/*  Takes the time from the TimeUrl of the ServiceSettings, which answers with Unix seconds, and counts on from there by
    the real-time counter, which the player cannot set. Until the first answer it gives the device's time, and its
    result is Error.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "platform/time/ITrustedTime.h"

#include <optional>

namespace platform {

class HttpClient;

class GoogleCloudTimeProvider : public Object, public ITrustedTime {
public:
    void InitTrustedUtcTime() override { FetchTrustedTime().Detach(); }
    DateTime GetTrustedUtcTime() const override;
    TrustedTimeResult Result() const override { return result_; }

private:
    Task<> FetchTrustedTime();

    Inject<HttpClient> http{this};
    std::optional<DateTime> trustedStartTime_; /* when the real-time counter stood at 0 */
    TrustedTimeResult result_ = TrustedTimeResult::Error;
};

}
