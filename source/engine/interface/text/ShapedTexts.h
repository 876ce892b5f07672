/*  The cache of shaped texts, in two generations: when the young one is full it becomes the old one, and what
    nobody has asked for since then is dropped.  */
#pragma once

#include "engine/interface/text/TextShaper.h"

#include <string>
#include <string_view>
#include <unordered_map>

namespace engine {

class ShapedTexts {
public:
    /*  The fonts have to outlive it.  */
    explicit ShapedTexts(const FontSet& fonts);

    void SetLanguage(std::string_view code);
    const ScriptFonts& Fonts() const { return shaper_.Fonts(); }

    /*  Stays where it is while at most one other text is asked for.  */
    const ShapedText& Get(std::string_view text, FontRole role, bool marks);

private:
    struct Asked {
        std::string_view text;
        FontRole role;
        bool marks;
        bool operator==(const Asked&) const = default;
    };
    struct Key {
        std::string text;
        FontRole role;
        bool marks;
        operator Asked() const { return {text, role, marks}; }
    };
    struct Hash {
        using is_transparent = void;
        size_t operator()(const Asked& asked) const;
    };
    struct Same {
        using is_transparent = void;
        bool operator()(const Asked& a, const Asked& b) const { return a == b; }
    };
    using Generation = std::unordered_map<Key, ShapedText, Hash, Same>;

    TextShaper shaper_;
    Generation young_, old_;
};

}
