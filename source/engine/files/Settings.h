/*  Records of settings, one file each below "Settings/", named like their class and read once:

        const float rate = SettingsOf<NetworkSettings>().saveGameUploadRate;

    Without a file, or with one that cannot be read, the record's own values hold, and the log says so.  */
#pragma once

#include "engine/Log.h"
#include "engine/files/Resources.h"
#include "engine/records/Convert.h"

namespace engine {

template <class T> T ReadSettings() {
    const std::string_view type = TypeName<T>();
    const std::string path = "Settings/" + std::string(type.substr(type.rfind(':') + 1));
    const auto file = Resources::Load<Json>(path);
    if (!file) Log::Warning("[Settings] {0} is not there, its defaults hold", path);
    if (!file) return T();
    try {
        T read;
        ReadJson(*file, read);
        return read;
    } catch (const std::exception& error) {
        Log::Error("[Settings] {0}, its defaults hold: {1}", path, error.what());
        return T();
    }
}

template <class T> const T& SettingsOf() {
    static const T settings = ReadSettings<T>();
    return settings;
}

}
