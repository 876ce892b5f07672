/*  Keeps answers of the game server by their address, for requests that allow it.  */
#pragma once

#include "engine/time/Clock.h"
#include "game/Common.h"
#include "platform/network/HttpClient.h"

#include <map>

namespace Quillfen::Liftora {

class RequestCache {
public:
    /*  None if there is none, or it has expired.  */
    std::optional<HttpAnswer> Find(const std::string& fullUri) {
        std::erase_if(entries_, [](const auto& entry) { return entry.second.expiry < Clock::Current().RealTime(); });
        const auto found = entries_.find(fullUri);
        return found == entries_.end() ? std::nullopt : std::optional(found->second.answer);
    }

    void Store(const std::string& fullUri, HttpAnswer answer, int seconds) {
        entries_.insert_or_assign(fullUri, Entry{std::move(answer), Clock::Current().RealTime() + seconds});
    }

    void ResetCache() { entries_.clear(); }

private:
    struct Entry {
        HttpAnswer answer;
        double expiry;
    };

    std::map<std::string, Entry> entries_;
};

}
