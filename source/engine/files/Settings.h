/*  Records of settings, one file each below "Settings/", named like their class and read once:

        const float rate = SettingsOf<NetworkSettings>().saveGameUploadRate;

    Without a file, or with one that cannot be read, the record's own values hold, and the log says so.  */
#pragma once

#include "engine/Log.h"
#include "engine/files/Resources.h"
#include "engine/records/Convert.h"

namespace engine {

/*  A file in this folder goes before the shipped one of its name. Set it before the resource folders.  */
inline FilePath preferredSettingsFolder;

inline Shared<Json> LoadSettingsDocument(const std::string& path) {
    const FilePath preferred = preferredSettingsFolder / (std::string(NameIn(path)) + ".json");
    if (preferredSettingsFolder.empty() || !exists(preferred)) return Resources::Load<Json>(path);
    return std::make_shared<Json>(Json::ReadFile(preferred));
}

template <class T> std::optional<T> ReadSettings() {
    const std::string_view type = TypeName<T>();
    const std::string path = "Settings/" + std::string(type.substr(type.rfind(':') + 1));
    try {
        const auto file = LoadSettingsDocument(path);
        if (!file) throw FileError("there is no such document");
        T read;
        ReadJson(*file, read);
        return read;
    } catch (const std::exception& error) {
        Log::Error("Error while loading settings from path {0}, its defaults hold: {1}", path, error.what());
        return std::nullopt;
    }
}

/*  The settings from the file; none if that is missing or unreadable.  */
template <class T> const T* FindSettings() {
    static std::optional<T> read;
    static uint32_t readIn = 0;
    if (std::exchange(readIn, Resources::Version()) != Resources::Version()) read = ReadSettings<T>();
    return read ? &*read : nullptr;
}

template <class T> const T& SettingsOf() {
    static const T defaults;
    const T* const read = FindSettings<T>();
    return read ? *read : defaults;
}

}
