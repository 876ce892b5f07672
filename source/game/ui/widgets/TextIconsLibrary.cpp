/*
 * Finds the icon for a token at the start of a text. Stat numbers are first turned into tokens by
 * a fixed table and then take the same search, so both ways depend on the icons that were loaded.
 */
#include "game/ui/widgets/TextIconsLibrary.h"

#include "engine/files/Resources.h"
#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

namespace {
// The position is the stat's number, so 2 gives "@arms@".
constexpr std::array<std::string_view, 4> statTokens = {"@cardio@", "@torso@", "@arms@", "@legs@"};
}

void TextIconsLibrary::NamedIcon::Describe(RecordType& record) {
    record.Field("name", &NamedIcon::name);
    record.Field("image", &NamedIcon::image);
}

void TextIconsLibrary::Describe(RecordType& record) { record.Field("icons", &TextIconsLibrary::icons); }

TextIconsLibrary TextIconsLibrary::Load() {
    TextIconsLibrary library;
    if (const Shared<Json> file = Resources::Load<Json>("interface/text-icons")) ReadJson(*file, library);
    return library;
}

int TextIconsLibrary::GetIconIndex(std::string_view text) const {
    // The first match in file order wins, so a token that begins another must stand after it.
    const auto found =
        std::ranges::find_if(icons, [text](const NamedIcon& icon) { return text.starts_with(icon.name); });
    return found == icons.end() ? -1 : static_cast<int>(found - icons.begin());
}

std::string TextIconsLibrary::GetSprite(std::string_view text) const {
    // No match is -1, which max turns into 0; an empty list is caught before, as at(0) would
    // throw.
    return icons.empty() ? std::string() : GetIcon(std::max(GetIconIndex(text), 0));
}

std::string_view TextIconsLibrary::GetStatText(int statIndex) {
    return statIndex >= 0 && statIndex < std::ssize(statTokens) ? statTokens[statIndex] : "";
}

std::string TextIconsLibrary::GetStatIcon(int statIndex) const {
    const std::string_view token = GetStatText(statIndex);
    return GetSprite(token.empty() ? statTokens.back() : token);
}

}
