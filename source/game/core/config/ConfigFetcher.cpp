/*
 * Holds the shipped and the remote texts under lower-case keys and settles which of them count for
 * this run. StartFetching reads the shipped copy and asks the service; WaitFor then sets a limit
 * to the answer and puts the remote texts on trial; only after that may Find be asked for them. A
 * refused trial or a failed start empties the remote texts, so that lookups fall back on the
 * shipped ones.
 */
#include "game/core/config/ConfigFetcher.h"

#include "engine/files/Resources.h"
#include "engine/values/Texts.h"
#include "game/core/config/ConfigTrial.h"
#include "game/core/framework/Debug.h"
#include "platform/configuration/IRemoteConfiguration.h"

#include <stdexcept>

namespace Quillfen::Liftora {

namespace {
constexpr TimeSpan cacheTime{TimeSpan::perHour};

/*  Services keep a text on one line.  */
std::string WithLineBreaks(std::string text) {
    constexpr std::string_view written = "<NEWLINE>";
    // The search resumes where the mark stood; "\r\n" contains no mark, so the loop ends.
    for (size_t at = 0; (at = text.find(written, at)) != std::string::npos;) text.replace(at, written.size(), "\r\n");
    return text;
}

bool IsBlank(const std::string& text) { return Trimmed(text).empty(); }

Task<> Pass(double seconds) { co_await RealSeconds(seconds); }
}

ConfigFetcher::Texts ConfigFetcher::Unify(const Texts& texts) {
    Texts unified;
    for (const auto& [key, text] : texts) unified.Set(LowerCase(key), WithLineBreaks(text));
    return unified;
}

ConfigFetcher::Texts ConfigFetcher::ReadShipped() {
    Texts texts;
    for (const auto& [key, text] : Resources::LoadAll<std::string>("BalanceTables")) texts.Set(key, *text);
    return Unify(texts);
}

void ConfigFetcher::StartFetching() {
    if (std::exchange(wasStarted_, true))
        throw std::logic_error("the configuration is fetched once: parts of the game use it already");
    shipped_ = ReadShipped();
    if (service)
        AskService().Detach();
    else
        fetched_.Complete();
}

Task<> ConfigFetcher::AskService() {
    try {
        // Has to be asked before WaitFor begins a trial, which sets the same mark itself. After a
        // failure the cache time is zero instead of an hour, so that mended texts need not wait
        // for it.
        const bool mayBeMended = trial && trial->HasFailed();
        const Texts texts = co_await service->Fetch(mayBeMended ? TimeSpan::zero : cacheTime);
        if (wasFetchingTimedOut_)
            Debug::Log("[Configuration] The service has answered too late");
        else
            remote_ = Unify(texts);
    } catch (const std::exception& error) {
        Debug::LogWarning("[Configuration] The service cannot be asked, the shipped copy holds: {0}", error.what());
    }
    // Completes after a failure too, or WaitFor would sit out its whole time.
    fetched_.Complete();
}

Task<> ConfigFetcher::WaitFor(double seconds) {
    if (!wasStarted_) throw std::logic_error("You should call StartFetching first");
    if (!fetched_.IsDone() && !wasFetchingTimedOut_) {
        co_await WhenAny({fetched_.GetTask(), Pass(seconds)});
        // Looks at the answer and not at which task ended first, so an answer that comes together
        // with the timeout still counts.
        wasFetchingTimedOut_ = !fetched_.IsDone();
        if (wasFetchingTimedOut_)
            Debug::LogWarning("[Configuration] The service has not answered in {0} s, the shipped copy holds", seconds);
    }
    // A repeated call passes here: Begin returns true for a trial under way and for empty texts.
    if (!trial || trial->Begin(remote_)) co_return;
    Debug::LogWarning(
        "[Configuration] Starts have failed with the service's texts; the shipped copy holds until it has "
        "others");
    remote_.Clear();
}

bool ConfigFetcher::DropRemote() {
    if (!trial || !trial->Fail()) return false;
    Debug::LogWarning(
        "[Configuration] The start has failed with the service's texts; the shipped copy takes their place");
    remote_.Clear();
    return wasRemoteDropped_ = true;
}

const std::string* ConfigFetcher::Find(Source source, std::string_view key) const {
    if (source == Source::Remote && !fetched_.IsDone() && !wasFetchingTimedOut_)
        throw std::logic_error(
            "the service may still answer: wait for it first, or parts of the game use different numbers");
    const std::string* const text = (source == Source::Remote ? remote_ : shipped_).Find(LowerCase(key));
    // A blank text counts as none, so the caller goes on to its next source.
    return text && !IsBlank(*text) ? text : nullptr;
}

std::vector<std::string> ConfigFetcher::KeysWith(std::string_view prefix) const {
    const std::string begin = LowerCase(prefix);
    std::vector<std::string> keys;
    for (const auto& [key, text] : shipped_) {
        // The service's text decides whether a shipped key stays. With a and b shipped, and b
        // blank and c new from the service, the result is a, c.
        const std::string* const newer = remote_.Find(key);
        if (key.starts_with(begin) && !IsBlank(newer ? *newer : text)) keys.push_back(key);
    }
    for (const auto& [key, text] : remote_)
        if (key.starts_with(begin) && !shipped_.Has(key) && !IsBlank(text)) keys.push_back(key);
    return keys;
}

}
