/*  The texts of the configuration, each under its key: the copy that ships with the game, and before it whatever the
    remote service has.

        fetcher->StartFetching();               // the shipped copy is there at once
        …                                       // the game goes on starting
        co_await fetcher->WaitFor(2);           // for the service, at most so many seconds

    What the service sends later than that does not count any more, so that all parts of the game use the same numbers.
    Keys are the same in any case of their letters.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "engine/values/Collections.h"
#include "game/Common.h"

#include <string>
#include <string_view>
#include <vector>

namespace platform {
class IRemoteConfiguration;
}

namespace Quillfen::Liftora {

class ConfigTrial;

class ConfigFetcher : public Object {
public:
    /*  Runs once in the life of the program.  */
    void StartFetching();
    Task<> WaitFor(double seconds);
    /*  A start has failed. If it had texts of the service, these no longer count, and all that was filled from them has to
        be filled anew; else false.  */
    bool DropRemote();
    bool WasRemoteDropped() const { return wasRemoteDropped_; }

    enum class Source { Remote, Shipped };
    /*  None when it has no such key. Throws for the service while its answer may still come and count.  */
    const std::string* Find(Source source, std::string_view key) const;
    /*  All keys that begin so, those of the shipped copy first. The service takes one away by a blank text.  */
    std::vector<std::string> KeysWith(std::string_view prefix) const;

private:
    using Texts = Map<std::string, std::string>;
    Task<> AskService();
    static Texts Unify(const Texts& texts);
    static Texts ReadShipped();

    InjectOptional<IRemoteConfiguration> service{this};
    InjectOptional<ConfigTrial> trial{this};
    Texts remote_, shipped_;
    Completion<void> fetched_;
    bool wasStarted_ = false, wasFetchingTimedOut_ = false, wasRemoteDropped_ = false;
};

}
