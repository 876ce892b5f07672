/*
 * Answers repeated requests for a shaped text without shaping it again: Get looks in the young
 * map, then in the old one, and shapes only on a miss. SetLanguage empties both, because the
 * language decides fonts and glyphs.
 */
#include "engine/interface/text/ShapedTexts.h"

#include <functional>
#include <utility>

namespace engine {

namespace {
constexpr size_t textsInGeneration = 2000;
}

size_t ShapedTexts::Hash::operator()(const Asked& asked) const {
    return std::hash<std::string_view>()(asked.text) + static_cast<size_t>(asked.role) * 2 + asked.marks;
}

ShapedTexts::ShapedTexts(const FontSet& fonts)
    : shaper_(fonts) {
    young_.reserve(textsInGeneration);
    old_.reserve(textsInGeneration);
}

void ShapedTexts::SetLanguage(std::string_view code) {
    shaper_.SetLanguage(code);
    young_.clear();
    old_.clear();
}

const ShapedText& ShapedTexts::Get(std::string_view text, FontRole role, bool marks) {
    const Asked asked{text, role, marks};
    if (const auto known = young_.find(asked); known != young_.end()) return known->second;
    Generation::node_type node;
    if (const auto known = old_.find(asked); known != old_.end()) node = old_.extract(known);
    // A text found in the old generation has already been taken out as a node, so clearing that
    // generation doesn't destroy it.
    if (young_.size() == textsInGeneration) {
        old_.clear();
        std::swap(young_, old_);
    }
    if (node) return young_.insert(std::move(node)).position->second;
    return young_.emplace(Key{std::string(text), role, marks}, shaper_.Shape(text, role, marks)).first->second;
}

}
