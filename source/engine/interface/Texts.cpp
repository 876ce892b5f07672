/*
 * Holds where the interface gets its words, its number signs and its language code in one static
 * record that the functions here share. SetSource replaces all of it and raises the version, by
 * which others can tell that what they show is out of date. Before the first call the words are
 * the keys themselves and numbers get "." and ",".
 */
#include "engine/interface/Texts.h"

#include <cmath>

namespace engine {

namespace {
/*  Languages that do not write with Latin letters.  */
constexpr std::pair<std::string_view, std::string_view> scriptOfLanguage[] = {
    {"ar", "arabic"},   {"fa", "arabic"},   {"ur", "arabic"},   {"ru", "cyrillic"}, {"uk", "cyrillic"},
    {"be", "cyrillic"}, {"bg", "cyrillic"}, {"sr", "cyrillic"}, {"mk", "cyrillic"}, {"kk", "cyrillic"},
};

struct Language {
    Texts::Source source;
    std::string point = ".", group = ",";
    std::string code = "en";
    uint32_t version = 1;
};
Language& TheLanguage() {
    static Language language;
    return language;
}
}

void Texts::SetSource(Source source, const NumberSigns& signs, std::string_view code) {
    Language& language = TheLanguage();
    language.source = std::move(source);
    language.point = signs.point;
    language.group = signs.group;
    language.code = code;
    ++language.version;
}

std::string Texts::Get(std::string_view key) {
    const Source& source = TheLanguage().source;
    return source && !key.empty() ? source(key) : std::string(key);
}

std::string Texts::Number(double number) {
    const NumberSigns signs{TheLanguage().point, TheLanguage().group};
    constexpr double mostExact = 1e15;
    // Infinity fails the second test and NaN the first, so the cast to int64_t gets whole numbers
    // that fit.
    if (number == std::trunc(number) && std::abs(number) < mostExact)
        return FormatList("{0:N0}", std::array{Argument(static_cast<int64_t>(number))}, signs);
    const auto single = static_cast<float>(number); // whose digits are fewer, when it was one
    return FormatList("{0}", std::array{single == number ? Argument(single) : Argument(number)}, signs);
}

uint32_t Texts::Version() { return TheLanguage().version; }
// A view into the shared string: it does not outlast the next SetSource.
std::string_view Texts::Code() { return TheLanguage().code; }

std::string_view Texts::ScriptOf(std::string_view code) {
    // "ru-RU" is cut to "ru"; without a separator the whole code is compared.
    for (const auto& [language, script] : scriptOfLanguage)
        if (language == code.substr(0, code.find_first_of("-_"))) return script;
    return "latin";
}

}
