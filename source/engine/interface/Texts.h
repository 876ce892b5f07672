/*  The words of the player's language. The game says where they come from, and says it again when the language changes:
    whatever is shown follows, with the fonts and the direction of its script. Until then a key stands for itself.

        Texts::SetSource([](std::string_view key) { return localization.Get(key); }, {",", " "}, "ru");
        Texts::Get("idOk")          Texts::Number(12500)                  // with groups of three digits  */
#pragma once

#include "engine/values/Format.h"

#include <functional>

namespace engine {

class Texts {
public:
    using Source = std::function<std::string(std::string_view key)>;

    static void SetSource(Source source, const NumberSigns& signs = {}, std::string_view code = "en");
    static std::string Get(std::string_view key);
    static std::string Number(double number);
    /*  Goes up when the language changes.  */
    static uint32_t Version();

    static std::string_view Code();
    static bool IsRightToLeft() { return ScriptOf(Code()) == "arabic"; }
    /*  What a language writes with, as the sets of fonts are named: "cyrillic" for "ru" and for "ru-RU".  */
    static std::string_view ScriptOf(std::string_view code);
};

}
