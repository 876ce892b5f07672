/*
 * Reads a version by cutting the text at its first dash: numbers before it, the commit behind it
 * up to the next dash. One to four numbers are accepted; a fifth, an empty or a negative one gives
 * none.
 */
#include "game/core/util/ExtendedVersion.h"

#include "engine/values/Format.h"
#include "engine/values/Numbers.h"

#include <algorithm>

namespace Quillfen::Liftora {

std::optional<ExtendedVersion> ExtendedVersion::Parse(std::string_view text) {
    ExtendedVersion version;
    const size_t dash = std::min(text.find('-'), text.size());
    // Without a dash this stays at the text's end, where substr gives nothing instead of throwing.
    const std::string_view behind = text.substr(std::min(dash + 1, text.size()));
    version.commit = behind.substr(0, behind.find('-'));

    std::string_view digits = text.substr(0, dash);
    for (int& number : version.numbers) {
        const size_t dot = digits.find('.');
        const std::optional<int> read = ParseWhole(digits.substr(0, dot));
        if (!read || *read < 0) return {};
        number = *read;
        if (dot == std::string_view::npos) return version;
        digits.remove_prefix(dot + 1);
    }
    return {};
}

int64_t ExtendedVersion::ToNumeric() const {
    // 1.10.3 becomes 0110000003, thus 110000003.
    const std::string digits = Format("{0:D2}{1:D2}{2:D6}", numbers[0], numbers[1], numbers[2]);
    return ParseWhole<int64_t>(digits).value_or(INT64_MAX);
}

}
