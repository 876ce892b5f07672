/*  The icons that can stand inside a text, each for a token such as "@cardio@".  */
#pragma once

#include "game/Common.h"

#include <string>
#include <string_view>
#include <vector>

namespace Quillfen::Liftora {

struct TextIconsLibrary {
    struct NamedIcon {
        std::string name;  /* the token */
        std::string image; /* the name of its icon */
        static void Describe(RecordType& record);
    };
    std::vector<NamedIcon> icons;
    static void Describe(RecordType& record);

    /*  The library of look/interface/text-icons.json.  */
    static TextIconsLibrary Load();

    /*  The first icon whose token begins the text, or -1.  */
    int GetIconIndex(std::string_view text) const;
    size_t GetIconTextLength(int index) const { return icons.at(index).name.size(); }
    const std::string& GetIcon(int index) const { return icons.at(index).image; }
    /*  The image of the token that begins the text; else that of the first icon.  */
    std::string GetSprite(std::string_view text) const;

    /*  The token of a stat, by its number in ExerciseType; empty for any other number.  */
    static std::string_view GetStatText(int statIndex);
    /*  Any other number gives the icon of the legs.  */
    std::string GetStatIcon(int statIndex) const;
};

}
