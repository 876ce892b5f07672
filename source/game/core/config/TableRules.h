/*  What a table must hold for the game to run on it. One that can be read and breaks its rule counts as unreadable, so
    a slip on the remote service cannot lock players out:

        config.Table("playerLevels", playerLevels, TableRules::LevelsRise);

    Whether the shipped tables also make a good game is the matter of tools/content/check.py.  */
#pragma once

#include "engine/values/Format.h"
#include "game/Common.h"

#include <stdexcept>
#include <string_view>

namespace Quillfen::Liftora::TableRules {

template <class... Arguments> void Require(bool holds, std::string_view rule, const Arguments&... arguments) {
    if (!holds) throw std::runtime_error(Format(rule, arguments...));
}

inline constexpr auto None = [](const auto&) {};

inline constexpr auto HasRows = [](const auto& rows) { Require(rows.begin() != rows.end(), "it needs a row"); };

/*  The experience with which each level begins; the last one only ends the level before it.  */
void ExperienceRises(const auto& levels, const auto& experienceOf) {
    Require(levels.size() >= 2 && experienceOf(levels[0]) == 0, "it needs two levels, the first from no experience");
    for (size_t at = 1; at < levels.size(); ++at)
        Require(experienceOf(levels[at]) > experienceOf(levels[at - 1]),
                "level {0} must need more experience than the one before", at + 1);
}
inline constexpr auto LevelsRise = [](const auto& rows) {
    ExperienceRises(rows, [](const auto& row) { return row.exp; });
};

inline constexpr auto HasRoom = [](const auto& rows) {
    HasRows(rows);
    for (size_t at = 0; at < rows.size(); ++at) Require(rows[at].capacity > 0, "row {0} needs a capacity", at + 1);
};

}
