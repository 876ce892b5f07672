/*
 * Supplies the legal texts and the policy's version. Both texts pass through InPlayersLanguage,
 * which picks the configured English or the translation. The version is read from the configured
 * policy whatever the language.
 */
#include "game/services/legal/LegalDataProvider.h"

#include "engine/values/Numbers.h"
#include "engine/values/Texts.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"

namespace Quillfen::Liftora {

namespace {
struct VersionedText {
    int version = 0;
    std::string_view text;
};

// "3\nWe store" gives version 3 and the text "\nWe store", line break included. If the first line
// is no number, or no line end follows it, the whole text is kept with version 0.
VersionedText ConfiguredPolicy() {
    const std::string_view whole = DataTables::Instance().privacyPolicy;
    const size_t lineEnd = whole.find('\n');
    const auto version = ParseWhole(Trimmed(whole.substr(0, lineEnd)));
    if (lineEnd == std::string_view::npos || !version) return {0, whole};
    return {static_cast<int>(*version), whole.substr(lineEnd)};
}

std::string InPlayersLanguage(std::string_view english, std::string_view key) {
    return Loc::Instance().CurrentLanguageInfo().Code() == "en" ? std::string(english) : Loc::Get(key);
}
}

int LegalDataProvider::Version() const { return ConfiguredPolicy().version; }

std::string LegalDataProvider::PrivacyPolicy() const {
    return InPlayersLanguage(ConfiguredPolicy().text, "PrivacyPolicyText");
}

std::string LegalDataProvider::TermsOfUse() const {
    return InPlayersLanguage(DataTables::Instance().termsOfUse, "TermsOfUseText");
}

}
