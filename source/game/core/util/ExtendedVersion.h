/*  The version of the program, "1.2.3" or "1.2.3.4-commit", for comparing: 1.10 is later than 1.9.5.  */
#pragma once

#include "game/Common.h"

#include <array>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Quillfen::Liftora {

struct ExtendedVersion {
    std::array<int, 4> numbers{0, 0, 0, -1}; /* no fourth one comes before all of them */
    std::string commit;

    /*  None for what is no version.  */
    static std::optional<ExtendedVersion> Parse(std::string_view text);
    /*  Two digits, two digits and six digits in one number.  */
    int64_t ToNumeric() const;

    auto operator<=>(const ExtendedVersion& other) const { return numbers <=> other.numbers; }
    bool operator==(const ExtendedVersion& other) const { return numbers == other.numbers; }
};

}
