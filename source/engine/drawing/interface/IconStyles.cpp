/*
 * Resolves names to icon styles, medal layers and glyphs, and keeps each answer in a map. The
 * constructor fills the maps of medals and icons from the tokens and the table, and the lookups
 * add to them as names are asked for. Answers for unknown names are kept too, which is why their
 * warnings come once and why the lookups are not const.
 */
#include "engine/drawing/interface/IconStyles.h"

#include "engine/Log.h"
#include "engine/records/Csv.h"
#include "engine/records/RecordType.h"

#include <array>
#include <charconv>

namespace engine {

namespace {
using Kind = IconStyle::Kind;

constexpr std::pair<std::string_view, Kind> iconKinds[] = {
    {"medal", Kind::Medal},      {"model", Kind::Model}, {"portrait", Kind::Portrait}, {"scene", Kind::Scene},
    {"pictures", Kind::Picture}, {"icons", Kind::Glyph}, {"display", Kind::Letters},   {"text", Kind::Words},
};

// The same words serve as the font column of the table and as the prefix before a colon. Unknown
// ones give Nothing, which callers take as a failure.
Kind KindNamed(std::string_view name) {
    const auto* const found = std::ranges::find(iconKinds, name, &std::pair<std::string_view, Kind>::first);
    return found == std::end(iconKinds) ? Kind::Nothing : found->second;
}

/*  "U+1FA99"  */
char32_t LetterOf(std::string_view code) {
    uint32_t letter = 0;
    // Reads the hexadecimal digits after the prefix, so "U+1FA99" gives 0x1FA99. Without the
    // prefix or without digits the result is 0.
    if (code.starts_with("U+")) std::from_chars(code.data() + 2, code.data() + code.size(), letter, 16);
    return letter;
}

/*  The layers of a pile hold another medal.  */
std::vector<MedalLayer> Filled(std::vector<MedalLayer> layers, std::string_view medal) {
    // Works on a copy, so the pile in the map can be filled again with another medal. Whatever
    // medal a layer names is replaced; layers without one stay as they are.
    for (MedalLayer& layer : layers)
        if (!layer.medal.empty()) layer.medal = medal;
    return layers;
}
}

void MedalLayer::Describe(RecordType& record) {
    record.Field("disc", &MedalLayer::disc);
    record.Field("square", &MedalLayer::square);
    record.Field("size", &MedalLayer::size);
    record.Field("glyph", &MedalLayer::glyph);
    record.Field("medal", &MedalLayer::medal);
    record.Field("text", &MedalLayer::text);
    record.Field("at", &MedalLayer::at);
    record.Field("radius", &MedalLayer::radius);
    record.Field("turn", &MedalLayer::turn);
    record.Field("fill", &MedalLayer::fill);
    record.Field("border", &MedalLayer::border);
    record.Field("edge", &MedalLayer::edge);
}

IconStyles::IconStyles(const Json& tokens, std::string_view icons, const FontSet& fonts)
    : fonts_(fonts) {
    for (const auto& [name, layers] : tokens["medals"].Members())
        if (layers.IsList()) ReadJson(layers, medals_.GetOrAdd(name));

    Csv table(icons);
    std::array<size_t, 10> columns{};
    constexpr std::string_view names[] = {"set",  "key",   "font",  "code",  "glyph",
                                          "tint", "plate", "font2", "code2", "glyph2"};
    // Finds the columns by name once, so their order in the table is free. The numbers given to
    // cell() below are places in names.
    for (size_t at = 0; at < columns.size(); ++at) columns[at] = table.Column(names[at]).value();
    while (table.Next()) {
        const auto cell = [&](size_t at) { return table.Cells()[columns[at]]; };
        IconStyle icon = Read(cell(2), cell(3), cell(4));
        // The second font is tried only where the first gives nothing. Tint and plate are set
        // afterwards, because Read starts a new style.
        if (icon.kind == Kind::Nothing) icon = Read(cell(7), cell(8), cell(9));
        icon.tint = cell(5);
        icon.plate = cell(6);
        icons_.Set(std::string(cell(0)) + "/" + std::string(cell(1)), std::move(icon));
    }
}

/*  Reads a row of the table. It gives nothing where the fonts lack the glyph.  */
IconStyle IconStyles::Read(std::string_view kind, std::string_view code, std::string_view glyph) {
    IconStyle icon{.kind = KindNamed(kind), .name = std::string(code.empty() ? glyph : code)};
    if (icon.kind == Kind::Letters) icon.name = glyph;
    const bool isPicture = icon.kind == Kind::Picture;
    if (!isPicture && icon.kind != Kind::Glyph) return icon;
    // Only pictures and glyphs are looked up in a font; other kinds have returned with just a
    // name. A missing font leaves the glyph at 0, which counts as lacking.
    const FontId font = isPicture ? fonts_.Pictures() : fonts_.Icons();
    if (font != FontSet::noFont) icon.glyph = fonts_[font].Glyph(LetterOf(code));
    if (icon.glyph == 0) icon.kind = Kind::Nothing;
    return icon;
}

const IconStyle& IconStyles::Find(std::string_view name) {
    if (const IconStyle* const known = icons_.Find(name)) return *known;
    const size_t colon = name.find(':');
    const Kind kind = colon == std::string_view::npos ? Kind::Nothing : KindNamed(name.substr(0, colon));
    // "model:ship" becomes a Model named "ship" without a row in the table, and is kept under its
    // full name.
    if (kind != Kind::Nothing) return icons_.Set(name, {.kind = kind, .name = std::string(name.substr(colon + 1))});
    Log::Warning("[Interface] there is no icon \"{0}\"", name);
    return icons_.Set(name, {.kind = Kind::Letters, .name = "?"});
}

const std::vector<MedalLayer>& IconStyles::Medal(std::string_view name) {
    if (const auto* const known = medals_.Find(name)) return *known;
    const size_t slash = name.find('/');
    const auto* const pile = slash == std::string_view::npos ? nullptr : medals_.Find(name.substr(0, slash));
    // For "pile.3/gem" the layers of "pile.3" are copied with "gem" put in, and kept under the
    // full name. The copy is complete before Set changes the map that pile points into.
    if (pile) return medals_.Set(name, Filled(*pile, name.substr(slash + 1)));
    Log::Warning("[Interface] there is no medal \"{0}\"", name);
    return medals_.Set(name, {});
}

GlyphId IconStyles::GlyphNamed(std::string_view name) {
    if (const GlyphId* const known = glyphs_.Find(name)) return *known;
    // A missing font and a missing glyph both give 0, and that is kept as well.
    const GlyphId glyph = fonts_.Icons() == FontSet::noFont ? GlyphId(0) : fonts_[fonts_.Icons()].Glyph(name);
    if (glyph == 0) Log::Warning("[Interface] the font of icons has no glyph \"{0}\"", name);
    return glyphs_.Set(name, glyph);
}

}
