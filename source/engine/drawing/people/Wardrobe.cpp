/*
 * Reads garments, skins, heads, torsos and legs from the costumes and picks from them for a look.
 * Garments are loaded first, because outfits look them up by name and then hold pointers into the
 * closets, which must not change afterwards. Choose combines a head for the mood, a torso, legs
 * and a skin tint; Color later follows colour names through the outfit, that tint and the common
 * slots to the palette.
 */
#include "engine/drawing/people/Wardrobe.h"

#include "engine/Log.h"
#include "engine/drawing/Palette.h"
#include "engine/records/Enumeration.h"
#include "engine/records/Json.h"

#include <charconv>

namespace engine {

namespace {
Wardrobe::Colors ReadColors(const Json& entry) {
    Wardrobe::Colors colors;
    for (const auto& [slot, color] : entry.Members()) colors[slot] = color.Text();
    return colors;
}

// The result is never null: a number out of range falls back to the first entry, and an empty list
// to a shared blank one.
template <class T> const T* Pick(const std::vector<T>& list, size_t number, std::string_view what) {
    static const T nothing;
    if (number < list.size()) return &list[number];
    Log::Warning("[People] There is no {0} {1} in the list of {2}; the first one is taken", what, number, list.size());
    return list.empty() ? &nothing : &list[0];
}
}

Wardrobe::Wardrobe(const Json& costumes, const Palette& palette)
    : palette_(palette)
    , slots_(ReadColors(costumes["slots"])) {
    ReadGarments(costumes);
    // These are names of tints, looked up only in Choose.
    for (size_t race = 0; race < skins_.size(); ++race)
        for (const Json& skin : costumes["skins"][NameOf(HumanoidLook::Race(race))].Elements())
            skins_[race].push_back(skin.Text());
    for (const auto& [name, colors] : costumes["tints"].Members()) tints_[name] = ReadColors(colors);
    for (const Json& head : costumes["heads"].Elements()) ReadHead(costumes, head);
    for (const Json& entry : costumes["torsos"].Elements()) {
        Outfit& torso = torsos_.emplace_back(Outfit{{}, ReadColors(entry["colours"])});
        // A torso that says nothing about hands gets bare ones.
        Add(torso, "hands", entry.Has("hands") ? entry["hands"] : "bare");
        Add(torso, "tops", entry["cut"]);
        Add(torso, "extras", entry["with"]);
    }
    for (const Json& entry : costumes["legs"].Elements()) {
        Outfit& legs = legs_.emplace_back(Outfit{{}, ReadColors(entry["colours"])});
        Add(legs, "bottoms", entry["cut"]);
        Add(legs, "shoes", entry["shoes"]);
        Add(legs, "extras", entry["with"]);
    }
}

void Wardrobe::ReadGarments(const Json& costumes) {
    // Add looks up its kind without a check, so each kind that it is called with must stand in
    // this list.
    for (const char* kind : {"face", "hair", "extras", "hands", "tops", "bottoms", "shoes"}) {
        Closet& closet = closets_[kind];
        for (const auto& [name, shapes] : costumes[kind].Members()) {
            // Creates the entry even if all its shapes fail, so the name stays known.
            std::vector<Garment>& garments = closet[name];
            for (const Json& shape : shapes.Elements()) {
                // Caught per shape, so that a broken one costs neither its garment's other shapes
                // nor the rest of the wardrobe.
                try {
                    garments.push_back(ReadGarment(shape));
                } catch (const JsonError& error) {
                    Log::Error("[People] A shape of {0} \"{1}\" cannot be worn: {2}", kind, name, error.what());
                }
            }
        }
    }
}

void Wardrobe::ReadHead(const Json& costumes, const Json& entry) {
    Colors colors = ReadColors(entry["colours"]);
    const auto hair = colors.find("hair");
    // A brow colour of the head's own stays; otherwise the brow follows the hair, or is ink
    // without one.
    colors.try_emplace("brow", hair != colors.end() ? hair->second : "ink");
    const Json& temper = costumes["tempers"][entry["temper"].Text()];
    Head head;
    // Every head is put together once for each mood, so Choose only has to index. The face is what
    // all heads share, then what the temper always has, then what it has for this mood.
    for (size_t mood = 0; mood < head.byMood.size(); ++mood) {
        Outfit& outfit = head.byMood[mood];
        outfit.colors = colors;
        Add(outfit, "face", "always");
        Add(outfit, "face", temper["always"]);
        Add(outfit, "face", temper[NameOf(HumanoidLook::Mood(mood))]);
        Add(outfit, "hair", entry["hair"]);
        Add(outfit, "extras", entry["with"]);
    }
    // The index is 1 for Female and 0 for any other text, while Choose indexes by the enum's
    // value; the two must agree.
    heads_[entry["gender"].Text() == NameOf(HumanoidLook::Gender::Female)].push_back(std::move(head));
}

/*  One name or a list of names.  */
void Wardrobe::Add(Outfit& outfit, std::string_view kind, const Json& names) const {
    for (const Json& name : names.Elements()) Add(outfit, kind, name);
    if (!names.IsText()) return;
    const Closet& closet = closets_.find(kind)->second;
    const auto found = closet.find(names.Text());
    if (found == closet.end()) return Log::Warning("[People] There is no {0} \"{1}\" to wear", kind, names.Text());
    // Points into the closet's own vector instead of copying the garment.
    for (const Garment& garment : found->second) outfit.garments.push_back(&garment);
}

Wardrobe::Dress Wardrobe::Choose(const HumanoidLook& look) const {
    const std::vector<std::string>& skins = skins_[size_t(look.race)];
    // The head's number also chooses the skin and wraps around: with 3 skins, head 7 takes the one
    // at index 1. Without a matching tint the common slots stand in.
    const auto tint = skins.empty() ? tints_.end() : tints_.find(skins[look.head % skins.size()]);
    return {{&Pick(heads_[size_t(look.gender)], look.head, "head")->byMood[size_t(look.mood)],
             Pick(torsos_, look.torso, "torso"), Pick(legs_, look.legs, "pair of legs")},
            tint != tints_.end() ? &tint->second : &slots_};
}

// Follows a name from alias to alias, multiplying the factors on the way: if "sleeve" is
// "cloth*0.5" and "cloth" is "navy*0.5", the result is navy times 0.25.
Vector3 Wardrobe::Color(std::string_view name, const Outfit& outfit, const Colors& skin) const {
    float factor = 1;
    // The limit ends names that lead back to each other.
    for (int steps = 0; steps < 10; ++steps) {
        if (const size_t star = name.find('*'); star != std::string_view::npos) {
            float brighter = 1;
            // An unreadable number leaves the factor at 1.
            std::from_chars(name.data() + star + 1, name.data() + name.size(), brighter);
            factor *= brighter;
            name = name.substr(0, star);
        }
        const std::string* next = nullptr;
        for (const Colors* colors : {&outfit.colors, &skin, &slots_}) {
            const auto found = colors->find(name);
            // A name that stands for itself is passed over, so the next map can still define it.
            if (found == colors->end() || found->second == name) continue;
            next = &found->second;
            break;
        }
        if (!next) break;
        name = *next;
    }
    if (const Vector4* color = palette_.Find(name)) return Vector3(*color) * factor;
    Log::Warning("[People] There is no colour \"{0}\"", name);
    // An unknown colour shows as white times the factor.
    return Vector3(factor);
}

}
