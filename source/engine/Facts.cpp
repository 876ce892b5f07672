/*
 * Collects what the device tells of itself, through SDL, uname and the C library, and turns
 * language codes into English names. The first call of Current gathers it all into one object that
 * lives as long as the process; later calls give back the same object, with the changes made to it
 * since.
 */
#include "engine/Facts.h"

#include <SDL_locale.h>
#include <SDL_platform.h>
#include <SDL_stdinc.h>
#include <sys/utsname.h>

#include <ctime>
#include <memory>

namespace engine {

namespace {
std::string PreferredLanguage() {
    // SDL hands over one allocated block with the most preferred locale first, so only the first
    // entry is read and one SDL_free releases everything.
    const std::unique_ptr<SDL_Locale, void (*)(void*)> preferred(SDL_GetPreferredLocales(), SDL_free);
    if (!preferred || !preferred->language) return std::string(Facts::LanguageName(""));
    std::string code = preferred->language;
    // Language "de" with country "AT" becomes "de-AT", for which LanguageName finds "German".
    if (preferred->country) code.append("-").append(preferred->country);
    return std::string(Facts::LanguageName(code));
}

std::string ZoneName() {
    const std::time_t now = std::time(nullptr);
    std::tm parts{};
    return localtime_r(&now, &parts) ? parts.tm_zone : "UTC";
}
}

Facts& Facts::Current() {
    // Runs once, even if several threads ask first at the same time. If uname fails, system and
    // deviceModel stay empty.
    static Facts facts = [] {
        Facts device;
        device.isDebugBuild = IS_DEBUG_BUILD;
        device.platform = SDL_GetPlatform();
        utsname names{};
        if (uname(&names) == 0) {
            device.system = std::string(names.sysname) + " " + names.release;
            device.deviceModel = names.machine;
        }
        device.timeZone = ZoneName();
        device.language = PreferredLanguage();
        return device;
    }();
    return facts;
}

std::string_view Facts::LanguageName(std::string_view code) {
    struct Language {
        std::string_view code, name;
    };
    constexpr Language languages[] = {
        {"ar", "Arabic"},
        {"cs", "Czech"},
        {"da", "Danish"},
        {"de", "German"},
        {"el", "Greek"},
        {"en", "English"},
        {"es", "Spanish"},
        {"fi", "Finnish"},
        {"fr", "French"},
        {"he", "Hebrew"},
        {"hu", "Hungarian"},
        {"id", "Indonesian"},
        {"it", "Italian"},
        {"ja", "Japanese"},
        {"ko", "Korean"},
        {"nb", "Norwegian"},
        {"nl", "Dutch"},
        {"no", "Norwegian"},
        {"pl", "Polish"},
        {"pt", "Portuguese"},
        {"ro", "Romanian"},
        {"ru", "Russian"},
        {"sv", "Swedish"},
        {"th", "Thai"},
        {"tr", "Turkish"},
        {"uk", "Ukrainian"},
        {"vi", "Vietnamese"},
        {"zh-HK", "ChineseTraditional"},
        {"zh-TW", "ChineseTraditional"},
        {"zh", "ChineseSimplified"},
    };
    // The first match wins, so the whole codes of Chinese must stand before "zh": "zh-TW" is
    // ChineseTraditional, while "zh-CN" falls through to "zh". Two-letter entries also match the
    // part before the dash, as "pt" does for "pt-BR".
    for (const Language& language : languages)
        if (code == language.code || (language.code.size() == 2 && code.substr(0, code.find('-')) == language.code))
            return language.name;
    return "Unknown";
}

}
