/*
 * Reads the table of languages, chooses one of them, and loads its texts together with the English
 * ones. Init keeps this order, because the choice needs the list of languages and the texts need
 * the chosen column; then it gives the engine a lookup function and the signs for numbers. Lookups
 * go to one map sorted by key, which also serves the searches by prefix. The choice lives in the
 * preferences, and SetLanguage changes it there before it runs Init again.
 */
#include "game/core/localization/Loc.h"

#include "engine/Facts.h"
#include "engine/files/Preferences.h"
#include "engine/interface/Texts.h"
#include "engine/records/Table.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/ILocalizationDataProvider.h"

#include <algorithm>
#include <exception>
#include <optional>

namespace Quillfen::Liftora {

namespace {
constexpr std::string_view fallbackLanguage = "English";
constexpr std::string_view PlayerPrefsLocalizationLanguage = "LocalizationLanguage";

std::string NotFound(std::string_view key) { return Format("[{0}]", key); }

using Languages = std::vector<Loc::LocalizationLanguageItem>;
// Compares the given member exactly, so upper and lower case differ. The result is an index that
// fits current_.
std::optional<size_t> FindLanguage(const Languages& languages, std::string Loc::LocalizationLanguageItem::* member,
                                   std::string_view value) {
    const auto found = std::ranges::find(languages, value, member);
    return found == languages.end() ? std::nullopt : std::optional(static_cast<size_t>(found - languages.begin()));
}
}

void Loc::LocalizationLanguageItem::Describe(RecordType& record) {
    record.Field("localizedName", &LocalizationLanguageItem::localizedName);
    record.Field("iconId", &LocalizationLanguageItem::iconId);
    record.Field("languageId", &LocalizationLanguageItem::languageId);
    record.Field("localizationId", &LocalizationLanguageItem::localizationId);
    record.Field("decimal point", &LocalizationLanguageItem::point);
    record.Field("between thousands", &LocalizationLanguageItem::betweenThousands);
}

std::string_view Loc::LocalizationLanguageItem::Code() const {
    return localizationId == fallbackLanguage ? std::string_view("en") : localizationId;
}

Loc& Loc::Instance() {
    static Loc shared;
    return shared;
}

// English stands here from the start, so that CurrentLanguageInfo has an entry to return before
// Init, or when the table of languages cannot be read.
Loc::Loc()
    : languages_{{"English", "Icon_lang_English", "English", std::string(fallbackLanguage)}} {}

std::string Loc::operator[](std::string_view key) const {
    if (const auto text = texts_.find(key); text != texts_.end()) return text->second.current;
    Debug::LogWarning("[Texts] Cannot find localization for key: '{0}'", key);
    return NotFound(key);
}

std::string Loc::GetEnglishLocalization(std::string_view key) const {
    if (const auto text = texts_.find(key); text != texts_.end()) return text->second.english;
    Debug::LogWarning("[Texts] Cannot find English localization for key: '{0}'", key);
    return NotFound(key);
}

// Reads the table anew, because texts_ holds only the current language and English. A language
// without a column is left out, and a later row with the same id replaces the earlier one. Unlike
// in Init, errors of the provider reach the caller.
std::map<std::string, std::string> Loc::GetInAllLanguages(std::string_view key,
                                                          const ILocalizationDataProvider& provider) const {
    const std::string table = provider.LocalizationData();
    std::map<std::string, std::string> texts;
    Csv rows(table);
    while (rows.Next()) {
        if (rows.Cells()[rows.Column("id").value()] != key) continue;
        for (const LocalizationLanguageItem& language : languages_)
            if (const auto column = rows.Column(language.localizationId))
                texts[language.languageId] = rows.Cells()[*column];
    }
    return texts;
}

// A text whose placeholders do not fit the arguments must not stop the caller, so a FormatError
// becomes a visible mark and a log line.
std::string Loc::Fill(std::string_view key, std::span<const Argument> arguments) const {
    const LocalizationLanguageItem& language = CurrentLanguageInfo();
    try {
        return FormatList((*this)[key], arguments, {language.point, language.betweenThousands});
    } catch (const FormatError& error) {
        Debug::LogError("[Texts] The text of '{0}' does not fit what it is given: {1}", key, error.what());
        return Format("[FormatError:{0}]", key);
    }
}

std::string Loc::Get(TimeSpan time) {
    struct Unit {
        std::string_view key;
        int64_t length, part;
    };
    constexpr Unit units[] = {{"timerDays", TimeSpan::perDay, TimeSpan::perHour},
                              {"timerHours", TimeSpan::perHour, TimeSpan::perMinute},
                              {"timerMinutes", TimeSpan::perMinute, TimeSpan::perSecond}};
    const int64_t ticks = time.Ticks();
    // The units go from large to small, and the first that fits wins. 2 h 5 min 30 s gives
    // "timerHours" with 2 and "05", and the seconds are dropped; 45 s fits none and goes to
    // "timerSeconds".
    for (const auto& [key, length, part] : units)
        if (ticks >= length) return Get(key, ticks / length, Format("{0:D2}", ticks % length / part));
    return Get("timerSeconds", ticks % TimeSpan::perMinute / TimeSpan::perSecond);
}

// Keys with the same prefix stand together in the sorted map, so the walk starts at the first and
// stops at the first that differs. The views point into texts_ and hold only until it changes.
// Sorting goes by the current words, so an index can mean another text after a change of language.
std::vector<std::string_view> Loc::WithPrefix(std::string_view prefix) const {
    std::vector<std::string_view> found;
    for (auto text = texts_.lower_bound(prefix); text != texts_.end() && text->first.starts_with(prefix); ++text)
        found.push_back(text->second.current);
    std::ranges::sort(found);
    return found;
}
int Loc::CountWithPrefix(std::string_view prefix) { return static_cast<int>(Instance().WithPrefix(prefix).size()); }
std::string Loc::GetWithPrefix(std::string_view prefix, int idx) {
    const auto found = Instance().WithPrefix(prefix);
    // A negative index becomes a huge number here, so the one comparison below covers both ends.
    const auto at = static_cast<size_t>(idx);
    return at < found.size() && !found[at].empty() ? std::string(found[at]) : NotFound({});
}

void Loc::Init(const ILocalizationDataProvider& provider) {
    // A failed read leaves the flag unset, so the next Init tries again.
    if (!hasReadLanguages_) ReadLanguages(provider);
    ChooseLanguage();
    try {
        // If this throws halfway, the rows read until then stay, and the engine still gets its
        // source below.
        ReadTexts(provider.LocalizationData());
    } catch (const std::exception& error) {
        Debug::LogError("[Texts] The table of texts cannot be read any further: {0}", error.what());
    }
    const LocalizationLanguageItem& language = CurrentLanguageInfo();
    Texts::SetSource([](std::string_view key) { return Get(key); }, {language.point, language.betweenThousands},
                     language.Code());
}

void Loc::SetLanguage(std::string_view localizationId, const ILocalizationDataProvider& provider) {
    // Has to come before Init, which takes the language from this preference. An id that is not in
    // the table ends in the device's language or a fallback, and that then replaces the stored
    // one.
    Preferences::Shared().Set(PlayerPrefsLocalizationLanguage, localizationId);
    Preferences::Shared().Write();
    Init(provider);
}

void Loc::ReadLanguages(const ILocalizationDataProvider& provider) {
    try {
        const Serializer cells = Serializer(Rules::Table).TellUnread();
        auto languages =
            Table(provider.LanguagesData(), cells, "LocalizationLanguages").Rows<LocalizationLanguageItem>();
        // An empty list counts as an error, because CurrentLanguageInfo takes an element without a
        // check. The old list is replaced only after this, so a failure leaves it whole.
        if (languages.empty()) throw CsvError("there is none in it");
        languages_ = std::move(languages);
        hasReadLanguages_ = true;
    } catch (const std::exception& error) {
        Debug::LogError("[Texts] The table of languages cannot be read, so there is only English: {0}", error.what());
    }
}

// The stored choice comes first, then the device's language, then English, then the first row. The
// two searches use different members: the stored value is a localizationId, the device's a
// languageId.
void Loc::ChooseLanguage() {
    Preferences& preferences = Preferences::Shared();
    const std::string stored = preferences.Text(PlayerPrefsLocalizationLanguage);
    if (const auto known = FindLanguage(languages_, &LocalizationLanguageItem::localizationId, stored)) {
        current_ = *known;
        return;
    }
    const std::string& system = Facts::Current().language;
    const auto spoken = FindLanguage(languages_, &LocalizationLanguageItem::languageId, system);
    const auto fallback = FindLanguage(languages_, &LocalizationLanguageItem::localizationId, fallbackLanguage);
    current_ = spoken.value_or(fallback.value_or(0));
    const std::string& chosen = CurrentLanguageInfo().localizationId;
    Debug::Log("[Texts] The device speaks '{0}', the game begins in '{1}'", system, chosen);
    // From now on the stored choice is found first, so a later change of the device's language has
    // no effect.
    preferences.Set(PlayerPrefsLocalizationLanguage, chosen);
}

void Loc::ReadTexts(std::string_view table) {
    Csv rows(table);
    const auto id = rows.Column("id");
    const auto english = rows.Column(fallbackLanguage);
    // Checked before the first row, so a table without these columns changes no text.
    if (!id || !english) throw CsvError(Format("it has no column '{0}'", id ? fallbackLanguage : "id"));
    const std::string& language = CurrentLanguageInfo().localizationId;
    const auto current = rows.Column(language);
    if (!current) Debug::LogWarning("[Texts] The table of texts has no column '{0}', English serves for it", language);
    while (rows.Next()) {
        const auto cells = rows.Cells();
        if (cells[*id].empty()) {
            Debug::LogWarning("[Texts] The text in line {0} has no id", rows.Line());
            continue;
        }
        // English steps in twice: here for a missing column, and below for an empty cell. An empty
        // cell beside the English "Yes" gives "Yes" for both.
        const std::string_view text = cells[current.value_or(*english)];
        // Texts are replaced one by one and the map is not cleared, so keys that only an earlier
        // table had keep their old words.
        texts_.insert_or_assign(std::string(cells[*id]),
                                Text{std::string(text.empty() ? cells[*english] : text), std::string(cells[*english])});
    }
}

}
