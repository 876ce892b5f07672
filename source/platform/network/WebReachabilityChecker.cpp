/*
 * Checks in rising order of cost: no address configured, no network interface, then a real request
 * whose body must be "ok".
 */
#include "platform/network/WebReachabilityChecker.h"

#include "engine/container/Context.h"
#include "engine/files/Settings.h"
#include "engine/values/Texts.h"
#include "platform/ServiceSettings.h"
#include "platform/network/HttpClient.h"

namespace platform {

Task<ReachabilityStatus> WebReachabilityChecker::Verify() {
    const std::string address = SettingsOf<ServiceSettings>().reachabilityUrl;
    if (address.empty()) co_return co_await LocalReachabilityChecker::Verify();
    if (!HasNetworkFor(address)) co_return ReachabilityStatus::Offline;

    const HttpAnswer answer = co_await Context::For(*this)->Get<HttpClient>().Send({.address = address});
    if (answer.state != HttpState::Finished) co_return ReachabilityStatus::Error;
    // Spaces or a line break around "ok" do no harm. A finished answer with another text or a code
    // such as 500 is a Mismatch, not an Error.
    const bool isOurs = answer.IsSuccess() && Trimmed(answer.body) == "ok";
    co_return isOurs ? ReachabilityStatus::NetVerified : ReachabilityStatus::Mismatch;
}

}
