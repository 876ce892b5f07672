/*  Stands in for the remote service: a folder with a file for each key that is to differ, named by the key. So new
    numbers can be tried without changing the game's own tables.  */
#pragma once

#include "engine/files/Files.h"
#include "engine/objects/Object.h"
#include "platform/configuration/IRemoteConfiguration.h"

namespace platform {

class FolderConfiguration : public Object, public IRemoteConfiguration {
public:
    explicit FolderConfiguration(FilePath folder)
        : folder_(std::move(folder)) {}

    Task<Texts> Fetch(TimeSpan cacheTime) override;

private:
    FilePath folder_;
};

}
