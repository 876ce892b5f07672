/*
 * Turns the interface's tokens into opened fonts, text styles and, for each script, the order in
 * which fonts are asked. The constructor does this in a fixed order: it looks for the files, opens
 * them, and then resolves names through Find, which knows opened fonts alone. A FontId is an index
 * shared by names_, fonts_ and softness_. Later questions fall back to another style or set
 * instead of failing.
 */
#include "engine/interface/text/FontSet.h"

#include "engine/Log.h"
#include "engine/interface/Texts.h"
#include "engine/records/Json.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>

namespace engine {

namespace {
// In the order of FontRole: ReadStyles casts an index in this list to the enum, and ReadSets uses
// it as the index in ScriptFonts::roles.
constexpr std::array roleNames{"display", "strong", "text", "logo"};

/*  The full path of each of the wanted files, empty where there is none. The first folder that has it wins.  */
std::vector<std::string> FindFontFiles(const std::vector<std::string>& wanted,
                                       const std::vector<std::string>& folders) {
    namespace files = std::filesystem;
    std::vector<std::string> found(wanted.size());
    size_t missing = wanted.size();
    for (const std::string& folder : folders) {
        // With an error code a folder that does not exist is passed over instead of throwing. A
        // fault during the walk ends this folder only; the next starts with a new code.
        std::error_code fault;
        files::recursive_directory_iterator at(folder, files::directory_options::skip_permission_denied, fault), end;
        for (; !fault && missing > 0 && at != end; at.increment(fault)) {
            const auto name = std::find(wanted.begin(), wanted.end(), at->path().filename().native());
            if (name == wanted.end()) continue;
            std::string& place = found[static_cast<size_t>(name - wanted.begin())];
            // A second copy must not count, or missing would reach 0 while another file is still
            // to be found.
            if (!place.empty()) continue;
            place = at->path().native();
            --missing;
        }
    }
    return found;
}
}

std::vector<std::string> FontSet::SystemFolders() {
    std::vector<std::string> folders{"/usr/share/fonts", "/usr/share/fonts-droid-fallback", "/usr/local/share/fonts"};
    // HOME may be unset, and a string must not be made from null.
    if (const char* const home = std::getenv("HOME")) folders.push_back(std::string(home) + "/.local/share/fonts");
    return folders;
}

FontSet::FontSet(const Json& tokens, const std::vector<std::string>& folders) {
    const Json& fonts = tokens["fonts"];
    std::vector<std::string> wanted;
    for (const auto& [name, package] : fonts["packages"].Members()) wanted.push_back(name);
    const std::vector<std::string> files = FindFontFiles(wanted, folders);
    for (size_t at = 0; at < wanted.size(); ++at) {
        std::unique_ptr<Font> font = files[at].empty() ? nullptr : Font::Open(files[at]);
        if (!font) {
            Log::Warning("[Interface] font {0} is missing, others take its place; install the package {1}", wanted[at],
                         fonts["packages"][wanted[at]].Text());
            continue;
        }
        // The three lists grow together, and a missing font leaves no hole: when the second of
        // three files is missing, the third gets id 1. So an index in wanted is not a FontId.
        names_.push_back(wanted[at]);
        fonts_.push_back(std::move(font));
        softness_.push_back(fonts["soft"][wanted[at]].Float());
    }
    // Has to follow the loop, as Find searches names_, and to precede ReadSets, which ends each
    // order with pictures_.
    icons_ = Find(fonts["icons"].Text());
    pictures_ = Find(fonts["pictures"].Text());
    ReadStyles(tokens["text"]);
    ReadSets(fonts["sets"]);
}

FontId FontSet::Find(const std::string& file) const {
    const auto name = std::find(names_.begin(), names_.end(), file);
    // 0xFF stands for noFont, so ids reach 254 at most.
    return name == names_.end() ? noFont : static_cast<FontId>(name - names_.begin());
}

void FontSet::ReadStyles(const Json& styles) {
    const float least = styles["least"].Float();
    for (const auto& [name, entry] : styles.Members()) {
        // "least" lies among the styles as a plain value and is no style itself.
        if (!entry.IsMap()) continue;
        TextStyle style;
        const auto role = std::find(roleNames.begin(), roleNames.end(), entry["font"].Text());
        if (role != roleNames.end()) style.font = static_cast<FontRole>(role - roleNames.begin());
        style.size = entry["size"].Float(style.size);
        // Three quarters of the size, rounded up, or the common least if that is more, though the
        // latter counts no higher than the size itself. With a least of 14, size 40 gives 30, size
        // 18 gives 14 and size 12 gives 12.
        style.least = std::max(std::ceil(style.size * 0.75f), std::min(style.size, least));
        style.line = entry["line"].Float();
        styles_.emplace_back(name, style);
    }
    // Style falls back to the first entry, so there has to be one.
    if (styles_.empty()) styles_.emplace_back("body", TextStyle{});
}

void FontSet::ReadSets(const Json& sets) {
    for (const auto& [script, own] : sets.Members()) {
        ScriptFonts& set = sets_.emplace_back();
        set.script = script;
        for (size_t role = 0; role < roleNames.size(); ++role) {
            std::vector<FontId>& order = set.roles[role];
            // A font keeps its earliest place. The walk over all sets below meets the script's own
            // set again, and this drops the repetition. With own fonts C, A, another set of A, B
            // and pictures P, the order is C, A, B, P.
            const auto add = [&order](FontId font) {
                if (font != noFont && std::find(order.begin(), order.end(), font) == order.end()) order.push_back(font);
            };
            for (const Json& file : own[roleNames[role]].Elements()) add(Find(file.Text()));
            for (const auto& [other, fonts] : sets.Members())
                for (const Json& file : fonts[roleNames[role]].Elements()) add(Find(file.Text()));
            add(pictures_);
        }
    }
    // ForLanguage gives the first set for an unknown script, so there has to be one, even if its
    // roles are empty.
    if (sets_.empty()) sets_.emplace_back();
}

const TextStyle& FontSet::Style(std::string_view name) const {
    const auto find = [this](std::string_view wanted) {
        return std::find_if(styles_.begin(), styles_.end(),
                            [wanted](const auto& style) { return style.first == wanted; });
    };
    const auto found = find(name);
    if (found != styles_.end()) return found->second;
    Log::Warning("[Interface] there is no text style \"{0}\"", name);
    const auto body = find("body");
    return body != styles_.end() ? body->second : styles_.front().second;
}

const ScriptFonts& FontSet::ForLanguage(std::string_view code) const {
    const std::string_view script = Texts::ScriptOf(code);
    const auto set =
        std::find_if(sets_.begin(), sets_.end(), [script](const auto& each) { return each.script == script; });
    return set != sets_.end() ? *set : sets_.front();
}

}
