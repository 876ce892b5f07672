/*
 * Fills configurable objects from the fetcher's texts, the service's before the shipped ones. An
 * object's Configure calls back into this class with its keys, and the readers pass through
 * TrySources, which moves on to the next source when a text is absent or its reading throws.
 * Errors end up in the log, not with the caller.
 */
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

// Asks only for the shipped copy, so it works while the service's answer is still open. An unknown
// key gives 0.
size_t ConfigTypeFiller::CountShippedRows(std::string_view key) const {
    const std::string* const text = fetcher->Find(ConfigFetcher::Source::Shipped, key);
    size_t count = 0;
    if (text)
        for (Csv rows(*text); rows.Next();) ++count;
    return count;
}

std::vector<std::string> ConfigTypeFiller::KeysWith(std::string_view prefix) const { return fetcher->KeysWith(prefix); }

Json ConfigTypeFiller::ParseDocument(std::string_view text) {
    Json document = Json::Parse(text);
    if (document.IsNull()) Unexpected(document, "a map or a list"); // it would pass for one with every number at 0
    return document;
}

void ConfigTypeFiller::ReadEachRow(std::string_view key,
                                   const std::function<void(const Json& row, const std::string& place)>& read) const {
    TrySources(key, [&](const std::string& text) {
        const Json document = Json::Parse(text);
        if (!document.IsList()) Unexpected(document, "a list");
        int index = 0;
        for (const Json& row : document.Elements()) {
            // The index counts rows that are left out too, so the third row of "rooms" is
            // "rooms[2]" whatever became of the second.
            const std::string place = Format("{0}[{1}]", key, index++);
            try {
                read(row, place);
            } catch (const std::exception& error) {
                Debug::LogWarning("[Configuration] {0} is left out: {1}", place, error.what());
            }
        }
    });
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
            // The first source that reads without throwing ends the search; sources are never
            // merged.
            return read(*text);
        } catch (const std::exception& error) {
            Debug::LogError("[Configuration] {0} {1} cannot be used: {2}", owner, key, error.what());
        }
    }
    // A text that was found but unusable has been reported above, so this speaks only of keys that
    // neither source has.
    if (!isKnown) Debug::LogError("[Configuration] There is no {0}", key);
}

}
