/*
 * Fetches the configuration texts from the web, unless a recent copy in the cache folder will do.
 * A fresh answer is checked first, then stored with its address and time for later calls.
 */
#include "platform/configuration/WebConfiguration.h"

#include "engine/files/Folders.h"
#include "engine/files/Settings.h"
#include "engine/time/Background.h"
#include "engine/time/Clock.h"
#include "platform/ServiceSettings.h"
#include "platform/network/HttpClient.h"

namespace platform {

namespace {
IRemoteConfiguration::Texts TextsOf(const Json& document) {
    if (!document.IsMap()) throw JsonError("an object of keys and texts is expected");
    IRemoteConfiguration::Texts texts;
    // Values that are not texts are skipped without an error: {"a":"1","b":2} yields just "a".
    for (const auto& [key, text] : document.Members())
        if (text.IsText()) texts.Set(key, text.Text());
    return texts;
}

/*  None if there is no such copy, or if it is old, damaged, or of another service.  */
std::optional<IRemoteConfiguration::Texts> ReadKept(const FilePath& file, const std::string& address, TimeSpan oldest) {
    try {
        const Json kept = Json::Parse(ReadText(file).value_or("{}"));
        const TimeSpan age = Clock::Current().Utc() - DateTime::FromBinary(kept["fetched"].Whole());
        // A negative age means that the clock was set back, and such a copy is refused. With a
        // limit of 60 minutes a copy of 59 serves and one of exactly 60 does not; a limit of zero
        // forces a fetch.
        if (kept["address"].Text() == address && age >= TimeSpan::zero && age < oldest) return TextsOf(kept["texts"]);
    } catch (const std::runtime_error& error) { Log::Info("[Configuration] The kept copy is lost: {0}", error.what()); }
    return std::nullopt;
}
}

Task<IRemoteConfiguration::Texts> WebConfiguration::Fetch(TimeSpan cacheTime) {
    const std::string address = SettingsOf<ServiceSettings>().configurationUrl;
    const FilePath file = Folders::Cache() / "configuration.json";
    if (std::optional<Texts> kept = ReadKept(file, address, cacheTime)) co_return std::move(*kept);

    const double begin = Clock::Current().RealTime();
    const HttpAnswer answer = co_await http->Send({.address = address});
    // An older copy does not step in here; the caller gets the exception.
    if (!answer.IsSuccess()) throw std::runtime_error(answer.Outcome());
    const Json document = Json::Parse(answer.body);
    // Comes before the copy is written, so an answer that is no JSON object throws and leaves the
    // kept file alone.
    Texts texts = TextsOf(document);
    Log::Info("[Configuration] {0} keys fetched in {1:F3} s", texts.Size(), Clock::Current().RealTime() - begin);

    const Json copy =
        Json::Map({{"address", address}, {"fetched", Clock::Current().Utc().Binary()}, {"texts", document}});
    // The caller does not wait for the disk; the task owns its path and text.
    InBackground([file, text = copy.Write()] { WriteSafely(file, BytesOf(text)); }).Detach();
    co_return texts;
}

}
