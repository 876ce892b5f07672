/*  All faces, hair styles and clothes, from look/people/costumes.json, and what somebody wears of them.  */
#pragma once

#include "engine/drawing/people/Garment.h"
#include "engine/drawing/people/HumanoidLook.h"

#include <map>

namespace engine {

class Json;
class Palette;

class Wardrobe {
public:
    /*  Names of colours, which lead to other names or to the palette.  */
    using Colors = std::map<std::string, std::string, std::less<>>;
    /*  What stands on one line of the lists: a head with its hair, a shirt, trousers with shoes.  */
    struct Outfit {
        std::vector<const Garment*> garments;
        Colors colors;
    };
    struct Dress {
        std::array<const Outfit*, 3> outfits; /* head, torso, legs */
        const Colors* skin;
    };

    /*  The palette must outlive the wardrobe.  */
    Wardrobe(const Json& costumes, const Palette& palette);
    Wardrobe(const Wardrobe&) = delete;
    Wardrobe& operator=(const Wardrobe&) = delete;

    /*  A number beyond the end of its list takes the first entry, with a line in the log.  */
    Dress Choose(const HumanoidLook& look) const;
    /*  "top", "skin*1.2": linear, and perhaps brighter than 1.  */
    Vector3 Color(std::string_view name, const Outfit& outfit, const Colors& skin) const;

private:
    using Closet = std::map<std::string, std::vector<Garment>, std::less<>>;
    struct Head {
        std::array<Outfit, 3> byMood;
    };
    void ReadGarments(const Json& costumes);
    void ReadHead(const Json& costumes, const Json& entry);
    void Add(Outfit& outfit, std::string_view kind, const Json& names) const;

    const Palette& palette_;
    std::map<std::string, Closet, std::less<>> closets_; /* by kind: "hair", "tops" … */
    std::array<std::vector<Head>, 2> heads_;
    std::vector<Outfit> torsos_;
    std::vector<Outfit> legs_;
    std::array<std::vector<std::string>, 2> skins_;
    std::map<std::string, Colors, std::less<>> tints_;
    Colors slots_;
};

}
