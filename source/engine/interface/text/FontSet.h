/*  The fonts of the game and the styles of its texts, as the tokens of the interface name them.

        const FontSet fonts(tokens);
        const TextStyle title = fonts.Style("title");

    Each script has a set of fonts. Within a role the first font that has a letter draws it; what the set lacks comes
    from the other sets, then from the font of pictures. A font that is not installed costs one line in the log, and
    the next of its role takes its place.  */
#pragma once

#include "engine/interface/text/Font.h"

#include <array>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

class Json;

/*  A logo looks alike in all languages: as display texts do in English.  */
enum class FontRole : uint8_t { Display, Strong, Text, Logo };

struct TextStyle {
    FontRole font = FontRole::Text;
    float size = 18;
    float least = 14; /* it never shrinks below */
    float line = 0;   /* from line to line, part of the size; 0: a short text, which shrinks before it breaks */
    bool operator==(const TextStyle&) const = default;
};

/*  What a language writes with.  */
struct ScriptFonts {
    std::string script;
    std::array<std::vector<FontId>, 4> roles; /* each in the order in which fonts are asked for a letter */
    const std::vector<FontId>& operator[](FontRole role) const { return roles[static_cast<size_t>(role)]; }
};

class FontSet {
public:
    /*  Where this system keeps its fonts.  */
    static std::vector<std::string> SystemFolders();

    explicit FontSet(const Json& tokens, const std::vector<std::string>& folders = SystemFolders());

    /*  An unknown name gives "body" and a line in the log.  */
    const TextStyle& Style(std::string_view name) const;
    /*  The fonts for a language's code: "de", "ru", "ar" …  */
    const ScriptFonts& ForLanguage(std::string_view code) const;

    size_t Count() const { return fonts_.size(); }
    const Font& operator[](FontId font) const { return *fonts_[font]; }
    /*  The outline of its letters in display texts and logos, in their own colour; part of the size.  */
    float Softness(FontId font) const { return softness_[font]; }
    /*  The fonts of icons and of coloured pictures; noFont when they are missing.  */
    FontId Icons() const { return icons_; }
    FontId Pictures() const { return pictures_; }
    static constexpr FontId noFont = 0xFF;

private:
    FontId Find(const std::string& file) const;
    void ReadStyles(const Json& styles);
    void ReadSets(const Json& sets);

    std::vector<std::string> names_; /* of the files, beside fonts_ */
    std::vector<std::unique_ptr<Font>> fonts_;
    std::vector<float> softness_; /* beside fonts_ */
    std::vector<std::pair<std::string, TextStyle>> styles_;
    std::vector<ScriptFonts> sets_;
    FontId icons_ = noFont, pictures_ = noFont;
};

}
