#include "platform/configuration/FolderConfiguration.h"

namespace platform {

Task<IRemoteConfiguration::Texts> FolderConfiguration::Fetch(TimeSpan) {
    Texts texts;
    std::error_code missing; // no folder, no differences
    for (const auto& entry : std::filesystem::directory_iterator(folder_, missing))
        if (const auto text = ReadText(entry.path())) texts.Set(entry.path().stem().string(), *text);
    co_return texts;
}

}
