/*  The configuration as the game starts with it: the shipped tables, and before them what a test lets the service say.

        Configured configured({{"playerLevels", "exp\n0\n5\n"}});
        configured.Fill(tables);

    With a folder, that ships in place of the game's own.  */
#pragma once

#include "engine/container/Context.h"
#include "engine/files/Resources.h"
#include "game/core/config/ConfigFetcher.h"
#include "game/core/config/ConfigTypeFiller.h"
#include "platform/configuration/IRemoteConfiguration.h"

namespace Quillfen::Liftora {

class Configured {
public:
    explicit Configured(IRemoteConfiguration::Texts remote = {}, const FilePath& shipped = {})
        : service_(std::move(remote)) {
        Resources::SetFolders(shipped.empty() ? Resources::FindFolders({"content", "look"}) : std::vector{shipped});
        context_.Bind<IRemoteConfiguration>().To(service_);
        context_.Bind<ConfigFetcher>();
        context_.Bind<ConfigTypeFiller>();
        context_.Get<ConfigFetcher>().StartFetching();
    }
    ~Configured() { Resources::SetFolders({}); }

    void Fill(IConfigurable& object) { context_.Get<ConfigTypeFiller>().Fill(object); }

private:
    struct Service : Object, IRemoteConfiguration {
        explicit Service(Texts texts)
            : texts(std::move(texts)) {}
        Task<Texts> Fetch(TimeSpan) override { return Task<Texts>::Of(texts); }
        Texts texts;
    };

    Service service_;
    Context context_;
};

}
