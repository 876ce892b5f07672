#include "platform/configuration/FolderConfiguration.h"

#include <set>

namespace platform {

Task<IRemoteConfiguration::Texts> FolderConfiguration::Fetch(TimeSpan) {
    std::set<FilePath> files; // by name, since that is the order in which lists of several keys are joined
    std::error_code missing;  // no folder, no differences
    for (const auto& entry : std::filesystem::directory_iterator(folder_, missing))
        if (entry.is_regular_file()) files.insert(entry.path());
    Texts texts;
    for (const FilePath& file : files)
        if (const auto text = ReadText(file)) texts.Set(file.stem().string(), *text);
    co_return texts;
}

}
