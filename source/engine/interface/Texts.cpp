#include "engine/interface/Texts.h"

#include <cmath>

namespace engine {

namespace {
struct Language {
    Texts::Source source;
    NumberSigns signs;
    uint32_t version = 1;
};
Language& TheLanguage() {
    static Language language;
    return language;
}
}

void Texts::SetSource(Source source, const NumberSigns& signs) {
    Language& language = TheLanguage();
    language.source = std::move(source);
    language.signs = signs;
    ++language.version;
}

std::string Texts::Get(std::string_view key) {
    const Source& source = TheLanguage().source;
    return source && !key.empty() ? source(key) : std::string(key);
}

std::string Texts::Number(double number) {
    const NumberSigns& signs = TheLanguage().signs;
    constexpr double mostExact = 1e15;
    if (number == std::trunc(number) && std::abs(number) < mostExact)
        return FormatList("{0:N0}", std::array{Argument(static_cast<int64_t>(number))}, signs);
    const auto single = static_cast<float>(number); // whose digits are fewer, when it was one
    return FormatList("{0}", std::array{single == number ? Argument(single) : Argument(number)}, signs);
}

uint32_t Texts::Version() { return TheLanguage().version; }

}
