/*  The remote configuration at the ConfigurationUrl of the ServiceSettings: one JSON object of keys and texts. The last
    answer is kept in the cache folder.  */
#pragma once

#include "engine/container/Inject.h"
#include "platform/configuration/IRemoteConfiguration.h"

namespace platform {

class HttpClient;

class WebConfiguration : public Object, public IRemoteConfiguration {
public:
    Task<Texts> Fetch(TimeSpan cacheTime) override;

private:
    Inject<HttpClient> http{this};
};

}
