#include "game/core/config/ConfigTypeFiller.h"

#include "engine/Log.h"
#include "game/core/config/ConfigFetcher.h"
#include "game/core/config/IConfigurable.h"
#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

void ConfigTypeFiller::Fill(IConfigurable& object) {
    Guard("[Configuration]", [&] { object.Configure(*this); });
    Guard("[Configuration]", [&] { object.PostProcess(); });
}

void ConfigTypeFiller::Text(std::string_view key, std::string& into) {
    TrySources(key, [&](const std::string& text) { into = text; });
}

std::vector<std::string> ConfigTypeFiller::KeysWith(std::string_view prefix) const { return fetcher->KeysWith(prefix); }

Json ConfigTypeFiller::ParseDocument(std::string_view text) {
    Json document = Json::Parse(text);
    if (document.IsNull()) Unexpected(document, "a map or a list"); // it would pass for one with every number at 0
    return document;
}

void ConfigTypeFiller::TrySources(std::string_view key,
                                  const std::function<void(const std::string& text)>& read) const {
    bool isKnown = false;
    for (const auto& [source, owner] : {std::pair(ConfigFetcher::Source::Remote, "The service's"),
                                        std::pair(ConfigFetcher::Source::Shipped, "The shipped")}) {
        const std::string* const text = fetcher->Find(source, key);
        if (!text) continue;
        isKnown = true;
        try {
            return read(*text);
        } catch (const std::exception& error) {
            Debug::LogError("[Configuration] {0} {1} cannot be used: {2}", owner, key, error.what());
        }
    }
    if (!isKnown) Debug::LogError("[Configuration] There is no {0}", key);
}

}
